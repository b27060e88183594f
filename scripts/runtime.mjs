import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { delimiter, dirname, join } from 'node:path';
import { root } from './build.mjs';

const APPLICATION = join(root, 'build/app');
const ELECTRON = join(root, 'node_modules/electron');

/** After a failure fetching the desktop runtime rests for so long, so that not every start waits for it. */
const FETCHING_PAUSE_MS = 24 * 60 * 60 * 1000;

const BROWSER_NAMES = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  'msedge',
];
const BROWSER_PLACES = [
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  join(process.env.PROGRAMFILES ?? '', 'Google/Chrome/Application/chrome.exe'),
  join(process.env['PROGRAMFILES(X86)'] ?? '', 'Microsoft/Edge/Application/msedge.exe'),
];

/**
 * The command that starts the built application, or another application's folder: the desktop runtime where its program
 * is there or can be fetched, else its stand-in with an installed Chromium. `install` allows to fetch and install what is
 * missing, `standIn` asks for the stand-in in any case.
 */
export function findRuntime({ application = APPLICATION, install = false, standIn = false } = {}) {
  const hasDisplay =
    process.platform !== 'linux' || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);

  // Without a display only the stand-in can run.
  const electron = hasDisplay && !standIn ? (findElectron() ?? (install ? fetchElectron() : null)) : null;
  if (electron) {
    const sandbox = hasSandbox(electron) ? [] : ['--no-sandbox'];
    return { command: electron, args: [application, ...sandbox], environment: {}, isHeadless: false };
  }

  const browser = findBrowser() ?? (install ? installBrowser() : null);
  if (!browser) {
    throw new Error(
      'No desktop runtime: install Chromium (on Debian "apt-get install chromium"), or name one in CHROMIUM.',
    );
  }
  return {
    command: process.execPath,
    args: [join(root, 'build/desktop-runtime/start.js'), application, ...(hasDisplay ? [] : ['--headless'])],
    environment: { CHROMIUM: browser },
    isHeadless: !hasDisplay,
  };
}

/** The runtime ends at once where its sandbox can't work: it needs user namespaces, or a helper that belongs to root. */
function hasSandbox(electron) {
  if (process.platform !== 'linux') return true;
  if (process.getuid() === 0) return false;
  const helper = statSync(join(dirname(electron), 'chrome-sandbox'), { throwIfNoEntry: false });
  if (helper?.uid === 0 && (helper.mode & 0o4000) !== 0) return true;
  return (
    readSetting('kernel/apparmor_restrict_unprivileged_userns') !== '1' &&
    readSetting('kernel/unprivileged_userns_clone') !== '0' &&
    readSetting('user/max_user_namespaces') !== '0'
  );
}

function readSetting(name) {
  try {
    return readFileSync(join('/proc/sys', name), 'utf8').trim();
  } catch {
    return null;
  }
}

function findElectron() {
  try {
    const path = join(ELECTRON, 'dist', readFileSync(join(ELECTRON, 'path.txt'), 'utf8'));
    return existsSync(path) ? path : null;
  } catch {
    return null;
  }
}

/** Null when it can't be had. A later start tries again. */
function fetchElectron() {
  const mark = join(ELECTRON, 'could-not-be-fetched');
  const lastFailure = statSync(mark, { throwIfNoEntry: false })?.mtimeMs ?? 0;
  if (Date.now() - lastFailure < FETCHING_PAUSE_MS) return null;
  console.log('Fetching the desktop runtime …');
  spawnSync(process.execPath, [join(root, 'scripts/fetch-runtime.mjs'), ELECTRON], { stdio: 'inherit' });
  const found = findElectron();
  if (!found) {
    writeFileSync(mark, '');
    console.log('It can’t be fetched now: an installed Chromium shows the windows instead.');
  }
  return found;
}

function findBrowser() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  const ending = process.platform === 'win32' ? '.exe' : '';
  const folders = (process.env.PATH ?? '').split(delimiter);
  const onPath = BROWSER_NAMES.flatMap(name => folders.map(folder => join(folder, name + ending)));
  return [...onPath, ...BROWSER_PLACES].find(isProgram) ?? null;
}

function isProgram(path) {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}

/** On Debian and its relatives, and only for root: nobody is asked for a password. */
function installBrowser() {
  if (process.getuid?.() !== 0 || !existsSync('/etc/debian_version')) return null;
  console.log('Installing Chromium …');
  const options = { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } };
  const install = () =>
    spawnSync('apt-get', ['install', '--yes', '--no-install-recommends', 'chromium'], options);
  if (install().status !== 0) {
    spawnSync('apt-get', ['update'], options);
    install();
  }
  return findBrowser();
}
