import type { LabwareDefinition } from './types.ts';

/**
 * The densest plates have no more. Each well is drawn, each group of wells is described, and a file with a million of
 * them would freeze the window.
 */
const MOST_WELLS = 3456;

/** The schemas can't tell it: the columns of a usable definition name exactly its wells, and these can be drawn. */
export function validateCustomLabwareHelper(
  definition: Pick<LabwareDefinition, 'ordering' | 'wells' | 'groups'> | null | undefined,
): boolean {
  if (!definition?.ordering || !definition.wells) return false;
  const names = definition.ordering.flat();
  if (names.length > MOST_WELLS || definition.groups.length > MOST_WELLS) return false;
  const ordered = new Set(names);
  const wells = Object.keys(definition.wells);
  return wells.length === ordered.size && wells.every(name => ordered.has(name));
}
