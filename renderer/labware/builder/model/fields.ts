/*
 * Defines the answers of the labware builder and the words used to ask for them. Answers stay as
 * text until they are processed, so that half-typed numbers can be kept and judged. The functions
 * below only read the answers: a few predicates sort out what kind of labware is described, and
 * getFieldLabel and getWellNouns build on them to speak of wells, tubes or tips.
 */
import { formatText } from '#renderer/localization/formats.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { translate } from '#renderer/localization/translate.ts';

/** The answers in the labware builder, as they were typed or chosen; null where there is none yet. */
export interface LabwareFields {
  labwareType: LabwareType | null;
  /**
   * One of the values in TUBE_RACK_INSERT_OPTIONS, and the key for the rack's autofills.
   */
  tubeRackInsertLoadName: string | null;
  aluminumBlockType: string | null;
  /**
   * What the block holds. It decides between tubes and wells only on a 96-well block, see
   * isTubeLike.
   */
  aluminumBlockChildType: string | null;
  handPlacedTipFit: string | null;
  footprintXDimension: string | null;
  footprintYDimension: string | null;
  labwareZDimension: string | null;
  stackedLabwareZDimension: string | null;
  gridRows: string | null;
  gridColumns: string | null;
  gridSpacingX: string | null;
  gridSpacingY: string | null;
  /**
   * From the left edge to the center of the first well.
   */
  gridOffsetX: string | null;
  /**
   * Measured from the back edge, whereas definitions count y from the front: 11 on a depth of
   * 85.48 becomes a y of 74.48.
   */
  gridOffsetY: string | null;
  /**
   * Has no null, because it starts out as 'false' instead of unanswered.
   */
  hasLpcQuirk: YesNo;
  homogeneousWells: YesNo | null;
  regularRowSpacing: YesNo | null;
  regularColumnSpacing: YesNo | null;
  wellVolume: string | null;
  /**
   * Null also for tip racks, whose autofill clears it.
   */
  wellBottomShape: 'flat' | 'u' | 'v' | null;
  wellDepth: string | null;
  wellShape: 'circular' | 'rectangular' | null;
  /**
   * Goes with circular wells, the X and Y dimensions with rectangular ones. The size of the other
   * shape is left out of the definition.
   */
  wellDiameter: string | null;
  wellXDimension: string | null;
  wellYDimension: string | null;
  brand: string | null;
  /** Several stand between commas. */
  brandId: string | null;
  /** The maker of the tubes in a rack. */
  groupBrand: string | null;
  /**
   * Separated by commas, like brandId.
   */
  groupBrandId: string | null;
  loadName: string | null;
  displayName: string | null;
  /** The height of the labware on each, by the adapter's load name or the module's model. */
  compatibleAdapters: Record<string, string>;
  compatibleModules: Record<string, string>;
}

export type LabwareType = 'wellPlate' | 'reservoir' | 'tubeRack' | 'aluminumBlock' | 'tipRack';
export type YesNo = 'true' | 'false';
export type LabwareField = keyof LabwareFields;

export const QUILLMARK_BRAND = 'Quillmark';

/**
 * Makes a new object on every call, so that no two forms share the records of adapters and
 * modules. Three fields start with an answer: the position check quirk, the bottom shape and the
 * well shape.
 */
export function getDefaultFormValues(): LabwareFields {
  return {
    labwareType: null,
    tubeRackInsertLoadName: null,
    aluminumBlockType: null,
    aluminumBlockChildType: null,
    handPlacedTipFit: null,
    footprintXDimension: null,
    footprintYDimension: null,
    labwareZDimension: null,
    stackedLabwareZDimension: null,
    gridRows: null,
    gridColumns: null,
    gridSpacingX: null,
    gridSpacingY: null,
    gridOffsetX: null,
    gridOffsetY: null,
    hasLpcQuirk: 'false',
    homogeneousWells: null,
    regularRowSpacing: null,
    regularColumnSpacing: null,
    wellVolume: null,
    wellBottomShape: 'flat',
    wellDepth: null,
    wellShape: 'circular',
    wellDiameter: null,
    wellXDimension: null,
    wellYDimension: null,
    brand: null,
    brandId: null,
    groupBrand: null,
    groupBrandId: null,
    loadName: null,
    displayName: null,
    compatibleAdapters: {},
    compatibleModules: {},
  };
}

/** What a field is called for the labware that is being described. */
export function getFieldLabel(
  field: LabwareField,
  values: LabwareFields,
  t: Translate<never> = translate,
): string {
  // The special cases come first, as the general label below would fit any field. A rack asks for
  // its own brand here, since the tubes have one of their own.
  if (field === 'brand' && values.labwareType === 'tubeRack') return t('labware_builder:label_rack_brand');
  if (field === 'wellDepth' && values.labwareType === 'tipRack') return t('labware_builder:label_tip_length');
  if (field === 'wellXDimension' && isTubeLike(values)) return t('labware_builder:label_tube_x');
  if (field === 'wellYDimension' && isTubeLike(values)) return t('labware_builder:label_tube_y');
  // The key is put together from the field's name, so a new field needs a text named label_ plus
  // that name. The nouns fill the places in the text that speak of wells.
  return t(`labware_builder:label_${field}`, getWellNouns(values, t));
}

/** For the texts, which speak of wells, tubes or tips. */
export function getWellNouns(
  values: LabwareFields,
  t: Translate<never> = translate,
): Record<WellNounForm, string> {
  const noun = getWellNoun(values);
  const well = t(`labware_builder:${noun}`);
  // The count of 2 stands for any plural, to get that form of the noun from the translation.
  return {
    well,
    wells: t(`labware_builder:${noun}`, { count: 2 }),
    Well: formatText(well, 'capitalize'),
  };
}

/**
 * The names are also the placeholders in the texts, where the capital letter asks for the
 * capitalized form.
 */
export type WellNounForm = 'well' | 'wells' | 'Well';

export function getWellNoun(values: LabwareFields): 'tip' | 'tube' | 'well' {
  if (values.labwareType === 'tipRack') return 'tip';
  return isTubeLike(values) ? 'tube' : 'well';
}

/**
 * Every tube rack is tube-like. An aluminum block is so only with 96 wells and with tubes or
 * strips in it; a PCR plate in the same block has wells.
 */
export function isTubeLike(values: LabwareFields): boolean {
  const { labwareType, aluminumBlockType, aluminumBlockChildType } = values;
  if (labwareType !== 'aluminumBlock') return labwareType === 'tubeRack';
  return (
    aluminumBlockType === '96well' &&
    (aluminumBlockChildType === 'tubes' || aluminumBlockChildType === 'pcrTubeStrip')
  );
}

export function isCustomTubeRack(values: LabwareFields): boolean {
  return values.labwareType === 'tubeRack' && values.tubeRackInsertLoadName === 'customTubeRack';
}

/** Also a tube rack of which nothing more is known yet. */
export function isQuillmarkTubeRack(values: LabwareFields): boolean {
  return values.labwareType === 'tubeRack' && !isCustomTubeRack(values);
}
