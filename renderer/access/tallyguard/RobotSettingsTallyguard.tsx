/*
 * Puts the account section and the administrators' sections on one page and holds the editing
 * state they share. When an administrator picks their own account in the user list, editSelf opens
 * the account section for editing instead, with a warning, and scrolls to it.
 */
import { type ReactElement, useRef, useState } from 'react';
import { useIsAdminUser } from '#core/access/logins.ts';
import settingStyles from '#core/settings/settings.module.css';
import { TallyguardSoftwareSettings } from './settings/TallyguardSoftwareSettings.tsx';
import { PersonalAccountSettings } from './users/PersonalAccountSettings.tsx';
import { UserManagement } from './users/UserManagement.tsx';

/** One's own account; for administrators also all others, and the rules for everybody. */
export function RobotSettingsTallyguard({ robotName }: { robotName: string }): ReactElement {
  const isAdmin = useIsAdminUser(robotName);
  const accountRef = useRef<HTMLElement>(null);
  const [isEditing, setIsEditing] = useState(false);
  const [isWarningShown, setIsWarningShown] = useState(false);

  // Leaving the edit mode also clears the warning, so a later edit started in the account section
  // itself doesn't show it again.
  function changeEditing(isOn: boolean): void {
    setIsEditing(isOn);
    if (!isOn) setIsWarningShown(false);
  }

  // Sets both flags itself, because changeEditing never turns the warning on.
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
      {isAdmin && <UserManagement robotName={robotName} onEditSelf={editSelf} />}
      {isAdmin && <TallyguardSoftwareSettings />}
    </div>
  );
}
