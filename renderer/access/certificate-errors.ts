import { isLocalTransportHostname } from '#contract/robot-address.ts';
import { isRequestError, NO_ANSWER_MESSAGE } from '#core/api/request-error.ts';

const CERTIFICATE_ERRORS = [
  'ERR_PROXY_CERTIFICATE_INVALID',
  'ERR_SSL_PINNED_KEY_NOT_IN_CERT_CHAIN',
  'ERR_CERT_DATE_INVALID',
  'ERR_CERT_AUTHORITY_INVALID',
  'ERR_CERT_REVOKED',
  'ERR_CERT_INVALID',
];

/** Whether a robot may have failed to answer only because its certificate is unknown; pages can't learn more. */
export function isRobotCertificateError(error: unknown, hostname: string | null | undefined): boolean {
  if (!hostname || isLocalTransportHostname(hostname) || !isRequestError(error) || error.response)
    return false;
  const description = `${error.code} ${error.message}`;
  return (
    error.message === NO_ANSWER_MESSAGE ||
    CERTIFICATE_ERRORS.some(certificateError => description.includes(certificateError))
  );
}
