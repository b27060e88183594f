import type { EncryptedCerts, PlaintextCerts } from '#contract/robot-api/access.ts';
import { type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** What clients need to trust the robot's secure connections. */
export function certificateRoutes({ access: { keys } }: Robot): Routes {
  return routes({
    'GET /keys/internal/ca/password': () => ({ data: keys.password() }),
    'GET /keys/external/ca/encryptedCerts': async (): Promise<{ data: EncryptedCerts }> => {
      const [{ certificate }, { encryptCertificate }] = await Promise.all([
        keys.authority(),
        import('../access/certificates.ts'),
      ]);
      const [current, previous] = [0, -1].map(offset =>
        encryptCertificate(certificate, keys.password(offset).password),
      );
      return { data: { current: { current: current!, previous: previous! } } };
    },
    'GET /keys/external/ca/plaintextCerts': async (): Promise<{ data: PlaintextCerts }> => {
      const { certificate } = await keys.nextAuthority();
      const cert_data = Buffer.from(certificate.rawData).toString('base64url');
      return { data: { next: { cert_data } } };
    },
  });
}
