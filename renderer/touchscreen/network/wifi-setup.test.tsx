import { fireEvent, screen, waitFor } from '@testing-library/react';
import { expect, test } from 'vitest';
import { createFakeRobot, refuse, renderWithRobot } from '#renderer/testing/fake-robot.tsx';
import { WifiSetup } from './WifiSetup.tsx';
import { getWifiConfigureRequest } from './wifi-request.ts';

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
  expect(getWifiConfigureRequest({ ssid: 'Lab', password: 'secret', ...choice })).toEqual({
    ssid: 'Lab',
    ...request,
  });
});

test('keeps the password until it has worked or was wrong', async () => {
  const answers = [refuse(500, { message: 'No antenna' }), refuse(400), null];
  const robot = createFakeRobot({
    'GET /auth/settings/accessControlEnabled': { data: { accessControlEnabled: false } },
    'POST /wifi/configure': () => {
      const failure = answers.shift();
      if (failure) throw failure;
      return {};
    },
  });
  const sentPasswords = () =>
    robot.requests
      .filter(({ url }) => url === '/wifi/configure')
      .map(({ data }) => (data as { psk: string }).psk);
  const press = async (name: string) => {
    const button = await screen.findByRole<HTMLButtonElement>('button', { name });
    await waitFor(() => expect(button.disabled).toBe(false));
    fireEvent.click(button);
  };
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
    { robot },
  );

  await press('Lab');
  await press('Continue');
  fireEvent.change(screen.getByLabelText('Enter password'), { target: { value: 'secret' } });
  await press('Connect');
  expect(await screen.findByText('No antenna')).toBeTruthy();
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
