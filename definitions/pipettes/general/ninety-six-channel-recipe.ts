/*
 * Expands the compact recipe of a 96-channel pipette into its full general properties. The keys of
 * tipOverlaps decide which nozzle maps exist; from them come the nozzles of each map and its
 * pick-up settings, with the full map going to the cam and the others to the press fit. Overlaps
 * for a single tip are derived from those of the map, and the recipe's own entries for that tip
 * are laid over them.
 */
import { NOZZLE_ROWS } from '../nozzle-layouts.ts';
import type { PickUpTipConfiguration, PipetteGeneralProperties, TipKey } from '../types.ts';
import type { PipetteFolder } from '../versions.ts';
import {
  type CommonRecipe,
  expandCommonRecipe,
  expandOverlaps,
  expandPlunger,
  expandSensors,
  type OverlapRecipe,
} from './recipe.ts';

/**
 * Speed comes first here, while dropCam and ejectTip begin with the current; mixing up the orders
 * still type-checks.
 */
type Motion = [speed: number, distance: number, current: number];

/** Few nozzles press on to pick tips up; all of them together pull a whole rack on by a cam. */
export interface NinetySixChannelRecipe extends CommonRecipe {
  partialTipCounts: number[];
  dropCam: [current: number, speed: number, distance: number, prepDistance: number, prepSpeed: number];
  ejectTip?: [current: number, speed: number, distance: number];
  singlePickUp: Motion;
  columnAndRowPickUp: Motion;
  fullPickUp: Motion;
  /**
   * Distance before speed, the reverse of Motion.
   */
  fullPickUpPreparation: [distance: number, speed: number];
  /** Tips that have entries of their own in every nozzle map but the rows. */
  tips: TipKey[];
  /** By nozzle map, which also gives the maps and their order, then by overlap version. */
  tipOverlaps: Record<string, Record<string, OverlapRecipe>>;
  /** Where a tip's own entry differs from the map's. */
  tipOverlapsByTip?: Record<string, Partial<Record<TipKey, Record<string, OverlapRecipe>>>>;
}

/**
 * A map default of exactly this value counts as a placeholder: overlapsOfTip then keeps it as the
 * tip's default instead of taking a rack's value.
 */
const UNMEASURED_OVERLAP = 10.5;

export function expandNinetySixChannelRecipe(
  recipe: NinetySixChannelRecipe,
  folder: PipetteFolder,
): PipetteGeneralProperties {
  // Must contain Full, because the cam settings below read that entry without a check.
  const maps = Object.keys(recipe.tipOverlaps);
  const [current, speed, distance, prepDistance, prepSpeed] = recipe.dropCam;
  return {
    ...expandCommonRecipe(recipe, folder, 3, 96),
    validNozzleMaps: { maps: Object.fromEntries(maps.map(map => [map, nozzlesOfMap(map)])) },
    pickUpTipConfigurations: {
      pressFit: {
        presses: 1,
        increment: 0,
        configurationsByNozzleMap: expandPickUp(
          recipe,
          maps.filter(map => map !== 'Full'),
        ),
      },
      camAction: {
        prep_move_distance: recipe.fullPickUpPreparation[0],
        prep_move_speed: recipe.fullPickUpPreparation[1],
        connectTiprackDistanceMM: 7,
        configurationsByNozzleMap: expandPickUp(recipe, ['Full']),
      },
    },
    dropTipConfigurations: {
      ...(recipe.ejectTip && {
        plungerEject: {
          current: recipe.ejectTip[0],
          speed: recipe.ejectTip[1],
          distance: recipe.ejectTip[2],
        },
      }),
      camAction: { current, speed, distance, prep_move_distance: prepDistance, prep_move_speed: prepSpeed },
    },
    plungerPositionsConfigurations: { default: expandPlunger(recipe.plunger) },
    availableSensors: expandSensors({ pressure: 2, capacitive: 2, environment: 1 }),
    partialTipConfigurations: { partialTipSupported: true, availableConfigurations: recipe.partialTipCounts },
    quirks: [],
    backCompatNames: [],
    tipPresenceCheckDistanceMM: 8,
    endTipActionRetractDistanceMM: 2,
  };
}

/**
 * SingleA1 gives A1, Column1 gives nozzle 1 of every row, and RowA gives A1 to A12. Any other
 * name, such as Full, gives all nozzles row by row.
 */
function nozzlesOfMap(map: string): string[] {
  const columns = Array.from({ length: 12 }, (_, index) => index + 1);
  if (map.startsWith('Single')) return [map.slice('Single'.length)];
  if (map.startsWith('Column')) return NOZZLE_ROWS.map(row => row + map.slice('Column'.length));
  if (map.startsWith('Row')) return columns.map(column => map.slice('Row'.length) + column);
  return NOZZLE_ROWS.flatMap(row => columns.map(column => row + column));
}

function expandPickUp(recipe: NinetySixChannelRecipe, maps: string[]) {
  return Object.fromEntries(
    maps.map(map => {
      const overlaps = recipe.tipOverlaps[map]!;
      const [speed, distance, current] = motionOfMap(recipe, map);
      // Speed, distance and current are the same for all tips of a map; only the overlaps differ.
      const configuration = (byVersion: Record<string, OverlapRecipe>): PickUpTipConfiguration => ({
        speed,
        distance,
        current,
        tipOverlaps: expandOverlaps(byVersion),
      });
      // Row maps get just the default entry. In the other maps, an override from tipOverlapsByTip
      // replaces a whole overlap version, not single racks within it.
      const tips = map.startsWith('Row') ? [] : recipe.tips;
      return [
        map,
        {
          default: configuration(overlaps),
          ...Object.fromEntries(
            tips.map(tip => [
              tip,
              configuration({ ...overlapsOfTip(tip, overlaps), ...recipe.tipOverlapsByTip?.[map]?.[tip] }),
            ]),
          ),
        },
      ];
    }),
  );
}

function motionOfMap(recipe: NinetySixChannelRecipe, map: string): Motion {
  if (map === 'Full') return recipe.fullPickUp;
  return map.startsWith('Single') ? recipe.singlePickUp : recipe.columnAndRowPickUp;
}

/** What the map says of the racks of one volume. 20 µL tips came late: they only have the newest values. */
function overlapsOfTip(tip: TipKey, byVersion: Record<string, OverlapRecipe>): Record<string, OverlapRecipe> {
  const volume = tip.slice(1);
  const versions = Object.entries(byVersion).map(([version, overlaps]): [string, OverlapRecipe] => {
    const racks = Object.entries(overlaps).filter(([rack]) => rack.replace(/^(plain|filter)/, '') === volume);
    // The first matching rack sets the tip's default: for t50, a plain50 entry listed first wins
    // over the map's default. Without a matching rack the map's default stays.
    const own = overlaps.default === UNMEASURED_OVERLAP ? undefined : racks[0]?.[1];
    return [version, { default: own ?? overlaps.default, ...Object.fromEntries(racks) }];
  });
  // Stores the last listed version under v0 as the only one, so versions have to be listed from
  // oldest to newest. With a single version nothing is renamed.
  return tip === 't20' && versions.length > 1 ? { v0: versions.at(-1)![1] } : Object.fromEntries(versions);
}
