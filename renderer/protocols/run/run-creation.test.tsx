import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactElement } from 'react';
import { useLocation } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import { updateProtocolList } from '#contract/actions/protocols.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { deliverNotification } from '#core/bridge/notify.ts';
import { getRobotByName } from '#core/robots/discovered-robots.ts';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { ChooseProtocolSlideout } from './ChooseProtocolSlideout.tsx';
import { ChooseRobotToRunProtocolSlideout } from './ChooseRobotToRunProtocolSlideout.tsx';

type Answer = () => Response | Promise<Response>;

const ADDRESSES = { '10.0.0.1': 'ada', '10.0.0.2': 'bob' } as const;
const data = (value: object) => Response.json({ data: value });

/** "ada POST /runs" and so on: what has been changed on the robots. */
let writes: string[];
/** Of the last run that a robot was asked for. */
let runRequest: unknown;
/** What a robot answers the next time, in place of its usual answer. */
let nextAnswers: Partial<Record<string, Answer>>;
/**
 * Robot name → id of the run that the robot reports as its current one. A missing entry means that
 * it has none.
 */
let currentRuns: Partial<Record<string, string>>;

async function answer(address: string, { method, body }: RequestInit): Promise<Response> {
  const { hostname, pathname } = new URL(address);
  // The host in the address tells the robots apart, which lets a test see that a request has gone
  // to the wrong one.
  const robot = ADDRESSES[hostname as keyof typeof ADDRESSES];
  const request = `${robot} ${method} ${pathname}`;
  if (method !== 'GET') {
    // Recorded before the wait and before the answer is chosen, so a request that fails counts as
    // a write too.
    writes.push(request);
    // Longer than a double click.
    await new Promise(resolve => setTimeout(resolve, 100));
  }
  // Looked up after the wait and removed before use, so it serves one request. A second attempt at
  // the same step gets the usual answer.
  const exceptional = nextAnswers[request];
  delete nextAnswers[request];
  if (exceptional) return exceptional();

  const run = currentRuns[robot];
  switch (`${method} ${pathname}`) {
    case 'GET /runs':
      // A link to a current run is how a robot tells that it is busy; with no run the links are
      // empty.
      return Response.json({ data: [], links: run ? { current: { href: `/runs/${run}` } } : {} });
    case `GET /runs/${run}`:
      return data({ id: run });
    case 'POST /dataFiles':
      return data({ id: 'file' });
    case 'POST /protocols':
      return data({ id: 'protocol' });
    case 'POST /runs':
      runRequest = JSON.parse(String(body)).data;
      // From here on the robot reports the new run as its current one, as it would after really
      // making it.
      currentRuns[robot] = 'new-run';
      return data({ id: 'new-run' });
    default:
      return Response.json({}, { status: 404 });
  }
}

beforeEach(() => {
  writes = [];
  nextAnswers = {};
  currentRuns = {};
  vi.stubGlobal('fetch', answer);
});
afterEach(() => vi.unstubAllGlobals());

/**
 * Shows the router's path as text, so that tests can check where the user has been taken.
 */
function Address(): ReactElement {
  return <p data-testid="address">{useLocation().pathname}</p>;
}

interface Surroundings {
  protocol: StoredProtocolData;
  bob: ViewableRobot;
}

/**
 * The store is filled with robots and the protocol before anything is drawn, since bob is looked
 * up in it during the render call. Both robots report the model that the analysis names, so either
 * one fits the protocol.
 */
function open(runTimeParameters: RunTimeParameter[], draw: (given: Surroundings) => ReactElement): void {
  const store = createWindowStore();
  const robots = Object.entries(ADDRESSES).map(([ip, name]) => ({
    name,
    health: { robot_model: 'RU-3 Voziredu' },
    addresses: [{ ip, port: 31950, healthStatus: 'ok', serverHealthStatus: 'ok', seen: true }],
  }));
  store.dispatch(updateDiscoveryList(robots as unknown as DiscoveryClientRobot[]));
  const protocol = {
    protocolKey: 'key',
    srcFileNames: ['protocol.py'],
    srcFiles: [new Uint8Array([1])],
    mostRecentAnalysis: {
      robotType: 'RU-3 Voziredu',
      commands: [],
      liquids: [],
      errors: [],
      runTimeParameters,
    },
  } as unknown as StoredProtocolData;
  store.dispatch(updateProtocolList([protocol]));
  renderWithRobot(
    <>
      {draw({ protocol, bob: getRobotByName(store.getState(), 'bob')! })}
      <Address />
    </>,
    { store, path: '/protocols' },
  );
}

async function openSlideout(runTimeParameters: RunTimeParameter[] = []): Promise<void> {
  open(runTimeParameters, ({ protocol }) => (
    <ChooseRobotToRunProtocolSlideout storedProtocolData={protocol} showSlideout onCloseClick={() => {}} />
  ));
  // Waits until ada is the pressed choice, which happens without a click. Tests that go on from
  // here rely on ada being selected.
  await screen.findByRole('button', { name: /ada/, pressed: true });
  await screen.findByRole('button', { name: /bob/ });
}

async function press(name: string): Promise<void> {
  const button = await screen.findByRole<HTMLButtonElement>('button', { name });
  // A click on a disabled button would do nothing and the test would fail later for no clear
  // reason, so this waits until the button can be used.
  await waitFor(() => expect(button.disabled).toBe(false));
  await userEvent.click(button);
}

const address = () => screen.getByTestId('address').textContent;

/** Until the robot has got the request there is no answer to give. */
function notYet(): void {
  throw new Error('The robot has not been asked yet');
}

test('a robot that turns busy while it makes the run keeps it', async () => {
  await openSlideout();
  // Replaced once the request arrives. Until then calling it throws, which makes waitFor try
  // again; the arrow function passed to waitFor reads the variable anew on each try.
  let finish = notYet;
  nextAnswers['ada POST /protocols'] = () =>
    new Promise(resolve => {
      finish = () => resolve(data({ id: 'protocol' }));
    });
  await press('Proceed to setup');
  // While the protocol request is still open, ada gets someone else's run, a notification makes
  // the app ask again, and the user clicks bob. None of this may move the creation to another
  // robot.
  currentRuns.ada = 'somebody-elses';
  deliverNotification('10.0.0.1', 'robot-server/runs', { refetch: true });
  await userEvent.click(screen.getByRole('button', { name: /bob/ }));
  await new Promise(resolve => setTimeout(resolve, 50));
  await waitFor(() => finish());

  await waitFor(() => expect(address()).toBe('/devices/ada/protocol-runs/new-run'));
  // Nothing has been written to bob, though he was clicked in the meantime.
  expect(writes).toEqual(['ada POST /protocols', 'ada POST /runs']);
});

const CSV_PARAMETERS: RunTimeParameter[] = ['plate', 'samples'].map(name => ({
  type: 'csv_file',
  variableName: name,
  displayName: name,
}));
/**
 * Two CSV parameters mean two file uploads, followed by the protocol and the run. The first two
 * entries are equal, so a failure keyed on them strikes the first upload.
 */
const steps = ['POST /dataFiles', 'POST /dataFiles', 'POST /protocols', 'POST /runs'].map(
  step => `ada ${step}`,
);

// A status of 0 marks a request that gets no response at all, which fetch reports by rejecting
// with a TypeError.
test.each([
  [steps[0]!, 507, 'Disk full'],
  [steps[2]!, 0, /not reachable at IP address 10.0.0.1/],
  [steps[3]!, 409, /This robot is busy/],
])('after a failure of %s the user reads why and can try again', async (step, status, message) => {
  await openSlideout(CSV_PARAMETERS);
  await press('Continue to parameters');
  // The first file input is looked up afresh in each turn, so the second file goes to whichever
  // input then comes first.
  for (const { variableName } of CSV_PARAMETERS) {
    await userEvent.upload(
      screen.getAllByTestId('file_input')[0]!,
      new File(['A1,3'], `${variableName}.csv`),
    );
  }
  nextAnswers[step] = () =>
    status === 0
      ? Promise.reject(new TypeError('Failed to fetch'))
      : Response.json({ errors: [{ detail: 'Disk full' }] }, { status });
  const confirm = screen.getByRole('button', { name: 'Confirm values' });
  // A double click must not send things twice; the comparison of writes below would show it.
  await userEvent.dblClick(confirm);
  expect((await screen.findByRole('alert')).textContent).toMatch(message);
  // Nothing follows the step that failed. For the protocol step the index is 2, so the first three
  // writes are expected; for an upload it is 0, so a single one.
  expect(writes).toEqual(steps.slice(0, steps.indexOf(step) + 1));

  writes = [];
  await userEvent.dblClick(confirm);
  await waitFor(() => expect(address()).toBe('/devices/ada/protocol-runs/new-run'));
  // The second attempt starts from the beginning and uploads both files again, whichever step
  // failed before.
  expect(writes).toEqual(steps);
});

test('a file that has gone since it was chosen is named, and the robot asked for nothing', async () => {
  await openSlideout(CSV_PARAMETERS.slice(0, 1));
  await press('Continue to parameters');
  // Chromium gives it no size any more.
  const file = Object.assign(new File([], 'plate.csv'), {
    // Set on the object itself, this hides the inherited method and rejects as a browser does when
    // a chosen file has been deleted or moved.
    arrayBuffer: () => Promise.reject(new DOMException('', 'NotFoundError')),
  });
  await userEvent.upload(screen.getByTestId('file_input'), file);
  await press('Confirm values');
  expect((await screen.findByRole('alert')).textContent).toMatch(/plate\.csv.*can no longer be read/);
  // The files have to be read before the first request, or an upload or a protocol would already
  // be on the robot.
  expect(writes).toEqual([]);
});

test('closing the slideout stops what has not been sent yet', async () => {
  await openSlideout();
  let finish = notYet;
  nextAnswers['ada POST /protocols'] = () =>
    new Promise(resolve => {
      finish = () => resolve(data({ id: 'protocol' }));
    });
  await press('Proceed to setup');
  // Pressed while the protocol request is still waiting for its answer, which is given only
  // afterwards.
  await press('exit');
  await waitFor(() => finish());
  // Leaves time for a run request to follow the answer. It would be recorded as soon as it is
  // made, so a short wait is enough to catch it.
  await new Promise(resolve => setTimeout(resolve, 50));
  expect(writes).toEqual(['ada POST /protocols']);
  expect(address()).toBe('/protocols');
});

const SAMPLES: RunTimeParameter = {
  type: 'int',
  variableName: 'samples',
  displayName: 'Samples',
  default: 8,
  value: 8,
  min: 1,
  max: 96,
};

// The first case has no parameters and confirms from page 1. The second goes through page 2,
// changes 8 to 24 and expects the number 24, not the text that was typed.
test.each([
  ['Proceed to setup', [], {}],
  ['Confirm values', [SAMPLES], { samples: 24 }],
])('a robot runs the protocol that is chosen for it, once: %s', async (button, parameters, values) => {
  open(parameters, ({ bob }) => <ChooseProtocolSlideout robot={bob} showSlideout onCloseClick={() => {}} />);
  if (parameters.length > 0) {
    await press('Continue to parameters');
    const field = screen.getByLabelText('Samples');
    await userEvent.clear(field);
    await userEvent.type(field, '24');
  }
  // The helper that presses a button clicks once, so the wait for it to be enabled is repeated
  // here ahead of a double click.
  await waitFor(() =>
    expect(screen.getByRole<HTMLButtonElement>('button', { name: button }).disabled).toBe(false),
  );
  await userEvent.dblClick(screen.getByRole('button', { name: button }));

  await waitFor(() => expect(address()).toBe('/devices/bob/protocol-runs/new-run'));
  expect(writes).toEqual(['bob POST /protocols', 'bob POST /runs']);
  expect(runRequest).toMatchObject({ protocolId: 'protocol', runTimeParameterValues: values });
});
