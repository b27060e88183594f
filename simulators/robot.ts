import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { type SimulatedRobot, type SimulatedRobotOptions, startSimulatedRobot } from './robot/start.ts';

const ROBOTS: SimulatedRobotOptions[] = [
  {
    name: 'Marigold',
    serialNumber: 'ZEVO20260114007',
    instruments: [
      { mount: 'left', model: 'p1000_single_v3.6', serialNumber: 'P1KSV3620260311A05', isCalibrated: true },
      { mount: 'right', model: 'p50_multi_v3.5', serialNumber: 'P50MV3520260311A02', isCalibrated: true },
      { mount: 'extension', model: 'gripperV1.3', serialNumber: 'GRPV1320260402A11', isCalibrated: true },
    ],
    modules: [
      { model: 'heaterShakerModuleV1', serialNumber: 'HSV0120260219B04', slot: 'D1' },
      { model: 'temperatureModuleV2', serialNumber: 'TDV0220260219B17', slot: 'C1' },
    ],
  },
  {
    name: 'Juniper',
    robotType: QM2_ROBOT_TYPE,
    serialNumber: 'VA2CEP20200914B11',
    instruments: [
      { mount: 'left', model: 'p300_single_v2.1', serialNumber: 'P3HSV2120211004A03', isCalibrated: true },
      { mount: 'right', model: 'p20_multi_v2.1', serialNumber: 'P20MV2120211004A09', isCalibrated: true },
    ],
    modules: [
      { model: 'thermocyclerModuleV1', serialNumber: 'TCV0120200611A08' },
      { model: 'temperatureModuleV2', serialNumber: 'TDV0220200611A21' },
    ],
  },
];

const FIRST_ADDRESS = 2;
const LAST_ADDRESS = 30;

/** Takes the first address that no other simulated robot has. */
async function startAtFreeAddress(options: SimulatedRobotOptions): Promise<SimulatedRobot> {
  for (let number = FIRST_ADDRESS; ; number++) {
    try {
      return await startSimulatedRobot({ ...options, address: `127.0.0.${number}`, ports: 'standard' });
    } catch (error) {
      const { code } = error as NodeJS.ErrnoException;
      if (code !== 'EADDRINUSE' || number === LAST_ADDRESS) throw error;
    }
  }
}

for (const options of ROBOTS) {
  const { robot, url } = await startAtFreeAddress(options);
  console.error(`Simulated robot ${robot.identity.name} at ${url}`);
}
console.log(JSON.stringify({}));
