import type { ReactElement } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardBody } from '../frame/SimpleWizardBody.tsx';
import { WizardButton } from '../frame/WizardButton.tsx';

export interface FirmwareUpdateFailedProps {
  reason: string;
  tryAgain: () => void;
}

/** Stands in place of the update until the user has it done again, or leaves the wizard. */
export function FirmwareUpdateFailed({ reason, tryAgain }: FirmwareUpdateFailedProps): ReactElement {
  const { t } = useTranslation(['device_details', 'pipette_wizard_flows']);
  return (
    <SimpleWizardBody
      isSuccess={false}
      iconColor={COLORS.red50}
      header={t('firmware_update_failed')}
      subHeader={reason}
    >
      <WizardButton text={t('pipette_wizard_flows:try_again')} onClick={tryAgain} />
    </SimpleWizardBody>
  );
}
