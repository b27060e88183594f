/*
 * Shows the account pages of the user who is logged in to the local robot, and switches between
 * them by local state, not by routes. Administrators begin at a menu, while others see their own
 * account at once. The functions that save changes to one's own account come from one hook and
 * serve both the account page and the user management. When the login ends, the page navigates
 * back by itself.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { useNavigate } from 'react-router';
import { isAdminAccountType, useLoggedInUsername, useLogOut, useRobotAuthUser } from '#core/access/logins.ts';
import { updateLoggedInUserProfile } from '#core/access/robot-auth-slice.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useUsersQuery } from '#core/data/access-queries.ts';
import { useUpdateSelfMutation } from '#core/data/access-writes.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../chrome/ChildNavigation.tsx';
import styles from './access.module.css';
import { AccountDetails, type OwnAccountActions } from './account/AccountDetails.tsx';
import { SettingsListButton } from './SettingsListButton.tsx';
import { TallyguardSettingsMenu } from './settings/TallyguardSettingsMenu.tsx';
import { UserManagement } from './users/UserManagement.tsx';

/**
 * Each name is both the state of the open view and the translation key of its button, and their
 * order is that of the menu. The comparisons in `AdminHub` must follow when one is renamed.
 */
const VIEWS = [
  'odd_personal_account_settings',
  'odd_user_management',
  'odd_tallyguard_software_settings',
] as const;

/** The account of whoever is logged in; for administrators also all others, and the rules for everybody. */
export function AdminHub(): ReactElement | null {
  const { t } = useTranslation('device_settings');
  const navigate = useNavigate();
  const logOut = useLogOut();
  const robotName = useLocalRobotName();
  const user = useRobotAuthUser(robotName);
  const isLoggedIn = user !== null;
  // Nobody is asked for users without a login. Until the answer comes the list is empty.
  const users = useUsersQuery({ enabled: isLoggedIn }).data?.data ?? [];
  const { ownActions, isSavingSelf } = useOwnAccountActions(robotName);
  const [view, setView] = useState<(typeof VIEWS)[number] | null>(null);
  const goBack = () => void navigate(-1);

  // `goBack` is new at each drawing. As an effect event it stays out of the dependencies, so the
  // effect runs when the login changes and not at every drawing, which could navigate back more
  // than once.
  const leave = useEffectEvent(goBack);
  useEffect(() => {
    if (!isLoggedIn) leave();
  }, [isLoggedIn]);

  // Has to stay below the hooks, which must run in the same order each time. From here on `user`
  // is known not to be null.
  if (!isLoggedIn) return null;
  const isAdmin = isAdminAccountType(user.accountType);
  const closeView = () => setView(null);

  // Others have no menu to return to, so their back button leaves the page, while that of an
  // administrator closes the view.
  if (!isAdmin || view === 'odd_personal_account_settings') {
    return (
      <AccountDetails
        user={user}
        actions={{ own: ownActions }}
        usernames={users.map(({ username }) => username)}
        isLoading={isSavingSelf}
        onBack={isAdmin ? closeView : goBack}
      />
    );
  }
  if (view === 'odd_tallyguard_software_settings') return <TallyguardSettingsMenu onBack={closeView} />;
  if (view === 'odd_user_management') {
    return (
      <UserManagement
        loggedInUser={user.username}
        ownActions={ownActions}
        isSavingSelf={isSavingSelf}
        onClickBack={closeView}
      />
    );
  }
  return (
    <>
      <ChildNavigation
        header={t('odd_admin_hub_title')}
        onClickBack={goBack}
        buttonText={t('log_out')}
        buttonType="tertiaryLowLight"
        onClickButton={logOut}
      />
      <div className={styles.page}>
        {VIEWS.map(title => (
          <SettingsListButton key={title} title={t(title)} onClick={() => setView(title)} />
        ))}
      </div>
    </>
  );
}

/**
 * Saves changes to the account of the logged-in user. A failed save rejects, and the caller of the
 * action gets the error.
 */
function useOwnAccountActions(robotName: string | null): {
  ownActions: OwnAccountActions;
  isSavingSelf: boolean;
} {
  const { t } = useTranslation('device_settings');
  const dispatch = useAppDispatch();
  const { makeToast } = useToaster();
  const logOut = useLogOut();
  const username = useLoggedInUsername(robotName) ?? '';
  const { mutateAsync, isLoading } = useUpdateSelfMutation(useDocumentationState());
  const update = (change: Parameters<typeof mutateAsync>[0]['request']['data']) =>
    mutateAsync({ username, request: { data: change } });

  /** With other credentials than before, the user proves to know them. */
  function logInAnew(text: string): void {
    logOut();
    makeToast(text, 'success');
  }

  return {
    isSavingSelf: isLoading,
    ownActions: {
      // The log-out waits for the save: if that fails, the user stays logged in and no success is
      // announced.
      async onSaveNewPassword(password) {
        await update({ password });
        logInAnew(t('odd_password_updated_login'));
      },
      async onSaveNewUsername(username) {
        await update({ username });
        logInAnew(t('odd_username_updated_login'));
      },
      // The name is no credential, so the login goes on. The stored profile is brought up to date
      // with what the robot answered, not with what was typed.
      async onSaveNewLegalName(newName) {
        const { username, fullName } = (await update({ fullName: newName })).data;
        if (robotName !== null) dispatch(updateLoggedInUserProfile({ robotName, username, fullName }));
      },
    },
  };
}
