/*
 * Turns a protocol's liquid declarations and load commands into what a deck view needs: a list of
 * liquids with colours, volumes by liquid, and colours by well. Loads are indexed by labware, then
 * well, then liquid, and a well with two or more liquids in that index counts as mixed. The liquid
 * list and the volume tables name a mixture through the same sorted id, which is what lets a
 * colour be found by id later. Repeated loads of one liquid into one well replace each other,
 * while different liquids in a well add up. The functions share no state and leave their inputs
 * unchanged.
 */
import { LIQUID_DISPLAY_PALETTE, MIXED_LIQUIDS_DISPLAY_COLOR } from './liquid-colors.ts';
import {
  EMPTY_LIQUID_ID,
  type Liquid,
  type LoadLiquidCommand,
  type RunTimeCommand,
  type VolumeByWell,
} from './types.ts';

/** A declared liquid with its colour, or the mixture that stands for several liquids in one well. */
export interface DisplayLiquid {
  id: string;
  /** Null for a mixture. */
  displayName: string | null;
  description: string;
  displayColor: string;
  /** How many liquids a mixture is made of. */
  totalLiquids?: number;
}

export interface LabwareLiquidVolumes {
  labwareId: string;
  volumeByWell: VolumeByWell;
}

/** By liquid id: one entry for each labware that holds the liquid. */
export type LiquidVolumesByLiquid = Record<string, LabwareLiquidVolumes[]>;

export interface WellVolume {
  /** One well, or the first and last well of a column. */
  wellName: string;
  volume: number;
}

/** The liquids that the protocol loads, then one mixture for each set of liquids that share a well. */
export function getLiquidsWithMixedGroups(
  declaredLiquids: readonly Liquid[],
  commands: readonly RunTimeCommand[],
): DisplayLiquid[] {
  // The palette colour goes by the position in the declared list and wraps round at the end, so a
  // liquid without a colour of its own keeps the same one however the commands are ordered.
  const declared = new Map<string, DisplayLiquid>(
    declaredLiquids.map((liquid, index) => [
      liquid.id,
      {
        ...liquid,
        displayColor: liquid.displayColor ?? LIQUID_DISPLAY_PALETTE[index % LIQUID_DISPLAY_PALETTE.length]!,
      },
    ]),
  );
  const loads = getLoadLiquidCommands(commands);
  // The set keeps the order of first load and drops repeats; an id that was never declared yields
  // no entry.
  const used = [...new Set(loads.map(({ params }) => params.liquidId))].flatMap(id => declared.get(id) ?? []);

  const mixtures = new Map<string, DisplayLiquid>();
  for (const wells of collectWells(toLabwareVolumes(loads)).values()) {
    for (const volumes of wells.values()) {
      if (volumes.size < 2) continue;
      // Wells with the same set of liquids get the same id, so a later one overwrites an equal
      // entry and the mixture is listed once.
      const id = getMixtureId(volumes);
      // An empty name falls back to the id too, because the test is for a falsy name and not just
      // a missing one.
      const names = sortedIds(volumes).map(liquidId => declared.get(liquidId)?.displayName || liquidId);
      mixtures.set(id, {
        id,
        displayColor: MIXED_LIQUIDS_DISPLAY_COLOR,
        description: names.join(', '),
        totalLiquids: names.length,
        displayName: null,
      });
    }
  }
  return [...used, ...mixtures.values()];
}

/** What each liquid fills at the start of the protocol; wells with several liquids stand under their mixture. */
export function getLabwareLiquidVolumesByLiquid(commands: readonly RunTimeCommand[]): LiquidVolumesByLiquid {
  const loads = getLoadLiquidCommands(commands).filter(({ params }) => params.liquidId !== EMPTY_LIQUID_ID);
  return groupMixedLiquidWells(groupLoadLiquidsByLiquid(loads));
}

/**
 * Merges loads by liquid, labware and well, and the later volume wins: { A1: 10 } followed by {
 * A1: 5, B1: 5 } gives { A1: 5, B1: 5 }, not 15 in A1.
 */
export function groupLoadLiquidsByLiquid(commands: readonly LoadLiquidCommand[]): LiquidVolumesByLiquid {
  const byLiquid = new Map<string, Map<string, VolumeByWell>>();
  for (const { params } of commands) {
    const byLabware = getOrAdd(byLiquid, params.liquidId, () => new Map<string, VolumeByWell>());
    byLabware.set(params.labwareId, { ...byLabware.get(params.labwareId), ...params.volumeByWell });
  }
  return toVolumesByLiquid(byLiquid);
}

/**
 * Moves shared wells out of their liquids and into a mixture. With water in A1 (10) and B1 (20)
 * and dye in A1 (5), water keeps only B1 with 20 and mixed-dye-water gets A1 with 15. A liquid
 * that is mixed in every well has no entry of its own left.
 */
export function groupMixedLiquidWells(volumesByLiquid: LiquidVolumesByLiquid): LiquidVolumesByLiquid {
  const labwareVolumes = Object.entries(volumesByLiquid).flatMap(([liquidId, entries]) =>
    entries.map(entry => ({ liquidId, ...entry })),
  );
  const wellsByLabware = collectWells(labwareVolumes);
  const pure = new Map<string, Map<string, VolumeByWell>>();
  const mixed = new Map<string, Map<string, VolumeByWell>>();

  for (const { liquidId, labwareId, volumeByWell } of labwareVolumes) {
    for (const [wellName, volume] of Object.entries(volumeByWell)) {
      // Both lookups find something because the index was built from this same list.
      if (wellsByLabware.get(labwareId)!.get(wellName)!.size === 1) {
        addVolume(pure, liquidId, labwareId, wellName, volume);
      }
    }
  }
  for (const [labwareId, wells] of wellsByLabware) {
    for (const [wellName, volumes] of wells) {
      if (volumes.size < 2) continue;
      const total = [...volumes.values()].reduce((sum, volume) => sum + volume, 0);
      addVolume(mixed, getMixtureId(volumes), labwareId, wellName, total);
    }
  }
  return { ...toVolumesByLiquid(pure), ...toVolumesByLiquid(mixed) };
}

/** Colour by well for one labware; where liquids overlap, the later one shows. */
export function getLabwareWellColors(
  labwareId: string,
  liquids: readonly Liquid[],
  volumesByLiquid: LiquidVolumesByLiquid,
  commands: readonly RunTimeCommand[],
): Record<string, string> {
  const colors = new Map(
    getLiquidsWithMixedGroups(liquids, commands).map(({ id, displayColor }) => [id, displayColor]),
  );
  const colorByWell: Record<string, string> = {};
  // Volumes from groupMixedLiquidWells hold a well under one id only; for ungrouped volumes the
  // key order of the object decides which colour stays.
  for (const [liquidId, entries] of Object.entries(getLiquidsByIdForLabware(labwareId, volumesByLiquid))) {
    for (const wellName of entries.flatMap(({ volumeByWell }) => Object.keys(volumeByWell))) {
      colorByWell[wellName] = colors.get(liquidId) ?? '';
    }
  }
  return colorByWell;
}

/** The liquids of one labware only. */
export function getLiquidsByIdForLabware(
  labwareId: string,
  volumesByLiquid: LiquidVolumesByLiquid,
): LiquidVolumesByLiquid {
  return Object.fromEntries(
    Object.entries(volumesByLiquid)
      .map(
        ([liquidId, entries]) => [liquidId, entries.filter(entry => entry.labwareId === labwareId)] as const,
      )
      .filter(([, entries]) => entries.length > 0),
  );
}

/** Lists wells with their volumes; a column whose wells all hold the same becomes one entry. */
export function groupWellsByEqualVolume(
  volumeByWell: VolumeByWell,
  wellColumns: readonly (readonly string[])[],
): WellVolume[] {
  // For the column A1, B1 with 50 in both, the result is one entry "A1: B1" with 50, the volume of
  // each well and not their sum. If B1 has no volume or another one, the filled wells are listed
  // singly. A volume of 0 counts as filled, and wells outside the given columns are left out.
  return wellColumns.flatMap(column => {
    const filled = column.flatMap(wellName => {
      const volume = volumeByWell[wellName];
      return volume == null ? [] : [{ wellName, volume }];
    });
    const [first] = filled;
    const isEven = filled.length === column.length && filled.every(({ volume }) => volume === first?.volume);
    return isEven && first != null && column.length > 1
      ? [{ wellName: `${first.wellName}: ${column.at(-1)}`, volume: first.volume }]
      : filled;
  });
}

function getLoadLiquidCommands(commands: readonly RunTimeCommand[]): LoadLiquidCommand[] {
  return commands.filter(command => command.commandType === 'loadLiquid');
}

type VolumeByLiquid = Map<string, number>;

interface VolumesOfLiquid extends LabwareLiquidVolumes {
  liquidId: string;
}

function toLabwareVolumes(commands: readonly LoadLiquidCommand[]): VolumesOfLiquid[] {
  return commands.map(({ params: { liquidId, labwareId, volumeByWell } }) => ({
    liquidId,
    labwareId,
    volumeByWell,
  }));
}

/** By labware and well, in the order of first appearance: what was loaded there. */
function collectWells(entries: readonly VolumesOfLiquid[]): Map<string, Map<string, VolumeByLiquid>> {
  const wellsByLabware = new Map<string, Map<string, VolumeByLiquid>>();
  for (const { liquidId, labwareId, volumeByWell } of entries) {
    const wells = getOrAdd(wellsByLabware, labwareId, () => new Map<string, VolumeByLiquid>());
    for (const [wellName, volume] of Object.entries(volumeByWell)) {
      // A second load of the same liquid replaces its number and leaves the size at 1, so such a
      // well is not taken for a mixture.
      getOrAdd(wells, wellName, () => new Map<string, number>()).set(liquidId, volume);
    }
  }
  return wellsByLabware;
}

function sortedIds(volumes: VolumeByLiquid): string[] {
  return [...volumes.keys()].sort();
}

/**
 * Sorting makes the id independent of the load order: water then dye and dye then water both give
 * mixed-dye-water.
 */
function getMixtureId(volumes: VolumeByLiquid): string {
  return `mixed-${sortedIds(volumes).join('-')}`;
}

function addVolume(
  byLiquid: Map<string, Map<string, VolumeByWell>>,
  liquidId: string,
  labwareId: string,
  wellName: string,
  volume: number,
): void {
  const byLabware = getOrAdd(byLiquid, liquidId, () => new Map<string, VolumeByWell>());
  getOrAdd(byLabware, labwareId, (): VolumeByWell => ({}))[wellName] = volume;
}

/**
 * Plain objects list integer-like keys first, in ascending order, so liquid ids such as "10" and
 * "2" don't keep the order of the map.
 */
function toVolumesByLiquid(byLiquid: Map<string, Map<string, VolumeByWell>>): LiquidVolumesByLiquid {
  return Object.fromEntries(
    [...byLiquid].map(([liquidId, byLabware]) => [
      liquidId,
      [...byLabware].map(([labwareId, volumeByWell]) => ({ labwareId, volumeByWell })),
    ]),
  );
}

/**
 * Runs create only for an absent key and returns the stored value itself, so callers can write
 * into it and the map sees the change.
 */
function getOrAdd<Key, Value>(map: Map<Key, Value>, key: Key, create: () => Value): Value {
  if (!map.has(key)) map.set(key, create());
  return map.get(key)!;
}
