import { spawn } from 'node:child_process';
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { createInterface } from 'node:readline';
import { pathToFileURL } from 'node:url';
import { root } from './build.mjs';

const FOLDER = join(root, 'build/simulators');
const ANALYSIS = 'analysis.js';
const RELEASES = 'releases.js';
const NAMES = ['robot.js', ANALYSIS, RELEASES];
/** Much more than it takes, for computers that are busy otherwise. */
const STARTING_TIME_MS = 60_000;

/**
 * Starts every simulator that has been built, each a program of its own. Once a simulator is ready it prints one
 * line of JSON: the settings under which the application finds it, by the names that they have in the environment,
 * such as {"QM_APP_DISCOVERY__CANDIDATES": "127.0.0.1"}. It may end after that when nothing has to stay.
 * The switches are for the robots. Without robots only the analysis program is there: protocols can't be checked without it.
 * The touchscreen brings its own robot, which checks them.
 */
export async function startSimulators({ withRobots = true, isTouchscreen = false, switches = [] } = {}) {
  const names = isTouchscreen ? [RELEASES] : withRobots ? NAMES : [ANALYSIS];
  const simulators = names
    .filter(name => existsSync(join(FOLDER, name)))
    .map(name => startSimulator(name, name === ANALYSIS ? [] : switches));
  const stop = () => {
    for (const { child } of simulators) child.kill();
  };
  try {
    const environments = await Promise.all(simulators.map(({ environment }) => environment));
    return { environment: Object.assign({}, ...environments), stop };
  } catch (error) {
    stop();
    throw error;
  }
}

function startSimulator(file, switches) {
  const endWithParent = pathToFileURL(join(root, 'scripts/end-with-parent.mjs')).href;
  const child = spawn(process.execPath, ['--import', endWithParent, join(FOLDER, file), ...switches], {
    stdio: ['pipe', 'pipe', 'inherit'],
    // Out of reach of Ctrl+C: the application still talks to its robots while it closes.
    detached: process.platform !== 'win32',
  });
  const environment = new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(`${file} did not get ready.`)), STARTING_TIME_MS);
    const lines = createInterface({ input: child.stdout });
    lines.once('line', line => {
      clearTimeout(timer);
      lines.on('line', text => console.log(text));
      try {
        resolve(JSON.parse(line));
      } catch {
        reject(new Error(`${file} printed no settings but: ${line}`));
      }
    });
    child.once('close', code => {
      clearTimeout(timer);
      reject(new Error(`${file} ended with ${code} before it was ready.`));
    });
  });
  return { child, environment };
}
