// @vitest-environment node
import { expect, test } from 'vitest';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { PipetteName } from '#definitions/pipettes/types.ts';
import type { QuickTransferWizardState } from '../types.ts';
import { getQuickTransferLabware } from './labware-choices.ts';
import { checkLiquidClassCompatibility } from './liquid-class-compatibility.ts';
import { getTipFrequencies } from './tip-frequencies.ts';
import { getVolumeRange } from './volume-ranges.ts';
import { quickTransferWizardReducer } from './wizard-reducer.ts';

const definitions = getAllDefinitions();
/**
 * The exclamation mark only satisfies the type checker. A key that isn't in the registry gives
 * undefined, which shows up later inside the tests.
 */
const RACK = definitions['quillmark/quillmark_zevo_96_tiprack_1000ul/1']!;
const PLATE = definitions['quillmark/biorad_96_wellplate_200ul_pcr/5']!;
const PLATE_384 = definitions['quillmark/corning_384_wellplate_112ul_flat/5']!;
const RESERVOIR = definitions['quillmark/nest_12_reservoir_15ml/3']!;

/**
 * A state with every step answered. The tests spread it and override just the choices they are
 * about.
 */
const ALL_CHOSEN: QuickTransferWizardState = {
  pipette: getPipetteSpecsFromModel('p1000_single_zevo'),
  mount: 'left',
  tipRack: RACK,
  source: PLATE,
  sourceWells: ['A1'],
  destination: 'source',
  destinationWells: ['B1', 'C1'],
  transferType: 'distribute',
  volume: 20,
  path: 'multiDispense',
  changeTip: 'once',
  dropTipLocation: 'rack',
  liquidClassName: 'water',
};

test('another volume drops the choices after it, another path none', () => {
  // Splits off the four choices that a new volume must clear, so that the rest is what the reducer
  // should leave.
  const { path, changeTip, dropTipLocation, liquidClassName, ...before } = ALL_CHOSEN;
  expect(quickTransferWizardReducer(ALL_CHOSEN, { type: 'SET_VOLUME', volume: 5 })).toEqual({
    ...before,
    volume: 5,
  });
  expect(quickTransferWizardReducer(ALL_CHOSEN, { type: 'SET_PIPETTE_PATH', path: 'single' })).toEqual({
    ...ALL_CHOSEN,
    path: 'single',
  });
});

// The wells hold 200 µl in the first two rows: one source for two destinations gives 100, three
// sources into one give 200 / 3, rounded down to 66. In the third, 112 µl spread over 384 wells
// comes to less than 1, so the maximum is 0 and lies below the minimum. The 50 µl pipette is its
// own limit.
test.each<[PipetteName, Partial<QuickTransferWizardState>, number]>([
  ['p1000_single_zevo', {}, 100],
  ['p1000_single_zevo', { sourceWells: ['A1', 'B1', 'C1'], destinationWells: ['A1'] }, 66],
  ['p1000_single_zevo', { source: PLATE_384, destinationWells: Object.keys(PLATE_384.wells) }, 0],
  ['p50_single_zevo', { destinationWells: ['A1'] }, 50],
  ['p1000_multi_zevo', { source: RESERVOIR, destination: PLATE }, 200],
])('%s can move as much as fits into tips and wells (%#)', (name, choices, max) => {
  const state = { ...ALL_CHOSEN, pipette: getPipetteSpecsFromModel(name), ...choices };
  expect(getVolumeRange(state)).toEqual({ min: 1, max });
});

// A rack has 96 tips. Eight channels use 8 at a time, so 12 wells take 96 and still fit, while 13
// would take 104. The 96-channel pipette empties a rack with each pick-up, so 2 wells are already
// too many.
test.each<[PipetteName, number, string[]]>([
  ['p1000_single_zevo', 96, ['once', 'always', 'perSource']],
  ['p1000_multi_zevo', 12, ['once', 'always', 'perSource']],
  ['p1000_multi_zevo', 13, ['once']],
  ['p1000_96', 2, ['once']],
])('%s changes tips for %s wells no more often than one rack allows', (name, count, frequencies) => {
  // The 384-well plate merely supplies enough well names for any count in the table.
  const wells = Object.keys(PLATE_384.wells).slice(0, count);
  const state = { pipette: getPipetteSpecsFromModel(name), sourceWells: wells, destinationWells: wells };
  expect(getTipFrequencies({ ...state, transferType: 'transfer', path: 'single' })).toEqual(frequencies);
});

test('pipettes with several channels are offered no tubes', () => {
  const labware = getQuickTransferLabware(8, 'all');
  // The exact counts depend on the registry: adding or removing an offered definition changes 47
  // here, 67 below, or both.
  expect(labware).toHaveLength(47);
  expect(getQuickTransferLabware(8, 'tubeRack')).toEqual([]);
  expect(getQuickTransferLabware(1, 'tubeRack')).not.toEqual([]);
  // Every entry of the longer list is there.
  expect(getQuickTransferLabware(1, 'all')).toHaveLength(67);
});

test.each<[Partial<QuickTransferWizardState>, object]>([
  [{}, { incompatible: false }],
  [{ volume: 0.5 }, { incompatible: true, volumeIncompatible: true }],
  [
    { tipRack: definitions['quillmark/quillmark_96_tiprack_1000ul/1']! },
    { incompatible: true, pipettePathIncompatible: true },
  ],
  [
    { pipette: getPipetteSpecsFromModel('p300_single_gen2') },
    { incompatible: true, pipetteIncompatible: true, pipettePathIncompatible: false },
  ],
])('a liquid class says what it is not made for (%#)', (choices, compatibility) => {
  // Only the fields named in a row are compared, so a result may carry more than these.
  expect(checkLiquidClassCompatibility('water', { ...ALL_CHOSEN, ...choices })).toMatchObject(compatibility);
  // Without a liquid class nothing can clash, even when no other choice has been made.
  expect(checkLiquidClassCompatibility('none', {})).toEqual({ incompatible: false });
});
