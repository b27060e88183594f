import type { ReactElement, ReactNode } from 'react';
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
  return (
    <div className={styles.column}>
      <Breadcrumbs />
      <div className={styles.page_area}>
        <ModalPortalRoot />
        <main key={path} className={styles.page}>
          {children}
        </main>
      </div>
    </div>
  );
}
