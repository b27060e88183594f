/*
 * Shows the robot's accounts as a table and replaces it with the flow for a new user or the
 * details of a chosen one. Two pieces of state decide which: isAdding comes first, then the
 * selected name. The user shown is looked up in the query's list on each render, so the details
 * follow fresh data. The names from that list also go to both child pages, for checking which are
 * taken.
 */
import { type ReactElement, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { ListButton } from '#components/lists/ListButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotUser } from '#contract/robot-api/access.ts';
import { useUserAdminActions } from '#core/access/account-actions.ts';
import { useUsersQuery } from '#core/data/access-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { AccountDetails, type OwnAccountActions } from '../account/AccountDetails.tsx';
import { AddUserFlow } from './AddUserFlow.tsx';

export interface UserManagementProps {
  /** The name of whoever is logged in. */
  loggedInUser: string;
  /**
   * Used in place of the admin actions when the selected account is the logged-in user's own;
   * isSavingSelf is then the matching loading state.
   */
  ownActions: OwnAccountActions;
  isSavingSelf: boolean;
  onClickBack: () => void;
}

/** All accounts of the robot. */
export function UserManagement({
  loggedInUser,
  ownActions,
  isSavingSelf,
  onClickBack,
}: UserManagementProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Read here, so that whoever opens the list sees what others have changed meanwhile.
  const users = useUsersQuery().data?.data ?? [];
  const [isAdding, setIsAdding] = useState(false);
  // Holds a name and not the user object, which would go stale after a refetch. If no user bears
  // the name any more, the lookup below finds nothing and the list is drawn again.
  const [selectedName, setSelectedName] = useState<string | null>(null);
  // An admin action can change the username. Selecting the name from the robot's answer keeps the
  // details on the same account, where the old name would no longer match.
  const getAdminActions = useUserAdminActions(answer => setSelectedName(answer.data.username));
  const selected = users.find(({ username }) => username === selectedName);
  const usernames = users.map(({ username }) => username);

  if (isAdding) return <AddUserFlow usernames={usernames} onClose={() => setIsAdding(false)} />;
  if (selected) {
    const adminActions = getAdminActions(selected.username);
    // The two sets of actions exclude each other: one's own account gets the own actions even if
    // the user is an administrator, and its loading state comes from the parent.
    const isOneself = selected.username === loggedInUser;
    return (
      <AccountDetails
        user={selected}
        actions={isOneself ? { own: ownActions } : { admin: adminActions }}
        usernames={usernames}
        isLoading={isOneself ? isSavingSelf : adminActions.isLoading}
        onBack={() => setSelectedName(null)}
      />
    );
  }
  // Must keep the same order as the texts in UserRow, as the columns are matched by position
  // alone.
  const headers = [
    'odd_header_username',
    'odd_header_full_name',
    'odd_header_role',
    'odd_header_status',
  ] as const;
  return (
    <>
      <ChildNavigation
        header={t('odd_user_management_title')}
        onClickBack={onClickBack}
        buttonText={t('odd_create_user_button')}
        onClickButton={() => setIsAdding(true)}
      />
      <div className={styles.page}>
        <div className={`${styles.user} ${styles.user_headers}`}>
          {headers.map(header => (
            <StyledText key={header} as="span" oddStyle="bodyTextSemiBold">
              {t(header)}
            </StyledText>
          ))}
        </div>
        {users.map(user => (
          <UserRow key={user.username} user={user} onClick={() => setSelectedName(user.username)} />
        ))}
      </div>
    </>
  );
}

function UserRow({ user, onClick }: { user: RobotUser; onClick: () => void }): ReactElement {
  const { t } = useTranslation('device_settings');
  // One text per column heading. Two of them can be equal, for instance when the full name is the
  // same as the username, so the text itself could not serve as a key.
  const texts = [
    user.username,
    user.fullName,
    t(`odd_user_account_type_${user.accountType}`),
    t(user.locked ? 'locked' : 'active'),
  ];
  return (
    <ListButton type={user.locked ? 'notConnected' : 'noActive'} onClick={() => onClick()}>
      <span className={styles.user}>
        {texts.map((text, column) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its column
          <StyledText key={column} as="span" oddStyle="bodyTextRegular">
            {text}
          </StyledText>
        ))}
        <Icon name="more" size="3rem" />
      </span>
    </ListButton>
  );
}
