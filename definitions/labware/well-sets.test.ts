/*
 * Checks which wells a pipette with several tips reaches, on plates that are computed from rows,
 * columns and pitch. The first test asks `getWellNamePerMultiTip` directly; the others go through
 * `makeWellSetHelpers`, which adds nozzle layouts and a memory of known well sets. The plates are
 * built once and shared by the tests, so a test that needs a changed one makes a copy.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { buildRegularLabwareDefinition, type RegularLabware } from './builder.ts';
import { getWellNamePerMultiTip } from './multi-tip-wells.ts';
import type { LabwareQuirk } from './types.ts';
import { makeWellSetHelpers, type PipetteNozzleDetails } from './well-sets.ts';

/**
 * Centres the grid on the footprint: 12 columns at a pitch of 9 span 99 mm, so the first stands at
 * (127.76 - 99) / 2 = 14.38. `size` is the well's [x, y].
 */
function buildPlate(
  rows: number,
  columns: number,
  pitch: number,
  size: [number, number],
  quirks: LabwareQuirk[] = [],
) {
  const labware: RegularLabware = {
    metadata: { displayName: 'Plate', displayCategory: 'wellPlate', displayVolumeUnits: 'µL' },
    parameters: { format: 'irregular', quirks, isTiprack: false, isMagneticModuleCompatible: false },
    dimensions: { xDimension: 127.76, yDimension: 85.48, zDimension: 20 },
    offset: { x: (127.76 - (columns - 1) * pitch) / 2, y: (85.48 - (rows - 1) * pitch) / 2, z: 20 },
    grid: { row: rows, column: columns },
    spacing: { row: pitch, column: pitch },
    well: {
      shape: 'rectangular',
      xDimension: size[0],
      yDimension: size[1],
      depth: 10,
      totalLiquidVolume: 100,
    },
  };
  return buildRegularLabwareDefinition(labware);
}

/**
 * Tips stand 9 mm apart, so they meet neighbouring wells at this pitch and every second well at
 * 4.5.
 */
const plateOf96 = buildPlate(8, 12, 9, [7, 7]);
const plateOf384 = buildPlate(16, 24, 4.5, [3.6, 3.6]);
const reservoir = buildPlate(1, 12, 9, [8, 71], ['centerMultichannelOnWells']);
const columnA = ['A1', 'B1', 'C1', 'D1', 'E1', 'F1', 'G1', 'H1'];

// Without this the spies would keep counting from case to case, and the exact call counts below
// would fail.
afterEach(() => {
  vi.restoreAllMocks();
});

test('finds the well under each tip', () => {
  const on = getWellNamePerMultiTip;
  expect(on(plateOf96, 'A1', 8)).toEqual(columnA);
  expect(on(plateOf96, 'B1', 8), 'the last tip misses the plate').toBeNull();
  const plateOf48 = buildPlate(6, 8, 13.08, [11.6, 11.6]);
  // The sixth tip is 45 mm from A1. D1 ends at 39.24 + 5.8 = 45.04 and E1 begins at 52.32 - 5.8 =
  // 46.52, so this null hangs on 0.04 mm.
  expect(on(plateOf48, 'A1', 8), 'the sixth tip is over a wall').toBeNull();
  // Eight tips span 63 mm and fit the 71 mm well only when centred on it; starting from its
  // centre, the fifth would be 36 mm away, past the edge at 35.5.
  expect(on(reservoir, 'A1', 8)).toEqual(Array(8).fill('A1'));
  expect(on(plateOf384, 'B2', 8)).toEqual(['B2', 'D2', 'F2', 'H2', 'J2', 'L2', 'N2', 'P2']);
  expect(on(plateOf384, 'B2', 12)?.slice(0, 2)).toEqual(['B2', 'B4']);
  expect(on(plateOf384, 'A1', 3)).toEqual(['A1', 'C1', 'E1']);
  // Two channels run on into the next column, where eight would give null.
  expect(on(plateOf96, 'H1', 2)).toEqual(['H1', 'A2']);

  const quarter = on(plateOf384, 'B2', 96);
  expect([quarter?.length, quarter?.[0], quarter?.at(-1)]).toEqual([96, 'B2', 'P24']);

  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(on(plateOf96, 'J1', 8)).toBeNull();
  expect(warn).toHaveBeenCalledWith(
    'well "J1" does not exist in labware custom_beta/generic_96_wellplate_100ul, cannot getWellNamePerMultiTip',
  );
});

// With fewer than 8 active nozzles the set is cut to end at the given well: H1 with 3 takes places
// 5 to 7 of the column, while B1 with 3 has only A1 before it and gets two wells.
test.each<[string, number, PipetteNozzleDetails | undefined, string[] | null]>([
  ['C1', 8, undefined, columnA],
  ['H1', 8, { nozzleConfig: 'column', activeNozzleCount: 3 }, ['F1', 'G1', 'H1']],
  ['B1', 8, { nozzleConfig: 'full', activeNozzleCount: 3 }, ['A1', 'B1']],
  ['B1', 8, { nozzleConfig: 'single', activeNozzleCount: 1 }, ['B1']],
  ['B1', 8, { nozzleConfig: 'row', activeNozzleCount: 8 }, null],
  ['C1', 96, { nozzleConfig: 'column', activeNozzleCount: 8 }, columnA],
  ['H11', 4, undefined, ['H11', 'A12', 'B12', 'C12']],
])('at %s with %s channels and %o', (wellName, channels, pipetteNozzleDetails, expected) => {
  const error = vi.spyOn(console, 'error').mockImplementation(() => {});
  const { getWellSetForMultichannel } = makeWellSetHelpers();
  const wells = getWellSetForMultichannel({
    labwareDef: plateOf96,
    wellName,
    channels,
    pipetteNozzleDetails,
  });
  expect(wells).toEqual(expected);
  // Of these cases only the row layout on 8 channels is unhandled, and it is logged as well as
  // answered with null.
  expect(error).toHaveBeenCalledTimes(expected === null ? 1 : 0);
});

test('forgets the well sets of a definition that was edited', () => {
  const { getAllWellSetsForLabware } = makeWellSetHelpers();
  expect(getAllWellSetsForLabware(plateOf96)).toHaveLength(12);
  // The copy differs in its wells and its identity, and identity is what the helpers compare; by
  // URI alone they would return the 12 remembered sets.
  const { A1, ...wells } = plateOf96.wells;
  expect(getAllWellSetsForLabware({ ...plateOf96, wells })).toHaveLength(11);
});

test('tells which labware a multi-channel pipette fits', () => {
  const { canPipetteUseLabware } = makeWellSetHelpers();
  // The third tip is 18 mm from the first well's centre, past its edge at 17.5 and short of the
  // next well at 21.5.
  const plateOf6 = buildPlate(2, 3, 39, [35, 35]);
  const fits = [plateOf96, plateOf384, reservoir, plateOf6, null].map(definition => [
    canPipetteUseLabware({ channels: 8 }, 'ALL', definition),
    canPipetteUseLabware({ channels: 96 }, 'ROW', definition),
  ]);
  expect(fits).toEqual([
    [true, true],
    [true, true],
    [true, true],
    [false, false],
    [false, false],
  ]);
  // A single nozzle is accepted before the definition is looked at.
  expect(canPipetteUseLabware({ channels: 8 }, 'SINGLE', plateOf6)).toBe(true);
});
