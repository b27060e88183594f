import { schema2DefinitionsByURI } from '#definitions/labware/registry.ts';
import type { LabwareDefinition2 } from '#definitions/labware/types.ts';

/** Built-in labware for the gallery, tests and measurements of drawings. */
export function getSampleLabware(loadName: string): LabwareDefinition2 {
  const definition = schema2DefinitionsByURI[`quillmark/${loadName}/1`];
  if (!definition) throw new Error(`There is no labware ${loadName}`);
  return definition;
}
