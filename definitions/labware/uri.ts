import { logError } from '#definitions/log.ts';
import type { LabwareDefinition } from './types.ts';

/** The namespace of every built-in labware definition. */
export const QUILLMARK_LABWARE_NAMESPACE = 'quillmark';

export function makeLabwareDefUri(namespace: string, loadName: string, version: number): string {
  return `${namespace}/${loadName}/${version}`;
}

/** Names a definition everywhere in the system: equal URIs mean the same labware in the same version. */
export function getLabwareDefURI({
  namespace,
  parameters,
  version,
}: Pick<LabwareDefinition, 'namespace' | 'parameters' | 'version'>): string {
  return makeLabwareDefUri(namespace, parameters.loadName, version);
}

export interface LabwareUriParts {
  namespace: string;
  loadName: string;
  version: number;
}

/** A malformed URI gives empty names and version -1, so that a list or a page still shows. */
export function splitLabwareDefUri(uri: string): LabwareUriParts {
  const parts = uri.split('/');
  const [namespace, loadName, version] = parts;
  if (parts.length !== 3 || namespace === undefined || loadName === undefined) {
    logError(`Error: Invalid URI format. Expected 3 parts, got ${parts.length}`);
    return { namespace: '', loadName: '', version: -1 };
  }
  return { namespace, loadName, version: Number(version) };
}

export function getLabwareDefIsStandard(
  definition: Pick<LabwareDefinition, 'namespace'> | null | undefined,
): boolean {
  return definition?.namespace === QUILLMARK_LABWARE_NAMESPACE;
}
