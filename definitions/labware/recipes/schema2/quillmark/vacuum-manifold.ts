/*
 * Describes the parts that enclose a vacuum module: two collars written out by hand and four
 * spacers built by spacer(). Shared fields come from PART, and the tall collar is spread from the
 * short one, so an edit to either base reaches further than the object it sits in. The exported
 * list calls spacer() while the module loads, which works because function declarations are
 * hoisted, but PART, THIN_SPACERS and SPACER_QUIRKS must stay above that list.
 */
import type { LabwareDescription, LabwareRecipe } from '#definitions/labware/recipes/recipe.ts';
import type { LabwareQuirk } from '#definitions/labware/types.ts';

const PART = {
  displayCategory: 'adapter',
  brand: { brand: 'Quillmark', brandId: [] },
  format: '96Standard',
  isDeckSlotCompatible: false,
  allowedRoles: ['adapter'],
  stackLimit: 1,
  stackingOffsetWithModule: { vacuumModuleV1: 0 },
} satisfies Partial<LabwareDescription>;

/** The collar closes the module around a filter plate; its one well is the room below. */
const SHORT_COLLAR: LabwareDescription = {
  ...PART,
  displayName: 'Quillmark Vacuum Manifold Collar Short',
  quirks: ['vacuumModuleDock', 'providesStackingDefault'],
  isMovableAdapter: true,
  dimensions: [150.5, 108.6, 44.48],
  grid: {
    names: 'A1',
    x: 63.88,
    y: 42.74,
    z: 4.85,
    depth: 39.63,
    xDimension: 106.8,
    yDimension: 39.48,
    totalLiquidVolume: 300_000,
  },
  stackingOffsetWithLabware: { default: 4.97 },
  gripForce: 25,
  gripHeightFromLabwareBottom: 33.3,
  containedSpace: { shape: 'rectangular', origin: [0, 0, 0], dimensions: [134, 92, 50] },
};

/**
 * Quirks, grip force and the default stacking offset come from the short collar. The grip point
 * rises with the height: 73.68 - 44.48 = 29.2, and 33.3 + 29.2 = 62.5. As in the short collar, z
 * plus depth gives the full height: 4.85 + 68.83 = 73.68.
 */
const TALL_COLLAR: LabwareDescription = {
  ...SHORT_COLLAR,
  displayName: 'Quillmark Vacuum Manifold Collar Tall',
  dimensions: [150.5, 108.6, 73.68],
  grid: {
    names: 'A1',
    x: 63.88,
    y: 42.74,
    z: 4.85,
    depth: 68.83,
    xDimension: 106.8,
    yDimension: 73.2,
    totalLiquidVolume: 500_000,
  },
  gripHeightFromLabwareBottom: 62.5,
  containedSpace: { shape: 'rectangular', origin: [0, 0, 0], dimensions: [134, 92, 60] },
};

/** Each stands on the others, but not on its like. */
const THIN_SPACERS = [
  'quillmark_vacuum_manifold_spacer_3.2mm',
  'quillmark_vacuum_manifold_spacer_5.2mm',
  'quillmark_vacuum_manifold_spacer_7.25mm',
];

/**
 * The three thin spacers share this one array, so a change made in place would show in all of
 * them; the 12.8 spacer copies it before adding its own quirk.
 */
const SPACER_QUIRKS: LabwareQuirk[] = ['providesStackingDefault', 'gripperIncompatible', 'vacuumSpacer'];

export const vacuumManifold: LabwareRecipe[] = [
  { loadName: 'quillmark_vacuum_manifold_collar_short', versions: [SHORT_COLLAR] },
  { loadName: 'quillmark_vacuum_manifold_collar_tall', versions: [TALL_COLLAR] },
  spacer('3.2', { height: 3.2, quirks: SPACER_QUIRKS, overlap: 0 }),
  spacer('5.2', { height: 5.2, quirks: SPACER_QUIRKS, overlap: 0 }),
  spacer('7.25', { height: 7.25, quirks: SPACER_QUIRKS, overlap: 0 }),
  // Named for its height without the overlap.
  spacer('12.8', { height: 18.3, quirks: [...SPACER_QUIRKS, 'vacuumSpacerSeat'], overlap: 5.5 }),
];

/**
 * The overlap becomes the default stacking offset, while the thin spacers are entered at 0. For
 * 12.8 that means 5.5 by default, leaving 18.3 - 5.5 = 12.8 showing, but no overlap on a thin
 * spacer.
 */
function spacer(
  name: string,
  { height, quirks, overlap }: { height: number; quirks: LabwareQuirk[]; overlap: number },
): LabwareRecipe {
  // This must spell the name exactly as THIN_SPACERS does, or a thin spacer would be listed as its
  // own parent. '3.2' keeps the other two as parents; '12.8' is not in the list and keeps all
  // three.
  const loadName = `quillmark_vacuum_manifold_spacer_${name}mm`;
  const parents = THIN_SPACERS.filter(parent => parent !== loadName);
  return {
    loadName,
    versions: [
      {
        ...PART,
        displayName: `Quillmark Vacuum Manifold Spacer ${name} mm`,
        quirks,
        isMovableAdapter: false,
        dimensions: [128, 86, height],
        compatibleParentLabware: parents,
        stackingOffsetWithLabware: {
          default: overlap,
          ...Object.fromEntries(parents.map(parent => [parent, 0])),
        },
      },
    ],
  };
}
