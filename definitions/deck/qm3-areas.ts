import type { ModuleType } from '#definitions/constants.ts';
import { open } from '#definitions/labware/recipes/values.ts';
import {
  ABSORBANCE_READER_AREAS,
  ABSORBANCE_READER_LID_DOCK_AREAS,
  HEATER_SHAKER_AREAS,
  MAGNETIC_BLOCK_AREAS,
  MOVABLE_TRASH_AREAS,
  STAGING_AREA_SLOTS,
  TEMPERATURE_MODULE_AREAS,
  THERMOCYCLER_AREA,
  VACUUM_DOCK_AREA,
  VACUUM_MODULE_AREA,
  WASTE_CHUTE_AREAS,
  ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS,
  ZEVO_STACKER_AREAS,
} from './constants.ts';
import type { AddressableArea, AreaType, Coordinates } from './types.ts';

/** Where column 4 begins, seen from the column-3 cutout of its row. */
export const COLUMN_4_OFFSET: Coordinates = [164, 0, 14.5];

const SLOT_BOX: Coordinates = [128, 86, 0];

/** A trash bin in column 1 is turned round, so that it reaches out of the deck on the left. */
const TRASH_OFFSETS: Record<string, Coordinates> = { 1: [-101.5, -2.75, 0], 3: [-17, -2.75, 0] };

const COLUMN_MODULES: Record<string, ModuleType[]> = {
  1: ['temperatureModuleType', 'heaterShakerModuleType', 'magneticBlockType'],
  2: ['magneticBlockType'],
  3: ['temperatureModuleType', 'heaterShakerModuleType', 'magneticBlockType', 'absorbanceReaderType'],
  4: ['zevoStackerModuleType'],
};

const WASTE_CHUTE_NAMES: Record<string, string> = {
  '1ChannelWasteChute': 'Waste Chute for 1-Channel Pipettes',
  '8ChannelWasteChute': 'Waste Chute for 8-Channel Pipettes',
  '96ChannelWasteChute': 'Waste Chute for 96-Channel Pipettes',
  gripperWasteChute: 'Waste Chute for the Gripper',
};

/**
 * The first area is a plain slot: pickers begin with it, and trash bins are turned about its centre.
 * A module's areas lie where the module holds labware, so their height is the module's height above the deck;
 * they come before the docks, since whoever looks for a module's height takes the first match.
 */
export const qm3AddressableAreas: AddressableArea[] = [
  ...ZEVO_SINGLE_SLOT_ADDRESSABLE_AREAS.map(id =>
    makeArea('slot', id, `Slot ${id}`, [0, 0, 0], {
      matingSurfaceUnitVector: [-1, 1, -1],
      features: { springDirectionalForceAsParent: 'backLeftBottom' },
      compatibleModuleTypes: getModuleTypes(id),
    }),
  ),
  ...STAGING_AREA_SLOTS.map(id =>
    makeArea('stagingSlot', id, `Slot ${id}`, COLUMN_4_OFFSET, {
      matingSurfaceUnitVector: [-1, 1, -1],
      features: { springDirectionalForceAsParent: 'backLeftBottom' },
      compatibleModuleTypes: getModuleTypes(id),
    }),
  ),
  ...MOVABLE_TRASH_AREAS.map(id =>
    makeArea('movableTrash', id, `Trash Bin in ${getSlot(id)}`, TRASH_OFFSETS[id.slice(-1)]!, {
      boundingBox: makeBox([246.5, 91.5, 40]),
      ableToDropTips: true,
    }),
  ),
  ...WASTE_CHUTE_AREAS.map(id =>
    makeArea('wasteChute', id, WASTE_CHUTE_NAMES[id]!, [-6, -51, 0], {
      boundingBox: makeBox([130, 138, 124.5]),
      orientation: 'right',
      ableToDropTips: id !== 'gripperWasteChute',
    }),
  ),
  makeArea('thermocycler', THERMOCYCLER_AREA, 'Thermocycler in A1+B1', [-20.005, 67.96, 10.96], {
    orientation: 'left',
  }),
  ...HEATER_SHAKER_AREAS.map(id =>
    makeArea('heaterShaker', id, `Heater-Shaker in ${getSlot(id)}`, [0, 0, 18.95]),
  ),
  ...TEMPERATURE_MODULE_AREAS.map(id =>
    makeArea('temperatureModule', id, `Temperature Module in ${getSlot(id)}`, [0, 0, 9]),
  ),
  ...MAGNETIC_BLOCK_AREAS.map(id =>
    makeArea('magneticBlock', id, `Magnetic Block in ${getSlot(id)}`, [0, 0, 38]),
  ),
  ...ABSORBANCE_READER_AREAS.map(id =>
    makeArea('absorbanceReader', id, `Absorbance Plate Reader in ${getSlot(id)}`, [2, 0, 0.65]),
  ),
  ...ABSORBANCE_READER_LID_DOCK_AREAS.map(id =>
    makeArea(
      'absorbanceReaderLidDock',
      id,
      `Absorbance Plate Reader Lid Dock in ${getSlot(id)}`,
      COLUMN_4_OFFSET,
    ),
  ),
  ...ZEVO_STACKER_AREAS.map(id =>
    makeArea('zevoStacker', id, `Zevo Stacker in ${getSlot(id)}`, [161, 0, 31]),
  ),
  makeArea('vacuumModule', VACUUM_MODULE_AREA, 'Vacuum Module in A3', [0.4, 0, 18.75]),
  makeArea('vacuumModuleDock', VACUUM_DOCK_AREA, 'Vacuum Module Dock in A4', COLUMN_4_OFFSET),
];

/** No drawing gives where the areas lie: it follows from what stands there, and from its own drawing. */
function makeArea(
  areaType: AreaType,
  id: string,
  displayName: string,
  offsetFromCutoutFixture: Coordinates,
  others: Partial<AddressableArea> = {},
): AddressableArea {
  return {
    id,
    areaType,
    offsetFromCutoutFixture: open(offsetFromCutoutFixture),
    boundingBox: makeBox(SLOT_BOX),
    displayName,
    features: {},
    orientation: getSide(id),
    ...others,
  };
}

function makeBox([xDimension, yDimension, zDimension]: Coordinates): AddressableArea['boundingBox'] {
  return { xDimension, yDimension, zDimension };
}

function getSlot(areaId: string): string {
  return areaId.slice(-2);
}

function getSide(areaId: string): string {
  return { 1: 'left', 2: 'center' }[areaId.slice(-1)] ?? 'right';
}

function getModuleTypes(slot: string): ModuleType[] {
  const types = COLUMN_MODULES[slot.slice(-1)]!;
  if (slot === 'B1') return [...types, 'thermocyclerModuleType'];
  if (slot === 'A3') return [...types, 'vacuumModuleType'];
  return types;
}
