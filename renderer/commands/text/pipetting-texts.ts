/*
 * Turns pipetting and liquid-probe commands into translated sentences. The command type picks the
 * translation key, and the values come from the command's params together with the analysis: its
 * loaded labware, modules and pipettes, and the commands that precede this one. That history
 * settles where labware stood, which nozzles were active and which area the pipette last moved to,
 * so equal commands can read differently at different points of a run. The two command builders
 * return undefined for types they don't handle, and a null analysis leads to generic or empty
 * texts instead of an error.
 */
import { PARTIAL_COLUMN_NOZZLE_COUNTS } from '#core/helpers/nozzles.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import {
  NOZZLE_LAYOUT_COLUMN,
  NOZZLE_LAYOUT_PARTIAL_COLUMN,
  NOZZLE_LAYOUT_QUADRANT,
  NOZZLE_LAYOUT_ROW,
  NOZZLE_LAYOUT_SINGLE,
} from '#definitions/pipettes/nozzle-layouts.ts';
import type { WellLocation } from '#definitions/protocol/types.ts';
import {
  type EarlierCommands,
  getCommandsBefore,
  getLabwareLocationBeforeCommand,
  getLastMoveToAreaCommand,
  getLoadedLabwareDefinitions,
  getNozzleConfigurationBeforeCommand,
} from './command-history.ts';
import type { CommandTextBuilderInput } from './command-text-data.ts';
import { formatCommandNumber } from './command-values.ts';
import {
  findDefinition,
  getLabwareName,
  getLoadedLabware,
  getLoadedPipette,
  getPipetteDisplayName,
} from './loaded-names.ts';
import { getAreaText, getLabwareDisplayLocation } from './location-text.ts';

export function getPipettingCommandText(input: CommandTextBuilderInput): string | undefined {
  const { command, commandTextData, t } = input;
  const { params } = command;
  const well_name = params.wellName ?? '';
  const volume = formatCommandNumber(command, 'volume') ?? '';
  const flow_rate = formatCommandNumber(command, 'flowRate') ?? '';
  // Unlike volume and flow_rate, this keeps its null, because the dispense case has to tell a
  // missing push-out from a given one.
  const pushOut = formatCommandNumber(command, 'pushOut');

  // There is no default case: a type that isn't listed falls through the switch and the function
  // returns undefined.
  switch (command.commandType) {
    case 'aspirate':
      return t('aspirate', { well_name, ...getLabwareTexts(input), volume, flow_rate });
    case 'aspirateWhileTracking':
      return t('aspirate_while_tracking', {
        well_name,
        ...getLabwareTexts(input),
        ...getTrackTexts(command.params),
        volume,
        flow_rate,
      });
    case 'dispenseWhileTracking':
      return t('dispense_while_tracking', {
        well_name,
        ...getLabwareTexts(input),
        ...getTrackTexts(command.params),
        volume,
        flow_rate,
        push_out_volume: pushOut,
      });
    case 'dispense': {
      const values = { well_name, ...getLabwareTexts(input), volume, flow_rate };
      // The test is for null alone, so any other value picks the sentence that names the push-out
      // volume.
      return pushOut === null
        ? t('dispense', values)
        : t('dispense_push_out', { ...values, push_out_volume: pushOut });
    }
    case 'blowout':
      return t('blowout', { well_name, ...getLabwareTexts(input), flow_rate });
    case 'dropTip': {
      const values = { well_name, ...getLabwareTexts(input) };
      // The same command type covers two outcomes, and what the target labware is decides which of
      // them the text names.
      return t(dropsIntoTiprack(input) ? 'return_tip' : 'drop_tip', values);
    }
    case 'pickUpTip':
      return t('pickup_tip', { well_range: getPickUpRange(input), ...getLabwareTexts(input) });
    case 'dropTipInPlace': {
      // The command itself names no place, so the trash is taken from the last move to an
      // addressable area before it. Without an analysis or such a move, the text names no place.
      const move =
        commandTextData && getLastMoveToAreaCommand(getCommandsBefore(command, commandTextData.commands));
      return move
        ? t('dropping_tip_in_trash', { trash: getAreaText(move.params.addressableAreaName, t) })
        : t('drop_tip_in_place');
    }
    case 'dispenseInPlace':
      return t('dispense_in_place', { volume, flow_rate });
    case 'blowOutInPlace':
      return t('blowout_in_place', { flow_rate });
    case 'aspirateInPlace':
      return t('aspirate_in_place', { volume, flow_rate });
    case 'airGapInPlace':
      return t('air_gap_in_place', { volume });
    case 'sealPipetteToTip':
    case 'unsealPipetteFromTip': {
      // These two translations call the place "location", so the shared labware_location value is
      // renamed here.
      const { labware, labware_location: location } = getLabwareTexts(input);
      const isSealed = command.commandType === 'sealPipetteToTip';
      return t(isSealed ? 'sealing_to_location' : 'unsealing_from_location', { labware, location });
    }
    case 'pressureDispense':
      return t('pressurizing_to_dispense', { volume, flow_rate });
    case 'verifyTipPresence': {
      const { pipetteId, expectedState } = command.params;
      const mount = getLoadedPipette(pipetteId, commandTextData)?.mount;
      return t('verifying_tip_presence', {
        presence: expectedState ? t(expectedState) : '',
        pipette: getPipetteDisplayName(pipetteId, commandTextData),
        mount: t(mount === 'left' ? 'left_mount' : 'right_mount'),
      });
    }
    case 'getTipPresence':
      return t('get_tip_presence', { pipette: getPipetteDisplayName(params.pipetteId, commandTextData) });
  }
}

export function getLiquidProbeCommandText(input: CommandTextBuilderInput): string | undefined {
  const { command, t } = input;
  // The check also narrows the command's type, so that its params can be read below.
  if (command.commandType !== 'liquidProbe' && command.commandType !== 'tryLiquidProbe') return undefined;
  return t('detect_liquid_presence', {
    labware: getLabwareText(input),
    labware_location: getPlacementText(input),
    well_name: command.params.wellName ?? '',
  });
}

// --- Labware ---

export function getLabwareText({ command, commandTextData, allRunDefs, t }: CommandTextBuilderInput): string {
  const { labwareId = '' } = command.params;
  const loadedLabwares = commandTextData?.labware ?? [];
  // With || an empty name also gives way to the unknown text, which ?? would let through.
  return getLabwareName({ allRunDefs, loadedLabwares, labwareId }) || t('unknown_labware');
}

/** Where the command finds its labware, though it may be moved later on. */
export function getPlacementText(input: CommandTextBuilderInput): string {
  const { command, commandTextData, robotType, allRunDefs, t } = input;
  if (commandTextData === null) return t('unknown_place');
  const { commands, labware, modules } = commandTextData;
  const { labwareId = '' } = command.params;
  // Only the commands before this one count. Searching the whole list would report where the
  // labware ends up after later moves.
  const placement = getLabwareLocationBeforeCommand(labwareId, getCommandsBefore(command, commands));
  const current = getLoadedLabware(labware, labwareId)?.location;
  // The location sequence from the history is preferred, then its plain location. The location in
  // the loaded labware list comes last, since it isn't tied to this point of the run.
  const text = getLabwareDisplayLocation({
    location: placement.locationSequence ?? placement.location ?? current,
    loadedLabwares: labware,
    loadedModules: modules,
    robotType,
    allRunDefs,
    t,
  });
  return text || t('unknown_place');
}

function getLabwareTexts(input: CommandTextBuilderInput): { labware: string; labware_location: string } {
  return { labware: getLabwareText(input), labware_location: getPlacementText(input) };
}

function dropsIntoTiprack({ command, commandTextData }: CommandTextBuilderInput): boolean {
  if (commandTextData === null) return false;
  const labware = getLoadedLabware(commandTextData.labware, command.params.labwareId ?? '');
  // The definitions come from the whole command list, not just the earlier part, since what a
  // labware is doesn't depend on when it is asked.
  const definitions = getLoadedLabwareDefinitions(commandTextData.commands);
  // If the labware or its definition can't be found, the comparison with true gives false and the
  // text speaks of dropping the tip, not of returning it.
  return findDefinition(definitions, labware?.definitionUri)?.parameters.isTiprack === true;
}

function getTrackTexts({
  trackFromLocation,
  trackToLocation,
}: {
  trackFromLocation?: WellLocation;
  trackToLocation?: WellLocation;
}): { track_from_location: string; track_to_location: string } {
  return {
    track_from_location: getTrackText(trackFromLocation),
    track_to_location: getTrackText(trackToLocation),
  };
}

function getTrackText(location: WellLocation | undefined): string {
  if (location === undefined) return '';
  // Axes missing from the offset count as 0. A meniscus origin with the offset { z: -2 } gives
  // "meniscus+(0, 0, -2)", and with any other origin the same offset gives "(0, 0, -2)".
  const { x = 0, y = 0, z = 0 } = location.offset ?? {};
  return `${location.origin === 'meniscus' ? 'meniscus+' : ''}(${x}, ${y}, ${z})`;
}

// --- Nozzles ---

function getPickUpRange({ command, commandTextData }: CommandTextBuilderInput): string {
  if (commandTextData === null) return '';
  const { pipetteId = '', wellName = '' } = command.params;
  // The nozzle layout must be the one in force at the pickup, so later configurations are cut off
  // here.
  const earlier = getCommandsBefore(command, commandTextData.commands);
  const pipetteName = getLoadedPipette(pipetteId, commandTextData)?.pipetteName;
  return getWellRangeText(pipetteId, earlier, wellName, pipetteName);
}

/** The wells that the pipette's active nozzles reach when it picks up a tip at this one. */
export function getWellRangeText(
  pipetteId: string,
  earlier: EarlierCommands,
  wellName: string,
  pipetteName: string | null | undefined,
): string {
  const channels = getPipetteNameSpecs(pipetteName)?.channels ?? 1;
  // The pipette's channel count is only the default, used when no earlier layout narrows it. An
  // unknown pipette counts as one channel, and an undefined nozzle count becomes 1, so in both
  // cases the text can fall back to the well itself.
  const count = getActiveNozzleCount(pipetteId, earlier, channels) ?? 1;
  // The first character is the row and the rest the column, so "B12" splits into "B" and "12".
  const row = wellName.charAt(0);
  const column = wellName.slice(1);
  if (count === 96) return 'A1 - H12';
  // A row of nozzles spans the plate's twelve columns: a pickup at "B1" reads "B1 - B12".
  if (count === 12) return `${row}1 - ${row}12`;
  // The last row letter is at index count - 1. For "A3", 8 nozzles give "A3 - H3" and 4 give "A3 -
  // D3". A count of 1, or one that fits no known shape, leaves the plain well name.
  return count > 1 && count <= 8 ? `A${column} - ${'ABCDEFGH'.charAt(count - 1)}${column}` : wellName;
}

/** Nothing for a part of a column that no pipette can use. */
export function getActiveNozzleCount(
  pipetteId: string,
  earlier: EarlierCommands,
  defaultCount: number,
): number | undefined {
  const configuration = getNozzleConfigurationBeforeCommand(pipetteId, earlier);
  switch (configuration?.style) {
    case NOZZLE_LAYOUT_COLUMN:
      return 8;
    case NOZZLE_LAYOUT_ROW:
      return 12;
    case NOZZLE_LAYOUT_SINGLE:
      return 1;
    case NOZZLE_LAYOUT_QUADRANT:
    case NOZZLE_LAYOUT_PARTIAL_COLUMN: {
      // Both styles cover a variable number of nozzles, so the count is looked up by the back left
      // nozzle. A nozzle that isn't in the table yields undefined, while a configuration without
      // one yields the default.
      const { backLeftNozzle } = configuration;
      return backLeftNozzle ? PARTIAL_COLUMN_NOZZLE_COUNTS[backLeftNozzle] : defaultCount;
    }
    default:
      // Reached when nothing was configured before, and for styles that aren't listed above.
      return defaultCount;
  }
}
