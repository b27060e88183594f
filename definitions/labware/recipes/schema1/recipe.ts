import type { GridPlaces } from '#definitions/labware/recipes/recipe.ts';
import type { LabwareDefinition1 } from '#definitions/labware/types.ts';

/** A labware of the oldest format. */
export interface LabwareRecipe1 {
  /** In the order in which the definition holds them. */
  metadata: LabwareDefinition1['metadata'];
  grids: LegacyGrid[];
}

/** `x` and `y` are the corner of a well's outline that is nearest to the origin, not its centre. */
export type LegacyGrid = GridPlaces & {
  z: number;
  depth?: number;
  /** Equal to `depth` when left out. */
  height?: number;
  totalLiquidVolume?: number;
} & (
    | { diameter: number; length?: undefined; width?: undefined }
    | { diameter?: undefined; length: number; width: number }
  );
