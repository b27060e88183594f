import type { State } from '../store/state.ts';

interface StateSource {
  getState: () => State;
  subscribe: (listener: () => void) => () => void;
}

export interface WaitOptions {
  signal?: AbortSignal;
  /** A text ends the wait with an error of that text. */
  getError?: (state: State) => string | null;
}

/** Resolves with what the selector finds as soon as that isn't null and passes the test. */
export function waitForStoreState<Value>(
  store: StateSource,
  selector: (state: State) => Value | null,
  predicate: (value: Value) => boolean,
  { signal, getError }: WaitOptions = {},
): Promise<Value> {
  return new Promise((resolve, reject) => {
    function settle(outcome: () => void): void {
      unsubscribe();
      signal?.removeEventListener('abort', abort);
      outcome();
    }

    function abort(): void {
      settle(() => reject(new DOMException('Aborted', 'AbortError')));
    }

    function check(): void {
      const state = store.getState();
      const error = getError?.(state) ?? null;
      const value = selector(state);
      if (signal?.aborted) abort();
      else if (error !== null) settle(() => reject(new Error(error)));
      else if (value !== null && predicate(value)) settle(() => resolve(value));
    }

    const unsubscribe = store.subscribe(check);
    signal?.addEventListener('abort', abort);
    check();
  });
}
