/*
 * Renders the camera tab against a fake robot and checks what the user reads: step, time, error
 * details, a deleted picture, an empty gallery. The robot's answers stay the same between tests
 * except for the list of images, whose ids and command ids select the case.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { newerRobotAnalysis } from '#definitions/protocol/fixtures/newer-robot.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ProtocolRunCamera } from './ProtocolRunCamera.tsx';
import { getImagesArchiveName } from './run-images.ts';

const { commands } = newerRobotAnalysis;
/**
 * A copy of the analysis's third command with a new id, its old key and an error added. The first
 * test expects it as step 3, so its place is found by the key and not by the id.
 */
const failed = { ...commands[2]!, id: 'failed', error: { errorCode: '3001', detail: 'Nothing was gripped' } };

beforeEach(() => {
  URL.createObjectURL = vi.fn(() => 'blob:picture');
  URL.revokeObjectURL = vi.fn();
});
afterEach(() => {
  // Deletes the fakes instead of putting old functions back; Reflect.deleteProperty avoids the
  // type error that delete gives on a required property.
  Reflect.deleteProperty(URL, 'createObjectURL');
  Reflect.deleteProperty(URL, 'revokeObjectURL');
});

function renderTab(images: unknown[]) {
  const robot = createFakeRobot({
    'GET /runs/run': {
      data: { id: 'run', status: 'running', protocolId: 'protocol', cameraSettings: { cameraEnabled: true } },
    },
    'GET /protocols/protocol': {
      data: { id: 'protocol', metadata: {}, files: [], analysisSummaries: [{ id: 'analysis' }] },
    },
    'GET /protocols/protocol/analyses/analysis/asDocument': newerRobotAnalysis,
    'GET /dataFiles/run/images': { data: images },
    'GET /dataFiles/a/download': new Blob(['a']),
    'GET /dataFiles/b/download': new Blob(['b']),
    'GET /dataFiles/deleted/download': () => {
      throw refuse(404);
    },
    'GET /runs/run/commands/failed': { data: failed },
    'GET /runs/run/commands/unplanned': { data: { ...failed, key: 'unplanned', error: undefined } },
  });
  return renderWithRobot(<ProtocolRunCamera runId="run" robotName="otto" />, { robot });
}

test('shows each picture with its step, and lets it go with the page', async () => {
  const createdAt = '2026-03-04T05:06:07';
  const { unmount } = renderTab([
    { id: 'a', name: 'a.jpeg', createdAt, commandId: 'failed' },
    { id: 'b', name: 'b.jpeg', createdAt, commandId: 'unplanned' },
  ]);
  // The [^?] demands a real command text after the numbers. The unplanned command, whose key
  // differs, has to show a question mark in all three places.
  expect(await screen.findByText(new RegExp(`^Step 3/${commands.length}: [^?]`))).toBeDefined();
  expect(await screen.findByText('Step ?/?: ?')).toBeDefined();
  expect(screen.getAllByText('3/4/26 05:06:07')).toHaveLength(2);
  expect(screen.getByText('Enabled')).toBeDefined();

  await userEvent.click(screen.getByRole('button', { name: 'Menu: a.jpeg' }));
  await userEvent.click(screen.getByText('View error details'));
  expect(screen.getByText('3001: Nothing was gripped')).toBeDefined();

  unmount();
  // Two pictures make two object URLs, and the unmount has to release both.
  expect(URL.createObjectURL).toHaveBeenCalledTimes(2);
  expect(URL.revokeObjectURL).toHaveBeenCalledTimes(2);
});

test('a picture that the robot has deleted keeps its step and time', async () => {
  renderTab([{ id: 'deleted', name: 'c.jpeg', createdAt: '2026-03-04T05:06:07', commandId: 'failed' }]);
  expect(await screen.findByText('No longer on the robot')).toBeDefined();
  expect(screen.getByText(new RegExp(`^Step 3/${commands.length}: [^?]`))).toBeDefined();
  expect(screen.getByText('3/4/26 05:06:07')).toBeDefined();
});

test('says that there are no pictures yet', async () => {
  renderTab([]);
  expect(await screen.findByText('No images yet')).toBeDefined();
});

test('names the archive of all pictures', () => {
  // Here each space, # and bracket becomes an underscore: ' #' and ' (' give two each, ')' gives
  // one, and one more joins the date.
  expect(getImagesArchiveName('alpha', 'Assay #2 (final)', '2026-03-04T05:06:07')).toBe(
    'alpha_Assay__2__final__20260304-050607.zip',
  );
});
