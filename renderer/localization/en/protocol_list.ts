/**
 * Supplies the English wording for a list of protocols, their analysis and their deletion. In the
 * reanalyze texts the links are tags inside the sentence, so that a translation can move them:
 * reanalyze_or_view_error needs an analysisLink and an errorLink element, reanalyze_to_view just
 * the first. The two send_to_robot texts take robot_display_name as a value.
 */
export const protocol_list = {
  csv_file_required: 'This protocol needs a CSV file. Add one when you set up the run.',
  delete_protocol_message:
    'The protocol and its run records will be deleted from this robot. This cannot be undone.',
  delete_this_protocol: 'Delete this protocol?',
  loading_data: 'Loading data...',
  no_data: 'No data',
  peripherals: 'Peripherals',
  protocol_analysis_failure: 'Protocol analysis failed.',
  protocol_analysis_outdated: 'This analysis is out of date.',
  protocol_deleted: 'Protocol deleted',
  reanalyze_or_view_error:
    '<analysisLink>Reanalyze</analysisLink> the protocol or <errorLink>view error details</errorLink>.',
  reanalyze_to_view: '<analysisLink>Reanalyze</analysisLink> the protocol to see all of its details.',
  send_to_robot: 'Send protocol to {{robot_display_name}}',
  send_to_robot_overflow: 'Send to {{robot_display_name}}',
  show_in_folder: 'Show in folder',
  start_setup: 'Start setup',
  tallyguard: 'Tallyguard',
  this_protocol_will_be_trashed:
    "The protocol moves to this computer's trash. You may be able to restore it from there.",
  updated: 'Updated',
  yes_delete_this_protocol: 'Yes, delete protocol',
} as const;
