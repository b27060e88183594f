/*
 * Sends the robot commands of a position check and keeps the state that its screens show about
 * them. Steps go through `send`, which waits for the jog queue, and then `sendAtOnce`, which sorts
 * failures into those that can be retried and those that set `errorMessage`. A confirmed position
 * is held in `confirmation` until the cleanup after it succeeds or the pipette is moved, so that
 * an interrupted step can be repeated. Closing flushes the jog audit before it hands over to
 * `onCloseClick`.
 */
import { useRef, useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import { getErrorMessage, hasNoAnswer, wasOutOfReach } from '#core/api/request-error.ts';
import type { CommandBody } from '#core/api/runs.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateMaintenanceCommandMutation } from '#core/data/maintenance-run-writes.ts';
import { UnansweredPressError } from '#core/data/unanswered-press.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useFailureText, useFailureToast } from '#core/frame/failures.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { chainMaintenanceCommandsRecursive } from '#core/runs/chain-commands.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { isSame, LPC_STEP, type OffsetLocationDetails } from '#core/store/position-check/state.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type { LoadedPipette } from '#definitions/protocol/types.ts';
import type { JogAxis, JogDirection } from '#renderer/wizards/jog/jog-table.ts';
import { useJogAuditRecorder } from '#renderer/wizards/jog/useJogAuditRecorder.ts';
import { useJogQueue } from '#renderer/wizards/jog/useJogQueue.ts';
import { selectActivePipette, selectCurrentStep } from '../selectors.ts';
import {
  approachWithProbe,
  checkProbe,
  clearStack,
  closeAllLatches,
  HOME,
  loadProtocolContents,
  moveRelative,
  moveToMaintenancePosition,
  placeStack,
  prepareModuleBeneath,
  prepareProtocolModules,
  RETRACT_ALL_AND_HOME,
  releaseLatchBeneath,
  retractMount,
  savePosition,
} from './command-blocks.ts';
import type { LPCProps } from './useLPCLauncher.ts';
import { useSaveWorkingOffsets } from './useSaveWorkingOffsets.ts';

const log = createLogger('position check');

const LPC_JOG_TIMEOUT_MS = 10000;

type Pipette = LoadedPipette | null;
type OnPosition = (position: Point | null) => void;

/**
 * Holds what the cleanup needs later, the pipette to retract and the location to clear, next to
 * the position to return if the same location is confirmed again.
 */
interface Confirmation {
  location: OffsetLocationDetails;
  pipette: LoadedPipette;
  position: Point;
}

export type LPCCommandUtils = ReturnType<typeof useLPCCommands>;

/**
 * All that a position check has the robot do. What is sent rejects where the door is open, no answer comes or the user
 * has cancelled a login or a note: the step can be tried again then. After any other failure it resolves, and
 * `errorMessage` tells that the check can only be left.
 */
export function useLPCCommands({
  runId,
  maintenanceRunId,
  analysis,
  analytics,
  onCloseClick,
  isClosing,
  commandDocState,
  actionsToDocument,
  addActionToDocument,
}: LPCProps) {
  const getFailureText = useFailureText();
  const showFailure = useFailureToast();
  const isOnShow = useIsOnShow();
  const activePipette = useAppSelector(state => selectActivePipette(state, runId));
  const currentStep = useAppSelector(state => selectCurrentStep(state, runId));

  const [errorMessage, setErrorMessage] = useState<string | null>(null);
  const [isDoorOpenError, setIsDoorOpenError] = useState(false);
  const [isRobotMoving, setIsRobotMoving] = useState(false);
  const [unableToDetect, setUnableToDetect] = useState(false);
  // Set while rendering, so that the flag is gone before a screen of another step can show it. The
  // check for `unableToDetect` keeps this from rendering endlessly.
  if (unableToDetect && currentStep !== LPC_STEP.ATTACH_PROBE) setUnableToDetect(false);

  /** A position that was taken over, until the deck has been cleared after it or the pipette has moved on. */
  const confirmation = useRef<Confirmation | null>(null);
  const [hasPendingPostConfirmCleanup, setHasPendingPostConfirmCleanup] = useState(false);
  // The ref and the state have to change together: handlers read the ref, which is up to date at
  // once, while the screens need the state to render again.
  function keepConfirmation(taken: Confirmation | null): void {
    confirmation.current = taken;
    setHasPendingPostConfirmCleanup(taken !== null);
  }

  const { createMaintenanceCommand } = useCreateMaintenanceCommandMutation(
    commandDocState,
    actionsToDocument,
    addActionToDocument,
  );
  const jogAudit = useJogAuditRecorder(commandDocState, addActionToDocument);
  const { saveWorkingOffsets, isSavingWorkingOffsetsLoading } = useSaveWorkingOffsets({
    runId,
    analytics,
    documentationState: commandDocState,
    addActionToDocument,
  });

  // --- Sending ---

  function sendAll(commands: readonly CreateCommand[], continuePastFailure = false): Promise<CommandBody[]> {
    // Failures are left to reject here, since `sendAtOnce`, `handleProbeAttachment` and
    // `handleHomeAndClose` each treat them differently.
    return chainMaintenanceCommandsRecursive(
      maintenanceRunId,
      commands,
      createMaintenanceCommand,
      continuePastFailure,
      () => {},
      isOnShow,
    );
  }

  function fail(text: string, error: unknown): void {
    log.error(`${text}: ${getErrorMessage(error)}`);
    // The user gets the readable text where there is one, else the raw message that the log has
    // too.
    setErrorMessage(`${text}: ${getFailureText(error) ?? getErrorMessage(error)}`);
  }

  /** Whether the step can be tried again. */
  function isPassing(error: unknown): boolean {
    // The first match decides. An open door sets a flag, a robot out of reach or without an answer
    // shows a notice, and a documentation error passes without one here. What matches nothing
    // gives false, and the caller treats it as final.
    if (isDoorOpenConflictError(error)) setIsDoorOpenError(true);
    // All that was measured would be lost with the check.
    else if (wasOutOfReach(error)) showFailure(error);
    else if (hasNoAnswer(error)) showFailure(new UnansweredPressError(true));
    else return isDocumentedMutationError(error);
    return true;
  }

  /** After all that the user has asked for with the jog controls. */
  async function send(commands: readonly CreateCommand[]): Promise<CommandBody[]> {
    // An empty list has nothing to order, so it doesn't wait for the jogs either.
    if (commands.length > 0) await jogs.whenDone();
    return sendAtOnce(commands);
  }

  // For `resetJog`, which runs inside the jog queue. With `send` it would wait for the queue that
  // is waiting for it.
  async function sendAtOnce(commands: readonly CreateCommand[]): Promise<CommandBody[]> {
    if (commands.length === 0) return [];
    try {
      return await sendAll(commands);
    } catch (error) {
      if (isPassing(error)) throw error;
      fail('Error during LPC command', error);
      // The empty list lets callers go on after a final failure; `sendForPosition` finds no
      // position in it and throws.
      return [];
    }
  }

  async function sendForPosition(commands: readonly CreateCommand[], failure: string): Promise<Point> {
    // Takes the position from the last response, so the command that saves it has to be the last
    // of the list.
    const position = getPosition((await send(commands)).at(-1));
    if (position !== null) return position;
    // What the robot said about it is of more use, where it said something.
    setErrorMessage(message => message ?? failure);
    // Throws even after a final failure, because the caller needs a point and there is none to
    // give.
    throw new Error(failure);
  }

  /** What the buttons of the screens do: there are none until it is over. */
  async function whileMoving(work: () => Promise<unknown>): Promise<void> {
    setIsRobotMoving(true);
    try {
      // A rejection skips the rest of `work`, such as the change to the next step, and ends here.
      // Callers therefore can't tell from the promise whether the work succeeded.
      await work();
    } catch {
      // The screen that follows tells what is the matter, and the user can try again.
    } finally {
      setIsRobotMoving(false);
    }
  }

  // --- Steps of the check ---

  async function handleStartLPC(pipette: Pipette, proceed: () => void): Promise<void> {
    await send([
      ...loadProtocolContents(analysis),
      ...prepareProtocolModules(analysis),
      HOME,
      moveToMaintenancePosition(pipette),
    ]);
    // Isn't reached when `send` rejects, so the user stays on this step and can start again.
    proceed();
  }

  async function handleProbeAttachment(pipette: Pipette): Promise<void> {
    try {
      // Bypasses `send`, because a failure here should offer another try with the probe instead of
      // setting `errorMessage`, which ends the check.
      await sendAll(checkProbe(pipette));
      setUnableToDetect(false);
    } catch (error) {
      if (isPassing(error)) throw error;
      log.warn(`Error during LPC command: ${getErrorMessage(error)}`);
      setUnableToDetect(true);
      // Has to throw, or the caller would go on to the next step without a detected probe.
      throw new Error('Unable to detect probe.');
    }
  }

  const INITIAL_FAILURE = 'CheckItem failed to save position for initial placement.';

  function handleMoveToInitialOffsetPosition(
    location: OffsetLocationDetails,
    pipetteId: string,
    startingVector: Point | null,
  ): Promise<Point> {
    // The pipette is about to leave the confirmed place, so that position must not be returned for
    // a later confirmation.
    keepConfirmation(null);
    return sendForPosition(
      [approachWithProbe(location, pipetteId, startingVector), savePosition(pipetteId)],
      INITIAL_FAILURE,
    );
  }

  function handleConfirmLwModulePlacement(
    location: OffsetLocationDetails,
    pipetteId: string,
    startingVector: Point | null,
  ): Promise<Point> {
    keepConfirmation(null);
    // The order matters: the labware is placed and the latches are closed before the probe
    // approaches, and the position is saved where the approach has ended.
    return sendForPosition(
      [
        ...placeStack(location),
        ...closeAllLatches(analysis),
        approachWithProbe(location, pipetteId, startingVector),
        savePosition(pipetteId),
      ],
      INITIAL_FAILURE,
    );
  }

  // --- Jogging ---

  const jogs = useJogQueue((move: (isLate: boolean) => Promise<unknown>, isLate) => move(isLate));

  async function jog(axis: JogAxis, direction: JogDirection, step: number, onPosition?: OnPosition) {
    if (activePipette === null) {
      setErrorMessage('Could not find pipette to jog with id: ');
      return;
    }
    try {
      // The signed distance is the step times the direction: a step of 0.1 with a direction of -1
      // moves by -0.1.
      const response = await createMaintenanceCommand({
        maintenanceRunId,
        command: moveRelative(activePipette.id, axis, step * direction),
        waitUntilComplete: true,
        timeout: LPC_JOG_TIMEOUT_MS,
      });
      // Recorded after the robot has answered, so a jog that failed isn't in the audit.
      jogAudit.recordJog(axis, direction, step);
      // A step of 0 leaves the pipette where it is, so a confirmed position still holds.
      if (step !== 0) keepConfirmation(null);
      // Gets null if the response has no position.
      onPosition?.(getPosition(response));
    } catch (error) {
      if (!isPassing(error)) fail('Error issuing jog command', error);
    }
  }

  /** A step of 0 moves nothing, and tells where the pipette is. */
  function handleJog(axis: JogAxis, direction: JogDirection, step: number, onPosition?: OnPosition): void {
    // A jog that the queue hands over as late is dropped: no command is sent, nothing is recorded
    // and `onPosition` isn't called.
    jogs.add(async isLate => {
      if (!isLate) await jog(axis, direction, step, onPosition);
    });
  }

  async function resetJog(
    location: OffsetLocationDetails,
    pipetteId: string,
    startingVector: Point | null,
  ): Promise<void> {
    // Jogs made so far count for nothing once the pipette goes back to its start, so the queue,
    // the audit and the confirmation are emptied before the approach is added.
    jogs.clear();
    jogAudit.reset();
    keepConfirmation(null);
    // In line with the jogs, so that those after it begin where it ends.
    await new Promise((resolve, reject) => {
      // The outcome is passed to the promise around it, so `resetJog` rejects when the approach
      // can be tried again, while the queue's own entry doesn't fail.
      jogs.add(() =>
        sendAtOnce([approachWithProbe(location, pipetteId, startingVector)]).then(resolve, reject),
      );
    });
  }

  // --- Taking a position over ---

  async function handleConfirmLwFinalPosition(
    location: OffsetLocationDetails,
    pipette: LoadedPipette,
  ): Promise<Point> {
    const pending = confirmation.current;
    // Reached again when the cleanup after a confirmation was interrupted, for instance by an open
    // door. The pipette may have been retracted by then, and saving anew would read the wrong
    // place.
    if (pending !== null && isSame(pending.location, location)) return pending.position;
    const position = await sendForPosition(
      [savePosition(pipette.id)],
      'CheckItem failed to save final position.',
    );
    keepConfirmation({ location, pipette, position });
    return position;
  }

  async function handlePostConfirmCleanup(): Promise<void> {
    if (confirmation.current === null) return;
    const { pipette, location } = confirmation.current;
    // The pipette retracts first, so that it is out of the way when the latch opens and the stack
    // is cleared.
    await send([...retractMount(pipette), ...releaseLatchBeneath(location), ...clearStack(location)]);
    // Skipped when `send` rejects. The confirmation then stays, and
    // `retryPendingPostConfirmCleanup` can send the same commands again.
    keepConfirmation(null);
  }

  /** After the door was open. Resolves with whether there was something left to do. */
  async function retryPendingPostConfirmCleanup(): Promise<boolean> {
    if (confirmation.current === null) return false;
    await handlePostConfirmCleanup();
    return true;
  }

  // --- Leaving ---

  function handleCloseNoHome(): void {
    jogAudit.flush();
    onCloseClick();
  }

  async function handleHomeAndClose(): Promise<void> {
    jogAudit.flush();
    try {
      // `true` has the chain go on past a failed command, so that one refusal doesn't keep the
      // rest from being tried.
      await sendAll(RETRACT_ALL_AND_HOME, true);
    } catch (error) {
      log.warn(`The robot was not homed: ${getErrorMessage(error)}`);
    }
    // Reached whether or not homing worked, so a failing robot can't keep the user in the check.
    onCloseClick();
  }

  return {
    errorMessage,
    isDoorOpenError,
    isRobotMoving: isRobotMoving || isClosing,
    unableToDetect,
    isSavingWorkingOffsetsLoading,
    hasPendingPostConfirmCleanup,
    handleStartLPC,
    handleProbeAttachment,
    toggleUnableToDetectProbe: () => setUnableToDetect(isUnable => !isUnable),
    // The returned functions that use `send` directly aren't wrapped in `whileMoving`; a caller
    // that wants the moving state has to do that itself.
    handleValidMoveToMaintenancePosition: (pipette: Pipette) => send([moveToMaintenancePosition(pipette)]),
    handleCheckItemsPrepModules: (location: OffsetLocationDetails) => send(prepareModuleBeneath(location)),
    handleConfirmLwModulePlacement,
    handleMoveToInitialOffsetPosition,
    handleJog,
    resetJog,
    flushJogAudit: jogAudit.flush,
    handleConfirmLwFinalPosition,
    handlePostConfirmCleanup,
    retryPendingPostConfirmCleanup,
    handleResetLwModulesOnDeck: async (location: OffsetLocationDetails): Promise<void> => {
      keepConfirmation(null);
      // The confirmation was dropped above, so no cleanup for it will follow; this list clears the
      // stack itself.
      await send([...prepareModuleBeneath(location), HOME, ...clearStack(location)]);
    },
    home: async (): Promise<void> => {
      await send([HOME]);
    },
    handleHomeAndClose,
    handleCloseNoHome,
    saveWorkingOffsets,
    whileMoving,
    // Hides the message alone. A pending cleanup stays until it is retried or dropped.
    dismissDoorOpenError: () => setIsDoorOpenError(false),
  };
}

function getPosition(response: CommandBody | undefined): Point | null {
  // Every step is optional: an absent response, an absent result and a result without a position
  // all give null.
  const result = response?.data.result as { position?: Point } | null | undefined;
  return result?.position ?? null;
}
