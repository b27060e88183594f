/*
 * Gathers what the recovery pages show about labware: the piece the user has to deal with, the
 * rack that the pipette last took tips from, and the tips to take next. The last pick-up command
 * is looked up first, since both the failed labware and the tip rack are derived from it. Ids are
 * then matched against the run record, and names and places come from the entries found. Commands
 * for the absorbance reader's lid put their own names and locations over these. The choice of tips
 * is the one piece of state, and it belongs to a single pipette.
 */
import { useState } from 'react';
import type { WellGroup } from '#components/labware/well-types.ts';
import type { NozzleLayout, RobotRun, RunCurrentState } from '#contract/robot-api/runs.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { getLabwareDisplayName } from '#definitions/labware/properties.ts';
import { schema2DefinitionsByURI } from '#definitions/labware/registry.ts';
import type { LabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import type { LabwareLocation, LoadedLabware, RunTimeCommand } from '#definitions/protocol/types.ts';
import { getLabwareDisplayLocation } from '#renderer/commands/text/location-text.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { type ErrorKind, STACKER_ERROR_KINDS } from './error-kinds.ts';
import {
  getFailedCommandLabwareId,
  getFailedLabwareId,
  getLastPickUpTipCommand,
  getStackerLabwareQuantity,
  getWellDisplayName,
} from './failed-labware.ts';
import type { FailedLabwareLocations, FailedLabwareUtils, LabwareNames } from './recovery-props.ts';

/** Its wells stand for the tips of any rack. */
const TIP_SELECTOR_DEFINITION_URI = 'quillmark/thermoscientificnunc_96_wellplate_1300ul/1';

export interface FailedLabwareOptions {
  failed: RunTimeCommand;
  errorKind: ErrorKind;
  /** The pipette whose tips matter, and how many channels it has. */
  pipetteId: string | null;
  channels: number | undefined;
  activeNozzleLayout: NozzleLayout | null;
  /**
   * While it is null no labware or module can be found, so names come out empty and places are
   * described from a null location.
   */
  runRecord: RobotRun | null;
  runCommands: readonly RunTimeCommand[];
  runCurrentState: RunCurrentState | undefined;
  runLwDefsByUri: LabwareDefinitionsByUri;
}

/** No run lists it among its labware. */
const PLATE_READER_LID_URI = 'quillmark/quillmark_zevo_lid_absorbance_plate_reader_module/1';

/** The labware that the user has to deal with, the tips that the pipette used, and those that it shall get. */
export function useFailedLabwareUtils({
  failed,
  errorKind,
  pipetteId,
  channels,
  activeNozzleLayout,
  runRecord,
  runCommands,
  runCurrentState,
  runLwDefsByUri,
}: FailedLabwareOptions): FailedLabwareUtils {
  const { t } = useTranslation('protocol_command_text');
  const lastPickUpTip = getLastPickUpTipCommand(failed, pipetteId, runCommands);
  const loadedLabwares = runRecord?.labware ?? [];
  const loadedModules = runRecord?.modules ?? [];

  // An id that is null or not in the record gives null, and the helpers below all accept a null
  // labware.
  const find = (id: string | null) => loadedLabwares.find(labware => labware.id === id) ?? null;
  const failedLabware = find(getFailedLabwareId(errorKind, failed, lastPickUpTip));
  const tipRack = find(getFailedCommandLabwareId(lastPickUpTip));

  function describe(location: LabwareLocation | null, includeSlotText = true): string {
    const place = { location, loadedLabwares, loadedModules, detailLevel: 'slot-only' } as const;
    return getLabwareDisplayLocation({ ...place, t, includeSlotText, robotType: QM3_ROBOT_TYPE });
  }

  // Definitions are keyed by URI, so two racks of the same kind share one definition while each
  // keeps its own displayName.
  const getDefinition = (labware: LoadedLabware | null) =>
    labware ? runLwDefsByUri[labware.definitionUri] : undefined;

  // Without a definition both names are left out, even if the record holds a displayName.
  function getNames(labware: LoadedLabware | null): LabwareNames {
    const definition = getDefinition(labware);
    return definition ? { name: getLabwareDisplayName(definition), nickName: labware?.displayName } : {};
  }

  // Which parameters exist depends on the command type. The cast makes both optional, so they are
  // undefined for commands that lack them and must be checked before use.
  const { moduleId, newLocation } = failed.params as { moduleId?: string; newLocation?: LabwareLocation };

  // A moveLabware command names its destination itself. For the stacker's retrieve and store the
  // module takes that role, and other commands give null for both the location and its text.
  function getNewLocation(): Pick<FailedLabwareLocations, 'newLoc' | 'displayNameNewLoc'> {
    if (failed.commandType === 'moveLabware' && newLocation !== undefined) {
      return { newLoc: newLocation, displayNameNewLoc: describe(newLocation) };
    }
    const isHandover = ['zevoStacker/retrieve', 'zevoStacker/store'].includes(failed.commandType);
    if (!isHandover || moduleId === undefined) return { newLoc: null, displayNameNewLoc: null };
    // newLoc keeps the module's id, while the text is made from the slot where the module stands.
    // A module that the record lacks is described as 'offDeck'.
    const slot = loadedModules.find(({ id }) => id === moduleId)?.location;
    return { newLoc: { moduleId }, displayNameNewLoc: describe(slot ?? 'offDeck', false) };
  }

  function getLocations(labware: LoadedLabware | null): FailedLabwareLocations {
    const currentLoc = labware?.location ?? null;
    const isInStacker = STACKER_ERROR_KINDS.includes(errorKind);
    // For stacker errors the text points at the module named in the command, although currentLoc
    // still holds the labware's recorded place. Without a moduleId the text is made from null and
    // does not fall back to that place.
    const shown = isInStacker ? (moduleId === undefined ? null : { moduleId }) : currentLoc;
    return { currentLoc, displayNameCurrentLoc: describe(shown), ...getNewLocation() };
  }

  /** The gripper carries it between the reader and the dock beside it. */
  function getReaderLid(): Pick<FailedLabwareUtils, 'failedLabwareNames' | 'failedLabwareLocations'> | null {
    const isOpening = failed.commandType === 'absorbanceReader/openLid';
    const reader = loadedModules.find(({ id }) => id === moduleId)?.location.slotName;
    // Spreading the null into the result adds nothing, so the ordinary names and locations stand
    // for other commands and for a module that is not in the record.
    if (reader === undefined || !(isOpening || failed.commandType === 'absorbanceReader/closeLid'))
      return null;
    // The dock is column 4 of the reader's row: a reader in D3 gives D3 and D4. Opening leads from
    // D3 to D4, closing from D4 to D3.
    const places = [reader, `${reader.charAt(0)}4`].map(slotName => describe({ slotName }));
    const [from = '', to = ''] = isOpening ? places : places.reverse();
    return {
      failedLabwareNames: { name: getLabwareDisplayName(schema2DefinitionsByURI[PLATE_READER_LID_URI]!) },
      failedLabwareLocations: {
        currentLoc: null,
        displayNameCurrentLoc: from,
        newLoc: null,
        displayNameNewLoc: to,
      },
    };
  }

  const lastTipWell = (lastPickUpTip?.params as { wellName?: string } | undefined)?.wellName;
  const failedWell = (failed.params as { wellName?: string }).wellName;
  const getWells = (wellName: string | undefined, labware: LoadedLabware | null) =>
    getWellDisplayName(wellName, channels, activeNozzleLayout, getDefinition(labware));
  // The order of the spreads matters: the lid's entries must come after the ordinary names and
  // locations to replace them.
  return {
    failedLabware,
    failedLabwareNames: getNames(failedLabware),
    failedLabwareLocations: getLocations(failedLabware),
    ...getReaderLid(),
    relevantPickUpTipLabware: tipRack,
    relevantPickUpTipLwNames: getNames(tipRack),
    relevantPickUpTipLwLocs: getLocations(tipRack),
    relevantPickUpTipWellName: getWells(lastTipWell, tipRack),
    failedWellName: getWells(failedWell, find(getFailedCommandLabwareId(failed))),
    labwareQuantity: getStackerLabwareQuantity(failed, runCurrentState),
    ...useTipSelectionState(pipetteId, lastTipWell),
  };
}

/** Begins with the place where the pipette last took tips. */
function useTipSelectionState(pipetteId: string | null, lastWell: string | undefined) {
  // The choice carries the pipette it was made for. It stops counting as soon as another pipette
  // is passed in, so no effect has to reset it.
  const [choice, setChoice] = useState<{ pipetteId: string | null; wells: WellGroup } | null>(null);
  const selectTips = (wells: WellGroup) => setChoice({ pipetteId, wells });
  const chosen = choice?.pipetteId === pipetteId ? choice.wells : null;
  // Until the user chooses, the last used well stands in: 'A1' gives { A1: null }. An empty choice
  // is still a choice and does not bring this default back.
  const selectedTipLocations = chosen ?? (lastWell === undefined ? null : { [lastWell]: null });
  return {
    selectedTipLocations,
    selectTips,
    // Takes wells away from what is shown, the default included. With { A1: null } shown,
    // deselecting ['A1'] stores {} and areTipsSelected turns false.
    deselectTips: (wells: string[]) =>
      selectTips(
        Object.fromEntries(
          Object.entries(selectedTipLocations ?? {}).filter(([wellName]) => !wells.includes(wellName)),
        ),
      ),
    tipSelectorDef: schema2DefinitionsByURI[TIP_SELECTOR_DEFINITION_URI]!,
    areTipsSelected: Object.keys(selectedTipLocations ?? {}).length > 0,
  };
}
