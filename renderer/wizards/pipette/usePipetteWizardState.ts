/*
 * Holds the state behind the pipette wizard: the planned steps, the position among them, the
 * chosen slot and the errors. The plan is made once from the pipettes at the opening, while
 * attachedPipettes follows the robot. Screens get a PipetteWizard object whose actions either
 * change the step index directly or send commands through the maintenance run and advance
 * afterwards. Failed commands end up in showError, which sorts them into the kinds that an error
 * screen can tell apart.
 */
import { useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import type { DocumentationState, PipetteWizardFlowAction } from '#core/data/documentation-state.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { isPipetteAttachmentError, isProbeNotDetectedError } from '#core/helpers/command-errors.ts';
import { useAttachedPipettes } from '#core/robots/useAttachedPipettes.ts';
import { NINETY_SIX_CHANNEL } from '#definitions/constants.ts';
import { WASTE_CHUTE_FIXTURES } from '#definitions/deck/constants.ts';
import { type CalibrationSlot, DEFAULT_CALIBRATION_SLOT } from '../frame/SelectCalibrationSlot.tsx';
import { useWizardRun } from '../run/useWizardRun.ts';
import { calibratePipette } from './pipette-commands.ts';
import {
  type AttachedPipettes,
  getPipetteWizardSteps,
  getPipetteWizardStepsForProtocol,
  is96ChannelName,
  type Mount,
  type PipetteFlow,
  type PipetteKind,
  type PipetteWizardStep,
  type ProtocolPipette,
  withCalibrationSlotStep,
} from './pipette-steps.ts';
import type { MountedPipettes, PipetteWizard } from './wizard-context.ts';

export interface PipetteWizardFlowsProps {
  flowType: PipetteFlow;
  mount: Mount;
  selectedPipette: PipetteKind;
  /** Removes the wizard. */
  closeFlow: () => void;
  /** Called before `closeFlow` when the wizard was left by its own way out. */
  onComplete?: () => void;
  /** What a protocol needs, when the wizard works for one. */
  pipetteInfo?: readonly ProtocolPipette[];
  /** Of what has opened the wizard: its note stands in for one of the wizard's own. */
  initialDocstate?: DocumentationState;
}

/**
 * Only 'other' carries a message; the remaining kinds are told apart by `kind` alone.
 */
export type PipetteWizardError =
  { kind: 'doorOpen' | 'noProbe' | 'attachment' } | { kind: 'other'; message: string };

function planSteps(
  { flowType, mount, selectedPipette, pipetteInfo }: PipetteWizardFlowsProps,
  pipettes: AttachedPipettes,
): PipetteWizardStep[] {
  // A protocol's plan takes precedence over flowType and selectedPipette. If there is none, the
  // list is empty, and the hook then returns null for `wizard`.
  if (pipetteInfo) return getPipetteWizardStepsForProtocol(pipettes, pipetteInfo, mount) ?? [];
  const isGantryEmpty = !pipettes.left && !pipettes.right;
  return getPipetteWizardSteps(flowType, mount, selectedPipette, isGantryEmpty);
}

export function usePipetteWizardState(
  options: PipetteWizardFlowsProps & { pipettesAtOpening: AttachedPipettes },
) {
  const { flowType, mount, selectedPipette, pipetteInfo, pipettesAtOpening, closeFlow, onComplete } = options;
  // The initializer runs only in the first render. Planning anew would change the steps under the
  // user as soon as a pipette came off.
  const [plannedSteps] = useState(() => planSteps(options, pipettesAtOpening));
  const [stepIndex, setStepIndex] = useState(0);
  const [chosenSlot, setSlot] = useState<CalibrationSlot>(DEFAULT_CALIBRATION_SLOT);
  const [error, setError] = useState<PipetteWizardError | null>(null);
  const [firmwareFailure, setFirmwareFailure] = useState<string | null>(null);
  const [isChecking, setIsChecking] = useState(false);
  const getFailureText = useFailureText();
  const attachedPipettes = useAttachedPipettes();
  const { refetch } = useInstrumentsQuery({ enabled: false, retry: false });

  // Any of three signs is enough: the choice at the opening, a 96-channel pipette on the left
  // mount then, or one among the protocol's pipettes.
  const is96Channel =
    selectedPipette === NINETY_SIX_CHANNEL ||
    pipettesAtOpening.left?.data.channels === 96 ||
    pipetteInfo?.some(({ pipetteName }) => is96ChannelName(pipetteName)) === true;
  const deckConfiguration = useNotifyDeckConfigurationQuery().data;
  // False until the deck configuration has arrived.
  const hasWasteChute =
    is96Channel &&
    deckConfiguration?.some(({ cutoutFixtureId }) => WASTE_CHUTE_FIXTURES.includes(cutoutFixtureId)) === true;
  // The waste chute fixes the slot and leaves the user no choice, so the plan then stays without
  // the step for choosing one.
  const slot = hasWasteChute ? 'B2' : chosenSlot;
  const steps = hasWasteChute ? plannedSteps : withCalibrationSlotStep(plannedSteps);
  const lastIndex = steps.length - 1;
  // The list can get shorter when the waste chute becomes known, so the index is capped. With no
  // steps lastIndex is -1, and the lookup gives undefined.
  const step = steps[Math.min(stepIndex, lastIndex)];

  const action: Omit<PipetteWizardFlowAction, 'step'> = {
    type: 'pipette_wizard_flow',
    mount,
    flowType,
    pipette: selectedPipette,
    pipetteInfo: pipettesAtOpening[mount],
  };
  // showError is a hoisted function and can be handed over here, but it reads `run`, so it must
  // not be called before this hook has returned. Without a step no run is created at once.
  const run = useWizardRun({
    startAction: { ...action, step: 'start' },
    endAction: { ...action, step: 'end' },
    outerState: options.initialDocstate,
    createsAtOnce: step !== undefined,
    onCreateError: showError,
    closeFlow: () => closeFlow(),
    onComplete,
  });

  // Causes that the run's `silence` claims are dropped. The specific kinds are tested before the
  // general message, and a null message leaves the present error as it is.
  function showError(cause: unknown): void {
    if (run.silence.isCauseOf(cause)) return;
    if (isDoorOpenConflictError(cause)) setError({ kind: 'doorOpen' });
    else if (isProbeNotDetectedError(cause)) setError({ kind: 'noProbe' });
    else if (isPipetteAttachmentError(cause)) setError({ kind: 'attachment' });
    else {
      const message = getFailureText(cause);
      if (message !== null) setError({ kind: 'other', message });
    }
  }

  // Works from the latest index, because moveAndProceed calls this only after the commands have
  // ended. On the last step it stays there.
  const proceed = () => setStepIndex(index => Math.min(index + 1, lastIndex));

  function goBack(): void {
    // To the beginning, but never before a pipette that is off already: the robot couldn't work with it any more.
    const lastDetaching = steps.findLastIndex(
      ({ flowType, section }, index) =>
        index < stepIndex && flowType === 'DETACH' && ['DETACH_PIPETTE', 'RESULTS'].includes(section),
    );
    // If the last detaching step has index 4, going back from 7 leads to min(5, 6) = 5, and from 5
    // to min(5, 4) = 4. Without such a step the result is 0, the beginning.
    setStepIndex(Math.max(Math.min(lastDetaching + 1, stepIndex - 1), 0));
  }

  // The step changes only when the commands have succeeded; a failure leaves it in place, so the
  // same step is there once the error is dismissed.
  function moveAndProceed(...commands: CreateCommand[]): void {
    void run.send(commands).then(proceed, showError);
  }

  // Uses the pipette attached now, not the one from the opening. If it is missing, no command is
  // sent and the attachment error appears.
  function calibrate(): void {
    const pipette = step && attachedPipettes[step.mount];
    if (pipette) moveAndProceed(...calibratePipette(pipette, step.mount, slot));
    else setError({ kind: 'attachment' });
  }

  async function checkPipettes(): Promise<MountedPipettes | null> {
    setIsChecking(true);
    const { data, isSuccess, error } = await refetch();
    setIsChecking(false);
    // Returning null lets callers tell a failed reading from two empty mounts, which come back as
    // an object with null on both sides.
    if (!isSuccess) {
      run.silence.isCauseOf(error, false);
      return null;
    }
    // An instrument matches by its mount or by its subsystem, such as pipette_left; the first
    // match counts.
    const find = (side: Mount) =>
      data.data.find(({ mount, subsystem }) => mount === side || subsystem === `pipette_${side}`) ?? null;
    return { left: find('left'), right: find('right') };
  }

  const wizard: PipetteWizard | null = step
    ? {
        step,
        isFirstStep: stepIndex === 0,
        isLastStep: stepIndex === lastIndex,
        kind: selectedPipette,
        attachedPipettes,
        pipettesAtOpening,
        neededPipette: pipetteInfo?.find(pipette => pipette.mount === mount),
        isReady: run.runId !== null,
        isRobotMoving: run.isRobotMoving,
        slot,
        proceed,
        goBack,
        moveAndProceed,
        calibrate,
        isChecking,
        checkPipettes,
        // Jumps to the nearest FIRMWARE_UPDATE step before the present one. The plan must have
        // such a step, because the found index is used unchanged.
        updateFirmware: () =>
          setStepIndex(
            steps.findLastIndex(({ section }, at) => at < stepIndex && section === 'FIRMWARE_UPDATE'),
          ),
        finish: () => run.close(),
      }
    : null;
  return {
    wizard,
    run,
    error,
    setError,
    firmwareFailure,
    setFirmwareFailure,
    setSlot,
    hasWasteChute,
    stepIndex,
    steps,
  };
}
