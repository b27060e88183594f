/*
 * Keeps the robot authorities in two places that must agree: a folder in the user's data, which
 * lasts, and a map in memory, which the checks read. Loading goes through the folder once, deletes
 * what can't be parsed or has expired, and puts the rest into the map. Saving writes the file
 * first and then fills the map. Both ways make sure of the folder beforehand.
 */
import { X509Certificate } from 'node:crypto';
import { mkdir, readdir, readFile, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { app } from 'electron';
import { writeFileWhole } from '../fs/write-file-whole.ts';
import { createLogger } from '../log/logger.ts';
import { validateCertShouldLoad } from './validation.ts';

const log = createLogger('certs');

export const CERT_SUBDIR = 'robot-certificates';

/** The authorities that vouch for robots, by fingerprint. */
export const knownCertificates = new Map<string, X509Certificate>();

export function getCertDir(): string {
  return join(app.getPath('userData'), CERT_SUBDIR);
}

/**
 * The name follows from the content, so installing the same certificate twice writes one file, not
 * two. A fingerprint 'AB:CD:…' becomes 'ABCD….cer', with the ending that the loader looks for.
 */
export function getCertificateFilename({ fingerprint256 }: X509Certificate): string {
  // Windows allows no colons in file names.
  return `${fingerprint256.replaceAll(':', '')}.cer`;
}

/** Drops the stored certificates that are of no use any more. */
export async function loadCertificatesFromDisk(): Promise<void> {
  const directory = await ensureCertDir();
  log.info(`Reading robot certificates from ${directory}`);
  for (const entry of await readdir(directory, { withFileTypes: true })) {
    if (entry.isFile() && entry.name.endsWith('.cer')) await loadCertificate(join(directory, entry.name));
  }
}

async function loadCertificate(path: string): Promise<void> {
  const certificate = parseStoredCertificate(await readFile(path));
  if (certificate === null) {
    log.info(`Removing invalid certificate (can't be loaded) at ${path}`);
    await rm(path);
  } else if (!validateCertShouldLoad(certificate)) {
    log.info(`Certificate ${certificate.fingerprint256} invalid (expired)`);
    await rm(path);
  } else addKnownCertificate(certificate);
}

/**
 * Null stands for bytes that can't be parsed, so one bad file is removed by the caller and doesn't
 * stop the loading of the others.
 */
function parseStoredCertificate(bytes: Buffer): X509Certificate | null {
  try {
    return new X509Certificate(bytes);
  } catch (error) {
    log.warn(`Invalid certificate: ${error}`);
    return null;
  }
}

export async function saveCertificateToDisk(certificate: X509Certificate): Promise<void> {
  const path = join(await ensureCertDir(), getCertificateFilename(certificate));
  writeFileWhole(path, certificate.raw);
  log.info(`Saved certificate to ${path}`);
  // Comes after the write, so an exception there leaves the map as it was. Dates aren't checked
  // here: validateCert looks at them at each use.
  addKnownCertificate(certificate);
}

function addKnownCertificate(certificate: X509Certificate): void {
  knownCertificates.set(certificate.fingerprint256, certificate);
  log.info(`added certificate at ${certificate.fingerprint256}`);
}

async function ensureCertDir(): Promise<string> {
  const directory = getCertDir();
  // Only a missing folder counts as null. Other failures, such as denied access, go to the caller,
  // as making the folder wouldn't cure them.
  const stats = await stat(directory).catch((error: NodeJS.ErrnoException) => {
    if (error.code === 'ENOENT') return null;
    throw error;
  });
  if (stats?.isDirectory()) return directory;
  if (stats) {
    log.warn(`${directory} exists as a non-directory, removing`);
    await rm(directory);
  } else log.info(`${directory} does not exist, making directory`);
  await mkdir(directory, { recursive: true });
  return directory;
}
