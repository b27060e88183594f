/*
 * Drives the camera picture controls against a fake robot that refuses every save with a 403, and
 * checks which requests are sent and what the user ends up seeing.
 */
import { screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test } from 'vitest';
import { SYSTEM_CAMERA_ID } from '#contract/robot-api/hardware.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { CameraSettingsControls } from './CameraSettingsControls.tsx';

test('nobody is kept on the page of a setting that they may not change', async () => {
  const settings = { zoom: 1, brightness: 25, contrast: 50, saturation: 50 };
  const robot = createFakeRobot({
    [`GET /camera/cameraSettings/${SYSTEM_CAMERA_ID}`]: settings,
    'POST /camera/cameraSettings': () => {
      throw refuse(403, { requiredScopes: ['camera:write'] });
    },
  });
  renderWithRobot(<CameraSettingsControls runId={null} toggleShowControls={() => {}} />, { robot });
  await screen.findByText('25%');
  const back = () => userEvent.click(screen.getByLabelText('Back to previous page'));

  // First visit: nothing is changed, so going back must not post anything.
  await userEvent.click(screen.getByText('Brightness'));
  await back();
  expect(robot.calls()).not.toContain('POST /camera/cameraSettings');

  // Second visit: the tap changes the value, so going back does post. The refusal must lead back
  // to the stored 25%, not the edited value.
  await userEvent.click(screen.getByText('Brightness'));
  await userEvent.click(screen.getByLabelText('plus'));
  await back();
  await waitFor(() => expect(robot.calls()).toContain('POST /camera/cameraSettings'));
  expect(await screen.findByText('25%')).toBeTruthy();
});
