/*
 * Shows the login of the recovery account and, on submit, carries out the whole setup with what
 * the earlier pages have gathered. While it runs, a progress modal takes the page's place; success
 * moves on, and failure brings the page back with an error and the chance to try again.
 */
import { type ReactElement, useState } from 'react';
import { useFormContext } from 'react-hook-form';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InProgressModal } from '../../../wizards/frame/InProgressModal.tsx';
import { RECOVERY_ACCOUNT_USERNAME } from '../users/protected-accounts.ts';
import { AccountRows, SetupPageFrame, type SetupPageProps, type TallyguardSetupForm } from './setup-page.tsx';

const log = createLogger('tallyguard setup');

export function RecoveryAccountDetailsPage({
  setup,
  servicePassword,
  recoveryPassword,
  onBack,
  onNext,
}: SetupPageProps): ReactElement {
  const { t } = useTranslation(['access_control', 'shared']);
  // A null host needs no check here: run throws on it, and the error ends up in the notification
  // below.
  const host = useApiHost();
  const { getValues } = useFormContext<TallyguardSetupForm>();
  const getFailureText = useFailureText();
  const [isRunning, setIsRunning] = useState(false);
  const [failure, setFailure] = useState<unknown>(null);

  async function complete(): Promise<void> {
    setIsRunning(true);
    // The texts are passed on as typed; blanks around them are trimmed when the list of accounts
    // is made.
    const { adminUsername, adminLegalName, password } = getValues();
    try {
      await setup.run(host, {
        username: adminUsername,
        fullName: adminLegalName,
        password,
        servicePassword,
        recoveryPassword,
      });
      // isRunning stays true on success, so the page doesn't flash up again before the wizard
      // moves on.
      onNext();
    } catch (error) {
      log.error(`The setup has failed: ${getErrorMessage(error)}`);
      setFailure(error);
      // Makes the page and its submit button usable again. The next submit calls run on the same
      // setup object, which remembers how far it got.
      setIsRunning(false);
    }
  }

  // Replaces the buttons too, so nobody can go back or start a second run meanwhile.
  if (isRunning) return <InProgressModal description={t('setup_wizard_restarting_robot')} />;
  // areAccountsFinal isn't React state; its new value is seen because a failure renders the page
  // anew. Once it is true, Back is locked, since other names would no longer be used. Until then
  // Back has the focus, so that Enter on arrival doesn't start the setup.
  return (
    <SetupPageFrame
      notice={<Icon name="qm-alert" size="2.5rem" color={COLORS.red50} aria-hidden />}
      heading={t('setup_wizard_recovery_account_details_title')}
      description={t('setup_wizard_recovery_account_details_description')}
      buttons={
        <>
          <SecondaryButton type="button" autoFocus disabled={setup.areAccountsFinal()} onClick={onBack}>
            {formatText(t('shared:back'), 'capitalize')}
          </SecondaryButton>
          <PrimaryButton type="submit">{t('setup_wizard_complete_setup')}</PrimaryButton>
        </>
      }
      onSubmit={() => void complete()}
    >
      {failure !== null && (
        <InlineNotification
          type="error"
          heading={t('setup_wizard_submission_error')}
          message={getFailureText(failure) ?? undefined}
        />
      )}
      <AccountRows
        rows={[
          [t('username'), RECOVERY_ACCOUNT_USERNAME],
          [t('login_form_password_field'), recoveryPassword],
        ]}
      />
    </SetupPageFrame>
  );
}
