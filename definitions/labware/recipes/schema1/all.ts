import { aluminumBlocks } from './aluminum-blocks.ts';
import { genericRacks } from './generic-racks.ts';
import { genericTipRacks } from './generic-tip-racks.ts';
import { makerRacks } from './maker-racks.ts';
import { makerTipRacks } from './maker-tip-racks.ts';
import type { LabwareRecipe1 } from './recipe.ts';
import { troughsAndTrashes } from './troughs-and-trashes.ts';
import { wellPlates } from './well-plates.ts';

/** Every labware of the oldest format. */
export const ALL_RECIPES_1: readonly LabwareRecipe1[] = [
  ...aluminumBlocks,
  ...genericRacks,
  ...genericTipRacks,
  ...makerRacks,
  ...makerTipRacks,
  ...troughsAndTrashes,
  ...wellPlates,
];
