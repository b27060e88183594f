/*
 * Describes adapters that stand on the deck or on a heater-shaker and carry other labware, plus
 * one flat adapter recorded together with the plate on it. The plain adapters have no wells, only
 * an outline, a corner offset and, for the flat ones, gripper offsets by deck slot.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_384, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * The combined adapter and plate does not use this, since it has a 384 format and sets no allowed
 * roles.
 */
const ADAPTER = {
  displayCategory: 'adapter',
  brand: { brand: 'Quillmark', brandId: [] },
  format: '96Standard',
  quirks: [],
  allowedRoles: ['adapter'],
} satisfies Partial<LabwareDescription>;

/**
 * An offset can be a single number, as here, or a triple of x, y and z, as below.
 */
const NO_OFFSET = { pickUpOffset: 0, dropOffset: 0 };
/** In the outer columns of the deck, labware is set down on the adapter a little closer to the middle. */
const IN_LEFT_SLOT = { pickUpOffset: 0, dropOffset: [2, 0, 0] } as const;
/**
 * The mirror image of the left: minus 2 in x moves toward the middle from column 3. The const
 * assertion keeps the triple a fixed tuple instead of a plain number array.
 */
const IN_RIGHT_SLOT = { pickUpOffset: 0, dropOffset: [-2, 0, 0] } as const;

/**
 * Kept apart from the list because type B spreads it and changes only name and height, 12 to 9.8.
 * An edit to the offsets here therefore reaches both. Slots of column 2 have no entry of their
 * own, which leaves them the default.
 */
const UNIVERSAL_FLAT_ADAPTER: LabwareDescription = {
  ...ADAPTER,
  displayName: 'Quillmark Universal Flat Heater-Shaker Adapter',
  dimensions: [111, 75, 12],
  cornerOffsetFromSlot: [8.5, 5.5, 0],
  gripperOffsets: {
    default: NO_OFFSET,
    A1: IN_LEFT_SLOT,
    B1: IN_LEFT_SLOT,
    C1: IN_LEFT_SLOT,
    D1: IN_LEFT_SLOT,
    A3: IN_RIGHT_SLOT,
    B3: IN_RIGHT_SLOT,
    C3: IN_RIGHT_SLOT,
    D3: IN_RIGHT_SLOT,
  },
};

/**
 * A negative corner offset means the adapter overhangs its slot. The riser does so evenly in x:
 * 140 - 2 × 6.125 = 127.75. In the last recipe the plate's wells begin at 6.47 and end at the full
 * height, 6.47 + 11.43 = 17.9.
 */
export const deckAdapters: LabwareRecipe[] = [
  {
    loadName: 'quillmark_zevo_96_tiprack_adapter',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark Zevo 96 Tip Rack Adapter',
        quirks: ['tiprackAdapterFor96Channel'],
        dimensions: [156.5, 93, 132],
        cornerOffsetFromSlot: [-14.25, -3.5, 0],
      },
    ],
  },
  {
    loadName: 'quillmark_zevo_deck_riser',
    versions: [
      {
        ...ADAPTER,
        displayName: 'Quillmark Zevo Deck Riser',
        dimensions: [140, 98, 55],
        cornerOffsetFromSlot: [-6.125, -6.125, 0],
      },
    ],
  },
  { loadName: 'quillmark_universal_flat_adapter', versions: [UNIVERSAL_FLAT_ADAPTER] },
  {
    loadName: 'quillmark_universal_flat_adapter_type_b',
    versions: [
      {
        ...UNIVERSAL_FLAT_ADAPTER,
        displayName: 'Quillmark Universal Flat Heater-Shaker Adapter Type B',
        dimensions: [111, 75, 9.8],
      },
    ],
  },
  {
    loadName: 'quillmark_universal_flat_adapter_corning_384_wellplate_112ul_flat',
    versions: [
      {
        displayName: 'Quillmark Universal Flat Heater-Shaker Adapter with Corning 384 Well Plate 112 µl Flat',
        displayCategory: 'adapter',
        brand: { brand: 'Quillmark', brandId: [] },
        format: '384Standard',
        quirks: ['gripperIncompatible'],
        dimensions: [127.76, 85.47, 17.9],
        // The plate's wells, lifted by the adapter.
        grid: open({
          ...GRID_OF_384,
          x: 12.13,
          y: 76.49,
          z: 6.47,
          depth: 11.43,
          xDimension: 3.632,
          yDimension: 3.632,
          totalLiquidVolume: 112,
        }),
        groups: [
          {
            displayName: 'Corning 384 Well Plate 112 µL Flat',
            displayCategory: 'wellPlate',
            wellBottomShape: 'flat',
            brand: {
              brand: 'Corning',
              brandId: ['3640', '3662', '3680', '3700', '3701', '3702'],
              links: linksTo('Corning'),
            },
          },
        ],
      },
    ],
  },
];
