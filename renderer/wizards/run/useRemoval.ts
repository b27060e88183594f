import { useEffect, useRef } from 'react';
import { useLatest } from '#core/data/useLatest.ts';

/** Calls back once the component has gone for good. In development, React also takes it away for a moment. */
export function useRemoval(onRemoval: () => void): void {
  const latest = useLatest(onRemoval);
  const isThere = useRef(false);
  useEffect(() => {
    isThere.current = true;
    return () => {
      isThere.current = false;
      setTimeout(() => {
        if (!isThere.current) latest.current();
      });
    };
  }, [latest]);
}
