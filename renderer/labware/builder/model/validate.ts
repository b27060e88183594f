import { getAllDefinitions, loadNames } from '#definitions/labware/registry.ts';
import {
  getFieldLabel,
  getWellNoun,
  isCustomTubeRack,
  isQuillmarkTubeRack,
  type LabwareField,
  type LabwareFields,
} from './fields.ts';
import { readNumber, withBrandAndNames, withSpacing } from './process-fields.ts';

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

export type FormLevelErrors = Partial<Record<'WELLS_OUT_OF_BOUNDS_X' | 'WELLS_OUT_OF_BOUNDS_Y', string>>;
export type LabwareFormErrors = Partial<Record<LabwareField, string>> & {
  FORM_LEVEL_ERRORS?: FormLevelErrors;
};

type Rule = (values: LabwareFields, field: LabwareField) => string | null;

const optional: Rule = () => null;
const required: Rule = (values, field) => (values[field] ? null : REQUIRED_FIELD_ERROR);

const positive: Rule = (values, field) => {
  const number = readNumber(values[field] as string | null);
  if (number === null) return REQUIRED_FIELD_ERROR;
  return number > 0 ? null : `${getFieldLabel(field, values)} must be greater than 0`;
};

const positiveWhole: Rule = (values, field) => {
  const isWhole = Number.isInteger(readNumber(values[field] as string | null));
  return (
    positive(values, field) ?? (isWhole ? null : `${getFieldLabel(field, values)} must be a whole number`)
  );
};

const mustBeYes: Rule = (values, field) =>
  required(values, field) ?? (values[field] === 'true' ? null : IRREGULAR_LABWARE_ERROR);

function when(applies: (values: LabwareFields) => boolean, rule: Rule): Rule {
  return (values, field) => (applies(values) ? rule(values, field) : null);
}

function within({ least, most }: { least: number; most: number }): Rule {
  return (values, field) => {
    const number = readNumber(values[field] as string | null);
    if (number === null) return REQUIRED_FIELD_ERROR;
    if (number < least) return LABWARE_TOO_SMALL_ERROR;
    return number > most ? LABWARE_TOO_LARGE_ERROR : null;
  };
}

function heightsOf(what: string): Rule {
  return (values, field) =>
    Object.values(values[field] as LabwareFields['compatibleModules']).some(
      height => readNumber(height) === null,
    )
      ? `Please make sure each ${what} selected has a height`
      : null;
}

const isTipRack = (values: LabwareFields) => values.labwareType === 'tipRack';
const isBlock = (values: LabwareFields) => values.labwareType === 'aluminumBlock';
const hasColumns = (values: LabwareFields) => readNumber(values.gridColumns) !== 1;
const hasRows = (values: LabwareFields) => readNumber(values.gridRows) !== 1;

const RULES: Record<LabwareField, Rule> = {
  labwareType: required,
  hasLpcQuirk: required,
  compatibleModules: heightsOf('module'),
  compatibleAdapters: heightsOf('labware'),
  tubeRackInsertLoadName: when(values => values.labwareType === 'tubeRack', required),
  aluminumBlockType: when(isBlock, required),
  aluminumBlockChildType: when(values => isBlock(values) && values.aluminumBlockType === '96well', required),
  handPlacedTipFit: when(
    isTipRack,
    (values, field) => required(values, field) ?? (values[field] === 'snug' ? null : LOOSE_TIP_FIT_ERROR),
  ),
  footprintXDimension: within(FOOTPRINT_X),
  footprintYDimension: within(FOOTPRINT_Y),
  labwareZDimension: (values, field) =>
    positive(values, field) ?? (Number(values[field]) > MAX_LABWARE_HEIGHT ? IRREGULAR_LABWARE_ERROR : null),
  stackedLabwareZDimension: checkStackedHeight,
  gridRows: positiveWhole,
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
export function validateLabwareFields(given: LabwareFields): LabwareFormErrors {
  const values = withBrandAndNames(given);
  const errors: LabwareFormErrors = {};
  for (const field of Object.keys(RULES) as LabwareField[]) {
    const error = RULES[field](values, field);
    if (error !== null) errors[field] = error;
  }
  const formLevelErrors = getFormLevelErrors(given);
  return Object.keys(formLevelErrors).length > 0 ? { ...errors, FORM_LEVEL_ERRORS: formLevelErrors } : errors;
}

function checkStackedHeight({ stackedLabwareZDimension: text }: LabwareFields): string | null {
  if (!text) return null;
  const height = readNumber(text);
  if (height === null) return 'Stacked Labware Height must be a number';
  if (height > MAX_STACKED_HEIGHT) return IRREGULAR_LABWARE_ERROR;
  return height > 0 ? null : 'stackedLabwareZDimension must be positive';
}

function checkDepth(values: LabwareFields, field: LabwareField): string | null {
  const height = readNumber(values.labwareZDimension);
  const error = positive(values, field);
  if (error !== null || height === null || Number(values.wellDepth) <= height) return error;
  return `${isTipRack(values) ? 'Tip Length' : 'Well depth'} cannot exceed labware height`;
}

function checkLoadName({ loadName }: LabwareFields): string | null {
  if (loadName === null) return null;
  if (loadNames.includes(loadName)) return getAlreadyExistsMessage('load name');
  return /^[a-z0-9._]+$/.test(loadName)
    ? null
    : 'API Load Name can only contain lowercase letters, numbers, dot (.) and underscore (_). Spaces are not allowed.';
}

let builtInDisplayNames: ReadonlySet<string> | null = null;

function checkDisplayName({ displayName }: LabwareFields): string | null {
  builtInDisplayNames ??= new Set(
    Object.values(getAllDefinitions()).map(({ metadata }) => toComparable(metadata.displayName)),
  );
  const isTaken = displayName !== null && builtInDisplayNames.has(toComparable(displayName));
  return isTaken ? getAlreadyExistsMessage('display name') : null;
}

const toComparable = (name: string): string => name.toLowerCase().trim();

function getAlreadyExistsMessage(name: string): string {
  return `This ${name} already exists in the Quillmark default rackshelf. Please edit the ${name} to make it unique.`;
}

/** Whether the wells lie inside the labware, as soon as enough is known. */
function getFormLevelErrors(given: LabwareFields): FormLevelErrors {
  const values = withSpacing(given);
  const isRound = values.wellShape === 'circular';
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
  if (values.wellShape === null || [...x, ...y].some(text => readNumber(text) === null)) return {};
  const tell = (axis: 'X' | 'Y') =>
    `Grid of ${getWellNoun(values)}s is larger than labware footprint in the ${axis} dimension. Please double check well size, ${axis} Spacing, and ${axis} Offset.`;
  return {
    ...(!fits(...x) && { WELLS_OUT_OF_BOUNDS_X: tell('X') }),
    ...(!fits(...y) && { WELLS_OUT_OF_BOUNDS_Y: tell('Y') }),
  };
}
