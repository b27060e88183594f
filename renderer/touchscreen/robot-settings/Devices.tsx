/*
 * Lists the USB devices that the store knows for the robot, one row each with name and location,
 * or a single notice when there are none. It only reads: the list comes from a selector, so the
 * rows change when the store does.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getUsbDeviceList } from '#core/robots/usb-devices.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import styles from './settings.module.css';
import type { SettingsPageProps } from './settings-option.ts';

/** What is plugged into the robot's USB ports. */
export function Devices({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const devices = useAppSelector(getUsbDeviceList);
  // An empty list replaces the column titles too, not just the rows. Titles and rows share the
  // `columns` style, so their cells line up. The location uses `||` rather than `??`, so an empty
  // string also shows the "na" text instead of a blank label.
  return (
    <>
      <ChildNavigation header={t('devices')} onClickBack={() => setCurrentOption(null)} />
      {devices.length === 0 ? (
        <div className={styles.middle}>
          <OddInfoScreen type="neutral" header={t('no_devices_connected')} flex="1" />
        </div>
      ) : (
        <div className={styles.page}>
          <div className={clsx(styles.columns, styles.column_titles)}>
            <StyledText oddStyle="bodyTextSemiBold">{t('device')}</StyledText>
            <StyledText oddStyle="bodyTextSemiBold">{t('location')}</StyledText>
          </div>
          {devices.map(({ id, device, location }) => (
            <div key={id} className={clsx(styles.columns, styles.device)}>
              <StyledText oddStyle="level4HeaderSemiBold">{device}</StyledText>
              <RobotInfoLabel deckLabel={location || t('na')} />
            </div>
          ))}
        </div>
      )}
    </>
  );
}
