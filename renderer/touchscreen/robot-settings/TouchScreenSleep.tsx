/*
 * Lets the user choose the screen's idle time from a fixed set of radio buttons. The choice goes
 * straight into the config as milliseconds, and the selected button is found by comparing that
 * stored number with each choice.
 */
import type { ReactElement } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { updateConfigValue } from '#contract/actions/config.ts';
import { getOnDeviceDisplaySettings } from '#core/selectors/config.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import styles from './settings.module.css';
import type { SettingsPageProps } from './settings-option.ts';

const MINUTE_MS = 60_000;
/** Counts as never. */
const ONE_WEEK_MS = 604_800_000;

/** How long the screen waits for a finger before it goes dark. */
export function TouchScreenSleep({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const dispatch = useAppDispatch();
  const { sleepMs } = useAppSelector(getOnDeviceDisplaySettings);
  // Built on each render because the labels are translated. Values are in milliseconds: 3 minutes
  // gives 180,000 and one hour 3,600,000. They must differ from each other, as they serve as React
  // keys and mark the selection. A stored value outside this list leaves every button unselected.
  const choices = [
    { label: t('never'), value: ONE_WEEK_MS },
    ...[3, 5, 10, 15, 30].map(minute => ({ label: t('minutes', { minute }), value: minute * MINUTE_MS })),
    { label: t('one_hour'), value: 60 * MINUTE_MS },
  ];
  return (
    <>
      <ChildNavigation header={t('touchscreen_sleep')} onClickBack={() => setCurrentOption(null)} />
      <div className={styles.page}>
        {choices.map(({ label, value }) => (
          <RadioButton
            key={value}
            buttonLabel={label}
            buttonValue={value}
            isSelected={value === sleepMs}
            onChange={() => dispatch(updateConfigValue('onDeviceDisplaySettings.sleepMs', value))}
          />
        ))}
      </div>
    </>
  );
}
