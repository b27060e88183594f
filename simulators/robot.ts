import { hearsItself } from './robot/advertisement.ts';
import { liveThrough } from './robot/history.ts';
import { describeCrowd, describeLab } from './robot/lab.ts';
import { CONTROL_PORT, type SimulatedRobot, startSimulatedRobot } from './robot/start.ts';

const MOST_LABS = 20;
const MOST_IN_CROWD = 100;

/** Everybody who works on this computer gets a lab of their own: further robots are called "Marigold2" and so on. */
async function startLab(): Promise<{ number: number; robots: SimulatedRobot[] }> {
  for (let number = 1; number <= MOST_LABS; number++) {
    try {
      return { number, robots: await startRobots(number) };
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException;
      // Some systems have no loopback address but the first.
      if (code === 'EADDRNOTAVAIL') {
        return { number, robots: await startRobots(number, ['127.0.0.1']) };
      }
      if (code !== 'EADDRINUSE') throw error;
    }
  }
  throw new Error('There are too many simulated robots on this computer already.');
}

async function startRobots(labNumber: number, addresses?: string[]): Promise<SimulatedRobot[]> {
  const robots: SimulatedRobot[] = [];
  const lab = describeLab();
  const first = 2 + (labNumber - 1) * lab.length;
  const ownAddresses = lab.map((_, index) => `127.0.0.${first + index}`);
  try {
    for (const [index, address] of (addresses ?? ownAddresses).entries()) {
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

/** `--robots=30` adds thirty more, which are there a little later. */
async function startCrowd(labNumber: number): Promise<void> {
  const wanted = process.argv.map(text => /^--robots=(\d+)$/.exec(text)?.[1]).find(text => text != null);
  const crowd = describeCrowd(Math.min(Number(wanted ?? 0), MOST_IN_CROWD));
  for (const [index, options] of crowd.entries()) {
    const address = `127.1.${labNumber}.${index + 1}`;
    await startSimulatedRobot({ ...options, address, ports: 'standard' });
  }
  if (crowd.length > 0) {
    console.log(`${crowd.length} more simulated robots: from http://127.1.${labNumber}.1:${CONTROL_PORT} on`);
  }
}

const { number, robots } = await startLab();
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
await startCrowd(number);
