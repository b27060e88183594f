/*
 * Names of the newer robot's deck: cutouts, addressable areas and cutout fixtures, alone and in the groups
 * that are treated alike. "Fake" areas and fixtures exist only in the deck configurator, never on a robot.
 */

// --- Cutouts ---

export const COLUMN_1_CUTOUTS: readonly string[] = ['cutoutA1', 'cutoutB1', 'cutoutC1', 'cutoutD1'];
export const COLUMN_2_CUTOUTS: readonly string[] = ['cutoutA2', 'cutoutB2', 'cutoutC2', 'cutoutD2'];
/**
 * Column 1 comes first. For these cutouts the configurator takes a fixture's first area without
 * comparing places, since no column 4 place lies beside them.
 */
export const COLUMN_1_AND_2_CUTOUTS: readonly string[] = [...COLUMN_1_CUTOUTS, ...COLUMN_2_CUTOUTS];
export const COLUMN_3_CUTOUTS: readonly string[] = ['cutoutA3', 'cutoutB3', 'cutoutC3', 'cutoutD3'];

/**
 * The same four cutouts as column 3, listed by use: a staging area extends a column 3 cutout into
 * column 4.
 */
export const STAGING_AREA_CUTOUTS: readonly string[] = ['cutoutA3', 'cutoutB3', 'cutoutC3', 'cutoutD3'];
/**
 * The two outer columns, eight cutouts in all, matching the eight movable trash areas. Column 2
 * takes no trash bin.
 */
export const TRASH_BIN_CUTOUTS: readonly string[] = [...COLUMN_1_CUTOUTS, ...COLUMN_3_CUTOUTS];
/**
 * A thermocycler is accepted in both of these cutouts, and the check looks at nothing but this
 * list, not at the place that was clicked.
 */
export const THERMOCYCLER_CUTOUTS: readonly string[] = ['cutoutA1', 'cutoutB1'];
export const VACUUM_MODULE_CUTOUT = 'cutoutA3';
export const WASTE_CHUTE_CUTOUT = 'cutoutD3';

// --- Addressable areas ---

export const QM2_SINGLE_SLOT_ADDRESSABLE_AREAS: readonly string[] = [
  ...['1', '2', '3'],
  ...['4', '5', '6'],
  ...['7', '8', '9'],
  ...['10', '11'],
];

/**
 * Listed row by row. The slot and cutout tables below are derived from these ids, so a slot added
 * here also gains a cutout id of the same pattern. Column 4 is left out because its slots have no
 * cutouts of their own.
 */
export const ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS: readonly string[] = [
  ...['A1', 'A2', 'A3'],
  ...['B1', 'B2', 'B3'],
  ...['C1', 'C2', 'C3'],
  ...['D1', 'D2', 'D3'],
];

export const STAGING_AREA_SLOTS: readonly string[] = ['A4', 'B4', 'C4', 'D4'];

/** Free places of column 4. */
export const FAKE_STAGING_AREA_SLOTS: readonly string[] = ['fakeA4', 'fakeB4', 'fakeC4', 'fakeD4'];

/** The older robot's. */
export const FIXED_TRASH_AREAS: readonly string[] = ['fixedTrash'];

/**
 * Each id ends in the slot where the bin stands, in column 1 or 3.
 */
export const MOVABLE_TRASH_AREAS: readonly string[] = [
  ...['movableTrashA1', 'movableTrashA3'],
  ...['movableTrashB1', 'movableTrashB3'],
  ...['movableTrashC1', 'movableTrashC3'],
  ...['movableTrashD1', 'movableTrashD3'],
];

/**
 * A chute is several areas to a protocol but one thing to the user, so the configurator replaces
 * those that a fixture provides with the representative area below.
 */
export const WASTE_CHUTE_AREAS: readonly string[] = [
  '1ChannelWasteChute',
  '8ChannelWasteChute',
  '96ChannelWasteChute',
  'gripperWasteChute',
];

/** Stands for a whole waste chute where a deck configuration is taken apart into areas. */
export const WASTE_CHUTE_REPRESENTATIVE_AREA = '1ChannelWasteChute';

/**
 * One id without a slot, as the module has a single position on the deck.
 */
export const THERMOCYCLER_AREA = 'thermocyclerModuleV2';

export const HEATER_SHAKER_AREAS: readonly string[] = [
  ...['heaterShakerV1A1', 'heaterShakerV1B1', 'heaterShakerV1C1', 'heaterShakerV1D1'],
  ...['heaterShakerV1A3', 'heaterShakerV1B3', 'heaterShakerV1C3', 'heaterShakerV1D3'],
];

export const TEMPERATURE_MODULE_AREAS: readonly string[] = [
  ...['temperatureModuleV2A1', 'temperatureModuleV2B1', 'temperatureModuleV2C1', 'temperatureModuleV2D1'],
  ...['temperatureModuleV2A3', 'temperatureModuleV2B3', 'temperatureModuleV2C3', 'temperatureModuleV2D3'],
];

/**
 * Unlike the heater-shaker and temperature module, the block may also stand in column 2, hence
 * twelve areas instead of eight.
 */
export const MAGNETIC_BLOCK_AREAS: readonly string[] = [
  ...['magneticBlockV1A1', 'magneticBlockV1B1', 'magneticBlockV1C1', 'magneticBlockV1D1'],
  ...['magneticBlockV1A2', 'magneticBlockV1B2', 'magneticBlockV1C2', 'magneticBlockV1D2'],
  ...['magneticBlockV1A3', 'magneticBlockV1B3', 'magneticBlockV1C3', 'magneticBlockV1D3'],
];

export const ABSORBANCE_READER_AREAS: readonly string[] = [
  'absorbanceReaderV1A3',
  'absorbanceReaderV1B3',
  'absorbanceReaderV1C3',
  'absorbanceReaderV1D3',
];

/**
 * Docks lie in column 4 beside the reader. They are dropped when a configuration is turned into
 * areas, so they don't show as places of their own.
 */
export const ABSORBANCE_READER_LID_DOCK_AREAS: readonly string[] = [
  'absorbanceReaderV1LidDockA4',
  'absorbanceReaderV1LidDockB4',
  'absorbanceReaderV1LidDockC4',
  'absorbanceReaderV1LidDockD4',
];

/**
 * The stacker's area is in column 4 although its fixture is mounted in the column 3 cutout.
 * Placement checks filter by this list, so that another area of the same fixture, such as a
 * magnetic block in column 3, isn't taken for a place where the stacker can stand.
 */
export const ZEVO_STACKER_AREAS: readonly string[] = [
  'zevoStackerModuleV1A4',
  'zevoStackerModuleV1B4',
  'zevoStackerModuleV1C4',
  'zevoStackerModuleV1D4',
];

export const VACUUM_MODULE_AREA = 'vacuumModuleV1A3';
/**
 * Belongs to the same fixture as the area above, but is dropped when the areas to show are chosen.
 */
export const VACUUM_DOCK_AREA = 'vacuumModuleV1DockA4';

// --- Slots and their cutouts ---

export const ZEVO_SLOT_TO_CUTOUT: Readonly<Record<string, string>> = {
  ...Object.fromEntries(ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS.map(slot => [slot, `cutout${slot}`])),
  A4: 'cutoutA3',
  B4: 'cutoutB3',
  C4: 'cutoutC3',
  D4: 'cutoutD3',
};

/**
 * Covers the twelve slots of columns 1 to 3. It is not a full reverse of the table above, where A3
 * and A4 both lead to 'cutoutA3'; here that cutout gives 'A3'.
 */
export const ZEVO_CUTOUT_TO_SLOT: Readonly<Record<string, string>> = Object.fromEntries(
  ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS.map(slot => [`cutout${slot}`, slot]),
);

/**
 * Slot '1' becomes 'cutout1', and so on up to '11'. The trash is written out because its id
 * doesn't follow that pattern.
 */
export const QM2_SLOT_TO_CUTOUT: Readonly<Record<string, string>> = {
  ...Object.fromEntries(QM2_SINGLE_SLOT_ADDRESSABLE_AREAS.map(slot => [slot, `cutout${slot}`])),
  fixedTrash: 'cutout12',
};

// --- Cutout fixtures ---

export const SINGLE_LEFT_SLOT_FIXTURE = 'singleLeftSlot';
export const SINGLE_CENTER_SLOT_FIXTURE = 'singleCenterSlot';
/**
 * Also what remains in a column 3 cutout once everything in it has been removed.
 */
export const SINGLE_RIGHT_SLOT_FIXTURE = 'singleRightSlot';
export const STAGING_AREA_RIGHT_SLOT_FIXTURE = 'stagingAreaRightSlot';
export const TRASH_BIN_ADAPTER_FIXTURE = 'trashBinAdapter';

/**
 * The display-name tables repeat the fixture ids as plain strings, so an id changed here has to be
 * changed there too.
 */
export const WASTE_CHUTE_COVERED_FIXTURE = 'wasteChuteRightAdapterCovered';
export const WASTE_CHUTE_NO_COVER_FIXTURE = 'wasteChuteRightAdapterNoCover';
export const STAGING_AREA_WASTE_CHUTE_COVERED_FIXTURE = 'stagingAreaSlotWithWasteChuteRightAdapterCovered';
export const STAGING_AREA_WASTE_CHUTE_NO_COVER_FIXTURE = 'stagingAreaSlotWithWasteChuteRightAdapterNoCover';
export const ZEVO_STACKER_WASTE_CHUTE_COVERED_FIXTURE =
  'zevoStackerModuleV1WithWasteChuteRightAdapterCovered';
export const ZEVO_STACKER_WASTE_CHUTE_NO_COVER_FIXTURE =
  'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover';

export const HEATER_SHAKER_FIXTURE = 'heaterShakerModuleV1';
export const TEMPERATURE_MODULE_FIXTURE = 'temperatureModuleV2';
/**
 * The thermocycler takes two fixtures, this one and the front one. This one provides no area, so
 * it is left out when a fixture is chosen for an area that a protocol needs.
 */
export const THERMOCYCLER_REAR_FIXTURE = 'thermocyclerModuleV2Rear';
export const THERMOCYCLER_FRONT_FIXTURE = 'thermocyclerModuleV2Front';
export const ABSORBANCE_READER_FIXTURE = 'absorbanceReaderV1';
export const ZEVO_STACKER_FIXTURE = 'zevoStackerModuleV1';
export const VACUUM_MODULE_FIXTURE = 'vacuumModuleV1';
export const MAGNETIC_BLOCK_FIXTURE = 'magneticBlockV1';
export const STAGING_AREA_MAGNETIC_BLOCK_FIXTURE = 'stagingAreaSlotWithMagneticBlockV1';
/**
 * Two things that can be removed separately: without the stacker the fake magnetic block fixture
 * remains, without the block the plain stacker fixture.
 */
export const ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE = 'zevoStackerModuleV1WithMagneticBlockV1';

/** A plain right slot with the free place beside it. */
export const FAKE_STAGING_AREA_FIXTURE = 'fakeStagingAreaRightSlot';
/** An uncovered waste chute with the free place beside it. */
export const FAKE_WASTE_CHUTE_FIXTURE = 'fakeWasteChuteWithEmptySlot';
/** A magnetic block with the free place beside it. */
export const FAKE_MAGNETIC_BLOCK_FIXTURE = 'fakeStagingSlotWithMagBlockV1';

export const SINGLE_SLOT_FIXTURES: readonly string[] = [
  SINGLE_LEFT_SLOT_FIXTURE,
  SINGLE_CENTER_SLOT_FIXTURE,
  SINGLE_RIGHT_SLOT_FIXTURE,
];

export const WASTE_CHUTE_ONLY_FIXTURES: readonly string[] = [
  WASTE_CHUTE_COVERED_FIXTURE,
  WASTE_CHUTE_NO_COVER_FIXTURE,
];

/**
 * Taking the chute out of one of these leaves the plain staging area fixture.
 */
export const WASTE_CHUTE_STAGING_AREA_FIXTURES: readonly string[] = [
  STAGING_AREA_WASTE_CHUTE_COVERED_FIXTURE,
  STAGING_AREA_WASTE_CHUTE_NO_COVER_FIXTURE,
];

/**
 * Taking the chute out leaves the plain stacker fixture; taking the stacker out leaves the
 * uncovered chute, even if the chute had a cover.
 */
export const ZEVO_STACKER_WASTE_CHUTE_FIXTURES: readonly string[] = [
  ZEVO_STACKER_WASTE_CHUTE_COVERED_FIXTURE,
  ZEVO_STACKER_WASTE_CHUTE_NO_COVER_FIXTURE,
];

/** Every fixture that provides a waste-chute area. */
export const WASTE_CHUTE_FIXTURES: readonly string[] = [
  ...WASTE_CHUTE_ONLY_FIXTURES,
  ...WASTE_CHUTE_STAGING_AREA_FIXTURES,
  ...ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
];

/** Every fixture that holds a stacker. */
export const ZEVO_STACKER_FIXTURES: readonly string[] = [
  ZEVO_STACKER_FIXTURE,
  ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE,
  ...ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
];

/** A magnetic block, alone or beside a staging area. */
export const MAGNETIC_BLOCK_FIXTURES: readonly string[] = [
  MAGNETIC_BLOCK_FIXTURE,
  STAGING_AREA_MAGNETIC_BLOCK_FIXTURE,
];

/** A powered module and nothing else. */
export const MODULE_ONLY_FIXTURES: readonly string[] = [
  HEATER_SHAKER_FIXTURE,
  TEMPERATURE_MODULE_FIXTURE,
  THERMOCYCLER_REAR_FIXTURE,
  THERMOCYCLER_FRONT_FIXTURE,
  ABSORBANCE_READER_FIXTURE,
  ZEVO_STACKER_FIXTURE,
  VACUUM_MODULE_FIXTURE,
];

/** Besides the single slots: fixtures with a free place into which a module may be put. */
export const MODULE_FREE_FIXTURES: readonly string[] = [
  FAKE_STAGING_AREA_FIXTURE,
  FAKE_WASTE_CHUTE_FIXTURE,
  FAKE_MAGNETIC_BLOCK_FIXTURE,
];
