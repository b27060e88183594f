/*
 * Creates an authority that signs certificates for servers, and locks a certificate with a
 * password. The authority's private key stays inside the closure of `createAuthority`, so signing
 * is possible only through `certifyServer`. The locked form carries the salt and the number of
 * iterations along, so that the password is all a client has to add. The metadata import comes
 * first so that it is in place when the certificate library loads.
 */
import 'reflect-metadata';
import { createCipheriv, createHmac, pbkdf2Sync, randomBytes, type webcrypto } from 'node:crypto';
import {
  AuthorityKeyIdentifierExtension,
  BasicConstraintsExtension,
  KeyUsageFlags,
  KeyUsagesExtension,
  SubjectAlternativeNameExtension,
  SubjectKeyIdentifierExtension,
  type X509Certificate,
  X509CertificateGenerator,
} from '@peculiar/x509';
import type { CertificateBundle } from '#contract/robot-api/access.ts';

/**
 * Serves both steps: the curve is for making keys, the hash for signing with them.
 */
const ALGORITHM = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
const DAY = 24 * 3600 * 1000;
const ITERATIONS = 10_000;

export interface Authority {
  certificate: X509Certificate;
  /** A key and a certificate for a server, as text. */
  certifyServer(name: string): Promise<{ key: string; cert: string }>;
}

/** The robot's own authority: whoever trusts its certificate trusts the robot. */
export async function createAuthority(name: string): Promise<Authority> {
  const keys = await createKeys();
  // The extensions mark it as an authority that may sign only certificates and revocation lists.
  // Both are critical, so a client that does not understand them has to reject the certificate.
  const certificate = await X509CertificateGenerator.createSelfSigned({
    name: `CN=${name} CA`,
    keys,
    signingAlgorithm: ALGORITHM,
    ...createValidity(3650),
    extensions: [
      new BasicConstraintsExtension(true, undefined, true),
      new KeyUsagesExtension(KeyUsageFlags.keyCertSign | KeyUsageFlags.cRLSign, true),
      await SubjectKeyIdentifierExtension.create(keys.publicKey),
    ],
  });

  return {
    certificate,
    // Makes a new key pair on each call, so two calls for the same name give different
    // certificates.
    async certifyServer(serverName) {
      const serverKeys = await createKeys();
      // Issuer name and key identifier have to match the authority's own, as clients use them to
      // link the two. A server named `lab` is certified for the host `lab.local`.
      const serverCertificate = await X509CertificateGenerator.create({
        subject: `CN=${serverName}`,
        issuer: certificate.subject,
        publicKey: serverKeys.publicKey,
        signingKey: keys.privateKey,
        signingAlgorithm: ALGORITHM,
        ...createValidity(365),
        extensions: [
          new BasicConstraintsExtension(false),
          new SubjectAlternativeNameExtension([{ type: 'dns', value: `${serverName}.local` }]),
          await AuthorityKeyIdentifierExtension.create(keys.publicKey),
        ],
      });
      const privateKey = await crypto.subtle.exportKey('pkcs8', serverKeys.privateKey);
      return { key: toPem('PRIVATE KEY', privateKey), cert: serverCertificate.toString('pem') };
    },
  };
}

function createKeys(): Promise<webcrypto.CryptoKeyPair> {
  // The keys have to be extractable, or the server's private key could not be exported as text.
  return crypto.subtle.generateKey(ALGORITHM, true, ['sign', 'verify']);
}

function createValidity(days: number) {
  // Begins a day early, so that a client whose clock is somewhat slow does not find the
  // certificate not yet valid.
  return { notBefore: new Date(Date.now() - DAY), notAfter: new Date(Date.now() + days * DAY) };
}

function toPem(label: string, bytes: ArrayBuffer): string {
  const lines =
    Buffer.from(bytes)
      .toString('base64')
      .match(/.{1,64}/g) ?? [];
  return `-----BEGIN ${label}-----\n${lines.join('\n')}\n-----END ${label}-----\n`;
}

/** Locks a certificate with a password, as a Fernet token of this moment. */
export function encryptCertificate(certificate: X509Certificate, password: string): CertificateBundle {
  // A new salt each time makes the same password lead to a different key.
  const salt = randomBytes(16);
  const key = pbkdf2Sync(password, salt, ITERATIONS, 32, 'sha256');
  // Fernet's order: the first half signs, the second encrypts. Swapped halves would make the token
  // unreadable for other implementations.
  const [signingKey, encryptionKey] = [key.subarray(0, 16), key.subarray(16)];
  const version = Buffer.from([0x80]);
  const time = Buffer.alloc(8);
  // Whole seconds as 8 bytes, highest byte first, as the token format wants them.
  time.writeBigUInt64BE(BigInt(Math.floor(Date.now() / 1000)));
  const vector = randomBytes(16);
  const cipher = createCipheriv('aes-128-cbc', encryptionKey, vector);
  // `final` adds the padding to full blocks of 16 bytes: 500 bytes of certificate become 512.
  const content = Buffer.concat([cipher.update(Buffer.from(certificate.rawData)), cipher.final()]);
  const token = Buffer.concat([version, time, vector, content]);
  // Covers version, time and vector as well as the content, so a change to any of them shows
  // before decryption.
  const signature = createHmac('sha256', signingKey).update(token).digest();
  return {
    cert_data: Buffer.concat([token, signature]).toString('base64url'),
    key_salt: salt.toString('base64url'),
    kdf_iterations: ITERATIONS,
  };
}
