import { createContext, useContext, useRef, useState } from 'react';
import type { CreateCommand } from '#contract/robot-api/runs.ts';
import { isDoorOpenConflictError } from '#core/api/refusals.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useFailureText } from '#core/frame/failures.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { PipetteNameSpecs } from '#definitions/pipettes/types.ts';
import type { Jog, JogAxis, JogDirection } from '../jog/jog-table.ts';
import { useJogAuditRecorder } from '../jog/useJogAuditRecorder.ts';
import { useJogQueue } from '../jog/useJogQueue.ts';
import { useWizardRun } from '../run/useWizardRun.ts';
import { getDropTipAddressableArea, getDropTipLocations } from './drop-tip-locations.ts';

const PIPETTE_ID = 'managedPipetteId';
const JOG_TIMEOUT_MS = 10_000;
const MAX_BLOWOUT_FLOW_RATE = 50;
/** Above bins and chutes, in millimetres: the tips must not touch them. */
const HEIGHT_ABOVE_TRASH = 88;

const GANTRY_AXES = ['leftZ', 'rightZ', 'x', 'y'];
const PLUNGER_AXES = ['leftPlunger', 'rightPlunger'];
const home = (axes?: string[]): CreateCommand => ({ commandType: 'home', params: axes ? { axes } : {} });
const HOME_Z = home(['leftZ', 'rightZ']);
/** The plungers stay: they would draw liquid into the pipette. */
const CLOSING_COMMANDS = [home(GANTRY_AXES)];

/** Lets the robot move on from where it stands, without homing first. */
const trustPositionOf = (axes: string[]): CreateCommand[] => [
  { commandType: 'unsafe/engageAxes', params: { axes: [...GANTRY_AXES, ...PLUNGER_AXES] } },
  { commandType: 'unsafe/updatePositionEstimators', params: { axes } },
];

export type DropTipRoute = 'blowout' | 'drop_tips';
export type DropTipStep = 'start' | 'location' | 'slot' | 'position' | 'confirm' | 'success';
const STEPS: readonly DropTipStep[] = ['start', 'location', 'slot', 'position', 'confirm', 'success'];

export interface DropTipError {
  type: 'door' | 'mustHome' | 'other';
  message: string;
}

export interface DropTipWizardFlowsProps {
  robotType: RobotType;
  mount: 'left' | 'right';
  pipetteSpecs: PipetteNameSpecs;
  /** Removes the wizard. */
  closeFlow: (wasTakenOver?: boolean) => void;
  /** Called before `closeFlow` when the user has dropped the tips or had the pipette homed. */
  onComplete?: () => void;
}

export function useDropTipState(props: DropTipWizardFlowsProps) {
  const { robotType, mount, pipetteSpecs, closeFlow, onComplete } = props;
  const isZevo = robotType === QM3_ROBOT_TYPE;
  const [route, setRoute] = useState<DropTipRoute>('drop_tips');
  const [step, setStep] = useState<DropTipStep>('start');
  const [error, setError] = useState<DropTipError | null>(null);
  const [activity, setActivity] = useState<DropTipRoute | 'moving' | null>(null);
  const isPipetteLoaded = useRef(false);
  const hasGivenUp = useRef(false);
  const getFailureText = useFailureText();
  const deckConfig = useNotifyDeckConfigurationQuery().data ?? [];

  const run = useWizardRun({
    startAction: 'drop_tips',
    endAction: 'end_drop_tips',
    createsAtOnce: true,
    onCreateError: cause => showError(cause, 'Error creating maintenance run: '),
    closeFlow,
    onComplete: () => {
      if (!hasGivenUp.current) onComplete?.();
    },
    onLeaving: () => endJogging(),
    closingCommands: CLOSING_COMMANDS,
    onCancelled: () => setActivity(null),
  });
  const recorder = useJogAuditRecorder(run.documentationState, run.addActionToDocument);
  const jogs = useJogQueue(async ([axis, direction, size]: [JogAxis, JogDirection, number]) => {
    const params = { pipetteId: PIPETTE_ID, axis, distance: size * direction };
    try {
      await run.sendAlone({ commandType: 'moveRelative', params }, JOG_TIMEOUT_MS);
      recorder.recordJog(axis, direction, size);
    } catch (cause) {
      showError(cause, 'Error issuing jog command: ');
    }
  });
  const jog: Jog = (...move) => jogs.add(move);

  function endJogging(): void {
    jogs.clear();
    recorder.flush();
  }

  function showError(cause: unknown, prefix: string, type: DropTipError['type'] = 'other'): void {
    if (isDoorOpenConflictError(cause)) setError({ type: 'door', message: '' });
    else setError({ type, message: `${prefix}${getFailureText(cause)}` });
  }

  /** Whether the commands were all done. What went wrong is shown. */
  async function attempt(prefix: string, commands: CreateCommand[], preparation: CreateCommand[] = []) {
    let type: DropTipError['type'] = 'other';
    try {
      if (!isPipetteLoaded.current) {
        const params = { pipetteId: PIPETTE_ID, mount, pipetteName: pipetteSpecs.name };
        await run.send([{ commandType: 'loadPipette', params }]);
        isPipetteLoaded.current = true;
      }
      if (isZevo && preparation.length > 0) {
        type = 'mustHome';
        await run.send(preparation);
        type = 'other';
      }
      await run.send(commands);
      return true;
    } catch (cause) {
      showError(cause, prefix, type);
      return false;
    }
  }

  const getArea = (slotName: string) =>
    getDropTipAddressableArea(slotName, deckConfig, pipetteSpecs.channels, robotType);

  async function moveTo(slotName: string, isTrash: boolean): Promise<boolean> {
    const prefix = 'Error moving to position: ';
    const addressableAreaName = getArea(slotName);
    if (addressableAreaName === null) {
      setError({ type: 'other', message: `${prefix}invalid addressable area.` });
      return false;
    }
    const params = {
      pipetteId: PIPETTE_ID,
      addressableAreaName,
      stayAtHighestPossibleZ: !isTrash,
      offset: { x: 0, y: 0, z: isTrash ? HEIGHT_ABOVE_TRASH : 0 },
    };
    const move = { commandType: 'moveToAddressableArea', params };
    return await attempt(prefix, [HOME_Z, move], trustPositionOf(GANTRY_AXES));
  }

  async function empty(): Promise<boolean> {
    const prefix = isZevo ? 'unsafe/' : '';
    if (route === 'drop_tips') {
      const drop = { commandType: `${prefix}dropTipInPlace`, params: { pipetteId: PIPETTE_ID } };
      return await attempt('Error during drop tip: ', [drop, HOME_Z]);
    }
    const usual = pipetteSpecs.defaultBlowOutFlowRate.value;
    const flowRate = isZevo ? Math.min(usual, MAX_BLOWOUT_FLOW_RATE) : usual;
    const blowOut = { commandType: `${prefix}blowOutInPlace`, params: { pipetteId: PIPETTE_ID, flowRate } };
    return await attempt('Error during blowout: ', [blowOut, HOME_Z], trustPositionOf(PLUNGER_AXES));
  }

  async function act(kind: DropTipRoute | 'moving', next: DropTipStep, work: () => Promise<boolean>) {
    setActivity(kind);
    if (await work()) setStep(next);
    setActivity(null);
  }

  function leave(givesUp: boolean): void {
    hasGivenUp.current = givesUp;
    run.close({ homesFirst: !givesUp });
  }

  return {
    ...props,
    run,
    route,
    step,
    error,
    activity,
    locations: getDropTipLocations(robotType, deckConfig),
    canReach: (slotName: string) => getArea(slotName) !== null,
    begin: (next: DropTipRoute) => {
      setRoute(next);
      setStep('location');
    },
    setStep,
    goBack: () => setStep(STEPS[STEPS.indexOf(step) - 1] ?? 'start'),
    emptyAt: (slotName: string) =>
      void act(route, 'success', async () => (await moveTo(slotName, true)) && (await empty())),
    moveToSlot: (slotName: string) => void act('moving', 'position', () => moveTo(slotName, false)),
    emptyHere: () => void act(route, 'success', empty),
    jog,
    endJogging,
    clearError: () => setError(null),
    homeAndLeave: () => {
      setActivity('moving');
      run
        .send([home()], true)
        .then(() => leave(false))
        .catch((cause: unknown) => showError(cause, 'Error homing '))
        .finally(() => setActivity(null));
    },
    leave,
  };
}

export const DropTipContext = createContext<ReturnType<typeof useDropTipState> | null>(null);

export function useDropTip() {
  return useContext(DropTipContext)!;
}
