import type { NozzleLayout } from '#contract/robot-api/runs.ts';
import type { RobotType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import type { PipetteNameSpecs } from '#definitions/pipettes/types.ts';
import type {
  CommandType,
  LabwareLocation,
  Liquid,
  LoadedLabware,
  LoadedModule,
  PipetteMount,
} from '#definitions/protocol/types.ts';
import { fail } from './command-failure.ts';
import type { FindLabware } from './labware-library.ts';

export interface LabwareState {
  id: string;
  /** Its own name or else that of its kind. */
  name: string;
  definition: LabwareDefinition;
  location: LabwareLocation;
  lidId?: string;
}

export interface PipetteState {
  id: string;
  specs: PipetteNameSpecs;
  mount: PipetteMount;
  /** Null without a tip. */
  tipVolume: number | null;
  /** What is in the tip. */
  volume: number;
  nozzles: NozzleLayout;
}

/** How the simulated robot stands after the commands so far. */
export interface RobotState {
  robotType: RobotType;
  findLabware: FindLabware;
  labware: Map<string, LabwareState>;
  modules: Map<string, LoadedModule>;
  /** Those whose lid or latch was opened. */
  openModules: Set<string>;
  shakingModules: Set<string>;
  /** Trash bin and waste chute, by the slot that they take up. */
  fixtures: Map<string, string>;
  pipettes: Map<string, PipetteState>;
  /** Where tips were taken: "<labware> <well>". */
  emptyTipPlaces: Set<string>;
  liquids: Liquid[];
  /** Every labware where it was loaded, in the order of loading. */
  loadedLabware: LoadedLabware[];
  /** Counts up, so that a protocol always gets the same ids. */
  newId(kind: string): string;
}

/** What commands do to the robot. A handler returns the command's result or fails. */
export type CommandHandlers = { [Type in CommandType]?: (params: never) => object };

export function createRobotState(robotType: RobotType, findLabware: FindLabware): RobotState {
  const counts = new Map<string, number>();
  return {
    robotType,
    findLabware,
    labware: new Map(),
    modules: new Map(),
    openModules: new Set(),
    shakingModules: new Set(),
    fixtures: new Map(),
    pipettes: new Map(),
    emptyTipPlaces: new Set(),
    liquids: [],
    loadedLabware: [],
    newId(kind) {
      const count = (counts.get(kind) ?? 0) + 1;
      counts.set(kind, count);
      return `${kind}-${count}`;
    },
  };
}

export function addLabware(
  state: RobotState,
  definition: LabwareDefinition,
  location: LabwareLocation,
  { labwareId: id = state.newId('labware'), displayName }: { labwareId?: string; displayName?: string } = {},
): string {
  state.labware.set(id, { id, name: displayName ?? definition.metadata.displayName, definition, location });
  state.loadedLabware.push({
    id,
    loadName: definition.parameters.loadName,
    definitionUri: getLabwareDefURI(definition),
    location,
    ...(displayName != null && { displayName }),
  });
  return id;
}

export function getLabware({ labware }: RobotState, id: string): LabwareState {
  return labware.get(id) ?? fail('LabwareNotLoaded', `No labware with the id ${id} is loaded`);
}

export function getModule({ modules }: RobotState, id: string): LoadedModule {
  return modules.get(id) ?? fail('ModuleNotLoaded', `No module with the id ${id} is loaded`);
}

export function getPipette({ pipettes }: RobotState, id: string): PipetteState {
  return pipettes.get(id) ?? fail('PipetteNotLoaded', `No pipette with the id ${id} is loaded`);
}
