import type { RobotType } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { CommandType, GeneralCommandParams } from '#definitions/protocol/types.ts';
import type { Gripper } from '../hardware/gripper.ts';
import type { Instruments } from '../hardware/instruments.ts';
import type { AttachedModules } from '../modules/attached-modules.ts';
import type { Wait } from '../modules/driver.ts';
import type { Session } from './session.ts';

export interface CommandContext {
  session: Session;
  robotType: RobotType;
  instruments: Instruments;
  gripper: Gripper;
  modules: AttachedModules;
  deck: { cutoutFixtures: readonly CutoutConfig[] };
  wait: Wait;
}

/** Any parameters: each action reads those of its command. */
export type CommandParams = GeneralCommandParams;

/** Carries a command out and gives its result, if it has one. */
export type CommandAction = (params: CommandParams, context: CommandContext) => unknown;

export type CommandActions = { [Type in CommandType]?: CommandAction };
