/*
 * Renders the provider around a small page and checks which host the page is given as the
 * discovery list and the login change. The first test covers a robot on the network, the others
 * one on the cable, whose requests go through a stubbed invoke. Hosts are recorded per render, so
 * the list shows both the values and how often the page was rendered. The last tests send real
 * requests through the host they were given.
 */
import { act, render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { afterEach, expect, test, vi } from 'vitest';
import { updateDiscoveryList } from '#contract/actions/discovery.ts';
import type { DiscoveryClientRobot } from '#contract/discovery.ts';
import { logIn, logOut } from '../access/robot-auth-slice.ts';
import { getHealth } from '../api/hardware.ts';
import type { HostConfig, RequestDescription } from '../api/host.ts';
import { useApiHost } from '../api/host-context.ts';
import { createWindowStore } from '../store/create-window-store.ts';
import { ApiHostProvider } from './ApiHostProvider.tsx';

afterEach(() => void vi.unstubAllGlobals());

function robotAt(name: string, ip: string, port = 31950): DiscoveryClientRobot {
  return { name, health: null, serverHealth: null, addresses: [{ ip, port }] } as DiscoveryClientRobot;
}

function Page({ hosts }: { hosts: (HostConfig | null)[] }) {
  // Recorded during render on purpose: an extra render shows up as an extra entry.
  hosts.push(useApiHost());
  return null;
}

/** What everything beneath the provider is given, render by render. */
function showRobot(robotName: string) {
  const store = createWindowStore();
  const hosts: (HostConfig | null)[] = [];
  render(
    <Provider store={store}>
      <ApiHostProvider robotName={robotName}>
        <Page hosts={hosts} />
      </ApiHostProvider>
    </Provider>,
  );
  return {
    hosts,
    // Wrapped in act, so React has rendered the change before the next line of the test looks at
    // hosts.
    dispatch: (action: Parameters<typeof store.dispatch>[0]) => act(() => store.dispatch(action)),
  };
}

test('pages follow the address of their robot and the login there', () => {
  const { hosts, dispatch } = showRobot('Ada');
  // Ada isn't in the discovery list yet, so there is no host.
  expect(hosts).toEqual([null]);
  dispatch(updateDiscoveryList([robotAt('Ada', 'fd00:0:cafe:fefe::1')]));
  // News of other robots concern nobody here.
  dispatch(updateDiscoveryList([robotAt('Ada', 'fd00:0:cafe:fefe::1'), robotAt('Bo', '10.0.0.6')]));
  const user = { username: 'ada', fullName: 'Ada', accountType: 'Admin' } as never;
  dispatch(logIn({ robotName: 'Ada', user, accessToken: 'token', refreshToken: null, expiresAt: null }));
  dispatch(logOut({ robotName: 'Ada' }));
  // The discovery list that added Bo leaves no entry here: Ada's host stayed the same, and the
  // page wasn't rendered again.
  expect(hosts.map(host => host && [host.hostname, host.port, host.token, host.requestor])).toEqual([
    null,
    ['fd00:0:cafe:fefe::1', 31950, null, undefined],
    ['fd00:0:cafe:fefe::1', 31950, 'token', undefined],
    ['fd00:0:cafe:fefe::1', 31950, null, undefined],
  ]);
});

test('the robot on the cable is reached through the main process', async () => {
  // The answer carries its body as plain byte values, three of them.
  const invoke = vi.fn(async () => ({ error: null, status: 200, statusText: 'OK', data: [0, 127, 255] }));
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { invoke, on: () => {}, send: () => {} } });
  const { hosts, dispatch } = showRobot('Ada');
  dispatch(updateDiscoveryList([robotAt('Ada', 'quillmark-usb')]));
  // Set because the address is the one of the cable; in the test above it is undefined.
  const send = hosts.at(-1)!.requestor!;

  const bytes = new TextEncoder().encode('abc').buffer;
  const data = new FormData();
  data.append('kind', 'standard');
  // The file is empty, but its arrayBuffer is replaced to hand out bytes, so the expected value
  // below is known.
  data.append('files', Object.assign(new File([], 'protocol.py'), { arrayBuffer: async () => bytes }));
  const request: RequestDescription = {
    method: 'POST',
    baseURL: 'http://quillmark-usb:31950',
    url: '/protocols',
    params: {},
    headers: {},
    data,
    responseType: 'blob',
  };
  const answer = await send(request);

  // The form travels as a list of entries in the order they were appended, a file as its buffer
  // along with its filename.
  expect(invoke).toHaveBeenCalledWith('usb:request', {
    ...request,
    data: {
      proxiedFormData: [
        { type: 'string', name: 'kind', value: 'standard' },
        { type: 'file', name: 'files', value: bytes, filename: 'protocol.py' },
      ],
    },
  });
  // The request asked for a blob, so the three byte values have been put together into one of size
  // 3.
  expect((answer.data as Blob).size).toBe(3);

  const refusal = { isAxiosError: true, message: 'Request failed with status code 502' };
  invoke.mockResolvedValue({ error: refusal } as never);
  // The error from the main process must be thrown as the very same object, not wrapped in a new
  // one.
  await expect(send(request)).rejects.toBe(refusal);
});

test('a robot that has left the cable gets nothing that would reach the next one there', async () => {
  const invoke = vi.fn(async () => ({ error: null, status: 200, statusText: 'OK', data: {} }));
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { invoke, on: () => {}, send: () => {} } });
  const { hosts, dispatch } = showRobot('Ada');
  dispatch(updateDiscoveryList([robotAt('Ada', 'quillmark-usb')]));
  // Ada has to have been on the cable first, so that there is a last host to hold on to. Now she
  // has no address, and Bo answers at the one she had.
  dispatch(updateDiscoveryList([{ ...robotAt('Ada', ''), addresses: [] }, robotAt('Bo', 'quillmark-usb')]));
  const host = hosts.at(-1)!;
  // The page still has a host for Ada, but without a token.
  expect(host).toMatchObject({ robotName: 'Ada', token: null });
  // The host compares the current address of Ada, not of whoever is on the cable, so the request
  // fails before invoke is reached.
  await expect(getHealth(host)).rejects.toThrow('Network Error');
  expect(invoke).not.toHaveBeenCalled();
  // What a page that has closed meanwhile still has to end reaches the robot once it is back.
  dispatch(updateDiscoveryList([robotAt('Ada', 'quillmark-usb')]));
  // This is the host object from before the return. It works again because the address is looked
  // up in the store at each request.
  expect(await getHealth(host)).toHaveProperty('status', 200);
});
