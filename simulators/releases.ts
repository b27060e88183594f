/*
 * Starts a server that offers the application's version and a newer one, then prints as JSON the
 * settings that lead to it and to the placeholder wheels.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { inc } from 'semver';
import { PREMIGRATION_API_WHL, PREMIGRATION_SERVER_WHL } from '#contract/updates.ts';
import { readApplicationVersion } from './application-version.ts';
import { startReleaseServer } from './releases/start.ts';

/** A real robot can't install them, which is as well. */
function writePremigrationWheels(): string {
  const folder = join(import.meta.dirname, 'premigration-wheels');
  mkdirSync(folder, { recursive: true });
  for (const name of [PREMIGRATION_API_WHL, PREMIGRATION_SERVER_WHL]) {
    writeFileSync(join(folder, name), 'Simulated robots take this for a Python package.');
  }
  return folder;
}

const version = readApplicationVersion();
/**
 * The next minor version resets the patch: 8.2.1 gives 8.3.0. `inc` returns null for an invalid
 * version, which is then offered unchanged.
 */
const { url } = await startReleaseServer({ version, newVersion: inc(version, 'minor') ?? version });
console.log(
  JSON.stringify({
    QUILLMARK_RELEASE_SERVER: url,
    QUILLMARK_PREMIGRATION_WHEELS: writePremigrationWheels(),
  }),
);
