import { inc } from 'semver';
import { readApplicationVersion } from './application-version.ts';
import { startReleaseServer } from './releases/start.ts';

const version = readApplicationVersion();
const { url } = await startReleaseServer({ version, newVersion: inc(version, 'minor') ?? version });
console.log(JSON.stringify({ QUILLMARK_RELEASE_SERVER: url }));
