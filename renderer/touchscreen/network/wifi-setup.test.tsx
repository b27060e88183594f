/*
 * Checks the request built for a chosen network, then plays the whole setup against a fake robot.
 * The fake answers '/wifi/configure' from a list that each test controls, so failures, late
 * answers and silence come in a known order. The screens are driven as a user would drive them,
 * through button names and the password field, and the recorded requests show what was really
 * sent.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { configInitialized } from '#contract/actions/config.ts';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { Config } from '#contract/config.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { createWindowStore } from '#core/store/create-window-store.ts';
import {
  createFakeRobot,
  type RobotSurroundings,
  refuse,
  renderWithRobot,
} from '#renderer/testing/fake-robot.tsx';
import { WifiSetup } from './WifiSetup.tsx';
import { getWifiConfigureRequest } from './wifi-request.ts';

// Each row pairs a choice with the request it must become. A typed name sets hidden to true, a
// picked one to false.
test.each([
  [
    { isTyped: false, securityType: 'wpa-psk' },
    { hidden: false, securityType: 'wpa-psk', psk: 'secret' },
  ],
  [
    { isTyped: true, securityType: 'wpa-psk' },
    { hidden: true, securityType: 'wpa-psk', psk: 'secret' },
  ],
  [
    { isTyped: false, securityType: 'none' },
    { hidden: false, securityType: 'none' },
  ],
] as const)('asks for a network like %o', (choice, request) => {
  // The password is passed in every row, also for 'none', to show that an open network's request
  // carries no psk.
  expect(getWifiConfigureRequest({ ssid: 'Lab', password: 'secret', ...choice })).toEqual({
    ssid: 'Lab',
    ...request,
  });
});

/**
 * Waits for the button to appear and then to be enabled, since React doesn't call onClick for a
 * click on a disabled button.
 */
async function press(name: string): Promise<void> {
  const button = await screen.findByRole<HTMLButtonElement>('button', { name });
  await waitFor(() => expect(button.disabled).toBe(false));
  fireEvent.click(button);
}

/**
 * Stands in for the page and the list with the least markup that works: the page shows a button
 * only when it is given a text, and the list offers one network, 'Lab'. Finding the 'Lab' button
 * again therefore means that the setup is back at its list.
 */
function renderSetup(surroundings: RobotSurroundings): void {
  renderWithRobot(
    <WifiSetup
      Page={({ children, buttonText, buttonIsDisabled, onClickButton }) => (
        <>
          {buttonText && (
            <button type="button" disabled={buttonIsDisabled} onClick={onClickButton}>
              {buttonText}
            </button>
          )}
          {children}
        </>
      )}
      passwordTitle=""
      renderList={({ handleNetworkPress }) => (
        <button type="button" onClick={() => handleNetworkPress('Lab')}>
          Lab
        </button>
      )}
    />,
    surroundings,
  );
}

test('keeps the password until it has worked or was wrong', async () => {
  // Used up from the front, one for each attempt: a server error with a message, a refusal that
  // counts as a wrong password, and null for success.
  const answers = [refuse(500, { message: 'No antenna' }), refuse(400), null];
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /wifi/configure': () => {
      const failure = answers.shift();
      if (failure) throw failure;
      return {};
    },
  });
  // Collects the psk of each configure request in the order sent, leaving out the other calls.
  const sentPasswords = () =>
    robot.requests
      .filter(({ url }) => url === '/wifi/configure')
      .map(({ data }) => (data as { psk: string }).psk);
  renderSetup({ robot });

  await press('Lab');
  await press('Continue');
  fireEvent.change(screen.getByLabelText('Enter password'), { target: { value: 'secret' } });
  await press('Connect');
  expect(await screen.findByText('No antenna')).toBeTruthy();
  // After the 500 this sends 'secret' again without asking. After the 400 the same button leads
  // back to an emptied field, hence 'secret' twice and then 'better'.
  await press('Try again');
  expect(await screen.findByText('Incorrect password for Lab')).toBeTruthy();
  await press('Try again');
  const field = screen.getByLabelText<HTMLInputElement>('Enter password');
  expect(field.value).toBe('');
  fireEvent.change(field, { target: { value: 'better' } });
  await press('Connect');
  expect(await screen.findByRole('button', { name: 'Lab' })).toBeTruthy();
  expect(sentPasswords()).toEqual(['secret', 'secret', 'better']);
});

test('lets nobody wait for a robot that has fallen silent, and takes its answer all the same', async () => {
  // Holds the resolver of each request, so the test decides when, and in which order, the robot
  // answers.
  const answers: (() => void)[] = [];
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /wifi/configure': () => new Promise<object>(resolve => answers.push(() => resolve({}))),
  });
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { send() {} } });
  const store = createWindowStore();
  store.dispatch(configInitialized({ isOnDevice: true, language: {} } as unknown as Config));
  // Reports the robot as discovery would, with one health status for both of its servers. The act
  // call lets React render the change before the next line looks at the screen.
  const hear = (healthStatus: string) => {
    const address = {
      ip: 'localhost',
      port: 31950,
      seen: false,
      healthStatus,
      serverHealthStatus: healthStatus,
    };
    const found = { name: 'Marigold', health: {}, addresses: [address] } as unknown as DiscoveryClientRobot;
    act(() => void store.dispatch(updateDiscoveryList([found])));
  };
  // The robot has to be known as healthy before the setup is drawn with the same store.
  hear('ok');
  renderSetup({ robot, store });
  async function join(network: string): Promise<void> {
    await press(network);
    await press('Continue');
    fireEvent.change(screen.getByLabelText('Enter password'), { target: { value: 'secret' } });
    await press('Connect');
    await screen.findByText(`Connecting to ${network}...`);
  }

  await join('Lab');
  hear('unreachable');
  await press('Change network');
  hear('ok');
  await join('Lab');
  // Both attempts must have reached the robot before answers[0] and answers[1] can be told apart
  // as the old one and the new one.
  await waitFor(() => expect(answers).toHaveLength(2));
  // The first attempt was given up with 'Change network', so its late success must not end the
  // second one, though both are for 'Lab'.
  await act(async () => answers[0]!());
  expect(screen.getByText('Connecting to Lab...')).toBeTruthy();
  hear('unreachable');
  expect(screen.getByText('Unable to connect to Lab')).toBeTruthy();
  // The second attempt is still the current one. Its answer counts even though the screen has
  // already reported a failure.
  answers[1]!();
  expect(await screen.findByRole('button', { name: 'Lab' })).toBeTruthy();
});
