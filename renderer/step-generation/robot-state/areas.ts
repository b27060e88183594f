import {
  STAGING_AREA_SLOTS,
  TRASH_BIN_ADAPTER_FIXTURE,
  TRASH_BIN_CUTOUTS,
  VACUUM_DOCK_AREA,
  VACUUM_MODULE_CUTOUT,
  ZEVO_SLOT_TO_CUTOUT,
  ZEVO_STACKER_AREAS,
  ZEVO_STACKER_FIXTURE,
} from '#definitions/deck/constants.ts';
import { getAreasProvidedByFixture } from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import { logError } from '#definitions/log.ts';
import { isAddressableAreaLocation } from '#definitions/modules/helpers.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import { makeCommandKey } from '../core/command-key.ts';
import type { StagingAreaEntity } from './types.ts';

const FIXED_TRASH_AREA = 'fixedTrash';
/** Where the older robot's trash stands. */
export const FIXED_TRASH_CUTOUT = 'cutout12';

/** By the area on which labware stands beside the third column. */
export const STAGING_SLOT_TO_CUTOUT: Readonly<Record<string, string>> = {
  ...Object.fromEntries(STAGING_AREA_SLOTS.map(slot => [slot, ZEVO_SLOT_TO_CUTOUT[slot]!])),
  [VACUUM_DOCK_AREA]: VACUUM_MODULE_CUTOUT,
};

/** The area onto which the stacker in a slot of column 4 puts its labware. */
export function getStackerShuttleArea(stackerSlot: string): string | null {
  const cutoutId = ZEVO_SLOT_TO_CUTOUT[`${stackerSlot.charAt(0)}3`];
  const areas = cutoutId && getAreasProvidedByFixture(cutoutId, ZEVO_STACKER_FIXTURE, qm3StandardDeck);
  return (areas || []).find(area => ZEVO_STACKER_AREAS.includes(area)) ?? null;
}

/** Where a pipette moves to throw something into the trash bin of a cutout. */
export function getTrashBinAreaName(trashCutout: string): string {
  return getTrashBinAreas(trashCutout)[0] ?? FIXED_TRASH_AREA;
}

export function getTrashCutoutForArea(area: string): string | null {
  if (area === FIXED_TRASH_AREA) return FIXED_TRASH_CUTOUT;
  const cutoutId = TRASH_BIN_CUTOUTS.find(cutout => getTrashBinAreas(cutout).includes(area));
  if (cutoutId === undefined) logError(`Could not find trashLocation for addressableAreaName ${area}`);
  return cutoutId ?? null;
}

function getTrashBinAreas(cutoutId: string): string[] {
  return getAreasProvidedByFixture(cutoutId, TRASH_BIN_ADAPTER_FIXTURE, qm3StandardDeck) ?? [];
}

/** The staging area that labware loaded there needs; every call gives it a new id. */
export function getStagingAreaEntityForLoad({
  location,
}: {
  location: LabwareLocation;
}): Record<string, StagingAreaEntity> {
  const cutout = isAddressableAreaLocation(location) && STAGING_SLOT_TO_CUTOUT[location.addressableAreaName];
  if (!cutout) return {};
  const id = makeCommandKey();
  return { [id]: { id, location: cutout } };
}
