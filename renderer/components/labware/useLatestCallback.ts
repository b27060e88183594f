import { useCallback, useLayoutEffect, useRef } from 'react';

/**
 * A function that never changes and calls whatever the last render brought. Pages pass new functions each time;
 * hundreds of wells must not be drawn again for that.
 */
export function useLatestCallback<Args extends unknown[]>(
  callback: ((...args: Args) => void) | undefined,
): ((...args: Args) => void) | undefined {
  const latest = useRef(callback);
  useLayoutEffect(() => {
    latest.current = callback;
  });
  const callLatest = useCallback((...args: Args) => latest.current?.(...args), []);
  return callback && callLatest;
}
