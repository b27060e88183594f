/*
 * Builds the whole deck as one constant object when the module loads. The slot names are the
 * common thread: makeSlot turns each into an addressable area, and the same list yields the cutout
 * ids and area ids of the standard fixture, so cutout5 provides area 5. Those ids are plain
 * strings that must agree with the ids written out under cutouts. Cutout 12 is the one place with
 * a choice, since both fixtures may mount there, one giving slot 12 and the other the trash area.
 */
import { type ModuleType, QM2_DECK_ID, QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import type { AddressableArea, Coordinates, DeckDefinition } from './types.ts';

/**
 * Slots 1 to 6 and 8 to 11 all hold this very array, not copies, so changing it in place would
 * change ten areas at once.
 */
const SLOT_MODULES: ModuleType[] = ['magneticModuleType', 'temperatureModuleType', 'heaterShakerModuleType'];

/**
 * Written out in full instead of built on the list above, so a module type added there does not
 * reach slot 7 by itself.
 */
const SLOT_7_MODULES: ModuleType[] = [
  'magneticModuleType',
  'temperatureModuleType',
  'thermocyclerModuleType',
  'heaterShakerModuleType',
];

/**
 * The order counts: slice(0, 11) takes 1 to 11 as the slots that accept modules and leaves 12 to
 * be added separately with an empty module list. Each name is also appended to "cutout" to form a
 * cutout id.
 */
const SLOTS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '10', '11', '12'];

/** The older robot's deck: twelve numbered slots, left to right from the front, and a fixed trash in the last. */
export const qm2StandardDeck: DeckDefinition = {
  qmId: QM2_DECK_ID,
  schemaVersion: 5,
  cornerOffsetFromOrigin: [-115.65, -68.03, 0],
  dimensions: [624.3, 565.2, 0],
  metadata: { displayName: 'VA-2 Standard Deck', tags: ['qm2', '12 slots', 'standard'] },
  robot: { model: QM2_ROBOT_TYPE },
  locations: {
    addressableAreas: [
      ...SLOTS.slice(0, 11).map(slot => ({
        ...makeSlot(slot, slot === '7' ? SLOT_7_MODULES : SLOT_MODULES),
        matingSurfaceUnitVector: [-1, 1, -1] as Coordinates,
      })),
      makeSlot('12', []),
      {
        id: 'fixedTrash',
        areaType: 'fixedTrash',
        offsetFromCutoutFixture: [29.285, -2.835, 0],
        boundingBox: { xDimension: 107.11, yDimension: 165.67, zDimension: 82 },
        displayName: 'Slot 12/Fixed Trash',
        features: {},
        orientation: null,
        ableToDropTips: true,
      },
    ],
    cutouts: [
      { id: 'cutout1', position: [0, 0, 0], displayName: 'Cutout 1' },
      { id: 'cutout2', position: [132.5, 0, 0], displayName: 'Cutout 2' },
      { id: 'cutout3', position: [265, 0, 0], displayName: 'Cutout 3' },
      { id: 'cutout4', position: [0, 90.5, 0], displayName: 'Cutout 4' },
      { id: 'cutout5', position: [132.5, 90.5, 0], displayName: 'Cutout 5' },
      { id: 'cutout6', position: [265, 90.5, 0], displayName: 'Cutout 6' },
      { id: 'cutout7', position: [0, 181, 0], displayName: 'Cutout 7' },
      { id: 'cutout8', position: [132.5, 181, 0], displayName: 'Cutout 8' },
      { id: 'cutout9', position: [265, 181, 0], displayName: 'Cutout 9' },
      { id: 'cutout10', position: [0, 271.5, 0], displayName: 'Slot 10' },
      { id: 'cutout11', position: [132.5, 271.5, 0], displayName: 'Cutout 11' },
      { id: 'cutout12', position: [265, 271.5, 0], displayName: 'Cutout 12' },
    ],
    calibrationPoints: [
      { id: '1BLC', position: [12.13, 9, 0], displayName: 'Slot 1 Bottom Left Cross' },
      { id: '3BRC', position: [380.87, 9, 0], displayName: 'Slot 3 Bottom Right Cross' },
      { id: '7TLC', position: [12.13, 258, 0], displayName: 'Slot 7 Top Left Cross' },
      { id: '9TRC', position: [380.87, 258, 0], displayName: 'Slot 9 Top Right Cross' },
      { id: '10TLC', position: [12.13, 348.5, 0], displayName: 'Slot 10 Top Left Cross' },
      { id: '11TRC', position: [248.37, 348.5, 0], displayName: 'Slot 11 Top Right Cross' },
      { id: '1BLD', position: [12.13, 6, 0], displayName: 'Slot 1 Bottom Left Dot' },
      { id: '3BRD', position: [380.87, 6, 0], displayName: 'Slot 3 Bottom Right Dot' },
      { id: '7TLD', position: [12.13, 261, 0], displayName: 'Slot 7 Top Left Dot' },
      { id: '9TRD', position: [380.87, 261, 0], displayName: 'Slot 9 Top Right Dot' },
      { id: '10TLD', position: [12.13, 351.5, 0], displayName: 'Slot 10 Top Left Dot' },
      { id: '11TRD', position: [248.37, 351.5, 0], displayName: 'Slot 11 Top Right Dot' },
    ],
    legacyFixtures: [
      {
        id: 'fixedTrash',
        slot: '12',
        labware: 'quillmark_1_trash_1100ml_fixed',
        displayName: 'Fixed Trash',
      },
    ],
  },
  cutoutFixtures: [
    {
      id: 'singleStandardSlot',
      expectQuillmarkModuleSerialNumber: false,
      mayMountTo: SLOTS.map(slot => `cutout${slot}`),
      displayName: 'Standard Slot',
      providesAddressableAreas: Object.fromEntries(SLOTS.map(slot => [`cutout${slot}`, [slot]])),
      fixtureGroup: {},
      height: 0,
    },
    {
      id: 'fixedTrashSlot',
      expectQuillmarkModuleSerialNumber: false,
      mayMountTo: ['cutout12'],
      displayName: 'Fixed Trash',
      providesAddressableAreas: { cutout12: ['fixedTrash'] },
      fixtureGroup: {},
      height: 82,
    },
  ],
};

/**
 * Must stay a function declaration, because the deck object above calls it while the module loads,
 * and a const would not be initialised yet. The mating vector is left to the caller, which adds it
 * for slots 1 to 11.
 */
function makeSlot(slot: string, compatibleModuleTypes: ModuleType[]): AddressableArea {
  // The zero offset lays a slot's corner on that of its cutout, so slot 5 begins at [132.5, 90.5,
  // 0]. With cutouts 132.5 apart and a box 128 wide, 4.5 mm stay free between neighbours; from row
  // to row it is 90.5 - 86, again 4.5.
  return {
    id: slot,
    areaType: 'slot',
    offsetFromCutoutFixture: [0, 0, 0],
    boundingBox: { xDimension: 128, yDimension: 86, zDimension: 0 },
    displayName: `Slot ${slot}`,
    features: { springDirectionalForceAsParent: 'backLeftBottom' },
    orientation: null,
    compatibleModuleTypes,
  };
}
