/*
 * Builds a self-contained Python with the analysis software for a package. For each architecture
 * it picks an archive, takes it from the cache or downloads it, and unpacks it into a staging
 * folder. The unpacked interpreter then installs the robot packages and pandas into its own tree,
 * which is finally moved to the destination. An archive is used only if its SHA-256 digest matches
 * the one in its entry. A failed step rejects the call, and the move comes last, so the
 * destination doesn't get a half-filled tree.
 */
import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { createReadStream, existsSync, readFileSync } from 'node:fs';
import { mkdir, rename, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import { root } from '../scripts/build.mjs';

const run = promisify(execFile);

const RELEASE = '20251202';
/**
 * For x86_64-apple-darwin this gives
 * cpython-3.12.12+20251202-x86_64-apple-darwin-install_only_stripped.tar.gz. A change to another
 * minor version also touches the python3.12 paths in pythonInstallOne.
 */
const archive = target => `cpython-3.12.12+${RELEASE}-${target}-install_only_stripped.tar.gz`;

/** Archives by platform and architecture. "fallback" is for every architecture without one of its own. */
const ARCHIVES = {
  darwin: {
    x64: archive('x86_64-apple-darwin'),
    arm64: archive('aarch64-apple-darwin'),
    fallback: archive('x86_64-apple-darwin'),
  },
  linux: {
    x64: archive('x86_64-unknown-linux-gnu'),
    arm64: archive('aarch64-unknown-linux-gnu'),
    fallback: archive('x86_64-unknown-linux-gnu'),
  },
  win32: {
    x64: archive('x86_64-pc-windows-msvc'),
    fallback: archive('x86_64-pc-windows-msvc'),
  },
};

/** In the order in which they are installed; the first three lie in the robot software's source tree. */
const ROBOT_PACKAGES = ['definitions', 'hardware-control[zevo]', 'quillmark'];
const PANDAS = 'pandas==2.3.3';

/** By platform and architecture: the archive's `file` and its `sha256`, as the release itself tells it. */
export const PYTHON_BY_PLATFORM = withDigests(readDigests(join(root, 'packaging/python-digests.txt')));

/** Downloads are kept here between builds. */
export const PYTHON_BASE = join(root, 'build/python');

/**
 * Puts a Python with the analysis program into `destination`, in a folder for each architecture. `settings`
 * replaces, in tests, what the build environment says.
 */
export async function pythonInstall(platform, architectures, destination, settings = readSettings()) {
  if (!settings.USE_PYTHON) return true;
  // The architectures run side by side, each in a staging folder named after it. The platform
  // isn't part of that name, so installs for two platforms with the same architecture mustn't
  // overlap.
  await Promise.all(
    architectures.map(architecture => pythonInstallOne(platform, architecture, destination, settings)),
  );
  return true;
}

/**
 * Reads the environment at each call rather than on loading, so NO_PYTHON set by package.mjs
 * during the build still counts.
 */
function readSettings() {
  return {
    USE_PYTHON: process.env.NO_PYTHON !== 'true',
    baseUrl: process.env.PYTHON_BASE_URL,
    packageSources: process.env.PYTHON_PACKAGE_SOURCES,
    archives: PYTHON_BY_PLATFORM,
    base: PYTHON_BASE,
  };
}

export async function pythonInstallOne(platform, architecture, destination, settings = readSettings()) {
  const print = text => {
    for (const line of text.trimEnd().split('\n')) console.log(`[pythonInstall ${architecture}] ${line}`);
  };
  const { baseUrl, packageSources, base } = settings;
  const entry = getPythonVersion(platform, architecture, settings.archives);
  const name = `${platform}+${architecture}`;
  if (entry == null) throw new Error(`No standalone Python found for ${name}`);
  if (entry.sha256 == null)
    throw new Error(`Put the SHA-256 digest of ${entry.file} into python-digests.txt.`);
  if (!baseUrl) throw new Error('Say in PYTHON_BASE_URL where the archives of Python lie.');
  if (!packageSources) throw new Error('Say in PYTHON_PACKAGE_SOURCES where the robot software lies.');

  // Without the closing slash, URL would replace the last part of the base, so one ending in
  // /releases would lose that folder. The plus sign in the file names becomes %2B.
  const address = new URL(encodeURIComponent(entry.file), baseUrl.endsWith('/') ? baseUrl : `${baseUrl}/`);
  const cached = join(base, 'download', platform, architecture, entry.file);
  const staging = join(base, 'staging/python', architecture);
  print(`Downloading standalone Python for ${name} from ${address}`);
  // The old staging folder is cleared while the cached file is checked. A rejection of ensure only
  // leads to a download; a failure of that download ends the whole install.
  await Promise.all([
    rm(staging, { recursive: true, force: true }),
    ensure(entry.sha256, cached).then(
      () => print(`Found standalone Python for ${name} at ${cached}`),
      async reason => {
        print(`Downloading new python for ${name} to ${cached} because ${reason.message}`);
        await download(address, entry.sha256, cached);
        print(`Standalone Python SHA256: ${entry.sha256} matches OK`);
      },
    ),
  ]);

  print(`Creating python staging dir ${staging}`);
  await mkdir(staging, { recursive: true });
  print(`Decompressing standalone python artifact ${cached} to ${staging}`);
  await run('tar', ['-xzf', cached, '-C', staging, '--strip-components=1']);

  const isWindows = platform === 'win32';
  const interpreter = join(staging, isWindows ? 'python.exe' : 'bin/python3.12');
  const packages = join(staging, isWindows ? 'Lib/site-packages' : 'lib/python3.12/site-packages');
  print('Standalone Python extracted, installing `quillmark` and `pandas` packages');
  print(`Installing python native deps using ${interpreter}`);
  const sources = ROBOT_PACKAGES.map(folder => join(packageSources, folder));
  // The staged interpreter runs pip itself, so the build machine must be able to run programs for
  // that platform and architecture. With --target everything goes into the tree that is shipped.
  const arguments_ = ['-m', 'pip', 'install', `--target=${packages}`, ...sources, PANDAS];
  // execFile ends the child when its output passes maxBuffer, which is 1 MiB by default; pip gets
  // 64 MiB.
  const { stdout } = await run(interpreter, arguments_, { maxBuffer: 64 * 1024 * 1024 });
  print('`quillmark` and `pandas` packages installed to Python staging environment');
  print(`pip output:\n${stdout}`);

  const target = join(destination, architecture);
  print(`Making directory for python tree in ${dirname(target)}`);
  await mkdir(dirname(target), { recursive: true });
  print(`Installing python tree at ${staging} to target ${target}`);
  // A rename needs both folders on one file system, and fails if the target already holds files.
  await rename(staging, target);
}

/** Null for a platform without archives. */
export function getPythonVersion(platform, architecture, archives = PYTHON_BY_PLATFORM) {
  const entries = archives[platform];
  if (entries == null) return null;
  // ARCHIVES has no arm64 entry for win32, so arm64 there gets the warning and the x86_64 archive
  // of the fallback.
  if (entries[architecture]) return entries[architecture];
  console.warn(
    `could not find Python version for platform ${platform} with arch ${architecture}. Falling back to Python for ${platform} with arch x64`,
  );
  return entries.fallback;
}

/** Rejects, with the reason, when the file isn't there or isn't the expected one. */
export async function ensure(sha256, path) {
  if (!existsSync(path)) throw new Error(`no cached file ${path}`);
  const digest = await hashFile(path);
  if (digest !== sha256) {
    throw new Error(`Hash mismatch for ${path}: expected ${sha256} but digest was ${digest}`);
  }
}

export async function hashFile(path) {
  const hash = createHash('sha256');
  await pipeline(createReadStream(path), hash);
  return hash.digest('hex');
}

async function download(address, sha256, path) {
  const response = await fetch(address);
  if (!response.ok) throw new Error(`${address} answered with status ${response.status}`);
  const bytes = Buffer.from(await response.arrayBuffer());
  const digest = createHash('sha256').update(bytes).digest('hex');
  // Compared in memory before anything is written, so a wrong answer doesn't get into the cache.
  if (digest !== sha256) {
    throw new Error(`Standalone Python SHA256 mismatch; expected ${sha256}, got ${digest}`);
  }
  await mkdir(dirname(path), { recursive: true });
  await writeFile(path, bytes);
}

/** The release's own list: a digest and a file name on each line. */
function readDigests(path) {
  // A missing list isn't an error on loading: the entries then have no digest, and
  // pythonInstallOne refuses them when they are asked for.
  if (!existsSync(path)) return {};
  // Takes 64 lower-case hexadecimal digits, blanks, an optional star and a name without blanks;
  // lines of another form are passed over.
  const lines = readFileSync(path, 'utf8').matchAll(/^([0-9a-f]{64})\s+\*?(\S+)$/gm);
  return Object.fromEntries([...lines].map(([, sha256, file]) => [file, sha256]));
}

function withDigests(digests) {
  const describe = files =>
    Object.entries(files).map(([architecture, file]) => [architecture, { file, sha256: digests[file] }]);
  return Object.fromEntries(
    Object.entries(ARCHIVES).map(([platform, files]) => [platform, Object.fromEntries(describe(files))]),
  );
}
