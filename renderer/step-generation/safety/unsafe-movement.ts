import type { AddressableArea } from '#definitions/deck/types.ts';

/** Why a multi-channel pipette must not go somewhere. */
export type UnsafePipetteMovementReason =
  | { type: 'thermocyclerLidCollision' }
  | { type: 'outsidePipetteExtents' }
  | { type: 'adjacentAdressableAreaCollision'; addressableAreaCausingCollision: AddressableArea }
  | VacuumCollarCollision;

export interface VacuumCollarCollision {
  type: 'vacuumCollarCollision';
  channels: number;
  labwareName: string;
  slot: string;
  primaryNozzle: string;
  collarName: string;
  side: DeckSide;
  collarSlot: string;
  /** Nozzles with which the pipette could go there. */
  suggestion: string;
}

export type DeckSide = 'north' | 'south' | 'east' | 'west';

export interface PipetteMovementSafety {
  isSafe: boolean;
  reason?: UnsafePipetteMovementReason;
}
