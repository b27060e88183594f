/*
 * Checks which actions the touchscreen offers for an instrument, depending on its kind and
 * calibration. The first table renders the detail page by route against a fake robot; the second
 * renders a protocol's mount item with the instrument passed in as a prop. Both compare the full
 * list of buttons, so an extra button fails a case as much as a missing one.
 */
import { screen } from '@testing-library/react';
import { Route, Routes } from 'react-router';
import { expect, test } from 'vitest';
import type { GripperData, PipetteData } from '#contract/robot-api/hardware.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { InstrumentDetail } from './InstrumentDetail.tsx';
import { ProtocolInstrumentMountItem } from './ProtocolInstrumentMountItem.tsx';

/**
 * The last_modified time is what makes an instrument count as calibrated; the offset's values play
 * no part in that.
 */
const CALIBRATED = {
  calibratedOffset: { offset: { x: 0, y: 0, z: 0 }, source: 'user', last_modified: '2026-01-31T08:00:00Z' },
};
const VOLUMES = { channels: 1, min_volume: 5, max_volume: 1000 };
/**
 * Uncalibrated as it stands, since its data has no calibratedOffset; the same goes for the gripper
 * below. Cases spread CALIBRATED in where they need it.
 */
const PIPETTE: PipetteData = {
  ok: true,
  mount: 'left',
  instrumentType: 'pipette',
  instrumentModel: 'p1000_single_v3.6',
  instrumentName: 'p1000_single_zevo',
  serialNumber: 'P1',
  data: VOLUMES,
};
const GRIPPER: GripperData = {
  ok: true,
  mount: 'extension',
  instrumentType: 'gripper',
  instrumentModel: 'gripperV1.3',
  serialNumber: 'G1',
  data: {},
};

/**
 * Names the buttons in document order, by aria-label where there is one and otherwise by their
 * text.
 */
const getButtons = () =>
  screen.getAllByRole('button').map(button => button.getAttribute('aria-label') ?? button.textContent);

// The first name in each list is the back button, which carries the instrument's name. A
// calibrated pipette loses its "Calibrate" button because the menu offers it, whereas a gripper
// keeps one that reads "Recalibrate".
test.each([
  [PIPETTE, ['Zevo 1-Channel 1000 µL', 'overflow menu button', 'Detach', 'Calibrate']],
  [
    { ...PIPETTE, data: { ...VOLUMES, ...CALIBRATED } },
    ['Zevo 1-Channel 1000 µL', 'overflow menu button', 'Detach'],
  ],
  [GRIPPER, ['Zevo Gripper', 'Detach', 'Calibrate']],
  [{ ...GRIPPER, data: CALIBRATED }, ['Zevo Gripper', 'Detach', 'Recalibrate']],
])('what can be done with an attached instrument, case %#', async (instrument, buttons) => {
  const robot = createFakeRobot({ 'GET /instruments': { data: [instrument] } });
  renderWithRobot(
    <Routes>
      <Route path="/instruments/:mount" element={<InstrumentDetail />} />
    </Routes>,
    { robot, path: `/instruments/${instrument.mount}` },
  );
  // The serial number appears once the query has answered, so the buttons are complete when they
  // are read.
  await screen.findByText(instrument.serialNumber);
  expect(getButtons()).toEqual(buttons);
});

// No waiting is needed, as nothing here is fetched before the first render. The "p200_96" case
// sits on "left" but expects the label for both mounts.
test.each([
  ['left', 'p200_96', null, 'Left + Right Mount', 'Attach'],
  ['left', 'p1000_single_zevo', PIPETTE, 'Left Mount', 'Calibrate'],
  ['extension', 'gripperV1', { ...GRIPPER, data: CALIBRATED }, 'Extension Mount', 'Recalibrate'],
] as const)('a protocol needs on mount %s: %s', (mount, speccedName, attachedInstrument, label, action) => {
  renderWithRobot(<ProtocolInstrumentMountItem {...{ mount, speccedName, attachedInstrument }} />);
  expect(screen.getByText(label)).toBeTruthy();
  expect(getButtons()).toEqual([action]);
});
