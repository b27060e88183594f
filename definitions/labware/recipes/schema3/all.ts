import { describeVersion } from '#definitions/labware/recipes/expand.ts';
import type { LabwareDescription, LabwareRecipe3 } from '#definitions/labware/recipes/recipe.ts';
import { ALL_RECIPES } from '#definitions/labware/recipes/schema2/all.ts';
import { toDecimal } from '#definitions/labware/recipes/well-grid.ts';
import type { LabwareFeatures } from '#definitions/labware/types.ts';

/** A slot's size, for labware that is larger than one. */
const SLOT = [128, 86] as const;

/**
 * Labware of the newest format, there to try that format out: each is one of the current format, told once more
 * when it is asked for. What stands on what follows from the features; only one plate keeps its stacking offsets.
 */
export const ALL_RECIPES_3: Readonly<Record<string, () => LabwareRecipe3>> = {
  schema3test_96_well_aluminum_block: restate('quillmark_96_well_aluminum_block', 1),
  schema3test_96_wellplate_200ul_pcr_full_skirt: restate('quillmark_96_wellplate_200ul_pcr_full_skirt', 3),
  schema3test_96_wellplate_360ul_flat: restate('corning_96_wellplate_360ul_flat', 5, {
    features: {
      slotFootprintAsChild: footprint(127.76, 85.47),
      flatSupportThermalCouplingAsChild: { wellExteriorBottomZ: 0 },
    },
    stackingOffsetWithLabware: {
      quillmark_universal_flat_adapter: 10.22,
      quillmark_aluminum_flat_bottom_plate: 5.45,
      corning_96_wellplate_360ul_flat: 1.11,
      schema3test_96_wellplate_360ul_flat: 1.11,
    },
  }),
  schema3test_aluminum_flat_bottom_plate: restate('quillmark_aluminum_flat_bottom_plate', 1, {
    features: {
      slotFootprintAsChild: footprint(...SLOT),
      slotFootprintAsParent: footprint(134, 92, 11.2),
    },
  }),
  schema3test_zevo_96_tiprack_200ul: restate('quillmark_zevo_96_tiprack_200ul', 1, {
    features: {
      slotFootprintAsChild: footprint(127.75, 85.75),
      quillmarkZevoTipRackLidAsParent: { matingZ: 84.75 },
    },
  }),
  schema3test_zevo_96_tiprack_adapter: restate('quillmark_zevo_96_tiprack_adapter', 1, {
    features: { slotFootprintAsChild: footprint(...SLOT), slotFootprintAsParent: footprint(...SLOT, 11) },
  }),
  schema3test_zevo_tiprack_lid: restate('quillmark_zevo_tiprack_lid', 1, {
    extents: { backLeftBottom: [0, 0, 0], frontRightTop: [127.7, -78.75, 17] },
    features: { quillmarkZevoTipRackLidAsChild: { matingZ: 0 } },
    compatibleParentLabware: undefined,
  }),
  schema3test_zuved_pcr_auto_sealing_lid: restate('quillmark_zuved_pcr_auto_sealing_lid', 1),
  schema3test_universal_flat_adapter: restate('quillmark_universal_flat_adapter', 1, {
    extents: { backLeftBottom: [0, 0, 0], frontRightTop: [127.2, -74.8, 12] },
    features: {
      heaterShakerUniversalFlatAdapter: {
        flatSupportThermalCouplingZ: 4.7,
        deckLeft: { wallX: 7.52, screwCenter: { x: 71.7, y: -37.4, z: 0 } },
        deckRight: { wallX: -7.52, screwCenter: { x: 55.5, y: -37.4, z: 0 } },
      },
    },
  }),
};

function restate(loadName: string, version: number, changes?: Partial<LabwareRecipe3>): () => LabwareRecipe3 {
  const recipe = ALL_RECIPES.find(candidate => candidate.loadName === loadName)!;
  return () => ({ ...toNewestFormat(describeVersion(recipe, version)), ...changes });
}

/** The older format measures from the front, the newest one from the back. */
function toNewestFormat(description: LabwareDescription): LabwareRecipe3 {
  const { dimensions, cornerOffsetFromSlot, gripHeightFromLabwareBottom, grid, ...shared } = description;
  const [x, y, z] = dimensions;
  const [left, front, bottom] = cornerOffsetFromSlot ?? [0, 0, 0];
  return {
    ...shared,
    extents: {
      backLeftBottom: [left, 0 - front, bottom],
      frontRightTop: [left + x, 0 - front - y, bottom + z],
    },
    features: { slotFootprintAsChild: footprint(x, y) },
    gripHeightFromLabwareOrigin: gripHeightFromLabwareBottom,
    grid: grid && { ...grid, y: toDecimal(Number(grid.y) - y) },
    stackingOffsetWithLabware: undefined,
  };
}

/** The rectangle of a slot, with its back left corner at the origin. */
function footprint(x: number, y: number, z = 0): LabwareFeatures['slotFootprintAsChild'] {
  return { z, backLeft: { x: 0, y: 0 }, frontRight: { x, y: -y } };
}
