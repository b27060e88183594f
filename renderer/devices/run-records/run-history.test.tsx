/*
 * Renders the whole run history against a fake robot and checks what the user gets to read. The
 * tests cover the order and content of the rows, deleting everything after a partly failed
 * download, and a list that the robot refuses to give. Toasts are part of what is checked, so the
 * first two tests wrap the section in a ToasterOven.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { RecentProtocolRuns } from './RecentProtocolRuns.tsx';

const files = (...mimeTypes: string[]) => ({
  data: mimeTypes.map((mimeType, id) => ({ id: `${id}`, mimeType })),
});

/**
 * Builds a store in which discovery has already found the robot. The history lists runs only for a
 * robot that is present, so every test here starts with it.
 */
function findOtto() {
  const store = createWindowStore();
  const address = { ip: '10.0.0.7', port: 1, healthStatus: 'ok', serverHealthStatus: 'ok', seen: true };
  const otto = { name: 'otto', health: { robot_model: 'VA-2' }, serverHealth: null, addresses: [address] };
  store.dispatch(updateDiscoveryList([otto as unknown as DiscoveryClientRobot]));
  return store;
}

test('the newest run comes first, with its files, its time and what can be done with it', async () => {
  const store = findOtto();
  // Older, yet first in the robot's answer, so the test fails if the rows are not sorted.
  const old = {
    id: 'old',
    status: 'succeeded',
    protocolId: 'p',
    createdAt: '2026-01-01T10:00:00Z',
    startedAt: '2026-01-01T10:00:00Z',
    completedAt: '2026-01-01T11:00:05Z',
    runTimeParameters: [{ type: 'csv_file' }, { type: 'int' }],
  };
  // It has no startedAt, which gives the empty duration, and its protocol is not in the list
  // below. As the current run it also makes the robot busy.
  const current = { id: 'new', status: 'idle', protocolId: 'x', createdAt: '2026-01-01T11:00:00Z' };
  const robot = createFakeRobot({
    'GET /runs': { data: [old, current], links: { current: { href: '/runs/new' } } },
    'GET /runs/new': { data: current },
    'GET /protocols': { data: [{ id: 'p', files: [{ name: 'dilution.py' }], metadata: {} }] },
    'GET /dataFiles/old/all': files('text/csv', 'image/jpeg', 'image/jpeg', 'text/csv'),
    'GET /dataFiles/new/all': files(),
  });
  renderWithRobot(
    <ToasterOven>
      <RecentProtocolRuns robotName="otto" />
    </ToasterOven>,
    { robot, store },
  );

  // The rows are read only once, so the name and the file count must both have arrived. The 4 is
  // two CSV files, one for both pictures and one csv_file parameter.
  await screen.findByText('dilution.py');
  await screen.findByText('4');
  const rows = screen.getAllByRole('listitem').map(row => row.textContent);
  // The cells run together in textContent: status, number of files, duration and the label of the
  // menu.
  expect(rows[0]).toMatch(/Not started0--:--:--Menu/);
  expect(rows[1]).toMatch(/dilution\.pyCompleted401:00:05Menu/);

  // Index 1 is the older run, as the newest comes first. Its rerun entry is disabled because the
  // other run keeps the robot busy.
  fireEvent.click(screen.getAllByTestId('HistoricalProtocolRunOverflowMenu_overflowBtn')[1]!);
  expect(screen.getByText<HTMLButtonElement>('Run protocol again').disabled).toBe(true);
  expect(screen.getByText('Delete run images')).toBeTruthy();

  robot.answers['DELETE /runs/old'] = () => {
    throw refuse(409, { errors: [{ id: 'RunNotDeletable' }] });
  };
  fireEvent.click(screen.getByText('Delete run record'));
  fireEvent.click(screen.getByText('Delete'));
  await screen.findByText('Unable to delete run record');
});

test('of all runs that are deleted one without a saved record stays, and one in use, which is told', async () => {
  const pathOf = ({ path }: { path: string }) => path;
  // Answers in place of the app shell and reports each path as saved except those that contain
  // lost, which is how that run gets marked as unsaved.
  const invoke = async (_channel: string, { paths }: { paths: { path: string }[] }) => ({
    directory: '/home',
    succeededPaths: paths.map(pathOf).filter(path => !path.includes('lost')),
    emptyPaths: [],
  });
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { invoke, on() {}, send() {} } });
  onTestFinished(() => void vi.unstubAllGlobals());
  const runs = ['lost', 'saved', 'used'].map(id => ({
    id,
    status: 'succeeded',
    createdAt: '2026-01-01T10:00:00Z',
  }));
  const robot = createFakeRobot({
    'GET /runs': { data: runs, links: {} },
    'DELETE /runs/saved': {},
    'DELETE /runs/used': () => {
      throw refuse(409, { errors: [{ id: 'RunNotDeletable' }] });
    },
  });
  renderWithRobot(<RecentProtocolRuns robotName="otto" />, {
    robot,
    store: findOtto(),
    around: content => <ToasterOven>{content}</ToasterOven>,
  });
  await screen.findAllByRole('listitem');
  fireEvent.click(screen.getByText('Download all'));
  // Deleting may start only after this message, because the finished download is what marks the
  // lost run.
  await screen.findByText(/did not give the records of these runs/);
  fireEvent.click(screen.getByText('Delete all'));
  // The link in the header has the same text, so the search is limited to the dialog.
  fireEvent.click(within(screen.getByRole('dialog')).getByText('Delete all'));
  await waitFor(() => expect(robot.calls()).toContain('DELETE /runs/saved'));
  await screen.findByText(/were not deleted/);
  await screen.findByText(/still in use/);
  // Checked last, when the other deletions have been answered, since an earlier look could miss a
  // request still to come.
  expect(robot.calls()).not.toContain('DELETE /runs/lost');
});

test('a history that could not be read does not look empty', async () => {
  const robot = createFakeRobot({
    'GET /runs': () => {
      throw refuse(403, { errors: [{ detail: 'log in first.' }] });
    },
  });
  renderWithRobot(<RecentProtocolRuns robotName="otto" />, { robot, store: findOtto() });
  await screen.findByText(/could not be read from the robot. Log in first./);
  // The list of runs is empty here as well, so this makes sure that the failure replaces the usual
  // text for no runs.
  expect(screen.queryByText('No protocol runs yet')).toBeNull();
});
