import type { WellFill, WellGroup } from '#components/labware/well-types.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { lazyRecord } from '#definitions/lazy-record.ts';
import { warn } from '#definitions/log.ts';
import { LIQUID_DISPLAY_PALETTE, MIXED_LIQUIDS_DISPLAY_COLOR } from '#definitions/protocol/liquid-colors.ts';
import {
  AIR,
  type LiquidContents,
  type LiquidState,
  type TipState,
} from '#renderer/step-generation/robot-state/types.ts';

export interface WellContents {
  wellName: string;
  /** The liquids of which there is any. */
  groupIds: string[];
  ingreds: LiquidContents;
}

/** Nothing is known of a well that the simulated deck lacks. */
export type WellContentsByWell = Readonly<Record<string, WellContents | Record<string, never>>>;

type Wells = LiquidState['labware'][string];

/** Wells that have not changed from one step to the next keep their record, so that nothing is drawn anew. */
const knownContents = new WeakMap<Wells, { definition: LabwareDefinition; contents: WellContentsByWell }>();

/** By labware. Only the labware that has this definition is worth reading; that of others costs nothing. */
export function getWellContentsByLabware(
  labwareLiquids: LiquidState['labware'],
  definition: LabwareDefinition,
): Readonly<Record<string, WellContentsByWell>> {
  return lazyRecord(
    Object.entries(labwareLiquids).map(([labwareId, wells]) => [
      labwareId,
      () => {
        const known = knownContents.get(wells);
        if (known?.definition === definition) return known.contents;
        const contents = getWellContents(wells, definition);
        knownContents.set(wells, { definition, contents });
        return contents;
      },
    ]),
  );
}

function getWellContents(wells: Wells, definition: LabwareDefinition): WellContentsByWell {
  return Object.fromEntries(
    Object.keys(definition.wells).map(wellName => {
      const liquids = wells[wellName];
      if (liquids === undefined) return [wellName, {}];
      const ingreds = Object.fromEntries(Object.entries(liquids).filter(([, { volume }]) => volume > 0));
      return [wellName, { wellName, groupIds: Object.keys(ingreds), ingreds }];
    }),
  );
}

/** Undefined for labware that is no tip rack. */
export function getMissingTipsForTiprack(
  tipState: TipState | null | undefined,
  labwareId: string,
): WellGroup | undefined {
  const tips = tipState?.tipracks[labwareId];
  if (tips === undefined) return undefined;
  return Object.fromEntries(
    Object.entries(tips).flatMap(([wellName, tip]) => (tip === 'EMPTY' ? [[wellName, null]] : [])),
  );
}

export function getWellFillColors(
  contentsByWell: WellContentsByWell,
  colorByLiquid: Readonly<Record<string, string>>,
): WellFill {
  return Object.fromEntries(
    Object.entries(contentsByWell).flatMap(([wellName, { groupIds = [] }]) => {
      const [first, ...others] = groupIds.filter(id => id !== AIR);
      if (first === undefined) return [];
      const color = others.length > 0 ? MIXED_LIQUIDS_DISPLAY_COLOR : colorByLiquid[first];
      return [[wellName, color ?? swatchColors(first)]];
    }),
  );
}

/** The colour of a liquid that has none of its own. */
export function swatchColors(liquidId: string): string {
  const color = /^\d+$/.test(liquidId)
    ? LIQUID_DISPLAY_PALETTE[Number(liquidId) % LIQUID_DISPLAY_PALETTE.length]
    : undefined;
  if (color === undefined && liquidId !== AIR)
    warn(`swatchColors expected an integer liquid id, got ${liquidId}`);
  return color ?? 'transparent';
}
