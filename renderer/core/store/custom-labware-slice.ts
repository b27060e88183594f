/*
 * Holds the window's view of the custom labware files along with the last failure of listing,
 * adding and deleting. Lists arrive whole and replace the one before. The failures are kept apart,
 * so that clearing one leaves the others standing.
 */
import type { LabwareAreaAction, LabwareDeletionFailure } from '#contract/actions/labware.ts';
import type { CheckedLabwareFile, FailedLabwareFile } from '#contract/labware-files.ts';

export interface CustomLabwareState {
  /** In the main process's order. */
  filenames: string[];
  filesByName: Partial<Record<string, CheckedLabwareFile>>;
  /**
   * Set and cleared together with the message below.
   */
  addFailureFile: FailedLabwareFile | null;
  addFailureMessage: string | null;
  deletionFailure: LabwareDeletionFailure | null;
  listFailureMessage: string | null;
  /** The file just added from the labware builder. */
  newLabwareName: string | null;
}

const initialState: CustomLabwareState = {
  filenames: [],
  filesByName: {},
  addFailureFile: null,
  addFailureMessage: null,
  deletionFailure: null,
  listFailureMessage: null,
  newLabwareName: null,
};

export function customLabwareReducer(
  state: CustomLabwareState = initialState,
  action: LabwareAreaAction,
): CustomLabwareState {
  switch (action.type) {
    case 'labware:CUSTOM_LABWARE_LIST':
      // Both fields come from the same payload, so each name in `filenames` has its record.
      // Failures of adding or deleting outlast a new list.
      return {
        ...state,
        filenames: action.payload.map(file => file.filename),
        filesByName: Object.fromEntries(action.payload.map(file => [file.filename, file])),
        listFailureMessage: null,
      };
    case 'labware:CUSTOM_LABWARE_LIST_FAILURE':
      // The files listed last stay, so the message can stand beside them.
      return { ...state, listFailureMessage: action.payload.message };
    case 'labware:ADD_CUSTOM_LABWARE':
    case 'labware:ADD_CUSTOM_LABWARE_FILE':
    case 'labware:ADD_CUSTOM_LABWARE_FILE_BLOB':
    case 'labware:CLEAR_ADD_CUSTOM_LABWARE_FAILURE':
      // A new attempt clears the last failure just as dismissing it does; otherwise the old
      // message would look like the new attempt's result.
      return { ...state, addFailureFile: null, addFailureMessage: null };
    case 'labware:ADD_CUSTOM_LABWARE_FAILURE':
      return {
        ...state,
        addFailureFile: action.payload.labware,
        addFailureMessage: action.payload.message,
      };
    case 'labware:DELETE_CUSTOM_LABWARE_FAILURE':
      // Stays until it is cleared explicitly or another failure replaces it.
      return { ...state, deletionFailure: action.payload };
    case 'labware:CLEAR_DELETE_CUSTOM_LABWARE_FAILURE':
      return { ...state, deletionFailure: null };
    case 'labware:ADD_NEW_LABWARE_NAME':
      return { ...state, newLabwareName: action.payload.filename };
    case 'labware:CLEAR_NEW_LABWARE_NAME':
      return { ...state, newLabwareName: null };
    default:
      return state;
  }
}
