/*
 * Covers the calibration probe from fitting it to taking it off, including the picture during
 * calibration and the message when the probe wasn't detected. The screens share useProbedPipette,
 * which looks up the pipette on the step's mount as it is now, so they react when it disappears.
 * AttachProbe turns into Calibrating as soon as the robot moves. ProbeNotAttached stands apart
 * from the wizard context and works only through its two callbacks.
 */
import { type ReactElement, useState } from 'react';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { Instruction } from '#components/scenes/Instruction.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GenericWizardTile } from '../../frame/GenericWizardTile.tsx';
import { SimpleWizardBody, SimpleWizardInProgressBody } from '../../frame/SimpleWizardBody.tsx';
import { StepPicture, StepText } from '../../frame/step-parts.tsx';
import { WizardButton } from '../../frame/WizardButton.tsx';
import { usePipetteWizard } from '../wizard-context.ts';
import { InMotion } from './parts.tsx';

/**
 * Narrows the channel count to 1, 8 or 96, with 1 also when no pipette is there. The `as const`
 * keeps these literal types, so that the count can index the location table and complete the scene
 * names.
 */
function useProbedPipette() {
  const { step, attachedPipettes } = usePipetteWizard();
  const pipette = attachedPipettes[step.mount];
  const channels = pipette?.data.channels;
  return { pipette, channels: channels === 96 || channels === 8 ? channels : 1 } as const;
}

/** `hasWasteChute`: the slot isn't for the user to choose, so the calibration begins here. */
export function AttachProbe({ hasWasteChute }: { hasWasteChute: boolean }): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  const { step, goBack, proceed, calibrate, isReady, isRobotMoving } = usePipetteWizard();
  const { pipette, channels } = useProbedPipette();
  // Movement is checked before the missing pipette, so a pipette that drops out of the list during
  // calibration doesn't bring up the failure message.
  if (isRobotMoving) return <Calibrating />;
  if (!pipette) return <PipetteGone />;
  // Completes the sentence about where the probe goes; a single channel needs no addition, hence
  // the empty text.
  const location = { 1: '', 8: t('backmost'), 96: t('ninety_six_probe_location') }[channels];
  // Calibrating needs a maintenance run, so the button waits for isReady. With a waste chute it
  // starts the calibration at once, otherwise it only goes on to the next step. There is no way
  // back when attaching.
  return (
    <GenericWizardTile
      header={t('attach_probe')}
      bodyText={
        <>
          <StepText>
            <p>{t.rich('install_probe', { bold: <strong /> }, { location })}</p>
          </StepText>
          {hasWasteChute && (
            <InlineNotification type="alert" message={t('waste_chute_96_channel_must_use_b2')} />
          )}
        </>
      }
      rightHandBody={<StepPicture scene={`Pipette_Attach_Probe_${channels}`} />}
      back={step.flowType === 'ATTACH' ? undefined : goBack}
      proceed={hasWasteChute ? calibrate : proceed}
      proceedIsDisabled={!isReady}
      proceedButtonText={t('continue')}
    />
  );
}

/** Until the robot sees it again. */
function PipetteGone(): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  return (
    <SimpleWizardBody isSuccess={false} iconColor={COLORS.red50} header={t('pipette_failed_to_attach')} />
  );
}

/** While the robot feels for the slot's square. */
export function Calibrating(): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  const { slot } = usePipetteWizard();
  const { pipette, channels } = useProbedPipette();
  // The text below needs the pipette's name, so without a pipette the general movement screen
  // stands in.
  if (!pipette) return <InMotion />;
  return (
    <SimpleWizardInProgressBody
      alternativeSpinner={
        <Instruction scene={`Pipette_Probing_${channels}`} style={{ width: '15.3rem', height: '10.2rem' }} />
      }
      description={t('pipette_calibrating', { pipetteName: pipette.displayName })}
      body={t('calibration_probe_touching', { slotNumber: slot })}
    />
  );
}

export function DetachProbe(): ReactElement {
  const { t } = useTranslation('pipette_wizard_flows');
  const { goBack, proceed, isRobotMoving } = usePipetteWizard();
  const { channels } = useProbedPipette();
  if (isRobotMoving) return <InMotion />;
  return (
    <GenericWizardTile
      header={t('remove_cal_probe')}
      bodyText={<StepText>{t('remove_probe')}</StepText>}
      rightHandBody={<StepPicture scene={`Pipette_Detach_Probe_${channels}`} />}
      back={goBack}
      proceed={proceed}
      proceedButtonText={t('complete_cal')}
    />
  );
}

export interface ProbeNotAttachedProps {
  /** Tries once more. */
  handleOnClick: () => void;
  dismissError: () => void;
}

export function ProbeNotAttached({ handleOnClick, dismissError }: ProbeNotAttachedProps): ReactElement {
  const { t } = useTranslation(['pipette_wizard_flows', 'shared', 'branded']);
  // Counts presses of "try again" for as long as this component stays mounted.
  const [tries, setTries] = useState(0);
  return (
    <SimpleWizardBody
      isSuccess={false}
      iconColor={COLORS.red50}
      header={t('unable_to_detect_probe')}
      subHeader={tries > 2 && t('branded:something_seems_wrong')}
    >
      <WizardButton look="text" text={t('shared:go_back')} onClick={dismissError} />
      <WizardButton
        text={t('try_again')}
        onClick={() => {
          // The hint about something being wrong appears when the count exceeds 2, thus after the
          // third press: 0, 1, 2, then 3.
          setTries(tries + 1);
          handleOnClick();
        }}
      />
    </SimpleWizardBody>
  );
}
