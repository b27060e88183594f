/*
 * Turns the places of a protocol's labware into the state that the position check works on, keyed
 * by definition URI. For each labware type it pairs the default offset and the place-specific ones
 * with what the robot already stores, leaving the working offsets null until something is
 * measured. It also picks the deck area and the stack on which the default offset is measured.
 * Nothing is written here; the caller puts the result into the store.
 */
import { ANY_LOCATION, type StoredLabwareOffset } from '#contract/robot-api/runs.ts';
import { createLogger } from '#core/helpers/logger.ts';
import {
  type DefaultOffsetDetails,
  isSame,
  type LocationSpecificOffsetDetails,
  type LPCLabwareByUri,
  type LPCLabwareLocationInfo,
  type LPCLabwareState,
  OFFSET_KIND_DEFAULT,
  OFFSET_KIND_LOCATION_SPECIFIC,
  OFFSETS_SOURCE_INITIALIZING,
  type StackupItem,
} from '#core/store/position-check/state.ts';
import { getAreasProvidedByFixture } from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import { getLabwareDisplayName, hasLabwareQuirk } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI, splitLabwareDefUri } from '#definitions/labware/uri.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';

const log = createLogger('position check');

/** Where a default offset is measured, unless a module stands there. */
const DEFAULT_OFFSET_AREA = 'C2';
const OTHER_DEFAULT_OFFSET_AREA = 'C3';

export interface LabwareInfoInput {
  lwLocInfo: readonly LPCLabwareLocationInfo[];
  labwareDefs: readonly LabwareDefinition[];
  protocolData: CompletedProtocolAnalysis | null;
  /** Those that the robot keeps; null while they aren't known. */
  currentOffsets: readonly StoredLabwareOffset[] | null;
  /** What stands on the robot's deck, as far as it is known. */
  deckConfig?: readonly CutoutConfig[];
}

/** What the position check begins with. */
export function buildInitialLPCLabwareInfo(input: LabwareInfoInput): LPCLabwareState {
  const labware = buildLPCLabwareInfoByUri(input);
  const locations = Object.values(labware).flatMap(info => info.locationSpecificOffsetDetails);
  return {
    areOffsetsApplied: locations.every(({ locationDetails }) => locationDetails.hardCodedOffsetId !== null),
    selectedLabware: null,
    labware,
    initialRunRecordOffsets: [],
    initialDatabaseOffsets: [],
    sourcedOffsets: OFFSETS_SOURCE_INITIALIZING,
    conflictTimestampInfo: { timestamp: null, isInitialized: false },
  };
}

export function buildLPCLabwareInfoByUri(input: LabwareInfoInput): LPCLabwareByUri {
  const { lwLocInfo, labwareDefs, protocolData, deckConfig = [] } = input;
  if (protocolData === null) return {};
  const definitions = new Map(labwareDefs.map(definition => [getLabwareDefURI(definition), definition]));
  // Chosen once for the whole protocol, so the default offsets of its labware types share one
  // area.
  const defaultArea = getDefaultOffsetCheckAreaName(lwLocInfo, protocolData, deckConfig);

  const labware: LPCLabwareByUri = {};
  for (const { definitionUri: uri, labwareId } of lwLocInfo) {
    const definition = definitions.get(uri);
    // The first place of a labware type creates the entry and gives it its labwareId. Later places
    // of the same type are already in it, since getLocationEntries gathers them together.
    if (uri in labware) continue;
    if (definition === undefined) {
      log.warn(`No definition of ${uri} among ${[...definitions.keys()].join(', ')}`);
      continue;
    }
    // Labware with this quirk gets no entry at all, so its places don't count in areOffsetsApplied
    // either.
    if (hasLabwareQuirk(definition, 'noLabwarePositionCheck')) continue;
    const locationSpecificOffsetDetails = getLocationEntries(uri, input);
    labware[uri] = {
      id: labwareId,
      displayName: getLabwareDisplayName(definition),
      version: splitLabwareDefUri(uri).version,
      defaultOffsetDetails: {
        existingOffset: findOffset(input.currentOffsets, uri, ANY_LOCATION),
        workingOffset: null,
        locationDetails: {
          kind: OFFSET_KIND_DEFAULT,
          labwareId,
          definitionUri: uri,
          lwOffsetLocSeq: ANY_LOCATION,
          addressableAreaName: defaultArea,
          ...getDefaultStack(definition, labwareId, locationSpecificOffsetDetails, protocolData),
        },
      },
      locationSpecificOffsetDetails,
    };
  }
  return labware;
}

function getDefaultOffsetCheckAreaName(
  locations: readonly LPCLabwareLocationInfo[],
  { modules }: CompletedProtocolAnalysis,
  deckConfig: readonly CutoutConfig[],
): string {
  // A fixture in the cutout takes the area unless it is known to provide C2 itself. If the lookup
  // finds nothing for the fixture, the optional call gives undefined and the area counts as taken.
  const isTaken =
    modules.some(({ location }) => location.slotName === DEFAULT_OFFSET_AREA) ||
    // Also by a magnetic block that this protocol doesn't use.
    deckConfig.some(
      ({ cutoutId, cutoutFixtureId }) =>
        cutoutId === `cutout${DEFAULT_OFFSET_AREA}` &&
        !getAreasProvidedByFixture(cutoutId, cutoutFixtureId, qm3StandardDeck)?.includes(DEFAULT_OFFSET_AREA),
    );
  if (!isTaken) return DEFAULT_OFFSET_AREA;
  // Example: with a module in C2, one plate on it and another directly in D1, the default offsets
  // are measured in D1. C3 is used when the listed labware all stands on modules.
  const free = locations.find(({ closestBeneathModuleId }) => closestBeneathModuleId === undefined);
  return free?.addressableAreaName ?? OTHER_DEFAULT_OFFSET_AREA;
}

/** Some labware can't stand on the deck itself: it is measured on its adapter. */
function getDefaultStack(
  definition: LabwareDefinition,
  labwareId: string,
  locations: readonly LocationSpecificOffsetDetails[],
  { labware }: CompletedProtocolAnalysis,
): Pick<DefaultOffsetDetails['locationDetails'], 'lwModOnlyStackupDetails' | 'closestBeneathAdapterId'> {
  const item: StackupItem = { kind: 'labware', labwareUri: getLabwareDefURI(definition), id: labwareId };
  // Labware that may stand on the deck forms a stack of its own, with no adapter, even if the
  // protocol puts it on one.
  if (!hasLabwareQuirk(definition, 'stackingOnly')) return { lwModOnlyStackupDetails: [item] };

  // The first place with an adapter decides. If the plate's places give undefined and then adapter
  // a1, the stack becomes a1 with the plate on top. The order is from the bottom up, as in
  // toLocationInfo.
  const adapterIds = locations.map(({ locationDetails }) => locationDetails.closestBeneathAdapterId);
  const adapterId = adapterIds.find(id => id !== undefined) ?? '';
  if (adapterId === '') log.error(`${item.labwareUri} has no adapter to stand on`);
  const labwareUri = labware.find(({ id }) => id === adapterId)?.definitionUri ?? '';
  return {
    closestBeneathAdapterId: adapterId,
    lwModOnlyStackupDetails: [{ kind: 'labware', labwareUri, id: adapterId }, item],
  };
}

function getLocationEntries(
  uri: string,
  { lwLocInfo, protocolData, currentOffsets }: LabwareInfoInput,
): LocationSpecificOffsetDetails[] {
  // existingOffset is what the robot stores for the place, while hardCodedOffsetId comes from the
  // offsets in the protocol's own analysis. An ID there marks the place as fixed by the protocol.
  // Both are null without a match.
  return lwLocInfo
    .filter(({ definitionUri }) => definitionUri === uri)
    .map(info => ({
      existingOffset: findOffset(currentOffsets, uri, info.lwOffsetLocSeq),
      workingOffset: null,
      locationDetails: {
        ...info,
        kind: OFFSET_KIND_LOCATION_SPECIFIC,
        hardCodedOffsetId: findOffset(protocolData?.labwareOffsets, uri, info.lwOffsetLocSeq)?.id ?? null,
      },
    }));
}

/**
 * Takes the first offset that fits both labware and place. A list that is null or undefined gives
 * null, just like a missing offset, so callers can't tell the two apart from the result. The type
 * parameter lets it serve stored offsets and those of the analysis alike.
 */
function findOffset<Offset extends { definitionUri: string; locationSequence?: unknown }>(
  offsets: readonly Offset[] | null | undefined,
  uri: string,
  location: unknown,
): Offset | null {
  return (
    offsets?.find(
      ({ definitionUri, locationSequence }) => definitionUri === uri && isSame(locationSequence, location),
    ) ?? null
  );
}
