/*
 * Keeps the list of modules that are plugged into a simulated robot, and joins the fixed facts
 * about each one with the live data of its driver. A module comes in through attach, which gives
 * it a serial number, a free port and a driver made for its type; from then on reading it asks the
 * driver afresh. The list is shared by all the methods, and those that plug, unplug or handle a
 * module report the change through onChange.
 */
import { randomInt } from 'node:crypto';
import type { AttachedModule, LiveDataByModuleType } from '#contract/robot-api/hardware.ts';
import {
  type ModuleModel,
  QM2_DECK_ID,
  QM2_ROBOT_TYPE,
  QM3_DECK_ID,
  type RobotType,
} from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import type { Clock } from '../clock.ts';
import { found } from '../http/replies.ts';
import { createAbsorbanceReader } from './absorbance-reader.ts';
import type { CreateDriver, ModuleDriver } from './driver.ts';
import { createHeaterShaker } from './heater-shaker.ts';
import { createMagneticModule } from './magnetic-module.ts';
import { createStacker } from './stacker.ts';
import { createTemperatureModule } from './temperature-module.ts';
import { createThermocycler } from './thermocycler.ts';
import { createVacuumModule } from './vacuum-module.ts';

type PoweredModuleType = keyof LiveDataByModuleType;

/**
 * The mapped type demands a driver for each module type that has live data, so a new type in the
 * contract doesn't compile until it is added here.
 */
const DRIVERS: { [Type in PoweredModuleType]: CreateDriver<Type> } = {
  magneticModuleType: createMagneticModule,
  temperatureModuleType: createTemperatureModule,
  thermocyclerModuleType: createThermocycler,
  heaterShakerModuleType: createHeaterShaker,
  absorbanceReaderType: createAbsorbanceReader,
  zevoStackerModuleType: createStacker,
  vacuumModuleType: createVacuumModule,
};

const SECONDS_OF_FIRMWARE_UPDATE = 20;

export interface ModuleToAttach {
  model: ModuleModel;
  serialNumber?: string;
  /** Where it is set up and calibrated. */
  slot?: string;
  hasAvailableUpdate?: boolean;
  /** Of the hub on which it hangs, if it hangs on one. */
  hubPort?: number;
}

/**
 * The live data is left out of info because it would go stale; read fetches it from the driver.
 */
interface Attached {
  info: Omit<AttachedModule, 'data'>;
  driver: ModuleDriver<PoweredModuleType>;
  /** What it complains of. */
  errorDetails?: string;
}

export interface AttachedModules {
  list(): AttachedModule[];
  read(module: Attached): AttachedModule;
  /** By id or serial number. */
  find(name: string): Attached | undefined;
  attach(module: ModuleToAttach): AttachedModule;
  detach(serialNumber: string): void;
  /** Does something to it as people do by hand. */
  handle(serialNumber: string, action: string): void;
  calibrate(id: string, slot: string, offset: Point): void;
  forgetCalibrations(): void;
  /** Settles when the module has its new firmware. */
  updateFirmware(serialNumber: string): Promise<void>;
}

/**
 * onChange is called after attaching, detaching and handling by hand, but not for the initial
 * modules, calibrations or firmware updates.
 */
export function createAttachedModules(
  clock: Clock,
  robotType: RobotType,
  initial: readonly ModuleToAttach[],
  onChange: () => void,
): AttachedModules {
  const deckId = robotType === QM2_ROBOT_TYPE ? QM2_DECK_ID : QM3_DECK_ID;
  const modules: Attached[] = [];

  function read({ info, driver, errorDetails }: Attached): AttachedModule {
    // Spread last, so that a complaint replaces the driver's own status with 'error'. Without one,
    // nothing is added.
    const trouble = errorDetails && { status: 'error', errorDetails };
    return { ...info, data: { ...driver.readData(), ...trouble } } as AttachedModule;
  }

  function find(name: string): Attached | undefined {
    return modules.find(({ info }) => info.id === name || info.serialNumber === name);
  }

  function attach(newModule: ModuleToAttach) {
    const { model, serialNumber, slot, hasAvailableUpdate = false, hubPort } = nameModule(newModule);
    const { incompatibleWithDecks, ...definition } = getModuleDefinition(model);
    const moduleType = definition.moduleType as PoweredModuleType;
    const createDriver = DRIVERS[moduleType];
    // The cast above proves nothing at run time, so a model whose type has no driver is caught
    // here.
    if (createDriver == null) throw new Error(`${model} has no plug.`);
    const usedPorts = modules.map(({ info }) => info.usbPort.port);
    // Takes the lowest free port, so with 1 and 3 in use the next module gets 2, and a detached
    // module's port is given out again. When all eight are taken, further modules share port 8.
    const port = [1, 2, 3, 4, 5, 6, 7, 8].find(number => !usedPorts.includes(number)) ?? 8;
    // Stackers hang on a hub of their own.
    const hub = hubPort != null || moduleType === 'zevoStackerModuleType';
    // A module on a hub without a given hubPort takes the number of its own port: a stacker that
    // gets port 3 has hubPort 3 as well. A module without a slot starts uncalibrated, with no
    // offset.
    const module: Attached = {
      info: {
        id: `module-${serialNumber}`,
        serialNumber,
        hardwareRevision: 'rev1',
        moduleModel: model,
        moduleType,
        firmwareVersion: 'v1.0.4',
        hasAvailableUpdate,
        compatibleWithRobot: !incompatibleWithDecks.includes(deckId),
        usbPort: {
          port,
          hub,
          hubPort: hub ? (hubPort ?? port) : null,
          portGroup: 'main',
          path: `/dev/module-${port}`,
        },
        moduleOffset: slot == null ? null : toOffset(slot, { x: 0.12, y: -0.08, z: 0.05 }),
      },
      driver: createDriver(clock),
    };
    modules.push(module);
    return read(module);
  }

  // Ports follow the order of this list, and onChange isn't called for these modules.
  for (const module of initial) attach(module);

  return {
    list: () => modules.map(read),
    read,
    find,
    attach(module) {
      // This calls the function above and not this method, because a method's name isn't in scope
      // in its own body.
      const attached = attach(module);
      onChange();
      return attached;
    },
    detach(serialNumber) {
      const index = modules.findIndex(({ info }) => info.serialNumber === serialNumber);
      // An unknown serial number gives -1, with which splice would remove the last module.
      if (index >= 0) modules.splice(index, 1);
      onChange();
    },
    handle(serialNumber, action) {
      const module = found(find(serialNumber), `module ${serialNumber}`);
      // The action is a key of the driver's byHand, such as 'open the hopper door'. Drivers
      // without byHand offer none.
      found(module.driver.byHand?.[action], `way to ${action}`)();
      onChange();
    },
    calibrate(id, slot, offset) {
      const module = find(id);
      // An unknown id is passed over silently.
      if (module != null) module.info.moduleOffset = toOffset(slot, offset);
    },
    forgetCalibrations() {
      for (const { info } of modules) info.moduleOffset = null;
    },
    async updateFirmware(serialNumber) {
      const module = find(serialNumber);
      if (module == null) return;
      // The new version shows only after 20 seconds on the robot's clock. The module is looked up
      // before the wait, so one that is detached meanwhile is still updated but doesn't return to
      // the list.
      await clock.wait(SECONDS_OF_FIRMWARE_UPDATE);
      module.info.firmwareVersion = 'v1.1.0';
      module.info.hasAvailableUpdate = false;
    },
  };
}

/** Gives the module a serial number if it has none. */
export function nameModule(module: ModuleToAttach): ModuleToAttach & { serialNumber: string } {
  // Keeps capitals and digits: heaterShakerModuleV1 gives SMV1, followed by SIM and seven random
  // digits. A serial number that is there is kept, so naming a module twice changes nothing.
  const letters = module.model.replace(/[^A-Z0-9]/g, '');
  return { ...module, serialNumber: module.serialNumber ?? `${letters}SIM${randomInt(1e6, 1e7)}` };
}

function toOffset(slot: string, offset: Point) {
  // The date comes from the computer's time and not from the robot's clock.
  return { offset, slot, source: 'calibration_check', last_modified: new Date().toISOString() };
}
