/*
 * Two settings pages made up of nothing but toggles. Neither holds state: each toggle is drawn
 * from the settings passed in, and a press patches the opposite value, so the toggle moves when
 * new settings arrive through the props.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { ToggleSetting } from '../SettingsListButton.tsx';
import type { AccessSettingsPageProps } from './settings-page.ts';

/**
 * Maps each field of the auth settings to the translation key of its title. AdminActions draws one
 * toggle per entry in this order, and the key is also the field name sent in the patch.
 */
const ADMIN_ACTIONS = {
  requireAdminCredsWhenUpdatingRobotSoftware: 'odd_require_admin_credentials_to_update_robots',
  requireAdminCredsWhenSendingProtocolToRobot: 'odd_require_admin_credentials_to_send_protocols',
  requireAdminCredsForSignoffProtocol: 'odd_require_admin_credentials_to_sign_protocol_run_records',
} as const;

export function AdminActions({ settings, onClickBack }: AccessSettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const keys = Object.keys(ADMIN_ACTIONS) as Array<keyof typeof ADMIN_ACTIONS>;
  return (
    <>
      <ChildNavigation header={t('odd_admin_title')} onClickBack={onClickBack} />
      <div className={styles.page}>
        {keys.map(key => {
          // Missing settings, null and undefined count as off, so the first press then sends true.
          // Only the pressed field is in the patch.
          const isOn = settings.authSettings?.[key] === true;
          return (
            <ToggleSetting
              key={key}
              title={t(ADMIN_ACTIONS[key])}
              value={isOn}
              onClick={() => void settings.patchAuthSettings({ [key]: !isOn })}
            />
          );
        })}
      </div>
    </>
  );
}

export function RobotStorage({ settings, onClickBack }: AccessSettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // This flag lives in the access control settings, not in the auth settings, and so has its own
  // patch function.
  const isOn = settings.accessControlSettings?.deleteOverMaxOnDiskProtocols === true;
  return (
    <>
      <ChildNavigation header={t('odd_storage_title')} onClickBack={onClickBack} />
      <div className={styles.page}>
        <ToggleSetting
          title={t('odd_automatically_delete_protocol_run_logs')}
          value={isOn}
          onClick={() => void settings.patchAccessControlSettings({ deleteOverMaxOnDiskProtocols: !isOn })}
        />
      </div>
    </>
  );
}
