/*
 * Connects the windows and the store of robot authorities in both directions. Install requests
 * arrive with encrypted or plain bytes and meet in one function, which parses them, has the
 * certificate written to disk and put into the shared map. When Chromium objects to a server's
 * certificate, that same map decides whether the connection may go on after all. An authority
 * installed during the run therefore counts from the next such event, without a restart.
 */
import { X509Certificate } from 'node:crypto';
import { app, ipcMain } from 'electron';
import type { EncryptedCertInstallRequest, PlaintextCertInstallRequest } from '#contract/certificates.ts';
import { REQUESTS } from '#contract/channels.ts';
import { createLogger } from '../log/logger.ts';
import { decryptFromQMDetails } from './decryption.ts';
import { knownCertificates, loadCertificatesFromDisk, saveCertificateToDisk } from './store.ts';
import { validateCert } from './validation.ts';

const log = createLogger('certs');

/** Lets windows reach the robots whose certificate authorities are installed, and install further ones. */
export async function registerCertIPC(): Promise<void> {
  ipcMain.handle(REQUESTS.installEncryptedCertificate, (_event, request: EncryptedCertInstallRequest) =>
    encryptedCertInstallListener(request),
  );
  ipcMain.handle(REQUESTS.installPlaintextCertificate, (_event, request: PlaintextCertInstallRequest) =>
    plaintextCertInstallListener(request),
  );
  app.on('certificate-error', (event, _contents, url, _error, certificate, answer) => {
    if (!isKnownRobot(url, certificate.data)) return;
    // Electron refuses the connection by default, and the answer below counts only once that
    // default is prevented.
    event.preventDefault();
    answer(true);
  });
  // Comes last, so the handlers are in place while the folder is still being read, and stay in
  // place if reading it fails.
  await loadCertificatesFromDisk();
}

async function encryptedCertInstallListener(request: EncryptedCertInstallRequest): Promise<true> {
  const { password, salt, iterations, certificateData } = request;
  return install('encrypted', await decryptFromQMDetails(password, salt, iterations, certificateData));
}

async function plaintextCertInstallListener(request: PlaintextCertInstallRequest): Promise<true> {
  return install('plaintext', Buffer.from(request.certificateData, 'base64url'));
}

async function install(form: 'encrypted' | 'plaintext', bytes: Buffer): Promise<true> {
  // Throws on bytes that are no certificate, so the request is rejected before anything is
  // written.
  const certificate = new X509Certificate(bytes);
  const { ca, issuer, validTo } = certificate;
  log.silly(`got ${form} cert, ca: ${ca} signer: ${issuer} notAfter: ${validTo}`);
  await saveCertificateToDisk(certificate);
  return true;
}

/** A robot's authority vouches for robots alone, never for what answers at the port of web sites. */
function isKnownRobot(url: string, presentedCertificate: string): boolean {
  // URL gives an empty port for the scheme's default: 443 in an https address reads as '', while
  // 8443 reads as '8443' and goes on to the check.
  if (new URL(url).port === '') return false;
  try {
    return validateCert(new X509Certificate(presentedCertificate), knownCertificates.values());
  } catch {
    return false;
  }
}
