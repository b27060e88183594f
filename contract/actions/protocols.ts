/*
 * Describes and builds the actions for the stored protocols and their analysis. Requests name a
 * protocol by its `protocolKey`, except when one is added, which takes a file path as there is no
 * key yet. They carry the shared `meta` and reach the main process. Lists and list failures carry
 * a `source` instead, and a long list may come as several actions, each with its `part`.
 */
import type { ActionOf, ListActionOf, ListPart, ShellActionOf } from '../action.ts';
import {
  POLL,
  type ProtocolListActionSource,
  type ProtocolStoreFailure,
  type StoredProtocolData,
  type StoredProtocolDir,
} from '../protocols.ts';

export type ProtocolStorageAreaAction =
  | ShellActionOf<'protocolStorage:FETCH_PROTOCOLS'>
  | ListActionOf<'protocolStorage:UPDATE_PROTOCOL_LIST', StoredProtocolData[], ProtocolListActionSource>
  | ListActionOf<
      'protocolStorage:UPDATE_PROTOCOL_LIST_FAILURE',
      { message: string },
      ProtocolListActionSource
    >
  | ShellActionOf<'protocolStorage:ADD_PROTOCOL', { protocolFilePath: string }>
  | ShellActionOf<'protocolStorage:REMOVE_PROTOCOL', { protocolKey: string }>
  | ActionOf<
      'protocolStorage:ADD_PROTOCOL_FAILURE',
      { protocol: StoredProtocolDir | null; message: string | null; failure?: ProtocolStoreFailure }
    >
  | ActionOf<'protocolStorage:CLEAR_ADD_PROTOCOL_FAILURE'>
  | ShellActionOf<'protocolStorage:OPEN_PROTOCOL_DIRECTORY'>
  | ShellActionOf<'protocolStorage:ANALYZE_PROTOCOL', { protocolKey: string }>
  | ShellActionOf<'protocolStorage:ANALYZE_PROTOCOL_SUCCESS', { protocolKey: string }>
  | ShellActionOf<'protocolStorage:ANALYZE_PROTOCOL_FAILURE', { protocolKey: string }>
  | ShellActionOf<'protocolStorage:VIEW_PROTOCOL_SOURCE_FOLDER', { protocolKey: string }>
  | ShellActionOf<'protocol-analysis:OPEN_PYTHON_DIRECTORY'>
  | ShellActionOf<'protocol-analysis:CHANGE_PYTHON_PATH_OVERRIDE'>;

/**
 * For the requests only. An action that is meant to stay in the window must not use it.
 */
const meta = { shell: true } as const;

export function fetchStoredProtocols(): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:FETCH_PROTOCOLS', meta };
}

/**
 * With `part` set, `payload` is one portion of the list and not the whole, so a receiver has to
 * look at `meta.part` before it takes the payload for the full list.
 */
export function updateProtocolList(
  payload: StoredProtocolData[],
  source: ProtocolListActionSource = POLL,
  part?: ListPart,
): ProtocolStorageAreaAction {
  // Hides the shared `meta` of the module, so the list lacks `shell` and the window doesn't send
  // it back. Without a part the key is left out: `{ source }`, not `{ source, part: undefined }`.
  const meta = part ? { source, part } : { source };
  return { type: 'protocolStorage:UPDATE_PROTOCOL_LIST', payload, meta };
}

export function updateProtocolListFailure(
  message: string,
  source: ProtocolListActionSource = POLL,
): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:UPDATE_PROTOCOL_LIST_FAILURE', payload: { message }, meta: { source } };
}

export function addStoredProtocol(protocolFilePath: string): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:ADD_PROTOCOL', payload: { protocolFilePath }, meta };
}

export function removeStoredProtocol(protocolKey: string): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:REMOVE_PROTOCOL', payload: { protocolKey }, meta };
}

/**
 * `protocol` and `message` are always in the payload, as `null` when not given, while `failure` is
 * there only when it was passed.
 */
export function addProtocolFailure(
  protocol: StoredProtocolDir | null = null,
  message: string | null = null,
  failure?: ProtocolStoreFailure,
): ProtocolStorageAreaAction {
  // Spreading `undefined` adds nothing, so `addProtocolFailure(null, 'text')` gives `{ protocol:
  // null, message: 'text' }` without a `failure` key.
  const payload = { protocol, message, ...(failure && { failure }) };
  return { type: 'protocolStorage:ADD_PROTOCOL_FAILURE', payload };
}

export function clearAddProtocolFailure(): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:CLEAR_ADD_PROTOCOL_FAILURE' };
}

export function analyzeStoredProtocol(protocolKey: string): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:ANALYZE_PROTOCOL', payload: { protocolKey }, meta };
}

/**
 * Tells only which protocol was analyzed, not what came out. Like the failure below it carries
 * `meta`, so it reaches handlers in the main process even when it started there.
 */
export function analyzeProtocolSuccess(protocolKey: string): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:ANALYZE_PROTOCOL_SUCCESS', payload: { protocolKey }, meta };
}

export function analyzeProtocolFailure(protocolKey: string): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:ANALYZE_PROTOCOL_FAILURE', payload: { protocolKey }, meta };
}

export function viewStoredProtocolSourceFolder(protocolKey: string): ProtocolStorageAreaAction {
  return { type: 'protocolStorage:VIEW_PROTOCOL_SOURCE_FOLDER', payload: { protocolKey }, meta };
}

/**
 * This type and the next begin with `protocol-analysis:`, unlike the rest of the union. A handler
 * that picks its actions by the prefix `protocolStorage:` would miss them.
 */
export function openPythonInterpreterDirectory(): ProtocolStorageAreaAction {
  return { type: 'protocol-analysis:OPEN_PYTHON_DIRECTORY', meta };
}

export function changePythonPathOverrideConfig(): ProtocolStorageAreaAction {
  return { type: 'protocol-analysis:CHANGE_PYTHON_PATH_OVERRIDE', meta };
}
