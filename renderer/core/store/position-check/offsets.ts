/*
 * Works out how measuring, saving and a run's own offsets change the labware records of a position
 * check. setInitialPosition comes first, then setFinalPosition, which turns the distance moved
 * into a vector. That vector waits in `workingOffset` until applySaved puts the robot's answer in
 * its place or clearWorkingOffsets drops it. Throughout, a location whose vector equals the
 * default is made to follow the default instead of keeping an offset of its own. The exported
 * functions return new records and leave those they are given untouched.
 */
import { ANY_LOCATION, type StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { addPoints, ORIGIN_POINT, type Point, subtractPoints } from '#definitions/geometry/point.ts';
import { createLogger } from '../../helpers/logger.ts';
import {
  type DefaultOffsetDetails,
  getDefaultVector,
  getStartingVector,
  isSame,
  type LocationSpecificOffsetDetails,
  type LPCLabwareByUri,
  type LPCLabwareInfo,
  OFFSET_KIND_DEFAULT,
  type OffsetLocationDetails,
  RESET_TO_DEFAULT,
  type WorkingOffset,
} from './state.ts';

const log = createLogger('position check');

/** What a save has created and deleted on the robot. */
export type SaveResult = readonly [
  created: readonly StoredLabwareOffset[],
  deleted: readonly StoredLabwareOffset[],
];

// --- Measuring ---

export function setInitialPosition(
  info: LPCLabwareInfo,
  location: OffsetLocationDetails,
  position: Point | null,
): LPCLabwareInfo {
  // The vector confirmed earlier survives a new start, so going back to a location doesn't lose
  // it. The final position is cleared so that the next one is measured from here.
  const begin = (working: WorkingOffset | null): WorkingOffset => ({
    initialPosition: position,
    finalPosition: null,
    confirmedVector: working?.confirmedVector ?? null,
  });
  if (location.kind === OFFSET_KIND_DEFAULT) {
    const details = info.defaultOffsetDetails;
    const workingOffset = begin(details.workingOffset);
    return { ...info, defaultOffsetDetails: { ...details, workingOffset } };
  }
  return changeLocation(info, location, details => ({
    ...details,
    workingOffset: begin(details.workingOffset),
  }));
}

export function setFinalPosition(
  info: LPCLabwareInfo,
  location: OffsetLocationDetails,
  position: Point | null,
): LPCLabwareInfo {
  // A new default can equal what some locations have of their own, so these are gone through
  // afterwards.
  if (location.kind === OFFSET_KIND_DEFAULT) {
    const details = info.defaultOffsetDetails;
    const workingOffset = confirm(details.workingOffset, position, getDefaultVector(info));
    return reconcileWithDefault({ ...info, defaultOffsetDetails: { ...details, workingOffset } });
  }
  // Read once from the record as it was, both as a possible starting point and for the comparison
  // below.
  const defaultVector = getDefaultVector(info);
  return changeLocation(info, location, details => {
    const startingVector = getStartingVector(details, defaultVector);
    const workingOffset = confirm(details.workingOffset, position, startingVector);
    const { confirmedVector } = workingOffset;
    return confirmedVector !== null && isSame(confirmedVector, defaultVector)
      ? fallBackToDefault(details, workingOffset)
      : { ...details, workingOffset };
  });
}

function confirm(
  working: WorkingOffset | null,
  finalPosition: Point | null,
  startingVector: Point | null,
): WorkingOffset {
  const initialPosition = working?.initialPosition ?? null;
  // A position that is taken over once more: the vector holds the way up to the one before it.
  const lastPosition = working?.finalPosition ?? initialPosition;
  // Only the movement since the last position is added. Starting from z 0 and moving from 50 to
  // 49.5 gives -0.5; confirming again at 49.3 with that vector adds -0.2 and gives -0.7. Counting
  // from 50 again would add the first half millimetre twice. If either position is missing, the
  // vector is null.
  const confirmedVector =
    lastPosition &&
    finalPosition &&
    withoutNoise(addPoints(startingVector ?? ORIGIN_POINT, subtractPoints(finalPosition, lastPosition)));
  return { initialPosition, finalPosition, confirmedVector };
}

/** Sums of decimal fractions miss by a hair, and equal offsets would not be found equal. */
function withoutNoise({ x, y, z }: Point): Point {
  // Rounds to six decimals: 0.1 + 0.2 becomes 0.3. Adding 0 turns a negative zero, left by
  // rounding a tiny negative number, into a plain one.
  const clean = (millimetres: number) => Math.round(millimetres * 1e6) / 1e6 + 0;
  return { x: clean(x), y: clean(y), z: clean(z) };
}

/** An offset of its own has to be deleted for that; without one there is nothing to save. */
function fallBackToDefault(
  details: LocationSpecificOffsetDetails,
  { initialPosition, finalPosition }: WorkingOffset,
): LocationSpecificOffsetDetails {
  // Without a saved offset the `&&` yields null, which drops the measurement altogether. With one,
  // the marker takes the place of a vector and the positions stay.
  const workingOffset: WorkingOffset | null = details.existingOffset && {
    initialPosition,
    finalPosition,
    confirmedVector: RESET_TO_DEFAULT,
  };
  return { ...details, workingOffset };
}

/**
 * Supplies empty positions where a location falls back without having been measured, or where its
 * measurement is to be forgotten.
 */
const NOT_MEASURED: WorkingOffset = { initialPosition: null, finalPosition: null, confirmedVector: null };

/** Locations need no offset of their own where it is the same as a new default. What was measured otherwise stays. */
function reconcileWithDefault(info: LPCLabwareInfo): LPCLabwareInfo {
  const newDefault = info.defaultOffsetDetails.workingOffset?.confirmedVector ?? null;
  if (newDefault === null) return info;
  const locationSpecificOffsetDetails = info.locationSpecificOffsetDetails.map(details => {
    const { workingOffset, existingOffset } = details;
    // What was measured but not saved goes before what the robot has, and a pending reset counts
    // as measured.
    const own = workingOffset?.confirmedVector ?? existingOffset?.vector ?? null;
    // With a new default of z 1, a location saved at z 1 gets marked for deletion, while one at z
    // 2 stays as it is. The marker is tested first because it isn't a point that could be
    // compared. A location with neither vector is left alone.
    const isDefault = own === RESET_TO_DEFAULT || (own !== null && isSame(own, newDefault));
    return isDefault ? fallBackToDefault(details, workingOffset ?? NOT_MEASURED) : details;
  });
  return { ...info, locationSpecificOffsetDetails };
}

export function resetToDefault(info: LPCLabwareInfo, location: OffsetLocationDetails): LPCLabwareInfo {
  if (location.kind === OFFSET_KIND_DEFAULT) {
    const details = info.defaultOffsetDetails;
    // The default has nothing to fall back to, so only its unsaved vector and final position go.
    // The initial position stays, and the next final position can be measured from it.
    const initialPosition = details.workingOffset?.initialPosition ?? null;
    const workingOffset = { ...NOT_MEASURED, initialPosition };
    return { ...info, defaultOffsetDetails: { ...details, workingOffset } };
  }
  // Here the positions go too, so setInitialPosition has to come before the next setFinalPosition,
  // or no vector results.
  return changeLocation(info, location, details => fallBackToDefault(details, NOT_MEASURED));
}

/**
 * Pending resets are dropped along with the measurements; saved offsets and the order of the
 * locations stay.
 */
export function clearWorkingOffsets(info: LPCLabwareInfo): LPCLabwareInfo {
  return {
    ...info,
    defaultOffsetDetails: { ...info.defaultOffsetDetails, workingOffset: null },
    locationSpecificOffsetDetails: info.locationSpecificOffsetDetails.map(details => ({
      ...details,
      workingOffset: null,
    })),
  };
}

// --- Offsets of the robot and of the run ---

/** Takes over what the robot has saved. */
export function applySaved(labware: LPCLabwareByUri, [created, deleted]: SaveResult): LPCLabwareByUri {
  // The copy is needed because changeSaved assigns into the map it is given.
  const changed = { ...labware };
  for (const offset of created) changeSaved(changed, offset, toExisting(offset));
  // Runs last, so a place that is in both lists ends up without a saved offset.
  for (const offset of deleted) changeSaved(changed, offset, null);
  return changed;
}

function changeSaved(
  labware: LPCLabwareByUri,
  { definitionUri, locationSequence }: StoredLabwareOffset,
  existingOffset: LocationSpecificOffsetDetails['existingOffset'],
): void {
  const info = labware[definitionUri];
  // Labware that isn't in the map is passed over without a log entry.
  if (info === undefined) return;
  // The measurement is settled once the robot has answered; left in place, it would still count as
  // unsaved.
  const change = { workingOffset: null, existingOffset };
  labware[definitionUri] =
    locationSequence === ANY_LOCATION
      ? { ...info, defaultOffsetDetails: { ...info.defaultOffsetDetails, ...change } }
      : moveToEnd(
          info,
          ({ locationDetails }) => isSame(locationDetails.lwOffsetLocSeq, locationSequence),
          details => ({ ...details, ...change }),
          () => log.error('Expected to find matching location sequence for offset but did not.'),
        );
}

/** Lays the run's own offsets over those of the robot. */
export function mergeRunOffsets(
  labware: LPCLabwareByUri,
  runOffsets: readonly StoredLabwareOffset[],
): LPCLabwareByUri {
  const merged = { ...labware };
  for (const offset of runOffsets) {
    const { definitionUri, locationSequence, vector } = offset;
    const info = merged[definitionUri];
    // One offset that can't be placed is logged and skipped, so the rest are still merged.
    if (info === undefined || !locationSequence) {
      log.error(
        `The run has an offset of a labware or place that the protocol does not use: ${definitionUri}`,
      );
      continue;
    }
    const isThere = ({ locationDetails }: LocationSpecificOffsetDetails) =>
      isSame(locationDetails.lwOffsetLocSeq, locationSequence);
    // Under the id of the robot's own offset: that is the one to delete when the user goes back to the default.
    const mergeInto = <Details extends DefaultOffsetDetails | LocationSpecificOffsetDetails>(
      details: Details,
    ): Details => ({
      ...details,
      existingOffset: { ...toExisting(offset), id: details.existingOffset?.id ?? offset.id },
    });
    // A listed place is served first, whatever its vector. The list is mapped in place, as merging
    // isn't a touch by the user and shouldn't reorder it.
    if (info.locationSpecificOffsetDetails.some(isThere)) {
      const locationSpecificOffsetDetails = info.locationSpecificOffsetDetails.map(details =>
        isThere(details) ? mergeInto(details) : details,
      );
      merged[definitionUri] = { ...info, locationSpecificOffsetDetails };
    } else if (isSame(info.defaultOffsetDetails.existingOffset?.vector, vector)) {
      // A place that isn't listed may still rest on the default: if the vectors agree, the run's
      // offset is taken for the default. With another vector, nothing changes.
      merged[definitionUri] = { ...info, defaultOffsetDetails: mergeInto(info.defaultOffsetDetails) };
    }
  }
  return merged;
}

/**
 * Leaves out the labware and the place, since the record that receives the result is already filed
 * under them.
 */
function toExisting({ id, createdAt, vector }: StoredLabwareOffset) {
  return { id, createdAt, vector };
}

// --- Lists of locations ---

function changeLocation(
  info: LPCLabwareInfo,
  location: OffsetLocationDetails,
  change: (details: LocationSpecificOffsetDetails) => LocationSpecificOffsetDetails,
): LPCLabwareInfo {
  return moveToEnd(
    info,
    ({ locationDetails }) => isSame(locationDetails, location),
    change,
    () => log.warn(`No matching location found for ${location.definitionUri}`),
  );
}

/** The location that was touched last stands at the end. */
function moveToEnd(
  info: LPCLabwareInfo,
  isWanted: (details: LocationSpecificOffsetDetails) => boolean,
  change: (details: LocationSpecificOffsetDetails) => LocationSpecificOffsetDetails,
  tellMissing: () => void,
): LPCLabwareInfo {
  // Touching A in [A, B, C] gives [B, C, A].
  const { locationSpecificOffsetDetails: locations } = info;
  const found = locations.find(isWanted);
  if (found === undefined) {
    tellMissing();
    // The same object goes back, so a miss causes no change in the state.
    return info;
  }
  // Compares by identity, so just the record that was found is taken out.
  const others = locations.filter(details => details !== found);
  return { ...info, locationSpecificOffsetDetails: [...others, change(found)] };
}
