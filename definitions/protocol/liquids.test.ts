/*
 * Checks how load commands become liquids, volumes and colours per well. The first two tests share
 * one set of commands in which two liquids meet in a plate well and in a tube. The volumes
 * computed from commands then feed the lookups by labware and the well colours, while the grouping
 * of equal volumes is tested on plain data.
 */
import { expect, test } from 'vitest';
import { finishedCommand } from './fixtures/build.ts';
import { newerRobotAnalysis } from './fixtures/newer-robot.ts';
import { LIQUID_DISPLAY_PALETTE, MIXED_LIQUIDS_DISPLAY_COLOR } from './liquid-colors.ts';
import {
  getLabwareLiquidVolumesByLiquid,
  getLabwareWellColors,
  getLiquidsByIdForLabware,
  getLiquidsWithMixedGroups,
  groupWellsByEqualVolume,
} from './liquids.ts';
import type { VolumeByWell } from './types.ts';

const load = (liquidId: string, labwareId: string, volumeByWell: VolumeByWell) =>
  finishedCommand('loadLiquid', { liquidId, labwareId, volumeByWell });

const water = { id: 'b', displayName: 'Water', description: '' };
const dye = { id: 'a', displayName: '', description: '', displayColor: '#ff0000' };
const unused = { id: 'c', displayName: 'Unused', description: '' };
/**
 * Order matters: the second water load sets B1 to 30 instead of adding to the 20, and the dye then
 * makes it a mixture of 31. The load of 0 µL leaves no entry in the volumes.
 */
const commands = [
  load('b', 'plate', { A1: 10, B1: 20 }),
  load('b', 'plate', { B1: 30, C1: 5 }),
  load('a', 'plate', { B1: 1 }),
  load('b', 'tubes', { A1: 100 }),
  load('a', 'tubes', { A1: 7 }),
  load('EMPTY', 'tubes', { B1: 0 }),
];

// Water keeps the second palette colour, that of its place in the given list, although the unused
// liquid before it is left out. The mixture's id has its parts sorted, so loading b before a still
// gives "mixed-a-b", once for both labwares.
test('liquids that share a well appear once as a mixture, in any labware', () => {
  expect(getLiquidsWithMixedGroups([unused, water, dye], commands)).toEqual([
    { ...water, displayColor: LIQUID_DISPLAY_PALETTE[1] },
    dye,
    {
      id: 'mixed-a-b',
      displayName: null,
      description: 'a, Water',
      displayColor: MIXED_LIQUIDS_DISPLAY_COLOR,
      totalLiquids: 2,
    },
  ]);
});

test('volumes by liquid: later loads replace earlier ones, mixed wells add up under the mixture', () => {
  const volumes = getLabwareLiquidVolumesByLiquid(commands);
  expect(volumes).toEqual({
    b: [{ labwareId: 'plate', volumeByWell: { A1: 10, C1: 5 } }],
    'mixed-a-b': [
      { labwareId: 'plate', volumeByWell: { B1: 31 } },
      { labwareId: 'tubes', volumeByWell: { A1: 107 } },
    ],
  });
  expect(getLiquidsByIdForLabware('tubes', volumes)).toEqual({
    'mixed-a-b': [{ labwareId: 'tubes', volumeByWell: { A1: 107 } }],
  });
});

test('every filled well has the colour of what is in it', () => {
  const { liquids, commands: all } = newerRobotAnalysis;
  expect(getLabwareWellColors('tubes', liquids, getLabwareLiquidVolumesByLiquid(all), all)).toEqual({
    A1: LIQUID_DISPLAY_PALETTE[0],
    A2: MIXED_LIQUIDS_DISPLAY_COLOR,
  });
});

// The volume of an entry is that of each well, so three wells of 50 stay 50 and don't become 150.
test.each([
  ['an even column is one entry', { A1: 50, B1: 50, C1: 50 }, [{ wellName: 'A1: C1', volume: 50 }]],
  [
    'a gap splits it',
    { A1: 50, C1: 50 },
    [
      { wellName: 'A1', volume: 50 },
      { wellName: 'C1', volume: 50 },
    ],
  ],
  ['a column of one well is that well', { A2: 5 }, [{ wellName: 'A2', volume: 5 }]],
])('wells by equal volume: %s', (_, volumeByWell, entries) => {
  // The columns define which wells are neighbours: B1 stands between A1 and C1, so its absence
  // ends the run.
  expect(groupWellsByEqualVolume(volumeByWell as VolumeByWell, [['A1', 'B1', 'C1'], ['A2']])).toEqual(
    entries,
  );
});
