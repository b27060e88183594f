import { type ReactElement, type ReactNode, Suspense } from 'react';
import { Breadcrumbs } from './Breadcrumbs.tsx';
import styles from './PageFrame.module.css';
import { ModalPortalRoot } from './portals.tsx';

/** What surrounds every page beside the navigation bar. The page scrolls; dialogs over it stay where they are. */
export function PageFrame({ children }: { children: ReactNode }): ReactElement {
  return (
    <div className={styles.column}>
      <Breadcrumbs />
      <div className={styles.page_area}>
        <ModalPortalRoot />
        <main className={styles.page}>
          <Suspense>{children}</Suspense>
        </main>
      </div>
    </div>
  );
}
