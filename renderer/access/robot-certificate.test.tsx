/*
 * Runs the import of a robot certificate from the first key request to the closing of the dialog,
 * against a fake robot and a stubbed shell. The robot's answers hold two locked certificates, and
 * the stub accepts the typed key just for the previous one, so the test passes only if both are
 * tried. A table then checks which errors, on which hosts, may mean that the computer doesn't know
 * the certificate.
 */
import { screen, waitFor } from '@testing-library/react';
import { userEvent } from '@testing-library/user-event';
import { afterEach, expect, test, vi } from 'vitest';
import { REQUESTS } from '#contract/channels.ts';
import { CLIENT_DATA_KEYS } from '#contract/robot-api/system.ts';
import { noAnswerError, refusedError } from '#core/api/request-error.ts';
import { createFakeRobot, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { isRobotCertificateError } from './certificate-errors.ts';
import { RobotCertImportModal } from './RobotCertImportModal.tsx';

afterEach(() => vi.unstubAllGlobals());

test('the key that showed just before still counts, and an old login is no hindrance', async () => {
  // Stands in for the shell: a locked certificate opens only with the right pair of key and data,
  // while other channels resolve to true.
  const invoke = vi.fn(async (channel: string, { password, certificateData }: Record<string, unknown>) => {
    const isRight = password === 'key' && certificateData === 'locked before';
    if (channel === REQUESTS.installEncryptedCertificate && !isRight) throw new Error('Incorrect password');
    return true;
  });
  vi.stubGlobal('APP_SHELL_REMOTE', { ipc: { invoke } });
  const displayRequests = `/clientData/${CLIENT_DATA_KEYS.ENCRYPTION_KEYS}` as const;
  const locked = (cert_data: string) => ({ cert_data, key_salt: 'salt', kdf_iterations: 10 });
  const robot = createFakeRobot({
    [`GET ${displayRequests}`]: { data: { keyDisplayRequestedNonces: { other: true } } },
    // What is written becomes the next answer to the GET, so later reads see the dialog's own
    // changes.
    [`PUT ${displayRequests}`]: ({ data }: { data?: unknown }) => {
      robot.answers[`GET ${displayRequests}`] = data;
    },
    'GET /keys/external/ca/encryptedCerts': {
      data: { current: { current: locked('locked now'), previous: locked('locked before') } },
    },
    'GET /keys/external/ca/plaintextCerts': { data: { next: { cert_data: 'next' } } },
  });
  // The host has a login, yet the check of the headers below demands that no request carries it.
  robot.host.token = 'old';
  const keyRequests = () =>
    Object.keys(
      (robot.answers[`GET ${displayRequests}`] as { data: { keyDisplayRequestedNonces: object } }).data
        .keyDisplayRequestedNonces,
    );
  const onClose = vi.fn(() => unmount());
  const { unmount } = renderWithRobot(<RobotCertImportModal onClose={onClose} />, { robot });
  // One entry is "other", which was there from the start; the second is the dialog's own.
  await waitFor(() => expect(keyRequests()).toHaveLength(2));

  // Typed without a click, so the field must have the focus already. "ke" fits neither
  // certificate.
  await userEvent.keyboard('ke');
  await userEvent.click(screen.getByText('Submit'));
  await screen.findByText(/^This key does not match/);
  await userEvent.type(screen.getByRole('textbox'), 'y');
  // One more letter takes the error away before anything is sent again.
  expect(screen.queryByText(/^This key does not match/)).toBeNull();
  await userEvent.keyboard('{Enter}');
  await waitFor(() => expect(onClose).toHaveBeenCalledTimes(1));

  expect(invoke).toHaveBeenLastCalledWith(REQUESTS.installPlaintextCertificate, { certificateData: 'next' });
  // The dialog must take back its own request and leave the foreign one alone.
  await waitFor(() => expect(keyRequests()).toEqual(['other']));
  expect(robot.requests.filter(({ headers }) => 'Authorization' in headers)).toEqual([]);
  // Of all requests, just the one for the plain certificates may use https.
  expect(robot.requests.filter(({ baseURL }) => baseURL.startsWith('https')).map(({ url }) => url)).toEqual([
    '/keys/external/ca/plaintextCerts',
  ]);
});

test.each([
  ['no answer from a robot on the network', noAnswerError(), '10.0.0.7', true],
  ['no answer through the cable', noAnswerError(), 'quillmark-usb', false],
  ['a refusal', refusedError({ status: 400, statusText: '', data: {} }), '10.0.0.7', false],
  ['a fault of our own', new Error('Network Error'), '10.0.0.7', false],
])('whether the certificate may be unknown after %s', (_, error, hostname, isPossible) => {
  expect(isRobotCertificateError(error, hostname)).toBe(isPossible);
});
