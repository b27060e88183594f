/*
 * Works out from a protocol's analysis which instruments are missing, where its modules stand and
 * what they carry, and which wells hold a liquid. `fillAnalysisLoadedEntities` adds the lists of
 * pipettes, labware and modules that the functions further down take as given, so an analysis
 * without them has to pass through it first. The module functions join two sources: the modules
 * come from the analysis, their places and labware from the load commands.
 */
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { QM2_THERMOCYCLER_SLOT } from '#definitions/constants.ts';
import { getPositionFromSlotId } from '#definitions/deck/lookups.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import {
  getModuleDefinition,
  getModulesFromLoadCommands,
  isModuleLocation,
} from '#definitions/modules/helpers.ts';
import type { ModuleDefinition } from '#definitions/modules/types.ts';
import { isNeededPipette } from '#definitions/pipettes/names.ts';
import type { LiquidVolumesByLiquid } from '#definitions/protocol/liquids.ts';
import {
  getLabwareFromLoadCommands,
  getPipettesFromLoadCommands,
} from '#definitions/protocol/load-commands.ts';
import type { ProtocolAnalysis, RunTimeCommand, SlotLocation } from '#definitions/protocol/types.ts';
import { createLogger } from './logger.ts';

const log = createLogger('analysis');

/** Reads from the load commands what an analysis doesn't list by itself. */
export function fillAnalysisLoadedEntities<Analysis extends ProtocolAnalysis>(
  analysis: Analysis | null,
): Analysis | null {
  if (analysis === null) return null;
  // The cast admits that lists may be missing, which the type denies. An empty list counts as
  // present and is kept; missing commands are read as none, but not added to the result.
  const { pipettes, labware, modules, commands = [] } = analysis as Partial<ProtocolAnalysis>;
  return {
    ...analysis,
    pipettes: pipettes ?? getPipettesFromLoadCommands(commands),
    labware: labware ?? getLabwareFromLoadCommands(commands),
    modules: modules ?? getModulesFromLoadCommands(commands),
  };
}

// --- Instruments ---

export function commandsRequireGripper(commands: readonly RunTimeCommand[]): boolean {
  return commands.some(
    command => command.commandType === 'moveLabware' && command.params.strategy === 'usingGripper',
  );
}

/**
 * Without an analysis no gripper is required.
 */
export function analysisRequiresGripper(analysis: Pick<ProtocolAnalysis, 'commands'> | null): boolean {
  return analysis !== null && commandsRequireGripper(analysis.commands);
}

/** How many of the instruments that a protocol needs aren't there in a calibrated state. */
export function countUncalibratedInstruments(
  analysis: Pick<ProtocolAnalysis, 'commands' | 'pipettes'>,
  instruments: readonly Instrument[],
): number {
  // `!= null` rules out undefined as well, so an instrument that was never calibrated counts like
  // one that isn't attached.
  const calibrated = instruments.filter(
    instrument => instrument.ok && instrument.data.calibratedOffset?.last_modified != null,
  );
  // The mount has to fit, too: the right pipette on the wrong side is still missing.
  const isPipetteReady = ({ mount, pipetteName }: (typeof analysis.pipettes)[number]) =>
    calibrated.some(
      instrument => instrument.mount === mount && isNeededPipette(instrument.instrumentName, pipetteName),
    );
  const isGripperMissing =
    analysisRequiresGripper(analysis) &&
    !calibrated.some(instrument => instrument.instrumentType === 'gripper');
  // With one of two pipettes ready and a needed gripper absent this gives 1 + 1 = 2. The gripper
  // adds one at most, however many moves use it.
  return analysis.pipettes.filter(pipette => !isPipetteReady(pipette)).length + Number(isGripperMissing);
}

interface CalibratedPipette {
  data: { calibratedOffset?: { last_modified?: string | null } | null };
}

export function getFirstCalibratedPipette<Pipette extends CalibratedPipette>({
  left,
  right,
}: Record<'left' | 'right', Pipette | null>): Pipette | null {
  // Left comes first and wins where both are calibrated; an empty mount is passed over.
  return [left, right].find(pipette => pipette?.data.calibratedOffset?.last_modified) ?? null;
}

// --- Places at the beginning of a protocol ---

export function getModuleInitialLocation(
  moduleId: string,
  commands: readonly RunTimeCommand[],
): { location: SlotLocation; protocolLoadOrder: number } {
  const modules = getModulesFromLoadCommands(commands);
  // The index is the order of loading. An id that no load command has brought in makes this
  // function throw, and `getProtocolModulesInfo` with it.
  const protocolLoadOrder = modules.findIndex(module => module.id === moduleId);
  if (protocolLoadOrder === -1) {
    throw new Error('expected to be able to find module location, but could not');
  }
  return { location: modules[protocolLoadOrder]!.location, protocolLoadOrder };
}

/** A module of a protocol, with what it carries at the beginning, as deck pictures need it. */
export interface ProtocolModuleInfo {
  moduleId: string;
  /** Where its slot begins on the deck. */
  x: number;
  y: number;
  z: number;
  slotName: string;
  moduleDef: ModuleDefinition;
  /**
   * This and the two fields below are null where nothing is loaded onto the module.
   */
  nestedLabwareId: string | null;
  nestedLabwareDef: LabwareDefinition | null;
  nestedLabwareDisplayName: string | null;
  /** Its place among the protocol's modules, counted from 0. */
  protocolLoadOrder: number;
}

export function getProtocolModulesInfo(
  { commands, modules }: Pick<ProtocolAnalysis, 'commands' | 'modules'>,
  deck: DeckDefinition,
): ProtocolModuleInfo[] {
  // `flatMap` lets a module drop out by way of an empty list, so the result can be shorter than
  // `modules`.
  return modules.flatMap(({ id, model }) => {
    const { location, protocolLoadOrder } = getModuleInitialLocation(id, commands);
    // The thermocycler's slot has a name of its own, which is replaced by slot 7 both for the
    // lookup and in the result.
    const slotName = location.slotName === QM2_THERMOCYCLER_SLOT ? '7' : location.slotName;
    const position = getPositionFromSlotId(slotName, deck);
    if (position === null) {
      log.warn(`Slot ${slotName} of module ${id} has no position on the deck`);
      return [];
    }
    const [x, y, z] = position;
    const moduleDef = getModuleDefinition(model);
    return { moduleId: id, x, y, z, slotName, moduleDef, ...getLabwareOn(id, commands), protocolLoadOrder };
  });
}

function getLabwareOn(moduleId: string, commands: readonly RunTimeCommand[]) {
  const loads = commands.filter(command => command.commandType === 'loadLabware');
  // The first labware loaded onto the module counts. Later moves are left out, as this is the
  // state at the beginning.
  const nested = loads.find(
    ({ params: { location } }) => isModuleLocation(location) && location.moduleId === moduleId,
  );
  // A load command without a result still gives a display name if its parameters have one, but
  // neither id nor definition.
  const nestedLabwareDef = nested?.result?.definition ?? null;
  return {
    nestedLabwareId: nested?.result?.labwareId ?? null,
    nestedLabwareDef,
    nestedLabwareDisplayName: nested?.params.displayName ?? nestedLabwareDef?.metadata.displayName ?? null,
  };
}

// --- Liquids ---

type WellGroup = Record<string, null>;

/** The wells of one labware that hold a liquid, or those of each of several liquids. */
export function getWellsWithLiquid(volumes: LiquidVolumesByLiquid, liquidId: string): WellGroup;
export function getWellsWithLiquid(volumes: LiquidVolumesByLiquid, liquidIds: readonly string[]): WellGroup[];
export function getWellsWithLiquid(
  volumes: LiquidVolumesByLiquid,
  liquidIds: string | readonly string[],
): WellGroup | WellGroup[] {
  // Asks for the string because `Array.isArray` doesn't narrow a readonly array. The groups keep
  // the order of the ids.
  if (typeof liquidIds !== 'string') return liquidIds.map(liquidId => getWellsWithLiquid(volumes, liquidId));
  // A liquid that isn't in `volumes` gives an empty group.
  const wells = (volumes[liquidIds] ?? []).flatMap(({ volumeByWell }) => Object.keys(volumeByWell));
  // A well named by several entries becomes one key: A1 and B1 in one, A1 in the next give `{ A1:
  // null, B1: null }`.
  return Object.fromEntries(wells.map(wellName => [wellName, null]));
}
