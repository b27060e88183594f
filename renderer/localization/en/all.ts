/*
 * Gathers the English texts into one object with an entry for each namespace. Every import brings
 * in one constant from a module of the same name, and the shorthand properties turn that name into
 * the key. The keys are thus the names that components pass to `useTranslation`, such as
 * `labware_details`.
 */
import { access_control } from './access_control.ts';
import { anonymous } from './anonymous.ts';
import { app_settings } from './app_settings.ts';
import { audit_log } from './audit_log.ts';
import { branded } from './branded.ts';
import { change_pipette } from './change_pipette.ts';
import { command_type_summary } from './command_type_summary.ts';
import { deck_configuration } from './deck_configuration.ts';
import { device_details } from './device_details.ts';
import { device_settings } from './device_settings.ts';
import { devices_landing } from './devices_landing.ts';
import { drop_tip_wizard } from './drop_tip_wizard.ts';
import { error_recovery } from './error_recovery.ts';
import { firmware_update } from './firmware_update.ts';
import { gripper_wizard_flows } from './gripper_wizard_flows.ts';
import { heater_shaker } from './heater_shaker.ts';
import { incompatible_modules } from './incompatible_modules.ts';
import { instruments_dashboard } from './instruments_dashboard.ts';
import { labware_builder } from './labware_builder.ts';
import { labware_details } from './labware_details.ts';
import { labware_landing } from './labware_landing.ts';
import { labware_position_check } from './labware_position_check.ts';
import { module_wizard_flows } from './module_wizard_flows.ts';
import { pipette_wizard_flows } from './pipette_wizard_flows.ts';
import { protocol_command_text } from './protocol_command_text.ts';
import { protocol_details } from './protocol_details.ts';
import { protocol_info } from './protocol_info.ts';
import { protocol_list } from './protocol_list.ts';
import { protocol_setup } from './protocol_setup.ts';
import { protocol_visualization } from './protocol_visualization.ts';
import { quick_transfer } from './quick_transfer.ts';
import { robot_calibration } from './robot_calibration.ts';
import { robot_controls } from './robot_controls.ts';
import { run_details } from './run_details.ts';
import { shared } from './shared.ts';
import { top_navigation } from './top_navigation.ts';

/**
 * A new namespace needs an import above as well as an entry here, and renaming an imported
 * constant renames its key. There is no type annotation, so the inferred type keeps the exact keys
 * of each namespace. `anonymous` and `branded` stand side by side as separate entries with the
 * same keys: the former is checked against the latter, so a text added to or removed from one must
 * be changed in the other too.
 */
export const EN_NAMESPACES = {
  access_control,
  anonymous,
  app_settings,
  audit_log,
  branded,
  change_pipette,
  command_type_summary,
  deck_configuration,
  device_details,
  device_settings,
  devices_landing,
  drop_tip_wizard,
  error_recovery,
  firmware_update,
  gripper_wizard_flows,
  heater_shaker,
  incompatible_modules,
  instruments_dashboard,
  labware_builder,
  labware_details,
  labware_landing,
  labware_position_check,
  module_wizard_flows,
  pipette_wizard_flows,
  protocol_command_text,
  protocol_details,
  protocol_info,
  protocol_list,
  protocol_setup,
  protocol_visualization,
  quick_transfer,
  robot_calibration,
  robot_controls,
  run_details,
  shared,
  top_navigation,
};
