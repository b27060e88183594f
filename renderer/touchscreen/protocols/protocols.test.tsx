/*
 * Covers the protocol list on the touchscreen: the status of a card, the sort orders, and what the
 * dashboard does with pins, deletions and runs. The first two tables test pure functions on small
 * made-up resources. The other tests go through openDashboard, which renders the dashboard against
 * a fake robot, and two of them use longPress to reach a card's menu. They judge the outcome by
 * the requests the robot recorded or the actions the store received, so the order of those calls
 * is part of what is tested.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import type { Config } from '#contract/config.ts';
import type { AnalysisSummary, ProtocolResource, RobotRun } from '#contract/robot-api/runs.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { getProtocolCardStatus } from './list/card-status.ts';
import { ProtocolDashboard } from './list/ProtocolDashboard.tsx';
import { getLastRunTimes, sortProtocolsOnDevice } from './list/sort-protocols.ts';

/**
 * The index becomes the id, so the position in the argument list is also the order of the
 * analyses.
 */
const analyses = (...results: (AnalysisSummary['result'] | 'pending')[]): AnalysisSummary[] =>
  results.map((result, index) =>
    result === 'pending'
      ? { id: `${index}`, status: 'pending' }
      : { id: `${index}`, status: 'completed', result },
  );

/**
 * The day goes in after a literal zero, so it must be a single digit. An empty name leaves
 * protocolName out altogether, which gives the sorting a protocol that has only its file name.
 */
const protocol = (id: string, name: string, day: number, results = analyses('ok')) =>
  ({
    id,
    createdAt: `2026-05-0${day}T00:00:00Z`,
    files: [{ name: `${id}.py`, role: 'main' }],
    metadata: name ? { protocolName: name } : {},
    analysisSummaries: results,
  }) as unknown as ProtocolResource;

/**
 * Protocol and day make up the id, so two runs of one protocol need different days.
 */
const run = (protocolId: string, day: number, isOver = true) =>
  ({
    id: `run-${protocolId}-${day}`,
    protocolId,
    createdAt: `2026-05-0${day}T00:00:00Z`,
    completedAt: isOver ? `2026-05-0${day}T01:00:00Z` : undefined,
  }) as unknown as RobotRun;

// One good analysis is enough, even between two bad ones, and a missing parameter value outranks a
// plain failure. A pending analysis gives "loading" only when no finished one stands beside it;
// with an error next to it the protocol has failed. No analyses at all count as loading too.
test.each([
  ['ready', analyses('not-ok', 'ok', 'error')],
  ['requires-csv', analyses('parameter-value-required', 'not-ok')],
  ['failed', analyses('not-ok')],
  ['failed', analyses('pending', 'error')],
  ['loading', analyses('pending')],
  ['loading', []],
])('a protocol is %s by its analyses', (status, analysisSummaries) => {
  expect(getProtocolCardStatus({ analysisSummaries })).toBe(status);
});

// Protocol c ended a run on day 4 but has been running again since day 7, so it stands with b1,
// which has never run: both come last for recentRun and first for oldRun. If the day 4 run still
// counted, c would come before b1 in recentRun.
test.each([
  [null, ['a', 'b2', 'b1', 'c']],
  ['reverse', ['c', 'b1', 'b2', 'a']],
  ['recentRun', ['b2', 'a', 'b1', 'c']],
  ['oldRun', ['b1', 'c', 'a', 'b2']],
  ['recentCreated', ['a', 'c', 'b2', 'b1']],
  ['oldCreated', ['b1', 'b2', 'c', 'a']],
] as const)('protocols are sorted by %s', (sortKey, ids) => {
  const protocols = [protocol('b1', 'Beads', 1), protocol('b2', 'beads', 2), protocol('c', '', 3)];
  const all = [...protocols, protocol('a', 'Assay', 4)];
  // The newest run counts, and one that is still going on has no end.
  const times = getLastRunTimes([run('a', 5), run('b2', 6), run('c', 4), run('c', 7, false)]);
  expect(sortProtocolsOnDevice(all, times, sortKey).map(({ id }) => id)).toEqual(ids);
});

/**
 * Answers given by a test are spread last and so replace the default ones for the same request.
 */
function openDashboard(pinnedProtocolIds: string[], answers = {}) {
  const store = createWindowStore();
  const config = {
    analytics: { optedIn: false },
    update: {},
    isOnDevice: true,
    protocols: { pinnedProtocolIds, protocolsOnDeviceSortKey: null },
  };
  store.dispatch(configInitialized(config as unknown as Config));
  // Spied on only after the config is in the store, so the spy doesn't record that first action.
  const dispatch = vi.spyOn(store, 'dispatch');
  const robot = createFakeRobot({
    'GET /protocols': { data: [protocol('a', 'Assay', 1), protocol('b', 'Beads', 2)] },
    'GET /runs': { data: [run('a', 1), run('a', 2)] },
    'GET /instruments': { data: [] },
    ...answers,
  });
  renderWithRobot(<ProtocolDashboard isTGSEnabled={false} />, { robot, store });
  return { robot, dispatch };
}

async function longPress(name: string) {
  const card = (await screen.findByText(name)).closest('button')!;
  // The test page's own pointer events know no main finger.
  const press = new MouseEvent('pointerdown', { bubbles: true });
  fireEvent(card, Object.defineProperty(press, 'isPrimary', { value: true }));
  // The finger stays down until the menu is there; lifted earlier, the press would be no more than
  // a tap.
  await screen.findByText('Delete protocol');
  fireEvent.pointerUp(card);
  // It must not open the protocol as well.
  fireEvent.click(card);
}

// The robot knows only a and b, so the pin "gone" has no protocol and the list is written back
// with b alone.
test('pins of protocols that are gone are let go of', async () => {
  const { dispatch } = openDashboard(['gone', 'b']);
  await screen.findByText('Pinned protocols');
  await waitFor(() =>
    expect(dispatch).toHaveBeenCalledWith(
      expect.objectContaining({ payload: { path: 'protocols.pinnedProtocolIds', value: ['b'] } }),
    ),
  );
});

test('a refused deletion leaves everything, and a double tap deletes once', async () => {
  const answers = {
    'GET /protocols/a': {
      data: protocol('a', 'Assay', 1),
      links: { referencingRuns: [{ id: 'old' }, { id: 'new' }] },
    },
    'DELETE /runs/new': () => {
      // The newest run is the last of the links and is deleted first, so this refusal has to stop
      // the deletion before anything else is requested.
      throw refuse(409);
    },
    'DELETE /runs/old': {},
    'DELETE /protocols/a': {},
  };
  const { robot } = openDashboard([], answers);
  const deletions = () => robot.calls().filter(call => call.startsWith('DELETE'));
  await longPress('Assay');
  fireEvent.click(screen.getByText('Delete protocol'));
  const button = within(screen.getByRole('dialog')).getByText('Delete').closest('button')!;
  fireEvent.click(button);
  await waitFor(() => expect(deletions()).toEqual(['DELETE /runs/new']));
  // The dialog stays open after the refusal and its button can be used again, which the second try
  // below relies on.
  await waitFor(() => expect(button.disabled).toBe(false));

  // From here on the robot agrees, and the double click must still lead to one round of requests.
  // The slice leaves out the refused call from before.
  robot.answers['DELETE /runs/new'] = {};
  await userEvent.dblClick(button);
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  expect(deletions().slice(1)).toEqual(['DELETE /runs/new', 'DELETE /runs/old', 'DELETE /protocols/a']);
});

test.each([
  [0, true],
  [1, false],
])('the menu runs a protocol at once with %i parameters: %s', async (count, runs) => {
  const ANALYSIS = 'GET /protocols/a/analyses/analysis/asDocument';
  const { robot } = openDashboard([], {
    'GET /protocols/a': {
      data: { ...protocol('a', 'Assay', 1), analysisSummaries: [{ id: 'analysis', status: 'completed' }] },
    },
    [ANALYSIS]: { status: 'completed', runTimeParameters: Array(count).fill({}) },
    'POST /runs': { data: run('a', 3) },
  });
  await longPress('Assay');
  await waitFor(() => expect(robot.calls()).toContain(ANALYSIS));
  // The recorded call only proves that the analysis was requested. This short wait lets its answer
  // reach the menu, which decides by the number of parameters.
  await act(() => new Promise(resolve => setTimeout(resolve, 20)));
  fireEvent.click(screen.getByText('Run protocol'));
  // The menu closes in both cases, so its absence marks the moment to look for the new run.
  await waitFor(() => expect(screen.queryByText('Run protocol')).toBeNull());
  expect(robot.calls().includes('POST /runs')).toBe(runs);
});
