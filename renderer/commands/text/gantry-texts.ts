/*
 * Turns a gantry command, or one that readies a pipette, into a sentence: the command's type picks
 * a translation key and its parameters fill the gaps. A type that the switch does not list falls
 * out of it and gives undefined, which lets getCommandText try its next builder. Absent parameters
 * that are read directly here become empty strings, so a sentence still results. Names of pipettes
 * and areas are looked up in commandTextData.
 */
import type { NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';
import type { WellLocation } from '#definitions/protocol/types.ts';
import type { TextKey } from '#renderer/localization/keys.ts';
import type { CommandTextBuilderInput } from './command-text-data.ts';
import { getPipetteDisplayName } from './loaded-names.ts';
import { getAddressableAreaText } from './location-text.ts';
import { getLabwareText, getPlacementText } from './pipetting-texts.ts';

/**
 * The Record type demands a key for each NozzleLayout, so a new layout does not compile until it
 * has a text here.
 */
const LAYOUT_TEXT_KEYS: Readonly<Record<NozzleLayout, TextKey<'protocol_command_text'>>> = {
  SINGLE: 'single_nozzle_layout',
  COLUMN: 'column_layout',
  ROW: 'row_layout',
  QUADRANT: 'partial_layout',
  ALL: 'all_nozzles',
  PARTIAL_COLUMN: 'partial_nozzles',
};

/** Texts of commands that move the gantry, or make a pipette ready. */
export function getGantryCommandText(input: CommandTextBuilderInput): string | undefined {
  const { command, commandTextData, t } = input;
  const pipette = getPipetteDisplayName(command.params.pipetteId, commandTextData);

  switch (command.commandType) {
    case 'moveToWell':
      return getMoveToWellCommandText(input);
    case 'moveToSlot':
      return t('move_to_slot', { slot_name: command.params.slotName ?? '' });
    case 'moveRelative': {
      // The defaults replace undefined alone, so a distance of 0 still shows as 0.
      const { axis = '', distance = '' } = command.params;
      return t('move_relative', { axis, distance });
    }
    case 'moveToCoordinates': {
      const { x = '', y = '', z = '' } = command.params.coordinates ?? {};
      return t('move_to_coordinates', { x, y, z });
    }
    case 'moveToAddressableArea':
      return t('move_to_addressable_area', { addressable_area: getAreaTextOf(input) });
    case 'moveToAddressableAreaForDropTip':
      return t('move_to_addressable_area_drop_tip', { addressable_area: getAreaTextOf(input) });
    case 'retractAxis':
      return t('retract_axis', { axis: command.params.axis ?? '' });
    case 'configureForVolume':
      return t('configure_for_volume', { volume: command.params.volume ?? '', pipette });
    case 'configureNozzleLayout': {
      const style = command.params.configurationParams?.style;
      // Translates twice: the style COLUMN gives the text of column_layout, which then fills the
      // layout gap of the outer sentence.
      return t('configure_nozzle_layout', { layout: style ? t(LAYOUT_TEXT_KEYS[style]) : '', pipette });
    }
    case 'prepareToAspirate':
      return t('prepare_to_aspirate', { pipette });
    case 'getNextTip':
      return t('get_next_tip');
    case 'setTipState':
      return t('set_tip_state', {
        labware: getLabwareText(input),
        tip_well_state: command.params.tipWellState ?? '',
      });
  }
}

function getMoveToWellCommandText(input: CommandTextBuilderInput): string {
  const { wellName = '', wellLocation } = input.command.params as {
    wellName?: string;
    wellLocation?: WellLocation;
  };
  // Without an offset the three values are undefined, and formatOffset makes each an empty string.
  const { x, y, z } = wellLocation?.offset ?? {};
  return input.t('move_to_well', {
    wellName,
    labware: getLabwareText(input),
    xOffset: formatOffset(x),
    yOffset: formatOffset(y),
    zOffset: formatOffset(z),
    positionRelative: wellLocation?.origin ?? '',
    displayLocation: getPlacementText(input),
  });
}

/**
 * Tests the type and not truthiness, so 0 gives "0.00" and 1.5 gives "1.50".
 */
function formatOffset(value: unknown): string {
  return typeof value === 'number' ? value.toFixed(2) : '';
}

/**
 * Passes the id alone: the area's name is read from the entry in commandTextData.commands, not
 * from the command at hand.
 */
function getAreaTextOf({ command, commandTextData, t }: CommandTextBuilderInput): string {
  return commandTextData === null ? '' : getAddressableAreaText(commandTextData.commands, command.id, t);
}
