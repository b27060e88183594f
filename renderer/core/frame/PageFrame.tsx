import { type ReactElement, type ReactNode, useEffect, useRef } from 'react';
import { focusStart, followNewContent } from '#components/overlays/focus-start.ts';
import { isAnyDialogOpen } from '#components/overlays/useDialogFocus.ts';
import { Breadcrumbs } from './Breadcrumbs.tsx';
import styles from './PageFrame.module.css';
import { ModalPortalRoot } from './portals.tsx';

export interface PageFrameProps {
  /** The page's pattern in the table of routes: another page begins at its top again. */
  path: string;
  children: ReactNode;
}

/** What surrounds every page beside the navigation bar. The page scrolls; dialogs over it stay where they are. */
export function PageFrame({ path, children }: PageFrameProps): ReactElement {
  const pageRef = useRef<HTMLElement>(null);
  const shownPath = useRef(path);
  useEffect(() => {
    // The window's first page leaves the focus at the top.
    if (shownPath.current === path) return;
    shownPath.current = path;
    const page = pageRef.current!;
    const mayTakeFocus = () => !isAnyDialogOpen();
    const isStartAwaited = mayTakeFocus() && !focusStart(page);
    // What loads may replace the heading, until the user goes on from it.
    const stopFollowing = followNewContent(page, { isStartAwaited, mayTakeFocus });
    const inputs = ['keydown', 'pointerdown'] as const;
    for (const type of inputs) window.addEventListener(type, stopFollowing, { capture: true });
    return () => {
      stopFollowing();
      for (const type of inputs) window.removeEventListener(type, stopFollowing, { capture: true });
    };
  }, [path]);

  return (
    <div className={styles.column}>
      <Breadcrumbs />
      <div className={styles.page_area}>
        <ModalPortalRoot />
        <main key={path} ref={pageRef} className={styles.page}>
          {children}
        </main>
      </div>
    </div>
  );
}
