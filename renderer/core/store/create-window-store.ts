import { configureStore, type Store } from '@reduxjs/toolkit';
import type { Action } from '#contract/action.ts';
import { rootReducer } from './root-reducer.ts';
import type { State } from './state.ts';

export type WindowStore = Store<State, Action>;

const KEPT_DEBUGGING_STEPS = 200;

/** Makes the one store of a window's page. */
export function createWindowStore(): WindowStore {
  return configureStore({
    reducer: rootReducer,
    middleware: () => [] as never,
    devTools: { maxAge: KEPT_DEBUGGING_STEPS },
  });
}
