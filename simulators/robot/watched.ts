/** A value that others can follow. */
export interface Watched<Value> {
  readonly value: Value;
  set(value: Value): void;
  /** Tells of every later change. Returns what ends it. */
  watch(listener: (value: Value) => void): () => void;
  /** Waits for a value that fits; at once when there is one. Rejects once the signal is aborted. */
  until(fits: (value: Value) => boolean, signal?: AbortSignal): Promise<Value>;
}

export function createWatched<Value>(initial: Value): Watched<Value> {
  let current = initial;
  const listeners = new Set<(value: Value) => void>();

  function watch(listener: (value: Value) => void): () => void {
    listeners.add(listener);
    return () => listeners.delete(listener);
  }

  return {
    get value() {
      return current;
    },
    set(value) {
      if (value === current) return;
      current = value;
      for (const listener of [...listeners]) listener(value);
    },
    watch,
    until(fits, signal) {
      return new Promise((resolve, reject) => {
        signal?.throwIfAborted();
        if (fits(current)) return resolve(current);
        const settle = (how: () => void) => {
          stop();
          signal?.removeEventListener('abort', abort);
          how();
        };
        const abort = () => settle(() => reject(signal?.reason));
        const stop = watch(value => {
          if (fits(value)) settle(() => resolve(value));
        });
        signal?.addEventListener('abort', abort);
      });
    },
  };
}
