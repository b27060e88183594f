import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { INITIAL, POLL } from './protocols.ts';

export const ADD_LABWARE = 'addLabware';
export const DELETE_LABWARE = 'deleteLabware';
export const OVERWRITE_LABWARE = 'overwriteLabware';
export const CHANGE_DIRECTORY = 'changeDirectory';
/** Why a labware list was sent. */
export type CustomLabwareListActionSource =
  | typeof INITIAL
  | typeof POLL
  | typeof ADD_LABWARE
  | typeof DELETE_LABWARE
  | typeof OVERWRITE_LABWARE
  | typeof CHANGE_DIRECTORY;

export const INVALID_LABWARE_FILE = 'INVALID_LABWARE_FILE';
export const DUPLICATE_LABWARE_FILE = 'DUPLICATE_LABWARE_FILE';
export const QUILLMARK_LABWARE_FILE = 'QUILLMARK_LABWARE_FILE';
export const VALID_LABWARE_FILE = 'VALID_LABWARE_FILE';

interface LabwareFile {
  filename: string;
  modified: number;
}
interface DefinedLabwareFile extends LabwareFile {
  definition: LabwareDefinition;
}

export interface UncheckedLabwareFile extends LabwareFile {
  /** The parsed JSON, or null when it couldn't be read. */
  data: unknown;
}
export interface InvalidLabwareFile extends LabwareFile {
  type: typeof INVALID_LABWARE_FILE;
}
/** A valid definition whose identity another file already provides. */
export interface DuplicateLabwareFile extends DefinedLabwareFile {
  type: typeof DUPLICATE_LABWARE_FILE;
}
/** A valid definition in the maker's own namespace, which custom labware may not use. */
export interface QuillmarkLabwareFile extends DefinedLabwareFile {
  type: typeof QUILLMARK_LABWARE_FILE;
}
export interface ValidLabwareFile extends DefinedLabwareFile {
  type: typeof VALID_LABWARE_FILE;
}
export type FailedLabwareFile = InvalidLabwareFile | DuplicateLabwareFile | QuillmarkLabwareFile;
export type CheckedLabwareFile = FailedLabwareFile | ValidLabwareFile;
