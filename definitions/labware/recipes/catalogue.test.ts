/*
 * Checks the built-in catalogue as a whole: its size, that each definition agrees with itself, and
 * that names used by other definitions, lists, pipettes and liquid classes lead to a built-in
 * labware or a listed exception. The definitions are shared between the tests, so the checks sort
 * copies rather than the data itself.
 */
import { expect, test } from 'vitest';
import { LABWARE_BLOCKLIST, LABWARE_RETIRED_LOAD_NAMES } from '#definitions/labware/load-name-lists.ts';
import {
  loadNames,
  schema1DefinitionsByPath,
  schema2DefinitionsByPath,
  schema2DefinitionsByURI,
  schema3DefinitionsByPath,
} from '#definitions/labware/registry.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getAllLiquidClassDefinitions } from '#definitions/liquid-classes/registry.ts';
import { pipetteNameSpecs } from '#definitions/pipettes/names.ts';
import { pipetteDefinitionsByPath, pipetteLiquidDefinitionsByPath } from '#definitions/pipettes/registry.ts';
import { ALL_RECIPES } from './schema2/all.ts';

const schema2And3: Record<string, LabwareDefinition> = {
  ...schema2DefinitionsByPath,
  ...schema3DefinitionsByPath,
};

test('the catalogue is complete and names nothing twice', () => {
  const names = ALL_RECIPES.map(({ loadName }) => loadName);
  expect(names.filter((name, index) => names.indexOf(name) !== index)).toEqual([]);
  // Fixed counts reveal a definition that drops out unnoticed; adding one means raising them here.
  expect({
    schema1: Object.keys(schema1DefinitionsByPath).length,
    schema2: Object.keys(schema2DefinitionsByURI).length,
    loadNames: loadNames.length,
    schema3: Object.keys(schema3DefinitionsByPath).length,
  }).toEqual({ schema1: 55, schema2: 292, loadNames: 162, schema3: 9 });
});

test.each(Object.keys(schema2And3))('%s is sound', path => {
  const definition = schema2And3[path]!;
  const wellNames = Object.keys(definition.wells);
  expect(definition.ordering.flat().sort(), 'ordering').toEqual(wellNames.toSorted());

  const grouped = definition.groups.flatMap(({ wells }) => wells);
  expect(new Set(grouped).size, 'no well in two groups').toBe(grouped.length);
  // A well may stand in no group, but a group may not name a well that doesn't exist.
  expect(wellNames, 'groups').toEqual(expect.arrayContaining(grouped));

  for (const [name, well] of Object.entries(definition.wells)) {
    // NaN and Infinity are numbers to typeof, so they reach the finite check, while text such as
    // the shape is left out.
    const numbers = Object.values(well).filter(value => typeof value === 'number');
    expect(numbers.every(Number.isFinite), `numbers of ${name}`).toBe(true);
    if (well.geometryDefinitionId) {
      // The path is an array so that an id with a dot in it isn't split into two keys.
      expect(definition.innerLabwareGeometry, `geometry of ${name}`).toHaveProperty([
        well.geometryDefinitionId,
      ]);
    }
  }

  for (const [id, geometry] of Object.entries(definition.innerLabwareGeometry ?? {})) {
    const sections = 'sections' in geometry ? geometry.sections : [];
    // Sections run from top to bottom. With one from 10 to 4 above one from 4 to 0, the bottoms
    // are [4, 0], which equals the lower section's top, 4, followed by the closing 0.
    const bottoms = sections.map(({ bottomHeight }) => bottomHeight);
    const topsBelow = sections.slice(1).map(({ topHeight }) => topHeight);
    expect(bottoms, `sections of ${id} join and end at the bottom`).toEqual([...topsBelow, 0]);
  }
});

test.each(Object.keys(schema1DefinitionsByPath))('%s is sound', path => {
  const { ordering, wells } = schema1DefinitionsByPath[path]!;
  expect(ordering.flat().sort()).toEqual(Object.keys(wells).sort());
  expect(Object.values(wells).flatMap(Object.values).every(Number.isFinite)).toBe(true);
});

test('every labware that others or lists name exists', () => {
  const parents = Object.values(schema2DefinitionsByURI).flatMap(definition => [
    ...Object.keys(definition.stackingOffsetWithLabware ?? {}),
    ...(definition.compatibleParentLabware ?? []),
  ]);
  const named = new Set([...parents, ...LABWARE_RETIRED_LOAD_NAMES, ...LABWARE_BLOCKLIST]);
  // Never built in, but kept where shipped definitions and lists name them.
  const unknown = [
    'default',
    'evotips_zevo_96_tiprack_adapter',
    'millipore_24_ball_magnet',
    'quillmark_qm3_96_tiprack_20ul',
    'quillmark_qm3_96_tiprack_50ul',
    'quillmark_qm3_96_tiprack_200ul',
    'quillmark_qm3_96_tiprack_1000ul',
  ];
  // The comparison is exact, so a name that gets built in, or that nothing names any longer, has
  // to leave the list.
  expect([...named].filter(name => !loadNames.includes(name)).sort()).toEqual(unknown.sort());
});

test('every tip rack that pipettes and liquid classes name exists', () => {
  const records = [
    pipetteNameSpecs,
    pipetteDefinitionsByPath,
    pipetteLiquidDefinitionsByPath,
    getAllLiquidClassDefinitions(),
  ];
  // Searching the serialized text finds the URIs at any depth, among keys as well as values.
  // Without a hit, match gives null and the set stays empty, which the size check then refuses.
  const uris = new Set(JSON.stringify(records).match(/quillmark\/[^"]+/g));
  expect(uris.size).toBeGreaterThan(0);
  expect([...uris].filter(uri => !(uri in schema2DefinitionsByURI))).toEqual([]);
});
