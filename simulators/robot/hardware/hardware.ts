import type { DoorStatus, EstopState } from '#contract/robot-api/hardware.ts';
import type { RobotType } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { CommandType, GeneralCommandParams } from '#definitions/protocol/types.ts';
import type { Clock } from '../clock.ts';
import { carryOut } from '../commands/carry-out.ts';
import { CommandError } from '../commands/command-error.ts';
import { isKnownCommand } from '../commands/durations.ts';
import { findParameterFault } from '../commands/parameters.ts';
import { checkRequirements } from '../commands/requirements.ts';
import type { Session } from '../commands/session.ts';
import { createFaults, type Faults } from '../faults.ts';
import { refuse } from '../http/replies.ts';
import {
  type AttachedModules,
  createAttachedModules,
  type ModuleToAttach,
} from '../modules/attached-modules.ts';
import type { Wait } from '../modules/driver.ts';
import { createWatched, type Watched } from '../watched.ts';
import { createDeckConfiguration, type Fixtures } from './deck.ts';
import type { Gripper } from './gripper.ts';
import { createInstruments, type Instruments, type InstrumentToAttach } from './instruments.ts';

/** What the robot is made of, and what commands move. */
export interface Hardware {
  robotType: RobotType;
  door: Watched<DoorStatus>;
  /** What the robot goes by: the hopper of a stacker counts as a door. */
  enclosure: Watched<DoorStatus>;
  estop: Watched<EstopState>;
  instruments: Instruments;
  gripper: Gripper;
  modules: AttachedModules;
  /** What stands on the deck, as someone has told the robot. */
  deck: { cutoutFixtures: CutoutConfig[] };
  /** Commands that are to fail. */
  faults: Faults;
  /** Aborted while the E-stop is engaged. */
  emergency(): AbortSignal;
  /** Throws when something that the command needs isn't there. */
  check(commandType: CommandType, params: GeneralCommandParams, session: Session): void;
  /** Does what the command says; rejects when the robot can't, or when the signal says stop. */
  perform(commandType: string, params: object, session: Session, signal?: AbortSignal): Promise<object>;
}

export interface HardwareOptions {
  robotType: RobotType;
  instruments: readonly InstrumentToAttach[];
  modules: readonly ModuleToAttach[];
  fixtures: Fixtures;
  /** Told of every movement. */
  log: (text: string) => void;
}

export function createHardware(
  clock: Clock,
  { robotType, log, fixtures, ...attached }: HardwareOptions,
): Hardware {
  const estop = createWatched<EstopState>('disengaged');
  const instruments = createInstruments(attached.instruments);
  const gripper: Gripper = { heldLabware: null };
  const door = createWatched<DoorStatus>('closed');
  const enclosure = createWatched<DoorStatus>('closed');
  const modules = createAttachedModules(clock, robotType, attached.modules, updateEnclosure);
  const deck = { cutoutFixtures: createDeckConfiguration(robotType, attached.modules, fixtures) };
  const faults = createFaults();
  let emergency = new AbortController();

  function updateEnclosure(): void {
    const isHopperOpen = modules
      .list()
      .some(({ data }) => 'hopperDoorState' in data && data.hopperDoorState === 'opened');
    enclosure.set(isHopperOpen ? 'open' : door.value);
  }
  door.watch(updateEnclosure);

  estop.watch(state => {
    if (state === 'disengaged') emergency = new AbortController();
    else
      emergency.abort(
        new CommandError('EStopActivatedError', 'The E-stop is engaged.', { errorCode: '3008' }),
      );
  });

  const parts = { robotType, instruments, gripper, modules, deck };
  return {
    ...parts,
    door,
    enclosure,
    estop,
    faults,
    check: (commandType, params, session) => checkRequirements(commandType, params, { ...parts, session }),
    emergency: () => emergency.signal,
    async perform(commandType, params, session, signal) {
      if (!isKnownCommand(commandType))
        throw new CommandError('InvalidCommand', `No command ${commandType}.`);
      const signals = [emergency.signal, ...(signal == null ? [] : [signal])];
      const anySignal = AbortSignal.any(signals);
      const given = params as GeneralCommandParams;
      log(`${commandType} ${JSON.stringify(params)}`);
      faults.strike(commandType, given, session);
      const wait: Wait = seconds => clock.wait(seconds, anySignal);
      return carryOut(commandType, given, { ...parts, session, wait });
    },
  };
}

/** Clients hear at once of a command that no robot knows, or that lacks a part. */
export function checkCommand({ commandType, params }: { commandType?: unknown; params?: unknown }): void {
  const fault =
    typeof commandType !== 'string' || !isKnownCommand(commandType)
      ? `"${commandType}" is no command.`
      : findParameterFault(commandType, params);
  if (fault != null) refuse(422, 'InvalidRequest', fault);
}
