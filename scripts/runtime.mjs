import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { root } from './build.mjs';

const APPLICATION = join(root, 'build/app');
const ELECTRON = join(root, 'node_modules/electron');

/** How long fetching the desktop runtime may hold up the first start. */
const FETCHING_TIME_MS = 60_000;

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
 * The command that starts the built application, or another application's folder: the desktop runtime where its program is there or can be fetched,
 * else its stand-in with an installed Chromium. `install` allows to fetch and install what is missing.
 */
export function findRuntime({ application = APPLICATION, install = false } = {}) {
  const hasDisplay =
    process.platform !== 'linux' || Boolean(process.env.DISPLAY || process.env.WAYLAND_DISPLAY);

  const electron = findElectron() ?? (install ? fetchElectron() : null);
  // Without a display only the stand-in can run.
  if (electron && hasDisplay) {
    const sandbox = process.getuid?.() === 0 ? ['--no-sandbox'] : [];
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

function findElectron() {
  try {
    const path = join(ELECTRON, 'dist', readFileSync(join(ELECTRON, 'path.txt'), 'utf8'));
    return existsSync(path) ? path : null;
  } catch {
    return null;
  }
}

/** Tried once for each installation of the packages, so that later starts don't wait for it again. */
function fetchElectron() {
  const mark = join(ELECTRON, 'could-not-be-fetched');
  if (existsSync(mark)) return null;
  console.log('Fetching the desktop runtime …');
  spawnSync(process.execPath, [join(ELECTRON, 'install.js')], { stdio: 'ignore', timeout: FETCHING_TIME_MS });
  const found = findElectron();
  if (!found) {
    writeFileSync(mark, '');
    console.log('It can’t be fetched here: an installed Chromium shows the windows instead.');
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
