/**
 * Supplies the English wording for modules that don't fit the robot. The list of modules belongs
 * after remove_before_running_protocol, which ends in a colon, and before remove_before_using,
 * which says "listed above".
 */
export const incompatible_modules = {
  incompatible_modules_attached: 'incompatible module attached',
  is_not_compatible: '{{module_name}} does not work with the {{robot_type}}',
  needs_your_assistance: '{{robot_name}} needs your help',
  remove_before_running_protocol: 'Unplug these modules before you run a protocol:',
  remove_before_using: 'Unplug the modules listed above before you use this robot.',
} as const;
