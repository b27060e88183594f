/*
 * Describes a top adapter loaded with resin tips and the three adapters it can stand on. The top
 * adapter lists its stacking offsets by load name, and three of those keys are load names from the
 * exported list, so a rename has to be made in both places. The lower adapters build on the short
 * one.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import { GRID_OF_96, open } from '#definitions/labware/recipes/values.ts';
import { linksTo } from '#definitions/labware/recipes/vendor-links.ts';

/**
 * One object shared by the four recipes, so it must not be altered in place.
 */
const BRAND = { brand: 'Quillmark', brandId: open(['QM-EV-96']), links: linksTo('Quillmark') };

/** Holds tips, yet is no tip rack: it stands on other labware like a plate. */
const LOADED_TOP_ADAPTER: LabwareRecipe = {
  loadName: 'ev_resin_tips_zevo_96_labware',
  versions: [
    {
      displayName: 'Quillmark Zevo EV Resin Tips Top Adapter with Third-party Evotips',
      displayCategory: 'wellPlate',
      brand: BRAND,
      format: '96Standard',
      quirks: ['stackingOnly'],
      tipLength: 51,
      tipOverlap: 10,
      dimensions: [127.76, 85.48, 55],
      grid: { ...GRID_OF_96, x: 14.38, y: 75.25, z: 0, depth: 51, diameter: 7, totalLiquidVolume: 1000 },
      groups: [{ wellBottomShape: 'v' }],
      allowedRoles: ['labware'],
      stackLimit: 5,
      gripForce: 15,
      gripHeightFromLabwareBottom: 27,
      gripperOffsets: { default: { pickUpOffset: 0, dropOffset: 8 } },
      stackingOffsetWithLabware: {
        nest_96_wellplate_2ml_deep: 22.5,
        nest_1_reservoir_195ml: 22.5,
        ev_resin_tips_zevo_short_adapter: 18.5,
        ev_resin_tips_zevo_96_tiprack_adapter: 71.78,
        ev_resin_tips_zevo_tall_adapter: 18.5,
      },
    },
  ],
};

/**
 * Also the base of the two adapters below, which take over its roles, brand and any field they
 * don't replace.
 */
const SHORT_ADAPTER: LabwareDescription = {
  displayName: 'Quillmark Zevo EV Resin Tips Short Adapter for Third-party Evotips',
  displayCategory: 'adapter',
  brand: BRAND,
  format: '96Standard',
  quirks: ['stackingMaxFive'],
  dimensions: [130.5, 98, 51.5],
  cornerOffsetFromSlot: [-0.19, -0.19, 0],
  allowedRoles: ['adapter'],
};

/**
 * Only 16 higher than the short one, 67.5 against 51.5; the quirk and the corner offset carry
 * over.
 */
const TALL_ADAPTER: LabwareDescription = {
  ...SHORT_ADAPTER,
  displayName: 'Quillmark Zevo EV Resin Tips Tall Adapter for Third-party Evotips',
  dimensions: [130.5, 98, 67.5],
};

/**
 * The quirks array replaces the inherited one as a whole, so stackingMaxFive has to be repeated.
 * The wider outline of 156.5 also needs its own corner offset.
 */
const TALL_ADAPTER_IN_TIP_RACK_ADAPTER: LabwareDescription = {
  ...SHORT_ADAPTER,
  displayName: 'Quillmark Zevo EV Resin Tips Tall Adapter for Third-party Evotips in 96 Tip Rack Adapter',
  quirks: ['tiprackAdapterFor96Channel', 'stackingMaxFive'],
  dimensions: [156.5, 98, 132],
  cornerOffsetFromSlot: [-14.25, -3.5, 0],
};

/**
 * The load names here are the keys that the top adapter's offsets use.
 */
export const evResinTips: LabwareRecipe[] = [
  LOADED_TOP_ADAPTER,
  { loadName: 'ev_resin_tips_zevo_short_adapter', versions: [SHORT_ADAPTER] },
  { loadName: 'ev_resin_tips_zevo_tall_adapter', versions: [TALL_ADAPTER] },
  { loadName: 'ev_resin_tips_zevo_96_tiprack_adapter', versions: [TALL_ADAPTER_IN_TIP_RACK_ADAPTER] },
];
