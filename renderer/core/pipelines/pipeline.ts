import type { Middleware } from '@reduxjs/toolkit';
import { catchError, filter, map, merge, type Observable, observeOn, queueScheduler, Subject } from 'rxjs';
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

/** Follows what happens in the store; what it emits is dispatched. */
export type Pipeline = (steps: Observable<Step>) => Observable<Action>;

const log = createLogger('store');

/** `start` begins the pipelines, once the store that they work with exists. */
export function createPipelineMiddleware() {
  const steps = new Subject<Step>();

  const middleware: Middleware<object, State> = store => {
    let previousState = store.getState();
    return next => action => {
      const result = next(action);
      const step = { action: action as Action, state: store.getState(), previousState };
      previousState = step.state;
      // In a queue, so that every pipeline has seen an action before any of them answers it.
      queueScheduler.schedule(() => steps.next(step));
      return result;
    };
  };

  function start(pipelines: Pipeline[], dispatch: Dispatch): void {
    const outputs = pipelines.map(pipeline =>
      pipeline(steps).pipe(
        catchError((error: unknown, output) => {
          log.error(`A pipeline failed and starts again: ${error}`);
          return output;
        }),
      ),
    );
    merge(...outputs)
      .pipe(observeOn(queueScheduler))
      .subscribe(dispatch);
  }

  return { middleware, start };
}

/** The steps of the actions of these types. */
export function ofType<Type extends WindowAction['type']>(...types: Type[]) {
  const known = new Set<string>(types);
  return filter((step: Step): step is Step<WindowActionOf<Type>> => known.has(step.action.type));
}

export interface Change<Value> {
  value: Value;
  previousValue: Value;
  state: State;
}

/** The steps that changed what the selector reads. */
export function changeOf<Value>(select: (state: State) => Value) {
  return (steps: Observable<Step>): Observable<Change<Value>> =>
    steps.pipe(
      filter(({ state, previousState }) => state !== previousState),
      map(({ state, previousState }) => ({
        value: select(state),
        previousValue: select(previousState),
        state,
      })),
      filter(({ value, previousValue }) => !Object.is(value, previousValue)),
    );
}
