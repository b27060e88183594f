import { useLayoutEffect } from 'react';
import { useScrollRef } from '../app/shared-scroll-ref.tsx';

/** What takes the place of another screen without a path of its own begins at its top. */
export function useScrollToTop(screen: unknown): void {
  const scrollRef = useScrollRef();
  // biome-ignore lint/correctness/useExhaustiveDependencies: each screen begins at its top
  useLayoutEffect(() => {
    scrollRef.current?.scrollTo({ top: 0, behavior: 'instant' });
  }, [screen, scrollRef]);
}
