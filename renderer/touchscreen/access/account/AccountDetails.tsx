/*
 * Shows one account and lets its names, role or password be changed, depending on whether its
 * owner or an administrator is looking. Choosing a part to edit replaces the whole page with an
 * editor, while the riskier actions of an administrator open a dialog over it. Both paths end in a
 * promise from the caller's actions: success closes the editor or dialog, failure leaves it open
 * so that the user can try again. The component holds only what is open; the account itself comes
 * from the props.
 */
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { RobotUser } from '#contract/robot-api/access.ts';
import type { AccountActions } from '#core/access/account-actions.ts';
import { useLogOut } from '#core/access/logins.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { isProtectedAccount } from '../../../access/tallyguard/users/protected-accounts.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { ChooseRolePage } from '../ChooseRolePage.tsx';
import { getLegalNameError, getUsernameError } from '../name-errors.ts';
import { TextEntryPage } from '../TextEntryPage.tsx';
import { ConfirmModal, showOneTimePassword } from './account-dialogs.tsx';
import { EditPassword } from './EditPassword.tsx';

const TOAST_MS = 5000;

/**
 * The two name actions have the same form as those of an administrator, so one name editor serves
 * both. The password differs: here the user supplies it, while a reset by an administrator brings
 * one back from the robot.
 */
export interface OwnAccountActions extends Pick<AccountActions, 'onSaveNewUsername' | 'onSaveNewLegalName'> {
  onSaveNewPassword: (password: string) => Promise<void>;
}

export interface AccountDetailsProps {
  user: Pick<RobotUser, 'username' | 'fullName' | 'accountType' | 'locked'>;
  /** Users change their own names and password. Administrators do everything else with the accounts of others. */
  actions: { own: OwnAccountActions } | { admin: AccountActions };
  /** All that the robot has. */
  usernames: readonly string[];
  isLoading: boolean;
  onBack: () => void;
}

/**
 * These names are also parts of translation keys, such as odd_edit_username_title or
 * odd_save_role_error. Renaming one means renaming its texts too.
 */
type EditedPart = 'username' | 'legal_name' | 'password' | 'role';
/**
 * Used in translation keys as well: each needs a title, description, button, success and error
 * text, for example odd_lock_account_title.
 */
type ConfirmedAction = 'reset_password' | 'unlock_account' | 'lock_account' | 'delete_account';

/** One account of the robot. */
export function AccountDetails({
  user,
  actions,
  usernames,
  isLoading,
  onBack,
}: AccountDetailsProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { makeToast } = useToaster();
  const logOut = useLogOut();
  const [editedPart, setEditedPart] = useState<EditedPart | null>(null);
  const [confirmedAction, setConfirmedAction] = useState<ConfirmedAction | null>(null);
  // Splits the union into two values that can be tested directly. The one that the caller has not
  // given is null, and the parts of the page that depend on it stay away.
  const own = 'own' in actions ? actions.own : null;
  const admin = 'admin' in actions ? actions.admin : null;
  // A protected account keeps its names and role and can be neither locked nor deleted here. Its
  // password can still be changed by its owner or reset by an administrator.
  const isProtected = isProtectedAccount(user);
  const closePart = () => setEditedPart(null);

  // Gets a promise that is already running, so the request has started before this is called. The
  // editor closes only after success, which keeps the typed text on screen when the robot refuses.
  async function save(part: EditedPart, change: Promise<void>): Promise<void> {
    try {
      await change;
      closePart();
    } catch (error) {
      // This kind of error gets no toast here, and the editor stays open.
      if (isDocumentedMutationError(error)) return;
      makeToast(t(`odd_save_${part}_error`), 'error', { duration: TOAST_MS });
    }
  }

  // Runs the action of the open dialog. The parameter hides the outer variable of the same name
  // and cannot be null, which spares a check in each branch.
  async function confirm(action: ConfirmedAction, admin: AccountActions): Promise<void> {
    try {
      if (action === 'lock_account') await admin.onLockAccount();
      else if (action === 'delete_account') await admin.onDeleteAccount();
      else {
        // Resetting and unlocking both bring back a one-time password, so an unlocked user also
        // has to be told a new one.
        const change = action === 'reset_password' ? admin.onResetPassword() : admin.onUnlockAccount();
        const password = await change;
        // Thrown inside the try, so a missing password ends in the error toast below and leaves
        // the dialog open instead of reporting success.
        if (!password) throw new Error('The robot has given no password');
        // Must come before the page is left alone again, because the password is kept nowhere in
        // this component.
        showOneTimePassword(password);
      }
      setConfirmedAction(null);
      makeToast(t(`odd_${action}_success`), 'success', { duration: TOAST_MS });
      // The account is gone, so there is nothing left to show on this page.
      if (action === 'delete_account') onBack();
    } catch (error) {
      if (isDocumentedMutationError(error)) return;
      makeToast(t(`odd_${action}_error`), 'error', { duration: TOAST_MS });
    }
  }

  // Only the owner types a password. The test of own also tells the compiler that its action is
  // there.
  if (editedPart === 'password' && own) {
    return (
      <EditPassword
        isLoading={isLoading}
        onCancel={closePart}
        onSave={password => void save('password', own.onSaveNewPassword(password))}
      />
    );
  }
  // Only an administrator changes roles. Continuing with the role that the account already has
  // closes the page without asking the robot for anything.
  if (editedPart === 'role' && admin) {
    return (
      <ChooseRolePage
        title={t('odd_edit_role_title')}
        savedRole={user.accountType}
        continueText={t('odd_save_role_button')}
        isLoading={isLoading}
        onCancel={closePart}
        onClickBack={closePart}
        onContinue={role =>
          role === user.accountType ? closePart() : void save('role', admin.onSaveNewRole(role))
        }
      />
    );
  }
  if (editedPart === 'username' || editedPart === 'legal_name') {
    return (
      <EditName
        part={editedPart}
        usernames={usernames}
        isLoading={isLoading}
        onCancel={closePart}
        onSave={name => {
          // One of the two is always given, so admin is there when own is null. The functions are
          // taken out of their object and called alone, so they must not rely on "this".
          const { onSaveNewUsername, onSaveNewLegalName } = own ?? admin!;
          void save(
            editedPart,
            editedPart === 'username' ? onSaveNewUsername(name) : onSaveNewLegalName(name),
          );
        }}
      />
    );
  }

  // The header offers an administrator one action that fits the state: a locked account can be
  // unlocked, any other gets a password reset. The button for locking shows only in the second
  // case.
  const mainAction = user.locked ? 'unlock_account' : 'reset_password';
  // Without a handler, the row leaves out its edit button.
  const getEdit = (part: EditedPart) => (isProtected ? undefined : () => setEditedPart(part));
  // For an administrator the header button only opens a dialog; on the user's own page it logs out
  // at once. The dialog is rendered for administrators alone, since the confirmed actions are
  // theirs.
  return (
    <>
      <ChildNavigation
        header={t(admin ? 'odd_account_details_title' : 'account_title')}
        onClickBack={onBack}
        {...(admin
          ? { buttonText: t(`odd_${mainAction}_button`), onClickButton: () => setConfirmedAction(mainAction) }
          : { buttonText: t('log_out'), buttonType: 'tertiaryLowLight', onClickButton: logOut })}
      />
      <div className={styles.page}>
        <AccountRow label={t('account_username')} value={user.username} onClickEdit={getEdit('username')} />
        <AccountRow
          label={t('account_legal_name')}
          value={user.fullName}
          onClickEdit={getEdit('legal_name')}
        />
        {admin ? (
          <AccountRow
            label={t('account_role')}
            value={t(`odd_${user.accountType}_role`)}
            onClickEdit={getEdit('role')}
          />
        ) : (
          <AccountRow
            label={t('account_password')}
            value={t('account_password_placeholder')}
            onClickEdit={() => setEditedPart('password')}
          />
        )}
        {admin && !isProtected && (
          <div className={styles.buttons}>
            {!user.locked && (
              <MediumButton
                buttonType="alertSecondary"
                buttonText={t('odd_lock_account_button')}
                onClick={() => setConfirmedAction('lock_account')}
              />
            )}
            <MediumButton
              buttonType="alert"
              buttonText={t('odd_delete_account_button')}
              onClick={() => setConfirmedAction('delete_account')}
            />
          </div>
        )}
      </div>
      {admin && confirmedAction && (
        <ConfirmModal
          title={t(`odd_${confirmedAction}_title`)}
          description={t(`odd_${confirmedAction}_description`)}
          confirmButtonText={t(`odd_${confirmedAction}_button`)}
          isLoading={isLoading}
          onCancel={() => setConfirmedAction(null)}
          onConfirm={() => void confirm(confirmedAction, admin)}
        />
      )}
    </>
  );
}

interface EditNameProps {
  part: 'username' | 'legal_name';
  usernames: readonly string[];
  isLoading: boolean;
  onCancel: () => void;
  onSave: (name: string) => void;
}

/**
 * Starts with an empty field, not with the present name. The part decides on the texts and the
 * check. If the list of usernames holds the account's own present name, entering that again counts
 * as taken.
 */
function EditName({ part, usernames, isLoading, onCancel, onSave }: EditNameProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const [name, setName] = useState('');
  const isUsername = part === 'username';
  return (
    <TextEntryPage
      title={t(`odd_edit_${part}_title`)}
      label={t(`odd_add_${part}_label`)}
      caption={isUsername ? t('odd_add_username_caption') : undefined}
      text={name}
      onChange={setName}
      getError={text => (isUsername ? getUsernameError(text, usernames, t) : getLegalNameError(text, t))}
      continueText={t('odd_create_user_continue_button')}
      cancelText={t('odd_create_user_cancel_button')}
      isLoading={isLoading}
      onContinue={onSave}
      onCancel={onCancel}
      onClickBack={onCancel}
    />
  );
}

interface AccountRowProps {
  label: string;
  value: string;
  onClickEdit?: () => void;
}

/**
 * A row without a handler is read-only. The label is added to the button's accessible name because
 * the visible text is the same on each row.
 */
function AccountRow({ label, value, onClickEdit }: AccountRowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <div className={styles.account_row}>
      <StyledText as="span" oddStyle="level4HeaderSemiBold" className={styles.account_label}>
        {label}
      </StyledText>
      <StyledText as="span" oddStyle="level4HeaderRegular" className={styles.account_value}>
        {value}
      </StyledText>
      {onClickEdit && (
        <SmallButton
          buttonType="secondary"
          buttonCategory="rounded"
          buttonText={t('account_edit')}
          aria-label={`${t('account_edit')}: ${label}`}
          onClick={() => onClickEdit()}
        />
      )}
    </div>
  );
}
