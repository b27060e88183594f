/*
 * Checks which runs the dashboard offers for repeating and what it shows when there are none. The
 * first test calls the selection directly with made-up runs; the others render the whole dashboard
 * against a fake robot and wait for one text.
 */
import { screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { RobotDashboard } from './RobotDashboard.tsx';
import { getRecentRunsOfUniqueProtocols } from './recent-runs.ts';

/**
 * Later arguments are newer runs, numbered by position: runsOf('a', 'gone') gives run0 and run1.
 * Only the two fields set here exist, in spite of the cast.
 */
const runsOf = (...protocolIds: string[]) =>
  protocolIds.map((protocolId, index) => ({ id: `run${index}`, protocolId }) as unknown as RobotRun);

test('the newest run of each of the last eight protocols can be repeated', () => {
  // Eleven runs of nine protocols: a and h come back as run9 and run10, so run1 and run8 are
  // passed over, and z, the oldest, falls out as the ninth.
  const runs = runsOf('z', ...'abcdefgh', 'a', 'h');
  const recent = getRecentRunsOfUniqueProtocols(runs).map(({ id, protocolId }) => `${protocolId} ${id}`);
  expect(recent).toEqual(['h run10', 'a run9', 'g run7', 'f run6', 'e run5', 'd run4', 'c run3', 'b run2']);
});

const protocolOf = (protocolKind: string) => ({
  data: { id: 'a', protocolKind, files: [{ name: 'mix.py' }], metadata: {}, analysisSummaries: [] },
});

// Only protocol a has an answer here, so a run of "gone" can't be matched with its protocol; one
// such run beside a usable one must not hide the latter.
test.each([
  ['No recent runs', { data: [] }, protocolOf('standard')],
  ['No recent runs', { data: runsOf('a') }, protocolOf('quick-transfer')],
  ['No recent runs', { data: runsOf('gone') }, protocolOf('standard')],
  ['Run again', { data: runsOf('a', 'gone') }, protocolOf('standard')],
  [
    'Robot is starting up...',
    () => {
      throw refuse(503);
    },
    protocolOf('standard'),
  ],
])('the dashboard says "%s"', async (text, runs, protocol) => {
  const robot = createFakeRobot({ 'GET /runs': runs, 'GET /protocols/a': protocol });
  renderWithRobot(<RobotDashboard />, { robot });
  expect(await screen.findByText(text)).toBeDefined();
});
