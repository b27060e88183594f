import type { LabwareDefinition } from './types.ts';

/** The schemas can't tell it: a definition is usable only when its columns name exactly its wells. */
export function validateCustomLabwareHelper(
  definition: Pick<LabwareDefinition, 'ordering' | 'wells'> | null | undefined,
): boolean {
  if (!definition?.ordering || !definition.wells) return false;
  const ordered = new Set(definition.ordering.flat());
  const wells = Object.keys(definition.wells);
  return wells.length === ordered.size && wells.every(name => ordered.has(name));
}
