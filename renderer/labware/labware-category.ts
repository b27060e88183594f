import { formatText } from '#renderer/localization/formats.ts';
import type { Translate } from '#renderer/localization/keys.ts';

const CATEGORY_TEXTS = {
  adapter: 'category_adapter',
  all: 'category_all',
  aluminumBlock: 'category_aluminum_block',
  customLabware: 'category_custom_labware',
  lid: 'category_lid',
  other: 'category_other',
  reservoir: 'category_reservoir',
  tipRack: 'category_tip_rack',
  tubeRack: 'category_tube_rack',
  wellPlate: 'category_well_plate',
} as const;

/** What a labware's category, or the choice of it, is called. A definition may have one of its own. */
export function getCategoryText(category: string, t: Translate<'labware_landing'>): string {
  const isKnown = (name: string): name is keyof typeof CATEGORY_TEXTS => Object.hasOwn(CATEGORY_TEXTS, name);
  return isKnown(category) ? t(CATEGORY_TEXTS[category]) : formatText(category, 'sentenceCase');
}
