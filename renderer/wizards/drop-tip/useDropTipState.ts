/*
 * Holds the state of the drop-tip wizard and turns its buttons into robot commands. The screens
 * read position, error and activity from a context and call the returned actions; most of these go
 * through `act`, which marks the activity and moves on a step only on success, and `attempt`,
 * which sends the commands and shows what failed. Jogs take a path of their own through a queue.
 * With `fixit` the same steps serve the recovery of a run, which then receives positions and
 * failures itself.
 */
import { createContext, useContext, useRef, useState } from 'react';
import { type CreateCommand, type MotorAxis, toCommand } from '#contract/robot-api/commands.ts';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { PipetteNameSpecs } from '#definitions/pipettes/types.ts';
import type { Jog, JogAxis, JogDirection } from '../jog/jog-table.ts';
import { useJogAuditRecorder } from '../jog/useJogAuditRecorder.ts';
import { useJogQueue } from '../jog/useJogQueue.ts';
import type { WizardRun } from '../run/useWizardRun.ts';
import { getDropTipAddressableArea, getDropTipLocations } from './drop-tip-locations.ts';
import type { DropTipFixit, DropTipPosition, DropTipRoute, DropTipStep } from './fixit.ts';

/**
 * The id under which the wizard loads the pipette itself. Later commands must carry the same one,
 * unless a recovery brings its own.
 */
const MANAGED_PIPETTE_ID = 'managedPipetteId';
const JOG_COMMAND_TIMEOUT_MS = 10_000;
const MAX_BLOWOUT_FLOW_RATE = 50;
/** Above bins and chutes, in millimetres: the tips must not touch them. */
const HEIGHT_ABOVE_TRASH = 88;

/**
 * Kept apart from the plungers, so that homing or updating the gantry can leave the plungers out.
 */
const GANTRY_AXES: MotorAxis[] = ['leftZ', 'rightZ', 'x', 'y'];
const PLUNGER_AXES: MotorAxis[] = ['leftPlunger', 'rightPlunger'];
const START: DropTipPosition = { route: 'drop_tips', step: 'start' };

const home = (axes?: MotorAxis[]): CreateCommand => ({ commandType: 'home', params: axes ? { axes } : {} });
const HOME_Z_COMMAND = home(['leftZ', 'rightZ']);
/** The plungers stay: they would draw liquid into the pipette. */
export const CLOSING_COMMANDS = [home(GANTRY_AXES)];

/** Lets the robot move on from where it stands, without homing first. */
const trustPositionOf = (axes: MotorAxis[]): CreateCommand[] => [
  { commandType: 'unsafe/engageAxes', params: { axes: [...GANTRY_AXES, ...PLUNGER_AXES] } },
  { commandType: 'unsafe/updatePositionEstimators', params: { axes } },
];

/**
 * The order matters to `goBack`, which takes the entry before the current step: from 'position' it
 * leads to 'slot'.
 */
const STEPS: readonly DropTipStep[] = ['start', 'location', 'slot', 'position', 'confirm', 'success'];

/** Named in the message when it fails. */
const TASKS = {
  create: 'Error creating maintenance run: ',
  jog: 'Error issuing jog command: ',
  move: 'Error moving to position: ',
  blowout: 'Error during blowout: ',
  drop_tips: 'Error during drop tip: ',
  home: 'Error homing ',
};
type Task = keyof typeof TASKS;

export interface DropTipError {
  type: 'door' | 'mustHome' | 'other';
  message: string;
}

/** What the wizard needs of the run in which it moves the robot. */
export type DropTipRun = Pick<
  WizardRun,
  | 'runId'
  | 'send'
  | 'sendAlone'
  | 'isRobotMoving'
  | 'isExiting'
  | 'close'
  | 'documentationState'
  | 'addActionToDocument'
> &
  // Recovery has a screen of its own for it.
  Partial<Pick<WizardRun, 'silence'>>;

export interface DropTipProps {
  robotType: RobotType;
  mount: 'left' | 'right';
  pipetteSpecs: PipetteNameSpecs;
  /** For the recovery of a run. */
  fixit?: DropTipFixit;
}

export function useDropTipState(props: DropTipProps, run: DropTipRun) {
  const { robotType, mount, pipetteSpecs, fixit } = props;
  const isZevo = robotType === QM3_ROBOT_TYPE;
  const [{ route, step }, setPosition] = useState<DropTipPosition>(fixit?.start ?? START);
  const [error, setError] = useState<DropTipError | null>(null);
  const [activity, setActivity] = useState<DropTipRoute | 'moving' | null>(null);
  // A ref, so that the next command sees the change at once without a render. A recovery starts
  // with true, and no `loadPipette` is sent for it.
  const isPipetteLoaded = useRef(fixit !== undefined);
  const getFailureText = useFailureText();
  const deckConfig = useNotifyDeckConfigurationQuery().data ?? [];
  const pipetteId = fixit?.pipetteId ?? MANAGED_PIPETTE_ID;

  // Every change of position passes through here, which keeps a recovery's record in line with the
  // screen.
  function goTo(position: DropTipPosition): void {
    setPosition(position);
    fixit?.reportPosition(position);
  }
  const setStep = (next: DropTipStep) => goTo({ route, step: next });

  const recorder = useJogAuditRecorder(run.documentationState, run.addActionToDocument);
  // A late jog is dropped without a message. The sign comes from the direction: size 10 with
  // direction -1 gives a distance of -10.
  const jogs = useJogQueue(async ([axis, direction, size]: [JogAxis, JogDirection, number], isLate) => {
    if (isLate) return;
    const params = { pipetteId, axis, distance: size * direction };
    try {
      const { data } = await run.sendAlone({ commandType: 'moveRelative', params }, JOG_COMMAND_TIMEOUT_MS);
      // A command can fail although its request went through. Throwing here leads to the same
      // message, and keeps a failed jog out of the audit record.
      if (data.status === 'failed') throw new Error(data.error?.detail);
      // What recovery does is in the run's own log.
      if (!fixit) recorder.recordJog(axis, direction, size);
    } catch (cause) {
      showError(cause, 'jog');
    }
  });
  const jog: Jog = (...move) => jogs.add(move);

  // Waiting jogs are cleared before the recorder is flushed.
  function endJogging(): void {
    jogs.clear();
    recorder.flush();
  }

  function showError(cause: unknown, task: Task, type: DropTipError['type'] = 'other'): void {
    // A recovery shows failures itself, so nothing is set here. It tells apart only 'blowout' and
    // 'drop_tips'; a failed jog or move arrives as 'general'.
    if (fixit) {
      fixit.onFailure(task === 'blowout' || task === 'drop_tips' ? task : 'general', cause);
      return;
    }
    if (run.silence?.isCauseOf(cause)) return;
    if (isDoorOpenConflictError(cause)) setError({ type: 'door', message: '' });
    else setError({ type, message: `${TASKS[task]}${getFailureText(cause)}` });
  }

  /** Whether the commands were all done. What went wrong is shown. */
  async function attempt(task: Task, commands: CreateCommand[], preparation: CreateCommand[] = []) {
    let type: DropTipError['type'] = 'other';
    try {
      // The flag is set only after the load has succeeded, so a failed load is tried again with
      // the next commands.
      if (!isPipetteLoaded.current) {
        const params = { pipetteId: MANAGED_PIPETTE_ID, mount, pipetteName: pipetteSpecs.name };
        await run.send([{ commandType: 'loadPipette', params }]);
        isPipetteLoaded.current = true;
      }
      // Only a failure of the preparation itself gets the type 'mustHome'. The type is put back
      // before the real commands, whose failures are 'other'.
      if (isZevo && preparation.length > 0) {
        type = 'mustHome';
        await run.send(preparation);
        type = 'other';
      }
      await run.send(commands);
      return true;
    } catch (cause) {
      showError(cause, task, type);
      return false;
    }
  }

  const getArea = (slotName: string) =>
    getDropTipAddressableArea(slotName, deckConfig, pipetteSpecs.channels, robotType);

  async function moveTo(slotName: string, isTrash: boolean): Promise<boolean> {
    const addressableAreaName = getArea(slotName);
    if (addressableAreaName === null) {
      showError(new Error('invalid addressable area.'), 'move');
      return false;
    }
    const params = {
      pipetteId,
      addressableAreaName,
      stayAtHighestPossibleZ: !isTrash,
      // Within a run the robot knows the tips, and keeps them high enough by itself.
      offset: { x: 0, y: 0, z: isTrash && !fixit ? HEIGHT_ABOVE_TRASH : 0 },
    };
    const move: CreateCommand = { commandType: 'moveToAddressableArea', params };
    // The Z axes are homed first, so that the pipette is up before it travels across the deck.
    return await attempt('move', [HOME_Z_COMMAND, move], trustPositionOf(GANTRY_AXES));
  }

  async function empty(): Promise<boolean> {
    const prefix = isZevo ? 'unsafe/' : ('' as const);
    if (route === 'drop_tips') {
      const drop = toCommand(`${prefix}dropTipInPlace`, { pipetteId });
      return await attempt('drop_tips', [drop, HOME_Z_COMMAND]);
    }
    // The limit holds for one robot type only: a usual rate of 80 becomes 50 there and stays 80 on
    // the other, while 35 stays 35 on both.
    const usual = pipetteSpecs.defaultBlowOutFlowRate.value;
    const flowRate = isZevo ? Math.min(usual, MAX_BLOWOUT_FLOW_RATE) : usual;
    const blowOut = toCommand(`${prefix}blowOutInPlace`, { pipetteId, flowRate });
    return await attempt('blowout', [blowOut, HOME_Z_COMMAND], trustPositionOf(PLUNGER_AXES));
  }

  // `work` must report failure by returning false, as `attempt` does. If it rejected, the activity
  // would never be cleared. After a failure the step stays, so the user can try again from there.
  async function act(kind: DropTipRoute | 'moving', next: DropTipStep, work: () => Promise<boolean>) {
    setActivity(kind);
    if (await work()) setStep(next);
    setActivity(null);
  }

  const leave = (givesUp: boolean) => run.close({ homesFirst: !givesUp });

  return {
    ...props,
    run,
    route,
    step,
    error,
    activity,
    locations: getDropTipLocations(robotType, deckConfig),
    canReach: (slotName: string) => getArea(slotName) !== null,
    begin: (next: DropTipRoute) => goTo({ route: next, step: 'location' }),
    setStep,
    goBack: () => setStep(STEPS[STEPS.indexOf(step) - 1] ?? 'start'),
    // The emptying is sent only if the move succeeded; otherwise the tips or the liquid would end
    // up wherever the pipette stands.
    emptyAt: (slotName: string) =>
      void act(route, 'success', async () => (await moveTo(slotName, true)) && (await empty())),
    moveToSlot: (slotName: string) => void act('moving', 'position', () => moveTo(slotName, false)),
    emptyHere: () => void act(route, 'success', empty),
    jog,
    endJogging,
    stopWaiting: () => setActivity(null),
    showError,
    clearError: () => setError(null),
    // The run is closed only after homing has succeeded. If homing fails, the wizard stays open
    // with the error.
    homeAndLeave: () => {
      setActivity('moving');
      run
        .send([home()], true)
        .then(() => leave(false))
        .catch((cause: unknown) => showError(cause, 'home'))
        .finally(() => setActivity(null));
    },
    leave,
  };
}

export const DropTipContext = createContext<ReturnType<typeof useDropTipState> | null>(null);

/**
 * The context is null outside its provider, so this may only be called by components below one.
 */
export function useDropTip() {
  return useContext(DropTipContext)!;
}
