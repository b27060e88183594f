/*
 * Checks when a legacy run counts as fully measured with no offset needed. The cases feed measured
 * offsets and one small protocol straight to readLegacyOffsets, without rendering the hook.
 */
import { expect, test } from 'vitest';
import type { LegacyLabwareOffset } from '#contract/robot-api/runs.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import {
  buildAnalysis,
  builtInLabware,
  finishedCommand,
  loadLabware,
} from '#definitions/protocol/fixtures/build.ts';
import { readLegacyOffsets } from './useLegacyRunOffsets.ts';

const rack = builtInLabware('quillmark_96_filtertiprack_200ul');
const plate = builtInLabware('biorad_96_wellplate_200ul_pcr');
/**
 * Two labware in slots 1 and 2. The cases must measure in these same slots, since a measurement
 * counts only if both definition and location agree.
 */
const analysis = buildAnalysis({
  robotType: 'VA-2 Standard',
  commands: [
    finishedCommand('loadPipette', { mount: 'left', pipetteName: 'p300_single_gen2' }, { pipetteId: 'left' }),
    loadLabware('rack', rack, { slotName: '1' }, []),
    loadLabware('plate', plate, { slotName: '2' }, []),
    finishedCommand('pickUpTip', { pipetteId: 'left', labwareId: 'rack', wellName: 'A1' }),
  ],
});

/**
 * Only z varies, so a z of 0 makes a vector that moves nothing. The slot doubles as the id.
 */
const measure = (definition: typeof rack, slotName: string, z: number): LegacyLabwareOffset => ({
  id: slotName,
  createdAt: '2026-01-01T00:00:00Z',
  definitionUri: getLabwareDefURI(definition),
  location: { slotName },
  vector: { x: 0, y: 0, z },
});

// The second case fails because the plate has no measurement; the fourth because z 0.3 leaves one
// offset in force.
test.each([
  ['nothing was measured', [], false],
  ['the check was left halfway', [measure(rack, '1', 0)], false],
  ['everything stands where it should', [measure(rack, '1', 0), measure(plate, '2', 0)], true],
  ['one labware is too high', [measure(rack, '1', 0), measure(plate, '2', 0.3)], false],
])('an older robot needs no offsets once all labware was checked: %s', (_case, offsets, isChecked) => {
  expect(readLegacyOffsets(offsets, analysis).isCheckedWithoutOffsets).toBe(isChecked);
});
