/*
 * Lays out one kind of calibration as a titled table, or as a line of text when there are no rows.
 * The caller prepares the texts, cells and menu entry; the section draws them and adds a last
 * column for the menus. The date helper at the end gives the calibration times in those cells
 * their common form.
 */
import type { ReactElement, ReactNode } from 'react';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { formatTimeOfDay } from '#core/helpers/times.ts';
import styles from './calibration.module.css';

export interface CalibrationRow {
  /**
   * Has to be unique within the table, as React tells the rows apart by it.
   */
  key: string;
  /**
   * In the order of the headers and no longer than they are, since a cell's React key is the
   * header of its column.
   */
  cells: readonly ReactNode[];
  /** Without it the row has no menu: there is nothing that it could open. */
  menu?: false | { label: string; instrument: string; isDisabled: boolean; entry: PopupMenuEntry };
}

interface CalibrationSectionProps {
  title: string;
  description?: string;
  /** Stands below the title. */
  notice?: ReactNode;
  /**
   * They are React keys too, so no two may be alike. The menu column isn't among them; the table
   * adds an empty header for it, and a row without a menu still gets its empty cell.
   */
  headers: readonly string[];
  rows: readonly CalibrationRow[];
  /** For a list without rows. */
  emptyText: string;
}

/** What has been calibrated, and when; each row's menu does it again. */
export function CalibrationSection({
  title,
  description,
  notice,
  headers,
  rows,
  emptyText,
}: CalibrationSectionProps): ReactElement {
  return (
    <section className={styles.section}>
      <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
        {title}
      </StyledText>
      {notice}
      {description && (
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {description}
        </StyledText>
      )}
      {rows.length === 0 ? (
        <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.nothing}>
          {emptyText}
        </StyledText>
      ) : (
        <table className={styles.table}>
          <thead>
            <tr>
              {headers.map(header => (
                <th key={header} scope="col">
                  {header}
                </th>
              ))}
              <th />
            </tr>
          </thead>
          <tbody>
            {rows.map(({ key, cells, menu }) => (
              <tr key={key}>
                {cells.map((cell, column) => (
                  <td key={headers[column]}>{cell}</td>
                ))}
                <td className={styles.menu}>
                  {menu && (
                    <PopupMenu entries={[menu.entry]}>
                      {buttonProps => (
                        <OverflowBtn
                          {...buttonProps}
                          aria-label={menu.label}
                          menuOf={menu.instrument}
                          disabled={menu.isDisabled}
                        />
                      )}
                    </PopupMenu>
                  )}
                </td>
              </tr>
            ))}
          </tbody>
        </table>
      )}
    </section>
  );
}

/** Such as 3/5/2024 14:07:09, in this computer's zone. */
export function formatCalibrationDate(text: string): string {
  const time = new Date(text);
  // Text that isn't a date is shown as it came, where the next step would give "NaN/NaN/NaN".
  if (Number.isNaN(time.getTime())) return text;
  // Months count from zero, so March is 2 and becomes 3. Month and day aren't padded.
  return `${time.getMonth() + 1}/${time.getDate()}/${time.getFullYear()} ${formatTimeOfDay(text)}`;
}
