/*
 * Builds the texts of commands whose type and parameters are enough, without looking at labware,
 * pipettes or earlier commands. Each exported function returns undefined for a type that isn't its
 * own, so a caller can go on to another one. Two tables map types to translation keys where at
 * most a temperature is filled in; switches handle the commands with more to decide.
 */
import type { CommandType, RunTimeCommand } from '#definitions/protocol/types.ts';
import type { TextKey } from '#renderer/localization/keys.ts';
import type { CommandTextBuilderInput, TranslateCommand } from './command-text-data.ts';

/* Texts of commands that say everything themselves. */

type Keys = { readonly [Type in CommandType]?: TextKey<'protocol_command_text'> };

/**
 * t gets no values for these keys, so a text with a placeholder doesn't belong in this table.
 */
const GENERIC_COMMAND_TEXT_KEYS: Keys = {
  home: 'home_gantry',
  savePosition: 'save_position',
  touchTip: 'touch_tip',
  'magneticModule/engage': 'engaging_magnetic_module',
  'magneticModule/disengage': 'disengaging_magnetic_module',
  'temperatureModule/deactivate': 'deactivate_temperature_module',
  'thermocycler/waitForBlockTemperature': 'waiting_for_tc_block_to_reach',
  'thermocycler/waitForLidTemperature': 'waiting_for_tc_lid_to_reach',
  'thermocycler/openLid': 'opening_tc_lid',
  'thermocycler/closeLid': 'closing_tc_lid',
  'thermocycler/deactivateBlock': 'deactivating_tc_block',
  'thermocycler/deactivateLid': 'deactivating_tc_lid',
  'thermocycler/awaitProfileComplete': 'tc_awaiting_for_duration',
  'heaterShaker/deactivateHeater': 'deactivating_hs_heater',
  'heaterShaker/openLabwareLatch': 'unlatching_hs_latch',
  'heaterShaker/closeLabwareLatch': 'latching_hs_latch',
  'heaterShaker/deactivateShaker': 'deactivate_hs_shake',
  'heaterShaker/waitForTemperature': 'waiting_for_hs_to_reach',
};

export function getGenericCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  const key = GENERIC_COMMAND_TEXT_KEYS[command.commandType];
  return key && t(key);
}

const TEMPERATURE_COMMAND_TEXT_KEYS: Keys = {
  'temperatureModule/setTargetTemperature': 'setting_temperature_module_temp',
  'temperatureModule/waitForTemperature': 'waiting_to_reach_temp_module',
  'thermocycler/setTargetBlockTemperature': 'setting_thermocycler_block_temp',
  'thermocycler/setTargetLidTemperature': 'setting_thermocycler_lid_temp',
  'heaterShaker/setTargetTemperature': 'setting_hs_temp',
};

export function getTemperatureCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  const key = TEMPERATURE_COMMAND_TEXT_KEYS[command.commandType];
  // With ?? a target of 0 stays 0, where || would leave the number out. The cast is there because
  // looking up a key doesn't narrow the type of the parameters.
  return key && t(key, { temp: (command.params.celsius as number | undefined) ?? '' });
}

export function getShakeCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  switch (command.commandType) {
    case 'heaterShaker/setAndWaitForShakeSpeed':
      return t('set_and_await_hs_shake', { rpm: command.params.rpm ?? '' });
    case 'heaterShaker/setShakeSpeed':
      return t('set_hs_shake', { rpm: command.params.rpm ?? '' });
  }
}

// --- Waits and messages ---

export function getMessageCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  switch (command.commandType) {
    case 'pause':
    case 'waitForResume':
      return getPauseText(command, t);
    case 'delay':
      // A delay comes in two forms, and the presence of the key decides, not its value. { seconds:
      // 5 } has no such key and becomes a wait of 5 seconds.
      return 'waitForResume' in command.params ? getPauseText(command, t) : getWaitText(command, t);
    case 'waitForDuration':
      return getWaitText(command, t);
    case 'comment':
      // A comment without a message gives an empty text rather than undefined, which would mean
      // that the type isn't handled here.
      return command.params.message ?? '';
    case 'custom': {
      const { legacyCommandText: text } = command.params;
      // Without a legacy text the raw parameters are shown: { a: 1 } becomes 'custom: {"a":1}'.
      if (text === undefined) return `${command.commandType}: ${JSON.stringify(command.params)}`;
      // String() would turn an object into '[object Object]', so objects are written as JSON.
      // Other values, such as a number, are shown as they are.
      return typeof text === 'object' ? JSON.stringify(text) : String(text);
    }
  }
}

function getPauseText({ params }: RunTimeCommand, t: TranslateCommand): string {
  // Here || is meant to catch the empty string too: a pause with message '' gets the standard
  // text, not a blank line.
  return (params.message as string | undefined) || t('wait_for_resume');
}

function getWaitText({ params }: RunTimeCommand, t: TranslateCommand): string {
  const { seconds = '', message } = params as { seconds?: number; message?: string | null };
  // The default above covers only undefined, so a null message is replaced here. Trimming takes
  // off the space that an empty message may leave at the end.
  return t('wait_for_duration', { seconds, message: message ?? '' }).trim();
}

// --- Signals, timers and files ---

const STATUS_BAR_ANIMATIONS = ['idle', 'confirm', 'updating', 'disco', 'off'] as const;

export function getSignalCommandText({ command, t }: CommandTextBuilderInput): string | undefined {
  const { params } = command;
  switch (command.commandType) {
    case 'setRailLights':
      return t(params.on === true ? 'turning_rail_lights_on' : 'turning_rail_lights_off');
    case 'setStatusBar': {
      const animation = STATUS_BAR_ANIMATIONS.find(name => name === params.animation);
      // A known animation is its own translation key. An unknown one is shown by its raw name, and
      // a missing one leaves the place empty.
      return t('set_status_bar', { animation: animation ? t(animation) : String(params.animation ?? '') });
    }
    case 'waitForTasks':
      return t('wait_for_tasks');
    case 'createTimer':
      return t('create_timer', { seconds: command.params.time ?? '' });
    case 'createCSV':
      return t('create_csv', { filename: command.params.fileName ?? 'unknown file' });
    case 'csvWriteRow':
      return t('csv_write_row');
  }
}
