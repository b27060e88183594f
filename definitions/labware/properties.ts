import { logError } from '#definitions/log.ts';
import type { TipKey } from '#definitions/pipettes/types.ts';
import { shortenName } from '../shorten-name.ts';
import { LABWARE_RETIRED_LOAD_NAMES } from './load-name-lists.ts';
import type { LabwareDefinition, LabwareQuirk, LabwareVolumeUnits } from './types.ts';
import { getLabwareDefIsStandard } from './uri.ts';

/** The name to show, marked when the maker has retired the labware. */
export function getLabwareDisplayName(definition: LabwareDefinition): string {
  const displayName = shortenName(definition.metadata.displayName);
  const isRetired =
    getLabwareDefIsStandard(definition) &&
    LABWARE_RETIRED_LOAD_NAMES.includes(definition.parameters.loadName);
  return isRetired ? `(Retired) ${displayName}` : displayName;
}

export function hasLabwareQuirk(definition: LabwareDefinition, quirk: LabwareQuirk): boolean {
  return definition.parameters.quirks?.includes(quirk) ?? false;
}

export function isTiprackDefinition(definition: LabwareDefinition): boolean {
  return definition.parameters.isTiprack;
}

export function isLidDefinition({ allowedRoles = [] }: Pick<LabwareDefinition, 'allowedRoles'>): boolean {
  return allowedRoles.includes('lid');
}

/** Neither an adapter, a lid nor a part of the robot: something to pipette in. */
export function isPlainLabwareDefinition(definition: Pick<LabwareDefinition, 'allowedRoles'>): boolean {
  const { allowedRoles = [] } = definition;
  return allowedRoles.length === 0 || (allowedRoles.includes('labware') && !isLidDefinition(definition));
}

/** The volume of a rack's tips in µL. */
export function getTiprackVolume(definition: LabwareDefinition): number {
  const { isTiprack, loadName } = definition.parameters;
  const volume = definition.wells.A1?.totalLiquidVolume ?? 0;
  if (!isTiprack) {
    logError(`getTiprackVolume expected a tiprack labware ${loadName}, but 'isTiprack' isn't true`);
  }
  if (volume < 0) logError(`getTiprackVolume expected tip volume to be at least 0, got ${volume}`);
  return volume;
}

/** The key under which pipettes list what they can do with a rack's tips, such as "t50". */
export function getTipTypeOfTiprack(definition: LabwareDefinition): TipKey {
  return `t${getTiprackVolume(definition)}` as TipKey;
}

const MICROLITRES: Record<LabwareVolumeUnits, number> = { µL: 1, mL: 1_000, L: 1_000_000 };

/** A volume in µL, converted to the units in which a labware's volumes are shown. */
export function toDisplayVolume(volume: number, units: LabwareVolumeUnits, decimals: number): number {
  return Number((volume / MICROLITRES[units]).toFixed(decimals));
}
