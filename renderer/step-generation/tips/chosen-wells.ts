import { PARTIAL_COLUMN_NOZZLE_COUNTS } from '#core/helpers/nozzles.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { logError, warn } from '#definitions/log.ts';
import {
  NOZZLE_LAYOUT_ALL,
  NOZZLE_LAYOUT_COLUMN,
  NOZZLE_LAYOUT_PARTIAL_COLUMN,
  NOZZLE_LAYOUT_ROW,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';

/** The well of the primary nozzle in each set of tips that the user has chosen. */
export function getSelectedTipWells({
  wellSets,
  nozzles,
  channels,
  primaryNozzle,
}: {
  wellSets: readonly string[][];
  nozzles: NozzleLayout;
  channels: number;
  primaryNozzle: string;
}): string[] {
  if (channels === 96 && nozzles === NOZZLE_LAYOUT_ALL) return wellSets.map(() => primaryNozzle);
  const isColumn =
    nozzles === NOZZLE_LAYOUT_COLUMN ||
    (channels === 8 && (nozzles === NOZZLE_LAYOUT_ALL || nozzles === NOZZLE_LAYOUT_PARTIAL_COLUMN));
  return wellSets.map(wells => {
    if (!isColumn && nozzles !== NOZZLE_LAYOUT_ROW && wells.length !== 1) {
      logError('Well set for SINGLE nozzle configuration should have exactly 1 well');
    }
    return wells.at(isColumn && primaryNozzle.startsWith('H') ? -1 : 0)!;
  });
}

/**
 * Protocols name the well of the front nozzle where a part of a column is in use, steps that of the back one. At the
 * end of a column it is the last well.
 */
export function shiftWellsForPartialColumn({
  labwareDef,
  wells,
  primaryNozzle,
}: {
  labwareDef: LabwareDefinition;
  wells: readonly string[];
  primaryNozzle: string;
}): string[] {
  const distance = (PARTIAL_COLUMN_NOZZLE_COUNTS[primaryNozzle] ?? 1) - 1;
  return wells.map(well => {
    const column = labwareDef.ordering.find(names => names.includes(well));
    if (!column) {
      warn(`Could not find column for ${well} in ${labwareDef.parameters.loadName}`);
      return well;
    }
    return column[Math.min(column.indexOf(well) + distance, column.length - 1)]!;
  });
}
