/*
 * Runs the hook that watches discovered robots beside two queries against a fake robot, and
 * changes the robot's address, then its serial number, in the store. The name stays "otto"
 * throughout, so both robots' data falls under one key.
 */
import { act, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import { createFakeRobot, renderHookWithRobot } from '#renderer/testing/fake-robot.tsx';
import type { RequestDescription } from '../api/host.ts';
import { ApiHostProvider } from '../robots/ApiHostProvider.tsx';
import { createWindowStore } from '../store/create-window-store.ts';
import { useCameraQuery, useLightsQuery } from './hardware-queries.ts';
import { useRobotChanges } from './useRobotChanges.ts';

test('data stays with a robot that is reached another way, and not with its name', async () => {
  let lightsAreOn = true;
  const robot = createFakeRobot({
    'GET /robot/lights': () => ({ on: lightsAreOn }),
    // The cable was pulled before the answer.
    'GET /camera': ({ baseURL }: RequestDescription) =>
      baseURL.includes('169.254.1.2') ? new Promise(() => {}) : { data: { cameraEnabled: true } },
  });
  const store = createWindowStore();
  const find = (ip: string, robot_serial: string) =>
    act(() => {
      const found = { name: 'otto', health: { robot_serial }, addresses: [{ ip, port: 31950 }] };
      store.dispatch(updateDiscoveryList([found as never]));
    });
  find('169.254.1.2', 'A1');
  const { result } = renderHookWithRobot(
    () => {
      useRobotChanges();
      return { lights: useLightsQuery().data, camera: useCameraQuery({ enabled: true }).data };
    },
    {
      store,
      around: content => (
        <ApiHostProvider robotName="otto" requestor={robot.host.requestor}>
          {content}
        </ApiHostProvider>
      ),
    },
  );
  // The lights must have arrived before the address changes: a read still under way would be
  // cancelled and repeated, and would then give false.
  await waitFor(() => expect(result.current.lights).toEqual({ on: true }));

  // Nothing announces this change, so a true still found after the move proves that the lights
  // weren't read again.
  lightsAreOn = false;
  find('10.0.0.7', 'A1');
  await waitFor(() => expect(result.current.camera).toEqual({ cameraEnabled: true }));
  expect(result.current.lights).toEqual({ on: true });

  // Only the serial number differs now, which makes it another robot: the old lights vanish at
  // once and a new read gives false.
  find('10.0.0.7', 'B2');
  expect(result.current.lights).toBeUndefined();
  await waitFor(() => expect(result.current.lights).toEqual({ on: false }));
});
