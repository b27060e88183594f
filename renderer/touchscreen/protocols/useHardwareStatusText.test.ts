/*
 * Checks which message wins when several things are missing, with an empty list of conflicted
 * slots throughout.
 */
import { renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { MissingHardware } from '#renderer/run-setup/readiness/required-hardware.ts';
import { useHardwareStatusText } from './useHardwareStatusText.ts';

type Missing = MissingHardware['missingProtocolHardware'][number];

const GRIPPER: Missing = { hardwareType: 'gripper', connected: false };
const PIPETTE: Missing = {
  hardwareType: 'pipette',
  pipetteName: 'p50_single_zevo',
  mount: 'left',
  connected: false,
};
const TAKEN_SLOT: Missing = {
  hardwareType: 'fixture',
  cutoutFixtureId: 'singleCenterSlot',
  location: { cutout: 'cutoutC2' },
  hasSlotConflict: true,
};

// A missing gripper alone still counts as ready and adds nothing to the pipette's count of 1. A
// fixture's slot conflict outranks the missing pipette beside it.
test.each<[string, Missing[]]>([
  ['Ready to run', [GRIPPER]],
  ['Missing 1 pipette', [GRIPPER, PIPETTE]],
  ['Location conflicts', [PIPETTE, TAKEN_SLOT]],
])('%s', (text, missing) => {
  expect(renderHook(() => useHardwareStatusText(missing, [])).result.current).toBe(text);
});
