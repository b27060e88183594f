import type {
  ContainedSpace,
  LabwareBrand,
  LabwareDimensions,
  LabwareDisplayCategory,
  LabwareFeatures,
  LabwareFormat,
  LabwareQuirk,
  LabwareRole,
  LabwareVolumeUnits,
  WellBottomShape,
  WellSection,
} from '#definitions/labware/types.ts';

/** A built-in labware: version 1 in full, every later version as what it changes in the one before. */
export interface LabwareRecipe {
  loadName: string;
  versions: readonly [LabwareDescription, ...Changes<LabwareDescription>[]];
}

/** A labware of the newest format. */
export interface LabwareRecipe3 extends CommonDescription {
  extents: { backLeftBottom: Triple; frontRightTop: Triple };
  features: LabwareFeatures;
  gripHeightFromLabwareOrigin?: number;
}

/**
 * Members to set, at any depth. Objects are merged member by member, lists are replaced whole, and
 * `undefined` takes a member away.
 */
export type Changes<T> = T extends readonly unknown[]
  ? T
  : T extends object
    ? { [K in keyof T]?: Changes<T[K]> }
    : T;

export type Triple = readonly [x: number, y: number, z: number];

/** A bare number is an offset in z alone. */
export type Offset = number | Triple;

/** A version of a labware. An optional member that is left out stays out of the definition. */
export interface LabwareDescription extends CommonDescription {
  dimensions: Triple;
  /** Zero when left out. */
  cornerOffsetFromSlot?: Triple;
  gripHeightFromLabwareBottom?: number;
  containedSpace?: Omit<ContainedSpace, 'origin' | 'dimensions'> & { origin: Triple; dimensions: Triple };
}

export interface CommonDescription {
  displayName: string;
  displayCategory: LabwareDisplayCategory;
  /** "µL" when left out. */
  displayVolumeUnits?: LabwareVolumeUnits;
  brand: LabwareBrand;

  format: LabwareFormat;
  quirks?: LabwareQuirk[];
  /** False when left out, and so is `isMagneticModuleCompatible`. */
  isTiprack?: boolean;
  isMagneticModuleCompatible?: boolean;
  tipLength?: number;
  tipOverlap?: number;
  magneticModuleEngageHeight?: number;
  isDeckSlotCompatible?: boolean;
  isMovableAdapter?: boolean;

  /** The wells, when they form one regular grid. */
  grid?: WellGrid;
  /** The wells, when they form several grids, such as two sizes of tubes. The keys are names for changes. */
  grids?: Record<string, WellGrid>;
  /** One group of all wells, without any further details, when left out. */
  groups?: WellGroup[];

  allowedRoles?: LabwareRole[];
  stackLimit?: number;
  compatibleParentLabware?: string[];
  stackingOffsetWithLabware?: Record<string, Offset>;
  stackingOffsetWithModule?: Record<string, Offset>;
  gripForce?: number;
  gripperOffsets?: Record<string, { pickUpOffset: Offset; dropOffset: Offset }>;
  /** Sections of each inner shape from the top of the well to its bottom. */
  innerLabwareGeometry?: Record<string, WellSection[]>;
}

/** Where the wells of a grid stand. */
export interface GridPlaces {
  /** Names of the first and the last well, such as "A1:H12", or the name of a single well. */
  names: string;
  /** x of the first column, or of each column where no pitch holds for all. */
  x: number | readonly number[];
  /** y of the first row, which is the back one, or of each row. */
  y: number | readonly number[];
  /** Distance from column to column. */
  columnPitch?: number;
  /** Distance from row to row. */
  rowPitch?: number;
}

/** Wells that differ in nothing but their place. */
export type WellGrid = GridPlaces & {
  z: number;
  depth: number;
  totalLiquidVolume: number;
  geometryDefinitionId?: string;
  /** The definition lists each column from its front row to its back row. */
  listedFromFront?: boolean;
} & (
    | { diameter: number; xDimension?: undefined; yDimension?: undefined }
    | ({ diameter?: undefined } & Pick<LabwareDimensions, 'xDimension' | 'yDimension'>)
  );

export interface WellGroup {
  /** Blocks of well names such as "A1:C2"; all wells when left out. */
  wells?: string[];
  displayName?: string;
  displayCategory?: LabwareDisplayCategory;
  wellBottomShape?: WellBottomShape;
  brand?: LabwareBrand;
}
