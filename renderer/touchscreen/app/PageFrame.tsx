import clsx from 'clsx';
import { type ReactElement, type ReactNode, useCallback, useLayoutEffect, useState } from 'react';
import { useLocation } from 'react-router';
import { useScrolling } from '#components/pointer/useScrolling.ts';
import { ModalPortalRoot } from '#core/frame/portals.tsx';
import styles from './PageFrame.module.css';
import { useScrollRef } from './shared-scroll-ref.tsx';

/** What surrounds every page. It scrolls as a whole, and another page begins at its top again. */
export function PageFrame({ children }: { children: ReactNode }): ReactElement {
  const { pathname } = useLocation();
  const scrollRef = useScrollRef();
  const [scroller, setScroller] = useState<HTMLDivElement | null>(null);
  const isScrolling = useScrolling(scroller);

  const shareScroller = useCallback(
    (element: HTMLDivElement | null) => {
      scrollRef.current = element;
      setScroller(element);
    },
    [scrollRef],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: each path begins at its top
  useLayoutEffect(() => {
    scrollRef.current?.scrollTo({ top: 0, left: 0, behavior: 'instant' });
  }, [pathname, scrollRef]);

  return (
    <div ref={shareScroller} className={clsx(styles.scroller, isScrolling && styles.scrolling)}>
      <ModalPortalRoot />
      <main className={styles.page}>{children}</main>
    </div>
  );
}
