import { getTiprackVolume } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { PipetteV2Specs } from '#definitions/pipettes/types.ts';
import type { TransferPath } from '../../step-generation/liquid-classes/reference-volumes.ts';
import type { QuickTransferWizardState } from '../types.ts';
import { getDestinationLabware } from './destination-labware.ts';

export interface VolumeRange {
  min: number;
  max: number;
}

const SMALLEST_VOLUME = 1;

/** What can be moved for each pair of wells. Nothing fits if `min` is above `max`. */
export function getVolumeRange({
  pipette,
  tipRack,
  source,
  sourceWells,
  destination,
  destinationWells,
}: QuickTransferWizardState): VolumeRange {
  if (!(pipette && tipRack && source && sourceWells && destination && destinationWells)) {
    return { min: 0, max: 0 };
  }
  const destinationLabware = getDestinationLabware({ source, destination });
  const sourceCount = countWellsReached(pipette, source, sourceWells);
  const destinationCount = countWellsReached(pipette, destinationLabware, destinationWells);
  const max = Math.min(
    pipette.liquids.default.maxVolume,
    getTiprackVolume(tipRack),
    getSmallestWell(source, sourceWells) * Math.min(1, sourceCount / destinationCount),
    getSmallestWell(destinationLabware, destinationWells) * Math.min(1, destinationCount / sourceCount),
  );
  return { min: SMALLEST_VOLUME, max: Math.floor(max) };
}

/** By how many channels of the pipette the wells are reached, once in a reservoir that all of them share. */
export function countWellsReached(
  { channels }: PipetteV2Specs,
  { metadata, groups }: LabwareDefinition,
  wells: readonly string[],
): number {
  if (channels === 1) return wells.length;
  const wellsInGroup = groups[0]?.wells.length;
  if (metadata.displayCategory === 'reservoir') {
    if (wellsInGroup === 1) return 1;
    if (wellsInGroup === 12) return channels === 8 ? wells.length : 12;
  }
  return channels * wells.length;
}

export function getAspirateAirGapRange(pipette: PipetteV2Specs, tipRack: LabwareDefinition): VolumeRange {
  return { min: 0, max: getTipCapacity(pipette, tipRack) - pipette.liquids.default.minVolume };
}

export function getDispenseAirGapRange(
  volume: number,
  disposalVolume: number,
  path: TransferPath,
  pipette: PipetteV2Specs,
  tipRack: LabwareDefinition,
): VolumeRange {
  const held = path === 'multiDispense' ? disposalVolume + volume : 0;
  return { min: 0, max: getTipCapacity(pipette, tipRack) - held };
}

/** What fits into the tip beside the liquid for two wells. */
export function getMaxConditioningVolume(
  volume: number,
  disposalVolume: number,
  tipRack: LabwareDefinition,
  { liquids: { default: ordinary, lowVolumeDefault } }: PipetteV2Specs,
): number {
  const forTwoWells = 2 * volume;
  const { maxVolume } = (forTwoWells < ordinary.minVolume && lowVolumeDefault) || ordinary;
  return Math.max(0, Math.min(maxVolume, getTiprackVolume(tipRack)) - disposalVolume - forTwoWells);
}

/** The largest volume in µL that the pipette can hold in a tip of the rack. */
export function getTipCapacity({ liquids }: PipetteV2Specs, tipRack: LabwareDefinition): number {
  return Math.min(liquids.default.maxVolume, getTiprackVolume(tipRack));
}

function getSmallestWell({ wells }: LabwareDefinition, names: readonly string[]): number {
  return Math.min(...names.map(name => wells[name]?.totalLiquidVolume ?? 0));
}
