import { type ReactElement, useRef, useState } from 'react';
import { useIsAdminUser } from '#core/access/logins.ts';
import settingStyles from '#core/settings/settings.module.css';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { TallyguardSoftwareSettings } from './settings/TallyguardSoftwareSettings.tsx';
import { OneTimePasswordDialog } from './users/OneTimePasswordDialog.tsx';
import { PersonalAccountSettings } from './users/PersonalAccountSettings.tsx';
import { UserManagement } from './users/UserManagement.tsx';

/** One's own account; for administrators also all others, and the rules for everybody. */
export function RobotSettingsTallyguard({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('device_settings');
  const isAdmin = useIsAdminUser(robotName);
  const accountRef = useRef<HTMLElement>(null);
  const [isEditing, setIsEditing] = useState(false);
  const [isWarningShown, setIsWarningShown] = useState(false);
  const [oneTimePassword, setOneTimePassword] = useState<string | null>(null);

  function changeEditing(isOn: boolean): void {
    setIsEditing(isOn);
    if (!isOn) setIsWarningShown(false);
  }

  function editSelf(): void {
    setIsEditing(true);
    setIsWarningShown(true);
    accountRef.current?.scrollIntoView({ behavior: 'smooth', block: 'center' });
  }

  return (
    <div className={settingStyles.sections}>
      <PersonalAccountSettings
        robotName={robotName}
        isEditing={isEditing}
        setIsEditing={changeEditing}
        viewRef={accountRef}
        showAdminWarningBanner={isWarningShown}
      />
      {isAdmin && (
        <UserManagement
          robotName={robotName}
          onShowOneTimePassword={setOneTimePassword}
          onEditSelf={editSelf}
        />
      )}
      {isAdmin && <TallyguardSoftwareSettings />}
      {oneTimePassword !== null && (
        <OneTimePasswordDialog
          password={oneTimePassword}
          message={t('desktop_reset_password_one_time_password_message')}
          onConfirm={() => setOneTimePassword(null)}
          onClose={() => setOneTimePassword(null)}
        />
      )}
    </div>
  );
}
