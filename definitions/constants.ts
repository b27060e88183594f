/** "VA-2 Standard" is the older robot, "RU-3 Voziredu" the newer one, Zevo. */
export type RobotType = typeof QM2_ROBOT_TYPE | typeof QM3_ROBOT_TYPE;

export const QM2_ROBOT_TYPE = 'VA-2 Standard';
export const QM3_ROBOT_TYPE = 'RU-3 Voziredu';

/** Deck ids: module definitions name decks by them. */
export const QM2_DECK_ID = 'qm2_standard';
export const QM3_DECK_ID = 'qm3_standard';

export const ZEVO_DISPLAY_NAME = 'Quillmark Zevo';

/** Names the robot's built-in camera in camera requests. */
export const SYSTEM_CAMERA_ID = 'qm_system_camera';

// --- Modules ---

export const MAGNETIC_MODULE_V1 = 'magneticModuleV1';
export const MAGNETIC_MODULE_V2 = 'magneticModuleV2';
export const TEMPERATURE_MODULE_V1 = 'temperatureModuleV1';
export const TEMPERATURE_MODULE_V2 = 'temperatureModuleV2';
export const THERMOCYCLER_MODULE_V1 = 'thermocyclerModuleV1';
export const THERMOCYCLER_MODULE_V2 = 'thermocyclerModuleV2';
export const HEATERSHAKER_MODULE_V1 = 'heaterShakerModuleV1';
export const ABSORBANCE_READER_V1 = 'absorbanceReaderV1';
export const ZEVO_STACKER_MODULE_V1 = 'zevoStackerModuleV1';
export const VACUUM_MODULE_V1 = 'vacuumModuleV1';
/** Has neither power nor a connection. */
export const MAGNETIC_BLOCK_V1 = 'magneticBlockV1';

export const MAGNETIC_MODULE_MODELS = [MAGNETIC_MODULE_V1, MAGNETIC_MODULE_V2] as const;
export const TEMPERATURE_MODULE_MODELS = [TEMPERATURE_MODULE_V1, TEMPERATURE_MODULE_V2] as const;
export const THERMOCYCLER_MODULE_MODELS = [THERMOCYCLER_MODULE_V1, THERMOCYCLER_MODULE_V2] as const;
export const HEATERSHAKER_MODULE_MODELS = [HEATERSHAKER_MODULE_V1] as const;
export const MAGNETIC_BLOCK_MODELS = [MAGNETIC_BLOCK_V1] as const;
export const ABSORBANCE_READER_MODELS = [ABSORBANCE_READER_V1] as const;
export const ZEVO_STACKER_MODULE_MODELS = [ZEVO_STACKER_MODULE_V1] as const;
export const VACUUM_MODULE_MODELS = [VACUUM_MODULE_V1] as const;

export const MODULE_MODELS = [
  ...MAGNETIC_MODULE_MODELS,
  ...TEMPERATURE_MODULE_MODELS,
  ...THERMOCYCLER_MODULE_MODELS,
  ...HEATERSHAKER_MODULE_MODELS,
  ...MAGNETIC_BLOCK_MODELS,
  ...ABSORBANCE_READER_MODELS,
  ...ZEVO_STACKER_MODULE_MODELS,
  ...VACUUM_MODULE_MODELS,
] as const;

export type ModuleModel = (typeof MODULE_MODELS)[number];

export const TEMPERATURE_MODULE_TYPE = 'temperatureModuleType';
export const MAGNETIC_MODULE_TYPE = 'magneticModuleType';
export const THERMOCYCLER_MODULE_TYPE = 'thermocyclerModuleType';
export const HEATERSHAKER_MODULE_TYPE = 'heaterShakerModuleType';
export const MAGNETIC_BLOCK_TYPE = 'magneticBlockType';
export const ABSORBANCE_READER_TYPE = 'absorbanceReaderType';
export const ZEVO_STACKER_MODULE_TYPE = 'zevoStackerModuleType';
export const VACUUM_MODULE_TYPE = 'vacuumModuleType';

export type ModuleType =
  | typeof TEMPERATURE_MODULE_TYPE
  | typeof MAGNETIC_MODULE_TYPE
  | typeof THERMOCYCLER_MODULE_TYPE
  | typeof HEATERSHAKER_MODULE_TYPE
  | typeof MAGNETIC_BLOCK_TYPE
  | typeof ABSORBANCE_READER_TYPE
  | typeof ZEVO_STACKER_MODULE_TYPE
  | typeof VACUUM_MODULE_TYPE;

// Places of modules that span several slots

/** One of the names under which a thermocycler's place on the older deck may be given: slot "7". */
export const QM2_THERMOCYCLER_SLOT = 'span7_8_10_11';
export const QM2_THERMOCYCLER_DISPLAY_SLOT = '7,8,10,11';
export const THERMOCYCLER_ZEVO_SLOT = 'A1+B1';
export const VACUUM_MODULE_SLOT = 'A3+A4';

// Limits; every range includes both ends

export const LENGTH_UNITS = 'mm';
export const TEMPERATURE_UNITS = '°C';
export const SPEED_UNITS = 'RPM';

export const MAGNETIC_MODULE_MAX_HEIGHT = 20;
export const MAGNETIC_MODULE_GEN1_DISENGAGED_HEIGHT = -2.5;
export const MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT = -2.5;
export const MAGNETIC_MODULE_LABWARE_BOTTOM_HEIGHT = 0;

/** The lowest target of the temperature module and of the thermocycler's block. */
export const TEMPERATURE_MIN = 4;
export const TEMPERATURE_MODULE_MAX = 96;
export const THERMOCYCLER_BLOCK_MAX = 99;
export const THERMOCYCLER_LID_MIN = 37;
export const THERMOCYCLER_LID_MAX = 110;

export const HEATER_SHAKER_MAX_TEMPERATURE = 95;
export const HEATER_SHAKER_MIN_RPM = 200;
export const HEATER_SHAKER_MAX_RPM = 3000;

/** In mbar against the air around. */
export const VACUUM_MIN_GAUGE_PRESSURE = -800;
export const VACUUM_MAX_GAUGE_PRESSURE = -100;

/** Above this (not at it) a module is too hot to touch. */
export const MODULE_HOT_TEMPERATURE = 48.9;

// --- Grippers and mounts ---

export const GRIPPER_MODELS = ['gripperV1', 'gripperV1.1', 'gripperV1.2', 'gripperV1.3'] as const;
export type GripperModel = (typeof GRIPPER_MODELS)[number];

export const LEFT = 'left';
export const RIGHT = 'right';
/** The gripper's mount. */
export const EXTENSION = 'extension';

// --- Pipettes ---

/** What the user chooses from when attaching a pipette. */
export const SINGLE_AND_8_CHANNEL_MOUNT = 'Single-Channel_and_8-Channel';
export const EIGHT_CHANNEL = '8-Channel';
export const NINETY_SIX_CHANNEL = '96-Channel';

export const NINETY_SIX_CHANNEL_WEIGHT = '~10kg';

export const ZEVO_PIPETTE_NAMES: readonly string[] = [
  'p300_single_zevo',
  'p1000_single_zevo',
  'p20_single_zevo',
  'p50_single_zevo',
  'p50_multi_zevo',
  'p1000_multi_zevo',
  'p1000_multi_em_zevo',
  'p1000_96',
  'p200_96',
];

export const QM2_GEN1_MULTI_PIPETTE_NAMES: readonly string[] = ['p10_multi', 'p50_multi', 'p300_multi'];

// --- Labware ---

/** The labware id under which protocols of the older robot name its trash. */
export const FIXED_TRASH_ID = 'fixedTrash';

/** The labware that models the older robot's trash. */
export const FIXED_TRASH_LOAD_NAME = 'quillmark_1_trash_3200ml_fixed';

/** The outline of standard labware, and of the place for it in a slot. */
export const STANDARD_FOOTPRINT_X = 127.76;
export const STANDARD_FOOTPRINT_Y = 85.48;
