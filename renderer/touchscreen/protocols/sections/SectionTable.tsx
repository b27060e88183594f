import type { CSSProperties, ReactElement, ReactNode } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { touchscreenTextClass } from '#components/styles/text-styles.ts';
import styles from './sections.module.css';

interface SectionTableProps {
  headers: readonly string[];
  /** Widths as in `grid-template-columns`. */
  columns: string;
  /** Rows of `SectionRow`. */
  children: ReactNode;
  onClick?: () => void;
}

/** What a protocol needs, line by line. */
export function SectionTable({ headers, columns, children, onClick }: SectionTableProps): ReactElement {
  return (
    // biome-ignore lint/a11y: a tap only tells where its values can be changed
    <table className={styles.table} style={{ '--columns': columns } as CSSProperties} onClick={onClick}>
      <thead>
        <tr>
          {headers.map(header => (
            <th key={header}>
              <StyledText as="span" oddStyle="bodyTextSemiBold">
                {header}
              </StyledText>
            </th>
          ))}
        </tr>
      </thead>
      <tbody>{children}</tbody>
    </table>
  );
}

export function SectionRow({ cells }: { cells: readonly ReactNode[] }): ReactElement {
  return (
    <tr>
      {cells.map((cell, column) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a cell has no other identity than its column
        <td key={column} className={touchscreenTextClass('bodyTextRegular')}>
          {cell}
        </td>
      ))}
    </tr>
  );
}
