import { VACUUM_DOCK_AREA, ZEVO_STACKER_AREAS } from '#definitions/deck/constants.ts';
import { logError, warn } from '#definitions/log.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import type { RunLocationSequence } from '#definitions/protocol/types.ts';
import type { ModuleState, StackerLabwareSet } from './module-state.ts';
import type { LabwareState, ModulePlacement, RobotState } from './types.ts';

/** Stands in the stacks of labware that a stacker keeps, before the stacker's id. */
export const HOPPER = 'hopper';
/** Stands in the stacks of labware in the vacuum module's dock. */
export const VACUUM_DOCK_MARKER = 'vacuumDock';

export const COLUMN_4_SLOTS: readonly string[] = ['A4', 'B4', 'C4', 'D4'];

/** The hopper of the stacker in each slot. */
export const HOPPER_AREA_TO_SLOT: Readonly<Record<string, string>> = Object.fromEntries(
  COLUMN_4_SLOTS.map(slot => [`hopper${slot}`, slot]),
);
export const HOPPER_SLOTS: readonly string[] = Object.keys(HOPPER_AREA_TO_SLOT);

/** From bottom to top. */
export const STACKER_LABWARE_ROLES = ['adapterLabwareId', 'primaryLabwareId', 'lidLabwareId'] as const;

type LabwareStates = RobotState['labware'];
type ModulePlacements = RobotState['modules'];

export function isHopperSlot(slot: string): boolean {
  return HOPPER_SLOTS.includes(slot);
}

export function isVacuumDockArea(area: string): boolean {
  return area === VACUUM_DOCK_AREA;
}

export function toDisplaySlot(location: string): string {
  return isVacuumDockArea(location) ? 'A4' : location;
}

/** The slot, area or place off the deck where the stack stands; for a stacker its label, such as "STACKER A". */
export function getStackSlot(stack: readonly string[] | undefined, forStacker = false): string {
  const slot = stack?.at(-1);
  if (slot === undefined) {
    logError('expected to find stack but could not');
    return 'unknown slot';
  }
  return forStacker ? `STACKER ${slot.at(-2)}` : slot;
}

export function getLabwareSlot(labwareId: string, labware: LabwareStates): string {
  const state = labware[labwareId];
  return state === undefined ? '' : getStackSlot(state.stack);
}

/**
 * The tallest stack in the slot, topmost labware first, or on the module or labware whose id is given instead.
 * Labware in hoppers and in the vacuum module's dock is only found by asking for these.
 */
export function getStackInSlot(labware: LabwareStates, slot: string, offDeckOverrideId?: string): string[] {
  if (slot === OFF_DECK && offDeckOverrideId === undefined) {
    logError('offDeck slot is not allowed to be used without an offDeckOverrideId');
    return [];
  }
  const isHopper = isHopperSlot(slot);
  const isDock = isVacuumDockArea(slot);
  const location = HOPPER_AREA_TO_SLOT[slot] ?? slot;
  const stacks = Object.values(labware)
    .map(({ stack }) => stack)
    .filter(
      stack =>
        stack.includes(location) &&
        (offDeckOverrideId === undefined || stack.includes(offDeckOverrideId)) &&
        stack.includes(HOPPER) === isHopper &&
        (isDock || !stack.includes(VACUUM_DOCK_MARKER)),
    );
  // The last set in a hopper, from its plate on: its lid has a stack of its own, too.
  const highest = Math.max(...stacks.map(({ length }) => length));
  const whole = stacks.filter(({ length }) => length === highest);
  return (isHopper || isDock ? whole.at(-1) : whole[0]) ?? [];
}

/** What a stacker has put out in the slot, topmost first; without a stacker the tallest stack there. */
export function getStackAtSlotOrShuttle({
  slot,
  labwareState,
  modulesState,
}: {
  slot: string;
  labwareState: LabwareStates;
  modulesState: ModulePlacements;
}): string[] {
  for (const { slot: moduleSlot, moduleState } of Object.values(modulesState)) {
    if (moduleSlot !== slot || moduleState.type !== 'zevoStackerModuleType') continue;
    return moduleState.labwareOnShuttle === null
      ? []
      : getLabwareOfSet(moduleState.labwareOnShuttle).reverse();
  }
  const stacks = Object.values(labwareState).map(({ stack }) => stack);
  return findLongest(stacks.filter(stack => stack.at(-1) === slot)) ?? [];
}

/** From bottom to top. */
export function getLabwareOfSet(set: StackerLabwareSet): string[] {
  return STACKER_LABWARE_ROLES.map(role => set[role]).filter(id => id !== null);
}

export function getModuleUnderLabware(modules: ModulePlacements, stack: readonly string[]): string | null {
  return stack.find(id => Object.hasOwn(modules, id)) ?? null;
}

export function getModuleState({ modules }: RobotState, moduleId: string): ModuleState | undefined {
  const placement: ModulePlacement | undefined = modules[moduleId];
  if (placement === undefined) {
    warn(`getModuleState expected module id "${moduleId}" to be in robot state`);
  }
  return placement?.moduleState;
}

/** What an analysis says of a labware's place, as the lower part of a stack. */
export function locationSequenceToStack(
  sequence: RunLocationSequence,
  modules: ModulePlacements = {},
): string[] {
  let isOnStacker = false;
  return sequence.flatMap(item => {
    switch (item.kind) {
      case 'onCutoutFixture':
        return [];
      case 'onLabware':
        return item.labwareId;
      case 'onModule': {
        const module = modules[item.moduleId];
        if (module?.moduleState.type !== 'zevoStackerModuleType') return item.moduleId;
        isOnStacker = true;
        return module.slot;
      }
      case 'inStackerHopper':
        return item.moduleId;
      case 'onAddressableArea':
        return isOnStacker && ZEVO_STACKER_AREAS.includes(item.addressableAreaName)
          ? []
          : item.addressableAreaName;
      default:
        return item.logicalLocationName;
    }
  });
}

/** The first of several equally long ones. */
function findLongest(stacks: readonly LabwareState['stack'][]): string[] | undefined {
  return stacks.reduce<string[] | undefined>(
    (longest, stack) => (stack.length > (longest?.length ?? 0) ? stack : longest),
    undefined,
  );
}
