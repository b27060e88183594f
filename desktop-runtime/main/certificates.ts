import { createHash, X509Certificate } from 'node:crypto';
import { connect } from 'node:tls';
import type { Certificate } from 'electron';
import type { Session } from '../browser/connection.ts';

const ANSWER_TIME_MS = 10_000;

/**
 * Asks `isTrusted` about every certificate that the browser itself refuses.
 *
 * The browser doesn't say which certificate it was shown, so the server is asked for it once more. Whoever can
 * tell the two connections apart could show another one each time; the real runtime has no such gap.
 */
export async function watchCertificates(
  session: Session,
  isTrusted: (url: string, error: string, certificate: Certificate) => Promise<boolean>,
): Promise<void> {
  session.on('Security.certificateError', async ({ eventId, errorType, requestURL }) => {
    const trusted = await fetchCertificate(new URL(requestURL)).then(
      certificate => isTrusted(requestURL, errorType, certificate),
      () => false,
    );
    const action = trusted ? 'continue' : 'cancel';
    await session.send('Security.handleCertificateError', { eventId, action }).catch(() => {});
  });
  await Promise.all([
    session.send('Security.enable'),
    session.send('Security.setOverrideCertificateErrors', { override: true }),
  ]);
}

function fetchCertificate({ hostname, port }: URL): Promise<Certificate> {
  return new Promise((resolve, reject) => {
    const host = hostname.replace(/^\[|\]$/g, '');
    const socket = connect({ host, port: Number(port || 443), rejectUnauthorized: false }, () => {
      const { raw } = socket.getPeerCertificate();
      socket.destroy();
      resolve(describe(new X509Certificate(raw)));
    });
    socket.setTimeout(ANSWER_TIME_MS, () => socket.destroy(new Error('No answer')));
    socket.on('error', reject);
  });
}

/** The members of the runtime's certificate record that can be told from the certificate alone. */
function describe(certificate: X509Certificate): Certificate {
  const { subject, issuer, raw, serialNumber, validFrom, validTo } = certificate;
  return {
    data: certificate.toString(),
    fingerprint: `sha256/${createHash('sha256').update(raw).digest('base64')}`,
    subjectName: commonName(subject),
    issuerName: commonName(issuer),
    serialNumber,
    validStart: Date.parse(validFrom) / 1000,
    validExpiry: Date.parse(validTo) / 1000,
  } as Certificate;
}

function commonName(principal: string): string {
  return principal.match(/^CN=(.*)$/m)?.[1] ?? '';
}
