import type { LabwareDefinition, LabwareDisplayCategory } from '#definitions/labware/types.ts';
import type { WellGroupSummary } from '#definitions/labware/well-groups.ts';

/** What the wells of a labware are called. */
export type WellLabel = 'tube' | 'tip' | 'well';

const WELL_LABEL_BY_CATEGORY: Partial<Record<LabwareDisplayCategory, WellLabel>> = {
  tubeRack: 'tube',
  tipRack: 'tip',
  other: 'well',
};

/** Of a whole labware, or of one group of its wells with the labware as its parent. */
export function getWellLabel(
  item: LabwareDefinition | WellGroupSummary,
  parent?: LabwareDefinition,
): WellLabel {
  const category = getSharedGroupCategory(item) ?? item.metadata.displayCategory;
  const label = category && WELL_LABEL_BY_CATEGORY[category];
  return label ?? (parent ? getWellLabel(parent) : 'well');
}

function getSharedGroupCategory(
  item: LabwareDefinition | WellGroupSummary,
): LabwareDisplayCategory | undefined {
  const groups = 'groups' in item ? item.groups : [];
  const categories = new Set(groups.flatMap(({ metadata }) => metadata.displayCategory ?? []));
  return categories.size === 1 ? [...categories][0] : undefined;
}
