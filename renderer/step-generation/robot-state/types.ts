import type { ModuleModel, ModuleType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import type { LabwareLocation, PipetteMount } from '#definitions/protocol/types.ts';
import type { RuntimeParameters } from '../core/run-time-parameters.ts';
import type { CommandCreatorWarning } from '../core/warnings.ts';
import type { ModuleState } from './module-state.ts';

/*
 * The simulated deck. All of it is plain data, since it travels to other windows, and is never changed: a
 * later state shares with an earlier one whatever has stayed the same. The order of a record's keys counts:
 * it decides, for example, which of two trash bins is the first.
 */

// --- What stays the same for a whole protocol ---

export interface InvariantContext {
  /** Labware whose definition has a newer format than steps know is in no entity, only in the state. */
  labwareEntities: Record<string, LabwareEntity>;
  pipetteEntities: Record<string, PipetteEntity>;
  moduleEntities: Record<string, ModuleEntity>;
  liquidEntities: Record<string, LiquidEntity>;
  trashBinEntities: Record<string, FixtureEntity>;
  wasteChuteEntities: Record<string, FixtureEntity>;
  stagingAreaEntities: Record<string, StagingAreaEntity>;
  gripperEntities: Record<string, { id: string }>;
  runtimeParameters: RuntimeParameters;
  config: {
    /** Allows pipettes beside modules where they might collide. */
    QM_SW_DISABLE_MODULE_RESTRICTIONS: boolean;
  };
}

export interface LabwareEntity {
  id: string;
  labwareDefURI: string;
  def: LabwareDefinition;
  /** What the labware is called in a Python protocol. */
  pythonName: string;
  nickName?: string;
}

export interface PipetteEntity {
  id: string;
  name: string;
  spec: PipetteV2Specs;
  /** In the order of `tiprackLabwareDef`. */
  tiprackDefURI: string[];
  tiprackLabwareDef: LabwareDefinition[];
  pythonName: string;
}

export interface ModuleEntity {
  id: string;
  type: ModuleType;
  model: ModuleModel;
  pythonName: string;
}

export interface LiquidEntity {
  displayName: string;
  description: string | null;
  displayColor: string;
  liquidGroupId: string;
  pythonName: string;
}

/** A trash bin or a waste chute. */
export interface FixtureEntity {
  id: string;
  /** A cutout, such as "cutoutA3". */
  location: string;
  pythonName: string;
}

export interface StagingAreaEntity {
  id: string;
  /** The cutout of column 3 that carries the slot. */
  location: string;
}

// --- What changes from command to command ---

export interface RobotState {
  labware: Record<string, LabwareState>;
  modules: Record<string, ModulePlacement>;
  pipettes: Record<string, PipetteState>;
  tipState: TipState;
  liquidState: LiquidState;
}

export interface LabwareState {
  /**
   * The labware's own id, then all that it rests on from top to bottom, last a slot, another area of the deck or
   * a place beside it. In a stacker's hopper the order is upward: first what rests on the labware.
   */
  stack: string[];
  /** What the labware rests on, once it has been moved. */
  stackedOnNode?: LabwareLocation;
}

export interface ModulePlacement {
  /** That of a stacker lies in column 4. */
  slot: string;
  moduleState: ModuleState;
}

export interface PipetteState {
  mount: PipetteMount;
  /** Absent while all nozzles are in use. */
  nozzles?: NozzleLayout;
  /** The nozzle that goes to the wells that commands name. */
  primaryNozzle?: string;
  /** Where a part of a column begins whose primary nozzle is its front one. */
  backLeftNozzle?: string;
  /** The labware, trash bin or waste chute where the pipette last worked. */
  entityId?: string;
  wellName?: string;
  /** The rack and the well from which the present tips came. */
  tiprackId?: string;
  tipWell?: string;
}

export interface TipState {
  pipettes: Record<string, PipetteTipState>;
  /** By rack and well. */
  tipracks: Record<string, Record<string, TipWellState>>;
}

export interface PipetteTipState {
  hasTip: boolean;
  /** The id of the rack, despite its name. */
  tiprackURI: string | null;
}

/** A fresh tip, none, or a used one that was put back. */
export type TipWellState = 'CLEAN' | 'EMPTY' | 'DIRTY';

export interface LiquidState {
  /** By pipette and channel, "0" being the first. */
  pipettes: Record<string, Record<string, LiquidContents>>;
  /** By labware and well. */
  labware: Record<string, Record<string, LiquidContents>>;
  /** All that has been thrown away there. */
  trashBins: Record<string, LiquidContents>;
  wasteChute: Record<string, LiquidContents>;
}

/** In µL, by liquid. A liquid that has been used up stays, with a volume of 0. */
export type LiquidContents = Record<string, { volume: number }>;

/** Stands among the liquids for air in a tip. */
export const AIR = '__air__';

/** What the simulation works on. */
export interface RobotStateAndWarnings {
  robotState: RobotState;
  warnings: CommandCreatorWarning[];
}
