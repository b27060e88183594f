import { hearsItself } from './robot/advertisement.ts';
import { liveThrough } from './robot/history.ts';
import { describeLab } from './robot/lab.ts';
import { CONTROL_PORT, type SimulatedRobot, startSimulatedRobot } from './robot/start.ts';

const MOST_LABS = 20;

/** Everybody who works on this computer gets a lab of their own: further robots are called "Marigold2" and so on. */
async function startLab(): Promise<SimulatedRobot[]> {
  for (let number = 1; number <= MOST_LABS; number++) {
    try {
      return await startRobots(number);
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException;
      // Some systems have no loopback address but the first.
      if (code === 'EADDRNOTAVAIL') return startRobots(number, ['127.0.0.1']);
      if (code !== 'EADDRINUSE') throw error;
    }
  }
  throw new Error('There are too many simulated robots on this computer already.');
}

async function startRobots(
  labNumber: number,
  addresses = [`127.0.0.${labNumber * 2}`, `127.0.0.${labNumber * 2 + 1}`],
): Promise<SimulatedRobot[]> {
  const robots: SimulatedRobot[] = [];
  const lab = describeLab();
  try {
    for (const [index, address] of addresses.entries()) {
      const { past, name, ...options } = lab[index]!;
      const ownName = labNumber === 1 ? name : `${name}${labNumber}`;
      const simulated = await startSimulatedRobot({ ...options, name: ownName, address, ports: 'standard' });
      robots.push(simulated);
      await liveThrough(simulated.robot, past);
    }
    return robots;
  } catch (error) {
    await Promise.all(robots.map(robot => robot.stop()));
    throw error;
  }
}

const robots = await startLab();
// The application finds them by itself unless this computer has no multicast. It can be told of one only.
const settings = (await hearsItself())
  ? {}
  : { QM_APP_DISCOVERY__CANDIDATES: robots[0]?.robot.network.address.value };
console.log(JSON.stringify(settings));
for (const { robot, url } of robots) {
  const { identity, network } = robot;
  console.log(
    `Simulated robot ${identity.name}: ${url}, controls at http://${network.address.value}:${CONTROL_PORT}`,
  );
}
