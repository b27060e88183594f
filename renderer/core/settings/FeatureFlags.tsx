/*
 * Lists one switch for each entry of FEATURE_FLAGS; a switch shows the flag's value from the store
 * and dispatches a toggle for that flag when clicked.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { FEATURE_FLAGS, getFeatureFlags, toggleDevInternalFlag } from '../selectors/feature-flags.ts';
import { useAppDispatch, useAppSelector } from '../store/hooks.ts';
import { ToggleSetting } from './Setting.tsx';
import styles from './settings.module.css';

/** Switches for unfinished features, offered to developers. */
export function FeatureFlags(): ReactElement {
  const { t } = useTranslation('app_settings');
  const dispatch = useAppDispatch();
  // A flag may have no value here. The strict comparison with true below shows such a flag as off.
  const flags = useAppSelector(getFeatureFlags);
  return (
    <div className={styles.sections}>
      {FEATURE_FLAGS.map(flag => (
        <ToggleSetting
          key={flag}
          title={t(`__dev_internal__${flag}`)}
          label={`${flag}-toggle`}
          isOn={flags[flag] === true}
          onToggle={() => dispatch(toggleDevInternalFlag(flag))}
        />
      ))}
    </div>
  );
}
