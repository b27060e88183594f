/*
 * Checks which steps a protocol leads to, which of two pipettes measures and when a protocol is
 * refused. `listSteps` builds an analysis from finished commands and writes each step as one line
 * of text, so that an expected way through the check can be read as a list. The small helpers
 * above it keep the commands short.
 */
import { expect, test } from 'vitest';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
} from '#definitions/protocol/fixtures/build.ts';
import type { LabwareLocation, RunTimeCommand } from '#definitions/protocol/types.ts';
import { getLegacyLPCSteps } from './legacy-lpc-steps.ts';

const rack = builtInLabware('quillmark_96_filtertiprack_200ul');
const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
const adapter = builtInLabware('quillmark_96_flat_bottom_adapter');

/**
 * The mount doubles as the pipette's id, so "with left" in an expected line names both.
 */
const pipette = (mount: 'left' | 'right', pipetteName: string) =>
  finishedCommand('loadPipette', { mount, pipetteName }, { pipetteId: mount });
const load = (id: string, definition: typeof rack, location: LabwareLocation) =>
  loadLabware(id, definition, location, []);
const pickUp = (pipetteId: string, labwareId: string) =>
  finishedCommand('pickUpTip', { pipetteId, labwareId, wellName: 'A1' });
const on = (slotName: string) => ({ slotName });

/**
 * Steps without labware, the first and the last, show only their section.
 */
function listSteps(...commands: RunTimeCommand[]): string[] {
  const analysis = buildAnalysis({ robotType: 'VA-2 Standard', commands });
  return getLegacyLPCSteps(analysis).map(step =>
    'labwareId' in step
      ? `${step.section} ${step.labwareId} in ${step.location.slotName} with ${step.pipetteId}`
      : step.section,
  );
}

test('each place is checked once, tip racks first, the last of which gives the tip for the rest', () => {
  const steps = listSteps(
    pipette('left', 'p300_multi_gen2'),
    pipette('right', 'p300_single_gen2'),
    load('shared', rack, on('1')),
    load('multi', rack, on('2')),
    load('single', rack, on('3')),
    finishedCommand(
      'loadModule',
      { model: 'heaterShakerModuleV1', location: on('4') },
      { moduleId: 'shaker' },
    ),
    load('adapter', adapter, { moduleId: 'shaker' }),
    load('plate', plate, { labwareId: 'adapter' }),
    load('other', plate, on('5')),
    load('twin', plate, on('5')),
    pickUp('right', 'shared'),
    pickUp('left', 'shared'),
    pickUp('left', 'multi'),
    pickUp('right', 'single'),
  );
  // The single-channel pipette on the right is the primary one, so it takes "shared", and the left
  // one keeps only "multi", which comes first. "single" is the last rack and gives the tip. The
  // plate counts as standing in slot 4, where its module is, its adapter gets no step, and "twin"
  // falls away as the same kind in the same slot as "other".
  expect(steps).toEqual([
    'BEFORE_BEGINNING',
    'CHECK_TIP_RACKS multi in 2 with left',
    'CHECK_TIP_RACKS shared in 1 with right',
    'PICK_UP_TIP single in 3 with right',
    'CHECK_LABWARE plate in 4 with right',
    'CHECK_LABWARE other in 5 with right',
    'RETURN_TIP single in 3 with right',
    'RESULTS_SUMMARY',
  ]);
});

// The rows differ in volume, in generation and in nothing; at a full tie the left one measures.
test.each([
  ['p20_single_gen2', 'p300_single_gen2', 'left'],
  ['p300_single', 'p300_single_gen2', 'right'],
  ['p300_single_gen2', 'p300_single_gen2', 'left'],
])('of %s and %s the %s one measures', (left, right, expected) => {
  const steps = listSteps(
    pipette('left', left),
    pipette('right', right),
    load('rack', rack, on('1')),
    pickUp('left', 'rack'),
    pickUp('right', 'rack'),
  );
  expect(steps).toContain(`PICK_UP_TIP rack in 1 with ${expected}`);
});

// `toThrow` looks for the reason as a part of the message. In the last row a tip is picked up, but
// the rack has no place on the deck that could be measured.
test.each([
  ['no pipettes', []],
  ['do not pick up a tip', [pipette('left', 'p300_single_gen2')]],
  [
    'do not stand on the deck',
    [pipette('left', 'p300_single_gen2'), load('rack', rack, 'offDeck'), pickUp('left', 'rack')],
  ],
])('a protocol that leaves nothing to measure with is refused: %s', (reason, commands) => {
  expect(() => listSteps(...commands)).toThrow(reason);
});
