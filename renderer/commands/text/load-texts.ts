/*
 * Builds the sentences for loading equipment, labware and liquids, and for moving labware. Both
 * exported builders return undefined for other command types. Places pass through getLocationText,
 * which takes either a plain location from the parameters or the location sequence of a result. A
 * result is preferred where there is one, since it tells what the run did; before that, the
 * parameters and the preceding commands have to do.
 */
import { MODULE_MODELS } from '#definitions/constants.ts';
import { getAllLiquidClassDefinitions } from '#definitions/liquid-classes/registry.ts';
import {
  getModuleDisplayName,
  getModuleOccupiedSlotCount,
  getModuleSlotName,
  getModuleType,
  isNonDeckLocation,
  isOnLabwareLocation,
} from '#definitions/modules/helpers.ts';
import type {
  LabwareLocation,
  LoadLabwareCommand,
  LoadLidCommand,
  LoadLidStackCommand,
  LoadModuleCommand,
  MoveLabwareCommand,
} from '#definitions/protocol/types.ts';
import { getCommandsBefore, getLabwareLocationBeforeCommand } from './command-history.ts';
import type { CommandTextBuilderInput, TranslateCommand } from './command-text-data.ts';
import { getLiquidDisplayName, getPipetteNameOnMount, getPipetteNameText } from './loaded-names.ts';
import { type AnyLocation, getAnyLocationInfo } from './location-info.ts';
import { getLabwareDisplayLocation } from './location-text.ts';
import { getLabwareText } from './pipetting-texts.ts';

export function getLoadCommandText(input: CommandTextBuilderInput): string | undefined {
  const { command, commandTextData, t } = input;
  switch (command.commandType) {
    case 'loadPipette': {
      const { mount } = command.params;
      // Any mount other than "left" is worded as the right one. The pipette is found by its mount
      // among the loaded pipettes, so without commandTextData its name is empty.
      return t('load_pipette_protocol_setup', {
        pipette_name: getPipetteNameText(getPipetteNameOnMount(commandTextData?.pipettes ?? [], mount)),
        mount_name: t(mount === 'left' ? 'left_mount' : 'right_mount'),
      });
    }
    case 'loadModule':
      return getLoadModuleText(input, command);
    case 'loadLabware':
    case 'loadLid':
      return getLoadLabwareText(input, command);
    case 'loadLidStack':
      return getLoadLidStackText(input, command);
    case 'reloadLabware':
      return t('reloading_labware', { labware: getLabwareText(input) });
    case 'loadLiquid':
      return t('load_liquids_info_protocol_setup', {
        liquid: getLiquidDisplayName(commandTextData?.liquids ?? [], command.params.liquidId),
        labware: getLabwareText(input),
      });
    case 'loadLiquidClass': {
      const { liquidClassRecord } = command.params as { liquidClassRecord?: { liquidClassName?: string } };
      // The command holds only the internal name of the class, so the registry is searched for the
      // definition with the same name to get a readable one. If none matches, the name in the text
      // is empty.
      const liquidClass = Object.values(getAllLiquidClassDefinitions()).find(
        ({ liquidClassName }) => liquidClassName === liquidClassRecord?.liquidClassName,
      );
      return t('load_liquid_class', { liquidClassDisplayName: liquidClass?.displayName ?? '' });
    }
  }
}

function getLoadModuleText({ robotType, t }: CommandTextBuilderInput, { params }: LoadModuleCommand): string {
  // A model that is not listed has to leave here, before the helpers below look up its type, name
  // and slots. It is shown by its raw model name, in the slot as given, with a count of 1.
  if (!MODULE_MODELS.includes(params.model)) {
    const { slotName } = params.location;
    return t('load_module_protocol_setup', { count: 1, module: params.model, slot_name: slotName });
  }
  const moduleType = getModuleType(params.model);
  // The count is the number of slots that the module takes up on this robot, which can change the
  // wording, and the slot name is adapted to the module's type for the same reason.
  return t('load_module_protocol_setup', {
    count: getModuleOccupiedSlotCount(moduleType, robotType),
    module: getModuleDisplayName(params.model),
    slot_name: getModuleSlotName(moduleType, params.location.slotName),
  });
}

function getLoadLabwareText(
  input: CommandTextBuilderInput,
  { params, result }: LoadLabwareCommand | LoadLidCommand,
): string {
  const { location, displayName } = params;
  // The sequence from the result wins over the requested location. The choice between "on" and
  // "in" below still rests on the requested location, because a sequence is a list and cannot be
  // tested by isOnLabwareLocation.
  const place = getLocationText(result?.locationSequence ?? location, input);
  return input.t('load_labware_to_display_location', {
    // One that could not be loaded has nothing but its file's name.
    labware: displayName ?? result?.definition?.metadata.displayName ?? params.loadName,
    display_location: isNonDeckLocation(location) ? place : getRelation(location, place, input.t),
  });
}

function getLoadLidStackText(
  input: CommandTextBuilderInput,
  { params, result }: LoadLidStackCommand,
): string {
  // Covers both a command that has no result yet and a result without a definition. Past this line
  // the result is known to exist, so its sequence and definition can be read directly.
  if (result?.definition == null) return input.t('load_lid_stack_empty');
  const place = getLocationText(result.stackLocationSequence, input);
  return input.t('load_lid_stack', {
    quantity: params.quantity,
    labware: result.definition.metadata.displayName,
    display_location: getRelation(params.location, place, input.t),
  });
}

/**
 * Labware stands on other labware, but in a slot, module or area. Non-deck places are sorted out
 * by getLoadLabwareText before it calls this.
 */
function getRelation(location: LabwareLocation, place: string, t: TranslateCommand): string {
  return t(isOnLabwareLocation(location) ? 'on_location' : 'in_location', { location: place });
}

// --- Moves ---

export function getMoveLabwareCommandText(input: CommandTextBuilderInput): string | undefined {
  const { command, t } = input;
  if (command.commandType !== 'moveLabware') return undefined;
  // Both ends are worded before the kind of move is known, because each of the sentences below
  // needs at least one of them.
  const [origin, destination] = getEndsOfMove(command, input);
  const old_location = getLocationText(origin, input);
  const new_location = getLocationText(destination, input);

  // The origin is tested first, so a move with both ends at systemLocation reads as one to the
  // deck. These two sentences name only the end that is not held by the robot.
  if (isHeldByRobot(origin, input)) return t('move_lid_stack_to_deck', { slot_name: new_location });
  if (isHeldByRobot(destination, input)) return t('move_lid_stack_from_deck', { slot_name: old_location });
  const values = { labware: getLabwareText(input), old_location, new_location };
  // Any strategy except "usingGripper", including an absent one, is worded as a manual move.
  return command.params.strategy === 'usingGripper'
    ? t('move_labware_using_gripper', values)
    : t('move_labware_manually', values);
}

function getEndsOfMove(
  command: MoveLabwareCommand,
  { commandTextData }: CommandTextBuilderInput,
): [origin: AnyLocation, destination: AnyLocation] {
  // The sequences are used only as a pair. If either is missing, both ends come from the
  // parameters and the command history, so that one sentence never mixes the two sources.
  const { originLocationSequence, immediateDestinationLocationSequence } = command.result ?? {};
  if (originLocationSequence != null && immediateDestinationLocationSequence != null) {
    return [originLocationSequence, immediateDestinationLocationSequence];
  }
  const { labwareId, newLocation } = command.params;
  // The parameters do not tell where the labware was, so the commands before this one are replayed
  // to find out. Without commandTextData the origin is null, and getLocationText words it as an
  // unknown place.
  const origin =
    commandTextData &&
    getLabwareLocationBeforeCommand(labwareId, getCommandsBefore(command, commandTextData.commands)).location;
  return [origin, newLocation];
}

function isHeldByRobot(location: AnyLocation, input: CommandTextBuilderInput): boolean {
  const info = getAnyLocationInfo(location, getLocationContext(input));
  return info?.slotName === 'systemLocation';
}

/** Outside of a run or protocol it names slots alone. */
export function getLocationText(location: AnyLocation, input: CommandTextBuilderInput): string {
  const { robotType, t } = input;
  const text = getLabwareDisplayLocation({ ...getLocationContext(input), location, robotType, t });
  // An empty text means that the place could not be resolved, for example because its module is
  // not among the loaded ones.
  return text || t('unknown_place');
}

/**
 * Empty lists stand in for missing data, so lookups by id find nothing instead of failing on null.
 */
function getLocationContext({ commandTextData, allRunDefs }: CommandTextBuilderInput) {
  const { labware = [], modules = [] } = commandTextData ?? {};
  return { loadedLabwares: labware, loadedModules: modules, allRunDefs };
}
