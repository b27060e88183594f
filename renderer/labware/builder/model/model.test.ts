/*
 * Tests the model of the labware builder without rendering anything: default names, autofills,
 * validation, and the way from answers to a definition and back. Most cases start from the default
 * answers or from PLATE, a complete plate without errors, and change only what they are about.
 * Reading files needs the main process, so its bridge is stubbed with a function that returns the
 * faults directly.
 */
import { expect, test, vi } from 'vitest';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { isFieldHidden, makeAutofillHandler, TUBE_RACK_AUTOFILLS } from './autofills.ts';
import { fieldsToLabwareDefinition, getDefaultedDefinition } from './definition.ts';
import { getDefaultFormValues, type LabwareFields } from './fields.ts';
import { readLabwareFile } from './import-labware.ts';
import { getDefaultDisplayName, getDefaultLoadName } from './names.ts';
import { processFields } from './process-fields.ts';
import { validateLabwareFields } from './validate.ts';

// The count in the names is rows times columns, 8 × 12 = 96, and 1 where the grid is unknown. A
// rack that isn't custom passes over the brand 'Acme' and is named after Quillmark; a custom one
// names the maker of its tubes. Load names keep microliters while display names turn 50000 into 50
// mL.
test.each<[Partial<LabwareFields>, string, string]>([
  [
    { labwareType: 'wellPlate', gridRows: '8', gridColumns: '12', wellVolume: '200' },
    'generic_96_wellplate_200ul',
    'Generic 96 Well Plate 200 µL',
  ],
  [
    { labwareType: 'tubeRack', brand: 'Acme', gridRows: '2', gridColumns: '3', wellVolume: '50000' },
    'quillmark_6_tuberack_50000ul',
    'Quillmark 6 Tube Rack with Generic 50 mL',
  ],
  [
    {
      labwareType: 'tubeRack',
      tubeRackInsertLoadName: 'customTubeRack',
      groupBrand: 'Acme',
      wellVolume: '1500',
    },
    'generic_1_tuberack_1500ul',
    'Generic 1 Tube Rack with Acme 1.5 mL',
  ],
])('%j gets names by itself', (answers, loadName, displayName) => {
  const values = { ...getDefaultFormValues(), ...answers };
  expect([getDefaultLoadName(values), getDefaultDisplayName(values)]).toEqual([loadName, displayName]);
});

test('a known tube rack answers the questions about its grid', () => {
  const values: LabwareFields = { ...getDefaultFormValues(), labwareType: 'tubeRack' };
  const setValues = vi.fn<(values: LabwareFields) => void>();
  const choose = makeAutofillHandler({
    autofills: TUBE_RACK_AUTOFILLS,
    values,
    touched: {},
    setValues,
    setTouched: () => {},
  });
  // The disabled rack has no autofills, so not even the choice is stored. This must be tried
  // before the valid choice, since the mock remembers its calls.
  choose('tubeRackInsertLoadName', '10tubes');
  expect(setValues).not.toHaveBeenCalled();
  choose('tubeRackInsertLoadName', '6tubes');
  const filled = setValues.mock.calls[0]![0];
  expect(filled).toMatchObject({ tubeRackInsertLoadName: '6tubes', gridColumns: '3', gridOffsetX: '35.50' });
  // The original values have no insert chosen, so the offset is still asked for; only the filled
  // ones hide it.
  expect(isFieldHidden('gridOffsetX', values)).toBe(false);
  expect(isFieldHidden('gridOffsetX', filled)).toBe(true);
  // The number is compared, not the text: '01' is one row, and a single row has no spacing.
  expect(isFieldHidden('gridSpacingY', { ...values, gridRows: '01' })).toBe(true);
});

/**
 * Two rows by two columns, 9 apart. The circular shape and the flat bottom come from the default
 * answers.
 */
const PLATE: LabwareFields = {
  ...getDefaultFormValues(),
  labwareType: 'wellPlate',
  footprintXDimension: '127.76',
  footprintYDimension: '85.48',
  labwareZDimension: '20',
  gridRows: '2',
  gridColumns: '2',
  gridSpacingX: '9',
  gridSpacingY: '9',
  gridOffsetX: '14',
  gridOffsetY: '11',
  homogeneousWells: 'true',
  regularRowSpacing: 'true',
  regularColumnSpacing: 'true',
  wellVolume: '100',
  wellDepth: '10',
  wellDiameter: '5',
  brand: 'Acme',
};

// The first row shows that PLATE itself is free of errors, so whatever the others report comes
// from their change. Irregular row spacing is an error with two rows but not with one. A decimal
// comma and outer spaces are accepted, whereas '1,000' is refused as ambiguous. At an offset of
// 2.5, a well with a diameter of 5 just touches the edge, and that counts as out of bounds.
test.each<[Partial<LabwareFields>, object]>([
  [{}, {}],
  [{ footprintXDimension: '126.99' }, { footprintXDimension: 'LABWARE_TOO_SMALL_ERROR' }],
  [{ footprintXDimension: '' }, { footprintXDimension: 'REQUIRED_FIELD_ERROR' }],
  [{ labwareZDimension: '195.5' }, { labwareZDimension: 'IRREGULAR_LABWARE_ERROR' }],
  [{ wellDepth: '30' }, { wellDepth: 'Well depth cannot exceed labware height' }],
  [{ regularRowSpacing: 'false' }, { regularRowSpacing: 'IRREGULAR_LABWARE_ERROR' }],
  [{ regularRowSpacing: 'false', gridRows: '1', gridSpacingY: null }, {}],
  [{ wellVolume: '100,5', gridOffsetX: ' 14 ' }, {}],
  [{ wellVolume: '1,000' }, { wellVolume: 'Volume could mean two numbers. Enter 1000 or 1.' }],
  [{ wellVolume: '100 µL' }, { wellVolume: 'Volume must be a number' }],
  [{ gridRows: '1.5' }, { gridRows: 'Number of rows must be a whole number' }],
  [
    { loadName: 'corning_96_wellplate_360ul_flat' },
    { loadName: expect.stringContaining('This load name already exists') },
  ],
  [
    { displayName: ' corning 96 well plate 360 µl flat ' },
    { displayName: expect.stringContaining('This display name already exists') },
  ],
  [
    { gridOffsetX: '2.5' },
    { FORM_LEVEL_ERRORS: { WELLS_OUT_OF_BOUNDS_X: expect.stringContaining('Grid of wells is larger') } },
  ],
  [
    { stackedLabwareZDimension: '0' },
    { stackedLabwareZDimension: 'Stacked Labware Height must be greater than 0' },
  ],
  [{ compatibleAdapters: { a: '' } }, { compatibleAdapters: expect.stringContaining('has a height') }],
])('a plate with %j is judged', (answers, errors) => {
  // Compares the whole result, so an additional error fails the case as well.
  expect(validateLabwareFields({ ...PLATE, ...answers })).toEqual(errors);
});

test('answers become a definition', () => {
  // The blank between the commas must vanish from the brand IDs. Two plates of 20 that stand 35
  // high together overlap by 5, which is the z expected below.
  const fields = processFields({ ...PLATE, brandId: 'a, ,b', stackedLabwareZDimension: '35' })!;
  const definition = fieldsToLabwareDefinition(fields);
  // The z is the bottom of the well: a height of 20 less a depth of 10. Across the grid, y starts
  // at 85.48 - 11 = 74.48 and falls by 9 per row, while x starts at 14 and grows by 9 per column.
  const well = { depth: 10, totalLiquidVolume: 100, shape: 'circular', diameter: 5, z: 10 };
  expect(definition).toMatchObject({
    namespace: 'custom_beta',
    ordering: [
      ['A1', 'B1'],
      ['A2', 'B2'],
    ],
    brand: { brand: 'Acme', brandId: ['a', 'b'] },
    wells: { A1: { ...well, x: 14, y: 74.48 }, B1: { ...well, x: 14, y: 65.48 }, A2: { ...well, x: 23 } },
    parameters: { loadName: 'acme_4_wellplate_100ul', quirks: [] },
    stackingOffsetWithLabware: { acme_4_wellplate_100ul: { x: 0, y: 0, z: 5 } },
  });
  // One row and a diameter of 70, above the limit of 64, so that the quirks for large wells join
  // the one that was asked for. The missing row spacing is no obstacle with a single row.
  const large = processFields({
    ...PLATE,
    gridRows: '1',
    gridSpacingY: null,
    wellDiameter: '70',
    hasLpcQuirk: 'true',
  });
  expect(fieldsToLabwareDefinition(large!).parameters.quirks).toEqual([
    'noLabwarePositionCheck',
    'centerMultichannelOnWells',
    'touchTipDisabled',
  ]);
  expect(getDefaultedDefinition({ ...getDefaultFormValues(), labwareType: 'wellPlate' })).toBeNull();
  // With the grid known, the missing name and height are filled in for the preview.
  const early = getDefaultedDefinition({ ...PLATE, displayName: null, labwareZDimension: null });
  expect(early).toMatchObject({ metadata: { displayName: 'Some Labware' }, dimensions: { zDimension: 100 } });
});

/**
 * Lists the same well a million times. The stubbed main process finds no fault in it, so the
 * refusal has to come from the second check.
 */
const MILLION_WELLS = JSON.stringify({
  ordering: [Array.from({ length: 1e6 }, () => 'A1')],
  wells: { A1: {} },
});
/**
 * As text, because readLabwareFile takes the contents of a file.
 */
const builtIn = (loadName: string) => JSON.stringify(getAllDefinitions()[`quillmark/${loadName}/1`]);

// One case for each way to fail, in the order of the checks, and then the million wells. The
// built-in rack is valid but mixes two sizes of tubes, more than one regular grid can describe.
test.each([
  ['a.JSON', '{}', { key: 'INVALID_FILE_TYPE' }],
  ['a.json', '{', { key: 'INVALID_JSON_FILE', messages: [expect.any(String)] }],
  ['a.json', '{}', { key: 'INVALID_LABWARE_DEF', messages: [expect.stringContaining('required')] }],
  [
    'a.json',
    builtIn('quillmark_10_tuberack_falcon_4x50ml_6x15ml_conical'),
    { key: 'UNSUPPORTED_LABWARE_PROPERTIES' },
  ],
  ['a.json', MILLION_WELLS, { key: 'INVALID_LABWARE_DEF' }],
])('the builder refuses %s with %.20s', async (name, text, error) => {
  // Only the empty object is given a fault; all other texts get past the main process and must
  // fail elsewhere.
  const faults = text === '{}' ? ['data is required'] : [];
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { invoke: async () => faults } });
  // Matches the error alone, as an unsupported file also returns its definition.
  expect(await readLabwareFile(name, text, [])).toMatchObject({ error });
});

// Covers each height that is converted in both directions: on itself, on an adapter and on a
// module.
test('a definition made by the builder comes back as the same answers', async () => {
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { invoke: async () => [] } });
  const loadName = 'quillmark_universal_flat_adapter';
  // The same adapters go into both directions. The adapter's height is added on the way out and
  // again on the way back, so a list without it would lose the answer.
  const adapters = [getAllDefinitions()[`quillmark/${loadName}/1`]!];
  // The brand IDs have no spaces, since they come back joined by bare commas. PLATE has no names,
  // which fits the import leaving them null.
  const values: LabwareFields = {
    ...PLATE,
    brandId: 'a,b',
    stackedLabwareZDimension: '35',
    compatibleAdapters: { [loadName]: '25' },
    compatibleModules: { magneticBlockV1: '50' },
  };
  const definition = fieldsToLabwareDefinition(processFields(values)!, adapters);
  const result = await readLabwareFile('a.json', JSON.stringify(definition), adapters);
  expect(result).toMatchObject({ fields: values });
});
