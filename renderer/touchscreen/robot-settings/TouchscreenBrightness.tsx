/*
 * Lets the touchscreen's brightness be picked on a scale from 1 to 6. The stored value only seeds
 * local state; from then on each change sets that state and goes out as a config update in the
 * same handler.
 */
import { type ReactElement, useState } from 'react';
import { updateConfigValue } from '#contract/actions/config.ts';
import { getOnDeviceDisplaySettings } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import { LevelSetting } from './LevelSetting.tsx';
import styles from './settings.module.css';
import type { SettingsPageProps } from './settings-option.ts';

/**
 * The stored brightness is clamped into this range once, on mount: 9 shows as 6 and 0 as 1.
 * Nothing is written back until the level is changed.
 */
const MIN = 1;
const MAX = 6;

export function TouchscreenBrightness({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const dispatch = useAppDispatch();
  const { brightness } = useAppSelector(getOnDeviceDisplaySettings);
  // The host confirms each change later: taps in quick succession all count.
  const [level, setLevel] = useState(() => Math.min(Math.max(brightness, MIN), MAX));
  return (
    <>
      <ChildNavigation header={t('touchscreen_brightness')} onClickBack={() => setCurrentOption(null)} />
      <div className={styles.middle}>
        <LevelSetting
          name="TouchscreenBrightness"
          level={level}
          min={MIN}
          max={MAX}
          onChange={newLevel => {
            setLevel(newLevel);
            dispatch(updateConfigValue('onDeviceDisplaySettings.brightness', newLevel));
          }}
        />
      </div>
    </>
  );
}
