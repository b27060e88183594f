/*
 * Turns the state that selectLPCState finds for a run into texts and sorted lists. The sorted
 * selectors build new arrays and objects, so the stored records keep their own order. The question
 * whether a labware still needs a default offset is answered in one place and steers both the
 * sorting and the count text. Slot names come from one function too, which the place list and the
 * list of unsaved measurements share. Without state for the run, the lists are empty and the count
 * falls back to the text for one offset.
 */
import { createSelector } from '@reduxjs/toolkit';
import {
  type DefaultOffsetDetails,
  getDefaultVector,
  isLocationOffsetMissing,
  type LocationSpecificOffsetDetails,
  type LPCLabwareByUri,
  type LPCLabwareInfo,
  type OffsetLocationDetails,
} from '#core/store/position-check/state.ts';
import type { State } from '#core/store/state.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { THERMOCYCLER_AREA } from '#definitions/deck/constants.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import type { TranslateCommand } from '#renderer/commands/text/command-text-data.ts';
import { getLabwareDisplayLocation } from '#renderer/commands/text/location-text.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { selectLPCState } from './selectors.ts';

/*
 * The labware and places of a position check in the order in which users see them.
 */

const NO_LABWARE: LPCLabwareByUri = {};

export interface SortedLabware {
  uri: string;
  info: LPCLabwareInfo;
  /** Some place has no offset, and no default one has been measured. */
  isMissingNecessaryDefaultOffset: boolean;
}

/**
 * Both halves count: a labware without a default is still complete when each of its places has an
 * offset of its own, and one missing place is enough to make the default necessary.
 */
function needsDefaultOffset(info: LPCLabwareInfo): boolean {
  return getDefaultVector(info) === null && info.locationSpecificOffsetDetails.some(isLocationOffsetMissing);
}

/** What is still to be measured stands first. */
export const selectSortedLabwareInfo = createSelector(
  (state: State, runId: string) => selectLPCState(state, runId)?.labwareInfo.labware ?? NO_LABWARE,
  (labware): SortedLabware[] =>
    Object.entries(labware)
      .map(([uri, info]) => ({ uri, info, isMissingNecessaryDefaultOffset: needsDefaultOffset(info) }))
      .sort(
        (a, b) =>
          Number(b.isMissingNecessaryDefaultOffset) - Number(a.isMissingNecessaryDefaultOffset) ||
          a.info.displayName.localeCompare(b.info.displayName),
      ),
);

/** Such as "A2". */
export function getLocationSlotText(
  details: OffsetLocationDetails | null,
  analysis: ProtocolAnalysis | null,
  t: TranslateCommand,
): string {
  // Without the analysis there are no loaded labware or modules to look the place up in, so the
  // text stays empty.
  if (details === null || analysis === null) return '';
  const { addressableAreaName } = details;
  // This area spans two slots, and the cut to two characters below would lose one of them.
  if (addressableAreaName === THERMOCYCLER_AREA) return 'A1+B1';
  // The last two characters are kept, so a text that ends in "D2" becomes "D2". This holds as long
  // as slot names have exactly two characters.
  return getLabwareDisplayLocation({
    t,
    location: { addressableAreaName },
    robotType: QM3_ROBOT_TYPE,
    loadedLabwares: analysis.labware,
    loadedModules: analysis.modules,
    detailLevel: 'slot-only',
  }).slice(-2);
}

export type SortedLocation = LocationSpecificOffsetDetails & { slotCopy: string };

/**
 * The translation function is an input like the others, so a new one leads to new slot texts and,
 * with them, a new order.
 */
export const selectSortedLocationOffsetDetails = createSelector(
  selectLPCState,
  (_state: State, _runId: string, uri: string) => uri,
  (_state: State, _runId: string, _uri: string, t: TranslateCommand) => t,
  (lpc, uri, t): SortedLocation[] => {
    const locations = lpc?.labwareInfo.labware[uri]?.locationSpecificOffsetDetails ?? [];
    // The copy made by map is what gets sorted; sorting the array from the store in place would
    // change state outside a reducer. Numbers in the slot text compare by value, so "A2" would
    // come before "A10".
    return locations
      .map(details => ({
        ...details,
        slotCopy: getLocationSlotText(details.locationDetails, lpc?.protocolData ?? null, t),
      }))
      .sort((a, b) => a.slotCopy.localeCompare(b.slotCopy, 'en', { numeric: true }));
  },
);

/** Such as "2 missing offsets". */
export function selectOffsetCountText(
  state: State,
  runId: string,
  uri: string,
  t: Translate<'labware_position_check'>,
): string {
  const info = selectLPCState(state, runId)?.labwareInfo.labware[uri];
  if (info === undefined) return t('one_offset');
  const { locationSpecificOffsetDetails: locations } = info;
  // With three places, two of them without an offset and no default, the text says 2 missing. Once
  // a default is measured, the same labware counts all 3 places. The number here is at least 1,
  // since a missing place is part of the condition.
  if (needsDefaultOffset(info)) {
    const num = locations.filter(isLocationOffsetMissing).length;
    return num > 1 ? t('num_missing_offsets', { num }) : t('one_missing_offset');
  }
  return locations.length > 1 ? t('num_offsets', { num: locations.length }) : t('one_offset');
}

/** What was measured and not saved, such as "Deep well plate (Default, D2)". */
export function listUnsavedOffsets(
  state: State,
  runId: string,
  t: Translate<'labware_position_check'>,
  tCommand: TranslateCommand,
): string[] {
  const lpc = selectLPCState(state, runId);
  // A working offset whose confirmedVector is still null was begun but not confirmed, so nothing
  // is lost with it.
  const isUnsaved = ({ workingOffset }: DefaultOffsetDetails | LocationSpecificOffsetDetails) =>
    workingOffset !== null && workingOffset.confirmedVector !== null;
  return Object.values(lpc?.labwareInfo.labware ?? {}).flatMap(info => {
    // The loop has entries only when lpc exists, which is why lpc can be asserted here.
    const places = info.locationSpecificOffsetDetails
      .filter(isUnsaved)
      .map(({ locationDetails }) => getLocationSlotText(locationDetails, lpc!.protocolData, tCommand));
    // Put in front after the places are collected, so the default leads the list in the brackets.
    if (isUnsaved(info.defaultOffsetDetails)) places.unshift(t('default'));
    // An empty array makes flatMap leave out a labware with nothing unsaved.
    return places.length > 0 ? [`${info.displayName} (${places.join(', ')})`] : [];
  });
}
