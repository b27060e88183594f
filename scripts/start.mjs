// Starts the application from a fresh checkout: installs and builds what is missing, starts the simulated robot
// and release server, and opens the window. With --touchscreen it opens a simulated robot's own screen instead.
//
//     npm start -- [--no-simulators | --touchscreen | --robots=<number of further robots>] [switches of the application and of its runtime]
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import { build, root } from './build.mjs';
import { installPackages } from './packages.mjs';
import { findRuntime } from './runtime.mjs';
import { startSimulators } from './simulators.mjs';

const isForRobots = text => text.startsWith('--robots=');
const switches = process.argv
  .slice(2)
  .filter(text => !['--no-simulators', '--touchscreen'].includes(text) && !isForRobots(text));
const isTouchscreen = process.argv.includes('--touchscreen');
// Other applications on this computer find its robot, too.
if (isTouchscreen) switches.push('--findable');
const wantsRobots = !process.argv.includes('--no-simulators');

async function start() {
  installPackages();
  // Only for this build: the simulated robots tell the codes that the application then asks for.
  if (wantsRobots) process.env.QUILLMARK_ACCESS_CODE_KEY ??= 'simulated';
  await build();
  const { command, args, environment, isHeadless } = findRuntime({
    application: isTouchscreen ? join(root, 'build/touchscreen') : undefined,
    install: true,
  });
  if (isHeadless) {
    console.log(
      'There is no display: the window runs unseen. Attach a browser with --remote-debugging-port=9333.',
    );
  }
  const simulators = await startSimulators({
    withRobots: wantsRobots,
    isTouchscreen,
    switches: process.argv.filter(isForRobots),
  });
  const application = spawn(command, [...args, ...switches], {
    stdio: 'inherit',
    env: { ...simulators.environment, ...process.env, ...environment },
    // Out of reach of Ctrl+C, so that every signal comes from here, and only once.
    detached: process.platform !== 'win32',
  });
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
    process.on(signal, () => application.kill(signal));
  }
  // A signal to npm ends npm and its shell, which don't pass it on.
  if (process.env.npm_lifecycle_event) {
    const parent = process.ppid;
    const watch = setInterval(() => {
      if (process.ppid === parent) return;
      clearInterval(watch);
      application.kill();
    }, 500);
    watch.unref();
  }

  const [code] = await once(application, 'exit');
  simulators.stop();
  process.exitCode = code ?? 1;
}

start().catch(error => {
  console.error(error.message);
  process.exitCode = 1;
});
