/*
 * Supplies the weight warning for the 96-channel pipette and the "stand back" screen that the
 * other screens return while the robot moves, so that both look the same throughout the wizard.
 */
import type { ReactElement } from 'react';
import { Banner } from '#components/notices/Banner.tsx';
import { NINETY_SIX_CHANNEL_WEIGHT } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SimpleWizardInProgressBody } from '../../frame/SimpleWizardBody.tsx';

export function HeavyPipetteWarning(): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  return <Banner type="warning">{t('pipette_heavy', { weight: NINETY_SIX_CHANNEL_WEIGHT })}</Banner>;
}

export function InMotion(): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  return <SimpleWizardInProgressBody description={t('stand_back')} />;
}
