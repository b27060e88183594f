/*
 * Checks the measuring of labware and the placing of stacks on the older deck. The samples are
 * variations of the fixed trash definition with small, distinct offsets, so that an expected
 * coordinate shows which of them were added.
 */
import { expect, test, vi } from 'vitest';
import { qm2StandardDeck } from '#definitions/deck/qm2-standard.ts';
import { FIXED_TRASH_LABWARE_DEFINITION } from '#definitions/labware/registry.ts';
import type {
  LabwareDefinition,
  LabwareDefinition2,
  LabwareDefinition3,
} from '#definitions/labware/types.ts';
import type { ModuleDefinition } from '#definitions/modules/types.ts';
import { getLabwareBoundingBox, getLabwareDimensions } from './labware-size.ts';
import { computeLabwarePosition } from './labware-stacks.ts';

/**
 * Takes out the two schema 2 members, so that plate3 has its size from extents and its place from
 * the footprint alone.
 */
const { dimensions, cornerOffsetFromSlot, ...shared } = FIXED_TRASH_LABWARE_DEFINITION;

const adapter: LabwareDefinition2 = {
  ...FIXED_TRASH_LABWARE_DEFINITION,
  parameters: { ...shared.parameters, loadName: 'adapter' },
  dimensions: { xDimension: 111, yDimension: 75, zDimension: 12 },
  cornerOffsetFromSlot: { x: 8.5, y: 5.5, z: 0 },
};
/**
 * On the adapter z is 12 - 3 = 9; neither the -1 here nor the x overlap of 0.3 shows in the
 * expected position.
 */
const plate: LabwareDefinition2 = {
  ...FIXED_TRASH_LABWARE_DEFINITION,
  cornerOffsetFromSlot: { x: 0, y: 0, z: -1 },
  stackingOffsetWithLabware: { adapter: { x: 0.3, y: 0, z: 3 } },
  stackingOffsetWithModule: { temperatureModuleV2: { x: 0, y: 0, z: 2 } },
};
/**
 * The footprint offset is the negated corner (0, 85.5, -0.5), so in slot 5 y becomes 90.5 + 85.5 =
 * 176. On the adapter x adds up as 132.5 + 8.5 + 0.5 = 141.5.
 */
const plate3: LabwareDefinition3 = {
  ...shared,
  schemaVersion: 3,
  extents: { total: { backLeftBottom: { x: -1, y: 86, z: 0 }, frontRightTop: { x: 128, y: -1, z: 15 } } },
  features: {
    slotFootprintAsChild: { z: 0.5, backLeft: { x: 0, y: 0 }, frontRight: { x: 127.76, y: -85.5 } },
  },
  stackingOffsetWithLabware: { adapter: { x: 0.5, y: 0, z: 3 } },
};
/**
 * Holds just what the offset functions read, hence the cast. In slot 3 the matrix mirrors x and
 * lifts by 10: (-1.5, -0.5, 80) becomes (1.5, -0.5, 90), and with the plate's 2 and the cutout at
 * 265 the result is (266.5, -0.5, 92).
 */
const moduleDefinition = {
  model: 'temperatureModuleV2',
  labwareOffset: { x: -1.5, y: -0.5, z: 80 },
  slotTransforms: {
    qm2_standard: {
      '3': {
        labwareOffset: [
          [-1, 0, 0, 0],
          [0, 1, 0, 0],
          [0, 0, 1, 10],
          [0, 0, 0, 1],
        ],
      },
    },
  },
} as unknown as ModuleDefinition;

/**
 * Shared by the whole file and not reset here, so a warning from an earlier case could also count
 * in the last test.
 */
const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});

test('measures labware of both formats', () => {
  expect(getLabwareDimensions(plate3)).toEqual({ xDimension: 129, yDimension: 87, zDimension: 15 });
  expect(getLabwareBoundingBox(plate3)).toMatchObject({ minX: -1, minY: -1, maxX: 128, maxY: 86 });
  expect(getLabwareBoundingBox(adapter)).toMatchObject({ minX: 0, minY: 0, maxX: 111, maxY: 75 });
});

test.each<[string, LabwareDefinition[], string, ModuleDefinition | null, number[]]>([
  ['on the slot by its own corner', [adapter], '5', null, [141, 96, 0]],
  ['at the slot corner on an adapter, sunk into it', [plate, adapter], '5', null, [132.5, 90.5, 9]],
  ['of schema 3 by its footprint', [plate3], '5', null, [132.5, 176, -0.5]],
  ['of schema 3 on an adapter by all offsets', [plate3, adapter], '5', null, [141.5, 96, 9]],
  ['on a module', [plate], '1', moduleDefinition, [-1.5, -0.5, 82]],
  ['on a module that stands turned round', [plate], '3', moduleDefinition, [266.5, -0.5, 92]],
])('places labware %s', (_, labwareDefinitionsTopToBottom, slotId, module, [x, y, z]) => {
  const stack = {
    deckDefinition: qm2StandardDeck,
    slotId,
    moduleDefinition: module,
    labwareDefinitionsTopToBottom,
  };
  expect(computeLabwarePosition(stack)).toEqual({ x, y, z });
});

test('reports a slot that the deck lacks', () => {
  const stack = { deckDefinition: qm2StandardDeck, slotId: 'X9', labwareDefinitionsTopToBottom: [plate] };
  expect(computeLabwarePosition(stack)).toBeNull();
  expect(warn).toHaveBeenCalledOnce();
});
