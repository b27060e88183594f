/*
 * Checks the robot list against a real store that is fed with discovery reports. Four tests draw
 * the page or a single card and look at the screen, with the robot's answers faked where they
 * matter. The last two draw nothing: one compares the robots that the selector returns, the other
 * steps getNextPlaces through time. Clock, fetch and IntersectionObserver are global, so a test
 * that replaces one has to put it back.
 */
import { act, fireEvent, screen, within } from '@testing-library/react';
import type { ReactElement } from 'react';
import { useLocation } from 'react-router';
import { expect, onTestFinished, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot, HealthStatus } from '#contract/discovery.ts';
import { getDiscoveredRobots } from '#core/robots/discovered-robots.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import { restartStatusChanged } from '#core/store/robot-admin-slice.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { DevicesLanding } from './DevicesLanding.tsx';
import { RobotCard } from './RobotCard.tsx';
import { getNextPlaces } from './useSteadyGroups.ts';

/**
 * Makes a discovery entry with one address. Of health only null or not null counts, since the
 * model is fixed. The server part is ok throughout, so a robot with a bad healthStatus is one that
 * is reachable but not responding. The cast allows for leaving out fields that these tests do not
 * need.
 */
const robot = (name: string, healthStatus: HealthStatus, health: object | null = {}) =>
  ({
    name,
    health: health && { robot_model: 'RU-3 Voziredu' },
    serverHealth: null,
    addresses: [{ ip: '127.0.0.9', port: 1, healthStatus, serverHealthStatus: 'ok', seen: true }],
  }) as unknown as DiscoveryClientRobot;

test('robots stand in two sections, and those that cannot work say why', () => {
  const store = createWindowStore();
  // Wrapped in act, so that React has drawn the new list before the next expectation.
  const find = (...robots: DiscoveryClientRobot[]) =>
    act(() => void store.dispatch(updateDiscoveryList(robots)));
  renderWithRobot(<DevicesLanding />, { store });
  expect(screen.getByText('No robots found')).toBeTruthy();

  // Here bob is connectable, cy is healthy but has sent no health data, and ada and dee cannot be
  // used.
  find(robot('ada', 'notOk'), robot('bob', 'ok'), robot('cy', 'ok', null), robot('dee', 'unreachable'));
  const [available, unavailable] = [...document.querySelectorAll('section')].map(section => within(section));
  // The title of a section is a heading of level 2 as well, so it comes first in the result,
  // before the robot names.
  const namesIn = (section = available) =>
    section!.queryAllByRole('heading', { level: 2 }).map(h => h.textContent);
  expect(namesIn()).toEqual(['Available (2)', 'bob', 'cy']);
  // Only bob shows attached hardware: cy is listed as available, too, but is not connectable.
  expect(available!.getAllByText('Instruments')).toHaveLength(1);
  // As bob is connectable, this section starts closed, and the cards of ada and dee are not in the
  // document yet.
  expect(namesIn(unavailable)).toEqual(['Not available (2)']);

  // The header is the only button in the section while it is closed, so no name is needed to find
  // it.
  fireEvent.click(unavailable!.getByRole('button'));
  expect(namesIn(unavailable)).toEqual(['Not available (2)', 'ada', 'dee']);
  expect(unavailable!.getAllByText(/not responding correctly/)).toHaveLength(2);
  // The restart takes the place of dee's error, so the number of errors falls from two to one.
  act(() => void store.dispatch(restartStatusChanged('dee', 'restart-in-progress', null, new Date())));
  expect(unavailable!.getByText('Restarting robot...')).toBeTruthy();
  expect(unavailable!.getAllByText(/not responding correctly/)).toHaveLength(1);
  fireEvent.click(unavailable!.getByRole('button', { name: 'Menu: ada' }));
  fireEvent.click(screen.getByText('Why is this robot unavailable?'));
  expect(screen.getByRole('dialog')).toBeTruthy();
});

test('a robot that fills up while its card is shown says so, and leads to its files', async () => {
  // The fake clock also moves along with real time; otherwise the waiting of findByText and the
  // like would stand still.
  vi.useFakeTimers({ shouldAdvanceTime: true });
  const store = createWindowStore();
  store.dispatch(updateDiscoveryList([robot('ada', 'ok')]));
  const health = (isDiskSpaceBelowRunStartLimit: boolean) => ({
    disk_details: { isDiskSpaceBelowRunStartLimit },
  });
  const fake = createFakeRobot({
    'GET /health': health(false),
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
  });
  renderWithRobot(
    <>
      <RobotCard robot={getDiscoveredRobots(store.getState())[0]!} />
      <CurrentPath />
    </>,
    { store, robot: fake },
  );
  // Waits for a first answer of the fake robot, so that the change below happens under a card
  // already in use.
  await screen.findByText('Tallyguard');
  // Nothing is drawn anew by hand: the card has to ask for the health again by itself within the
  // next thirty seconds.
  fake.answers['GET /health'] = health(true);
  await act(() => vi.advanceTimersByTimeAsync(30_000));
  fireEvent.click(await screen.findByRole('button', { name: 'Manage files' }));
  expect(screen.getByText('/devices/ada/robot-settings/file-manager')).toBeTruthy();
  vi.useRealTimers();
});

test('a closed notice stays closed, and the choice of a protocol open, whatever becomes of the card', async () => {
  // Becomes the callback of the latest observer, by which the test can claim that a card has come
  // into or gone out of sight.
  let report: (entries: object[]) => void = () => {};
  // The observed elements in their order; with a single robot the first one belongs to ada.
  const cards: Element[] = [];
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(callback: typeof report) {
        report = callback;
      }
      observe = (card: Element) => void cards.push(card);
      unobserve(): void {}
    },
  );
  // Runs even if the test fails, and also takes back the fetch that is stubbed further down.
  onTestFinished(() => void vi.unstubAllGlobals());
  const store = createWindowStore();
  store.dispatch(updateDiscoveryList([robot('ada', 'ok')]));
  const answers: Record<string, object> = {
    '/health': { disk_details: { isDiskSpaceBelowRunStartLimit: true } },
    '/auth/settings/accessControlEnabled': { data: { accessControlEnabled: true } },
  };
  // Only the path of a request counts, not its host. A path without an entry is answered with 404.
  vi.stubGlobal('fetch', async (address: string | URL) => {
    const answer = answers[new URL(address).pathname];
    return Response.json(answer ?? null, { status: answer ? 200 : 404 });
  });
  renderWithRobot(<DevicesLanding />, { store });
  await screen.findByRole('button', { name: 'Manage files' });
  fireEvent.click(screen.getByRole('button', { name: /close/i }));
  const scroll = (isIntersecting: boolean) =>
    act(() => report([{ target: cards[0], isIntersecting, boundingClientRect: { height: 50 } }]));
  // Out of sight the card is unmounted, and any state inside it is gone, which puts the closed
  // notice to the test.
  scroll(false);
  expect(screen.queryByText('Tallyguard')).toBeNull();
  scroll(true);
  // Shows that the card is back and has got an answer. Without this wait the missing button below
  // would prove nothing.
  await screen.findByText('Tallyguard');
  expect(screen.queryByRole('button', { name: 'Manage files' })).toBeNull();

  fireEvent.click(screen.getByRole('button', { name: 'Menu: ada' }));
  fireEvent.click(screen.getByText('Run a protocol'));
  // Swaps the robot's menu for that of an unavailable one. The dialog stays, because its state is
  // held above both menus.
  act(() => void store.dispatch(updateDiscoveryList([robot('ada', 'unreachable')])));
  expect(screen.getByRole('dialog')).toBeTruthy();
});

test('a robot whose answers make no sense is no more than a card that says so', async () => {
  // React logs errors that a boundary catches, which would clutter the output of a test that
  // provokes one.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const store = createWindowStore();
  store.dispatch(updateDiscoveryList([robot('ada', 'ok')]));
  // Null where the header reads a field, so drawing the card throws.
  const fake = createFakeRobot({ 'GET /auth/settings/accessControlEnabled': { data: null } });
  renderWithRobot(<RobotCard robot={getDiscoveredRobots(store.getState())[0]!} />, { store, robot: fake });
  expect(await screen.findByText(/not responding correctly/)).toBeTruthy();
  expect(screen.getByRole('heading', { name: 'ada' })).toBeTruthy();
  vi.restoreAllMocks();
});

test('a change of one robot leaves the others as they are', () => {
  const store = createWindowStore();
  store.dispatch(updateDiscoveryList([robot('ada', 'ok'), robot('bob', 'ok')]));
  const [ada, bob] = getDiscoveredRobots(store.getState());
  store.dispatch(updateDiscoveryList([robot('ada', 'ok'), robot('bob', 'notOk')]));
  const [sameAda, otherBob] = getDiscoveredRobots(store.getState());
  // Identity matters here, not equality: the memo around RobotCard skips a robot only if it gets
  // the very same object, although each report brings new ones.
  expect(sameAda).toBe(ada);
  expect(otherBob).not.toBe(bob);
});

test('a robot that is lost for a moment keeps its place, and takes a better one at once', () => {
  // Each step is a group and the second at which it is reported. The loss at second 21 counts
  // afresh after the return at 20: 29 seconds later the robot is still shown as healthy, 31
  // seconds later no longer. The change to failing at 50 does not start the wait again, and the
  // better group at 53 is taken without any.
  const steps = [
    ['healthy', 0],
    ['unreachable', 1],
    ['healthy', 20],
    ['unreachable', 21],
    ['failing', 50],
    ['unreachable', 52],
    ['connectable', 53],
  ] as const;
  // Each result is handed to the next step, since getNextPlaces has to know the earlier places to
  // hold on to them.
  let places: ReturnType<typeof getNextPlaces> = new Map();
  const shown = steps.map(([group, seconds]) => {
    places = getNextPlaces(places, [['ada', group]], seconds * 1000);
    return places.get('ada')?.group;
  });
  expect(shown).toEqual([
    'healthy',
    'healthy',
    'healthy',
    'healthy',
    'healthy',
    'unreachable',
    'connectable',
  ]);
});

/**
 * Writes the router's path into the document, where a test can read to which page a click has led.
 */
function CurrentPath(): ReactElement {
  return <output>{useLocation().pathname}</output>;
}
