import type { X509Certificate } from 'node:crypto';
import { createLogger } from '../log/logger.ts';

const log = createLogger('certs');

const isExpired = ({ validTo }: X509Certificate): boolean => Date.parse(validTo) < Date.now();
const isNotYetValid = ({ validFrom }: X509Certificate): boolean => Date.parse(validFrom) > Date.now();

/** Whether a stored certificate is worth keeping: one that isn't valid yet will be. */
export function validateCertShouldLoad(certificate: X509Certificate): X509Certificate | null {
  return isExpired(certificate) ? null : certificate;
}

/** Whether a certificate proves anything today. */
export function validateCertShouldVerify(certificate: X509Certificate): X509Certificate | null {
  const refusal = isExpired(certificate) ? 'expired' : isNotYetValid(certificate) ? 'not yet valid' : null;
  if (refusal === null) return certificate;
  log.silly(`Certificate ${certificate.fingerprint256} invalid for verification (${refusal})`);
  return null;
}

/**
 * Whether one of the known authorities itself has issued the presented certificate, and both are valid today. The
 * name in the certificate doesn't count, as robots are reached by addresses that change.
 */
export function validateCert(
  presented: X509Certificate,
  knownCertificates: Iterable<X509Certificate>,
): boolean {
  if (!validateCertShouldVerify(presented)) {
    log.warn('Invalid certificate from request, denying');
    return false;
  }
  for (const known of knownCertificates) {
    if (isNotYetValid(known)) {
      log.silly(`Ignoring cert ${known.fingerprint256}, not yet valid`);
    } else if (
      validateCertShouldVerify(known) &&
      presented.checkIssued(known) &&
      presented.verify(known.publicKey)
    ) {
      log.silly('good sign match for cert, allowing');
      return true;
    }
  }
  log.info('no sign match for cert, denying');
  return false;
}
