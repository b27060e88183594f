/*
 * Carries out one command from check to result. After the check and the wait, the module that the
 * command addresses acts first, then the command's own action from a table that joins several
 * groups. Each step is awaited before the next, and an error in one of them rejects the whole
 * command. The results of both actions are merged into one object.
 */
import type { CommandType, GeneralCommandParams } from '#definitions/protocol/types.ts';
import { createFailure } from '../faults.ts';
import { CALIBRATION_ACTIONS } from './calibration-actions.ts';
import type { CommandActions, CommandContext } from './command-actions.ts';
import { CommandError } from './command-error.ts';
import { isByHand, SECONDS_BY_COMMAND } from './durations.ts';
import { LOAD_ACTIONS } from './load-actions.ts';
import { MOTION_ACTIONS } from './motion-actions.ts';
import { PIPETTE_ACTIONS } from './pipette-actions.ts';
import { checkRequirements } from './requirements.ts';
import { STACKER_ACTIONS } from './stacker-actions.ts';
import { startTask } from './tasks.ts';
import { WAIT_ACTIONS } from './wait-actions.ts';

const ACTIONS: CommandActions = {
  ...LOAD_ACTIONS,
  ...MOTION_ACTIONS,
  ...PIPETTE_ACTIONS,
  ...CALIBRATION_ACTIONS,
  ...STACKER_ACTIONS,
  ...WAIT_ACTIONS,
};

/**
 * Lets the robot do what a command says, in the time it takes. Commands that nothing has been written for just
 * take their time.
 */
export async function carryOut(
  commandType: CommandType,
  params: GeneralCommandParams,
  context: CommandContext,
): Promise<object> {
  checkRequirements(commandType, params, context);
  // What is done by hand takes no time here and leaves the module alone; only the action from the
  // table still runs.
  const moves = !isByHand(params);
  if (moves) await context.wait(SECONDS_BY_COMMAND[commandType]);
  const moduleResult = moves && (await actOnModule(commandType, params, context));
  const result = await ACTIONS[commandType]?.(params, context);
  // Where both results have a field of the same name, the one from the table's action wins.
  return { ...toObject(moduleResult), ...toObject(result) };
}

/** "thermocycler/openLid" is the action "openLid" of the module that the parameters name. */
async function actOnModule(
  commandType: CommandType,
  params: GeneralCommandParams,
  { modules, session, wait }: CommandContext,
): Promise<unknown> {
  const { moduleId } = params;
  // Calibration has a slash in its name too, but its actions are in the table and not in a
  // module's driver.
  if (moduleId == null || !commandType.includes('/') || commandType.startsWith('calibration/')) return null;
  const loaded = session.modules.find(({ id }) => id === moduleId);
  // Translates the run's identifier into a serial number; one that the session hasn't loaded is
  // looked up as it is.
  const module = modules.find(loaded?.serialNumber ?? moduleId);
  if (module == null) {
    throw new CommandError('ModuleNotAttachedError', `The module ${moduleId} is not attached.`, {
      errorCode: '3010',
    });
  }
  const { data, moduleType } = modules.read(module);
  // Reversed, the action comes first: "thermocycler/openLid" gives "openLid" and "thermocycler".
  // The family need only be the beginning of the module's type.
  const [action = '', family = ''] = commandType.split('/').reverse();
  if (!moduleType.startsWith(family)) {
    throw new CommandError(
      'WrongModuleTypeError',
      `${module.info.moduleModel} does not understand ${commandType}.`,
    );
  }
  const isShuttleMissing = 'platformState' in data && data.platformState === 'missing';
  // Other commands to the same module go ahead without a shuttle.
  if (isShuttleMissing && /\/(retrieve|store)$/.test(commandType)) {
    throw createFailure({ errorType: 'zevoStackerShuttleMissing' }, params, session);
  }
  // An action that the driver doesn't know is no error and adds nothing to the result.
  return module.driver.actions[action]?.(params, wait, (taskId, work) => startTask(session, taskId, work));
}

function toObject(value: unknown): object {
  return typeof value === 'object' && value !== null ? value : {};
}
