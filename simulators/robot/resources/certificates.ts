/*
 * Hands out the robot's certificate authority in encrypted and in plain form, and the password for
 * the encrypted one.
 */
import type { EncryptedCerts, PlaintextCerts } from '#contract/robot-api/access.ts';
import { refuse } from '../http/replies.ts';
import { type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** Of requests that the robot's own screen sends. */
const OWN_ADDRESS = /^(localhost|127\.0\.0\.1)(:|$)/;

/** What clients need to trust the robot's secure connections. */
export function certificateRoutes({ access: { keys } }: Robot): Routes {
  return routes({
    'GET /keys/internal/ca/password': ({ headers: { host = '' } }) => {
      // The `Host` header decides, with or without a port: `localhost:8080` passes,
      // `localhost.lan` doesn't. A request without the header is refused.
      if (!OWN_ADDRESS.test(host)) refuse(404, 'NotFound', 'Only the screen of the robot shows the key.');
      return { data: keys.password() };
    },
    'GET /keys/external/ca/encryptedCerts': async (): Promise<{ data: EncryptedCerts }> => {
      // The encryption module is loaded only when a client asks for this, alongside the lookup of
      // the authority.
      const [{ certificate }, { encryptCertificate }] = await Promise.all([
        keys.authority(),
        import('../access/certificates.ts'),
      ]);
      // Encrypts the same certificate twice, with the password at offset 0 and the one before it
      // at -1, so a client that holds either can read it.
      const [current, previous] = [0, -1].map(offset =>
        encryptCertificate(certificate, keys.password(offset).password),
      );
      return { data: { current: { current: current!, previous: previous! } } };
    },
    'GET /keys/external/ca/plaintextCerts': async (): Promise<{ data: PlaintextCerts }> => {
      // This is the authority that comes next, not the one that the encrypted answer holds.
      const { certificate } = await keys.nextAuthority();
      const cert_data = Buffer.from(certificate.rawData).toString('base64url');
      return { data: { next: { cert_data } } };
    },
  });
}
