import { act, screen } from '@testing-library/react';
import { test } from 'vitest';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { createQueryClient } from '#core/data/query-client.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ModuleWizardFlows } from './ModuleWizardFlows.tsx';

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
