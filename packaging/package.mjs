// Makes packages to install, or with --dir an unpacked folder, in build/packages. README.md tells the settings.
//
//     npm run package -- [switches of electron-builder, such as --dir, --mac, --win, --linux, --x64]
import { chmodSync, copyFileSync, cpSync, existsSync, mkdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { build, root } from '../scripts/build.mjs';
import { installPackages } from '../scripts/packages.mjs';
import { createConfiguration } from './configuration.mjs';

// A fresh checkout has none of the packages that are loaded after this.
installPackages();
/**
 * Static imports are evaluated before any statement of this module, so these packages have to be
 * loaded with import() after installPackages() has run. As ordinary imports they would fail in a
 * checkout without them.
 */
const { downloadArtifact } = await import('@electron/get');
const { build: makePackages, createTargets, Platform } = await import('electron-builder');
const { default: parseSwitches } = await import('yargs-parser');

/**
 * The order matters: the systems asked for are built in the order of these keys, whatever the
 * order of the switches. Linux comes last, and its build may set NO_PYTHON, which then holds for
 * the rest of the process and would take Python from a system built later.
 */
const SYSTEMS = { mac: Platform.MAC, win: Platform.WINDOWS, linux: Platform.LINUX };

async function makeAll() {
  await build(['main', 'ui']);
  addPremigrationWheels();

  const { _: unknown, dir, x64, arm64, universal, ...wanted } = parseSwitches(process.argv.slice(2));
  const named = Object.keys(SYSTEMS).filter(name => wanted[name]);
  const systems = named.length > 0 ? named.map(name => SYSTEMS[name]) : [Platform.current()];
  // The first of universal, arm64 and x64 wins, so --x64 --arm64 gives arm64. Null leaves the
  // architecture to the packager, and the check of the runtime then asks for this machine's own.
  const architecture = (universal && 'universal') || (arm64 && 'arm64') || (x64 && 'x64') || null;
  const config = createConfiguration();

  for (const system of systems) {
    const hasRuntime = await canFetchRuntime(config.electronVersion, system, architecture ?? process.arch);
    if (!hasRuntime && system !== Platform.LINUX) {
      throw new Error(
        `The desktop runtime for ${system.name} can't be fetched here, so there is no package.`,
      );
    }
    if (!hasRuntime) {
      console.log(
        'The desktop runtime can’t be fetched here. This makes an unpacked folder that starts with an installed Node.js and Chromium, without Python: for a look, not for users.',
      );
      process.env.NO_PYTHON = 'true';
    }
    await makePackages({
      targets: createTargets([system], dir || !hasRuntime ? 'dir' : null, architecture),
      config: hasRuntime ? config : { ...config, electronDist: await makeStandIn() },
      publish: 'never',
    });
  }
}

/**
 * Tries the download itself, so any failure, of the network as much as an unknown version, counts
 * as no. For universal only the x64 runtime is asked for.
 */
async function canFetchRuntime(version, system, arch) {
  try {
    const platform = system.nodeName;
    await downloadArtifact({
      version,
      platform,
      arch: arch === 'universal' ? 'x64' : arch,
      artifactName: 'electron',
    });
    return true;
  } catch {
    return false;
  }
}

/** What robots with an old update server get before their first update. */
function addPremigrationWheels() {
  const source = join(root, 'packaging/br-premigration-wheels');
  const target = join(root, 'build/app/build/br-premigration-wheels');
  // Removed first, so that a wheel deleted from the source doesn't stay in the application from an
  // earlier build.
  rmSync(target, { recursive: true, force: true });
  if (existsSync(source)) cpSync(source, target, { recursive: true });
  else console.warn(`Without ${source} the application can't update VA-2 robots with the oldest software.`);
}

/** A folder as the packager expects it of a desktop runtime. */
async function makeStandIn() {
  await build(['runtime']);
  const folder = join(root, 'build/stand-in');
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  copyFileSync(join(root, 'packaging/stand-in/start.sh'), join(folder, 'electron'));
  chmodSync(join(folder, 'electron'), 0o755);
  copyFileSync(join(root, 'packaging/stand-in/start.mjs'), join(folder, 'start.mjs'));
  cpSync(join(root, 'build/desktop-runtime'), join(folder, 'desktop-runtime'), { recursive: true });
  return folder;
}

makeAll().catch(error => {
  console.error(error.message);
  // Setting exitCode rather than calling process.exit() lets pending output be written before the
  // process ends as failed.
  process.exitCode = 1;
});
