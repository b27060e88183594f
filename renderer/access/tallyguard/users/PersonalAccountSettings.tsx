/*
 * Shows the logged-in user's own account, either as a list of fields or as an edit form. The
 * account comes from the store, and a successful save goes to the robot first and then updates the
 * store, so that the page shows the new names. The parent holds the editing state and passes it
 * in. Without a login there is just a hint to log in.
 */
import type { ReactElement, ReactNode, Ref } from 'react';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { desktopTextClass } from '#components/styles/text-styles.ts';
import { useRobotAuthUser } from '#core/access/logins.ts';
import { updateLoggedInUserProfile } from '#core/access/robot-auth-slice.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useUpdateSelfMutation } from '#core/data/access-writes.ts';
import { LinkButton } from '#core/settings/Setting.tsx';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from '../tallyguard.module.css';
import {
  type PersonalAccountChange,
  PersonalAccountSettingsEditForm,
} from './PersonalAccountSettingsEditForm.tsx';

export interface PersonalAccountSettingsProps {
  robotName: string;
  /**
   * Owned by the parent, so that editing can also be started from outside this component.
   */
  isEditing: boolean;
  setIsEditing: (isEditing: boolean) => void;
  /**
   * Attached to the section, so it has no element while nobody is logged in.
   */
  viewRef: Ref<HTMLElement>;
  showAdminWarningBanner: boolean;
}

/** The account of whoever is logged in. */
export function PersonalAccountSettings({
  robotName,
  isEditing,
  setIsEditing,
  viewRef,
  showAdminWarningBanner,
}: PersonalAccountSettingsProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const dispatch = useAppDispatch();
  const user = useRobotAuthUser(robotName);
  const { mutateAsync: updateSelf, isLoading } = useUpdateSelfMutation(useDocumentationState());
  // This return has to stay below the hooks, which must run in the same order on every render,
  // logged in or not.
  if (user === null) {
    return <InfoScreen content={t('desktop_login_to_manage_tallyguard_software_settings')} />;
  }

  // Errors are not caught here: the rejection goes back to the edit form, which shows it. The
  // store then stays as it was and editing goes on.
  async function save(change: PersonalAccountChange): Promise<void> {
    const request = { data: change };
    // The assertion is needed because the null check above does not carry over into a nested
    // function declaration. The request uses the username from before the change.
    const { username, fullName } = (await updateSelf({ username: user!.username, request })).data;
    // The names come from the answer because the change may lack them: with just a new password it
    // holds neither.
    dispatch(updateLoggedInUserProfile({ robotName, username, fullName }));
    setIsEditing(false);
  }

  // The key on the edit form mounts it anew when the username changes, since its default values
  // are read on mounting. A service account gets its names read-only, and the password row shows a
  // fixed placeholder text.
  return (
    <section ref={viewRef} className={styles.account}>
      {showAdminWarningBanner && (
        <InlineNotification type="neutral" message={t('desktop_admin_warning_banner')} />
      )}
      <div className={styles.account_header}>
        <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
          {t('desktop_personal_account_settings')}
        </StyledText>
        {!isEditing && <LinkButton onClick={() => setIsEditing(true)}>{t('desktop_edit')}</LinkButton>}
      </div>
      {isEditing ? (
        <PersonalAccountSettingsEditForm
          key={user.username}
          username={user.username}
          fullName={user.fullName}
          identityReadOnly={user.accountType === 'service'}
          isSaving={isLoading}
          onSave={save}
          onCancel={() => setIsEditing(false)}
        />
      ) : (
        <dl>
          <FieldRow label={t('desktop_username')}>{user.username}</FieldRow>
          <FieldRow label={t('desktop_legal_name')}>{user.fullName}</FieldRow>
          <FieldRow label={t('desktop_password')}>{t('desktop_password_placeholder')}</FieldRow>
        </dl>
      )}
    </section>
  );
}

function FieldRow({ label, children }: { label: string; children: ReactNode }): ReactElement {
  return (
    <div className={styles.field_row}>
      <dt className={desktopTextClass('bodyDefaultSemiBold')}>{label}</dt>
      <dd className={desktopTextClass('bodyDefaultRegular')}>{children}</dd>
    </div>
  );
}
