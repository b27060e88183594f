import type { Middleware } from '@reduxjs/toolkit';
import type { Action, Dispatch } from '#contract/action.ts';
import { createLogger } from '../helpers/logger.ts';
import type { State } from '../store/state.ts';
import type { WindowAction, WindowActionOf } from '../store/window-action.ts';

/** One action after the reducers have applied it. Each change of the state is seen in exactly one step. */
export interface Step<A extends Action = Action> {
  action: A;
  state: State;
  previousState: State;
}

/** Follows what happens in the store, step by step, and dispatches what follows from it, at once or later. */
export type Pipeline = (dispatch: Dispatch) => (step: Step) => void;

const log = createLogger('store');

/** `start` begins the pipelines, once the store that they work with exists. */
export function createPipelineMiddleware() {
  const followers: Array<(step: Step) => void> = [];
  const enqueue = createQueue();

  const middleware: Middleware<object, State> = store => {
    let previousState = store.getState();
    return next => action => {
      const result = next(action);
      const step = { action: action as Action, state: store.getState(), previousState };
      previousState = step.state;
      enqueue(...followers.map(follow => () => follow(step)));
      return result;
    };
  };

  function start(pipelines: Pipeline[], dispatch: Dispatch): void {
    followers.push(...pipelines.map(pipeline => pipeline(action => enqueue(() => dispatch(action)))));
  }

  return { middleware, start };
}

/** Works one after another, so that every pipeline has seen an action before any of their answers is dispatched. */
function createQueue(): (...work: Array<() => void>) => void {
  const waiting: Array<() => void> = [];
  let isWorking = false;

  return (...work) => {
    waiting.push(...work);
    if (isWorking) return;
    isWorking = true;
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      try {
        next();
      } catch (error) {
        log.error(`A pipeline failed: ${error}`);
      }
    }
    isWorking = false;
  };
}

export function isOfType<Type extends WindowAction['type']>(
  step: Step,
  ...types: Type[]
): step is Step<WindowActionOf<Type>> {
  return types.includes(step.action.type as Type);
}

/** Whether the step has changed what the selector reads. */
export function hasChanged({ state, previousState }: Step, select: (state: State) => unknown): boolean {
  return state !== previousState && !Object.is(select(state), select(previousState));
}
