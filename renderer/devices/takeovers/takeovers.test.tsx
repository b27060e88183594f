/*
 * Renders the emergency stop dialog, its banner and the dialog about unfit modules against a fake
 * robot, and checks what the user sees as well as which requests the robot gets. Every test builds
 * its robot from a table of answers keyed by method and path, where an answer is either a plain
 * body or a function that counts, refuses or delays. The tests with a held lid wait until the
 * run's current state has been requested before they click, because that answer is what tells of
 * the lid.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { expect, test } from 'vitest';
import { noAnswerError } from '#core/api/request-error.ts';
import { EmergencyStopContext } from '#core/frame/emergency-stop-context.ts';
import { ToasterOven } from '#core/frame/ToasterOven.tsx';
import { createFakeRobot, type FakeAnswers, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { EstopBanner } from './EstopBanner.tsx';
import { EstopTakeover } from './EstopTakeover.tsx';
import { IncompatibleModuleTakeover } from './IncompatibleModuleTakeover.tsx';

/**
 * Serves both as the reply to the acknowledgement and, in the first test, as the status that later
 * polls get.
 */
const DISENGAGED = { data: { status: 'disengaged' } };
const RELEASED = { 'GET /robot/control/estopStatus': { data: { status: 'logicallyEngaged' } } };
/**
 * Finds the button anew at each call and fails if none appears in time. The type argument makes
 * `disabled` readable.
 */
const resumeButton = () =>
  screen.findByRole<HTMLButtonElement>('button', { name: /Resume robot operations/ });

/**
 * The expected commands derive from this name: `absorbanceReaderV1D3` gives the model
 * `absorbanceReaderV1` and the slot `D3`.
 */
const location = { addressableAreaName: 'absorbanceReaderV1D3' };
/**
 * The answers form a chain: the list of runs links to run `a`, whose state reports a lid to put
 * down, and the maintenance run `m` is created, given commands and deleted. Tests spread this
 * table first and then override single keys.
 */
const HOLDS_LID: FakeAnswers = {
  ...RELEASED,
  'GET /runs': { data: [], links: { current: { href: '/runs/a' } } },
  'GET /runs/a/currentState': {
    data: { placeLabwareState: { labwareURI: 'lid/1', location, shouldPlaceDown: true } },
  },
  'PUT /robot/control/acknowledgeEstopDisengage': DISENGAGED,
  'POST /maintenance_runs': { data: { id: 'm' } },
  'POST /maintenance_runs/m/commands': { data: { status: 'succeeded' } },
  'DELETE /maintenance_runs/m': {},
};

test('the dialog of a released emergency stop stays until the gripper has put down the lid that it holds', async () => {
  // Does nothing until the DELETE request arrives and puts the real resolver here. The test must
  // therefore see that request before it calls `finish`, or the promise would stay pending.
  let finish = () => {};
  const robot = createFakeRobot({
    ...HOLDS_LID,
    'PUT /robot/control/acknowledgeEstopDisengage': () => {
      // The dialog asks every second.
      robot.answers['GET /robot/control/estopStatus'] = DISENGAGED;
      return DISENGAGED;
    },
    'DELETE /maintenance_runs/m': () => new Promise(resolve => (finish = () => resolve({}))),
  });
  renderWithRobot(<EstopTakeover robotName="otto" />, { robot });
  const button = await resumeButton();
  await waitFor(() => expect(robot.calls()).toContain('GET /runs/a/currentState'));
  await userEvent.click(button);

  await waitFor(() => expect(robot.calls()).toContain('DELETE /maintenance_runs/m'));
  // The robot already reports the stop as disengaged, yet the dialog must stay while the deletion
  // is pending.
  expect(button.disabled).toBe(true);
  finish();
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull());
  const commands = robot.requests.filter(({ url }) => url.endsWith('/commands'));
  // For arrays `toMatchObject` also compares the length, so these must be the only two commands,
  // with the module loaded before the lid is placed.
  expect(commands.map(({ data }) => data)).toMatchObject([
    {
      data: {
        commandType: 'loadModule',
        params: { model: 'absorbanceReaderV1', location: { slotName: 'D3' } },
      },
    },
    { data: { commandType: 'unsafe/placeLabware', params: { labwareURI: 'lid/1', location } } },
  ]);
});

test('the user hears of a lid that stays in the gripper', async () => {
  const robot = createFakeRobot({
    ...HOLDS_LID,
    'POST /maintenance_runs/m/commands': { data: { status: 'failed', error: { detail: 'stuck' } } },
  });
  renderWithRobot(
    <ToasterOven>
      <EstopTakeover robotName="otto" />
    </ToasterOven>,
    { robot },
  );
  const button = await resumeButton();
  await waitFor(() => expect(robot.calls()).toContain('GET /runs/a/currentState'));
  await userEvent.click(button);
  // The robot's detail is `stuck`; the search is case-sensitive, so the message must show it
  // capitalized.
  await screen.findByText('Stuck');
});

test('a robot that refuses to go on can be asked again', async () => {
  let refusals = 0;
  const robot = createFakeRobot({
    ...RELEASED,
    'PUT /robot/control/acknowledgeEstopDisengage': () => {
      refusals++;
      throw refuse(500);
    },
  });
  renderWithRobot(<EstopTakeover robotName="otto" />, { robot });
  // The second round proves the point: the button has to be enabled again after the first refusal,
  // and a click must reach the robot as request number two.
  for (const times of [1, 2]) {
    await waitFor(async () => expect((await resumeButton()).disabled).toBe(false));
    await userEvent.click(await resumeButton());
    await waitFor(() => expect(refusals).toBe(times));
  }
});

test('a silent robot gets no order that it would follow when it is back, with hands in it', async () => {
  const robot = createFakeRobot({
    ...HOLDS_LID,
    'PUT /robot/control/acknowledgeEstopDisengage': () => Promise.reject(noAnswerError()),
  });
  renderWithRobot(<EstopTakeover robotName="otto" />, { robot });
  const button = await resumeButton();
  await waitFor(() => expect(robot.calls()).toContain('GET /runs/a/currentState'));
  await userEvent.click(button);
  // An enabled button shows that the failed attempt is over, so the checks below see all that it
  // sent.
  await waitFor(async () => expect((await resumeButton()).disabled).toBe(false));
  const order = robot.requests.find(({ method }) => method === 'PUT');
  // The order must carry an expiry flag and a time limit, so that it doesn't wait for the robot's
  // return.
  expect(order).toMatchObject({ expires: true, timeout: expect.any(Number) });
  expect(robot.calls()).not.toContain('POST /maintenance_runs');
});

/**
 * Holds the dismissal that banner and dialog share through the context. Without common state,
 * closing the one couldn't bring up the other.
 */
function RobotPage(): ReactElement {
  const [isDismissed, setIsDismissed] = useState(false);
  const dismissal = {
    isEmergencyStopModalDismissed: isDismissed,
    setIsEmergencyStopModalDismissed: setIsDismissed,
  };
  return (
    <EmergencyStopContext value={dismissal}>
      <EstopBanner status="notPresent" />
      <EstopTakeover robotName="otto" />
    </EmergencyStopContext>
  );
}

test('the dialog of a missing emergency stop makes way for a banner, which brings it back', async () => {
  const robot = createFakeRobot({ 'GET /robot/control/estopStatus': { data: { status: 'notPresent' } } });
  renderWithRobot(<RobotPage />, { robot });
  await userEvent.click(await screen.findByRole('button', { name: 'close' }));
  expect(screen.queryByRole('dialog')).toBeNull();
  await userEvent.click(screen.getByRole('button', { name: 'Resume robot operations' }));
  // `getByRole` throws when nothing matches, so this line is a check even without `expect`.
  screen.getByRole('dialog', { name: 'E-stop missing' });
});

// Only an explicit `false` counts: module 3 says `true` and module 4 says nothing, so neither is
// listed. Modules 1 and 2 are the same model and still get a row each.
test('only modules are to be unplugged that the robot calls unfit', async () => {
  const module = (id: string, moduleModel: string, more = {}) => ({ id, moduleModel, ...more });
  const answers: FakeAnswers = {
    'GET /modules': {
      data: [
        module('1', 'magneticModuleV2', { compatibleWithRobot: false }),
        module('2', 'magneticModuleV2', { compatibleWithRobot: false }),
        module('3', 'temperatureModuleV2', { compatibleWithRobot: true }),
        module('4', 'heaterShakerModuleV1'),
      ],
    },
  };
  renderWithRobot(<IncompatibleModuleTakeover isOnDevice={false} robotName="otto" />, {
    robot: createFakeRobot(answers),
  });
  const rows = await screen.findAllByRole('listitem');
  expect(rows.map(row => row.textContent)).toEqual(
    Array(2).fill('Magnetic Module GEN2 does not work with the VA-2'),
  );
});
