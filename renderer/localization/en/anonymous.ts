import type { branded } from './branded.ts';

/** The texts of "branded" without the names of the company and its products. */
export const anonymous = {
  a_robot_software_update_is_available:
    'A robot software update is needed to run protocols with this version of the app. <robotLink>Go to Robot</robotLink>',
  about_zevo_gripper: 'About Gripper',
  account_page_footer: 'To change other account settings, open the app on your computer.',
  alternative_security_types_description:
    'The desktop app supports more Wi-Fi security types. Connect the robot to a computer by USB and set up the network there.',
  attach_a_pipette: 'Attach a pipette to your robot',
  attach_a_pipette_for_quick_transfer: 'Attach a pipette to your robot to create a quick transfer.',
  calibration_block_description:
    'The calibration block is a tool that fits into a deck slot. It came with your robot. If you cannot find it, contact support.',
  calibration_on_quillmark_tips_is_important:
    "Calibrate with the tips and tip racks listed here. The robot's accuracy depends on their known dimensions.",
  choose_what_data_to_share: 'Choose what data to share.',
  clear_images_on_desktop: 'Delete images in the desktop app to free up space on the robot.',
  close_stacker_doors_description:
    'Close the doors of all stackers. The robot cannot move while one of them is open.',
  computer_in_app_is_controlling_robot: 'A computer with the desktop app is controlling this robot.',
  confirm_terminate:
    'This stops what the desktop app is doing with this robot right now. Unsaved progress there will be lost.',
  connect_and_screw_in_gripper: 'Connect and screw in gripper',
  connect_via_usb_description_3: '3. Open the desktop app on your computer.',
  connection_description_usb: 'Connect directly to a computer that runs the desktop app.',
  connection_lost_description:
    'The app cannot reach this robot right now. Check the USB or network connection.',
  contact_information: 'Download the run log in the desktop app and send it to support if you need help.',
  contact_support_for_connection_help: 'If none of this helps, contact support.',
  deck_fixture_setup_modal_bottom_description: 'Scan the QR code for detailed instructions on each fixture.',
  delete_protocol_from_app: 'Delete the protocol here, correct it and send it again from the desktop app.',
  delete_transfer_from_app:
    'Delete the transfer, correct it and create it again. If the problem continues, contact support.',
  door_circuit_error_description:
    "The robot cannot tell whether the door of the stacker is closed. Check that the stacker's cables are plugged in firmly and try again. If the problem continues, contact support.",
  download_audit_logs_in_vqpynxwfz_nex: 'Download audit logs in the desktop app',
  download_audit_logs_on_device_description:
    'Audit logs must be saved before you continue. Open the desktop app on a computer to download them, or plug a USB drive into the robot.',
  enter_this_key_into_the_app: 'Enter this key in the desktop app to connect to this robot.',
  error_boundary_description:
    'Restart the touchscreen to continue. If this happens again, download the robot logs in the desktop app and send them to support.',
  estop_pressed_description:
    'First, clear the deck of spilled liquid and obstructions. Then twist the E-stop clockwise to release it. Keep your hands out of the robot when you resume robot operations: it may move at once.',
  find_your_robot: 'Find your robot in the desktop app to install software updates.',
  firmware_update_download_logs:
    'The instrument may not work yet. Restart the robot and try again. If the update fails again, download the robot logs in the desktop app and send them to support.',
  general_error_message:
    'If this message appears again, restart the app and the robot. If that does not help, contact support.',
  get_the_app: 'Get the app',
  gripper: 'Gripper',
  gripper_still_attached: 'Gripper still attached',
  gripper_successfully_attached_and_calibrated: 'Gripper attached and calibrated',
  gripper_successfully_calibrated: 'Gripper calibrated',
  gripper_successfully_detached: 'Gripper detached',
  help_us_improve_send_error_report: 'Send an error report to {{support_email}}.',
  if_issue_persists_call_support: 'If the problem continues, contact support.',
  image_capture_window_title: '{{step}}, {{timestamp}}',
  ip_description_second:
    'Work with your network administrator to give the robot a fixed IP address. Then the app always finds it.',
  issue_persists_contact_support: 'If the problem continues, contact support.',
  labware_offsets_conflict_description:
    'The labware offsets on this robot have changed since this protocol last ran on <timestamp>{{timestamp}}</timestamp>. Which offsets do you want to use?',
  language_preference_description:
    'The app matches your system language unless you choose another one here. You can change it later in the app settings.',
  learn_uninstalling: 'Learn how to uninstall the app',
  live_video_description_odd: "Watch the robot's live video in the desktop app.",
  livestream_window_title: 'Live video of {{robotName}}',
  loosen_screws_and_detach: 'Loosen screws and detach gripper',
  modal_instructions:
    'For step-by-step instructions on setting up your module, see the Quickstart Guide that came in its box.',
  module_calibration_failed: 'Module calibration failed. Try again. If it fails again, contact support.',
  module_calibration_get_started:
    '<block>Clear the deck and remove all labware. The gantry moves over the deck.</block><block>Also take any labware and lids off the {{module}}. The calibration adapter came with the module; the calibration probe came with your robot.</block>',
  module_error_contact_support: 'Turn the module off and on again. If the error comes back, contact support.',
  module_setup_failed:
    '<block>{{error}}</block><block>Exit and start the setup again. If it fails again, contact support.</block>',
  network_setup_menu_description:
    'This connection lets you control the robot from the desktop app and install software updates.',
  new_robot_instructions:
    'When you set up a new robot, follow the instructions on its touchscreen. For more details, see the Quickstart Guide.',
  oem_mode_description: 'Turn on OEM mode to remove all brand names from the touchscreen.',
  previous_releases: 'See earlier versions of the app',
  protocol_from_future_version:
    '{{name}} protocol uses instruments or modules from a future version of the software. Please update the app to the most recent version to run this protocol.',
  qm2_protocol_detected: 'Protocol for an older robot detected',
  qm2_protocol_detected_description:
    'This version of the app runs protocols for the newer robot. Use the separate app for the older robot to run this one.',
  quillmark_cares_about_privacy:
    'Your privacy matters. Only anonymous data is collected, to improve the product.',
  quillmark_def: 'Built-in definition',
  quillmark_labware_def:
    'This name belongs to a built-in labware definition. Give your labware another name and import it again.',
  quillmark_tip_rack_name: 'Built-in',
  quillmark_tip_racks_recommended:
    'The tip racks listed here are recommended. The accuracy of other tip racks cannot be guaranteed.',
  quillmark_zevo_quickstart_guide: 'Quickstart Guide',
  receive_alert: 'Get an alert when an app update is available.',
  require_logs_to_be_saved_in_app: 'Require logs to be saved in the app',
  restore_description:
    'Going back to an earlier version is not recommended, but you can find past releases below. Uninstall the current app before you install an earlier one. Robots must run the matching software version.',
  retrieve_labware_from_stacker_to:
    'Retrieving {{primaryDefinitionDisplayName}} from Stacker to {{slotName}}',
  robot_server_version_qm3_description:
    "The robot's software contains the robot server and the touchscreen interface.",
  run_failed_modal_description_desktop: 'Download the run log and send it to support if you need help.',
  secure_labware_explanation_magnetic_module:
    '<block>Secure labware to the Magnetic Module with its bracket, so that the labware stays in place when the magnets move down.</block><block>Each module comes with brackets for standard and deep well plates.</block>',
  secure_labware_explanation_thermocycler:
    "Labware on the Thermocycler must be secured with the module's latch whenever the lid closes during the run. Otherwise the lid can lift the plate when it opens.",
  send_a_protocol_to_store: 'Send a protocol from the desktop app to get started.',
  setup_instructions_description:
    'For step-by-step instructions on setting up your module, see the Quickstart Guide that came in its box. You can also open the link below or scan the QR code.',
  setup_wizard_create_service_account_description:
    'Support staff use this account to help you if you are locked out. Write down the one-time password and keep it in a safe place.',
  setup_wizard_service_pin_description: 'Enter the service PIN that came with your software.',
  share_app_analytics: 'Share app analytics',
  share_app_analytics_description:
    'Help improve the product by automatically sending anonymous diagnostics and usage data.',
  share_display_usage_description: 'Data on how you use the touchscreen on your robot.',
  share_logs_with_quillmark: 'Share robot logs',
  share_logs_with_quillmark_description:
    'Help improve the product by automatically sending anonymous robot logs. They are used to fix robot problems and to spot errors.',
  show_labware_offset_snippets_description:
    'Only for users who apply labware offset data outside of the app. When this is on, code snippets for Jupyter Notebook and SSH are available during protocol setup.',
  something_seems_wrong: 'Something may be wrong with your pipette. Exit the setup and contact support.',
  storage_limit_reached_description:
    'Your robot cannot store any more quick transfers. Delete one before you create another.',
  store_labware_from_slot_to_stacker: 'Storing {{primaryDefinitionDisplayName}} from {{slotName}} in Stacker',
  system_language_preferences_update_description: 'Do you want to use it in the app as well?',
  these_are_advanced_settings:
    'These settings are for advanced users. Do not change them without help from support.',
  u2e_driver_description: 'The robot uses this adapter for its USB connection to the app.',
  unexpected_error:
    'An unexpected error occurred. Try again. If it happens again, restart the app and contact support.',
  update_requires_restarting_app: 'The update restarts the app.',
  update_robot_software_description:
    'Install software from a file on this computer instead of the version that came with the app.',
  update_robot_software_link: 'Open the download page',
  versions_sync: 'Learn how to keep the app and robot software in sync',
  view_latest_release_notes_at: 'View the latest release notes at {{url}}',
  vqpynxwfz_nex_successfully_updated: 'The app was updated.',
  vqpynxwfz_nex_update: 'App update',
  vqpynxwfz_nex_update_available: 'App update available',
  vqpynxwfz_nex_update_available_variation: 'An app update is available.',
  vqpynxwfz_nex_will_use_interpreter:
    'If you choose a folder, the app uses the Python interpreter in it instead of its own.',
  want_to_help_out: 'Want to help out?',
  welcome_title: 'Welcome to your robot!',
  why_use_lpc:
    'Labware Position Check makes sure that pipettes move to the right place in your labware. Run it for every new protocol or labware type.',
  zevo_camera: 'Camera',
  zevo_stacker_empty: 'Emptying Stacker',
  zevo_stacker_empty_from_location: 'Emptying Stacker in {{stackerColumn}}',
  zevo_stacker_fill: 'Filling Stacker',
  zevo_stacker_fill_with_quantity_and_labware:
    'Filling Stacker in {{stackerColumn}} with {{quantity}} × {{labwareAndLidDisplayNames}}',
  zevo_stacker_retrieve: 'Retrieving labware from Stacker',
  zevo_stacker_set_stored_labware: 'Setting stored labware in Stacker',
  zevo_stacker_set_stored_labware_with_quantity_and_location:
    'Setting up Stacker in {{stackerColumn}} to hold {{quantity}} × {{labwareAndLidDisplayNames}}',
  zevo_stacker_store: 'Storing labware in Stacker',
} as const satisfies Record<keyof typeof branded, string>;
