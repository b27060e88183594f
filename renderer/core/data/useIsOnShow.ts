import { useCallback, useEffect, useRef } from 'react';

/** Tells whether the component is still there. What asks before each of its steps ends with its dialog. */
export function useIsOnShow(): () => boolean {
  const isOnShow = useRef(false);
  useEffect(() => {
    isOnShow.current = true;
    return () => {
      isOnShow.current = false;
    };
  }, []);
  return useCallback(() => isOnShow.current, []);
}
