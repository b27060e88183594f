/*
 * Assembles one simulated robot from its parts and gives them to the HTTP resources as a single
 * shared object. The parts are created in order of dependence: identity, clock, notices and
 * journal first, then what is built on them. Parts that need to know of each other only at run
 * time, such as runs asking about settings or the camera following a run, are joined through
 * callbacks here instead of importing one another. The same goes for the loss of power, which is
 * spread from here to runs, logins and maintenance.
 */
import type { RobotConnection } from '#contract/robot-api/system.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { type AccessControl, createAccessControl } from './access/access-control.ts';
import { type Camera, createCamera } from './camera/camera.ts';
import { type ClientData, createClientData } from './client-data.ts';
import { type Clock, createClock } from './clock.ts';
import { createDataFiles, type DataFiles } from './data-files.ts';
import type { Fixtures } from './hardware/deck.ts';
import { createHardware, type Hardware } from './hardware/hardware.ts';
import type { InstrumentToAttach } from './hardware/instruments.ts';
import { createIdentity, type Identity, type IdentityOptions } from './identity.ts';
import { createJournal, type Journal } from './journal.ts';
import { type ModuleToAttach, nameModule } from './modules/attached-modules.ts';
import { createNotices, type Notices } from './notices.ts';
import { createOffsetStore, type OffsetStore } from './offset-store.ts';
import { createPower, type Power } from './power.ts';
import { keepReadings } from './readings.ts';
import { createMaintenanceRuns, type MaintenanceRuns } from './runs/maintenance.ts';
import { createProtocols, type Protocols } from './runs/protocols.ts';
import { createRuns, type Runs } from './runs/runs.ts';
import { createSettings, type Settings } from './settings.ts';
import { createUsbDrive, type UsbDrive } from './usb-drive.ts';
import { createWatched, type Watched } from './watched.ts';

export interface Network {
  /**
   * Watched, so that others can react when a test or a user moves the robot to another address or
   * cuts it off.
   */
  address: Watched<string>;
  isConnected: Watched<boolean>;
  /** Out of reach like a robot behind a broken link: nobody refuses connections, but no answer comes. */
  isSilent: Watched<boolean>;
  /** How late every answer is. */
  secondsLate: number;
  /** Without the cable it hangs on its Wi-Fi. */
  hasCable: boolean;
}

/**
 * What the resources of a robot share. What only one of them needs stands in its own file under `resources/`.
 */
export interface Robot {
  identity: Identity;
  /**
   * Plain members of it, such as the delay, are read at the time of use and can be changed while
   * the robot lives.
   */
  network: Network;
  clientData: ClientData;
  usbDrive: UsbDrive;
  /** Programs that have registered themselves, such as the application on a computer at the USB port. */
  connections: Set<RobotConnection>;
  clock: Clock;
  power: Power;
  notices: Notices;
  journal: Journal;
  /** Route → how it will be refused, once. */
  refusals: Map<string, { status: number; detail: string }>;
  access: AccessControl;
  hardware: Hardware;
  /**
   * Also consulted by runs while they go on, so a change here reaches a run that has already
   * begun.
   */
  settings: Settings;
  /** Whether runs wait for recovery after an error. */
  recovery: { isOn: boolean };
  /**
   * An object and not a bare boolean, so that everyone who holds the robot sees the change.
   */
  disk: { isFull: boolean };
  camera: Camera;
  dataFiles: DataFiles;
  protocols: Protocols;
  runs: Runs;
  maintenance: MaintenanceRuns;
  labwareOffsets: OffsetStore;
}

export interface RobotOptions extends IdentityOptions {
  /** How much faster than real time everything goes. */
  speed?: number;
  /**
   * Instruments, modules and fixtures may be left out; the robot then starts with none of them
   * attached.
   */
  instruments?: readonly InstrumentToAttach[];
  modules?: readonly ModuleToAttach[];
  fixtures?: Fixtures;
}

export function createRobot(options: RobotOptions & { address: string }): Robot {
  const { address, speed, instruments = [], fixtures = {} } = options;
  // Every module passes through the naming before the hardware sees it.
  const modules = (options.modules ?? []).map(nameModule);
  const identity = createIdentity(options);
  const { robotType } = identity;
  const clock = createClock(speed);
  const notices = createNotices();
  const journal = createJournal();
  const hardware = createHardware(clock, {
    robotType,
    instruments,
    modules,
    fixtures,
    // What the hardware logs ends up in the "serial" part of the journal, while changes of power
    // go to "server".
    log: text => journal.write('serial', text),
  });
  const settings = createSettings(robotType);
  // The newer robot starts with recovery on, the older one with it off. Runs read this through a
  // callback, so switching it counts from the next failed command on.
  const recovery = { isOn: robotType === QM3_ROBOT_TYPE };
  const dataFiles = createDataFiles(clock);
  const camera = createCamera(clock, notices, dataFiles);
  // Takes the name that the robot has now; a later change of the identity isn't passed on from
  // here.
  const access = createAccessControl(identity.name);
  const power = createPower(clock, identity);
  const maintenance = createMaintenanceRuns(robotType, clock, notices);
  const runs = createRuns(notices, {
    clock,
    hardware,
    // A function, not a value: the setting may change during a run.
    isDoorSafetyOn: () => settings.isOn('enableDoorSafetySwitch'),
    isRecoveryOn: () => recovery.isOn,
    onStep(run, command) {
      // Called after each protocol command, so that pictures and readings are taken with the run
      // as it stands then.
      camera.watchRun(run, command);
      keepReadings(dataFiles, run, command);
    },
    // Newest period last. With access control off, or on without any period yet, the inner part
    // gives false or undefined, and both become null.
    getLogPeriod: () => (access.isOn && access.auditLog.periods().at(-1)?.id) || null,
    closeLogPeriod() {
      // Without access control no audit log is kept in periods, so there is no page to turn.
      if (access.isOn) access.auditLog.turnPage();
    },
  });
  power.state.watch(state => {
    journal.write('server', `The robot is ${state}`);
    // Every change is written down, but only the loss of power has consequences.
    if (state !== 'off') return;
    // Nothing that was going on survives the loss of power: runs are interrupted, logins end and
    // the maintenance run is dropped.
    runs.interrupt();
    access.logins.end();
    maintenance.end();
  });
  return {
    identity,
    network: {
      address: createWatched(address),
      isConnected: createWatched(true),
      isSilent: createWatched(false),
      secondsLate: 0,
      hasCable: true,
    },
    clientData: createClientData(notices),
    labwareOffsets: createOffsetStore(clock, notices),
    usbDrive: createUsbDrive(),
    connections: new Set(),
    clock,
    power,
    notices,
    journal,
    refusals: new Map(),
    access,
    hardware,
    settings,
    recovery,
    disk: { isFull: false },
    camera,
    dataFiles,
    protocols: createProtocols(clock, dataFiles),
    runs,
    maintenance,
  };
}
