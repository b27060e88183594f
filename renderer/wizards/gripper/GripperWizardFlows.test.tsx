/*
 * Walks through detaching the gripper and holds back one answer of the robot, to check that
 * neither Go back nor Exit works while the gripper is being looked for. Once the answer arrives,
 * the wizard must end at its success screen.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { GripperWizardFlows } from './GripperWizardFlows.tsx';

test('lets nobody away from a step while the robot looks whether it may move on', async () => {
  // No run exists until the wizard creates one; from then on this is the id reported as current.
  let current: string | null = null;
  let look = (_instruments: object) => {};
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /instruments': { data: [{ instrumentType: 'gripper', ok: true }] },
    'GET /maintenance_runs/current_run': () => ({ data: { id: current, status: 'idle' } }),
    'POST /maintenance_runs': () => {
      current = 'own';
      return { data: { id: 'own', status: 'idle' } };
    },
    'POST /maintenance_runs/own/commands': { data: { status: 'succeeded' } },
  });
  renderWithRobot(<GripperWizardFlows flowType="DETACH" closeFlow={() => {}} />, { robot });
  const moveToFront = await screen.findByRole('button', { name: 'Move gantry to front' });
  // The button stays disabled until the run has an id.
  await waitFor(() => expect(moveToFront).toHaveProperty('disabled', false));
  fireEvent.click(moveToFront);
  const toContinue = await screen.findByRole('button', { name: 'Continue' });
  // From here on the request stays open until the test calls `look`.
  robot.answers['GET /instruments'] = () => new Promise(resolve => (look = resolve));
  fireEvent.click(toContinue);
  fireEvent.click(screen.getByRole('button', { name: 'Go back' }));
  fireEvent.click(screen.getByRole('button', { name: 'Exit' }));
  await waitFor(() => expect(robot.calls().at(-1)).toBe('GET /instruments'));
  // An empty list means that the gripper is gone.
  look({ data: [] });
  await screen.findByText('Zevo Gripper detached');
});
