/*
 * Lays out rows under optional column headers, with the number of header columns handed to the
 * stylesheet as a custom property.
 */
import clsx from 'clsx';
import type { CSSProperties, ReactElement, ReactNode } from 'react';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './ListTable.module.css';

export interface ListTableProps {
  /** Empty entries leave an empty cell. Without any text there is no header row. */
  headers: readonly (ReactNode | undefined)[];
  /** The rows. */
  children?: ReactNode;
}

export function ListTable({ headers, children }: ListTableProps): ReactElement {
  // Drops empty headers at the end but keeps those in between: ['Slot', undefined, 'State', '']
  // has its last text at index 2, so the first three stay. With no text the index is -1, the slice
  // ends at 0 and nothing is left. The class for a wide middle needs exactly three columns left,
  // all with text.
  const columns = headers.slice(0, headers.findLastIndex(Boolean) + 1);
  return (
    <table className={styles.list_table}>
      {columns.length > 0 && (
        <thead>
          <tr
            className={clsx(
              styles.header_row,
              columns.length === 3 && columns.every(Boolean) && styles.wide_middle,
            )}
            style={{ '--column-count': columns.length } as CSSProperties}
          >
            {columns.map((header, column) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a header has no other identity than its column
              <th key={column} className={styles.header}>
                {header && (
                  <StyledText as="span" desktopStyle="bodyDefaultRegular" oddStyle="bodyTextSemiBold">
                    {header}
                  </StyledText>
                )}
              </th>
            ))}
          </tr>
        </thead>
      )}
      <tbody className={styles.body}>{children}</tbody>
    </table>
  );
}
