/*
 * Holds the typed key and the last error for a form, and runs the import as a mutation. The import
 * fetches the encrypted certificates, has one installed with the key, and then makes a request
 * that succeeds only if the installation worked. A step that throws ends the import, and onError
 * turns its message into the error that the form shows.
 */
import { useMutation } from '@tanstack/react-query';
import { useState } from 'react';
import type { CertificateBundle } from '#contract/robot-api/access.ts';
import { getEncryptedCerts, getPlaintextCerts } from '#core/api/access.ts';
import type { ApiHost } from '#core/api/host.ts';
import { useApiHostWith } from '#core/api/host-context.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { installEncryptedRobotCert, installPlaintextRobotCert } from '#core/bridge/requests.ts';
import { hostQueryKey } from '#core/data/query-keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { WITHOUT_LOGIN } from './without-login.ts';

/** Makes the application trust the page's robot, by the encryption key that the robot shows. */
export function useRobotCertImport({ onSuccessfulImport }: { onSuccessfulImport: () => void }) {
  const { t } = useTranslation('device_settings');
  const host = useApiHostWith(WITHOUT_LOGIN);
  const [passwordValue, setPassword] = useState('');
  const [passwordError, setPasswordError] = useState<string | null>(null);
  const { mutate, isPending } = useMutation({
    mutationKey: hostQueryKey(host, 'encrypted_ca_certs'),
    mutationFn: () => importRobotCerts(host, passwordValue),
    // An error with an empty message is shown as an invalid password.
    onError: error => setPasswordError(getErrorMessage(error) || t('invalid_password')),
  });

  return {
    passwordValue,
    // Typing clears the error, which belonged to the key tried before.
    setPasswordValue(value: string): void {
      setPassword(value);
      setPasswordError(null);
    },
    passwordError,
    importInProgress: isPending,
    /** Whoever has gone elsewhere meanwhile hears nothing of its success. */
    tryImport: () => mutate(undefined, { onSuccess: () => onSuccessfulImport() }),
  };
}

async function importRobotCerts(host: ApiHost, password: string): Promise<void> {
  // The form can be sent while no robot is connected. Throwing here brings that to the user
  // through onError as well.
  if (host === null) throw new Error('Robot is not connected');
  // The outer current is a pair of its own, holding a current and a previous certificate. Both are
  // tried below.
  const certificates = (await getEncryptedCerts(host)).data.data?.current;
  if (!certificates) throw new Error('Failed to fetch CA certificates');
  // The robot may have changed its key since the user read it.
  const isInstalled =
    (await tryInstall(certificates.current, password)) || (await tryInstall(certificates.previous, password));
  // tryInstall has turned the cause into false by now, so a wrong key, a missing certificate and a
  // failed installation look alike.
  if (!isInstalled) throw new Error('Certificate install failed, probably bad password');

  // Goes over HTTPS, and so only through when the robot proves itself by the installed certificate.
  const { status, statusText, data } = await getPlaintextCerts(host);
  if (status !== 200) throw new Error(`Could not fetch CA certificates: ${status} ${statusText}`);
  const { next } = data.data;
  // The upcoming certificate, if there is one, comes in plain text over the connection just
  // proven, and so needs no key.
  if (next) await installPlaintextRobotCert({ certificateData: next.cert_data });
}

async function tryInstall(certificate: CertificateBundle | null, password: string): Promise<boolean> {
  // A missing certificate counts as not installed. If current fails and previous is null, the
  // result is false twice and the import fails.
  if (!certificate) return false;
  const { cert_data: certificateData, key_salt: salt, kdf_iterations: iterations } = certificate;
  // A rejection becomes false, or else a failure with the current certificate would end the import
  // before the previous one is tried.
  return installEncryptedRobotCert({ certificateData, password, salt, iterations }).catch(() => false);
}
