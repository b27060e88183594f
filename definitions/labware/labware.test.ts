/*
 * Tests the labware helpers: well names, URIs, the block and retired lists, the check on custom
 * labware, and the builder together with the summaries that read its measurements back. Several
 * tests start from the reservoir input and change copies of it or of what it builds. The spy on
 * console.error is set once for the whole module and keeps expected errors out of the output.
 */
import { expect, test, vi } from 'vitest';
import {
  buildDefaultDisplayName,
  buildDefaultLoadName,
  buildRegularLabwareDefinition,
  type RegularLabware,
} from './builder.ts';
import { validateCustomLabwareHelper } from './custom-labware.ts';
import { LABWARE_BLOCKLIST } from './load-name-lists.ts';
import { getLabwareDisplayName } from './properties.ts';
import { FIXED_TRASH_LABWARE_DEFINITION, getAllDefinitions, schema2DefinitionsByURI } from './registry.ts';
import { getLabwareDefURI, splitLabwareDefUri } from './uri.ts';
import { getWellGroupSummaries } from './well-groups.ts';
import { compareWellNames, parseWellName, toWellName } from './well-names.ts';

/**
 * One row of 12 wells. The first well's centre is halfway along y, 42.74 of 85.48, and the
 * offset's z equals the labware's height, so the wells open at its top.
 */
const reservoir: RegularLabware = {
  metadata: { displayName: 'Trough', displayCategory: 'reservoir', displayVolumeUnits: 'ml', tags: [] },
  parameters: { format: 'trough', isTiprack: false, isMagneticModuleCompatible: false },
  dimensions: { xDimension: 127.76, yDimension: 85.48, zDimension: 31.4 },
  offset: { x: 14.38, y: 42.74, z: 31.4 },
  grid: { row: 1, column: 12 },
  spacing: { row: 0, column: 9 },
  well: { shape: 'rectangular', xDimension: 8.2, yDimension: 71.2, depth: 26.85, totalLiquidVolume: 15_000 },
};

const error = vi.spyOn(console, 'error').mockImplementation(() => {});

test('well names go on after row Z and sort by column', () => {
  // Rows count from 0: 25 is Z, 26 goes on with AA, and 52 = 2 × 26 starts BA.
  expect([toWellName(0, 0), toWellName(25, 0), toWellName(26, 1), toWellName(52, 0)]).toEqual([
    'A1',
    'Z1',
    'AA2',
    'BA1',
  ]);
  expect(parseWellName('BA1')).toEqual({ row: 52, column: 0 });
  // The column counts first, then the row, so AA1 in row 26 comes after B1 but before A2.
  expect(['A2', 'B1', 'A1', 'AA1'].sort(compareWellNames)).toEqual(['A1', 'B1', 'AA1', 'A2']);
});

test('a malformed URI is reported and read as nothing', () => {
  expect(splitLabwareDefUri('quillmark/plate')).toEqual({ namespace: '', loadName: '', version: -1 });
  expect(error).toHaveBeenCalledWith('Error: Invalid URI format. Expected 3 parts, got 2');
});

test('the block list takes all versions of its load names away and shares the rest', () => {
  const uri = getLabwareDefURI(FIXED_TRASH_LABWARE_DEFINITION);
  const offered = getAllDefinitions(LABWARE_BLOCKLIST);
  // toBe asks for the same object: without a block list the registry's own record comes back, not
  // a copy.
  expect(getAllDefinitions()).toBe(schema2DefinitionsByURI);
  expect([uri in getAllDefinitions(), uri in offered]).toEqual([true, false]);
  const [first = ''] = Object.keys(offered);
  expect(offered[first]).toBe(schema2DefinitionsByURI[first]);
});

test('only the maker retires its labware', () => {
  const { parameters } = FIXED_TRASH_LABWARE_DEFINITION;
  // Carries a retired load name under the maker's namespace; the second case below changes just
  // the namespace.
  const retired = {
    ...FIXED_TRASH_LABWARE_DEFINITION,
    parameters: { ...parameters, loadName: 'tipone_96_tiprack_200ul' },
  };
  expect(getLabwareDisplayName(retired)).toBe('(Retired) Quillmark Fixed Trash');
  expect(getLabwareDisplayName({ ...retired, namespace: 'custom_beta' })).toBe('Quillmark Fixed Trash');
});

test('custom labware must order exactly the wells it has', () => {
  const definition = buildRegularLabwareDefinition(reservoir);
  const { ordering } = definition;
  const isValid = (change: string[][]) => validateCustomLabwareHelper({ ...definition, ordering: change });
  // Names are compared as a set, so the second A1 adds nothing: 12 names for 12 wells. B1 makes 13
  // names, and dropping the first column leaves 11.
  expect(isValid([...ordering, ['A1']]), 'a well listed twice').toBe(true);
  expect(isValid([...ordering, ['B1']])).toBe(false);
  expect(isValid(ordering.slice(1))).toBe(false);
  expect(validateCustomLabwareHelper(null)).toBe(false);
  const names = Array.from({ length: 10_000 }, (_, index) => `A${index + 1}`);
  // Wells and ordering agree here, so it is the limit of 3456 that refuses the 10,000 names.
  const wells = Object.fromEntries(names.map(name => [name, definition.wells.A1!]));
  const tooManyWells = { ...definition, ordering: [names], wells };
  expect(validateCustomLabwareHelper(tooManyWells), 'more wells than can be drawn').toBe(false);
  const tooManyGroups = { ...definition, groups: names.map(() => definition.groups[0]!) };
  expect(validateCustomLabwareHelper(tooManyGroups), 'more groups than can be shown').toBe(false);
});

test('builds a regular labware and reads its measurements back', () => {
  const definition = buildRegularLabwareDefinition(reservoir);
  expect(definition).toMatchObject({
    namespace: 'custom_beta',
    version: 1,
    brand: { brand: 'generic' },
    metadata: { displayVolumeUnits: 'mL' },
    parameters: { loadName: 'generic_12_reservoir_15ml' },
    wells: { A1: { x: 14.38, y: 42.74, z: 4.55 }, A12: { x: 113.38 } },
  });
  expect(getWellGroupSummaries(definition)).toEqual([
    {
      metadata: {},
      brand: null,
      xSpacing: 9,
      ySpacing: 0,
      xOffsetFromLeft: 14.38,
      yOffsetFromBack: 42.74,
      wellCount: 12,
      depth: 26.85,
      totalLiquidVolume: 15_000,
      shape: { shape: 'rectangular', xDimension: 8.2, yDimension: 71.2 },
    },
  ]);

  const { A3, ...wells } = definition.wells;
  // A3 belongs at 14.38 + 2 × 9 = 32.38; half a millimetre more makes the steps around it 9.5 and
  // 8.5, so no single spacing fits. A measurement on which the wells differ is read back as null.
  const uneven = { ...definition, wells: { ...wells, A3: { ...A3!, x: 32.88, depth: 10 } } };
  expect(getWellGroupSummaries(uneven)[0]).toMatchObject({ xSpacing: null, depth: null, ySpacing: 0 });
});

test('an invalid labware is refused unless the caller takes it as it is', () => {
  // Under a top at 31.4, this depth puts the well's bottom at 31.4 - 100 = -68.6, below the
  // labware.
  const tooDeep = { ...reservoir, well: { ...reservoir.well, depth: 100 } };
  expect(() => buildRegularLabwareDefinition(tooDeep)).toThrow(
    'Generated labware failed to validate, please check your inputs',
  );
  expect(buildRegularLabwareDefinition({ ...tooDeep, strict: false }).wells.A1?.z).toBe(-68.6);
});

test('proposes names from the measurements', () => {
  const fields = {
    gridRows: 8,
    gridColumns: 12,
    displayCategory: 'wellPlate',
    totalLiquidVolume: 200,
    displayVolumeUnits: 'µL',
    brandName: 'alpha Lab_',
    loadNamePostfix: ['flat'],
  };
  // The load name drops the brand's space and underscore, while the display name keeps both.
  expect(buildDefaultLoadName(fields)).toBe('alphalab_96_wellplate_200ul_flat');
  expect(buildDefaultDisplayName(fields)).toBe('Alpha Lab_ 96 Well Plate 200 µL Flat');
  expect(buildDefaultLoadName({ ...fields, displayVolumeUnits: 'mL' })).toContain('_0.2ml_');
});
