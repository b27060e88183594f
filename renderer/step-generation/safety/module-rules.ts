/*
 * Answers yes or no to whether a module stands in the way of a pipette, reading the robot state
 * without changing it. Rules for labware on a module follow the labware's stack down to the module
 * and look at its state. Rules for neighbouring slots go through all heater-shakers and compare
 * slots instead. Labware or modules that cannot be found give no danger.
 */
import { QM2_GEN1_MULTI_PIPETTE_NAMES, QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import {
  areQM2SlotsAdjacent,
  areQM2SlotsHorizontallyAdjacent,
  areQM2SlotsVerticallyAdjacent,
  areZevoSlotsAdjacent,
} from '#definitions/deck/neighbors.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import type { ModuleState, ModuleStateByType } from '../robot-state/module-state.ts';
import { COLUMN_4_SLOTS, getLabwareSlot, getModuleUnderLabware } from '../robot-state/stacks.ts';
import type { InvariantContext, LabwareEntity, RobotState } from '../robot-state/types.ts';

/* Where pipettes must not work because of a module, on it or beside it. */

type Modules = RobotState['modules'];
type LabwareStates = RobotState['labware'];

/** Tall modules in the front corners of the older robot's deck get in the way of the oldest 8-channel pipettes. */
const TALL_MODULE_MODELS: readonly string[] = ['magneticModuleV1', 'temperatureModuleV1'];
/**
 * From the slot of a module to the slot behind it. Other slots give undefined, which equals no
 * labware's slot.
 */
const SLOT_BEHIND: Readonly<Record<string, string>> = { '1': '4', '3': '6' };

/**
 * True for labware right behind a tall module: with one in slot 1, labware in slot 4 is affected,
 * but not labware in slot 2.
 */
export function hasModulePipetteCollisionDanger({
  pipette,
  labware,
  invariantContext,
  prevRobotState,
}: {
  pipette: string;
  labware: string;
  invariantContext: InvariantContext;
  prevRobotState: RobotState;
}): boolean {
  const { config, pipetteEntities, moduleEntities } = invariantContext;
  const name = pipetteEntities[pipette]?.name ?? '';
  // The setting lifts only this rule; the others here do not read it.
  if (config.QM_SW_DISABLE_MODULE_RESTRICTIONS || !QM2_GEN1_MULTI_PIPETTE_NAMES.includes(name)) return false;
  const slot = getLabwareSlot(labware, prevRobotState.labware);
  return Object.entries(prevRobotState.modules).some(
    ([id, module]) =>
      SLOT_BEHIND[module.slot] === slot && TALL_MODULE_MODELS.includes(moduleEntities[id]?.model ?? ''),
  );
}

// --- On a module. Unless told otherwise, lids are closed and latches open. ---

export function isUnderClosedThermocyclerLid(
  modules: Modules,
  labware: LabwareStates,
  labwareId: string,
): boolean {
  const state = getStateUnderLabware(modules, labware, labwareId);
  return state?.type === 'thermocyclerModuleType' && state.lidOpen !== true;
}

export function isUnderClosedAbsorbanceReaderLid(
  modules: Modules,
  labware: LabwareStates,
  labwareId: string,
): boolean {
  const state = getStateUnderLabware(modules, labware, labwareId);
  return state?.type === 'absorbanceReaderType' && state.lidOpen !== true;
}

export function isOnOpenHeaterShakerLatch(
  modules: Modules,
  labware: LabwareStates,
  labwareId: string,
): boolean {
  const state = getStateUnderLabware(modules, labware, labwareId);
  return state?.type === 'heaterShakerModuleType' && state.latchOpen !== false;
}

export function isOnShakingHeaterShaker(
  modules: Modules,
  labware: LabwareStates,
  labwareId: string,
): boolean {
  const state = getStateUnderLabware(modules, labware, labwareId);
  // Any set speed counts, even 0, unlike in the rule for neighbouring slots.
  return state?.type === 'heaterShakerModuleType' && state.targetSpeed !== null;
}

// --- Beside a heater-shaker ---

export function isNextToShakingHeaterShaker(modules: Modules, slot: string, robotType: RobotType): boolean {
  // The two robots name their slots differently, so each needs its own test of adjacency.
  const areAdjacent = robotType === QM2_ROBOT_TYPE ? areQM2SlotsAdjacent : areZevoSlotsAdjacent;
  return someHeaterShaker(
    modules,
    (state, moduleSlot) => (state.targetSpeed ?? 0) > 0 && areAdjacent(moduleSlot, slot),
  );
}

/**
 * Looks only to the left and right of the module, and a latch of unknown position counts as open.
 */
export function isNextToOpenHeaterShakerLatch(modules: Modules, slot: string): boolean {
  return someHeaterShaker(
    modules,
    (state, moduleSlot) => state.latchOpen !== false && areQM2SlotsHorizontallyAdjacent(moduleSlot, slot),
  );
}

/**
 * Holds even while the module is idle and its latch closed, since its state is not looked at.
 */
export function isMultiChannelNextToHeaterShaker(
  modules: Modules,
  slot: string,
  { channels }: Pick<PipetteV2Specs, 'channels'>,
): boolean {
  return (
    channels > 1 &&
    someHeaterShaker(modules, (_, moduleSlot) => areQM2SlotsHorizontallyAdjacent(moduleSlot, slot))
  );
}

/**
 * Tip racks are exempt in front of and behind the module, but not beside it, where the rule above
 * ignores the kind of labware.
 */
export function isNonTiprackNorthSouthOfHeaterShaker(
  modules: Modules,
  slot: string,
  { channels }: Pick<PipetteV2Specs, 'channels'>,
  { def }: Pick<LabwareEntity, 'def'>,
): boolean {
  return (
    channels > 1 &&
    !def.parameters.isTiprack &&
    someHeaterShaker(modules, (_, moduleSlot) => areQM2SlotsVerticallyAdjacent(moduleSlot, slot))
  );
}

// --- Beside the third column ---

/** No pipette reaches the staging slots. */
export function isInColumn4(labwareId: string, labware: LabwareStates): boolean {
  const base = getLabwareSlot(labwareId, labware);
  // A stack may end in the id of other labware, whose own slot is then looked up, one level deep:
  // a lid ending in a plate that stands in "B4" counts as in column 4.
  return COLUMN_4_SLOTS.includes(labware[base] ? getLabwareSlot(base, labware) : base);
}

/**
 * Finds the nearest module below the labware, so an adapter in between makes no difference.
 * Unknown labware has an empty stack and gives undefined, which makes the rules above false.
 */
function getStateUnderLabware(
  modules: Modules,
  labware: LabwareStates,
  labwareId: string,
): ModuleState | undefined {
  const moduleId = getModuleUnderLabware(modules, labware[labwareId]?.stack ?? []);
  return moduleId === null ? undefined : modules[moduleId]?.moduleState;
}

/**
 * Narrows the state before the test runs, so that tests can read speed and latch directly. Without
 * a heater-shaker the answer is false.
 */
function someHeaterShaker(
  modules: Modules,
  test: (state: ModuleStateByType['heaterShakerModuleType'], slot: string) => boolean,
): boolean {
  return Object.values(modules).some(
    ({ moduleState, slot }) => moduleState.type === 'heaterShakerModuleType' && test(moduleState, slot),
  );
}
