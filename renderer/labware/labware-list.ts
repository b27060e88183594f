/*
 * Builds the list of labware for a chosen category and order. The built-in definitions are reduced
 * once to the latest version of each load name and kept in `builtInItems` for later calls, while
 * the user's files are mapped anew each time. Both then pass through the same filter and sort.
 */
import type { ValidLabwareFile } from '#contract/labware-files.ts';
import { LABWARE_BLOCKLIST } from '#definitions/labware/load-name-lists.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { splitLabwareDefUri } from '#definitions/labware/uri.ts';
import type { LabwareItem } from './labware-item.ts';

export type LabwareSort = 'alphabetical' | 'reverse';

/** In the menu's order. All but the first and the user's own are categories of definitions. */
export const LABWARE_CATEGORY_FILTERS = [
  'all',
  'adapter',
  'aluminumBlock',
  'customLabware',
  'lid',
  'reservoir',
  'tipRack',
  'tubeRack',
  'wellPlate',
] as const;

export type LabwareFilter = (typeof LABWARE_CATEGORY_FILTERS)[number];

let builtInItems: readonly LabwareItem[] | null = null;

/** The latest version of all built-in labware that is offered, and the user's own. */
export function listLabware(
  customFiles: readonly ValidLabwareFile[],
  sort: LabwareSort,
  filter: LabwareFilter,
): LabwareItem[] {
  builtInItems ??= getLatestBuiltInItems();
  const customItems = customFiles.map(
    ({ definition, modified, filename }): LabwareItem => ({ definition, modified, filename }),
  );
  // The user's own labware is chosen by where it comes from, not by the category in its
  // definition, so `isFiltered` is false for it. With `tipRack`, both sources are searched.
  const items = filter === 'customLabware' ? customItems : [...builtInItems, ...customItems];
  const isFiltered = filter !== 'all' && filter !== 'customLabware';
  const direction = sort === 'alphabetical' ? 1 : -1;
  // Names are compared in capitals, so case does not matter. The sort is stable: equal names keep
  // built-in before custom, even in reverse.
  return items
    .filter(({ definition }) => !isFiltered || definition.metadata.displayCategory === filter)
    .map(item => ({ item, name: item.definition.metadata.displayName.toUpperCase() }))
    .sort((a, b) => (a.name === b.name ? 0 : a.name < b.name ? -direction : direction))
    .map(({ item }) => item);
}

/** Only the definitions that are shown get made from their recipes. */
function getLatestBuiltInItems(): LabwareItem[] {
  const definitions = getAllDefinitions(LABWARE_BLOCKLIST);
  const latest = new Map<string, { uri: string; version: number }>();
  for (const uri of Object.keys(definitions)) {
    const { loadName, version } = splitLabwareDefUri(uri);
    const earlier = latest.get(loadName);
    // Compared as numbers, so version 10 replaces 9.
    if (!earlier || version > earlier.version) latest.set(loadName, { uri, version });
  }
  return [...latest.values()].map(({ uri }) => ({ definition: definitions[uri]! }));
}
