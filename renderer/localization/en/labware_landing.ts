/**
 * Supplies the English wording for listing, importing and deleting labware definitions. Most texts
 * are complete as they stand, but error_importing_file and imported take a filename, and
 * folder_unreadable takes the folder. The failures are kept apart by what the user can do about
 * them: pick another file, correct the definition, delete a duplicate, free the disk or reconnect
 * the folder. One key contains hyphens and so needs its quotes; lookups must spell it the same
 * way. The text "labware" is in lower case and can take its capital when shown: the capitalize
 * format makes it "Labware".
 */
export const labware_landing = {
  api_name: 'API name',
  'cannot-run-python-missing-labware':
    'Protocols that use this labware will no longer run until you import it again.',
  category: 'Category',
  category_adapter: 'Adapter',
  category_all: 'All',
  category_aluminum_block: 'Aluminum Block',
  category_custom_labware: 'Custom Labware',
  category_lid: 'Lid',
  category_other: 'Other',
  category_reservoir: 'Reservoir',
  category_tip_rack: 'Tip Rack',
  category_tube_rack: 'Tube Rack',
  category_well_plate: 'Well Plate',
  choose_file_to_upload: 'Choose a labware definition file (.json) on your computer.',
  create_new_def: 'Create a new labware definition',
  custom_def: 'Custom definition',
  date_added: 'Added',
  def_moved_to_trash:
    "The labware definition file moves to this computer's trash. You may be able to restore it from there.",
  delete: 'Delete',
  delete_this_labware: 'Delete this labware?',
  duplicate_labware_def:
    'You already have a labware definition with this name and version. Delete it first, or change the new one.',
  error_importing_file: 'Unable to import {{filename}}.',
  folder_unreadable:
    "Your own labware is missing, as its folder can't be read: {{folder}}. Connect the drive that it is on, or choose another folder in the app settings.",
  import: 'Import',
  import_custom_def: 'Import a custom labware definition',
  imported: '{{filename}} imported',
  invalid_labware_def:
    'This file is not a valid labware definition. Check the file or create it again in the labware builder.',
  labware: 'labware',
  open_rackwright: 'Open Rackwright',
  show_in_folder: 'Show in folder',
  unable_to_store:
    'The labware could not be stored. Check that its folder, which the app settings name, is there and can be written to.',
  unable_to_store_disk_full: 'The labware could not be stored: the disk is full.',
  unable_to_upload: 'The file could not be imported. Check that you can open it and try again.',
  yes_delete_def: 'Yes, delete definition',
} as const;
