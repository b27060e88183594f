/** The names by which protocols load pipettes and robots report them. */
export type PipetteName =
  | 'p10_single'
  | 'p10_multi'
  | 'p20_single_gen2'
  | 'p20_multi_gen2'
  | 'p50_single'
  | 'p50_multi'
  | 'p300_single'
  | 'p300_single_gen2'
  | 'p300_multi_gen2'
  | 'p300_multi'
  | 'p1000_single'
  | 'p1000_single_gen2'
  | 'p50_single_zevo'
  | 'p1000_single_zevo'
  | 'p1000_multi_zevo'
  | 'p1000_multi_em_zevo'
  | 'p50_multi_zevo'
  | 'p1000_96'
  | 'p200_96';

/** "GEN1" and "GEN2" pipettes fit the older robot, "ZEVO" pipettes the newer one. */
export type PipetteCategory = 'GEN1' | 'GEN2' | 'ZEVO';

export type PipetteChannels = 1 | 8 | 96;

/** The nominal largest volume in µL, as it begins pipette names and models. */
export type PipetteModelFolder = 'p10' | 'p20' | 'p50' | 'p200' | 'p300' | 'p1000';

export type PipetteChannelFolder = 'single_channel' | 'eight_channel' | 'ninety_six_channel';

/** Every pipette has "default"; the newer robot's 50 µL pipettes have a second one for small volumes. */
export type PipetteLiquidClass = 'default' | 'lowVolumeDefault';

/** Nominal volume of a tip in µL, after a "t". */
export type TipKey = 't10' | 't20' | 't50' | 't200' | 't300' | 't1000';

/** Flow rates are in µL/s; API levels are written as texts such as "2.14". */
export interface NamedFlowRate {
  value: number;
  min: number;
  max: number;
  valuesByApiLevel: Record<string, number>;
}

/** What a pipette's name alone implies. Volumes are in µL. */
export interface PipetteNameSpecs {
  name: PipetteName;
  displayName: string;
  displayCategory: PipetteCategory;
  minVolume: number;
  maxVolume: number;
  channels: PipetteChannels;
  defaultAspirateFlowRate: NamedFlowRate;
  defaultDispenseFlowRate: NamedFlowRate;
  defaultBlowOutFlowRate: NamedFlowRate;
  /** Motion of the plunger's drive; lengths are in millimetres. */
  smoothieConfigs: { stepsPerMM: number; homePosition: number; travelDistance: number };
  /** URIs of the tip racks that suit the pipette. */
  defaultTipracks: string[];
}

/** Name specs of an attached pipette, with the model that the robot reports for it. */
export interface PipetteModelSpecs extends PipetteNameSpecs {
  model: string;
}

/**
 * By how many millimetres a seated tip overlaps the nozzle: version ("v0", "v1" …) to tip rack URI or
 * "default". Only the version with the highest number applies.
 */
export type TipOverlaps = Record<string, TipOverlapTable>;

export type TipOverlapTable = { default: number } & Record<string, number>;

export interface PickUpTipConfiguration {
  speed: number;
  distance: number;
  current: number;
  tipOverlaps: TipOverlaps;
}

/** By name of a nozzle map, then by tip key. */
export type PickUpTipConfigurations = Record<
  string,
  { default: PickUpTipConfiguration } & Partial<Record<TipKey, PickUpTipConfiguration>>
>;

export interface PressFitPickUp {
  presses: number;
  increment: number;
  configurationsByNozzleMap: PickUpTipConfigurations;
}

export interface CamActionPickUp {
  prep_move_distance: number;
  prep_move_speed: number;
  connectTiprackDistanceMM: number;
  configurationsByNozzleMap: PickUpTipConfigurations;
}

export interface PlungerEject {
  current: number;
  speed: number;
  distance?: number;
}

export interface CamActionDrop {
  current: number;
  speed: number;
  distance: number;
  prep_move_distance: number;
  prep_move_speed: number;
}

/**
 * Places on the plunger's axis. They fall from top to drop on the older robot's pipettes and rise on the
 * newer one's, so distances between them are absolute differences.
 */
export interface PlungerPositions {
  top: number;
  bottom: number;
  blowout: number;
  drop: number;
}

export type PipetteSensor = 'pressure' | 'capacitive' | 'environment';

export type PipetteQuirk = 'dropTipShake' | 'doubleDropTip' | 'pickupTipShake' | 'needsUnstick' | 'highSpeed';

/** Identity and mechanics. Currents are in amperes, speeds in mm/s, distances in millimetres. */
export interface PipetteGeneralProperties {
  $qmSharedSchema: string;
  displayName: string;
  model: PipetteModelFolder;
  displayCategory: PipetteCategory;
  /** Named subsets of the nozzles. */
  validNozzleMaps: { maps: Record<string, string[]> };
  /** Single and 8-channel pipettes press on; 96-channel pipettes also pull a whole rack on by a cam. */
  pickUpTipConfigurations: { pressFit: PressFitPickUp; camAction?: CamActionPickUp };
  dropTipConfigurations: { plungerEject?: PlungerEject; camAction?: CamActionDrop };
  plungerMotorConfigurations: { idle: number; run: number };
  plungerPositionsConfigurations: { default: PlungerPositions; lowVolumeDefault?: PlungerPositions };
  availableSensors: { sensors: PipetteSensor[] } & Partial<Record<PipetteSensor, { count: number }>>;
  partialTipConfigurations: { partialTipSupported: boolean; availableConfigurations: number[] | null };
  channels: PipetteChannels;
  shaftDiameter: number;
  /** µL that the plunger moves per millimetre of travel. */
  shaftULperMM: number;
  /** Older pipettes that this one can stand in for. */
  backCompatNames: string[];
  backlashDistance: number;
  quirks: PipetteQuirk[];
  plungerHomingConfigurations: { current: number; speed: number };
  tipPresenceCheckDistanceMM?: number;
  endTipActionRetractDistanceMM?: number;
}

/** x to the right, y to the back, z up, in millimetres from the pipette's own reference point. */
export type PipettePosition = [x: number, y: number, z: number];

export interface NozzleGroup {
  /** Row letter or column number. */
  key: string;
  orderedNozzles: string[];
}

export interface PipetteGeometry {
  $qmSharedSchema: string;
  pathTo3D: string;
  /** Where nozzle "A1" is. */
  nozzleOffset: PipettePosition;
  /** Two corners of the pipette's outline as seen from above. */
  pipetteBoundingBoxOffsets: { backLeftCorner: PipettePosition; frontRightCorner: PipettePosition };
  orderedRows: NozzleGroup[];
  orderedColumns: NozzleGroup[];
  nozzleMap: Record<string, PipettePosition>;
  /** Lower limits of liquid-level detection; empty for pipettes without it. */
  lldSettings: Partial<Record<TipKey, { minHeight: number; minVolume: number }>>;
}

/** In µL/s. `default` is a value of its own and need not equal the one of any API level. */
export interface ApiLevelFlowRate {
  default: number;
  valuesByApiLevel: Record<string, number>;
}

/** For volumes up to the bound (µL), slope × volume + intercept gives µL per millimetre of plunger travel. */
export type Segment = [bound: number, slope: number, intercept: number];

/** Segments apply in stored order; their bounds don't always rise. */
export type SegmentTable = Segment[];

/**
 * "default" holds tables by table version, of which only "1" is ever evaluated. Some pipettes have further
 * tables, directly under the URI of a tip rack.
 */
export type SegmentTableSet = { default: { '1': SegmentTable; '2'?: SegmentTable } } & {
  [tiprackUri: `${string}/${string}/${string}`]: SegmentTable;
};

export interface SupportedTip {
  /** Highest flow rate that a user may enter, in µL/s. */
  uiMaxFlowRate?: number;
  defaultAspirateFlowRate: ApiLevelFlowRate;
  defaultDispenseFlowRate: ApiLevelFlowRate;
  defaultBlowOutFlowRate: ApiLevelFlowRate;
  defaultFlowAcceleration?: number;
  defaultTipLength: number;
  defaultReturnTipHeight?: number;
  aspirate: SegmentTableSet;
  dispense: SegmentTableSet;
  defaultTipOverlapDictionary?: TipOverlapTable;
  defaultPushOutVolume: number;
}

/** What a pipette can do with the tips of one liquid class. Volumes are in µL. */
export interface PipetteLiquidProperties {
  $qmSharedSchema: string;
  supportedTips: Partial<Record<TipKey, SupportedTip>>;
  maxVolume: number;
  minVolume: number;
  /** URIs of tip racks, in the order in which they are offered. */
  defaultTipracks: string[];
}

/** Everything known of one version of a pipette. Specs are shared and never changed. */
export interface PipetteV2Specs extends PipetteGeneralProperties, PipetteGeometry {
  liquids: { default: PipetteLiquidProperties; lowVolumeDefault?: PipetteLiquidProperties };
}

/** What a pipette that no definition describes gets: every field but `liquids` is missing. */
export type UnknownPipetteSpecs = { [Field in Exclude<keyof PipetteV2Specs, 'liquids'>]?: undefined } & {
  liquids: { default?: undefined; lowVolumeDefault?: undefined };
};
