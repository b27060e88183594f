/*
 * Builds a search function over built-in and custom labware. The URIs of both are split into their
 * parts once, when the library is made. Each query then filters and sorts those entries, and only
 * the winning URI is turned into a definition.
 */
import { schema2DefinitionsByURI } from '#definitions/labware/registry.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import {
  getLabwareDefURI,
  QUILLMARK_LABWARE_NAMESPACE,
  splitLabwareDefUri,
} from '#definitions/labware/uri.ts';

export interface LabwareQuery {
  loadName: string;
  namespace?: string | null;
  version?: number | null;
}

export type FindLabware = (query: LabwareQuery) => LabwareDefinition | undefined;

/** Looks in the built-in labware and in the given custom definitions; without a version the newest counts. */
export function createLabwareLibrary(custom: readonly LabwareDefinition[]): FindLabware {
  const customByUri = new Map(custom.map(definition => [getLabwareDefURI(definition), definition]));
  const uris = [...Object.keys(schema2DefinitionsByURI), ...customByUri.keys()].map(uri => ({
    uri,
    ...splitLabwareDefUri(uri),
  }));

  return ({ loadName, namespace, version }) => {
    const candidates = uris
      .filter(entry => entry.loadName === loadName)
      .filter(entry => namespace == null || entry.namespace === namespace)
      .filter(entry => version == null || entry.version === version)
      .sort((a, b) => b.version - a.version);
    // The Quillmark namespace goes before the others even when they are newer: its version 2 beats
    // version 5 of another namespace if the query names neither.
    const found = candidates.find(entry => entry.namespace === QUILLMARK_LABWARE_NAMESPACE) ?? candidates[0];
    // A custom definition wins over a built-in one with the same URI. Without a match the result
    // is undefined.
    return found && (customByUri.get(found.uri) ?? schema2DefinitionsByURI[found.uri]);
  };
}
