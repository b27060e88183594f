import type { PositionReference } from '#definitions/labware/well-origins.ts';
import type { NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';

/*
 * What a step that moves liquid is told. Volumes are in µL, flow rates in µL/s, offsets in millimetres and speeds
 * in mm/s.
 */

/** Blowout locations beside the ids of trash bins and waste chutes. */
export const SOURCE_WELL = 'source_well';
export const DEST_WELL = 'dest_well';

export const TIP_TRACKING_AUTOMATIC = 'automatic';
export const TIP_TRACKING_MANUAL = 'manual';
export type TipTracking = typeof TIP_TRACKING_AUTOMATIC | typeof TIP_TRACKING_MANUAL;

/** How far above a well the tip starts its way down and ends its way up, unless told otherwise. */
export const DEFAULT_SUBMERGE_RETRACT_OFFSET_MM = 2;

export type ChangeTipPolicy = 'never' | 'once' | 'always' | 'perSource' | 'perDest';

export interface StepDelay {
  seconds: number;
}

export interface StepMix {
  volume: number;
  times: number;
}

export interface CompoundStepArgsBase {
  /** Names the step's liquid class in the protocol. */
  stepNumber: number;
  pipette: string;
  /** For each pair of wells, each source well or each destination well. */
  volume: number;
  /** Null for none. */
  liquidClass: string | null;

  sourceLabware: string;
  /** Labware, a trash bin or a waste chute. */
  destLabware: string;

  /** URI of the tip rack. */
  tipRack: string;
  changeTip: ChangeTipPolicy;
  /** A trash bin, a waste chute, or the tip rack's URI for tips that go back. */
  dropTipLocation: string;
  nozzles: NozzleLayout;
  primaryNozzle: string;
  tipTracking: TipTracking;
  /** For chosen tips: their rack, and the wells of each pick-up. */
  tiprackSelected: string | null;
  tipsSelected: string[][];

  aspirateFlowRateUlSec: number;
  dispenseFlowRateUlSec: number;
  aspirateDelay: StepDelay | null;
  dispenseDelay: StepDelay | null;

  aspirateXOffset: number;
  aspirateYOffset: number;
  aspirateZOffset: number;
  aspiratePositionReference: PositionReference;
  /** The way into the source. */
  aspirateSubmergeSpeed: number | null;
  aspirateSubmergeXOffset: number;
  aspirateSubmergeYOffset: number;
  aspirateSubmergeZOffset: number;
  aspirateSubmergePositionReference: PositionReference;
  aspirateSubmergeDelay: StepDelay | null;
  /** The way out of it. */
  aspirateRetractSpeed: number | null;
  aspirateRetractXOffset: number;
  aspirateRetractYOffset: number;
  aspirateRetractZOffset: number;
  aspirateRetractPositionReference: PositionReference;
  aspirateRetractDelay: StepDelay | null;

  dispenseXOffset: number;
  dispenseYOffset: number;
  dispenseZOffset: number;
  dispensePositionReference: PositionReference;
  dispenseSubmergeSpeed: number | null;
  dispenseSubmergeXOffset: number;
  dispenseSubmergeYOffset: number;
  dispenseSubmergeZOffset: number;
  dispenseSubmergePositionReference: PositionReference;
  dispenseSubmergeDelay: StepDelay | null;
  dispenseRetractSpeed: number | null;
  dispenseRetractXOffset: number;
  dispenseRetractYOffset: number;
  dispenseRetractZOffset: number;
  dispenseRetractPositionReference: PositionReference;
  dispenseRetractDelay: StepDelay | null;

  aspirateAirGapVolume: number | null;
  dispenseAirGapVolume: number | null;
  /** Of the last dispense of a tip load. */
  pushOut: number | null;

  touchTipAfterAspirate: boolean;
  touchTipAfterAspirateOffsetMmFromTop: number;
  touchTipAfterAspirateMmFromEdge: number | null;
  touchTipAfterAspirateSpeed: number | null;
  touchTipAfterDispense: boolean;
  touchTipAfterDispenseOffsetMmFromTop: number;
  touchTipAfterDispenseMmFromEdge: number | null;
  touchTipAfterDispenseSpeed: number | null;

  /** `SOURCE_WELL`, `DEST_WELL`, a trash bin, a waste chute, or null for no blowout. */
  blowoutLocation: string | null;
  blowoutFlowRateUlSec: number;
  blowoutOffsetFromTopMm: number | null;
  blowoutXPosition: number | null;
  blowoutYPosition: number | null;
  blowoutPositionReference: PositionReference | null;

  preWetTip: boolean;
}

/** Each source well into the destination well at the same place in its list. */
export interface TransferArgs extends CompoundStepArgsBase {
  commandCreatorFnName: 'transfer';
  sourceWells: string[];
  /** Null for a trash bin or a waste chute. */
  destWells: string[] | null;
  mixBeforeAspirate: StepMix | null;
  mixInDestination: StepMix | null;
}

/** Several source wells into one destination well. */
export interface ConsolidateArgs extends CompoundStepArgsBase {
  commandCreatorFnName: 'consolidate';
  sourceWells: string[];
  /** Null for a trash bin or a waste chute. */
  destWell: string | null;
  mixFirstAspirate: StepMix | null;
  mixInDestination: StepMix | null;
}

/** One source well into several destination wells. */
export interface DistributeArgs extends CompoundStepArgsBase {
  commandCreatorFnName: 'distribute';
  sourceWell: string;
  destWells: string[];
  mixBeforeAspirate: StepMix | null;
  /** Aspirated with each tip load and given back to the source at once. */
  conditioningVolume: number | null;
  /** Aspirated with each tip load and kept for the blowout. */
  disposalVolume: number | null;
}

export type CompoundStepArgs = TransferArgs | ConsolidateArgs | DistributeArgs;
