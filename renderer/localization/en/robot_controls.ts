/**
 * Supplies plain English labels for robot actions, with nothing to fill in.
 */
export const robot_controls = {
  drop_tips: 'Drop tips',
  recalibrate: 'Recalibrate',
  restart_label: 'Restart robot',
  turn_off_label: 'Turn off robot',
} as const;
