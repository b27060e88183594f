import { useLayoutEffect } from 'react';
import { useScrollRef } from './shared-scroll-ref.tsx';

/** For pages that show several views at one path: each begins at its top. */
export function useScrollToTop(view: unknown): void {
  const scrollRef = useScrollRef();
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new view is what it waits for
  useLayoutEffect(() => {
    scrollRef.current?.scrollTo({ top: 0, behavior: 'instant' });
  }, [view, scrollRef]);
}
