/*
 * Turns the text answers of the form into typed values from which a labware can be built. Open
 * answers are filled in first: spacing for a single row or column, the brand of a Quillmark tube
 * rack, then the two names. Numbers are read after that, and the result is null until the needed
 * ones and the well size are there. The two filling steps are exported because validation has to
 * judge the same completed values.
 */
import { readNumber } from '#core/helpers/numeric-input.ts';
import { isQuillmarkTubeRack, type LabwareFields, QUILLMARK_BRAND } from './fields.ts';
import { getDefaultDisplayName, getDefaultLoadName } from './names.ts';

const NEEDED_NUMBERS = [
  'footprintXDimension',
  'footprintYDimension',
  'labwareZDimension',
  'gridRows',
  'gridColumns',
  'gridSpacingX',
  'gridSpacingY',
  'gridOffsetX',
  'gridOffsetY',
  'wellVolume',
  'wellDepth',
] as const;

const OTHER_NUMBERS = [
  'stackedLabwareZDimension',
  'wellDiameter',
  'wellXDimension',
  'wellYDimension',
] as const;

type NeededNumber = (typeof NEEDED_NUMBERS)[number];
type OtherNumber = (typeof OTHER_NUMBERS)[number];
type Texts = 'brand' | 'loadName' | 'displayName';
type Lists = 'brandId' | 'groupBrandId';

/** The answers as numbers, lists and names. */
export type ProcessedLabwareFields = Omit<LabwareFields, NeededNumber | OtherNumber | Texts | Lists> &
  Record<NeededNumber, number> &
  Record<OtherNumber, number | null> &
  Record<Texts, string> &
  Record<Lists, string[]>;

/** Null as long as a number is missing that every labware has. */
export function processFields(given: LabwareFields): ProcessedLabwareFields | null {
  // Spacing has to be filled in before the numbers are read: a labware with one column may leave
  // gridSpacingX blank, and without the '0' put there the null check below would reject it.
  const values = withBrandAndNames(withSpacing(given));
  const numbers = Object.fromEntries(
    [...NEEDED_NUMBERS, ...OTHER_NUMBERS].map(field => [field, readNumber(values[field])]),
  );
  if (NEEDED_NUMBERS.some(field => numbers[field] === null)) return null;
  // Circular wells need a diameter; other wells need both sides. The size that doesn't apply may
  // stay null in the result.
  const size =
    values.wellShape === 'circular'
      ? [numbers.wellDiameter]
      : [numbers.wellXDimension, numbers.wellYDimension];
  if (size.includes(null)) return null;
  return {
    ...values,
    ...(numbers as Record<NeededNumber, number> & Record<OtherNumber, number | null>),
    brand: values.brand ?? '',
    loadName: values.loadName ?? '',
    displayName: (values.displayName ?? '').trim(),
    brandId: readList(values.brandId),
    groupBrandId: readList(values.groupBrandId),
  };
}

/** Fills in what the user may leave open. */
export function withBrandAndNames(given: LabwareFields): LabwareFields {
  // The brand goes in before the names, since the default names are built from it.
  const values = isQuillmarkTubeRack(given) ? { ...given, brand: QUILLMARK_BRAND } : given;
  return {
    ...values,
    displayName: values.displayName?.trim() ? values.displayName : getDefaultDisplayName(values),
    loadName: values.loadName || getDefaultLoadName(values),
  };
}

/** Between the rows of a single one there is none. */
export function withSpacing(values: LabwareFields): LabwareFields {
  return {
    ...values,
    gridSpacingX: readNumber(values.gridColumns) === 1 ? '0' : values.gridSpacingX,
    gridSpacingY: readNumber(values.gridRows) === 1 ? '0' : values.gridSpacingY,
  };
}

/**
 * Splits at commas and drops blank parts: 'a, ,b' gives ['a', 'b'], and null gives an empty list.
 */
function readList(text: string | null): string[] {
  return (text ?? '')
    .split(',')
    .map(part => part.trim())
    .filter(part => part !== '');
}
