import type { LiveDataByModuleType } from '#contract/robot-api/hardware.ts';
import type { GeneralCommandParams } from '#definitions/protocol/types.ts';
import type { Clock } from '../clock.ts';

export const ROOM_TEMPERATURE = 23;

/**
 * What a module does on a command; the command's name without its folders: "openLid". It settles when the command
 * is done, with the command's result if it has one.
 */
export type ModuleAction = (params: GeneralCommandParams, wait: Wait, startTask: StartTask) => unknown;

/** Ends early, with a rejection, when the command is cancelled. */
export type Wait = (seconds: number) => Promise<void>;

/** For work that goes on while the robot does other things. Gives the command's result: the task's id. */
export type StartTask = (taskId: unknown, work: Promise<void>) => { taskId: string };

/** How one kind of module behaves. */
export interface ModuleDriver<Type extends keyof LiveDataByModuleType> {
  readData(): LiveDataByModuleType[Type];
  actions: Record<string, ModuleAction>;
  /** What people can do to it by hand. */
  byHand?: Record<string, () => void>;
}

export type CreateDriver<Type extends keyof LiveDataByModuleType> = (clock: Clock) => ModuleDriver<Type>;
