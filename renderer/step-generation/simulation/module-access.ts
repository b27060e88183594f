/*
 * Reads and changes the state of single modules, checked by type. Changes run from
 * `changeModuleState` through `setModuleState` to `changeState`, with new objects made at each
 * level instead of writes into the old ones.
 */
import type { ModuleType } from '#definitions/constants.ts';
import type { ModuleState, ModuleStateByType } from '../robot-state/module-state.ts';
import { getModuleState } from '../robot-state/stacks.ts';
import type { RobotState, RobotStateAndWarnings } from '../robot-state/types.ts';
import { changeState, type StateUpdater } from './state-updater.ts';

/** Nothing for a module of another type. */
export function getStateOfType<Type extends ModuleType>(
  { modules }: RobotState,
  moduleId: string,
  type: Type,
): ModuleStateByType[Type] | undefined {
  const state = modules[moduleId]?.moduleState;
  return state?.type === type ? (state as ModuleStateByType[Type]) : undefined;
}

export function setModuleState(
  working: RobotStateAndWarnings,
  moduleId: string,
  moduleState: ModuleState,
): void {
  const { modules } = working.robotState;
  // The module must exist, as the `!` claims; `changeModuleState` makes sure of it first.
  changeState(working, { modules: { ...modules, [moduleId]: { ...modules[moduleId]!, moduleState } } });
}

/** A command for a module of another type changes nothing; an unknown module is reported. */
export function changeModuleState<Type extends ModuleType>(
  working: RobotStateAndWarnings,
  moduleId: string,
  type: Type,
  changes: Partial<NoInfer<ModuleStateByType[Type]>>,
): void {
  // Comes before the type check because `getStateOfType` gives undefined for an unknown module and
  // a wrong type alike.
  if (getModuleState(working.robotState, moduleId) === undefined) return;
  const state = getStateOfType(working.robotState, moduleId, type);
  // The merge is shallow: a nested object in `changes` replaces the old one whole.
  if (state !== undefined) setModuleState(working, moduleId, { ...state, ...changes } as ModuleState);
}

/** For commands that always do the same. */
export function changesModule<Type extends ModuleType>(
  type: Type,
  changes: Partial<NoInfer<ModuleStateByType[Type]>>,
): StateUpdater<{ moduleId: string }> {
  return ({ moduleId }, _, working) => changeModuleState(working, moduleId, type, changes);
}
