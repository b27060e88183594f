/*
 * Plays the pipette wizard through twice against a fake robot whose changing answers read local
 * variables. A test alters such a variable between two clicks, and the next request sees the new
 * state. The first test calibrates an attached pipette and compares the exact commands sent. The
 * second replaces a pipette for a protocol while requests, detection and a firmware update fail in
 * turn. Both wait for the next button or text before going on, so the clicks have to follow the
 * order of the wizard's steps.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { RequestDescription } from '#core/api/host.ts';
import { noAnswerError } from '#core/api/request-error.ts';
import { SINGLE_AND_8_CHANNEL_MOUNT } from '#definitions/constants.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { PipetteWizardFlows } from './PipetteWizardFlows.tsx';

const PIPETTE = {
  ok: true,
  instrumentType: 'pipette',
  instrumentName: 'p1000_single_zevo',
  instrumentModel: 'p1000_single_v3.4',
  serialNumber: 'P1',
  mount: 'left',
  subsystem: 'pipette_left',
  data: { channels: 1, min_volume: 5, max_volume: 1000, calibratedOffset: null },
};

// The second test installs fake timers. Restoring the real ones here also works when an assertion
// stops that test halfway.
afterEach(() => void vi.useRealTimers());

async function press(name: string): Promise<void> {
  const button = await screen.findByRole('button', { name });
  // A button can be on screen before the wizard is ready to go on. A click on a disabled button
  // does nothing, so without this wait the test would stall at the next step.
  await waitFor(() => expect(button).toHaveProperty('disabled', false));
  fireEvent.click(button);
}

test('calibrates in the chosen slot, once the robot answers and the probe is on', async () => {
  let current: string | null = null;
  let hasProbe = false;
  let isSilent = true;
  const commands: string[] = [];
  const robot = createFakeRobot({
    'GET /instruments': { data: [PIPETTE] },
    'GET /deck_configuration': { data: { cutoutFixtures: [] } },
    'GET /maintenance_runs/current_run': () => ({ data: { id: current, status: 'idle' } }),
    'POST /maintenance_runs': () => {
      current = 'own';
      return { data: { id: 'own', status: 'idle' } };
    },
    'POST /maintenance_runs/own/commands': ({ data }: RequestDescription) => {
      // Thrown before the command is recorded, so the unanswered attempt leaves no entry in the
      // list compared below.
      if (isSilent) throw noAnswerError();
      const command = (data as { data: { commandType: string; params: { slot?: string } } }).data;
      const { commandType, params } = command;
      // A command without a slot gives just its type, such as 'home'. The calibration gives
      // 'calibration/calibratePipette C2'.
      commands.push([commandType, params.slot].filter(Boolean).join(' '));
      // A missing probe is not a failed request: the robot answers, and it is the command inside
      // the answer that has failed.
      return commandType === 'verifyTipPresence' && !hasProbe
        ? { data: { ...command, status: 'failed', error: { errorCode: '3005', detail: 'no probe' } } }
        : { data: { ...command, status: 'succeeded' } };
    },
    'DELETE /maintenance_runs/own': () => {
      current = null;
      return {};
    },
  });
  const closeFlow = vi.fn();
  renderWithRobot(
    <PipetteWizardFlows
      flowType="CALIBRATE"
      mount="left"
      selectedPipette={SINGLE_AND_8_CHANNEL_MOUNT}
      closeFlow={closeFlow}
    />,
    { robot },
  );

  await press('Move gantry to front');
  await screen.findByText('Connection lost');
  isSilent = false;
  await press('Try again');
  await press('Move gantry to front');
  await press('Continue');
  fireEvent.click(await screen.findByLabelText('C2'));
  await press('Begin calibration');
  await screen.findByText('Unable to detect calibration probe');
  // splice(0) empties the list while returning it, so the next comparison sees just what is sent
  // from here on. The failed probe check is the last entry because the commands behind it must not
  // be sent.
  expect(commands.splice(0)).toEqual([
    'loadPipette',
    'home',
    'calibration/moveToMaintenancePosition',
    'verifyTipPresence',
  ]);

  hasProbe = true;
  // Trying again repeats the calibration with slot C2 still chosen and without loading the pipette
  // a second time.
  await press('Try again');
  await press('Complete calibration');
  expect(commands.splice(0)).toEqual([
    'verifyTipPresence',
    'home',
    'home',
    'calibration/calibratePipette C2',
    'calibration/moveToMaintenancePosition',
  ]);
  fireEvent.click((await screen.findAllByRole('button', { name: 'Exit' })).at(-1)!);
  await waitFor(() => expect(closeFlow).toHaveBeenCalledOnce());
  expect(current).toBeNull();
});

test('a pipette that replaces another one gets its firmware, however late it comes and often that fails', async () => {
  // The fake clock also moves along with real time, so the polling of the find queries goes on
  // between the explicit advances.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const outdated = { ok: false, instrumentType: 'pipette', subsystem: 'pipette_left' };
  // The protocol needs a p1000 where this p50 sits, so the wizard starts by detaching.
  let attached: object[] = [{ ...PIPETTE, instrumentName: 'p50_single_zevo', serialNumber: 'OLD' }];
  // One entry for each update. With two entries left the first update is called 'update2' and
  // fails with the text. Its answer removes the entry, so the second is called 'update1' and ends
  // with null, which means success.
  const updateErrors = ['The connection broke off.', null];
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /instruments': () => ({ data: attached }),
    'GET /deck_configuration': { data: { cutoutFixtures: [] } },
    'GET /maintenance_runs/current_run': { data: { id: 'own', status: 'idle' } },
    'POST /maintenance_runs': { data: { id: 'own', status: 'idle' } },
    'POST /maintenance_runs/own/commands': { data: { status: 'succeeded' } },
    'POST /subsystems/updates/pipette_left': () => ({ data: { id: `update${updateErrors.length}` } }),
  });
  for (const id of ['update2', 'update1'] as const) {
    robot.answers[`GET /subsystems/updates/all/${id}`] = () => {
      const updateError = updateErrors.shift();
      // The pipette gets its name and serial number in the robot's answer once an update has gone
      // well.
      if (updateError === null) attached = [PIPETTE];
      return { data: { id, updateStatus: 'done', updateError } };
    };
  }
  renderWithRobot(
    <PipetteWizardFlows
      flowType="ATTACH"
      mount="left"
      selectedPipette={SINGLE_AND_8_CHANNEL_MOUNT}
      pipetteInfo={[{ mount: 'left', pipetteName: PIPETTE.instrumentName }]}
      closeFlow={() => {}}
    />,
    { robot },
  );
  const wait = async () => {
    // Four rounds of 2 seconds, 8 in all. Each has its own act, so React renders what one round
    // brought before the next begins.
    for (let seconds = 0; seconds < 8; seconds += 2) await act(() => vi.advanceTimersByTimeAsync(2000));
  };

  await press('Move gantry to front');
  // The next one is on at once.
  await screen.findByText(/^Loosen/);
  const answer = robot.answers['GET /instruments'];
  robot.answers['GET /instruments'] = () => {
    throw noAnswerError();
  };
  await press('Continue');
  // Whether it is still attached nobody knows.
  await screen.findByText('Connection lost');
  robot.answers['GET /instruments'] = answer;
  await press('Try again');
  // The mount now reports serial number P1 in place of OLD without having been seen empty, and the
  // wizard still has to go on to attaching.
  attached = [PIPETTE];
  await press('Continue');
  await press('Attach pipette');
  attached = [];
  await press('Continue');
  await wait();
  await screen.findByText('Unable to detect pipette');
  attached = [outdated];
  await press('Try again');
  await wait();
  await screen.findByText('The connection broke off.');
  await press('Try again');
  await wait();
  await screen.findByRole('button', { name: 'Calibrate pipette' });
});
