/*
 * Expands a compact table into the list of fixtures for the newer deck. A row states its area ids
 * under the cutouts where it may stand, and the keys of that record become mayMountTo, so the two
 * cannot drift apart. Records for a full column come from inColumn; fixtures bound to one place
 * write their cutout out. The area ids are plain strings that must match those of the deck's
 * addressable areas, which the compiler does not check. Row order passes unchanged into the
 * exported list.
 */
import type { CutoutFixture, FixtureGroup } from './types.ts';

/**
 * A row may leave out its last two members: a missing hasModule becomes false and a missing group
 * an empty record.
 */
interface FixtureRow {
  /**
   * Fixture groups refer to this by plain string, so renaming a thermocycler row means changing
   * THERMOCYCLER_GROUP as well.
   */
  id: string;
  displayName: string;
  /** Area ids by the cutouts in which the fixture may stand. */
  provides: Record<string, string[]>;
  /**
   * For the heater-shaker, the temperature module and the plain magnetic block this equals the z
   * offset of their areas (18.95, 9 and 38), so a change there concerns both places.
   */
  height: number;
  /**
   * Decides whether a serial number is expected. The fixtures with just a magnetic block leave it
   * out, although the block is listed among the module types.
   */
  hasModule?: boolean;
  /**
   * Keyed by the cutout where this part stands, while the groups inside name the fixtures for all
   * cutouts of the device.
   */
  group?: Record<string, FixtureGroup[]>;
}

/**
 * Both halves list this same combination, so either one leads to its partner. The rear half
 * provides no area: the single thermocycler area belongs to the front half in cutoutB1 and is thus
 * offered once.
 */
const THERMOCYCLER_GROUP: FixtureGroup = {
  cutoutA1: 'thermocyclerModuleV2Rear',
  cutoutB1: 'thermocyclerModuleV2Front',
};

/**
 * Simpler fixtures stand before combined ones that provide the same area. Area D3, for example, is
 * provided by singleRightSlot, stagingAreaRightSlot and zevoStackerModuleV1, and the plain slot
 * comes first. The order inside a list of areas matters too, as the first may stand for the
 * fixture.
 */
const ROWS: FixtureRow[] = [
  {
    id: 'singleLeftSlot',
    displayName: 'Standard Slot Left',
    provides: inColumn(1, row => [`${row}1`]),
    height: 0,
  },
  {
    id: 'singleCenterSlot',
    displayName: 'Standard Slot Center',
    provides: inColumn(2, row => [`${row}2`]),
    height: 0,
  },
  {
    id: 'singleRightSlot',
    displayName: 'Standard Slot Right',
    provides: inColumn(3, row => [`${row}3`]),
    height: 0,
  },
  {
    id: 'stagingAreaRightSlot',
    displayName: 'Staging Area Slot',
    provides: inColumn(3, row => [`${row}3`, `${row}4`]),
    height: 0,
  },
  {
    id: 'trashBinAdapter',
    displayName: 'Slot With Movable Trash',
    provides: {
      ...inColumn(1, row => [`movableTrash${row}1`]),
      ...inColumn(3, row => [`movableTrash${row}3`]),
    },
    height: 40,
  },
  {
    id: 'wasteChuteRightAdapterCovered',
    displayName: 'Waste Chute Adapter for 1 or 8 Channel Pipettes',
    provides: { cutoutD3: ['1ChannelWasteChute', '8ChannelWasteChute'] },
    height: 124.5,
  },
  {
    id: 'wasteChuteRightAdapterNoCover',
    displayName: 'Waste Chute Adapter for 96 Channel Pipette or Gripper',
    provides: {
      cutoutD3: ['1ChannelWasteChute', '8ChannelWasteChute', '96ChannelWasteChute', 'gripperWasteChute'],
    },
    height: 124.5,
  },
  {
    id: 'stagingAreaSlotWithWasteChuteRightAdapterCovered',
    displayName: 'Staging Slot With Waste Chute Adapter for 96 Channel Pipette or Gripper',
    provides: { cutoutD3: ['1ChannelWasteChute', '8ChannelWasteChute', 'D4'] },
    height: 124.5,
  },
  {
    id: 'stagingAreaSlotWithWasteChuteRightAdapterNoCover',
    displayName: 'Staging Slot With Waste Chute Adapter and Staging Area Slot',
    provides: {
      cutoutD3: [
        ...['1ChannelWasteChute', '8ChannelWasteChute', '96ChannelWasteChute', 'gripperWasteChute'],
        'D4',
      ],
    },
    height: 124.5,
  },
  {
    id: 'zevoStackerModuleV1WithWasteChuteRightAdapterCovered',
    displayName: 'Zevo Stacker With Waste Chute Adapter for 96 Channel Pipette or Gripper',
    provides: { cutoutD3: ['1ChannelWasteChute', '8ChannelWasteChute', 'zevoStackerModuleV1D4'] },
    height: 124.5,
    hasModule: true,
  },
  {
    id: 'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
    displayName: 'Zevo Stacker With Waste Chute Adapter',
    provides: {
      cutoutD3: [
        ...['1ChannelWasteChute', '8ChannelWasteChute', '96ChannelWasteChute', 'gripperWasteChute'],
        'zevoStackerModuleV1D4',
      ],
    },
    height: 124.5,
    hasModule: true,
  },
  {
    id: 'zevoStackerModuleV1WithMagneticBlockV1',
    displayName: 'Zevo Stacker With Magnetic Block',
    provides: inColumn(3, row => [`zevoStackerModuleV1${row}4`, `magneticBlockV1${row}3`]),
    height: 38,
    hasModule: true,
  },
  {
    id: 'thermocyclerModuleV2Rear',
    displayName: 'Rear Slot portion of the Thermocycler Moduler',
    provides: { cutoutA1: [] },
    height: 72.35,
    hasModule: true,
    group: { cutoutA1: [THERMOCYCLER_GROUP] },
  },
  {
    id: 'thermocyclerModuleV2Front',
    displayName: 'Front Slot portion of the Thermocycler Moduler',
    provides: { cutoutB1: ['thermocyclerModuleV2'] },
    height: 72.35,
    hasModule: true,
    group: { cutoutB1: [THERMOCYCLER_GROUP] },
  },
  {
    id: 'heaterShakerModuleV1',
    displayName: 'Slot With a Heater Shaker',
    provides: {
      ...inColumn(1, row => [`heaterShakerV1${row}1`]),
      ...inColumn(3, row => [`heaterShakerV1${row}3`]),
    },
    height: 18.95,
    hasModule: true,
  },
  {
    id: 'temperatureModuleV2',
    displayName: 'Slot With a Temperature Module',
    provides: {
      ...inColumn(1, row => [`temperatureModuleV2${row}1`]),
      ...inColumn(3, row => [`temperatureModuleV2${row}3`]),
    },
    height: 9,
    hasModule: true,
  },
  {
    id: 'magneticBlockV1',
    displayName: 'Slot With a Magnetic Block',
    provides: {
      ...inColumn(1, row => [`magneticBlockV1${row}1`]),
      ...inColumn(2, row => [`magneticBlockV1${row}2`]),
      ...inColumn(3, row => [`magneticBlockV1${row}3`]),
    },
    height: 38,
  },
  {
    id: 'stagingAreaSlotWithMagneticBlockV1',
    displayName: 'Fixture that provides a Magnetic Block and a Staging Area Slot',
    provides: inColumn(3, row => [`magneticBlockV1${row}3`, `${row}4`]),
    height: 38,
  },
  {
    id: 'absorbanceReaderV1',
    displayName: 'Slot With an Absorbance Reader and a Lid Dock',
    provides: inColumn(3, row => [`absorbanceReaderV1${row}3`, `absorbanceReaderV1LidDock${row}4`]),
    height: 10.65,
    hasModule: true,
  },
  {
    id: 'zevoStackerModuleV1',
    displayName: 'Slot With a Zevo Stacker',
    provides: inColumn(3, row => [`zevoStackerModuleV1${row}4`, `${row}3`]),
    height: 10.65,
    hasModule: true,
  },
  {
    id: 'vacuumModuleV1',
    displayName: 'Slot With a Vacuum Module  Base',
    provides: { cutoutA3: ['vacuumModuleV1A3', 'vacuumModuleV1DockA4'] },
    height: 10.65,
    hasModule: true,
  },
];

/** Where several fixtures would do, the order of this list decides. */
export const qm3CutoutFixtures: CutoutFixture[] = ROWS.map(row => ({
  id: row.id,
  expectQuillmarkModuleSerialNumber: row.hasModule ?? false,
  mayMountTo: Object.keys(row.provides),
  displayName: row.displayName,
  providesAddressableAreas: row.provides,
  fixtureGroup: row.group ?? {},
  height: row.height,
}));

/**
 * A function declaration, since ROWS calls it while the module loads. For column 3 and the staging
 * fixture it gives cutoutD3 with D3 and D4, cutoutC3 with C3 and C4, and so on. Keys of different
 * columns never clash, so results can be spread into one record.
 */
function inColumn(column: 1 | 2 | 3, getAreas: (row: string) => string[]): Record<string, string[]> {
  // Keys keep this order, so mayMountTo runs from the front row to the back: cutoutD1, cutoutC1,
  // cutoutB1, cutoutA1.
  return Object.fromEntries(['D', 'C', 'B', 'A'].map(row => [`cutout${row}${column}`, getAreas(row)]));
}
