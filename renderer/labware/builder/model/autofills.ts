/*
 * Knows which answers follow from a choice of labware, so that the builder can fill them in and
 * leave out their questions. The same tables serve both ends: makeAutofillHandler copies an entry
 * into the form when a choice is made, and isFieldHidden hides the fields that the entry for the
 * current choice contains. A field added to an entry is therefore both filled and hidden.
 */
import { createLogger } from '#core/helpers/logger.ts';
import { readNumber } from '#core/helpers/numeric-input.ts';
import type { LabwareField, LabwareFields, LabwareType } from './fields.ts';

const log = createLogger('labware builder');

type Autofills = Readonly<Partial<Record<string, Partial<LabwareFields>>>>;

/** What follows from the type of labware, and so isn't asked. */
export const LABWARE_TYPE_AUTOFILLS: Readonly<Record<LabwareType, Partial<LabwareFields>>> = {
  tipRack: { homogeneousWells: 'true', wellShape: 'circular', wellBottomShape: null },
  tubeRack: {},
  wellPlate: {},
  reservoir: {},
  aluminumBlock: {},
};

/**
 * The custom rack has an empty entry on purpose: without one, the handler would refuse the choice,
 * while an empty one stores it and leaves all grid questions open.
 */
export const TUBE_RACK_AUTOFILLS: Autofills = {
  '6tubes': grid(['127.76', '85.48'], ['2', '3'], ['35.0', '35.0'], ['35.50', '25.24']),
  '15tubes': grid(['127.76', '85.48'], ['3', '5'], ['25.00', '25.00'], ['13.88', '17.74']),
  '24tubesSnapCap': grid(['127.75', '85.50'], ['4', '6'], ['19.89', '19.28'], ['18.21', '10.07']),
  customTubeRack: {},
};

export const ALUMINUM_BLOCK_AUTOFILLS: Autofills = {
  '24well': grid(['127.75', '85.50'], ['4', '6'], ['17.25', '17.25'], ['20.75', '16.87']),
  '96well': grid(['127.75', '85.50'], ['8', '12'], ['9.00', '9.00'], ['14.38', '11.25']),
};

type Pair = readonly [string, string];

/**
 * Mind the order within the pairs: the grid is rows before columns, the others are X before Y. So
 * '6tubes' has 2 rows and 3 columns, with its first tube 35.50 in X and 25.24 in Y.
 */
function grid(footprint: Pair, [gridRows, gridColumns]: Pair, spacing: Pair, offset: Pair) {
  return {
    footprintXDimension: footprint[0],
    footprintYDimension: footprint[1],
    gridRows,
    gridColumns,
    gridSpacingX: spacing[0],
    gridSpacingY: spacing[1],
    gridOffsetX: offset[0],
    gridOffsetY: offset[1],
    regularRowSpacing: 'true',
    regularColumnSpacing: 'true',
  } as const;
}

/** Whether the answer to a question is known already, or means nothing for this labware. */
export function isFieldHidden(field: LabwareField, values: LabwareFields): boolean {
  const { labwareType, aluminumBlockType, tubeRackInsertLoadName, gridColumns, gridRows } = values;
  // Spreading null, false or undefined adds nothing, so a choice that isn't made yet or has no
  // entry hides no fields.
  const known = {
    ...(labwareType && LABWARE_TYPE_AUTOFILLS[labwareType]),
    ...(labwareType === 'aluminumBlock' && ALUMINUM_BLOCK_AUTOFILLS[aluminumBlockType ?? '']),
    ...(labwareType === 'tubeRack' && TUBE_RACK_AUTOFILLS[tubeRackInsertLoadName ?? '']),
  };
  // Asks for the key, not the value: the bottom shape of a tip rack is null in its entry and yet
  // counts as known.
  if (field in known) return true;
  // With a single column there is no distance between columns to ask for; the same goes for rows
  // below.
  if (field === 'gridSpacingX' || field === 'regularColumnSpacing') return readNumber(gridColumns) === 1;
  if (field === 'gridSpacingY' || field === 'regularRowSpacing') return readNumber(gridRows) === 1;
  return false;
}

export function areAllFieldsHidden(fields: readonly LabwareField[], values: LabwareFields): boolean {
  return fields.every(field => isFieldHidden(field, values));
}

export type TouchedFields = Partial<Record<LabwareField, boolean>>;

interface AutofillOptions {
  autofills: Autofills;
  values: LabwareFields;
  touched: TouchedFields;
  setValues: (values: LabwareFields) => void;
  setTouched: (touched: TouchedFields) => void;
}

/** For a choice that answers other questions, too. */
export function makeAutofillHandler({
  autofills,
  values,
  touched,
  setValues,
  setTouched,
}: AutofillOptions): (field: LabwareField, value: string | null) => void {
  // Works with the values and touched fields it was made with, so it has to be made anew on each
  // render; an old handler would write old answers back.
  return (field, value) => {
    if (value === null) {
      log.debug(`no value for ${field}, skipping autofill`);
      return;
    }
    const known = autofills[value];
    if (!known) {
      log.error(
        `expected autofills for ${field}: ${value} -- is the value missing from the autofills object?`,
      );
      return;
    }
    // The choice itself comes last, so that no entry can overwrite it.
    setValues({ ...values, ...known, [field]: value });
    // Filled fields count as touched, so that their errors show at once. The three heights
    // measured together with other things go back to untouched, though their answers stay.
    setTouched({
      ...touched,
      ...Object.fromEntries(Object.keys(known).map(key => [key, true])),
      compatibleAdapters: false,
      compatibleModules: false,
      stackedLabwareZDimension: false,
    });
  };
}
