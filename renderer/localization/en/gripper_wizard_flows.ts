/**
 * Supplies the English wording for attaching, calibrating and detaching the gripper. The move_pin
 * texts follow the calibration pin from storage to the front jaw, on to the rear jaw and back to
 * storage, so a change to one step must still fit the next. The attaching and detaching variants
 * of remove_labware_to_get_started read the same, while the recalibrating one ends by telling
 * where the pin is. In return_pin_error, bold is nested inside the first block and the error value
 * fills the second, so a rich lookup needs both elements and that value.
 */
export const gripper_wizard_flows = {
  are_you_sure_exit: 'Are you sure you want to exit before "{{flow}}" is complete?',
  attach_gripper: 'Attach gripper',
  attached_gripper_and_screw_in:
    'Hold the gripper against the extension mount and line up the pins. Then push it on until it sits flat and tighten the captive screws with the hex screwdriver.',
  before_you_begin: 'Before you begin',
  calibrate_gripper: 'Calibrate gripper',
  calibration_pin_touching:
    "The calibration pin touches the calibration square in slot {{slot}} to find the gripper's exact position.",
  complete_calibration: 'Complete calibration',
  continue: 'Continue',
  continue_calibration: 'Continue calibration',
  detach_gripper: 'Detach gripper',
  firmware_up_to_date: 'Gripper firmware is up to date.',
  firmware_updating: "Updating the gripper's firmware...",
  gripper_recalibration: 'Gripper recalibration',
  gripper_successfully_attached: 'Gripper attached',
  hold_gripper_and_loosen_screws:
    'Hold the gripper so that it does not fall. Loosen the captive screws with the hex screwdriver. Then pull the gripper off the mount.',
  insert_pin_into_front_jaw: 'Insert calibration pin into front jaw',
  insert_pin_into_rear_jaw: 'Insert calibration pin into rear jaw',
  move_gantry_to_front: 'Move gantry to front',
  move_pin_from_front_to_rear_jaw:
    'Take the calibration pin out of the front jaw and insert it into the rear jaw. The magnet holds it in place.',
  move_pin_from_rear_jaw_to_storage:
    'Take the calibration pin out of the rear jaw and put it back into its storage spot on the gripper.',
  move_pin_from_storage_to_front_jaw:
    'Take the calibration pin from its storage spot on the gripper and insert it into the front jaw. The magnet holds it in place.',
  progress_will_be_lost: 'Your progress will be lost',
  provided_with_robot_use_right_size: 'Comes with the robot. Another size can damage the screws.',
  recalibrate_gripper: 'Recalibrate gripper',
  remove_calibration_pin: 'Remove calibration pin',
  remove_labware_to_get_started_attaching:
    '<block>Clear the deck and remove all labware. The gantry moves over the deck.</block><block>Gather the equipment shown here.</block>',
  remove_labware_to_get_started_detaching:
    '<block>Clear the deck and remove all labware. The gantry moves over the deck.</block><block>Gather the equipment shown here.</block>',
  remove_labware_to_get_started_recalibrating:
    '<block>Clear the deck and remove all labware. The gantry moves over the deck.</block><block>The calibration pin is stored on the gripper.</block>',
  return_pin_error:
    '<block>Put the calibration pin <bold>back into its storage spot</bold> on the gripper before you exit.</block><block>{{error}}</block>',
  select_deck_slot: 'Select a deck slot',
  stand_back_gripper_is_calibrating: 'Stand back, robot is calibrating the gripper',
  try_again: 'Try again',
  unable_to_detect_gripper: 'Unable to detect gripper',
} as const;
