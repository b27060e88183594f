/*
 * Drives a labware position check from its first step to the clean-up, holding its state for the
 * screens and sending the robot's commands to a maintenance run. Placing a labware yields the
 * position the robot expects, jogging corrects it, and confirming stores the resulting offset in
 * the protocol run before the pipette leaves. Actions on the steps pass through perform, which
 * runs one at a time and first lets queued jogs finish. Failures end up in fatalError, whereas a
 * door that blocks a command of such an action puts it on hold through hindrance. Leaving releases
 * that hold, waits for what is under way and then brings the robot to rest.
 */
import { useMemo, useRef, useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { LegacyLabwareOffset } from '#contract/robot-api/runs.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import type { CommandBody } from '#core/api/runs.ts';
import { useCreateMaintenanceCommandMutation } from '#core/data/maintenance-run-writes.ts';
import { useCreateLabwareOffsetMutation } from '#core/data/run-writes.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useFailureText, useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { chainMaintenanceCommandsRecursive } from '#core/runs/chain-commands.ts';
import { type Point, subtractPoints } from '#definitions/geometry/point.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { showDropTipWizard } from '#renderer/wizards/drop-tip/show-drop-tip-wizard.tsx';
import type { JogAxis, JogDirection } from '#renderer/wizards/jog/jog-table.ts';
import { useJogQueue } from '#renderer/wizards/jog/useJogQueue.ts';
import { useIsRobotGone } from '#renderer/wizards/run/robot-watch.ts';
import { HOME, moveRelative } from '../position-check/engine/command-blocks.ts';
import { useLastWords } from '../position-check/engine/lpc-notices.ts';
import type { LPCProps } from '../position-check/engine/useLPCLauncher.ts';
import {
  atFirstWell,
  getCleanUpCommands,
  getPrepCommands,
  openModuleBeneath,
  placeLabware,
  releaseLatchBeneath,
  removeLabware,
  retractPipette,
  savePosition,
} from './legacy-check-commands.ts';
import { getLegacyLPCSteps, type LegacyPlacementStep } from './legacy-lpc-steps.ts';
import { getMeasuredVector, getOffsetVector } from './measured-offsets.ts';

const log = createLogger('position check');

const JOG_TIMEOUT_MS = 10_000;

export interface LegacyLabwarePositionCheckProps extends LPCProps {
  /** What the protocol run has now: it grows with each place that is measured. */
  existingOffsets: readonly LegacyLabwareOffset[];
  mostRecentAnalysis: CompletedProtocolAnalysis;
  isDeletingMaintenanceRun: boolean;
}

/**
 * Taken from what the hook returns, so adding, renaming or removing a field there changes the
 * contract with all screens.
 */
export type LegacyCheck = ReturnType<typeof useLegacyCheck>;

/**
 * Carries its own pipette and callback, so a jog still waiting in the queue doesn't depend on what
 * is rendered by the time it is sent.
 */
interface QueuedJog {
  pipetteId: string;
  axis: JogAxis;
  direction: JogDirection;
  /**
   * A distance without a sign; the direction supplies it. A step of 0.1 in direction -1 becomes a
   * move of -0.1.
   */
  step: number;
  onPosition: (position: Point) => void;
}

/** An open door keeps the robot from going on. */
interface Hindrance {
  /**
   * Resolves the wait in sendOne, which then sends the same command again.
   */
  retry: () => void;
  /**
   * Rejects that wait with LeftCheckError, so the work ends without an error message.
   */
  giveUp: () => void;
}

/** What was under way when the user left. There is nobody to tell. */
class LeftCheckError extends Error {}

/** The way through a check, and all that the robot does in it. */
export function useLegacyCheck({
  mostRecentAnalysis: analysis,
  existingOffsets,
  offsetsAtLaunch,
  isDeletingMaintenanceRun,
  runId,
  maintenanceRunId,
  protocolName,
  robotType,
  deckConfig,
  labwareDefs,
  analytics,
  onCloseClick: endMaintenanceRun,
  commandDocState,
  actionsToDocument,
  addActionToDocument,
}: LegacyLabwarePositionCheckProps) {
  // The memo also keeps the step objects the same between renders, which confirmPlacement relies
  // on when it compares them by identity.
  const steps = useMemo(() => getLegacyLPCSteps(analysis), [analysis]);
  const [stepIndex, setStepIndex] = useState(0);
  /** Where the robot itself expects the first well; null before the labware stands there. */
  const [initialPosition, setInitialPosition] = useState<Point | null>(null);
  const [isTipUnconfirmed, setIsTipUnconfirmed] = useState(false);
  /** How far the rack was from where the robot expects it. */
  const [tipPickUpOffset, setTipPickUpOffset] = useState<Point | null>(null);
  const [placedLabware, setPlacedLabware] = useState<readonly LegacyPlacementStep[]>([]);

  // Once set, it isn't cleared again; the way on from here is to leave.
  const [fatalError, setFatalError] = useState<string | null>(null);
  const [hindrance, setHindrance] = useState<Hindrance | null>(null);
  const [isWorking, setIsWorking] = useState(false);
  const [exitState, setExitState] = useState<'none' | 'cleaning up' | 'cleaned up'>('none');
  // A ref and not state, because a second press can come before the next render and must already
  // see it. Leaving also awaits this promise.
  const lastWork = useRef<Promise<void> | null>(null);
  const isOnShow = useIsOnShow();
  const isRobotGone = useIsRobotGone();

  const getFailureText = useFailureText();
  const showFailure = useFailureToast();
  const { createLabwareOffset } = useCreateLabwareOffsetMutation(commandDocState);
  const { createMaintenanceCommand } = useCreateMaintenanceCommandMutation(
    commandDocState,
    actionsToDocument,
    addActionToDocument,
  );
  const tip = useTipReminder(analysis, robotType);
  const onCloseClick = useLastWords(endMaintenanceRun, tip.remind);

  // --- Sending ---

  async function sendOne(variables: Parameters<typeof createMaintenanceCommand>[0]): Promise<CommandBody> {
    // Each pass is one attempt. Success returns, an error other than the open door is thrown, and
    // the open door waits here for the user before the next pass.
    while (true) {
      try {
        // Each attempt is followed separately, so a pick-up refused because of the door isn't
        // remembered as a tip on the pipette.
        return await tip.follow(variables.command, () => createMaintenanceCommand(variables));
      } catch (error) {
        if (!isDoorOpenConflictError(error)) throw error;
        // The robot hasn't begun it: the same command is next once the door is closed.
        await new Promise<void>((resolve, reject) =>
          setHindrance({ retry: resolve, giveUp: () => reject(new LeftCheckError()) }),
        ).finally(() => setHindrance(null));
      }
    }
  }

  /** Resolves with what the last command has found out. */
  async function send(
    failure: string,
    commands: readonly CreateCommand[],
    continuePastFailure = false,
  ): Promise<CommandBody | undefined> {
    // An empty list counts as success, without any request.
    if (commands.length === 0) return undefined;
    const chain = chainMaintenanceCommandsRecursive(
      maintenanceRunId,
      commands,
      sendOne,
      continuePastFailure,
      () => {},
      isOnShow,
    );
    // Callers that need a position put savePosition last, since only the last response is handed
    // back.
    return (await explain(failure, chain)).at(-1);
  }

  // Two failures are told apart. A command that fails gives "CheckItem failed to save final
  // position with message: ..." with the reason, while a response that lacks a position gives the
  // short "CheckItem failed to save final position."
  async function sendForPosition(failure: string, commands: readonly CreateCommand[]): Promise<Point> {
    const position = getPosition(await send(`${failure} with message`, commands));
    if (position === null) throw new Error(`${failure}.`);
    return position;
  }

  async function explain<Result>(failure: string, work: Promise<Result>): Promise<Result> {
    try {
      return await work;
    } catch (error) {
      // Passed on unwrapped, because perform recognizes it by its class; wrapped in a plain Error,
      // leaving would show up as a fatal error.
      if (error instanceof LeftCheckError) throw error;
      // The log gets the raw message, the user the friendlier failure text where there is one.
      log.error(`${failure}: ${getErrorMessage(error)}`);
      throw new Error(`${failure}: ${getFailureText(error) ?? getErrorMessage(error)}`);
    }
  }

  /** One thing at a time: a second press while the robot still does the first is none. */
  function perform(work: () => Promise<void>): void {
    if (lastWork.current !== null) return;
    setIsWorking(true);
    // The work first waits for the jogs, so the finally block resets the ref after this assignment
    // and not before it.
    lastWork.current = (async () => {
      try {
        // What the user has jogged so far counts, also where the robot is behind.
        await jogs.whenDone();
        // After a failed jog the pipette may not be where the user thinks, and fatalError is
        // already set, so no further work is begun.
        if (!hasJogFailed.current) await work();
      } catch (error) {
        if (!(error instanceof LeftCheckError)) setFatalError(getErrorMessage(error));
      } finally {
        lastWork.current = null;
        setIsWorking(false);
      }
    })();
  }

  // --- Jogging ---

  const hasJogFailed = useRef(false);
  // Jogs go straight to the maintenance run, not through sendOne: one refused because of the open
  // door is reported and dropped, not held for a retry.
  const jogs = useJogQueue(async ({ pipetteId, axis, direction, step, onPosition }: QueuedJog) => {
    // Jogs that were queued behind the failed one are let go without being sent.
    if (hasJogFailed.current) return;
    try {
      const response = await createMaintenanceCommand({
        maintenanceRunId,
        command: moveRelative(pipetteId, axis, step * direction),
        waitUntilComplete: true,
        timeout: JOG_TIMEOUT_MS,
      });
      // A request can succeed although the command in it failed. That is reported in a toast, and
      // later jogs may still run.
      const { error } = response.data;
      if (error) showFailure(new Error(error.detail));
      const position = getPosition(response);
      if (position !== null) onPosition(position);
    } catch (error) {
      if (isDoorOpenConflictError(error)) return showFailure(error);
      hasJogFailed.current = true;
      setFatalError(`error issuing jog command: ${getFailureText(error) ?? getErrorMessage(error)}`);
    }
  });

  // --- The steps ---

  async function proceed(): Promise<void> {
    // Stops at the last step: with five steps, index 4 gives min(5, 4) and stays at 4.
    const index = Math.min(stepIndex + 1, steps.length - 1);
    const next = steps[index];
    // Only steps with a labware can have a module beneath them. It is opened before the index
    // changes, so a failure leaves the user on the present step.
    if (next && 'labwareId' in next) {
      await send('CheckItem module prep commands failed with message', openModuleBeneath(next));
    }
    // Without this, the next step would open on its jog screen with the point of the previous
    // labware.
    setInitialPosition(null);
    setStepIndex(index);
  }

  // The index leaves 0 only after the preparation has succeeded; exit reads it to know whether
  // there are pipettes to clean up.
  function begin(): void {
    perform(async () => {
      await send('IntroScreen failed to issue prep commands with message', getPrepCommands(analysis));
      await proceed();
    });
  }

  // The order is fixed: the robot has to know of the labware before it can move to the first well,
  // and the position is saved once it is there. State changes only after all of it has succeeded.
  function confirmPlacement(step: LegacyPlacementStep): void {
    perform(async () => {
      const position = await sendForPosition(
        `${nameOf(step)} failed to save position for initial placement`,
        [...placeLabware(step, analysis), atFirstWell('moveToWell', step), savePosition(step)],
      );
      setInitialPosition(position);
      // Taken out and put at the end, so a step confirmed again after going back is listed once.
      setPlacedLabware(placed => [...placed.filter(other => other !== step), step]);
    });
  }

  // Waiting jogs are dropped first, as perform would otherwise let the robot carry them out before
  // homing. Clearing the initial position then shows the placement again.
  function goBack(step: LegacyPlacementStep): void {
    jogs.clear();
    perform(async () => {
      const commands = [...openModuleBeneath(step), HOME, ...removeLabware(step)];
      await send(`${nameOf(step)} failed to home`, commands);
      setInitialPosition(null);
    });
  }

  // The pipette is retracted before the latch is released and the labware taken off the robot's
  // deck, so the commands that need the labware come while it is still known.
  async function leavePlace(failure: string, step: LegacyPlacementStep): Promise<void> {
    await send(failure, [
      ...retractPipette(step, analysis),
      ...releaseLatchBeneath(step),
      ...removeLabware(step),
    ]);
    await proceed();
  }

  function confirmPosition(step: LegacyPlacementStep, initial: Point): void {
    perform(async () => {
      // There is no move before this: perform has waited for the jogs, so the pipette stands where
      // the user has brought it.
      const final = await sendForPosition(`${nameOf(step)} failed to save final position`, [
        savePosition(step),
      ]);
      // At once: whatever happens to the robot from here on, the measurement isn't lost.
      await saveOffset(step, initial, final);
      if (step.section !== 'PICK_UP_TIP') {
        await leavePlace(`${nameOf(step)} failed to move from final position with message`, step);
        return;
      }
      // The robot still expects the rack at the initial position, so the pick-up has to be
      // shifted. From z 50 to z 49.5, for example, the offset is -0.5.
      const offset = subtractPoints(final, initial);
      setTipPickUpOffset(offset);
      await send('PickUpTip failed to pick up tip with message', [atFirstWell('pickUpTip', step, offset)]);
      setIsTipUnconfirmed(true);
    });
  }

  // Builds on the offset known at launch and not on existingOffsets, which grows during the check,
  // so a place measured a second time starts from the same base. Analytics hears of it only after
  // the offset has been stored.
  async function saveOffset(step: LegacyPlacementStep, initial: Point, final: Point): Promise<void> {
    const { definitionUri, location } = step;
    const vector = getMeasuredVector(getOffsetVector(offsetsAtLaunch, step), initial, final);
    const data = { definitionUri, location, vector };
    await explain('error applying labware offsets', createLabwareOffset({ runId, data }));
    analytics.reportSaveOffsetToRunRecord({
      uri: definitionUri,
      vector,
      locationDetails: location,
      slot: location.slotName,
    });
  }

  // The question is withdrawn last, when proceed has already cleared the initial position.
  // Withdrawn earlier, it would uncover the jog screen while the robot moves away.
  function confirmTip(step: LegacyPlacementStep): void {
    perform(async () => {
      await leavePlace('PickUpTip failed to move to safe location after tip pick up with message', step);
      setIsTipUnconfirmed(false);
    });
  }

  // The tip goes back to where it was taken, with the same offset. The pipette then moves to the
  // well without it, which matches the initial position still held, so jogging starts afresh.
  function retryTip(step: LegacyPlacementStep): void {
    perform(async () => {
      await send('PickUpTip failed to drop tip with message', [
        atFirstWell('dropTip', step, tipPickUpOffset),
        atFirstWell('moveToWell', step),
      ]);
      setTipPickUpOffset(null);
      setIsTipUnconfirmed(false);
    });
  }

  // The labware was taken off when the rack was left, so it is placed anew. The move and the drop
  // both use the pick-up offset, to reach the well the tip came from.
  function returnTip(step: LegacyPlacementStep): void {
    perform(async () => {
      await send('ReturnTip failed with message', [
        ...placeLabware(step, analysis),
        atFirstWell('moveToWell', step, tipPickUpOffset),
        atFirstWell('dropTip', step, tipPickUpOffset),
        ...removeLabware(step),
        HOME,
      ]);
      await proceed();
    });
  }

  // --- Leaving ---

  async function exit(): Promise<void> {
    setExitState('cleaning up');
    // Has to precede the waiting below: work held up by the open door wouldn't end by itself, and
    // exit would hang on it.
    hindrance?.giveUp();
    jogs.clear();
    // The clean-up must not overlap with commands already sent. Work started by perform catches
    // its own errors, so a failure in it doesn't stop the exit here.
    await Promise.all([lastWork.current, jogs.whenDone()]);
    // The first step's end loads them.
    const commands = getCleanUpCommands(stepIndex > 0 ? analysis.pipettes : []);
    // Goes on past commands that fail, and swallows the error, so that a robot that can't be
    // brought to rest doesn't keep the user in the wizard.
    await send('The robot was not brought to rest', commands, true).catch(() => {});
    setExitState('cleaned up');
    // Asked only now, because the clean-up takes time and the wizard may have gone meanwhile.
    if (isOnShow()) onCloseClick();
  }

  return {
    analysis,
    protocolName,
    robotType,
    deckConfig,
    labwareDefs,
    existingOffsets,
    offsetsAtLaunch,
    onCloseClick,
    isDeletingMaintenanceRun,

    step: steps[stepIndex],
    stepIndex,
    stepCount: steps.length,
    initialPosition,
    isTipUnconfirmed,
    placedLabware,

    fatalError,
    hindrance,
    isRobotGone,
    exitState,
    isRobotMoving: isWorking || exitState === 'cleaning up' || isDeletingMaintenanceRun,

    jog: (jog: QueuedJog) => jogs.add(jog),
    // Moves on without measuring, so no offset is stored for this place.
    skip: () => perform(proceed),
    begin,
    confirmPlacement,
    goBack,
    confirmPosition,
    confirmTip,
    retryTip,
    returnTip,
    // Runs outside perform, which would ignore the press while other work is under way.
    exit: () => void exit(),
  };
}

/**
 * Used for the error texts; each section other than PICK_UP_TIP goes by the name CheckItem.
 */
function nameOf({ section }: LegacyPlacementStep): string {
  return section === 'PICK_UP_TIP' ? 'PickUpTip' : 'CheckItem';
}

/**
 * Gives null alike for a missing response, a missing result and a result without a position, so
 * callers have one case to test.
 */
function getPosition(response: CommandBody | undefined): Point | null {
  const result = response?.data.result as { position?: Point } | null | undefined;
  return result?.position ?? null;
}

/** Knows whether the check has a tip on a pipette, and tells the user of one that stays there. */
function useTipReminder(
  { pipettes }: CompletedProtocolAnalysis,
  robotType: LegacyLabwarePositionCheckProps['robotType'],
) {
  const { t } = useTranslation(['labware_position_check', 'drop_tip_wizard', 'device_details']);
  const { makeToast } = useToaster();
  const robotName = useApiHost()?.robotName;
  // A ref, since a change needs no render and a command still under way must see the latest value.
  const pipetteWithTip = useRef<unknown>(null);

  /** A tip counts from the moment when the robot may have begun to pick it up. */
  async function follow(
    { commandType, params }: CreateCommand,
    send: () => Promise<CommandBody>,
  ): Promise<CommandBody> {
    const before = pipetteWithTip.current;
    if (commandType === 'pickUpTip') pipetteWithTip.current = params.pipetteId;
    try {
      const response = await send();
      // Only a drop that has succeeded, and on the same pipette, clears the record. In doubt the
      // tip is taken to be still there.
      const isDropped = commandType === 'dropTip' && response.data.status === 'succeeded';
      if (isDropped && params.pipetteId === pipetteWithTip.current) pipetteWithTip.current = null;
      return response;
    } catch (error) {
      // The door refusal means that the robot did nothing, so the earlier record holds. After
      // other errors the pick-up may have happened, and the tip stays recorded.
      if (isDoorOpenConflictError(error)) pipetteWithTip.current = before;
      throw error;
    }
  }

  function remind(reason: string): void {
    const pipette = pipettes.find(({ id }) => id === pipetteWithTip.current);
    if (pipette === undefined) return;
    const { mount, pipetteName } = pipette;
    const pipetteSpecs = getPipetteNameSpecs(pipetteName);
    const reminder = t('tip_may_be_attached', { mount: t(mount) });
    // Stays until the user closes it. The link to the drop tip wizard is added only if both the
    // robot's name and the pipette's specs are known, as the wizard needs them.
    makeToast(`${reason} ${reminder}`.trim(), 'warning', {
      closeButton: true,
      disableTimeout: true,
      ...(robotName &&
        pipetteSpecs && {
          linkText: t('drop_tips'),
          onLinkClick: () => showDropTipWizard({ robotName, robotType, mount, pipetteSpecs }),
        }),
    });
  }
  return { follow, remind };
}
