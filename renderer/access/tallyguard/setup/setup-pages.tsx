/*
 * Contains the wizard's pages before the last one: the service PIN, the robot's encryption key,
 * the service account, the administrator's names and the administrator's password. None of them
 * creates an account; they check entries and leave them in the shared form, from which the last
 * page takes them. Each page calls onNext just when its own check has passed, or at once where
 * there is nothing to check.
 */
import type { ReactElement } from 'react';
import { useFormContext } from 'react-hook-form';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { InputField } from '#components/forms/InputField.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { DEFAULT_PASSWORD_MIN_LENGTH } from '#core/access/password-complexity.ts';
import { validatePassword, validateUsername } from '#core/access/password-rules.ts';
import { getAccessCode } from '#core/helpers/access-code.ts';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { robotSerialNumberOf } from '#core/robots/robot-software.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useEncryptionKeyOnRobot } from '../../useEncryptionKeyDisplayRequests.ts';
import { useRobotCertImport } from '../../useRobotCertImport.ts';
import { RECOVERY_ACCOUNT_USERNAME, SERVICE_ACCOUNT_USERNAME } from '../users/protected-accounts.ts';
import { FormPasswordField } from '../users/user-account-fields.tsx';
import { AccountRows, SetupPageFrame, type SetupPageProps, type TallyguardSetupForm } from './setup-page.tsx';

export function EnterServicePINPage({ robotName, onBack, onNext }: SetupPageProps): ReactElement {
  const { t } = useTranslation(['access_control', 'branded', 'shared']);
  const { register, getValues, setError, clearErrors, formState } = useFormContext<TallyguardSetupForm>();
  const robot = useDiscoveredRobot(robotName);
  // A null robot is passed through, so one check for null in submit covers a missing robot too.
  const serialNumber = robot && robotSerialNumberOf(robot);

  // The expected code is computed from the serial number, so a PIN belongs to one robot. It is
  // compared exactly as typed, blanks included.
  async function submit(): Promise<void> {
    if (serialNumber === null) {
      // Without a serial number there is nothing to compare with, so the message speaks of an
      // internal error rather than of a wrong PIN.
      setError('servicePIN', { message: t('setup_wizard_service_pin_internal_error') });
    } else if (getValues('servicePIN') === (await getAccessCode('service', serialNumber))) {
      onNext();
    } else {
      setError('servicePIN', { message: t('setup_wizard_service_pin_incorrect') });
    }
  }

  // The PIN's error is set by hand in submit, not by a validation rule, so the field clears it
  // itself as soon as the user types. Back means leaving here, as this is the first step, hence
  // the label "cancel".
  return (
    <SetupPageFrame
      notice={
        <>
          <InlineNotification
            type="error"
            heading={t('setup_wizard_permanent_heading')}
            message={t('setup_wizard_permanent_message')}
          />
          <InlineNotification
            type="alert"
            heading={t('setup_wizard_erases_heading')}
            message={t('setup_wizard_erases_message')}
          />
        </>
      }
      heading={t('setup_wizard_service_pin_title')}
      description={t('branded:setup_wizard_service_pin_description')}
      buttons={
        <>
          <SecondaryButton type="button" onClick={onBack}>
            {formatText(t('shared:cancel'), 'capitalize')}
          </SecondaryButton>
          <PrimaryButton type="submit" variant="warning">
            {t('setup_wizard_confirm_enable')}
          </PrimaryButton>
        </>
      }
      onSubmit={() => void submit()}
    >
      <InputField
        {...register('servicePIN', { onChange: () => clearErrors('servicePIN') })}
        autoFocus
        type="password"
        autoComplete="off"
        title={t('setup_wizard_service_pin_field_label')}
        error={formState.errors.servicePIN?.message}
      />
    </SetupPageFrame>
  );
}

/** Passwords go to the robot on the next pages: first it has to prove itself. */
export function VerifyRobotEncryptionKeyPage({ onNext }: SetupPageProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared']);
  useEncryptionKeyOnRobot();
  // The hook calls onNext itself after a successful import, so submitting doesn't move on
  // directly. After a failure the user stays here with the error at the field.
  const { passwordValue, setPasswordValue, passwordError, importInProgress, tryImport } = useRobotCertImport({
    onSuccessfulImport: onNext,
  });
  // There is no Back button on this page, and the submit button is locked during an import, so
  // that a second click doesn't start another.
  return (
    <SetupPageFrame
      heading={t('verify_robot_encryption_key')}
      description={t.rich('enter_the_encryption_key', {
        b: <StyledText as="strong" desktopStyle="bodyDefaultSemiBold" />,
      })}
      buttons={
        <PrimaryButton type="submit" disabled={importInProgress}>
          {formatText(t('shared:next'), 'capitalize')}
        </PrimaryButton>
      }
      onSubmit={tryImport}
    >
      <InputField
        autoFocus
        name="robot encryption key"
        autoComplete="off"
        spellCheck={false}
        title={t('robot_encryption_key')}
        value={passwordValue}
        error={passwordError === null ? null : t('invalid_encryption_key_try_again')}
        onChange={event => setPasswordValue(event.target.value)}
      />
    </SetupPageFrame>
  );
}

export function CreateServiceAccountPage({ servicePassword, onBack, onNext }: SetupPageProps): ReactElement {
  const { t } = useTranslation(['access_control', 'branded']);
  // Nothing is sent here: the password was generated when the wizard opened, and the account is
  // made at the end. With no field to fill in, Next takes the focus, and Enter is enough to go on.
  return (
    <SetupPageFrame
      heading={t('setup_wizard_create_service_account_title')}
      description={t('branded:setup_wizard_create_service_account_description')}
      buttons={<BackAndNext onBack={onBack} autoFocus />}
      onSubmit={onNext}
    >
      <AccountRows
        rows={[
          [t('username'), SERVICE_ACCOUNT_USERNAME],
          [t('login_form_password_field'), servicePassword],
        ]}
      />
    </SetupPageFrame>
  );
}

export function CreateAdminAccountPage({ onBack, onNext }: SetupPageProps): ReactElement {
  const { t } = useTranslation('access_control');
  const { register, trigger, formState } = useFormContext<TallyguardSetupForm>();

  // As react-hook-form expects, true means valid and a string is the message to show. The checks
  // run from the most basic on, so an empty name is reported as missing and not as malformed.
  function validateName(text: string): string | true {
    // The setup trims the name too, so ' ada ' is judged as the 'ada' that the robot will get.
    const username = text.trim();
    if (username === '') return t('setup_wizard_field_required');
    if (validateUsername(username) !== null) return t('setup_wizard_username_invalid_characters');
    // The setup makes accounts of these names itself and deletes any of the same name first. An
    // administrator called like the recovery account would be made, then deleted again to make
    // room for it.
    const isReserved = [SERVICE_ACCOUNT_USERNAME, RECOVERY_ACCOUNT_USERNAME].includes(username);
    return !isReserved || t('setup_wizard_username_reserved');
  }

  async function submit(): Promise<void> {
    // Checks the two fields of this page alone, and puts the cursor into the first that fails. The
    // wizard's form is never submitted as a whole, so this call is what enforces the rules.
    if (await trigger(['adminUsername', 'adminLegalName'], { shouldFocus: true })) onNext();
  }

  return (
    <SetupPageFrame
      heading={t('setup_wizard_create_admin_account_title')}
      description={t('setup_wizard_create_admin_account_description')}
      buttons={<BackAndNext onBack={onBack} />}
      onSubmit={() => void submit()}
    >
      <InputField
        {...register('adminUsername', { validate: validateName })}
        autoFocus
        autoComplete="off"
        spellCheck={false}
        title={t('username')}
        error={formState.errors.adminUsername?.message}
      />
      <InputField
        {...register('adminLegalName', {
          // A name of blanks alone counts as empty, because trimming would leave nothing of it.
          validate: name => name.trim() !== '' || t('setup_wizard_field_required'),
        })}
        autoComplete="off"
        title={t('setup_wizard_legal_name')}
        error={formState.errors.adminLegalName?.message}
      />
    </SetupPageFrame>
  );
}

export function AdminPasswordPage({ onBack, onNext }: SetupPageProps): ReactElement {
  const { t } = useTranslation('access_control');
  const { trigger, getValues, getFieldState } = useFormContext<TallyguardSetupForm>();

  // Length and characters are judged without the blanks around, in the way the setup trims the
  // password before sending it: ' abc ' counts as three characters.
  function validate(text: string): string | true {
    // Logging in leaves out blanks around a password.
    const password = text.trim();
    if (password === '') return t('setup_wizard_field_required');
    // Fixed rules for this first password: the default minimum length, and no duty to use special
    // characters. The robot's own settings aren't consulted.
    const rules = { minLength: DEFAULT_PASSWORD_MIN_LENGTH, requireSpecialCharacters: false };
    const problem = validatePassword(password, rules);
    if (problem === null) return true;
    // Any problem other than the length is reported as invalid characters, so a new kind of
    // problem would need its own message here.
    return t(
      problem === 'tooShort' ? 'setup_wizard_password_too_short' : 'setup_wizard_password_invalid_characters',
    );
  }

  async function submit(): Promise<void> {
    // Both fields are checked again, which also catches a password that was changed after its
    // confirmation had been accepted.
    if (await trigger(['password', 'confirmPassword'])) onNext();
  }

  return (
    <SetupPageFrame
      heading={t('setup_wizard_create_password_title')}
      description={t('setup_wizard_create_password_description')}
      buttons={<BackAndNext onBack={onBack} />}
      onSubmit={() => void submit()}
    >
      <FormPasswordField
        autoFocus
        name="password"
        title={t('login_form_password_field')}
        validate={validate}
        onChanged={() => {
          // An old mismatch may be settled by changing the first field, so the second is checked
          // again. This is done just when it already shows an error; otherwise a message would
          // appear under a field that the user hasn't reached yet.
          if (getFieldState('confirmPassword').error) void trigger('confirmPassword');
        }}
      />
      <FormPasswordField
        name="confirmPassword"
        title={t('setup_wizard_confirm_password')}
        validate={password => {
          if (password === '') return t('setup_wizard_field_required');
          // Compares the raw texts: 'secret12' and 'secret12 ' don't match, though both would be
          // trimmed to the same password.
          return password === getValues('password') || t('setup_wizard_password_mismatch');
        }}
      />
    </SetupPageFrame>
  );
}

/**
 * Next has no click handler: as a submit button it goes through the frame's onSubmit, where the
 * page does its checks first. Back skips them, so half-finished entries don't hold anyone up.
 */
function BackAndNext({ onBack, autoFocus }: { onBack: () => void; autoFocus?: boolean }): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <>
      <SecondaryButton type="button" onClick={onBack}>
        {formatText(t('back'), 'capitalize')}
      </SecondaryButton>
      <PrimaryButton type="submit" autoFocus={autoFocus}>
        {formatText(t('next'), 'capitalize')}
      </PrimaryButton>
    </>
  );
}
