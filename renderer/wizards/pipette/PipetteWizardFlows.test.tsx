import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import type { RequestDescription } from '#core/api/host.ts';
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

test('calibrates in the chosen slot, once the probe is on', async () => {
  let current: string | null = null;
  let hasProbe = false;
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
      const command = (data as { data: { commandType: string; params: { slot?: string } } }).data;
      const { commandType, params } = command;
      commands.push([commandType, params.slot].filter(Boolean).join(' '));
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
  const press = async (name: string) => {
    const button = await screen.findByRole('button', { name });
    await waitFor(() => expect(button).toHaveProperty('disabled', false));
    fireEvent.click(button);
  };

  await press('Move gantry to front');
  await press('Continue');
  fireEvent.click(await screen.findByLabelText('C2'));
  await press('Begin calibration');
  await screen.findByText('Unable to detect calibration probe');
  expect(commands.splice(0)).toEqual([
    'loadPipette',
    'home',
    'calibration/moveToMaintenancePosition',
    'verifyTipPresence',
  ]);

  hasProbe = true;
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
