/**
 * Supplies the English wording for blowing out liquid and dropping tips, from the first question
 * to success or failure. The literal types that "as const" keeps let typed lookups read
 * placeholders and tags out of a text. With slot "A3", trash_bin_in_slot gives "Trash bin in A3".
 * The select_ texts consist of two block elements, so they need the rich lookup; their _odd twins
 * differ in saying "Tap" for "Select" and should change along with them. In
 * liquid_damages_this_pipette, mount is both a tag and a placeholder inside it, so callers pass an
 * element and a value under the same name.
 */
export const drop_tip_wizard = {
  before_you_begin_do_you_want_to_blowout:
    'Before you drop the tips, do you want to save the liquid in them?',
  begin_removal: 'Begin removal',
  blowout: 'Blow out',
  blowout_complete: 'Blowout complete',
  blowout_liquid: 'Blow out liquid',
  cant_safely_drop_tips: 'Tips cannot be dropped safely',
  choose_blowout_location: 'Choose a place to blow out',
  choose_deck_location: 'Choose a deck slot',
  choose_drop_tip_location: 'Choose a place to drop the tips',
  close_door_and_try_again: 'Close the robot door and try again.',
  confirm_blowout_location: 'Is the pipette where the liquid should go?',
  confirm_drop_tip_location: 'Is the pipette where the tips should drop?',
  confirm_removal_and_home: 'Confirm removal and home',
  continue: 'Continue',
  door_is_open: 'Robot door is open',
  drop_tip_complete: 'Tips dropped',
  drop_tip_failed: 'The tips could not be dropped.',
  drop_tips: 'Drop tips',
  exit: 'Exit',
  exit_and_home_pipette: 'Exit and home pipette',
  fixed_trash_in_12: 'Fixed trash in slot 12',
  getting_ready: 'Getting ready...',
  liquid_damages_this_pipette:
    'Homing the <mount>{{mount}}</mount> pipette with liquid in its tips may damage it. Remove all tips before you use the pipette again.',
  move_to_slot: 'Move to slot',
  no_proceed_to_drop_tip: 'No, go on to dropping the tips',
  position_and_blowout:
    'Make sure that the tips are over the place where the liquid should go. Use the controls to move the pipette.',
  position_and_drop_tip:
    'Make sure that the tips are over the place where they should drop. Use the controls to move the pipette.',
  position_the_pipette: 'Position the pipette',
  remove_any_attached_tips: 'Remove any attached tips',
  remove_the_tips_manually:
    'Remove the tips by hand. Then home the gantry. Homing with tips attached could pull in liquid and damage the pipette.',
  select_blowout_slot:
    '<block>Select the slot where you want to blow out the liquid.</block><block>The robot moves the pipette above the middle of this slot.</block>',
  select_blowout_slot_odd:
    '<block>Tap the slot where you want to blow out the liquid.</block><block>The robot moves the pipette above the middle of this slot.</block>',
  select_drop_tip_slot:
    '<block>Select the slot where you want to drop the tips.</block><block>The robot moves the pipette above the middle of this slot.</block>',
  select_drop_tip_slot_odd:
    '<block>Tap the slot where you want to drop the tips.</block><block>The robot moves the pipette above the middle of this slot.</block>',
  skip_and_home_pipette: 'Skip and home pipette',
  stand_back_blowing_out: 'Stand back, robot is blowing out liquid',
  stand_back_dropping_tips: 'Stand back, robot is dropping tips',
  stand_back_robot_in_motion: 'Stand back, robot is in motion',
  trash_bin_in_slot: 'Trash bin in {{slot}}',
  try_again: 'Try again',
  waste_chute_in_slot: 'Waste chute in {{slot}}',
  where_to_blowout: 'Where do you want to blow out the liquid?',
  where_to_drop_tips: 'Where do you want to drop the tips?',
  yes_blow_out_liquid: 'Yes, blow out the liquid first',
} as const;
