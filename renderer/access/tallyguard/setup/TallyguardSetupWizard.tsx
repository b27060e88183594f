/*
 * Opens the setup wizard as a modal and leads through its pages one at a time. The wizard owns
 * whatever has to outlast a page: the form, the generated passwords and the setup object. Each
 * page gets these with two callbacks for moving, and the last page starts the actual setup.
 */
import { useQueryClient } from '@tanstack/react-query';
import { type ReactElement, useState } from 'react';
import { FormProvider, useForm } from 'react-hook-form';
import { showModal } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { useAppStore } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { WizardFrame } from '../../../wizards/frame/WizardFrame.tsx';
import { createTallyguardSetup } from './enable-tallyguard.ts';
import { generateAccountPassword } from './generate-account-password.ts';
import { RecoveryAccountDetailsPage } from './RecoveryAccountDetailsPage.tsx';
import type { SetupPageProps, TallyguardSetupForm } from './setup-page.tsx';
import {
  AdminPasswordPage,
  CreateAdminAccountPage,
  CreateServiceAccountPage,
  EnterServicePINPage,
  VerifyRobotEncryptionKeyPage,
} from './setup-pages.tsx';

/**
 * The order matters: the robot's key is checked before the pages that deal with passwords, and the
 * page that runs the setup needs the entries of those before it.
 */
const TALLYGUARD_SETUP_STEPS: ReadonlyArray<(props: SetupPageProps) => ReactElement> = [
  EnterServicePINPage,
  VerifyRobotEncryptionKeyPage,
  CreateServiceAccountPage,
  CreateAdminAccountPage,
  AdminPasswordPage,
  RecoveryAccountDetailsPage,
];

/** Puts a robot under access control, which nothing takes back. */
export function showTallyguardSetupWizard({ robotName }: { robotName: string }): void {
  // The modal gets its own host provider, from which the pages learn which robot to talk to.
  void showModal(close => (
    <ApiHostProvider robotName={robotName}>
      <TallyguardSetupWizard robotName={robotName} onClose={close} />
    </ApiHostProvider>
  ));
}

export interface TallyguardSetupWizardProps {
  robotName: string;
  onClose: () => void;
}

export function TallyguardSetupWizard({ robotName, onClose }: TallyguardSetupWizardProps): ReactElement {
  const { t } = useTranslation('access_control');
  const store = useAppStore();
  const queryClient = useQueryClient();
  // Created once through the initializer. A new object per render would forget the administrator
  // of a failed try, and with it the point from which a repeated run goes on.
  const [setup] = useState(() => createTallyguardSetup(store, queryClient));
  // Drawn once as well: the user writes these down, so what is shown and what is sent to the robot
  // must be the same.
  const [passwords] = useState(() => ({
    servicePassword: generateAccountPassword(),
    recoveryPassword: generateAccountPassword(),
  }));
  // Lives above the pages, so entries survive going back and forth although each page unmounts.
  const form = useForm<TallyguardSetupForm>({
    mode: 'onBlur',
    defaultValues: {
      servicePIN: '',
      adminUsername: '',
      adminLegalName: '',
      password: '',
      confirmPassword: '',
    },
  });
  const [step, setStep] = useState(0);
  // The index can't leave the list: onBack closes the wizard at step 0, and onNext closes it at
  // step 5, the last of six.
  const Page = TALLYGUARD_SETUP_STEPS[step]!;
  const lastStep = TALLYGUARD_SETUP_STEPS.length - 1;

  return (
    <WizardFrame
      title={t(step === 0 ? 'setup_wizard_enable_title' : 'setup_wizard_setup_title')}
      currentStep={step + 1}
      totalSteps={TALLYGUARD_SETUP_STEPS.length}
      hideStepText
      onExit={onClose}
    >
      <FormProvider {...form}>
        <Page
          robotName={robotName}
          setup={setup}
          {...passwords}
          onBack={() => (step === 0 ? onClose() : setStep(step - 1))}
          onNext={() => (step === lastStep ? onClose() : setStep(step + 1))}
        />
      </FormProvider>
    </WizardFrame>
  );
}
