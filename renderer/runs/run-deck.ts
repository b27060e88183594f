/*
 * Works out, from a run's loaded labware and modules, what a deck drawing has to show. One
 * function gives a single labware per slot, the other gives each module with the labware standing
 * directly on it. They divide the labware between them: whatever stands on a module, even by way
 * of an adapter, is kept out of the slot list. Both look definitions up by URI, but a missing one
 * drops a slot's entry while a module stays with a null definition.
 */
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { FIXED_TRASH_ID, type ModuleModel, QM2_THERMOCYCLER_SLOT } from '#definitions/constants.ts';
import { FIXED_TRASH_LABWARE_DEFINITION } from '#definitions/labware/registry.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { isModuleLocation, isNonDeckLocation, isOnLabwareLocation } from '#definitions/modules/helpers.ts';
import type { LabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { LabwareLocation, LoadedLabware, SlotLocation } from '#definitions/protocol/types.ts';
import { getLabwareLocationInfo } from '#renderer/commands/text/location-info.ts';

/*
 * What stands where on the deck at this moment of a run, for drawings.
 */

export interface LabwareInSlot {
  labwareId: string;
  labwareDef: LabwareDefinition;
  labwareLocation: SlotLocation;
}

/** The topmost labware of each slot. Those on modules belong to the modules. */
export function getRunCurrentLabwareInfo(
  run: Pick<RobotRun, 'labware' | 'modules'>,
  definitions: LabwareDefinitionsByUri,
): LabwareInSlot[] {
  // Labware keeps the run's order within a slot, and a slot gets a key only with its first
  // labware, so no stack is empty.
  const bySlot = new Map<string, LoadedLabware[]>();
  for (const labware of run.labware) {
    const slot = getSlot(labware, run);
    if (slot !== null) bySlot.set(slot, [...(bySlot.get(slot) ?? []), labware]);
  }
  return [...bySlot].flatMap(([slotName, stack]) => {
    // Ids that something in this stack stands on. With adapter A in slot 2 and plate P on A, this
    // holds null and A, so P is the first that carries nothing and is drawn.
    const carriers = new Set(
      stack.map(({ location }) => (isOnLabwareLocation(location) ? location.labwareId : null)),
    );
    const top = stack.find(({ id }) => !carriers.has(id)) ?? stack[0]!;
    const labwareDef =
      top.id === FIXED_TRASH_ID ? FIXED_TRASH_LABWARE_DEFINITION : definitions[top.definitionUri];
    return labwareDef ? [{ labwareId: top.id, labwareDef, labwareLocation: { slotName } }] : [];
  });
}

function getSlot(
  { location }: LoadedLabware,
  { labware: loadedLabwares, modules: loadedModules }: Pick<RobotRun, 'labware' | 'modules'>,
): string | null {
  if (isNonDeckLocation(location) || isModuleLocation(location)) return null;
  const info = getLabwareLocationInfo({
    location,
    loadedLabwares,
    loadedModules,
    detailLevel: 'slot-only',
  });
  // Labware on an adapter on a module passes the first check, as its own location is the adapter;
  // the module model found here sorts it out.
  return info === null ||
    info.moduleModel !== undefined ||
    isNonDeckLocation(info.slotName as LabwareLocation)
    ? null
    : info.slotName;
}

export interface RunModule {
  moduleId: string;
  moduleModel: ModuleModel;
  slotName: string;
  nestedLabwareId: string | null;
  nestedLabwareDef: LabwareDefinition | null;
}

export function getRunModuleRenderInfo(
  run: Pick<RobotRun, 'labware' | 'modules'>,
  definitions: LabwareDefinitionsByUri,
): RunModule[] {
  return run.modules.map(({ id, model, location: { slotName } }) => {
    // Only labware placed directly on the module matches, so with a plate on an adapter this finds
    // the adapter.
    const nested = run.labware.find(({ location }) => isModuleLocation(location) && location.moduleId === id);
    return {
      moduleId: id,
      moduleModel: model,
      slotName: slotName === QM2_THERMOCYCLER_SLOT ? '7' : slotName,
      nestedLabwareId: nested?.id ?? null,
      nestedLabwareDef: (nested && definitions[nested.definitionUri]) ?? null,
    };
  });
}
