/*
 * Draws a row of Tab buttons from a list and names each for tests, such as tab_0_Setup for a first
 * tab "Setup".
 */
import type { ReactElement } from 'react';
import { Tab, type TabProps } from './Tab.tsx';
import styles from './tabs.module.css';

export interface TabsProps {
  /**
   * The texts must differ, since they serve as React keys.
   */
  tabs: readonly Omit<TabProps, 'testId'>[];
}

/** The sections of a page, one of which shows. */
export function Tabs({ tabs }: TabsProps): ReactElement {
  return (
    <div className={styles.tabs}>
      {tabs.map((tab, position) => (
        <Tab key={tab.text} {...tab} testId={`tab_${position}_${tab.text}`} />
      ))}
    </div>
  );
}
