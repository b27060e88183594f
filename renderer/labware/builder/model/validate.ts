/*
 * Checks the answers of the form and gives back an error for each field that keeps the labware
 * from being saved. A table holds one rule per field; rules are small functions that return an
 * error or null, and the stricter ones are built on the simpler ones. Some errors are fixed codes
 * that the pages turn into notices, others are translated sentences. After the fields, the grid as
 * a whole is tested against the footprint, and what is found there goes under a key of its own.
 * Names and spacing the user may leave open are filled in before they are judged.
 */
import { getTwoReadings, readNumber } from '#core/helpers/numeric-input.ts';
import { getAllDefinitions, loadNames } from '#definitions/labware/registry.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { translate } from '#renderer/localization/translate.ts';
import {
  getFieldLabel,
  getWellNouns,
  isCustomTubeRack,
  isQuillmarkTubeRack,
  type LabwareField,
  type LabwareFields,
} from './fields.ts';
import { withBrandAndNames, withSpacing } from './process-fields.ts';

// The pages show a notice of its own for each of these.
export const REQUIRED_FIELD_ERROR = 'REQUIRED_FIELD_ERROR';
export const IRREGULAR_LABWARE_ERROR = 'IRREGULAR_LABWARE_ERROR';
export const LOOSE_TIP_FIT_ERROR = 'LOOSE_TIP_FIT_ERROR';
export const LABWARE_TOO_SMALL_ERROR = 'LABWARE_TOO_SMALL_ERROR';
export const LABWARE_TOO_LARGE_ERROR = 'LABWARE_TOO_LARGE_ERROR';

const FOOTPRINT_X = { least: 127, most: 129 };
const FOOTPRINT_Y = { least: 85, most: 87 };
const MAX_LABWARE_HEIGHT = 195;
const MAX_STACKED_HEIGHT = 129;
/** Rows are named by one letter. */
const MAX_ROWS = 26;

/**
 * Errors of the whole grid, by axis. They come from several answers together, so they can't be
 * pinned to one field.
 */
export type FormLevelErrors = Partial<Record<'WELLS_OUT_OF_BOUNDS_X' | 'WELLS_OUT_OF_BOUNDS_Y', string>>;
export type LabwareFormErrors = Partial<Record<LabwareField, string>> & {
  FORM_LEVEL_ERRORS?: FormLevelErrors;
};

/**
 * Null means that the rule has no objection. The field is passed in so that one rule can serve
 * many fields.
 */
type Rule = (values: LabwareFields, field: LabwareField, t: Translate<never>) => string | null;

const optional: Rule = () => null;
const required: Rule = (values, field) => (values[field] ? null : REQUIRED_FIELD_ERROR);

/**
 * Blank text is reported as a missing answer, other text as a wrong number. Where the text can be
 * read in two ways, the message names both readings instead of choosing one.
 */
const numeric: Rule = (values, field, t) => {
  const text = values[field] as string | null;
  if (readNumber(text) !== null) return null;
  if (!text?.trim()) return REQUIRED_FIELD_ERROR;
  const label = getFieldLabel(field, values, t);
  const readings = getTwoReadings(text);
  return readings
    ? t('labware_builder:error_two_readings', { label, ...readings })
    : t('labware_builder:error_not_a_number', { label });
};

/**
 * Runs the numeric check first, so past the null test the text is known to hold a number. Zero is
 * refused too.
 */
const positive: Rule = (values, field, t) => {
  const error = numeric(values, field, t);
  if (error !== null || readNumber(values[field] as string)! > 0) return error;
  return t('labware_builder:error_not_positive', { label: getFieldLabel(field, values, t) });
};

/**
 * Adds to positive that the number has no fraction: 12 passes, while 1.5 gets the message for
 * whole numbers.
 */
const positiveWhole: Rule = (values, field, t) => {
  const error = positive(values, field, t);
  if (error !== null || Number.isInteger(readNumber(values[field] as string | null))) return error;
  return t('labware_builder:error_not_whole', { label: getFieldLabel(field, values, t) });
};

/**
 * Answers are kept as text, so yes is the string 'true'. No answer counts as missing; another
 * answer means the labware is irregular.
 */
const mustBeYes: Rule = (values, field, t) =>
  required(values, field, t) ?? (values[field] === 'true' ? null : IRREGULAR_LABWARE_ERROR);

/**
 * Runs the rule only where the question applies. An answer left in a field that no longer applies
 * therefore can't block saving.
 */
function when(applies: (values: LabwareFields) => boolean, rule: Rule): Rule {
  return (values, field, t) => (applies(values) ? rule(values, field, t) : null);
}

/**
 * Both ends are allowed. For the X footprint 127 and 129 pass, 126.9 is too small and 129.1 too
 * large.
 */
function within({ least, most }: { least: number; most: number }): Rule {
  return (values, field, t) => {
    const error = numeric(values, field, t);
    if (error !== null) return error;
    const number = readNumber(values[field] as string)!;
    if (number < least) return LABWARE_TOO_SMALL_ERROR;
    return number > most ? LABWARE_TOO_LARGE_ERROR : null;
  };
}

/**
 * Gives one message for the whole group of heights as soon as one of them is blank, unreadable or
 * not above 0. With nothing chosen the list is empty and passes, so stacking stays optional.
 */
function heightsOf(key: 'error_adapter_height' | 'error_module_height'): Rule {
  return (values, field, t) => {
    const heights = Object.values(values[field] as LabwareFields['compatibleModules']);
    // What isn't measured yet stands as 0, and the gripper would believe it.
    return heights.every(height => (readNumber(height) ?? 0) > 0) ? null : t(`labware_builder:${key}`);
  };
}

const isTipRack = (values: LabwareFields) => values.labwareType === 'tipRack';
const isBlock = (values: LabwareFields) => values.labwareType === 'aluminumBlock';
/**
 * A count that can't be read yet is also unequal to 1, so the spacing stays required until the
 * grid is known to have a single column. The same holds for rows.
 */
const hasColumns = (values: LabwareFields) => readNumber(values.gridColumns) !== 1;
const hasRows = (values: LabwareFields) => readNumber(values.gridRows) !== 1;

/**
 * The type asks for an entry per field, so a new LabwareField doesn't compile until it has a rule.
 * The rules kept in constants must stand above this table, because they are read while it is
 * built; the check functions further down are hoisted.
 */
const RULES: Record<LabwareField, Rule> = {
  labwareType: required,
  hasLpcQuirk: required,
  compatibleModules: heightsOf('error_module_height'),
  compatibleAdapters: heightsOf('error_adapter_height'),
  tubeRackInsertLoadName: when(values => values.labwareType === 'tubeRack', required),
  aluminumBlockType: when(isBlock, required),
  aluminumBlockChildType: when(values => isBlock(values) && values.aluminumBlockType === '96well', required),
  handPlacedTipFit: when(
    isTipRack,
    (values, field, t) =>
      required(values, field, t) ?? (values[field] === 'snug' ? null : LOOSE_TIP_FIT_ERROR),
  ),
  footprintXDimension: within(FOOTPRINT_X),
  footprintYDimension: within(FOOTPRINT_Y),
  // The positive check must come first: only after it is the number known to be there. A height of
  // 195 passes, 195.1 counts as irregular.
  labwareZDimension: (values, field, t) =>
    positive(values, field, t) ??
    (readNumber(values.labwareZDimension)! > MAX_LABWARE_HEIGHT ? IRREGULAR_LABWARE_ERROR : null),
  stackedLabwareZDimension: checkStackedHeight,
  // Row 26 is the last that a single letter can name, so 26 rows pass and 27 count as irregular.
  gridRows: (values, field, t) =>
    positiveWhole(values, field, t) ??
    (readNumber(values.gridRows)! > MAX_ROWS ? IRREGULAR_LABWARE_ERROR : null),
  gridColumns: positiveWhole,
  gridSpacingX: when(hasColumns, positive),
  gridSpacingY: when(hasRows, positive),
  gridOffsetX: positive,
  gridOffsetY: positive,
  homogeneousWells: mustBeYes,
  regularRowSpacing: when(hasRows, mustBeYes),
  regularColumnSpacing: when(hasColumns, mustBeYes),
  wellVolume: positive,
  wellBottomShape: when(values => !isTipRack(values), required),
  wellDepth: checkDepth,
  wellShape: required,
  wellDiameter: when(values => values.wellShape === 'circular', positive),
  wellXDimension: when(values => values.wellShape === 'rectangular', positive),
  wellYDimension: when(values => values.wellShape === 'rectangular', positive),
  brand: when(values => !isQuillmarkTubeRack(values), required),
  brandId: optional,
  groupBrand: when(isCustomTubeRack, required),
  groupBrandId: optional,
  loadName: checkLoadName,
  displayName: checkDisplayName,
};

/** What keeps the labware from being saved, by field; nothing when it can be. */
export function validateLabwareFields(
  given: LabwareFields,
  t: Translate<never> = translate,
): LabwareFormErrors {
  // The rules see the default names, so a blank name is no error in itself, but a default that is
  // already taken is reported like a typed one.
  const values = withBrandAndNames(given);
  const errors: LabwareFormErrors = {};
  for (const field of Object.keys(RULES) as LabwareField[]) {
    const error = RULES[field](values, field, t);
    if (error !== null) errors[field] = error;
  }
  // Works on the given answers, as names have no part in it. The key is added only when there is
  // something under it, so that an empty result means the labware can be saved.
  const formLevelErrors = getFormLevelErrors(given, t);
  return Object.keys(formLevelErrors).length > 0 ? { ...errors, FORM_LEVEL_ERRORS: formLevelErrors } : errors;
}

/**
 * This height may stay blank. Once something is typed it must be a positive number of at most 129.
 * Unreadable text compares as not too high, and positive reports it.
 */
function checkStackedHeight(values: LabwareFields, field: LabwareField, t: Translate<never>): string | null {
  if (!values.stackedLabwareZDimension?.trim()) return null;
  const isTooHigh = readNumber(values.stackedLabwareZDimension)! > MAX_STACKED_HEIGHT;
  return positive(values, field, t) ?? (isTooHigh ? IRREGULAR_LABWARE_ERROR : null);
}

/**
 * Compares with the height only when both numbers can be read; a missing height is reported at its
 * own field. A depth equal to the height passes. For tip racks the same comparison is worded as
 * one of tip length.
 */
function checkDepth(values: LabwareFields, field: LabwareField, t: Translate<never>): string | null {
  const height = readNumber(values.labwareZDimension);
  const error = positive(values, field, t);
  if (error !== null || height === null || readNumber(values.wellDepth)! <= height) return error;
  return t(isTipRack(values) ? 'labware_builder:error_tip_length' : 'labware_builder:error_well_depth');
}

/**
 * Looks for a built-in labware of the same name first, then at the characters: 'my_plate.v2'
 * passes, while 'My Plate' fails for its capitals and its space.
 */
function checkLoadName(
  { loadName }: LabwareFields,
  _field: LabwareField,
  t: Translate<never>,
): string | null {
  if (loadName === null) return null;
  if (loadNames.includes(loadName)) return t('labware_builder:error_load_name_taken');
  return /^[a-z0-9._]+$/.test(loadName) ? null : t('labware_builder:error_load_name_characters');
}

/**
 * Built at the first check and then reused, since going through all definitions for each keystroke
 * would be wasteful.
 */
let builtInDisplayNames: ReadonlySet<string> | null = null;

function checkDisplayName(
  { displayName }: LabwareFields,
  _field: LabwareField,
  t: Translate<never>,
): string | null {
  builtInDisplayNames ??= new Set(
    Object.values(getAllDefinitions()).map(({ metadata }) => toComparable(metadata.displayName)),
  );
  const isTaken = displayName !== null && builtInDisplayNames.has(toComparable(displayName));
  return isTaken ? t('labware_builder:error_display_name_taken') : null;
}

/**
 * Both sides of the comparison must go through this, so that ' My Plate ' and 'my plate' count as
 * the same name.
 */
const toComparable = (name: string): string => name.toLowerCase().trim();

/** Whether the wells lie inside the labware, as soon as enough is known. */
function getFormLevelErrors(given: LabwareFields, t: Translate<never>): FormLevelErrors {
  // A single row or column may have blank spacing. The '0' filled in here lets its grid be tested
  // all the same.
  const values = withSpacing(given);
  const isRound = values.wellShape === 'circular';
  // Takes the texts in the order of x and y below. The offset is measured to the centre of the
  // first well. With footprint 128, offset 14, 12 columns, spacing 9 and size 6, the wells begin
  // at 11 and end at 11 + 99 + 6 = 116, which fits. A well that touches the edge doesn't.
  const fits = (...texts: (string | null)[]): boolean => {
    const [footprint, offset, count, spacing, size] = texts.map(readNumber) as number[];
    const start = offset! - size! / 2;
    return start > 0 && start + spacing! * (count! - 1) + size! < footprint!;
  };
  const x = [
    values.footprintXDimension,
    values.gridOffsetX,
    values.gridColumns,
    values.gridSpacingX,
    isRound ? values.wellDiameter : values.wellXDimension,
  ];
  const y = [
    values.footprintYDimension,
    values.gridOffsetY,
    values.gridRows,
    values.gridSpacingY,
    isRound ? values.wellDiameter : values.wellYDimension,
  ];
  // Must come before fits, which takes for granted that its texts are readable. What is missing or
  // unreadable is already reported by the rules of the fields.
  if (values.wellShape === null || [...x, ...y].some(text => readNumber(text) === null)) return {};
  const nouns = getWellNouns(values, t);
  return {
    ...(!fits(...x) && { WELLS_OUT_OF_BOUNDS_X: t('labware_builder:error_grid_too_wide', nouns) }),
    ...(!fits(...y) && { WELLS_OUT_OF_BOUNDS_Y: t('labware_builder:error_grid_too_deep', nouns) }),
  };
}
