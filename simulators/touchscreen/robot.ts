import { startInFreeLab } from '#simulators/free-lab.ts';
import { liveThrough } from '#simulators/robot/history.ts';
import { describeLab } from '#simulators/robot/lab.ts';
import { type SimulatedRobot, startSimulatedRobot } from '#simulators/robot/start.ts';

/**
 * The Zevo of the lab. Its own screen knows it as "localhost"; applications find it on the network if it is to be
 * found, like the robots of the lab.
 */
export async function startRobot(isFindable: boolean): Promise<SimulatedRobot> {
  const { past, name, ...options } = describeLab()[0]!;
  const simulated = isFindable
    ? await startInFreeLab(({ addresses: [address], rename }) =>
        startSimulatedRobot({ ...options, name: rename(name), address, ports: 'standard', hasScreen: true }),
      )
    : await startSimulatedRobot({ ...options, name, hasScreen: true });
  const { url, ports, robot } = simulated;
  await liveThrough(robot, past);
  const controls = `http://${robot.network.address.value}:${ports.control}`;
  console.log(`Simulated robot ${robot.identity.name}: ${url}, controls at ${controls}`);
  return simulated;
}
