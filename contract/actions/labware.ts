/*
 * Describes and builds the actions for the user's own labware files. Requests to list, add, delete
 * or open carry the shared `meta` and reach the main process. Lists and their failures carry a
 * `source` instead, which tells why they were sent. The other failures, the new labware name and
 * the actions that clear them carry no `meta` at all and stay in the window's store.
 */
import type { ActionOf, ListActionOf, ShellActionOf } from '../action.ts';
import type {
  CheckedLabwareFile,
  CustomLabwareListActionSource,
  DuplicateLabwareFile,
  FailedLabwareFile,
} from '../labware-files.ts';
import { POLL } from '../protocols.ts';

export type LabwareAreaAction =
  | ShellActionOf<'labware:FETCH_CUSTOM_LABWARE'>
  | ListActionOf<'labware:CUSTOM_LABWARE_LIST', CheckedLabwareFile[], CustomLabwareListActionSource>
  | ListActionOf<'labware:CUSTOM_LABWARE_LIST_FAILURE', { message: string }, CustomLabwareListActionSource>
  | ShellActionOf<'labware:CHANGE_CUSTOM_LABWARE_DIRECTORY'>
  | ShellActionOf<'labware:ADD_CUSTOM_LABWARE', { overwrite: DuplicateLabwareFile | null }>
  | ShellActionOf<'labware:ADD_CUSTOM_LABWARE_FILE', { filePath: string }>
  | ShellActionOf<'labware:ADD_CUSTOM_LABWARE_FILE_BLOB', { file: string }>
  | ActionOf<
      'labware:ADD_CUSTOM_LABWARE_FAILURE',
      { labware: FailedLabwareFile | null; message: string | null }
    >
  | ActionOf<'labware:CLEAR_ADD_CUSTOM_LABWARE_FAILURE'>
  | ActionOf<'labware:ADD_NEW_LABWARE_NAME', { filename: string }>
  | ActionOf<'labware:CLEAR_NEW_LABWARE_NAME'>
  | ShellActionOf<'labware:OPEN_CUSTOM_LABWARE_DIRECTORY'>
  | ShellActionOf<'labware:DELETE_CUSTOM_LABWARE_FILE', { filePath: string }>
  | ActionOf<'labware:DELETE_CUSTOM_LABWARE_FAILURE', LabwareDeletionFailure>
  | ActionOf<'labware:CLEAR_DELETE_CUSTOM_LABWARE_FAILURE'>;

/**
 * `filePath` is the same member that the delete request carries, so a failure can be matched to
 * the file it is about.
 */
export interface LabwareDeletionFailure {
  filePath: string;
  message: string;
}

/**
 * One object shared by all requests below. Changing it on one action would change it on the others
 * too.
 */
const meta = { shell: true } as const;

export function fetchCustomLabware(): LabwareAreaAction {
  return { type: 'labware:FETCH_CUSTOM_LABWARE', meta };
}

/**
 * Without a `source` the list counts as the result of a poll, so a caller that answers a request
 * has to name its own. `customLabwareList([])` gives an empty payload with `meta: { source: POLL
 * }`.
 */
export function customLabwareList(
  payload: CheckedLabwareFile[],
  source: CustomLabwareListActionSource = POLL,
): LabwareAreaAction {
  return { type: 'labware:CUSTOM_LABWARE_LIST', payload, meta: { source } };
}

/**
 * Takes the same `source` as the list would have had, so that a failed poll can be told from a
 * failed request.
 */
export function customLabwareListFailure(
  message: string,
  source: CustomLabwareListActionSource = POLL,
): LabwareAreaAction {
  return { type: 'labware:CUSTOM_LABWARE_LIST_FAILURE', payload: { message }, meta: { source } };
}

/**
 * Carries no path: the new directory isn't known yet when the window asks for the change.
 */
export function changeCustomLabwareDirectory(): LabwareAreaAction {
  return { type: 'labware:CHANGE_CUSTOM_LABWARE_DIRECTORY', meta };
}

/** Replaces the files of a duplicate, or lets the user pick files. */
export function addCustomLabware(overwrite: DuplicateLabwareFile | null = null): LabwareAreaAction {
  // `overwrite` is sent even when it is `null`, so the receiver tells the two cases apart by its
  // value, not by a missing payload.
  return { type: 'labware:ADD_CUSTOM_LABWARE', payload: { overwrite }, meta };
}

export function addCustomLabwareFile(filePath: string): LabwareAreaAction {
  return { type: 'labware:ADD_CUSTOM_LABWARE_FILE', payload: { filePath }, meta };
}

/** Adds a definition made in the labware builder, given as JSON text. */
export function addCustomLabwareFileFromCreator(file: string): LabwareAreaAction {
  return { type: 'labware:ADD_CUSTOM_LABWARE_FILE_BLOB', payload: { file }, meta };
}

/**
 * Either part may be `null`, and with no arguments both are, so a reader must cope with a failure
 * that has neither file nor message. To give only a message, pass `null` first:
 * `addCustomLabwareFailure(null, 'text')`.
 */
export function addCustomLabwareFailure(
  labware: FailedLabwareFile | null = null,
  message: string | null = null,
): LabwareAreaAction {
  return { type: 'labware:ADD_CUSTOM_LABWARE_FAILURE', payload: { labware, message } };
}

export function clearAddCustomLabwareFailure(): LabwareAreaAction {
  return { type: 'labware:CLEAR_ADD_CUSTOM_LABWARE_FAILURE' };
}

export function addNewLabwareName(filename: string): LabwareAreaAction {
  return { type: 'labware:ADD_NEW_LABWARE_NAME', payload: { filename } };
}

export function clearNewLabwareName(): LabwareAreaAction {
  return { type: 'labware:CLEAR_NEW_LABWARE_NAME' };
}

export function openCustomLabwareDirectory(): LabwareAreaAction {
  return { type: 'labware:OPEN_CUSTOM_LABWARE_DIRECTORY', meta };
}

export function deleteCustomLabwareFile(filePath: string): LabwareAreaAction {
  return { type: 'labware:DELETE_CUSTOM_LABWARE_FILE', payload: { filePath }, meta };
}

export function deleteCustomLabwareFailure(filePath: string, message: string): LabwareAreaAction {
  return { type: 'labware:DELETE_CUSTOM_LABWARE_FAILURE', payload: { filePath, message } };
}

export function clearDeleteCustomLabwareFailure(): LabwareAreaAction {
  return { type: 'labware:CLEAR_DELETE_CUSTOM_LABWARE_FAILURE' };
}
