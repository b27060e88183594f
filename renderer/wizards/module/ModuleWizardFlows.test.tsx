/*
 * Renders the whole wizard against a fake robot that answers from a table keyed by method and
 * path. Each test first reaches a stable screen, then replaces one entry in `robot.answers` and
 * invalidates the queries, so that the wizard reads the new state as it would from a changed
 * robot. One test brings a missing module back, the other moves a module between two visits to the
 * location step and looks at the calls made.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { createQueryClient } from '#core/data/query-client.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ModuleWizardFlows } from './ModuleWizardFlows.tsx';

afterEach(() => void vi.useRealTimers());

test.each([
  ['during its setup', false, /^Checking/],
  ['before that', true, 'Start setup'],
])('waits for a module that is unplugged %s', async (_, showSetupLauncher, next) => {
  const module = {
    id: 'm',
    serialNumber: 'M1',
    moduleType: 'absorbanceReaderType',
    moduleModel: 'absorbanceReaderV1',
    data: {},
  } as unknown as AttachedModule;
  // The module is passed as a prop while `GET /modules` lists none, which is what makes it count
  // as unplugged.
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /deck_configuration': { data: { cutoutFixtures: [] } },
    'GET /instruments': { data: [] },
    'GET /modules': { data: [] },
  });
  const queryClient = createQueryClient();
  renderWithRobot(
    <ModuleWizardFlows {...{ showSetupLauncher }} attachedModule={module} closeFlow={() => {}} />,
    { robot, queryClient },
  );
  await screen.findByText('Absorbance Plate Reader Module GEN1 not found');

  robot.answers['GET /modules'] = { data: [module] };
  await act(() => queryClient.invalidateQueries());
  await screen.findByText(next);
});

test('measures the module where it was put last: the run that knew its old place ends', async () => {
  // With `shouldAdvanceTime` the fake clock also follows real time, so the polling of `findBy…`
  // still gets its turns.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  // The fake robot's memory of its current run: POST sets it, DELETE clears it and the GET answer,
  // being a function, reads it at each request.
  let current: string | null = null;
  const module = {
    id: 'm',
    serialNumber: 'M1',
    moduleType: 'vacuumModuleType',
    moduleModel: 'vacuumModuleV1',
    data: {},
  };
  const inCutout = (cutoutId: string) => ({
    data: {
      cutoutFixtures: [
        { cutoutId, cutoutFixtureId: 'singleLeftSlot', quillmarkModuleSerialNumber: module.serialNumber },
      ],
    },
  });
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /deck_configuration': inCutout('cutoutD1'),
    'GET /instruments': { data: [] },
    'GET /modules': { data: [module] },
    'GET /maintenance_runs/current_run': () => ({ data: { id: current, status: 'idle' } }),
    'POST /maintenance_runs': () => {
      current = 'own';
      return { data: { id: 'own', status: 'idle' } };
    },
    'DELETE /maintenance_runs/own': () => {
      current = null;
      return {};
    },
  });
  const queryClient = createQueryClient();
  renderWithRobot(
    <ModuleWizardFlows attachedModule={module as unknown as AttachedModule} closeFlow={() => {}} />,
    { robot, queryClient },
  );
  for (let seconds = 0; seconds < 4; seconds += 1) await act(() => vi.advanceTimersByTimeAsync(1000));
  const confirm = async () => {
    const button = await screen.findByRole('button', { name: 'Confirm location' });
    // Whoever presses again while the robot is slow skips no step.
    fireEvent.click(button);
    fireEvent.click(button);
    // The button is looked for on the step after the location, and pressing it returns there for
    // the next round.
    fireEvent.click(await screen.findByRole('button', { name: 'Go back' }));
  };
  await confirm();
  await confirm();
  robot.answers['GET /deck_configuration'] = inCutout('cutoutC1');
  await act(() => queryClient.invalidateQueries());
  await confirm();
  // The first confirmation creates a run, the second keeps it because the cutout is still D1, and
  // the third, after the move to C1, deletes it and creates another.
  expect(robot.calls().filter(call => /^(POST|DELETE) .maintenance_runs/.test(call))).toEqual([
    'POST /maintenance_runs',
    'DELETE /maintenance_runs/own',
    'POST /maintenance_runs',
  ]);
});
