import { liveThrough } from '#simulators/robot/history.ts';
import { describeLab } from '#simulators/robot/lab.ts';
import { type SimulatedRobot, startSimulatedRobot } from '#simulators/robot/start.ts';

/** The Zevo of the lab, on free ports of its own: the touchscreen knows it as "localhost". */
export async function startRobot(): Promise<SimulatedRobot> {
  const { past, ...options } = describeLab()[0]!;
  const simulated = await startSimulatedRobot(options);
  await liveThrough(simulated.robot, past);
  const { url, ports } = simulated;
  console.log(`Simulated robot ${options.name}: ${url}, controls at http://127.0.0.1:${ports.control}`);
  return simulated;
}
