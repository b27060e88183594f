import type { ModuleType, RobotType } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';

/**
 * The work surface of one robot type: its openings (cutouts), what can stand in them (cutout fixtures)
 * and the named places that commands address (addressable areas). All lengths are millimetres.
 * Decks are shared and never changed.
 */
export interface DeckDefinition {
  qmId: string;
  schemaVersion: 5;
  /** The front-left-bottom corner of the drawn deck. */
  cornerOffsetFromOrigin: Coordinates;
  /** The extent of the drawn deck. */
  dimensions: Coordinates;
  metadata: { displayName: string; tags: string[] };
  robot: { model: RobotType };
  locations: {
    addressableAreas: AddressableArea[];
    cutouts: Cutout[];
    calibrationPoints?: CalibrationPoint[];
    legacyFixtures?: LegacyFixture[];
  };
  /** Their order decides where several would do. */
  cutoutFixtures: CutoutFixture[];
  gripperOffsets?: { default: { pickUpOffset: Point; dropOffset: Point } };
}

/** To the right, to the back, up. */
export type Coordinates = [x: number, y: number, z: number];

export interface Cutout {
  /** "cutout1" … "cutout12", or "cutoutA1" … "cutoutD3". */
  id: string;
  position: Coordinates;
  displayName: string;
}

export interface CalibrationPoint {
  id: string;
  position: Coordinates;
  displayName: string;
}

export interface LegacyFixture {
  id: string;
  slot: string;
  /** Load name of the labware that models it. */
  labware: string;
  displayName: string;
}

export type AreaType =
  | 'slot'
  | 'stagingSlot'
  | 'fakeStagingSlot'
  | 'movableTrash'
  | 'wasteChute'
  | 'fixedTrash'
  | 'thermocycler'
  | 'heaterShaker'
  | 'temperatureModule'
  | 'magneticBlock'
  | 'absorbanceReader'
  | 'absorbanceReaderLidDock'
  | 'zevoStacker'
  | 'vacuumModule'
  | 'vacuumModuleDock';

export interface AddressableArea {
  /** The name that protocol commands use: "1", "A1", "movableTrashA3", "heaterShakerV1C1" … */
  id: string;
  areaType: AreaType;
  /** From the cutout in which the providing fixture stands; the same for every fixture. */
  offsetFromCutoutFixture: Coordinates;
  matingSurfaceUnitVector?: Coordinates;
  boundingBox: { xDimension: number; yDimension: number; zDimension: number };
  displayName: string;
  features: { springDirectionalForceAsParent?: 'backLeftBottom' };
  orientation: string | null;
  compatibleModuleTypes?: ModuleType[];
  ableToDropTips?: boolean;
}

export interface CutoutFixture {
  id: string;
  /** The fixture holds a powered module, whose serial number belongs into the deck configuration. */
  expectQuillmarkModuleSerialNumber: boolean;
  mayMountTo: string[];
  displayName: string;
  /** Area ids by cutout id; the first area, or the first of a kind, stands for the fixture in several places. */
  providesAddressableAreas: Record<string, string[]>;
  /**
   * For one part of a device that spans several cutouts: under the cutout where it stands,
   * the combinations of fixtures that must be configured together.
   */
  fixtureGroup: Record<string, FixtureGroup[]>;
  /** Above the deck. */
  height: number;
}

/** Fixture ids by cutout id. */
export type FixtureGroup = Record<string, string>;

/** What stands in one cutout of the newer robot, as the robot's deck configuration says it. */
export interface CutoutConfig {
  cutoutId: string;
  cutoutFixtureId: string;
  quillmarkModuleSerialNumber?: string;
}

/** One addressable area of a configured cutout. */
export interface CutoutConfigWithArea extends CutoutConfig {
  addressableAreaId: string;
}

/** What a protocol needs in a cutout. */
export interface CutoutRequirement {
  cutoutId: string;
  cutoutFixtureId: string;
  requiredAddressableAreas: string[];
}
