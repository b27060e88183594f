/*
 * Checks how touched wells turn into primary wells and how these expand again to all wells
 * reached, on two sample plates. The table sends each pipette through toPrimaryWells,
 * expandPrimaryWells and toPrimaryWells once more; the last test covers the mode that allows a
 * single place.
 */
import { expect, test } from 'vitest';
import { getSampleLabware } from '../labware/sample-labware.ts';
import { expandPrimaryWells, type Pipette, toPrimaryWells, wellsToSelection } from './well-sets.ts';

const PLATE = getSampleLabware('biorad_96_wellplate_200ul_pcr');
const PLATE_384 = getSampleLabware('biorad_384_wellplate_50ul');

const partialColumn: Pipette = {
  channels: 8,
  pipetteNozzleDetails: { nozzleConfig: 'column', activeNozzleCount: 3 },
};

// After the pipette come the touched wells, the primary wells and how many wells are reached. With
// eight channels C3 and D3 both give A3 and merge into one key, H4 gives A4, and two sets of 8
// make 16.
test.each<[string, typeof PLATE, Pipette, string[], string[], number]>([
  ['one channel', PLATE, { channels: 1 }, ['B2', 'C2'], ['B2', 'C2'], 2],
  ['eight channels', PLATE, { channels: 8 }, ['C3', 'D3', 'H4'], ['A3', 'A4'], 16],
  ['eight channels, small wells', PLATE_384, { channels: 8 }, ['C3', 'D3'], ['A3', 'B3'], 16],
  ['three nozzles of eight', PLATE, partialColumn, ['F2'], ['F2'], 3],
  ['96 channels', PLATE, { channels: 96 }, ['G7', 'H7'], ['A1'], 96],
  ['96 channels, small wells', PLATE_384, { channels: 96 }, ['D4'], ['B2'], 96],
  [
    'the row of a 96-channel pipette',
    PLATE,
    { channels: 96, pipetteNozzleDetails: { nozzleConfig: 'row', activeNozzleCount: 12 } },
    ['C5'],
    ['C1'],
    12,
  ],
])('%s', (_, definition, pipette, touched, primary, reached) => {
  const wells = toPrimaryWells(definition, wellsToSelection(touched), pipette, true);
  expect(Object.keys(wells)).toEqual(primary);
  expect(Object.keys(expandPrimaryWells(definition, wells, pipette))).toHaveLength(reached);
  // What was picked stays where it is when it is mapped again.
  expect(toPrimaryWells(definition, wells, pipette, true)).toEqual(wells);
});

test('one place at a time', () => {
  const touched = wellsToSelection(['C3', 'C4']);
  // Single wells keep the first touch, well sets the last: C4 wins below and gives A4.
  expect(toPrimaryWells(PLATE, touched, { channels: 1 }, false)).toEqual({ C3: null });
  expect(toPrimaryWells(PLATE, touched, { channels: 8 }, false)).toEqual({ A4: null });
});
