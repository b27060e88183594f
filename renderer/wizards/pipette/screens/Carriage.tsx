/*
 * Shows two steps in handling a 96-channel pipette, the loose carriage and the mounting plate,
 * with one tile for attaching and another for every other flow. Both screens read the present step
 * from the wizard context and choose their tile by its flowType. Tiles that need no movement just
 * call proceed, while the others hand commands to moveAndProceed, which advances only after the
 * robot has carried them out.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../../frame/GenericWizardTile.tsx';
import { StepPicture, StepText } from '../../frame/step-parts.tsx';
import { home, moveToFront, trustPositionOf } from '../pipette-commands.ts';
import { usePipetteWizard } from '../wizard-context.ts';
import { InMotion } from './parts.tsx';

/** For 96 channels the right mount comes loose and hangs with the left one; afterwards it is fixed again. */
export function Carriage(): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared']);
  const { step, proceed, goBack, moveAndProceed, isRobotMoving } = usePipetteWizard();
  const paragraphs = { block: <p /> };
  // Only the reattaching tile moves the robot: it homes rightZ, then trusts the position of x and
  // y. The tile stays visible meanwhile, so both its buttons are disabled to keep a second press
  // from sending the commands again.
  return step.flowType === 'ATTACH' ? (
    <GenericWizardTile
      header={t('unscrew_carriage')}
      bodyText={<StepText>{t.rich('unscrew_at_top', paragraphs)}</StepText>}
      rightHandBody={<StepPicture scene="Pipette_Zaxis_Attach_96" />}
      proceed={proceed}
      proceedButtonText={t('shared:continue')}
    />
  ) : (
    <GenericWizardTile
      header={t('reattach_carriage')}
      bodyText={<StepText>{t.rich('how_to_reattach', paragraphs)}</StepText>}
      rightHandBody={<StepPicture scene="Pipette_Zaxis_Detach_96" />}
      back={goBack}
      backIsDisabled={isRobotMoving}
      proceed={() => moveAndProceed(home('rightZ'), trustPositionOf('x', 'y'))}
      proceedIsDisabled={isRobotMoving}
      proceedButtonText={t('shared:continue')}
    />
  );
}

/** The plate that holds the 96-channel pipette on both mounts. */
export function MountingPlate(): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared']);
  const { step, proceed, goBack, moveAndProceed, isRobotMoving } = usePipetteWizard();
  // Replacing the whole tile during a movement means that its buttons need no disabling.
  if (isRobotMoving) return <InMotion />;
  // When attaching, rightZ is homed before the left mount comes to the front.
  return step.flowType === 'ATTACH' ? (
    <GenericWizardTile
      header={t('attach_mounting_plate')}
      bodyText={<StepText>{t.rich('attach_mounting_plate_instructions', { block: <p /> })}</StepText>}
      rightHandBody={<StepPicture scene="Pipette_Attach_Plate_96" />}
      back={goBack}
      proceed={() => moveAndProceed(home('rightZ'), moveToFront('left', 'lowerMountZAxis'))}
      proceedButtonText={t('shared:continue')}
    />
  ) : (
    <GenericWizardTile
      header={t('unscrew_and_detach')}
      bodyText={<StepText>{t('detach_mounting_plate_instructions')}</StepText>}
      rightHandBody={<StepPicture scene="Pipette_Detach_Plate_96" />}
      back={goBack}
      proceed={proceed}
      proceedButtonText={t('shared:continue')}
    />
  );
}
