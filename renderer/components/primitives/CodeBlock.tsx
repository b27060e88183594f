/*
 * Puts its children into a `code` element with the module's container class.
 */
import type { ReactElement, ReactNode } from 'react';
import styles from './CodeBlock.module.css';

export function CodeBlock({ children }: { children?: ReactNode }): ReactElement {
  return <code className={styles.container}>{children}</code>;
}
