/*
 * Words a disposal for display: the fixture decides between the trash bin and waste chute texts,
 * and the cutout is turned into the slot name they mention.
 */
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { isTrashBin } from './disposals.ts';

/** A trash bin or waste chute with its slot. */
export function getDisposalText(disposal: CutoutConfig, t: Translate<'quick_transfer'>): string {
  return t(isTrashBin(disposal) ? 'trashBin_location' : 'wasteChute_location', {
    slotName: getSlotNameFromCutoutId(disposal.cutoutId),
  });
}
