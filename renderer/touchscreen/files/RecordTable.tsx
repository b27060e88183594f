/*
 * Draws column titles above the rows it is given, or a notice in place of both.
 */
import type { ReactElement, ReactNode } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import styles from './files.module.css';

interface RecordTableProps {
  /**
   * The titles serve as React keys, so no two of them may be the same.
   */
  columns: readonly string[];
  /** Stands there in place of the table. */
  emptyText?: string | false;
  /** The rows. */
  children: ReactNode;
}

export function RecordTable({ columns, emptyText, children }: RecordTableProps): ReactElement {
  // False, undefined and an empty string all lead to the table. With a text the children aren't
  // rendered at all, so whatever must outlive the last row belongs outside.
  if (emptyText) return <OddInfoScreen type="neutral" flex="1" header={emptyText} />;
  return (
    <div className={styles.rows}>
      <div className={styles.titles}>
        {columns.map(column => (
          <StyledText as="span" key={column} oddStyle="bodyTextSemiBold">
            {column}
          </StyledText>
        ))}
      </div>
      {children}
    </div>
  );
}
