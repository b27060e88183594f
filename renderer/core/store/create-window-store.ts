import { configureStore, Tuple } from '@reduxjs/toolkit';
import { receiveFromMainProcess } from '../bridge/dispatch.ts';
import { createLogger } from '../helpers/logger.ts';
import { createPipelineMiddleware } from '../pipelines/pipeline.ts';
import { rootEpic } from '../pipelines/root-pipeline.ts';
import { rootReducer } from './root-reducer.ts';
import type { State, WindowStore } from './state.ts';

const KEPT_DEBUGGING_STEPS = 200;

const log = createLogger('store');

/**
 * Makes the one store of a window's page; tests begin with a state of their own.
 * What the main process has said before waits for it.
 */
export function createWindowStore(initialState: Partial<State> = {}): WindowStore {
  const pipelines = createPipelineMiddleware();
  const store: WindowStore = configureStore({
    reducer: rootReducer,
    preloadedState: initialState as State,
    // None of the toolkit's own checks: they walk through whole protocols at every action.
    middleware: () => new Tuple(pipelines.middleware),
    devTools: { maxAge: KEPT_DEBUGGING_STEPS },
  });
  pipelines.start(rootEpic, store.dispatch);
  publishForDevelopers(store);
  receiveFromMainProcess(action => {
    log.debug(`Received action from main via IPC: ${action.type}`);
    store.dispatch(action);
  });
  return store;
}

/** As the page's global "store", where the configuration allows developer tools when it first arrives. */
function publishForDevelopers(store: WindowStore): void {
  const unsubscribe = store.subscribe(() => {
    const { config } = store.getState();
    if (config === null) return;
    unsubscribe();
    if (config.devtools) Object.assign(globalThis, { store });
  });
}
