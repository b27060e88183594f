import type { Point } from '#definitions/geometry/point.ts';

/**
 * A labware definition of one of the two current formats, told apart by `schemaVersion`.
 * Definitions are shared and never changed; writers keep members they don't know.
 */
export type LabwareDefinition = LabwareDefinition2 | LabwareDefinition3;

export type LabwareDisplayCategory =
  | 'tipRack'
  | 'tubeRack'
  | 'reservoir'
  | 'trash'
  | 'wellPlate'
  | 'aluminumBlock'
  | 'adapter'
  | 'other'
  | 'lid'
  | 'system';

/** The first is written with the micro sign, not with the Greek letter. */
export type LabwareVolumeUnits = 'µL' | 'mL' | 'L';

export type LabwareFormat = '96Standard' | '384Standard' | 'trough' | 'irregular' | 'trash';

export type LabwareRole = 'labware' | 'adapter' | 'fixture' | 'maintenance' | 'lid' | 'system';

export type WellBottomShape = 'flat' | 'u' | 'v';

/** The quirks of the built-in definitions; custom labware may carry any other text. */
export type LabwareQuirk =
  | 'centerMultichannelOnWells'
  | 'touchTipDisabled'
  | 'gripperIncompatible'
  | 'filterPlate'
  | 'noLabwarePositionCheck'
  | 'stackingMaxFive'
  | 'offsetPipetteFor96GridSubwells'
  | 'offsetPipetteFor12GridSubwells'
  | 'providesStackingDefault'
  | 'vacuumSpacer'
  | 'vacuumSpacerSeat'
  | 'vacuumModuleDock'
  | 'fixedTrash'
  | 'tiprackAdapterFor96Channel'
  | 'stackingOnly'
  | 'disableGeometryBasedGripCheck';

export interface LabwareMetadata {
  displayName: string;
  displayCategory: LabwareDisplayCategory;
  displayVolumeUnits: LabwareVolumeUnits;
  tags?: string[];
}

export interface LabwareBrand {
  brand: string;
  brandId?: string[];
  links?: string[];
}

export interface LabwareDimensions {
  xDimension: number;
  yDimension: number;
  zDimension: number;
}

export interface LabwareParameters {
  format: LabwareFormat;
  quirks?: (LabwareQuirk | (string & {}))[];
  isTiprack: boolean;
  tipLength?: number;
  tipOverlap?: number;
  loadName: string;
  isMagneticModuleCompatible: boolean;
  /** Absent means true. */
  isDeckSlotCompatible?: boolean;
  /** Absent means false. */
  isMovableAdapter?: boolean;
  magneticModuleEngageHeight?: number;
}

interface LabwareWellCommon {
  depth: number;
  totalLiquidVolume: number;
  /** Centre of the well's bottom in the labware's own frame. */
  x: number;
  y: number;
  z: number;
  /** Key of the well's inner shape in `innerLabwareGeometry`. */
  geometryDefinitionId?: string | null;
}

export interface CircularWell extends LabwareWellCommon {
  shape: 'circular';
  diameter: number;
}

export interface RectangularWell extends LabwareWellCommon {
  shape: 'rectangular';
  xDimension: number;
  yDimension: number;
}

export type LabwareWell = CircularWell | RectangularWell;

export interface LabwareWellGroupMetadata {
  displayName?: string;
  displayCategory?: LabwareDisplayCategory;
  wellBottomShape?: WellBottomShape;
}

/** Wells that are described together; groups only feed the display. */
export interface LabwareWellGroup {
  wells: string[];
  metadata: LabwareWellGroupMetadata;
  /** What the group holds, such as the tubes of a rack. */
  brand?: LabwareBrand;
}

interface WellSectionCommon {
  /** Both heights are measured from the well's bottom. */
  topHeight: number;
  bottomHeight: number;
  /** How many copies of the shape stand side by side along x. */
  xCount?: number;
  yCount?: number;
}

export interface ConicalSection extends WellSectionCommon {
  shape: 'conical';
  topDiameter: number;
  bottomDiameter: number;
}

export interface CuboidalSection extends WellSectionCommon {
  shape: 'cuboidal';
  topXDimension: number;
  topYDimension: number;
  bottomXDimension: number;
  bottomYDimension: number;
}

/** A pyramid and a cone, or a box with rounded corners: one face is a circle, the other a rectangle. */
export interface CircleToRectangleSection extends WellSectionCommon {
  shape: 'squaredcone' | 'roundedcuboid';
  bottomCrossSection: 'circular' | 'rectangular';
  circleDiameter: number;
  rectangleXDimension: number;
  rectangleYDimension: number;
}

export interface SphericalSection extends WellSectionCommon {
  shape: 'spherical';
  radiusOfCurvature: number;
}

export type WellSection = ConicalSection | CuboidalSection | CircleToRectangleSection | SphericalSection;

/** Sections from the top of the well to its bottom. */
export interface InnerWellGeometry {
  sections: WellSection[];
}

/** Liquid volume at given heights, from the top to the bottom. */
export interface UserDefinedVolumes {
  heightToVolumeMap: { height: number; volume: number }[];
}

export interface PickUpAndDropOffsets {
  pickUpOffset: Point;
  dropOffset: Point;
}

/**
 * Extra offsets for the gripper. `lidOffsets` and `lidDisposalOffsets` apply to this labware itself;
 * `default` and every other member, named after a deck slot, to labware stacked on top of it.
 */
export type GripperOffsets = Record<string, PickUpAndDropOffsets>;

export interface ContainedSpace {
  shape: 'rectangular';
  origin: Point;
  dimensions: LabwareDimensions;
}

interface LabwareDefinitionCommon {
  version: number;
  namespace: string;
  metadata: LabwareMetadata;
  brand: LabwareBrand;
  parameters: LabwareParameters;
  /** Well names, column by column from the left, each column from the back row to the front row. */
  ordering: string[][];
  wells: Record<string, LabwareWell>;
  groups: LabwareWellGroup[];
  /** Absent means the ordinary labware role. */
  allowedRoles?: LabwareRole[];
  /** By load name of the labware below: how far this labware sinks into it. */
  stackingOffsetWithLabware?: Record<string, Point>;
  /** By module model. */
  stackingOffsetWithModule?: Record<string, Point>;
  gripperOffsets?: GripperOffsets;
  gripForce?: number;
  /** Absent means 1. */
  stackLimit?: number;
  /** Load names of the labware on which this one may be loaded. */
  compatibleParentLabware?: string[];
  innerLabwareGeometry?: Record<string, InnerWellGeometry | UserDefinedVolumes> | null;
}

/** The frame's origin is the left-front-bottom corner of the labware's bounding box. */
export interface LabwareDefinition2 extends LabwareDefinitionCommon {
  schemaVersion: 2;
  cornerOffsetFromSlot: Point;
  dimensions: LabwareDimensions;
  gripHeightFromLabwareBottom?: number;
  /** The space inside the labware that can hold other labware. */
  containedSpace?: ContainedSpace;
}

export interface Point2D {
  x: number;
  y: number;
}

/** A rectangle at one height. */
export interface SlotFootprint {
  z: number;
  backLeft: Point2D;
  frontRight: Point2D;
}

export interface LabwareFeatures {
  /** How the labware rests in a slot or on a module. */
  slotFootprintAsChild?: SlotFootprint;
  /** The slot that the labware offers to labware placed on it. */
  slotFootprintAsParent?: SlotFootprint;
  flatSupportThermalCouplingAsChild?: { wellExteriorBottomZ: number };
  heaterShakerUniversalFlatAdapter?: {
    flatSupportThermalCouplingZ: number;
    deckLeft: { wallX: number; screwCenter: Point };
    deckRight: { wallX: number; screwCenter: Point };
  };
  quillmarkZevoTipRackLidAsParent?: { matingZ: number };
  quillmarkZevoTipRackLidAsChild?: { matingZ: number };
}

/** The frame's origin is chosen by the definition; everything in front of it has a negative y. */
export interface LabwareDefinition3 extends LabwareDefinitionCommon {
  schemaVersion: 3;
  $qmSharedSchema?: string;
  extents: { total: { backLeftBottom: Point; frontRightTop: Point } };
  features: LabwareFeatures;
  gripHeightFromLabwareOrigin?: number;
}

/** The oldest format: a named table of wells, kept for reference and used nowhere. */
export interface LabwareDefinition1 {
  metadata: {
    name: string;
    format: '96-standard' | '384-standard' | 'trough' | 'irregular';
    displayCategory?: 'well-plate' | 'tube-rack' | 'tiprack' | 'trough' | 'trash';
    isTiprack?: boolean;
    tipVolume?: number;
    isValidSource?: boolean;
    deprecated?: boolean;
  };
  ordering: string[][];
  wells: Record<string, LabwareWell1>;
}

export interface LabwareWell1 {
  x: number;
  y: number;
  z: number;
  /** Missing only in the single well of "point". */
  depth?: number;
  height: number;
  length: number;
  width: number;
  diameter?: number;
  'total-liquid-volume'?: number;
}
