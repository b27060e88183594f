/*
 * Draws the steps of the check that ask the user to do something by hand, from the introduction
 * through attaching and detaching the probe to the closing screen. Each takes its actions from the
 * wizard context and its facts from the store, and puts text and picture into the shared
 * container. The screens hold no state of their own: a button calls a command or changes the step,
 * and the wizard then shows what follows. Most of the care is in `DetachProbe`, whose cancel has
 * to put the robot back where it was.
 */
import type { ReactElement, ReactNode } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Instruction } from '#components/scenes/Instruction.tsx';
import { SuccessPicture } from '#components/scenes/pictures/ObjectPictures.tsx';
import { useAppSelector } from '#core/store/hooks.ts';
import { HANDLE_LABWARE_SUBSTEPS } from '#core/store/position-check/state.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { StepText } from '#renderer/wizards/frame/step-parts.tsx';
import { WizardRequiredEquipmentList } from '#renderer/wizards/frame/WizardRequiredEquipmentList.tsx';
import {
  selectActivePipette,
  selectActivePipetteChannels,
  selectCurrentSubstep,
  selectMostRecentVectorForSelection,
  selectSelectedLabware,
} from '../selectors.ts';
import { LPCContentContainer } from './LPCContentContainer.tsx';
import styles from './screens.module.css';
import { useLPCWizard } from './wizard-context.ts';

/** What to do, and beside it how that looks. */
function Instructions({
  headline,
  text,
  children,
}: {
  headline: string;
  text: ReactNode;
  children: ReactNode;
}): ReactElement {
  return (
    <div className={styles.instructions}>
      <div className={styles.texts}>
        <StyledText as="h2" desktopStyle="headingSmallBold" oddStyle="level4HeaderSemiBold">
          {headline}
        </StyledText>
        <StepText>{text}</StepText>
      </div>
      {children}
    </div>
  );
}

export function BeforeBeginning(): ReactElement {
  const { t } = useTranslation(['labware_position_check', 'shared']);
  const { protocolName, commandUtils } = useLPCWizard();
  const { handleProceed, handleCloseWithoutHome } = commandUtils.headerCommands;
  // One sentence stands for everything that the protocol needs, not for a single item, so it
  // serves as both load name and display name of the first row.
  const contents = t('all_modules_and_labware_from_protocol', { protocol_name: protocolName });
  return (
    <LPCContentContainer
      button={{ text: t('move_gantry_to_front'), onClick: () => void handleProceed() }}
      touchSecondaryButton={{ text: t('exit'), onClick: handleCloseWithoutHome }}
    >
      <Instructions
        headline={t('shared:before_you_begin')}
        text={t.rich('labware_position_check_description', { block: <p /> })}
      >
        <WizardRequiredEquipmentList
          equipmentList={[
            { loadName: contents, displayName: contents },
            { loadName: 'calibration_probe', displayName: t('calibration_probe') },
          ]}
        />
      </Instructions>
    </LPCContentContainer>
  );
}

/**
 * Narrows the channel count to the three for which texts and scenes are named below. With 96
 * channels `AttachProbe` asks for `install_probe_96ch` and `Pipette_Attach_Probe_96`; a count
 * other than 8 or 96 gets the pictures for 1.
 */
function usePictureChannels(): 1 | 8 | 96 {
  const { runId } = useLPCWizard();
  const channels = useAppSelector(state => selectActivePipetteChannels(state, runId));
  return channels === 8 || channels === 96 ? channels : 1;
}

export function AttachProbe(): ReactElement {
  // The second namespace is needed for the name of the mount, which is looked up with its prefix
  // further down.
  const { t } = useTranslation(['labware_position_check', 'protocol_command_text']);
  const { runId, commandUtils } = useLPCWizard();
  const { handleAttachProbeCheck, handleCloseWithoutHome } = commandUtils.headerCommands;
  // Without an active pipette the text still needs a mount to name, so it says left.
  const mount = useAppSelector(state => selectActivePipette(state, runId)?.mount ?? 'left');
  const channels = usePictureChannels();
  return (
    <LPCContentContainer
      button={{ text: t('continue'), onClick: () => void handleAttachProbeCheck() }}
      touchSecondaryButton={{ text: t('exit'), onClick: handleCloseWithoutHome }}
    >
      <Instructions
        headline={t('attach_probe')}
        text={t.rich(
          `install_probe_${channels}ch`,
          { block: <p />, bold: <strong />, strong: <strong /> },
          { mount: t(`protocol_command_text:${mount}`) },
        )}
      >
        <Instruction scene={`Pipette_Attach_Probe_${channels}`} className={styles.picture} />
      </Instructions>
    </LPCContentContainer>
  );
}

/**
 * Confirming just moves on to the next step, as the robot has nothing to do for it. Cancelling
 * means that the probe stays on, so the earlier screen has to find the robot in the position it
 * expects.
 */
export function DetachProbe(): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { runId, commandUtils, proceedStep, goBackLastStep } = useLPCWizard();
  const pipette = useAppSelector(state => selectActivePipette(state, runId));
  // Null when no labware is chosen, or when one is chosen but no place of it yet.
  const location = useAppSelector(
    state => selectSelectedLabware(state, runId)?.offsetLocationDetails ?? null,
  );
  // Handed to the move below, so that measuring resumes from the vector that the store holds for
  // this place. It may be null.
  const startingVector = useAppSelector(state => selectMostRecentVectorForSelection(state, runId));
  // Tells whether the user left in the middle of measuring. The substep is read while the detach
  // step is the current one, so it must survive the change of step.
  const isMeasuring =
    useAppSelector(state => selectCurrentSubstep(state, runId)) ===
    HANDLE_LABWARE_SUBSTEPS.EDIT_OFFSET_CHECK_LW;
  const channels = usePictureChannels();

  // The order matters: home, return to the labware, and only then change the step, so that the
  // measuring screen doesn't appear before the pipette is there. If one of the moves rejects, the
  // step stays as it is.
  const cancel = () =>
    commandUtils.whileMoving(async () => {
      await commandUtils.home();
      // Coming from any other place in the check, homing is enough, since there is no labware
      // position to go back to.
      if (isMeasuring && location !== null && pipette !== null) {
        await commandUtils.handleMoveToInitialOffsetPosition(location, pipette.id, startingVector);
      }
      goBackLastStep();
    });
  // The desktop's cancel button and the back control run the same function, so neither can leave
  // the step without the moves.
  return (
    <LPCContentContainer
      button={{ text: t('confirm_removal'), onClick: () => proceedStep() }}
      desktopSecondaryButton={{ text: t('cancel'), onClick: () => void cancel() }}
      onClickBack={() => void cancel()}
    >
      <Instructions headline={t('detach_probe')} text={t.rich('store_probe', { block: <p /> })}>
        <Instruction scene={`Pipette_Detach_Probe_${channels}`} className={styles.picture} />
      </Instructions>
    </LPCContentContainer>
  );
}

/**
 * Leaves through `handleCloseAndHome`, unlike the first two steps, whose exit is
 * `handleCloseWithoutHome`.
 */
export function LPCComplete(): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { commandUtils } = useLPCWizard();
  return (
    <LPCContentContainer
      button={{ text: t('exit'), onClick: () => void commandUtils.headerCommands.handleCloseAndHome() }}
    >
      <Success text={t('lpc_complete')} />
    </LPCContentContainer>
  );
}

/**
 * Has no container or buttons; the caller wraps it in its own, and passes text that is already
 * translated.
 */
export function Success({ text }: { text: string }): ReactElement {
  return (
    <div className={styles.centered}>
      <SuccessPicture width={250} height={208} />
      <StyledText as="h2" desktopStyle="headingSmallBold" oddStyle="level3HeaderBold">
        {text}
      </StyledText>
    </div>
  );
}
