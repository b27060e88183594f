/*
 * Stacks a sentence over a ListTable in one column and hands the headers and the rows on to that
 * table.
 */
import type { ReactElement, ReactNode } from 'react';
import { StyledText } from '../primitives/StyledText.tsx';
import { ListTable, type ListTableProps } from './ListTable.tsx';
import styles from './TextListTableContent.module.css';

export interface TextListTableContentProps {
  header: ReactNode;
  /**
   * Typed from ListTable's own prop, so the two stay in step; when left out, the table gets an
   * empty list.
   */
  listTableHeaders?: ListTableProps['headers'];
  /** The rows. */
  children?: ReactNode;
}

/** A table below a sentence that introduces it. */
export function TextListTableContent({
  header,
  listTableHeaders = [],
  children,
}: TextListTableContentProps): ReactElement {
  return (
    <div className={styles.column}>
      <StyledText desktopStyle="bodyDefaultRegular" oddStyle="level4HeaderRegular">
        {header}
      </StyledText>
      <ListTable headers={listTableHeaders}>{children}</ListTable>
    </div>
  );
}
