/*
 * Plays thermocycler and vacuum module commands on the simulated deck by writing new activities
 * into the module state of the working record. A start command stores an activity together with
 * its task id, and the activity stays until completeModuleTask finds that id and puts the module
 * into the state it ends in. Waiting commands reach that function with the ids the protocol names,
 * while a thermocycler command that runs a profile to its end makes its own id, starts and
 * completes within one call. Starting the vacuum also moves the liquid of a filter plate at once,
 * before anyone waits.
 */
import type { ModuleType } from '#definitions/constants.ts';
import { isPlainLabwareDefinition } from '#definitions/labware/properties.ts';
import { makeCommandKey } from '../core/command-key.ts';
import { waitingForNonexistentTask } from '../core/warnings.ts';
import type {
  ThermocyclerBlockActivity,
  ThermocyclerProfileElement,
  VacuumModuleState,
  VacuumProfileElement,
  VacuumPumpTarget,
} from '../robot-state/module-state.ts';
import { getStackInSlot } from '../robot-state/stacks.ts';
import type { InvariantContext, LiquidContents, RobotStateAndWarnings } from '../robot-state/types.ts';
import { mergeLiquid } from './liquids.ts';
import { changeModuleState, changesModule, getStateOfType } from './module-access.ts';
import { changeState, type StateUpdater } from './state-updater.ts';

/*
 * Thermocyclers and vacuum modules work on while a protocol goes on with other things. Each such task has an id,
 * by which the protocol waits for its end.
 */

// --- Thermocycler ---

interface ModuleParams {
  moduleId: string;
}

export const forThermocyclerSetBlockTemperature: StateUpdater<ModuleParams & { celsius: number }> = (
  { moduleId, celsius },
  _,
  working,
) => setBlockActivity(working, moduleId, { type: 'blockTargetTemp', blockTargetTemp: celsius });

export const forThermocyclerDeactivateBlock = changesModule('thermocyclerModuleType', {
  currentBlockActivity: { type: 'blockDeactivated' },
});

export const forThermocyclerSetLidTemperature: StateUpdater<ModuleParams & { celsius: number }> = (
  { moduleId, celsius },
  _,
  working,
) => changeModuleState(working, moduleId, 'thermocyclerModuleType', { lidTargetTemp: celsius });

export const forThermocyclerDeactivateLid = changesModule('thermocyclerModuleType', { lidTargetTemp: null });

export const forThermocyclerOpenLid = changesModule('thermocyclerModuleType', { lidOpen: true });

export const forThermocyclerCloseLid = changesModule('thermocyclerModuleType', { lidOpen: false });

interface ProfileParams extends ModuleParams {
  profileElements: ThermocyclerProfileElement[];
}

/**
 * Without a taskId the activity stores null, which equals no string id, so a wait cannot end that
 * profile; it stays until another block command replaces it.
 */
export const forThermocyclerStartProfile: StateUpdater<ProfileParams & { taskId?: string | null }> = (
  { moduleId, profileElements, taskId = null },
  _,
  working,
) => {
  // The count must be read before the write below, which adds one to it. A missing state counts as
  // 0.
  const state = getStateOfType(working.robotState, moduleId, 'thermocyclerModuleType');
  changeModuleState(working, moduleId, 'thermocyclerModuleType', {
    currentBlockActivity: { type: 'profile', profileElements, taskId },
    numProfilesStarted: (state?.numProfilesStarted ?? 0) + 1,
  });
};

/** The protocol waits for the profile, so that it is over when the next command begins. */
export const forThermocyclerRunExtendedProfile: StateUpdater<ProfileParams> = (params, context, working) => {
  // The fresh id picks out this one profile, and the start has to come first because completion
  // searches the module state for the id. The start still raises numProfilesStarted, so waited and
  // unwaited profiles share one counter.
  const taskId = makeCommandKey();
  forThermocyclerStartProfile({ ...params, taskId }, context, working);
  completeModuleTask(taskId, working, 'thermocyclerModuleType');
};

export const forThermocyclerRunProfile: StateUpdater<
  ModuleParams & { profile: ThermocyclerProfileElement[] }
> = ({ moduleId, profile }, context, working) =>
  forThermocyclerRunExtendedProfile({ moduleId, profileElements: profile }, context, working);

/**
 * The block has one activity at a time. A new one replaces a running profile together with its
 * task id, so a later wait for that id finds no module and leads to a warning.
 */
function setBlockActivity(
  working: RobotStateAndWarnings,
  moduleId: string,
  currentBlockActivity: ThermocyclerBlockActivity,
): void {
  changeModuleState(working, moduleId, 'thermocyclerModuleType', { currentBlockActivity });
}

/** The block keeps the temperature of the last step. */
function endProfile(elements: readonly ThermocyclerProfileElement[]): ThermocyclerBlockActivity {
  // Repetitions are not unrolled, since the last step is the same after one round as after thirty.
  // With 95 degrees followed by a cycle of 60 and 72, the block ends at 72; if that cycle has 0
  // repetitions it is skipped and the block ends at 95. With no steps left the block is
  // deactivated.
  const steps = elements.flatMap(element =>
    'steps' in element ? (element.repetitions > 0 ? element.steps : []) : [element],
  );
  const last = steps.at(-1);
  return last === undefined
    ? { type: 'blockDeactivated' }
    : { type: 'blockTargetTemp', blockTargetTemp: last.celsius };
}

// --- Vacuum module ---

interface VacuumStartParams extends ModuleParams {
  duration?: number | null;
  /**
   * Missing or null counts as true: the vent opens when the task ends.
   */
  ventAfter?: boolean | null;
  taskId?: string | null;
}

export const forVacuumStartPressure: StateUpdater<VacuumStartParams & { gaugePressure: number }> = (
  params,
  context,
  working,
) => startPump(params, { mode: 'pressure', targetPressure: params.gaugePressure }, context, working);

export const forVacuumStartPower: StateUpdater<VacuumStartParams & { percentPower: number }> = (
  params,
  context,
  working,
) => startPump(params, { mode: 'power', targetPower: params.percentPower }, context, working);

export const forVacuumStartProfile: StateUpdater<VacuumStartParams & { steps: VacuumProfileElement[] }> = (
  { moduleId, steps, taskId, ventAfter },
  context,
  working,
) => {
  const state = getStateOfType(working.robotState, moduleId, 'vacuumModuleType');
  // The check stands before the liquid moves, so that a profile without an id, or for a module
  // that is no vacuum module, changes nothing at all.
  if (!taskId || !state) return;
  pullLiquidThroughVacuum(moduleId, context, working);
  changeModuleState(working, moduleId, 'vacuumModuleType', {
    currentPumpActivity: { type: 'profile', profileElements: steps, taskId, ventAfter: ventAfter ?? true },
    numPumpActivitiesStarted: state.numPumpActivitiesStarted + 1,
  });
};

/**
 * The task id goes with the activity, so its ventAfter no longer takes effect; the vent is left as
 * it was.
 */
export const forVacuumStop = changesModule('vacuumModuleType', {
  currentPumpActivity: { type: 'pumpDeactivated' },
});

export const forVacuumOpenVent = changesModule('vacuumModuleType', { ventStatus: 'opened' });

export const forVacuumCloseVent = changesModule('vacuumModuleType', { ventStatus: 'closed' });

function startPump(
  { moduleId, duration, taskId, ventAfter }: VacuumStartParams,
  target: VacuumPumpTarget,
  context: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  const state = getStateOfType(working.robotState, moduleId, 'vacuumModuleType');
  if (!state) return;
  pullLiquidThroughVacuum(moduleId, context, working);
  // A timed hold needs both a duration and a task id. A duration of 60 with an id gives a task
  // that a wait can end, and a duration of 0 still counts as given. If either is missing the pump
  // holds until another command changes it, and numPumpActivitiesStarted stays the same.
  const timing = duration != null &&
    taskId && { durationSeconds: duration, taskId, ventAfter: ventAfter ?? true };
  changeModuleState(working, moduleId, 'vacuumModuleType', {
    ventStatus: 'closed',
    ...(timing
      ? {
          currentPumpActivity: { type: 'timedHold', ...timing, ...target },
          numPumpActivitiesStarted: state.numPumpActivitiesStarted + 1,
        }
      : { currentPumpActivity: { type: 'indefiniteHold', ...target } }),
  });
}

/** Out of a filter plate into the plate beneath it, or away when there is none. */
function pullLiquidThroughVacuum(
  moduleId: string,
  { labwareEntities }: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  // The stack is read from the top down: the first plain labware is the filter plate, the second
  // the one that collects. Ids without an entity and other kinds of labware drop out first, so
  // they don't count as plates.
  const { labware, liquidState } = working.robotState;
  const [upper, lower, ...others] = getStackInSlot(labware, moduleId)
    .flatMap(id => labwareEntities[id] ?? [])
    .filter(({ def }) => isPlainLabwareDefinition(def));
  const wells = upper && liquidState.labware[upper.id];
  // With a third plate in the stack no liquid moves.
  if (!wells || others.length > 0) return;

  const changed = { [upper.id]: Object.fromEntries(Object.keys(wells).map(well => [well, {}])) };
  if (lower !== undefined) {
    // Two plates fit when their columns have the same lengths in the same order: twelve columns of
    // 8 give "8,8,8" and so on, which differs from a plate with columns of 4. On a mismatch the
    // return comes before any change, so the upper plate keeps its liquid too.
    const sizes = (columns: string[][]) => columns.map(({ length }) => length).join();
    if (sizes(upper.def.ordering) !== sizes(lower.def.ordering)) return;
    changed[lower.id] = addWells(liquidState.labware[lower.id] ?? {}, wells);
  }
  changeState(working, {
    liquidState: { ...liquidState, labware: { ...liquidState.labware, ...changed } },
  });
}

/**
 * Wells are matched by name, and the result has the names of the receiving plate.
 */
function addWells(
  wells: Record<string, LiquidContents>,
  added: Record<string, LiquidContents>,
): Record<string, LiquidContents> {
  return Object.fromEntries(
    Object.entries(wells).map(([well, contents]) => [well, mergeLiquid(contents, added[well] ?? {})]),
  );
}

/** The simulated module in the form in which a robot reports a real one. */
export function vacuumModuleStateToLiveData({
  currentPumpActivity: activity,
  ventStatus,
}: VacuumModuleState) {
  // Holds have a mode, but profiles and a stopped pump have none. For those both targets are null
  // and modeType falls back to 'pressure', so a running profile shows as 'holding' without a
  // target.
  const target = 'mode' in activity ? activity : null;
  return {
    currentPressure: null,
    currentPower: null,
    targetPressure: target?.mode === 'pressure' ? target.targetPressure : null,
    targetPower: target?.mode === 'power' ? target.targetPower : null,
    modeType: target?.mode ?? 'pressure',
    ventStatus: ventStatus ?? 'closed',
    status: activity.type === 'pumpDeactivated' ? ('idle' as const) : ('holding' as const),
  };
}

// --- Waiting ---

export const forWaitForTasks: StateUpdater<{ task_ids: string[] }> = ({ task_ids }, _, working) => {
  for (const taskId of task_ids) {
    // An id listed twice adds a warning the second time, because its activity was replaced when
    // the task ended.
    if (!completeModuleTask(taskId, working)) working.warnings.push(waitingForNonexistentTask());
  }
};

/** False when no module works on the task. */
export function completeModuleTask(
  taskId: string,
  working: RobotStateAndWarnings,
  moduleType?: ModuleType,
): boolean {
  for (const [moduleId, { moduleState }] of Object.entries(working.robotState.modules)) {
    if (moduleType !== undefined && moduleState.type !== moduleType) continue;
    if (moduleState.type === 'thermocyclerModuleType') {
      const activity = moduleState.currentBlockActivity;
      // The block may have been given another activity since the start; only a profile that still
      // has this id counts.
      if (activity.type !== 'profile' || activity.taskId !== taskId) continue;
      setBlockActivity(working, moduleId, endProfile(activity.profileElements));
      return true;
    }
    if (moduleState.type === 'vacuumModuleType') {
      const activity = moduleState.currentPumpActivity;
      // Timed holds and profiles have a taskId, whereas an indefinite hold has none and can't be
      // ended by waiting.
      if (!('taskId' in activity) || activity.taskId !== taskId) continue;
      changeModuleState(working, moduleId, 'vacuumModuleType', {
        currentPumpActivity: { type: 'pumpDeactivated' },
        ventStatus: activity.ventAfter ? 'opened' : 'closed',
      });
      return true;
    }
  }
  return false;
}
