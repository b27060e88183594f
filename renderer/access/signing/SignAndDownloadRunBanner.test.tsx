/*
 * Renders the banner against a fake robot and checks which link it offers, if any, for several
 * runs, settings and counts of log periods. Each row changes the answers of the same five
 * endpoints.
 */
import { cleanup, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { SignAndDownloadRunBanner } from './SignAndDownloadRunBanner.tsx';

const BOTH = { requireSignoffForProtocolLog: true, requireLogsToBeSavedInApp: true };
const FINISHED = { id: '1', status: 'succeeded', current: true };

// Signing wins in the first row although five periods wait. In the third the run isn't current, so
// two periods are what calls for the download.
test.each([
  ['a finished run waits for its signature first', FINISHED, BOTH, 5, 'Sign now'],
  ['a signed run waits for its log to be saved', { ...FINISHED, signedBy: 'Ada' }, BOTH, 1, 'Download now'],
  ['older logs wait', { ...FINISHED, current: false, signedBy: 'Ada' }, BOTH, 2, 'Download now'],
  ['a run that goes on waits for nothing', { ...FINISHED, status: 'running' }, BOTH, 1, null],
  ['nothing is demanded', FINISHED, {}, 5, null],
])('%s', async (_case, run, settings, totalLength, link) => {
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
    'GET /accessControl/settings': { data: settings },
    'GET /audit/external/logPeriods': { data: [], meta: { totalLength } },
    'GET /runs': { data: [], links: { current: { href: '/runs/1' } } },
    'GET /runs/1': { data: run },
  });
  renderWithRobot(<SignAndDownloadRunBanner robotName="otto" />, { robot });
  // The banner is also empty before the robot has been asked, so a check for null would pass too
  // early without this wait.
  await expect
    .poll(() => robot.calls())
    .toEqual(expect.arrayContaining(['GET /runs/1', 'GET /accessControl/settings']));
  if (link !== null) expect(await screen.findByText(link)).toBeTruthy();
  else expect(screen.queryByRole('button')).toBeNull();
  cleanup();
});
