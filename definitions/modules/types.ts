import type { ModuleModel, ModuleType } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';

/** A device that stands in a slot and carries labware. Lengths are millimetres; shared and never changed. */
export interface ModuleDefinition {
  $qmSharedSchema: 'module/schemas/3';
  moduleType: ModuleType;
  model: ModuleModel;
  /** Where labware sits, relative to the module's slot; put it through the slot transform before use. */
  labwareOffset: Point;
  features: { screwAnchoredAsParent?: { screwCenter: Point } };
  dimensions: ModuleDimensions;
  extents: { total: { backLeftBottom: Point; frontRightTop: Point } };
  /** Where the drawn module begins, relative to its slot. */
  cornerOffsetFromSlot: Point;
  calibrationPoint: Point;
  config?: ModuleLimits;
  gripperOffsets?: { default: { pickUpOffset: Point; dropOffset: Point } };
  displayName: string;
  quirks: string[];
  /** By deck id and slot id; where one is missing nothing is transformed. */
  slotTransforms: Record<string, Record<string, SlotTransform>>;
  /** The side of the deck on which a slot lies, by slot id. */
  orientation: Record<string, 'left' | 'center' | 'right'>;
  /** Other models that satisfy a protocol which asks for this one. */
  compatibleWith: ModuleModel[];
  incompatibleWithDecks: string[];
  uniqueModuleData?: Record<string, unknown>;
}

export interface ModuleDimensions {
  bareOverallHeight: number;
  /** How far the module reaches above the bottom of its labware. */
  overLabwareHeight: number;
  lidHeight?: number;
  /** The outline drawn on the deck. */
  xDimension: number;
  yDimension: number;
  /** The part that sits in the slot; without it, the outline counts. */
  footprintXDimension?: number;
  footprintYDimension?: number;
  labwareInterfaceXDimension?: number;
  labwareInterfaceYDimension?: number;
  maxStackerFillHeight?: number;
  maxStackerRetrievableHeight?: number;
}

/** The module's own limits; what users may enter is narrower, see the constants. */
export interface ModuleLimits {
  minPlateTemperature?: number;
  maxPlateTemperature?: number;
  minShakeSpeed?: number;
  maxShakeSpeed?: number;
  maxEngageHeight?: number;
  minTemperature?: number;
  maxTemperature?: number;
  minBlockTemperature?: number;
  maxBlockTemperature?: number;
  minLidTemperature?: number;
  maxLidTemperature?: number;
  minBlockVolume?: number;
  maxBlockVolume?: number;
}

export interface SlotTransform {
  labwareOffset?: Matrix4;
  cornerOffsetFromSlot?: Matrix4;
}

/** Four rows, applied to the column (x, y, z, 1): the last column moves, the rest turns or mirrors. */
export type Matrix4 = [MatrixRow, MatrixRow, MatrixRow, MatrixRow];
export type MatrixRow = [number, number, number, number];
