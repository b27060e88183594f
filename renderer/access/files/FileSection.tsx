/*
 * Draws the common frame for a list of files: a heading, links for the ticked rows, a select-all
 * checkbox beside the column titles, and the rows. It keeps no state of its own. The parent owns
 * the selection and draws the rows as children, so both must work on the same selection. When
 * columns is null, an info text replaces titles and rows, even if children were given.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { BasicButton } from '#components/buttons/BasicButton.tsx';
import { CheckboxBasic } from '#components/choices/CheckboxBasic.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './files.module.css';
import type { RowSelection } from './useRowSelection.ts';

interface FileSectionProps {
  /**
   * Serves as the heading, the section's accessible name and the label of the select-all checkbox.
   */
  title: string;
  /** Above the columns of the rows. Without them there is nothing to choose from. */
  columns: readonly string[] | null;
  /** Stands in the rows' place then. */
  emptyText?: string;
  /**
   * In the checkbox isSomeSelected wins over isAllSelected and gives the indeterminate state.
   * Either of them brings up the links.
   */
  selection: RowSelection;
  /** With the deletion of rows. */
  isBusy?: boolean;
  /**
   * Gets no rows from here; the parent has to know which ones are ticked.
   */
  onDownloadSelected: () => void;
  /**
   * Without it the delete link is not drawn, which suits files that can't be deleted.
   */
  onDeleteSelected?: () => void;
  /** The user can open rows to see more. */
  hasOpeningRows?: boolean;
  /** The rows. */
  children: ReactNode;
}

/** Files of one kind, which the user ticks to take them off the robot. */
export function FileSection({
  title,
  columns,
  emptyText,
  selection: { isAllSelected, isSomeSelected, toggleAll },
  isBusy = false,
  onDownloadSelected,
  onDeleteSelected,
  hasOpeningRows = false,
  children,
}: FileSectionProps): ReactElement {
  const { t } = useTranslation('device_details');
  // Column texts double as React keys, so they must differ within a section. isBusy disables the
  // links, while the select-all checkbox still works.
  return (
    <section className={styles.section} aria-label={title}>
      <header className={styles.header}>
        <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
          {title}
        </StyledText>
        {(isAllSelected || isSomeSelected) && (
          <div className={styles.links}>
            <BasicButton underLine iconName="download" isDisabled={isBusy} onClick={onDownloadSelected}>
              {t('download_selected')}
            </BasicButton>
            {onDeleteSelected && (
              <BasicButton underLine isDisabled={isBusy} onClick={onDeleteSelected}>
                {t('delete_selected')}
              </BasicButton>
            )}
          </div>
        )}
      </header>
      {columns === null ? (
        <InfoScreen height="10rem" content={emptyText} />
      ) : (
        <>
          <div className={clsx(styles.titles, hasOpeningRows && styles.above_opening_rows)}>
            <CheckboxBasic
              label={title}
              checked={isSomeSelected ? 'indeterminate' : isAllSelected}
              onChange={toggleAll}
            />
            <div className={styles.columns}>
              {columns.map(column => (
                <StyledText as="span" key={column} desktopStyle="bodyDefaultRegular">
                  {column}
                </StyledText>
              ))}
            </div>
          </div>
          <div className={styles.rows}>{children}</div>
        </>
      )}
    </section>
  );
}
