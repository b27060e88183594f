/*
 * Leads through four steps to create a robot account: username, legal name, role, and the one-time
 * password that the robot returns. What was typed is held here rather than in the step pages, so
 * going back finds it again. Choosing a role is what sends the request; the password step appears
 * at once and waits for the answer. The flow ends through onClose, whether by cancelling, by
 * confirming the password or after a failure, except that a documented-mutation error leads back
 * to the role step.
 */
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { StepMeter } from '#components/status/StepMeter.tsx';
import type { AccountType } from '#contract/robot-api/access.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCreateUserMutation } from '#core/data/access-writes.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { UnansweredPressError } from '#core/data/unanswered-press.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from '../access.module.css';
import { showOneTimePassword } from '../account/account-dialogs.tsx';
import { ChooseRolePage } from '../ChooseRolePage.tsx';
import { getLegalNameError, getUsernameError } from '../name-errors.ts';
import { TextEntryPage } from '../TextEntryPage.tsx';

/**
 * The order gives the step meter its numbers: 'role' has index 2, so it shows as step 3 of 4. The
 * order of the pages themselves is set by the handlers in the switch below.
 */
const STEPS = ['username', 'legalName', 'role', 'password'] as const;
const TOAST_MS = 5000;

export interface AddUserFlowProps {
  /** Names that are taken. */
  usernames: readonly string[];
  onClose: () => void;
}

export function AddUserFlow({ usernames, onClose }: AddUserFlowProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const { makeToast } = useToaster();
  const showFailure = useFailureToast();
  const { createUser, isLoading } = useCreateUserMutation(useDocumentationState());
  const isOnShow = useIsOnShow();
  const [stepName, setStepName] = useState<(typeof STEPS)[number]>('username');
  const [username, setUsername] = useState('');
  const [legalName, setLegalName] = useState('');
  const [role, setRole] = useState<AccountType>('user');
  // Null means that the robot has not answered yet, and keeps the last step's confirm button
  // disabled.
  const [oneTimePassword, setOneTimePassword] = useState<string | null>(null);
  const step = { currentStep: STEPS.indexOf(stepName) + 1, totalSteps: STEPS.length };

  // Takes the role as an argument because setRole only shows in the next render. The role is
  // stored all the same, so that the role page has it selected if the flow comes back there. The
  // step changes before the request, which puts the spinner on screen during the wait.
  async function create(accountType: AccountType): Promise<void> {
    setRole(accountType);
    setStepName('password');
    try {
      // Spaces around both names are cut off only here, so the text fields keep exactly what was
      // typed.
      const user = { username: username.trim(), fullName: legalName.trim(), accountType };
      const { temporaryPassword } = (await createUser({ data: user })).data;
      // Thrown inside the try, so the catch below handles it: an answer without a password ends in
      // the error toast and closes the flow instead of leaving the last step waiting forever.
      if (!temporaryPassword) throw new Error('The robot has given no password');
      // The answer may come after this flow has left the screen. State set then would be drawn
      // nowhere, so the password goes to a dialog that does not depend on this component.
      if (isOnShow()) setOneTimePassword(temporaryPassword);
      else showOneTimePassword(temporaryPassword);
    } catch (error) {
      // Back to the role step with the names and the role intact, so that continuing there sends
      // the request again. No toast is shown from here, and the flow stays open.
      if (isDocumentedMutationError(error)) {
        setStepName('role');
        return;
      }
      // The robot may have the user all the same.
      if (error instanceof UnansweredPressError) showFailure(error);
      else makeToast(t('odd_create_user_error'), 'error', { duration: TOAST_MS });
      // Reached by every other failure, after its toast. A successful request does not come here:
      // it waits for the user to confirm the password, which calls finish.
      onClose();
    }
  }

  function finish(): void {
    makeToast(t('odd_create_user_success'), 'success', { duration: TOAST_MS });
    onClose();
  }

  const buttons = {
    continueText: t('odd_create_user_continue_button'),
    cancelText: t('odd_create_user_cancel_button'),
    onCancel: onClose,
  };
  switch (stepName) {
    case 'username':
      return (
        <TextEntryPage
          {...buttons}
          step={step}
          title={t('odd_add_username_title')}
          label={t('odd_add_username_label')}
          caption={t('odd_add_username_caption')}
          text={username}
          onChange={setUsername}
          getError={name => getUsernameError(name, usernames, t)}
          onContinue={() => setStepName('legalName')}
          onClickBack={onClose}
        />
      );
    case 'legalName':
      return (
        <TextEntryPage
          {...buttons}
          step={step}
          title={t('odd_add_legal_name_title')}
          label={t('odd_add_legal_name_label')}
          text={legalName}
          onChange={setLegalName}
          getError={name => getLegalNameError(name, t)}
          onContinue={() => setStepName('role')}
          onClickBack={() => setStepName('username')}
        />
      );
    case 'role':
      return (
        <ChooseRolePage
          step={step}
          title={t('odd_choose_role_title')}
          savedRole={role}
          continueText={buttons.continueText}
          isLoading={isLoading}
          onContinue={newRole => void create(newRole)}
          onCancel={onClose}
          onClickBack={newRole => {
            // Keeps the role selected on the page without creating anything, so a trip back to the
            // legal name does not lose it.
            setRole(newRole);
            setStepName('legalName');
          }}
        />
      );
    case 'password': {
      // While waiting, the button carries a spinner and cannot be pressed. This step passes no
      // back or cancel handler, since the request has already gone out.
      const isWaiting = oneTimePassword === null;
      return (
        <>
          <div className={styles.step_meter}>
            <StepMeter {...step} />
          </div>
          <ChildNavigation
            header={t('odd_share_one_time_password_title')}
            top="0.75rem"
            buttonText={t('odd_create_user_confirm_button')}
            // Whoever left before the robot's answer would never see the password.
            buttonIsDisabled={isWaiting}
            iconName={isWaiting ? 'qm-spinner' : undefined}
            iconPlacement={isWaiting ? 'startIcon' : undefined}
            onClickButton={finish}
          />
          <div className={styles.columns}>
            <div className={styles.column}>
              <StyledText as="h2" oddStyle="level3HeaderBold">
                {t('odd_share_one_time_password_header')}
              </StyledText>
              <StyledText oddStyle="level4HeaderRegular">
                {t('odd_share_one_time_password_description')}
              </StyledText>
            </div>
            <div className={styles.column}>
              <StyledText oddStyle="bodyTextRegular">{t('odd_share_one_time_password_caption')}</StyledText>
              <StyledText oddStyle="level3HeaderBold" className={styles.secret}>
                {oneTimePassword}
              </StyledText>
            </div>
          </div>
        </>
      );
    }
  }
}
