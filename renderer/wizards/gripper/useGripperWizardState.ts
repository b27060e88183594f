/*
 * Keeps the user's place in an attach, detach or recalibrate flow of the gripper and sends the
 * robot its commands. The flow type picks both the list of steps and the pair of run actions.
 * Commands go out through the wizard run: a send that resolves leads one step on, a rejected one
 * ends in showError as a door flag or a text. The front jaw's offset is kept between two calls of
 * calibrate, so the front jaw has to come before the rear. Step components reach all this through
 * GripperWizardContext.
 */
import { createContext, useContext, useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useFailureText } from '#core/frame/failures.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { type CalibrationSlot, DEFAULT_CALIBRATION_SLOT } from '../frame/SelectCalibrationSlot.tsx';
import { useWizardRun } from '../run/useWizardRun.ts';
import { GRIPPER_STEPS, type GripperFlow } from './gripper-steps.ts';

/**
 * The start action stands first and the end action second, as the hook takes them apart by
 * position.
 */
const ACTIONS = {
  ATTACH: ['attach_gripper', 'finish_attach_gripper'],
  DETACH: ['detach_gripper', 'finish_detach_gripper'],
  RECALIBRATE: ['recalibrate_gripper', 'finish_recalibrate_gripper'],
} as const;

export interface GripperWizardFlowsProps {
  flowType: GripperFlow;
  /** Removes the wizard. */
  closeFlow: () => void;
  /** Called before `closeFlow` when the wizard was left by its own way out. */
  onComplete?: () => void;
}

export const MOVE_TO_FRONT: CreateCommand = {
  commandType: 'calibration/moveToMaintenancePosition',
  params: { mount: 'extension' },
};

/**
 * With no gripper in the list both are false; with several, one that is ok is enough.
 */
function findGripper({ data }: { data: readonly Instrument[] }): { isThere: boolean; isOk: boolean } {
  const grippers = data.filter(({ instrumentType }) => instrumentType === 'gripper');
  return { isThere: grippers.length > 0, isOk: grippers.some(({ ok }) => ok) };
}

export function useGripperWizardState({ flowType, closeFlow, onComplete }: GripperWizardFlowsProps) {
  const steps = GRIPPER_STEPS[flowType];
  const [stepIndex, setStepIndex] = useState(0);
  const [slot, setSlot] = useState<CalibrationSlot>(DEFAULT_CALIBRATION_SLOT);
  const [frontJawOffset, setFrontJawOffset] = useState<Point | null>(null);
  const [error, setError] = useState<string | null>(null);
  const [firmwareFailure, setFirmwareFailure] = useState<string | null>(null);
  const [isDoorOpen, setIsDoorOpen] = useState(false);
  const [isChecking, setIsChecking] = useState(false);
  const getFailureText = useFailureText();
  const { data: instruments } = useInstrumentsQuery();
  // Asks only when refetch is called, and without retries, so that checkGripper soon learns of a
  // robot that doesn't answer.
  const { refetch } = useInstrumentsQuery({ enabled: false, retry: false });
  const [startAction, endAction] = ACTIONS[flowType];
  const run = useWizardRun({
    startAction,
    endAction,
    createsAtOnce: true,
    onCreateError: showError,
    closeFlow: () => closeFlow(),
    onComplete,
  });

  // Hoisted, so it can be handed to useWizardRun above, but it reads run and so must not be called
  // before that hook has returned.
  function showError(cause: unknown): void {
    if (run.silence.isCauseOf(cause)) return;
    if (isDoorOpenConflictError(cause)) setIsDoorOpen(true);
    else setError(getFailureText(cause));
  }

  // Stays on the last step: with 5 steps, index 4 remains 4. The updater form counts from the
  // current index even when a promise from an older render calls it.
  const proceed = () => setStepIndex(index => Math.min(index + 1, steps.length - 1));

  function moveAndProceed(...commands: CreateCommand[]): void {
    void run.send(commands).then(proceed, showError);
  }

  /** The rear jaw is measured against the front one. */
  async function calibrate(jaw: 'front' | 'rear'): Promise<void> {
    // Without a front offset the key is left out altogether, not sent as null.
    const otherJawOffset = jaw === 'rear' && frontJawOffset ? { otherJawOffset: frontJawOffset } : {};
    // The calibration must stay third, since its result is read from responses[2] below.
    const commands: CreateCommand[] = [
      { commandType: 'home', params: { axes: ['extensionZ', 'extensionJaw'] } },
      { commandType: 'home', params: { skipIfMountPositionOk: 'extension' } },
      { commandType: 'calibration/calibrateGripper', params: { jaw, slot, ...otherJawOffset } },
      MOVE_TO_FRONT,
    ];
    // Also after a failure the gripper comes to the front, where the pin can be taken out.
    const responses = await run.send(commands, true);
    // A command that failed is looked up in the responses and throws nothing here, so the wizard
    // still goes on a step, with the error set.
    const failed = responses.find(({ data }) => data.status === 'failed')?.data;
    if (failed) setError(failed.error?.detail ?? 'command failed');
    const result = responses[2]?.data.result as { jawOffset?: Point } | undefined;
    // A front run without a result clears the offset of an earlier one, so that the rear jaw isn't
    // measured against an old value.
    if (jaw === 'front') setFrontJawOffset(result?.jawOffset ?? null);
  }

  /** Null when the robot doesn't answer. */
  async function checkGripper(): Promise<{ isThere: boolean; isOk: boolean } | null> {
    setIsChecking(true);
    const { data, isSuccess, error } = await refetch();
    setIsChecking(false);
    if (isSuccess) return findGripper(data);
    // The returned value isn't needed: the call only hands the error to run.silence, and the
    // caller learns of the failure by the null.
    run.silence.isCauseOf(error, false);
    return null;
  }

  return {
    flowType,
    step: steps[stepIndex]!,
    stepIndex,
    stepCount: steps.length,
    proceed,
    goBack: () => setStepIndex(index => Math.max(index - 1, 0)),
    run,
    moveAndProceed,
    calibrate: (jaw: 'front' | 'rear') => void calibrate(jaw).then(proceed, showError),
    slot,
    setSlot,
    error,
    firmwareFailure,
    setFirmwareFailure,
    isDoorOpen,
    dismissDoor: () => setIsDoorOpen(false),
    isChecking,
    checkGripper,
    isGripperReady: instruments !== undefined && findGripper(instruments).isOk,
    // Needs a flow that has a mountGripper step; indexOf gives -1 for the others, which is the
    // index of no step.
    mountAgain: () => setStepIndex(steps.indexOf('mountGripper')),
  };
}

export type GripperWizard = ReturnType<typeof useGripperWizardState>;
export const GripperWizardContext = createContext<GripperWizard | null>(null);

/**
 * The exclamation mark only quiets the type: outside a provider this returns null, so call it
 * below one.
 */
export function useGripperWizard(): GripperWizard {
  return useContext(GripperWizardContext)!;
}
