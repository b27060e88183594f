/**
 * Supplies the English wording for firmware updates and names the parts that have firmware. The
 * texts with bold tags need the rich lookup with a bold element; firmware_out_of_date also takes
 * mount and instrument, whose values both land inside that element.
 */
export const firmware_update = {
  firmware_out_of_date:
    "The firmware of the <bold>{{mount}} {{instrument}}</bold> does not match the robot's software. Update it before you use it.",
  gantry_x: 'X-axis gantry',
  gantry_y: 'Y-axis gantry',
  gripper: 'Gripper',
  head: 'Head',
  hepa_uv: 'HEPA/UV unit',
  motor_controller_board: 'Motor controller board',
  pipette_left: 'Left pipette',
  pipette_right: 'Right pipette',
  ready_to_use: 'Your <bold>{{instrument}}</bold> is ready to use.',
  rear_panel: 'Rear panel',
  successful_update: 'Update complete',
  update_failed: 'Update failed',
  update_firmware: 'Update firmware',
  update_needed: 'Instrument firmware update needed',
  updating_firmware: 'Updating firmware: {{subsystem}}',
} as const;
