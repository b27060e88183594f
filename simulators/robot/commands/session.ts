import type { NozzleLayout, StackerState } from '#contract/robot-api/runs.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import type { LoadedLabware, LoadedModule, LoadedPipette } from '#definitions/protocol/types.ts';

/** What one run has on the robot: its commands load it, move it and ask for it by id. */
export interface Session {
  pipettes: LoadedPipette[];
  labware: LoadedLabware[];
  modules: LoadedModule[];
  /** By URI. */
  definitions: Map<string, LabwareDefinition>;
  /** Pipettes that hold tips, by id. */
  tips: Set<string>;
  /** Places in racks from which tips were taken: "<labware> <well>". */
  emptyTipWells: Set<string>;
  /** By the pipette's id. */
  nozzles: Map<string, NozzleLayout>;
  /** By the module's id. */
  stackers: Map<string, StackerState>;
  /** By id: what goes on beside the commands. */
  tasks: Map<string, Promise<void>>;
  /** Where the mount that moved last stands. */
  position: Point;
}

export const HOME_POSITION: Point = { x: 400, y: 390, z: 218 };

export function createSession(): Session {
  return {
    pipettes: [],
    labware: [],
    modules: [],
    definitions: new Map(),
    tips: new Set(),
    emptyTipWells: new Set(),
    nozzles: new Map(),
    stackers: new Map(),
    tasks: new Map(),
    position: HOME_POSITION,
  };
}

export function addDefinition(session: Session, definition: LabwareDefinition): string {
  const uri = getLabwareDefURI(definition);
  session.definitions.set(uri, definition);
  return uri;
}
