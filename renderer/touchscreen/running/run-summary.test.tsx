/*
 * Tests the summary of an ended run against a fake robot whose answers are held in memory. The
 * helper builds one run record that the GET answers read and the PATCH answer changes, so a closed
 * run shows as closed in later requests. The first tests compare heading and details button for
 * several endings, the next lets closing fail once, and the last opens the tips modal by itself
 * with a stubbed fetch.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { Route, Routes } from 'react-router';
import { expect, onTestFinished, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { ModalHost } from '#core/frame/modals.tsx';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { PipetteWithTip } from '#renderer/runs/useTipAttachmentStatus.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { showRemoveTipsModal } from '#renderer/wizards/drop-tip/show-remove-tips-modal.tsx';
import { RunSummary } from './RunSummary.tsx';

const OVERPRESSURE = { id: '1', errorType: 'overpressure', errorCode: '3006', detail: 'Too much pressure.' };

function renderSummary(run: object, commandErrors: object[] = []) {
  // Reads record only when a request is answered, which is why it may stand before the declaration
  // of record.
  const isCurrent = () => (record.current ? { current: { href: '/runs/a' } } : {});
  const record = {
    id: 'a',
    current: true,
    createdAt: '2026-01-31T08:00:00Z',
    actions: [],
    errors: [],
    pipettes: [],
    ...run,
  };
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'GET /runs': () => ({ data: [], links: isCurrent() }),
    'GET /runs/a': () => ({ data: { ...record } }),
    'PATCH /runs/a': () => {
      // Changes the shared record, so that GET /runs stops linking to a current run. The way back
      // to the dashboard waits for that and not just for the answer to this PATCH.
      record.current = false;
      return { data: { ...record } };
    },
    'GET /runs/a/commands': { data: [], meta: { cursor: 0, totalLength: 0 } },
    'GET /runs/a/currentState': { data: { tipStates: {} } },
    'GET /runs/a/commandErrors': { data: commandErrors },
    'GET /instruments': { data: [] },
  });
  renderWithRobot(
    <Routes>
      <Route path="/runs/:runId/summary" element={<RunSummary />} />
      <Route path="/dashboard" element="The dashboard" />
    </Routes>,
    { robot, path: '/runs/a/summary' },
  );
  return robot;
}

test.each<[heading: string, details: string | null, run: object, commandErrors?: object[]]>([
  ['Run completed', null, { status: 'succeeded' }],
  ['Run completed with warnings', 'View warning details', { status: 'succeeded' }, [OVERPRESSURE]],
  ['Run failed', 'View error details', { status: 'failed', errors: [OVERPRESSURE] }],
  // The command under way fails by being cancelled.
  ['Run canceled', null, { status: 'stopped' }, [OVERPRESSURE]],
  [
    'Run canceled with errors',
    'View error details',
    { status: 'stopped', hasEverEnteredErrorRecovery: true },
    [OVERPRESSURE],
  ],
])('%s', async (heading, details, run, commandErrors) => {
  renderSummary(run, commandErrors);
  expect(await screen.findByRole('heading', { name: heading })).toBeTruthy();
  // Without a details button the optional chain gives undefined; it is turned into null to match
  // the null in the table.
  expect(screen.queryByRole('button', { name: /^View/ })?.textContent ?? null).toBe(details);
});

test('a run that could not be closed stays until it can', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const robot = renderSummary({ status: 'succeeded' });
  // Keeps the working answer, to be put back for the second try.
  const close = robot.answers['PATCH /runs/a'];
  robot.answers['PATCH /runs/a'] = () => {
    throw refuse(500);
  };
  const goBack = await screen.findByRole('button', { name: /^Return to dashboard/ });
  const tries = () => robot.calls().filter(call => call === 'PATCH /runs/a').length;
  await userEvent.click(goBack);
  await waitFor(() => expect(tries()).toBe(1));
  // The arrow has to be back before the second click: returnToDashboard ignores clicks while an
  // earlier choice is still pending, and the count would stay at 1.
  await screen.findByLabelText('arrow-left icon');

  robot.answers['PATCH /runs/a'] = close;
  await userEvent.click(goBack);
  expect(await screen.findByText('The dashboard')).toBeTruthy();
  expect(tries()).toBe(2);
});

test('nobody is asked about the tips of a run that a computer has closed', async () => {
  // Every request gets this same answer, a run that is no longer current.
  vi.stubGlobal('fetch', async () => Response.json({ data: { id: 'a', current: false } }));
  onTestFinished(() => void vi.unstubAllGlobals());
  const store = createWindowStore();
  const address = { ip: 'localhost', port: 31950 };
  store.dispatch(updateDiscoveryList([{ name: 'otto', addresses: [address] } as DiscoveryClientRobot]));
  renderWithRobot(<ModalHost />, { store });
  const pipette = { mount: 'left', specs: { channels: 1 } } as PipetteWithTip;
  // Held outside act, so that the modal can be opened in act and its outcome awaited afterwards.
  let isDealtWith: Promise<boolean> | undefined;
  act(() => {
    isDealtWith = showRemoveTipsModal('otto', 'a', pipette);
  });
  // Resolves without a click from the user; freePipettes in useEndOfRun.ts takes false as a reason
  // to stay.
  expect(await isDealtWith).toBe(false);
  await waitFor(() => expect(screen.queryByText('Remove any attached tips')).toBeNull());
});
