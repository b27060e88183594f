/*
 * Starts a lab of simulated robots, prints how to reach them and then adds a crowd if the command
 * line asks for one. The lab's place supplies the addresses for the first robots, and its number
 * goes into those of the crowd. The settings are printed first, as one line of JSON, and the
 * robots follow.
 */
import { type LabPlace, startInFreeLab } from './free-lab.ts';
import { hearsItself } from './robot/advertisement.ts';
import { liveThrough } from './robot/history.ts';
import { describeCrowd, describeLab } from './robot/lab.ts';
import { CONTROL_PORT, type SimulatedRobot, startSimulatedRobot } from './robot/start.ts';

const MOST_IN_CROWD = 100;

async function startRobots({ addresses, rename }: LabPlace): Promise<SimulatedRobot[]> {
  const robots: SimulatedRobot[] = [];
  const lab = describeLab();
  try {
    for (const [index, address] of addresses.entries()) {
      const { past, name, ...options } = lab[index]!;
      const simulated = await startSimulatedRobot({
        ...options,
        name: rename(name),
        address,
        ports: 'standard',
      });
      // Noted before its past is played through, so that a failure there stops this robot as well.
      robots.push(simulated);
      await liveThrough(simulated.robot, past);
    }
    return robots;
  } catch (error) {
    // Robots that already run are stopped before the error goes on, so a failed attempt leaves
    // none of them behind.
    await Promise.all(robots.map(robot => robot.stop()));
    throw error;
  }
}

/** `--robots=30` adds thirty more, which are there a little later. */
async function startCrowd(labNumber: number): Promise<void> {
  // Without the argument the crowd is empty; `--robots=250` is cut to 100, which also keeps the
  // last part of the addresses within 1 to 100.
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

const { number, robots } = await startInFreeLab(async place => ({
  number: place.number,
  robots: await startRobots(place),
}));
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
