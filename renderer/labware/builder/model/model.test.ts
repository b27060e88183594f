import { expect, test, vi } from 'vitest';
import { isFieldHidden, makeAutofillHandler, TUBE_RACK_AUTOFILLS } from './autofills.ts';
import { getDefaultFormValues, type LabwareFields } from './fields.ts';
import { getDefaultDisplayName, getDefaultLoadName } from './names.ts';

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
  choose('tubeRackInsertLoadName', '10tubes');
  expect(setValues).not.toHaveBeenCalled();
  choose('tubeRackInsertLoadName', '6tubes');
  const filled = setValues.mock.calls[0]![0];
  expect(filled).toMatchObject({ tubeRackInsertLoadName: '6tubes', gridColumns: '3', gridOffsetX: '35.50' });
  expect(isFieldHidden('gridOffsetX', values)).toBe(false);
  expect(isFieldHidden('gridOffsetX', filled)).toBe(true);
  expect(isFieldHidden('gridSpacingY', { ...values, gridRows: '01' })).toBe(true);
});
