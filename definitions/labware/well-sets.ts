import { logError } from '#definitions/log.ts';
import {
  NOZZLE_LAYOUT_ROW,
  NOZZLE_LAYOUT_SINGLE,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';
import { getAllColumnWellSets, getAllRowWellSets, getWellNamePerMultiTip } from './multi-tip-wells.ts';
import type { LabwareDefinition } from './types.ts';
import { getLabwareDefURI } from './uri.ts';
import { parseWellName } from './well-names.ts';

export interface PipetteNozzleDetails {
  nozzleConfig: 'full' | 'column' | 'row' | 'single' | null;
  activeNozzleCount: number;
}

export interface WellSetRequest {
  labwareDef: LabwareDefinition;
  wellName: string;
  channels: number;
  pipetteNozzleDetails?: PipetteNozzleDetails;
}

export interface WellSetHelpers {
  /** For every well the wells that an 8-channel pipette reaches from there; wells where a tip misses are left out. */
  getAllWellSetsForLabware: (definition: LabwareDefinition) => string[][];
  /** The wells that are worked on together with the given one; null when the nozzles don't fit. */
  getWellSetForMultichannel: (request: WellSetRequest) => string[] | null;
  canPipetteUseLabware: (
    pipette: { channels: number },
    nozzleLayout: NozzleLayout | null,
    definition?: LabwareDefinition | null,
    isKnownToFit?: unknown,
  ) => boolean;
}

/** Make them once and keep them: they remember the well sets of every labware they met. */
export function makeWellSetHelpers(): WellSetHelpers {
  const known = new Map<string, { definition: LabwareDefinition; wellSets: string[][] }>();

  function getAllWellSetsForLabware(definition: LabwareDefinition): string[][] {
    const uri = getLabwareDefURI(definition);
    const entry = known.get(uri);
    // Custom labware may be edited without a new version.
    if (entry?.definition === definition) return entry.wellSets;
    const wellSets = getAllColumnWellSets(definition);
    known.set(uri, { definition, wellSets });
    return wellSets;
  }

  function getWellSetForMultichannel(request: WellSetRequest): string[] | null {
    const { labwareDef, wellName, channels, pipetteNozzleDetails } = request;
    const layout = pipetteNozzleDetails?.nozzleConfig ?? null;
    if (channels === 12) return getRow(labwareDef, wellName);
    if (channels >= 2 && channels <= 7) return getWellsFrom(labwareDef, wellName, channels);
    if (layout === 'single') return [wellName];
    if (channels === 8) {
      if (layout === 'row') return reportUnhandledLayout();
      const wellSet = getAllWellSetsForLabware(labwareDef).find(wells => wells.includes(wellName));
      const { activeNozzleCount = 8 } = pipetteNozzleDetails ?? {};
      return activeNozzleCount === 8
        ? (wellSet ?? null)
        : getPartialColumn(wellSet ?? [], wellName, activeNozzleCount);
    }
    switch (layout) {
      case null:
      case 'full':
        return getWellNamePerMultiTip(labwareDef, wellName, channels);
      case 'column':
        return labwareDef.ordering.find(column => column.includes(wellName)) ?? null;
      case 'row':
        return getRow(labwareDef, wellName);
      default:
        return reportUnhandledLayout();
    }
  }

  return {
    getAllWellSetsForLabware,
    getWellSetForMultichannel,
    canPipetteUseLabware: ({ channels }, nozzleLayout, definition, isKnownToFit) => {
      if (channels === 1 || nozzleLayout === NOZZLE_LAYOUT_SINGLE || isKnownToFit != null) return true;
      if (!definition) return false;
      const wellSets =
        nozzleLayout === NOZZLE_LAYOUT_ROW
          ? getAllRowWellSets(definition)
          : getAllWellSetsForLabware(definition);
      return wellSets.length > 0;
    },
  };
}

/** The front nozzles alone: the set's last wells up to and including the given one. */
function getPartialColumn(wellSet: string[], wellName: string, activeNozzleCount: number): string[] {
  const end = wellSet.lastIndexOf(wellName) + 1;
  return wellSet.slice(Math.max(0, end - activeNozzleCount), end);
}

function getWellsFrom({ ordering }: LabwareDefinition, wellName: string, count: number): string[] {
  const inOrder = ordering.flat();
  const start = inOrder.indexOf(wellName);
  return start < 0 ? [] : inOrder.slice(start, start + count);
}

/** One well per column, all with the same row letters. */
function getRow({ ordering }: LabwareDefinition, wellName: string): string[] {
  const row = parseWellName(wellName)?.row;
  return ordering.flatMap(column => column.find(name => parseWellName(name)?.row === row) ?? []);
}

function reportUnhandledLayout(): null {
  logError('Unhandled nozzleConfig case.');
  return null;
}
