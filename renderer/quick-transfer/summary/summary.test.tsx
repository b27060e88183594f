/*
 * Tests the way from the summary page to the robot: trying out the file, running, saving, and what
 * happens when the robot refuses. A fake robot answers requests by method and path and records
 * them, so the tests can check both the screen and the order of calls. Each test begins with
 * Create transfer already pressed.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import type { CompleteWizardState } from '../types.ts';
import { SummaryAndSettings } from './SummaryAndSettings.tsx';

const definitions = getAllDefinitions();
/**
 * A plain transfer that works: 50 µL from one reservoir well into each of two plate wells, with
 * tips that hold far more than that.
 */
const STATE: CompleteWizardState = {
  pipette: getPipetteSpecsFromModel('p1000_single_zevo'),
  mount: 'left',
  tipRack: definitions['quillmark/quillmark_zevo_96_tiprack_1000ul/1']!,
  source: definitions['quillmark/nest_1_reservoir_195ml/5']!,
  sourceWells: ['A1'],
  destination: definitions['quillmark/biorad_96_wellplate_200ul_pcr/5']!,
  destinationWells: ['A1', 'B1'],
  transferType: 'distribute',
  volume: 50,
  path: 'single',
  changeTip: 'once',
  liquidClassName: 'none',
};

/**
 * Ends with the press on Create transfer, so a valid state leaves the save-or-run dialog open,
 * while one that can't work leaves the page with an error toast.
 */
function renderSummary(state: CompleteWizardState, robot = createFakeRobot()): void {
  const doNothing = () => {};
  renderWithRobot(
    <ToasterOven>
      <SummaryAndSettings
        state={state}
        dispatch={doNothing}
        onBack={doNothing}
        onNext={doNothing}
        exitButtonProps={{ buttonText: 'Exit' }}
        analyticsStartTime={new Date()}
      />
    </ToasterOven>,
    { robot },
  );
  fireEvent.click(screen.getByText('Create transfer'));
}

test('when the robot refuses a run, the next attempt needs no second protocol', async () => {
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /protocols': { data: { id: 'transfer' } },
    'POST /runs': () => {
      // Thrown from the handler, this reaches the app as a failed request with status 409, and its
      // detail is the text expected on the screen.
      throw refuse(409, { errors: [{ detail: 'The robot is busy.' }] });
    },
  });
  renderSummary(STATE, robot);
  await waitFor(() => expect(robot.calls()).toContain('GET /auth/settings/accessControlEnabled'));
  // Seeing the call recorded doesn't mean its answer has been rendered. The empty act lets pending
  // promises and state updates settle before the button is pressed.
  await act(async () => {});
  const runNow = () => screen.getByRole<HTMLButtonElement>('button', { name: 'Run now' });
  fireEvent.click(runNow());
  // Checked without waiting: the button must lock in the same update as the press, or a quick
  // second tap would send another request.
  expect(runNow().disabled).toBe(true);
  expect(await screen.findByText('The robot is busy.')).toBeTruthy();
  await waitFor(() => expect(runNow().disabled).toBe(false));

  // The robot accepts from now on. Two attempts must add up to one upload and two run requests,
  // because the protocol uploaded first is used again.
  robot.answers['POST /runs'] = { data: { id: 'run' } };
  fireEvent.click(runNow());
  await waitFor(() =>
    expect(robot.calls().filter(call => call.startsWith('POST'))).toEqual([
      'POST /protocols',
      'POST /runs',
      'POST /runs',
    ]),
  );
  expect(robot.requests.find(({ url }) => url === '/runs')?.data).toEqual({
    data: { protocolId: 'transfer' },
  });
  // Still locked after success, so the same transfer can't be started twice.
  expect(runNow().disabled).toBe(true);
});

test('a transfer that is saved after the robot refused to run it stands there once, under its name', async () => {
  // Gives each upload its own id, transfer0 and then transfer1, so the deletion can be tied to the
  // first one.
  let ids = 0;
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /protocols': () => ({ data: { id: `transfer${ids++}` } }),
    'POST /runs': () => {
      throw refuse(409);
    },
    'DELETE /protocols/transfer0': {},
  });
  renderSummary(STATE, robot);
  await waitFor(() => expect(robot.calls()).toContain('GET /auth/settings/accessControlEnabled'));
  await act(async () => {});
  fireEvent.click(screen.getByRole('button', { name: 'Run now' }));
  const saveForLater = screen.getByRole<HTMLButtonElement>('button', { name: 'Save for later' });
  // The refused run has to be over first, since the button is disabled while the robot is busy.
  await waitFor(() => expect(saveForLater.disabled).toBe(false));
  fireEvent.click(saveForLater);
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Buffer' } });
  fireEvent.click(screen.getByRole('button', { name: 'Save' }));
  // The deletion comes last: the unnamed protocol left by the refused run goes only after the
  // named one has been uploaded.
  await waitFor(() => expect(robot.calls().at(-1)).toBe('DELETE /protocols/transfer0'));
  expect(robot.calls().filter(call => call === 'POST /protocols')).toHaveLength(2);
});

test('what the robot could not do is told before it is saved', () => {
  const wells = Object.keys(definitions['quillmark/biorad_96_wellplate_200ul_pcr/5']!.wells);
  const tipRack = definitions['quillmark/quillmark_zevo_96_tiprack_50ul/1']!;
  // 60 µL doesn't fit into a 50 µL tip, so each of the 96 wells takes two strokes. With a new tip
  // every time that makes 192 tips, and the rack holds 96.
  renderSummary({ ...STATE, tipRack, destinationWells: wells, volume: 60, changeTip: 'always' });
  expect(screen.getByText(/The tip rack does not hold enough tips/)).toBeTruthy();
  // A row of the overview is still there, so the page has not given way to the dialog.
  expect(screen.getByText('Tip change frequency')).toBeTruthy();
});
