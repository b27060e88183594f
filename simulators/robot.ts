import { hearsItself } from './robot/advertisement.ts';
import { liveThrough } from './robot/history.ts';
import { describeLab } from './robot/lab.ts';
import { CONTROL_PORT, type SimulatedRobot, startSimulatedRobot } from './robot/start.ts';

/**
 * Starts the robots of the lab. Each takes the first address that is free, so that several people can work on one
 * computer. Where only 127.0.0.1 can be used there is one robot.
 */
const ADDRESSES = [...Array.from({ length: 30 }, (_, index) => `127.0.0.${index + 2}`), '127.0.0.1'];

const robots: SimulatedRobot[] = [];
for (const { past, ...options } of describeLab()) {
  const simulated = await startAtFreeAddress(options);
  if (simulated == null) continue;
  await liveThrough(simulated.robot, past);
  robots.push(simulated);
}

// The application finds them by itself unless this computer has no multicast. It can be told of one only.
const [first] = robots;
const settings =
  first == null || (await hearsItself())
    ? {}
    : { QM_APP_DISCOVERY__CANDIDATES: first.robot.network.address.value };
console.log(JSON.stringify(settings));
for (const { robot, url } of robots) {
  const { identity, network } = robot;
  console.log(
    `Simulated robot ${identity.name}: ${url}, controls at http://${network.address.value}:${CONTROL_PORT}`,
  );
}

async function startAtFreeAddress(
  options: Parameters<typeof startSimulatedRobot>[0],
): Promise<SimulatedRobot | null> {
  for (const address of ADDRESSES) {
    try {
      return await startSimulatedRobot({ ...options, address, ports: 'standard' });
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException;
      if (code !== 'EADDRINUSE' && code !== 'EADDRNOTAVAIL') throw error;
    }
  }
  return null;
}
