/*
 * Expands a compact recipe into the full liquid properties of a pipette. `expandLiquidRecipe`
 * walks the tips: the index of a tip picks its values from the lists, and its key picks its table.
 * `expandTip` brings that table into one shape for both directions, and `expandTables` passes it
 * through `mapTables`, where open tables are filled. Complete tables and flow rates given as
 * objects go into the result by reference, so changing them there would change the recipe too.
 */
import type {
  ApiLevelFlowRate,
  PipetteLiquidClass,
  PipetteLiquidProperties,
  SegmentTable,
  SegmentTableSet,
  SupportedTip,
  TipKey,
  TipOverlapTable,
} from '../types.ts';
import { type PipetteGeneration, type PipetteVersions, valueFor } from '../versions.ts';
import { fillSegmentTable, type OpenSegmentTable } from './open-tables.ts';

/** A number holds for the API level of the pipette's generation as well. */
type FlowRate = number | ApiLevelFlowRate;

type TableRecipe = SegmentTable | OpenSegmentTable;

interface TableSetRecipe {
  default: { '1': TableRecipe; '2'?: TableRecipe };
  [tiprackUri: `${string}/${string}/${string}`]: TableRecipe;
}

/** Lists hold one value for each tip, in the order of `tips`. */
export interface LiquidRecipe {
  minVolume: number;
  maxVolume: number;
  defaultTipracks: string[];
  tips: TipKey[];
  uiMaxFlowRates?: (number | undefined)[];
  flowRates: [aspirate: FlowRate, dispense: FlowRate, blowOut: FlowRate][];
  flowAcceleration?: number;
  tipLengths: number[];
  returnTipHeights?: number[];
  pushOutVolumes: number[];
  /** One table serves both directions as table "1" unless the directions are told apart. */
  tables: Partial<Record<TipKey, TableRecipe | { aspirate: TableSetRecipe; dispense: TableSetRecipe }>>;
  tipOverlaps?: TipOverlapTable;
}

export interface LiquidVersions extends PipetteVersions<LiquidRecipe> {
  liquidClass: PipetteLiquidClass;
}

export function expandLiquidRecipe(
  recipe: LiquidRecipe,
  generation: PipetteGeneration,
): PipetteLiquidProperties {
  return {
    $qmSharedSchema: '#/pipette/schemas/2/pipetteLiquidPropertiesSchema.json',
    supportedTips: Object.fromEntries(
      recipe.tips.map((tip, index) => [tip, expandTip(recipe, generation, tip, index)]),
    ),
    maxVolume: recipe.maxVolume,
    minVolume: recipe.minVolume,
    defaultTipracks: recipe.defaultTipracks,
  };
}

function expandTip(
  recipe: LiquidRecipe,
  generation: PipetteGeneration,
  tip: TipKey,
  index: number,
): SupportedTip {
  const { uiMaxFlowRates, flowAcceleration, returnTipHeights, tipOverlaps } = recipe;
  const uiMaxFlowRate = uiMaxFlowRates && valueFor(uiMaxFlowRates, index);
  const [aspirateRate, dispenseRate, blowOutRate] = valueFor(recipe.flowRates, index);
  // Each tip in `tips` needs an entry in `tables`; without one the `in` check below throws a
  // TypeError. Entries for other tips are ignored.
  const table = recipe.tables[tip]!;
  const { aspirate, dispense } = 'aspirate' in table ? table : inBothDirections(table);
  // Optional fields are spread in so that their key is absent rather than undefined. Comparing
  // with undefined keeps a value of 0.
  return {
    ...(uiMaxFlowRate !== undefined && { uiMaxFlowRate }),
    defaultAspirateFlowRate: expandFlowRate(aspirateRate, generation),
    defaultDispenseFlowRate: expandFlowRate(dispenseRate, generation),
    defaultBlowOutFlowRate: expandFlowRate(blowOutRate, generation),
    ...(flowAcceleration !== undefined && { defaultFlowAcceleration: flowAcceleration }),
    defaultTipLength: valueFor(recipe.tipLengths, index),
    ...(returnTipHeights && { defaultReturnTipHeight: valueFor(returnTipHeights, index) }),
    aspirate: expandTables(aspirate),
    dispense: expandTables(dispense),
    ...(tipOverlaps && { defaultTipOverlapDictionary: tipOverlaps }),
    defaultPushOutVolume: valueFor(recipe.pushOutVolumes, index),
  };
}

/**
 * A plain 6 becomes `{ default: 6, valuesByApiLevel: { '2.14': 6 } }` for generation 3, and the
 * same under '2.0' for the others.
 */
function expandFlowRate(rate: FlowRate, generation: PipetteGeneration): ApiLevelFlowRate {
  if (typeof rate !== 'number') return rate;
  return { default: rate, valuesByApiLevel: { [generation === 3 ? '2.14' : '2.0']: rate } };
}

function inBothDirections(table: TableRecipe): { aspirate: TableSetRecipe; dispense: TableSetRecipe } {
  const tables = { default: { '1': table } };
  return { aspirate: tables, dispense: tables };
}

/**
 * Takes `default` out first because it holds tables by version, one level deeper than the tiprack
 * URIs beside it. If it went through `mapTables` with them, it would be mistaken for an open
 * table.
 */
function expandTables({ default: byVersion, ...byTiprack }: TableSetRecipe): SegmentTableSet {
  return { ...mapTables(byTiprack), default: mapTables(byVersion) } as SegmentTableSet;
}

function mapTables(tables: Record<string, TableRecipe>): Record<string, SegmentTable> {
  return Object.fromEntries(
    Object.entries(tables).map(([key, table]) => [
      key,
      Array.isArray(table) ? table : fillSegmentTable(table),
    ]),
  );
}
