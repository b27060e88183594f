/*
 * Reads from a protocol's analysis where its labware stands during the run and keeps the places
 * that a pipette can check. Load and move commands give placements in command order; these are
 * filtered by definition and by deck area, turned into location infos and reduced to one for each
 * labware type and offset location. The choice of the measuring pipette is made here too, and a
 * protocol without pipettes yields no places.
 */
import { createLogger } from '#core/helpers/logger.ts';
import { isSame, type LPCLabwareLocationInfo, type StackupItem } from '#core/store/position-check/state.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import {
  ABSORBANCE_READER_AREAS,
  ABSORBANCE_READER_LID_DOCK_AREAS,
  STAGING_AREA_SLOTS,
  VACUUM_DOCK_AREA,
  ZEVO_STACKER_AREAS,
} from '#definitions/deck/constants.ts';
import { isPlainLabwareDefinition } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type {
  CompletedProtocolAnalysis,
  LoadedPipette,
  RunLocationSequence,
  RunTimeCommand,
} from '#definitions/protocol/types.ts';
import { getOffsetLocationSequence } from '../offset-location-sequence.ts';

const log = createLogger('position check');

/** Pipettes don't get there. */
const UNCHECKED_AREAS = new Set([
  ...STAGING_AREA_SLOTS,
  ...ZEVO_STACKER_AREAS,
  ...ABSORBANCE_READER_AREAS,
  ...ABSORBANCE_READER_LID_DOCK_AREAS,
  VACUUM_DOCK_AREA,
]);

/** The pipette that measures: the one with the fewest channels, the left one of two alike. */
export function getPrimaryPipetteId(pipettes: readonly LoadedPipette[]): string | null {
  // A pipette whose specs aren't found counts as having 0 channels.
  const countChannels = ({ pipetteName }: LoadedPipette) =>
    getPipetteSpecsFromModel(pipetteName)?.channels ?? 0;
  const [first, ...others] = pipettes;
  if (first === undefined) {
    log.warn('no pipettes in protocol, cannot determine primary pipette for LPC');
    return null;
  }
  // Example: an 8-channel pipette on the left and a 1-channel one on the right differ by 7, so the
  // 1-channel one is chosen. With two 1-channel ones the difference is 0 and the left one wins,
  // whichever is listed first.
  return others.reduce((chosen, pipette) => {
    const difference = countChannels(pipette) - countChannels(chosen);
    const isLeftOfBoth = pipette.mount === 'left' && chosen.mount !== 'left';
    return difference < 0 || (difference === 0 && isLeftOfBoth) ? pipette : chosen;
  }, first).id;
}

interface Placement {
  labwareId: string;
  definitionUri: string;
  locationSequence: RunLocationSequence;
}

/** Every place that a protocol for the newer robot gives its labware, as far as a pipette can check it there. */
export function getLPCLabwareLocationInfosForRobot({
  labwareDefs,
  protocolData,
  robotType,
}: {
  labwareDefs: readonly LabwareDefinition[];
  protocolData: CompletedProtocolAnalysis | null;
  robotType: RobotType;
}): LPCLabwareLocationInfo[] {
  if (protocolData === null || robotType !== QM3_ROBOT_TYPE) return [];
  if (getPrimaryPipetteId(protocolData.pipettes) === null) return [];

  // Placements carry URIs, so the definitions that pass the filter are reduced to theirs for a
  // quick lookup.
  const checkableUris = new Set(labwareDefs.filter(isPlainLabwareDefinition).map(getLabwareDefURI));
  const infos: LPCLabwareLocationInfo[] = [];
  for (const placement of listPlacements(protocolData)) {
    if (!checkableUris.has(placement.definitionUri) || !isCheckable(placement.locationSequence)) continue;
    const info = toLocationInfo(placement, protocolData);
    if (info === null) continue;
    // A plate loaded in D1, moved to C1 and back to D1 gives three placements but two infos. The
    // first one stays, and with it the labwareId and stack of that moment. Without this,
    // useStoredOffsets would send the same filter twice.
    const isKnown = infos.some(
      ({ definitionUri, lwOffsetLocSeq }) =>
        definitionUri === info.definitionUri && isSame(lwOffsetLocSeq, info.lwOffsetLocSeq),
    );
    if (!isKnown) infos.push(info);
  }
  return infos;
}

function listPlacements({ commands, labware }: CompletedProtocolAnalysis): Placement[] {
  const uris = getLabwareUriById(labware, commands);
  return commands.flatMap((command): Placement[] => {
    if (command.commandType === 'loadLabware') {
      const { labwareId, definition, locationSequence } = command.result ?? {};
      // A command without a complete result doesn't tell where the labware ended up, so it gives
      // no placement.
      if (!labwareId || !definition || !locationSequence) return [];
      return [{ labwareId, definitionUri: getLabwareDefURI(definition), locationSequence }];
    }
    if (command.commandType === 'moveLabware') {
      const locationSequence = command.result?.eventualDestinationLocationSequence;
      if (!locationSequence) return [];
      const { labwareId } = command.params;
      // A move names the labware by ID alone, unlike a load, which brings its definition. The map
      // also knows labware that came out of a stacker, which has no load command to look at.
      const definitionUri = uris.get(labwareId);
      if (definitionUri !== undefined) return [{ labwareId, definitionUri, locationSequence }];
      log.error(`The protocol moves labware that it has not loaded: ${labwareId}`);
    }
    return [];
  });
}

/** Also of what a stacker brings. */
export function getLabwareUriById(
  labware: CompletedProtocolAnalysis['labware'],
  commands: readonly RunTimeCommand[],
): Map<string, string> {
  const uris = new Map(labware.map(({ id, definitionUri }) => [id, definitionUri]));
  for (const command of commands) {
    if (command.commandType !== 'zevoStacker/retrieve') continue;
    // Plate and adapter are entered separately, since a retrieval may bring a plate without an
    // adapter.
    const { labwareId, primaryLabwareURI, adapterId, adapterLabwareURI } = command.result ?? {};
    if (labwareId && primaryLabwareURI) uris.set(labwareId, primaryLabwareURI);
    if (adapterId && adapterLabwareURI) uris.set(adapterId, adapterLabwareURI);
  }
  return uris;
}

function isCheckable(sequence: RunLocationSequence): boolean {
  const end = sequence.at(-1)?.kind;
  // A sequence without an addressable area, including an empty one, can't be checked. The kind is
  // tested again in the result so that TypeScript accepts the access to addressableAreaName.
  const area = sequence.find(({ kind }) => kind === 'onAddressableArea');
  return (
    end !== 'notOnDeck' &&
    end !== 'inStackerHopper' &&
    area?.kind === 'onAddressableArea' &&
    !UNCHECKED_AREAS.has(area.addressableAreaName)
  );
}

function toLocationInfo(
  { labwareId, definitionUri, locationSequence }: Placement,
  { labware, modules }: CompletedProtocolAnalysis,
): LPCLabwareLocationInfo | null {
  const area = locationSequence.findLast(item => item.kind === 'onAddressableArea');
  // isCheckable has already turned such placements away; the check is here for the type and for
  // other callers.
  if (area === undefined) return null;
  const module = locationSequence.findLast(item => item.kind === 'onModule');
  const support = locationSequence.findLast(item => item.kind === 'onLabware');
  const moduleModel = module && modules.find(({ id }) => id === module.moduleId)?.model;

  // Keeps just modules and labware, leaving out deck areas and items whose ID isn't in the
  // analysis. Stack entries need a model or a URI, which can't be given for those.
  const stack = locationSequence.flatMap((item): StackupItem[] => {
    if (item.kind === 'onModule') {
      const model = modules.find(({ id }) => id === item.moduleId)?.model;
      return model === undefined ? [] : [{ kind: 'module', moduleModel: model, id: item.moduleId }];
    }
    if (item.kind === 'onLabware') {
      const labwareUri = labware.find(({ id }) => id === item.labwareId)?.definitionUri;
      return labwareUri === undefined ? [] : [{ kind: 'labware', labwareUri, id: item.labwareId }];
    }
    return [];
  });
  // For a plate on an adapter on a module in D1, the sequence lists adapter, module, area.
  // Reversing the stack gives module, adapter, and the plate is added last, so the details run
  // from the bottom up. The optional fields are left out when there is no module or support, and
  // labware-info.ts relies on their being undefined to find places directly on the deck.
  return {
    labwareId,
    definitionUri,
    lwOffsetLocSeq: getOffsetLocationSequence(locationSequence, labware, modules),
    addressableAreaName: area.addressableAreaName,
    ...(module && { closestBeneathModuleId: module.moduleId }),
    ...(moduleModel && { closestBeneathModuleModel: moduleModel }),
    ...(support && { closestBeneathAdapterId: support.labwareId }),
    lwModOnlyStackupDetails: [
      ...stack.reverse(),
      { kind: 'labware', labwareUri: definitionUri, id: labwareId },
    ],
  };
}
