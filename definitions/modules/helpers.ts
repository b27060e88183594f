import {
  MODULE_MODELS,
  type ModuleModel,
  type ModuleType,
  QM2_ROBOT_TYPE,
  QM2_THERMOCYCLER_DISPLAY_SLOT,
  QM2_THERMOCYCLER_SLOT,
  type RobotType,
  THERMOCYCLER_MODULE_TYPE,
  THERMOCYCLER_ZEVO_SLOT,
  VACUUM_MODULE_SLOT,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import type {
  AddressableAreaLocation,
  LabwareLocation,
  LoadedModule,
  LoadModuleCommand,
  ModuleLocation,
  NonDeckLocation,
  OnLabwareLocation,
  PipetteMount,
  ProtocolAnalysis,
  RunTimeCommand,
  SlotLocation,
} from '#definitions/protocol/types.ts';
import { MODULE_DEFINITIONS } from './definitions.ts';
import type { ModuleDefinition } from './types.ts';

// --- Definitions ---

/** Throws for an unknown model: models come from definitions and analyses, so one of these is corrupt. */
export function getModuleDefinition(model: ModuleModel): ModuleDefinition {
  const definition = MODULE_DEFINITIONS[model];
  if (definition == null) throw new Error(`Invalid module model ${model}`);
  return definition;
}

export function getModuleType(model: ModuleModel): ModuleType {
  return getModuleDefinition(model).moduleType;
}

export function getModuleDisplayName(model: ModuleModel): string {
  return getModuleDefinition(model).displayName;
}

/** Whether the module on the robot can stand in for the one that the protocol asks for. */
export function areModulesCompatible(attachedModel: ModuleModel, requiredModel: ModuleModel): boolean {
  return (
    attachedModel === requiredModel ||
    getModuleDefinition(requiredModel).compatibleWith.includes(attachedModel)
  );
}

// --- Where modules stand ---

/** Names all the slots that the module takes: "A1+B1" for a thermocycler in "B1". */
export function getModuleSlotName(moduleType: ModuleType, slotName: string): string {
  switch (moduleType) {
    case THERMOCYCLER_MODULE_TYPE:
      return ['7', QM2_THERMOCYCLER_SLOT].includes(slotName)
        ? QM2_THERMOCYCLER_DISPLAY_SLOT
        : THERMOCYCLER_ZEVO_SLOT;
    case ZEVO_STACKER_MODULE_TYPE:
      return `${slotName}+${slotName.charAt(0)}4`;
    case VACUUM_MODULE_TYPE:
      return VACUUM_MODULE_SLOT;
    default:
      return slotName;
  }
}

/** Labels the labware inside a stacker. */
export function getStackerLocationName(slotName: string): string {
  return `STACKER ${slotName.charAt(0)}`;
}

/** Chooses between the singular and the plural of texts about a module's slots. */
export function getModuleOccupiedSlotCount(moduleType: ModuleType, robotType: RobotType): number {
  return moduleType === THERMOCYCLER_MODULE_TYPE && robotType === QM2_ROBOT_TYPE ? 4 : 1;
}

/** Which way a module faces that is drawn in a slot at this x. */
export function inferModuleOrientationFromX(x: number): 'left' | 'right' {
  return x === 0 ? 'left' : 'right';
}

// --- Kinds of labware location ---

const NON_DECK_LOCATIONS: readonly unknown[] = ['offDeck', 'systemLocation', 'wasteChuteLocation'];

type MaybeLocation = LabwareLocation | null | undefined;

export function isNonDeckLocation(location: MaybeLocation): location is NonDeckLocation {
  return NON_DECK_LOCATIONS.includes(location);
}

export function isSlotLocation(location: MaybeLocation): location is SlotLocation {
  return isRecord(location) && 'slotName' in location;
}

export function isAddressableAreaLocation(location: MaybeLocation): location is AddressableAreaLocation {
  return isRecord(location) && 'addressableAreaName' in location;
}

export function isModuleLocation(location: MaybeLocation): location is ModuleLocation {
  return isRecord(location) && 'moduleId' in location;
}

export function isOnLabwareLocation(location: MaybeLocation): location is OnLabwareLocation {
  return isRecord(location) && 'labwareId' in location;
}

function isRecord(location: MaybeLocation): location is Exclude<LabwareLocation, NonDeckLocation> {
  return typeof location === 'object' && location !== null;
}

// --- Load commands ---

export function getPipetteNamesByMount(
  commands: readonly RunTimeCommand[],
): Record<PipetteMount, string | null> {
  const loads = commands.filter(command => command.commandType === 'loadPipette');
  const getName = (mount: PipetteMount) =>
    loads.find(({ params }) => params.mount === mount)?.params.pipetteName ?? null;
  return { left: getName('left'), right: getName('right') };
}

export function getModuleModelsFromCommands(commands: readonly RunTimeCommand[]): ModuleModel[] {
  return getLoadModuleCommands(commands).map(({ params }) => params.model);
}

export function getModulesFromLoadCommands(commands: readonly RunTimeCommand[]): LoadedModule[] {
  return getLoadModuleCommands(commands).map(({ params, result }) => ({
    id: result?.moduleId ?? '',
    model: params.model,
    location: params.location,
    serialNumber: '',
  }));
}

/** By the name of all the slots that a module takes; of several commands for one place the first counts. */
export function getLoadModuleCommandsBySlot(
  commands: readonly RunTimeCommand[],
): Record<string, LoadModuleCommand> {
  const commandsBySlot: Record<string, LoadModuleCommand> = {};
  for (const command of getLoadModuleCommands(commands)) {
    const { model, location } = command.params;
    if (isSlotLocation(location)) {
      commandsBySlot[getModuleSlotName(getModuleType(model), location.slotName)] ??= command;
    }
  }
  return commandsBySlot;
}

/** Those of modules that the application knows. */
function getLoadModuleCommands(commands: readonly RunTimeCommand[]): LoadModuleCommand[] {
  return commands
    .filter(command => command.commandType === 'loadModule')
    .filter(({ params }) => MODULE_MODELS.includes(params.model));
}

/** Those of modules that only a newer version of the application knows. */
export function getUnknownModuleModels(commands: readonly RunTimeCommand[]): string[] {
  const models = commands
    .filter(command => command.commandType === 'loadModule')
    .map(({ params }) => params.model);
  return [...new Set(models)].filter(model => !MODULE_MODELS.includes(model));
}

/** Newer versions and newer robots may use modules that this one can't show. The rest of the protocol it can. */
export function dropUnknownModules<Analysis extends ProtocolAnalysis>(analysis: Analysis): Analysis {
  // There are none until it is finished.
  const { modules = [] } = analysis as Partial<Analysis>;
  const known = modules.filter(({ model }) => MODULE_MODELS.includes(model));
  return known.length === modules.length ? analysis : { ...analysis, modules: known };
}
