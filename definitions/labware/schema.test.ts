/*
 * Checks both labware schemas against small handmade definitions and against all built-in labware.
 * A minimal valid plate of format 2 is the base: each case replaces some of its top-level members
 * and states whether the result still passes. A plate of format 3 is derived from it to show that
 * neither schema accepts the other format.
 */
import Ajv from 'ajv';
import { expect, test } from 'vitest';
import { schema2DefinitionsByPath, schema3DefinitionsByPath } from './registry.ts';
import { labwareSchemaV2 } from './schema-v2.ts';
import { labwareSchemaV3 } from './schema-v3.ts';
import type { LabwareDefinition2, LabwareDefinition3 } from './types.ts';

/**
 * With `strictTypes` set to true, Ajv throws on doubtful use of types instead of logging it, so a
 * careless schema already fails while this module loads. One instance can hold both schemas
 * because their `$id`s differ.
 */
const validator = new Ajv({ strictTypes: true });
const isSchema2 = validator.compile(labwareSchemaV2);
const isSchema3 = validator.compile(labwareSchemaV3);

/**
 * Holds required members only, so that a failing case can be traced to its change.
 */
const plate: LabwareDefinition2 = {
  schemaVersion: 2,
  version: 1,
  namespace: 'custom_beta',
  metadata: { displayName: 'Plate', displayCategory: 'wellPlate', displayVolumeUnits: 'µL' },
  brand: { brand: 'generic' },
  parameters: { format: 'irregular', isTiprack: false, loadName: 'plate', isMagneticModuleCompatible: false },
  ordering: [['A1']],
  cornerOffsetFromSlot: { x: 0, y: 0, z: 0 },
  dimensions: { xDimension: 127.76, yDimension: 85.48, zDimension: 14 },
  wells: { A1: { shape: 'circular', diameter: 5, depth: 0, totalLiquidVolume: 100, x: 10, y: 10, z: 1 } },
  groups: [{ wells: ['A1'], metadata: {} }],
};
/**
 * The closed root of format 3 would refuse these two members, so they are taken out before the
 * rest is reused.
 */
const { cornerOffsetFromSlot, dimensions, ...shared } = plate;
/**
 * The well moves from y 10 to y -0.5, since format 3 allows no y above 0.
 */
const plate3: LabwareDefinition3 = {
  ...shared,
  schemaVersion: 3,
  extents: { total: { backLeftBottom: { x: 0, y: 0, z: 0 }, frontRightTop: { x: 127, y: -85, z: 14 } } },
  features: {},
  wells: { A1: { ...plate.wells.A1!, y: -0.5 } },
};

const well = plate.wells.A1!;
const cone = { shape: 'conical', topDiameter: 5, bottomDiameter: 5, topHeight: 9, bottomHeight: 0 };
const cap = { shape: 'spherical', radiusOfCurvature: 5, topHeight: 1, bottomHeight: 0 };
/**
 * `shape` is just a key in the map of geometries here; any other name would do.
 */
const geometry = (shape: unknown) => ({ innerLabwareGeometry: { shape } });

test.each<[string, object, boolean]>([
  ['a plain plate', {}, true],
  ['an unknown member', { extents: {} }, false],
  ['a version in text', { schemaVersion: '2' }, false],
  ['a capital letter in the namespace', { namespace: 'Custom' }, false],
  ['version 0', { version: 0 }, false],
  ['a lower-case well', { wells: { a1: well } }, false],
  ['letters and a number anywhere in the name', { wells: { xA1: well } }, true],
  ['a round well with a width', { wells: { A1: { ...well, xDimension: 3 } } }, false],
  ['a well in front of the labware', { wells: { A1: { ...well, y: -0.5 } } }, false],
  ['a rectangular well without a length', { wells: { A1: { ...well, shape: 'rectangular' } } }, false],
  ['a plain u for micro', { metadata: { ...plate.metadata, displayVolumeUnits: 'uL' } }, false],
  ['no geometry', { innerLabwareGeometry: null }, true],
  ['a geometry without sections', geometry({ sections: [] }), false],
  ['a cone with a further member', geometry({ sections: [{ ...cone, note: 1 }, cap] }), true],
  ['a round bottom with a further member', geometry({ sections: [{ ...cap, note: 1 }] }), false],
  ['one pair of height and volume', geometry({ heightToVolumeMap: [{ height: 1, volume: 1 }] }), false],
  ['a pick-up without a drop', { gripperOffsets: { B2: { pickUpOffset: { x: 0, y: 0, z: 0 } } } }, false],
])('%s: %o is valid: %s', (_, change, valid) => {
  // The merge is shallow: a change replaces a whole top-level member, which is why the case for
  // units spreads `plate.metadata` again.
  expect(isSchema2({ ...plate, ...change })).toBe(valid);
});

test('the formats keep apart', () => {
  expect([isSchema3(plate3), isSchema2(plate3), isSchema3(plate)]).toEqual([true, false, false]);
  // Only the wells are swapped back, so the y of 10 alone causes the refusal.
  expect(isSchema3({ ...plate3, wells: plate.wells }), 'a well behind the origin').toBe(false);
});

test('all built-in labware is valid', () => {
  // The paths differ in their folder, `/2/` or `/3/`, so no entry overwrites another. Spreading
  // reads every definition, which expands all these recipes.
  const invalid = Object.entries({ ...schema2DefinitionsByPath, ...schema3DefinitionsByPath })
    .filter(([, definition]) => !(definition.schemaVersion === 2 ? isSchema2 : isSchema3)(definition))
    .map(([path]) => path);
  // Comparing paths rather than a boolean makes a failure name the invalid labware.
  expect(invalid).toEqual([]);
});
