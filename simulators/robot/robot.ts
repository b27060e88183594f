import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { type Clock, createClock } from './clock.ts';
import { createDataFiles, type DataFiles } from './data-files.ts';
import { createHardware, type Hardware } from './hardware/hardware.ts';
import type { InstrumentToAttach } from './hardware/instruments.ts';
import { createIdentity, type Identity, type IdentityOptions } from './identity.ts';
import type { ModuleToAttach } from './modules/attached-modules.ts';
import { createNotices, type Notices } from './notices.ts';
import { createMaintenanceRuns, type MaintenanceRuns } from './runs/maintenance.ts';
import { createProtocols, type Protocols } from './runs/protocols.ts';
import { createRuns, type Runs } from './runs/runs.ts';
import { createSettings, type Settings } from './settings.ts';

/**
 * What the resources of a robot share. What only one of them needs stands in its own file under `resources/`.
 */
export interface Robot {
  identity: Identity;
  clock: Clock;
  notices: Notices;
  hardware: Hardware;
  settings: Settings;
  /** Whether runs wait for recovery after an error. */
  recovery: { isOn: boolean };
  dataFiles: DataFiles;
  protocols: Protocols;
  runs: Runs;
  maintenance: MaintenanceRuns;
}

export interface RobotOptions extends IdentityOptions {
  /** How much faster than real time everything goes. */
  speed?: number;
  instruments?: readonly InstrumentToAttach[];
  modules?: readonly ModuleToAttach[];
}

export function createRobot({ speed, instruments = [], modules = [], ...options }: RobotOptions): Robot {
  const identity = createIdentity(options);
  const { robotType } = identity;
  const clock = createClock(speed);
  const notices = createNotices();
  const hardware = createHardware(clock, { robotType, instruments, modules });
  const settings = createSettings(robotType);
  const recovery = { isOn: robotType === QM3_ROBOT_TYPE };
  const dataFiles = createDataFiles();
  return {
    identity,
    clock,
    notices,
    hardware,
    settings,
    recovery,
    dataFiles,
    protocols: createProtocols(clock, dataFiles),
    runs: createRuns(notices, {
      clock,
      hardware,
      isDoorSafetyOn: () => settings.isOn('enableDoorSafetySwitch'),
      isRecoveryOn: () => recovery.isOn,
      onStep: () => {},
    }),
    maintenance: createMaintenanceRuns(notices),
  };
}
