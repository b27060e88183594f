/*
 * Words a place for display, either from a labware's location or from the area that a command
 * moves to. For labware, getAnyLocationInfo first reduces the location to slot, module and
 * adapter, and which of these are present decides the sentence. Waste chute and trash areas get
 * names of their own instead of a slot. The touchscreen and the desktop can receive different
 * forms of the same place.
 */
import { type RobotType, VACUUM_MODULE_TYPE, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { FIXED_TRASH_AREAS, MOVABLE_TRASH_AREAS, WASTE_CHUTE_AREAS } from '#definitions/deck/constants.ts';
import {
  getModuleDisplayName,
  getModuleOccupiedSlotCount,
  getModuleSlotName,
  getModuleType,
  isNonDeckLocation,
} from '#definitions/modules/helpers.ts';
import type { LabwareLocation, RunTimeCommand } from '#definitions/protocol/types.ts';
import { findCommand } from './command-history.ts';
import type { TranslateCommand } from './command-text-data.ts';
import { type AnyLocation, getAnyLocationInfo, type LocationContext } from './location-info.ts';

export interface DisplayLocationInput extends LocationContext {
  t: TranslateCommand;
  location: AnyLocation;
  robotType: RobotType;
  /** The bare slot instead of "Slot A1": the touchscreen shows it in a frame. */
  isOnDevice?: boolean;
  /**
   * When false, gives "A1" in place of "Slot A1" for a bare slot, and for a module at the
   * "slot-only" level.
   */
  includeSlotText?: boolean;
}

/** Such as "Slot A1", or "Heater-Shaker Module GEN1 in Slot D1". Empty for an unknown place. */
export function getLabwareDisplayLocation({
  t,
  location,
  robotType,
  isOnDevice = false,
  includeSlotText = true,
  ...context
}: DisplayLocationInput): string {
  const info = getAnyLocationInfo(location, context);
  if (info === null) return '';

  const { slotName, moduleModel, adapterName } = info;
  // Tested before the adapter, so labware on an adapter off the deck reads simply as off deck,
  // without the adapter's name.
  if (isNonDeckLocation(slotName as LabwareLocation)) return t('off_deck');
  if (moduleModel === undefined) {
    if (adapterName !== undefined) return t('adapter_in_slot', { adapter: adapterName, slot: slotName });
    const slotText = getSlotDisplayText(slotName, t);
    // Both options lead to the short form. For the waste chute and trash bins it makes no
    // difference, since their two forms are equal.
    return isOnDevice || !includeSlotText ? slotText.odd : slotText.desktop;
  }

  const module = getModuleDisplayName(moduleModel);
  const moduleType = getModuleType(moduleModel);
  const count = getModuleOccupiedSlotCount(moduleType, robotType);
  if (adapterName !== undefined) {
    return t('adapter_in_mod_in_slot', { count, module, adapter: adapterName, slot: slotName });
  }
  if (moduleType === ZEVO_STACKER_MODULE_TYPE) {
    // A stacker gets this far only for its hopper, as other labware from it carries no model. Only
    // the row is named: slot "B4" gives row "B".
    return t('stacker_hopper_display', { row: slotName.charAt(0) });
  }
  // A vacuum module keeps the slot as it is; for other types the helper may name the slots
  // differently.
  const slots = moduleType === VACUUM_MODULE_TYPE ? slotName : getModuleSlotName(moduleType, slotName);
  // Leaves out the module's name. It comes after the hopper case, so labware in a hopper is named
  // by its row at this level too.
  if (context.detailLevel === 'slot-only') {
    return includeSlotText ? t('slot', { slot_name: slots }) : slots;
  }
  return isOnDevice ? `${module}, ${slots}` : t('module_in_slot', { count, module, slot_name: slots });
}

/** `odd` is for the touchscreen. */
export function getSlotDisplayText(slot: string, t: TranslateCommand): { odd: string; desktop: string } {
  if (WASTE_CHUTE_AREAS.includes(slot)) return onBoth(t('waste_chute'));
  // Fixed and movable trash share one text here, while getAreaText words them differently.
  if (FIXED_TRASH_AREAS.includes(slot) || MOVABLE_TRASH_AREAS.includes(slot)) return onBoth(t('trash_bin'));
  return { odd: slot, desktop: t('slot', { slot_name: slot }) };
}

function onBoth(text: string): { odd: string; desktop: string } {
  return { odd: text, desktop: text };
}

/** The place that one of the commands moves to; empty for a command that moves nowhere. */
export function getAddressableAreaText(
  commands: readonly RunTimeCommand[],
  commandId: string,
  t: TranslateCommand,
): string {
  const area = findCommand(commands, commandId)?.params.addressableAreaName;
  // The parameter may be missing or of another type, so only a string is passed on.
  return typeof area === 'string' ? getAreaText(area, t) : '';
}

export function getAreaText(area: string, t: TranslateCommand): string {
  // The last two characters of a movable trash area are taken as its slot, so a name ending in
  // "A3" gives "A3".
  if (MOVABLE_TRASH_AREAS.includes(area)) return t('trash_bin_in_slot', { slot_name: area.slice(-2) });
  if (WASTE_CHUTE_AREAS.includes(area)) return t('waste_chute');
  // An area that is none of these is shown by its raw name.
  return FIXED_TRASH_AREAS.includes(area) ? t('fixed_trash') : area;
}
