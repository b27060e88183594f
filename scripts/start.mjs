// Starts the application from a fresh checkout: installs and builds what is missing, starts the simulated robot
// and release server, and opens the window.
//
//     npm start -- [--no-simulators] [switches of the application and of its runtime]
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { build } from './build.mjs';
import { installPackages } from './packages.mjs';
import { findRuntime } from './runtime.mjs';
import { startSimulators } from './simulators.mjs';

const switches = process.argv.slice(2).filter(text => text !== '--no-simulators');
const wantsSimulators = !process.argv.includes('--no-simulators');

async function start() {
  installPackages();
  await build();
  const { command, args, environment, isHeadless } = findRuntime({ install: true });
  if (isHeadless) {
    console.log(
      'There is no display: the window runs unseen. Attach a browser with --remote-debugging-port=9333.',
    );
  }
  const simulators = wantsSimulators ? await startSimulators() : null;
  const application = spawn(command, [...args, ...switches], {
    stdio: 'inherit',
    env: { ...simulators?.environment, ...process.env, ...environment },
  });
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) {
    process.on(signal, () => {
      // Ctrl+C in a terminal has reached the application already, and a second one would end it unasked.
      if (signal !== 'SIGINT' || !process.stdin.isTTY) application.kill(signal);
    });
  }

  const [code] = await once(application, 'exit');
  simulators?.stop();
  process.exitCode = code ?? 1;
}

start().catch(error => {
  console.error(error.message);
  process.exitCode = 1;
});
