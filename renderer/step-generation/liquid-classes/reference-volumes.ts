/*
 * Works out at which volumes a liquid class's tables are to be read for a transfer, and how many
 * wells one tip load serves. The path in the query is only a request: when the tip cannot hold
 * enough for two wells, the volumes of single transfers are returned instead. The tip's capacity
 * is found once and handed to the branch that needs it. Tables that are missing count as 0 in all
 * sums.
 */
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefIsStandard } from '#definitions/labware/uri.ts';
import { linearInterpolate } from '#definitions/liquid-classes/linear-interpolate.ts';
import type { ByVolume } from '#definitions/liquid-classes/types.ts';
import { warn } from '#definitions/log.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';

/**
 * What one tip load does: one well into one ("single"), several wells into one ("multiAspirate") or one into
 * several ("multiDispense").
 */
export type TransferPath = 'single' | 'multiAspirate' | 'multiDispense';

interface BySide {
  aspirate: number;
  dispense: number;
}

export interface TransferReferenceVolumes {
  /** The volumes in µL at which a liquid class's tables by volume are read. */
  referenceVolumes: {
    airGap: BySide;
    correction: BySide;
    flowRate: BySide;
    pushOut: number;
    /**
     * This and the disposal volume are set only when the result is for multi dispense.
     */
    conditioning?: number;
    disposal?: number;
  };
  /**
   * Not supported also when a multi-well path was asked for but gave way to single transfers, so
   * callers should go by this and not by the path they sent.
   */
  multiWellHandling: { isSupported: false } | { isSupported: true; numWellsToFitInTip: number };
}

export interface TransferReferenceVolumesQuery {
  path: TransferPath;
  /** For each well, above 0. */
  volume: number;
  pipetteSpecs: PipetteV2Specs;
  tiprackDefinition: LabwareDefinition | null;
  conditioningByVolume: ByVolume | null;
  disposalByVolume: ByVolume | null;
  numAspirateWells: number;
  numDispenseWells: number;
  aspirateAirGapByVolume: ByVolume;
}

export function getTransferReferenceVolumes(query: TransferReferenceVolumesQuery): TransferReferenceVolumes {
  const { path, volume, numAspirateWells } = query;
  warnOfWellCounts(query);
  const capacity = getTipCapacity(query);
  if (path === 'multiDispense' && canDispenseTwice(query, capacity)) {
    return getMultiDispenseVolumes(query, capacity);
  }
  // With a capacity of 50 and 20 µL per well, two wells fit and the load is 40. At 30 µL two wells
  // would need 60, so the transfer becomes single. Each well is aspirated on its own, hence the
  // flow rate for aspirating is read at the volume of one well, but for dispensing at the whole
  // load.
  if (path === 'multiAspirate' && capacity >= 2 * volume) {
    const numWellsToFitInTip = Math.min(Math.floor(capacity / volume), numAspirateWells);
    const load = numWellsToFitInTip * volume;
    return {
      referenceVolumes: {
        airGap: { aspirate: load, dispense: 0 },
        correction: { aspirate: load, dispense: load },
        pushOut: load,
        flowRate: { aspirate: volume, dispense: load },
      },
      multiWellHandling: { isSupported: true, numWellsToFitInTip },
    };
  }
  return getSingleVolumes(query, capacity);
}

/** What the tip holds that dispenses a volume in several portions. */
export function getMultiDispenseTipVolume(
  volume: number,
  conditioningByVolume: ByVolume | null,
  disposalByVolume: ByVolume | null,
  includeConditioning = true,
): number {
  // Both tables are read at the total volume, not per well. For 40 µL with readings of 5 for
  // conditioning and 3 for disposal the tip holds 48, or 43 without conditioning.
  return (
    volume +
    (includeConditioning ? readTable(conditioningByVolume, volume) : 0) +
    readTable(disposalByVolume, volume)
  );
}

function getSingleVolumes(
  { volume, aspirateAirGapByVolume }: TransferReferenceVolumesQuery,
  capacity: number,
): TransferReferenceVolumes {
  // The air gap takes up room too, so it can add a load: 100 µL with an air gap of 5 in a tip of
  // 50 gives ceil(105 / 50) = 3 loads of about 33.3 µL. As the volume is above 0, there is at
  // least one load and the division below holds.
  const loads = Math.ceil((volume + readTable(aspirateAirGapByVolume, volume)) / capacity);
  const load = volume / loads;
  return {
    referenceVolumes: {
      airGap: { aspirate: load, dispense: 0 },
      correction: { aspirate: load, dispense: load },
      pushOut: load,
      flowRate: { aspirate: load, dispense: load },
    },
    multiWellHandling: { isSupported: false },
  };
}

function getMultiDispenseVolumes(
  { volume, conditioningByVolume, disposalByVolume, numDispenseWells }: TransferReferenceVolumesQuery,
  capacity: number,
): TransferReferenceVolumes {
  const getTipVolume = (wells: number, includeConditioning = true) =>
    getMultiDispenseTipVolume(wells * volume, conditioningByVolume, disposalByVolume, includeConditioning);
  let wells = 0;
  // Tries one well more until the tip is full or the wells run out. With 10 µL per well, 5 each
  // for conditioning and disposal and a capacity of 50, four wells need 50 and five need 60, so it
  // stops at 4.
  while (wells < numDispenseWells && getTipVolume(wells + 1) <= capacity) wells += 1;
  const load = wells * volume;
  // Air gaps are read without conditioning, and for dispensing at what remains after the first
  // well: with four wells of 10 and a disposal of 5, at 45 and 35.
  return {
    referenceVolumes: {
      airGap: { aspirate: getTipVolume(wells, false), dispense: getTipVolume(wells - 1, false) },
      correction: { aspirate: getTipVolume(wells), dispense: volume },
      flowRate: { aspirate: getTipVolume(wells), dispense: volume },
      pushOut: volume,
      conditioning: load,
      disposal: load,
    },
    multiWellHandling: { isSupported: true, numWellsToFitInTip: wells },
  };
}

/** For racks of other makers nobody can tell. */
function canDispenseTwice(query: TransferReferenceVolumesQuery, capacity: number): boolean {
  const { tiprackDefinition, conditioningByVolume, disposalByVolume, aspirateAirGapByVolume } = query;
  if (!getLabwareDefIsStandard(tiprackDefinition)) return true;
  // Multi dispense needs both tables; a class that lacks either is handled by single transfers.
  if (!conditioningByVolume || !disposalByVolume) return false;
  const volume = 2 * query.volume;
  const isConditioned = readTable(conditioningByVolume, volume) !== 0;
  // The air gap takes up room only when there is no conditioning. For 20 µL per well the tables
  // are read at 40; readings of 5 and 5 then need a capacity of 50.
  const airGap = isConditioned ? 0 : readTable(aspirateAirGapByVolume, volume);
  return capacity >= getMultiDispenseTipVolume(volume, conditioningByVolume, disposalByVolume) + airGap;
}

function getTipCapacity({ volume, pipetteSpecs, tiprackDefinition }: TransferReferenceVolumesQuery): number {
  const { default: ordinary, lowVolumeDefault } = pipetteSpecs.liquids;
  // Volumes below the ordinary minimum use the low-volume limits, if the pipette has them.
  const { maxVolume } = volume < ordinary.minVolume && lowVolumeDefault ? lowVolumeDefault : ordinary;
  // Well A1 speaks for the whole rack. A pipette limit of 1000 with tips of 200 gives 200; without
  // a rack definition the pipette's limit stands alone.
  return Math.min(maxVolume, tiprackDefinition?.wells.A1?.totalLiquidVolume ?? maxVolume);
}

/**
 * Only warns: the volumes are still computed for counts that don't fit the path, such as one
 * source and eight destinations for "single".
 */
function warnOfWellCounts({ path, numAspirateWells, numDispenseWells }: TransferReferenceVolumesQuery): void {
  const isValid = {
    single: numAspirateWells === numDispenseWells,
    multiAspirate: numAspirateWells > numDispenseWells,
    multiDispense: numAspirateWells < numDispenseWells,
  }[path];
  if (!isValid) warn(`Invalid combination of source and destination wells for ${path} path`);
}

/**
 * Falls back to 0 for a missing table, so that the sums above stay numbers.
 */
function readTable(table: ByVolume | null, volume: number): number {
  return linearInterpolate(volume, table ?? []) ?? 0;
}
