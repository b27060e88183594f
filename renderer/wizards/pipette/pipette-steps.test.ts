/*
 * Checks the order of the wizard's steps, for a flow the user has chosen and for what a protocol
 * needs. Pipettes are reduced to a name and a channel count, and steps to short strings, so that
 * an expected sequence can be read line by line. The slot step is put in before comparing, so the
 * counts include it.
 */
import { expect, test } from 'vitest';
import type { AttachedPipette } from '#core/robots/useAttachedPipettes.ts';
import { NINETY_SIX_CHANNEL, SINGLE_AND_8_CHANNEL_MOUNT } from '#definitions/constants.ts';
import {
  type AttachedPipettes,
  getPipetteWizardSteps,
  getPipetteWizardStepsForProtocol,
  type PipetteWizardStep,
  withCalibrationSlotStep,
} from './pipette-steps.ts';

/**
 * Builds just the fields the step functions read, hence the casts. A name ending in '_96' gets 96
 * channels and others get 1. A null name stays null, which means an empty mount.
 */
function attached(left: string | null, right: string | null): AttachedPipettes {
  const pipette = (instrumentName: string | null) =>
    instrumentName && {
      instrumentName,
      data: { channels: instrumentName.endsWith('_96') ? 96 : 1 },
    };
  return { left: pipette(left) as AttachedPipette | null, right: pipette(right) as AttachedPipette | null };
}

/**
 * Gives strings such as 'RESULTS left DETACH right', where the last word is nextMount and is left
 * out if there is none. Null passes through unchanged.
 */
const tell = (steps: PipetteWizardStep[] | null) =>
  steps &&
  withCalibrationSlotStep(steps).map(({ section, mount, flowType, nextMount }) =>
    [section, mount, flowType, nextMount].filter(Boolean).join(' '),
  );

test('a calibration chooses its slot with the probe on', () => {
  const steps = getPipetteWizardSteps('CALIBRATE', 'right', SINGLE_AND_8_CHANNEL_MOUNT, false);
  expect(tell(steps)).toEqual([
    'BEFORE_BEGINNING right CALIBRATE',
    'ATTACH_PROBE right CALIBRATE',
    'SELECT_SLOT right CALIBRATE',
    'DETACH_PROBE right CALIBRATE',
    'RESULTS right CALIBRATE',
  ]);
});

test('the 96-channel pipette takes the place of one on the other mount', () => {
  // The wizard is opened for the left mount and the gantry isn't empty, so the steps begin on the
  // right one and return to the left for the carriage.
  const steps = tell(getPipetteWizardSteps('ATTACH', 'left', NINETY_SIX_CHANNEL, false));
  expect(steps?.slice(0, 4)).toEqual([
    'BEFORE_BEGINNING right ATTACH',
    'DETACH_PIPETTE right DETACH',
    'RESULTS right DETACH both',
    'CARRIAGE left ATTACH',
  ]);
});

// Each row holds the test's name, what is attached, the pipette needed on the left, the total
// number of steps and the first of them. Replacing a small pipette, for example, takes 3 steps to
// detach, 6 to attach and calibrate, and 1 for the slot: 10.
test.each<[string, AttachedPipettes, string, number, string[]]>([
  [
    'only calibrates what is already there',
    attached('p50_single_zevo', null),
    'p50_single_zevo',
    5,
    ['BEFORE_BEGINNING left CALIBRATE'],
  ],
  [
    'replaces a small pipette',
    attached('p1000_single_zevo', null),
    'p50_single_zevo',
    10,
    ['BEFORE_BEGINNING left DETACH', 'DETACH_PIPETTE left DETACH', 'RESULTS left DETACH'],
  ],
  [
    'takes the mounting plate off after the 96-channel pipette',
    attached('p200_96', null),
    'p50_single_zevo',
    12,
    [
      'BEFORE_BEGINNING left DETACH',
      'DETACH_PIPETTE left DETACH',
      'MOUNTING_PLATE left DETACH',
      'CARRIAGE left DETACH',
      'RESULTS left DETACH left',
    ],
  ],
  [
    'empties both mounts for the 96-channel pipette',
    attached('p50_single_zevo', 'p50_single_zevo'),
    'p1000_96',
    14,
    [
      'BEFORE_BEGINNING left DETACH',
      'DETACH_PIPETTE left DETACH',
      'RESULTS left DETACH right',
      'DETACH_PIPETTE right DETACH',
      'RESULTS right DETACH both',
      'CARRIAGE left ATTACH',
    ],
  ],
])('a protocol %s', (_name, pipettes, pipetteName, count, beginning) => {
  const steps = tell(getPipetteWizardStepsForProtocol(pipettes, [{ mount: 'left', pipetteName }], 'left'));
  expect(steps).toHaveLength(count);
  expect(steps?.slice(0, beginning.length)).toEqual(beginning);
});
