/*
 * Checks the form's functions with a table of cases, then drives SelectNetwork against a fake
 * robot. The fake answers by method and path, and the tests steer a join by what those answers
 * give or by changing them midway. One test goes through a refusal and its correction, the other
 * through a join that never gets an answer.
 */
import { screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import type { EapMethod } from '#contract/robot-api/system.ts';
import { noAnswerError } from '#core/api/request-error.ts';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { connectFormToConfigureRequest, validateConnectForm } from './connect-form.ts';
import { SelectNetwork } from './SelectNetwork.tsx';

/**
 * Both options are required, so leaving both out has to yield two errors, in this order.
 */
const METHODS: EapMethod[] = [
  {
    name: 'ttls',
    options: [
      { name: 'identity', displayName: 'User', required: true, type: 'string' },
      { name: 'cert', displayName: 'Certificate', required: true, type: 'file' },
    ],
  },
];
/**
 * Gives back the key itself; the table looks only at which fields have an error, not at the
 * messages.
 */
const t = ((key: string) => key) as never;
const office = { ssid: 'office', securityType: 'wpa-eap' } as const;
const home = { ssid: 'home', securityType: 'wpa-psk' } as const;

// Each row has a title, the picked network, the entered values, the fields with errors and the
// resulting request. The last two are independent: seven characters fail the validation and still
// make a request, because connectFormToConfigureRequest needs no more than an SSID and a security
// type.
test.each([
  ['no name and no type', null, {}, ['ssid'], null],
  ['no type', null, { ssid: 'lab' }, ['securityType'], null],
  [
    'an open network by name',
    null,
    { ssid: 'lab', securityType: 'none' },
    [],
    { ssid: 'lab', securityType: 'none', hidden: true },
  ],
  [
    'seven characters',
    home,
    { psk: '1234567' },
    ['psk'],
    { ssid: 'home', securityType: 'wpa-psk', hidden: false, psk: '1234567' },
  ],
  [
    'two things missing for the method',
    office,
    { securityType: 'ttls' },
    ['eapConfig.identity', 'eapConfig.cert'],
    { ssid: 'office', securityType: 'wpa-eap', hidden: false, eapConfig: { eapType: 'ttls' } },
  ],
  [
    'a key file',
    office,
    { securityType: 'ttls', 'eapConfig.identity': 'me', 'eapConfig.cert': 'key1' },
    [],
    {
      ssid: 'office',
      securityType: 'wpa-eap',
      hidden: false,
      eapConfig: { eapType: 'ttls', identity: 'me', cert: 'key1' },
    },
  ],
])('%s', (_name, network, values, invalidFields, request) => {
  // The order of the keys counts. Validation stops at the first gap among name, type and password,
  // so an empty form reports "ssid" alone, while missing EAP options are reported together.
  expect(Object.keys(validateConnectForm(network, METHODS, values, t))).toEqual(invalidFields);
  expect(connectFormToConfigureRequest(network, values)).toEqual(request);
});

test('a wrong password can be corrected without typing all again', async () => {
  const configure = vi.fn();
  // Holds for the first request only; later ones get the return value set below.
  configure.mockImplementationOnce(() => {
    throw refuse(401, { message: 'Wrong password' });
  });
  configure.mockReturnValue({ ssid: 'lab' });
  // The list is empty, so the way in is to join a network by its name.
  const robot = createFakeRobot({
    'GET /wifi/list': { list: [] },
    'GET /wifi/eap-options': { options: METHODS },
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /wifi/configure': configure,
  });
  renderWithRobot(<SelectNetwork isRobotBusy={false} />, { robot });
  const user = userEvent.setup();
  async function pick(label: string, option: string) {
    await user.click(screen.getByLabelText(label));
    await user.click(await screen.findByText(option));
  }

  await user.click(screen.getByRole('combobox'));
  await user.click(await screen.findByText('Join other network...'));
  await user.type(screen.getByLabelText('* Network name'), 'lab');
  await pick('* Authentication', 'WPA2 Personal');
  await user.type(screen.getByLabelText('* Password'), 'password');
  await user.click(screen.getByRole('button', { name: /connect/i }));
  // Closes the refusal, not the whole join: the mutation is reset and the form returns.
  await user.click(await screen.findByRole('button', { name: /close/i }));
  expect(screen.getByLabelText<HTMLInputElement>('* Network name').value).toBe('lab');
  // Appends to the password that was kept. Had the form been emptied, the second request would
  // carry "1" instead of "password1".
  await user.type(screen.getByLabelText('* Password'), '1');
  await user.click(screen.getByRole('button', { name: /connect/i }));
  await screen.findByText('Your robot is now connected to lab.');
  expect(configure.mock.calls.map(([{ data }]) => data.psk)).toEqual(['password', 'password1']);
});

// The first request ends in an error without a status. The second never settles, so it can succeed
// only by way of isLostOnTheWay.
test.each([
  ['fails', () => Promise.reject(noAnswerError())],
  ['stays open', () => new Promise(() => {})],
])(
  'a robot that is lost on the way to the other network is followed: the request %s',
  async (_name, configure) => {
    // An open network skips the form, so picking it already sends the request.
    const lab = { ssid: 'lab', signal: 80, security: 'none', securityType: 'none', active: false };
    const robot = createFakeRobot({
      'GET /wifi/list': { list: [lab] },
      'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
      'POST /wifi/configure': configure,
    });
    const onNetworkChange = vi.fn();
    renderWithRobot(<SelectNetwork isRobotBusy={false} onNetworkChange={onNetworkChange} />, { robot });
    const user = userEvent.setup();
    await user.click(screen.getByRole('combobox'));
    await user.click(await screen.findByText('lab'));
    await screen.findByText(/^Connecting to/);
    await vi.waitFor(() => expect(robot.calls()).toContain('POST /wifi/configure'));
    // A missing answer mustn't be shown as a failure while the wait is on.
    expect(screen.queryByText('Unable to connect to Wi-Fi')).toBeNull();
    // Lets the next poll find the robot on the new network, the only sign of success that this
    // test gives.
    robot.answers['GET /wifi/list'] = { list: [{ ...lab, active: true }] };
    // Polls come every 2 seconds, and the default timeout of findByText is 1 second, so it needs a
    // longer one.
    await screen.findByText('Your robot is now connected to lab.', {}, { timeout: 4000 });
    // A single call: going from request to success is one change, and false follows only when the
    // dialog is closed.
    expect(onNetworkChange.mock.calls).toEqual([[true]]);
    await user.click(screen.getByRole('button', { name: /close/i }));
    expect(onNetworkChange).toHaveBeenLastCalledWith(false);
  },
);
