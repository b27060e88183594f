/*
 * Checks that audit log periods and run records are deleted from a robot only once they are saved,
 * and how the files of a record are named. The robot is a fake that keeps its requests, and
 * APP_SHELL_REMOTE is stubbed to play the main process: send answers log downloads with store
 * actions, invoke answers run downloads with the saved paths. A deletion test sets outcomes or
 * unsavedRuns, lets deleteAll click through a section, then looks at the DELETE requests.
 */
import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Action } from '#contract/action.ts';
import {
  type AuditAreaAction,
  logPeriodDownloadCanceled,
  logPeriodDownloadFailed,
  logPeriodDownloadSucceeded,
} from '#contract/actions/audit.ts';
import type { SaveLogsPayload } from '#contract/downloads.ts';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { WindowStore } from '#core/store/state.ts';
import { createFakeRobot, type FakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { AuditLogsSection } from './AuditLogsSection.tsx';
import { ProtocolRunRecords } from './ProtocolRunRecords.tsx';
import { getRunRecordFileNames } from './run-record-file-names.ts';

const IDS = ['a', 'b', 'c'];
const createdAt = '2026-01-31T12:00:00Z';

/**
 * Made anew before each test. The ipc stub dispatches into the same store that the section is
 * rendered with, which is how an outcome reaches it.
 */
let store: WindowStore;
let robot: FakeRobot;
/** What the main process does with a log period. */
let outcomes: Record<string, (logPeriodId: string) => Action>;
/** Records that the main process can't save. */
let unsavedRuns: string[];

/**
 * The key given here has to come back as the deletionKey of the DELETE request.
 */
const save = (id: string) => logPeriodDownloadSucceeded(id, `key to ${id}`);
const saveWithoutKey = (id: string) => logPeriodDownloadSucceeded(id, null);
const fail = (id: string) => logPeriodDownloadFailed(id, 'disk full');

beforeEach(() => {
  store = createWindowStore();
  unsavedRuns = [];
  robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /audit/external/logPeriods': {
      data: IDS.map(id => ({ id, startedAt: createdAt, endedAt: createdAt })),
      meta: { totalLength: 3 },
    },
    'GET /runs': { data: IDS.map(id => ({ id, createdAt, status: 'succeeded' })) },
    'GET /protocols': { data: [] },
    ...Object.fromEntries(
      IDS.flatMap(id => [
        [`DELETE /audit/external/logPeriods/${id}`, {}],
        [`DELETE /runs/${id}`, {}],
      ]),
    ),
  });
  vi.stubGlobal('APP_SHELL_REMOTE', {
    ipc: {
      // The outcomes go into the store one by one, in the order of the payload, before send
      // returns.
      send(_channel: string, action: AuditAreaAction) {
        if (action.type !== 'audit:DOWNLOAD_AUDIT_LOGS') return;
        for (const { id } of action.payload.logPeriodSummaries) store.dispatch(outcomes[id]!(id));
      },
      // A path may be a string or an object that holds one. The slash after the id makes "b" match
      // /runs/b/ but no longer id that begins with b.
      invoke: async (_channel: string, { paths }: SaveLogsPayload) => ({
        directory: '/saved',
        emptyPaths: [],
        succeededPaths: paths
          .map(path => (typeof path === 'string' ? path : path.path))
          .filter(path => !unsavedRuns.some(id => path.startsWith(`/runs/${id}/`))),
      }),
    },
  });
});
afterEach(() => vi.unstubAllGlobals());

const getDeletions = () =>
  robot.requests.flatMap(({ method, url, params }) => (method === 'DELETE' ? [{ url, params }] : []));

async function deleteAll(section: string): Promise<void> {
  const part = within(await screen.findByRole('region', { name: section }));
  // Three rows and the box that ticks them all make 4. Waiting for that number ensures that the
  // rows are there before the first box is clicked.
  await waitFor(() => expect(part.getAllByRole('checkbox')).toHaveLength(4));
  await userEvent.click(part.getAllByRole('checkbox')[0]!);
  await userEvent.click(part.getByText('Delete selected'));
  // The last button of the dialog is taken as the one that confirms.
  await userEvent.click(within(screen.getByRole('dialog')).getAllByRole('button').at(-1)!);
}

// Deletions are expected from the end of the list backwards: with a and c saved, c goes first. In
// the second case c is saved but has no key, so it stays on the robot.
test.each([
  ['one cannot be saved', { a: save, b: fail, c: save }, ['c', 'a'], /could not be saved/],
  ['one is still written', { a: save, b: save, c: saveWithoutKey }, ['b', 'a'], /in progress/i],
  ['none is saved', { a: fail, b: fail, c: fail }, [], /Failed to download any/],
])('log periods go from the robot only when they are saved: %s', async (_, given, deleted, notice) => {
  outcomes = given;
  renderWithRobot(
    <ToasterOven>
      <AuditLogsSection robotName="otto" />
    </ToasterOven>,
    { robot, store },
  );
  await deleteAll('Audit logs');
  expect((await screen.findAllByText(notice)).length).toBeGreaterThan(0);
  // The comparison covers order and parameters, so a key sent with the wrong period fails as well.
  await waitFor(() =>
    expect(getDeletions()).toEqual(
      deleted.map(id => ({
        url: `/audit/external/logPeriods/${id}`,
        params: { deletionKey: `key to ${id}` },
      })),
    ),
  );
});

test('who picks no folder keeps the log periods, and may try again', async () => {
  outcomes = Object.fromEntries(IDS.map(id => [id, logPeriodDownloadCanceled]));
  renderWithRobot(<AuditLogsSection robotName="otto" />, { robot, store });
  await deleteAll('Audit logs');
  // The dialog has to be open still, since that is where the user can try again.
  expect(await screen.findByRole('dialog')).toBeTruthy();
  expect(getDeletions()).toEqual([]);
});

test('the record of a run goes from the robot only when it is saved', async () => {
  // No file under /runs/b/ is reported as saved, so b is the record that has to stay.
  unsavedRuns = ['b'];
  renderWithRobot(
    <ToasterOven>
      <ProtocolRunRecords robotName="otto" />
    </ToasterOven>,
    { robot, store },
  );
  await deleteAll('Protocol run records');
  expect(await screen.findByText(/could not be saved/)).toBeTruthy();
  await waitFor(() => expect(getDeletions().map(({ url }) => url)).toEqual(['/runs/c', '/runs/a']));
});

test('files of a record are named after the protocol and the time of the run', () => {
  const contents = {
    protocolName: 'My Protocol v1.2',
    runDateTime: '2024-05-01T10:20:30Z',
    hasImages: false,
    hasOutputFiles: true,
    csvRtpFileName: 'plate map.csv',
  };
  // "v1.2" turns into "v12" because dots are dropped, while the CSV file keeps its own name, space
  // included. No images entry is expected, as hasImages is false.
  expect(getRunRecordFileNames(contents).map(({ value }) => value)).toEqual([
    'My_Protocol_v12.py',
    'My_Protocol_v12_2024-05-01T10_20_30Z.json',
    'My_Protocol_v12_2024-05-01T10_20_30Z_offsetdata.json',
    'My_Protocol_v12_2024-05-01T10_20_30Z_output/',
    'plate map.csv',
  ]);
});
