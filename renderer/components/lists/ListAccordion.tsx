/*
 * Shows a header that opens and closes a table below it. The open state lives in the component and
 * starts closed. The table stays mounted while closed, so its rows keep their state, and `inert`
 * keeps focus and clicks out of them.
 */
import clsx from 'clsx';
import { type ReactElement, type ReactNode, useId, useState } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import styles from './ListAccordion.module.css';
import { ListTable, type ListTableProps } from './ListTable.tsx';

export interface ListAccordionProps {
  headerChild: ReactNode;
  /** Any but "default" brings an alert icon in place of `icon`. */
  alertKind?: 'default' | 'warning';
  icon?: ReactNode;
  /**
   * Handed on to ListTable as they are; an empty array gives a table without a header row.
   */
  tableHeaders: ListTableProps['headers'];
  children?: ReactNode;
}

/** A section that opens to a table. */
export function ListAccordion({
  headerChild,
  alertKind = 'default',
  icon,
  tableHeaders,
  children,
}: ListAccordionProps): ReactElement {
  const headerId = useId();
  const [isOpen, setIsOpen] = useState(false);
  const chevron = isOpen ? 'chevron-up' : 'chevron-down';
  // The toggle button has no click handler of its own: its click bubbles to the header row, which
  // flips the state. A second handler on the button would flip it twice and leave the section as
  // it was.
  return (
    <div className={clsx(styles.accordion, alertKind === 'warning' && styles.warning)}>
      {/* biome-ignore lint/a11y: the keyboard opens it with the button inside, whose click comes here */}
      <div className={styles.header_row} onClick={() => setIsOpen(!isOpen)}>
        <div className={styles.header}>
          {alertKind === 'default' ? (
            icon
          ) : (
            <Icon name="qm-alert" className={styles.alert_icon} data-testid="qm-alert" />
          )}
          <div id={headerId} className={styles.header_child}>
            {headerChild}
          </div>
        </div>
        <Btn type="button" className={styles.toggle} aria-expanded={isOpen} aria-labelledby={headerId}>
          <Icon name={chevron} className={styles.chevron} data-testid={chevron} />
        </Btn>
      </div>
      <div className={clsx(styles.body, isOpen && styles.open)} inert={!isOpen}>
        <div className={styles.content}>
          <ListTable headers={tableHeaders}>{children}</ListTable>
        </div>
      </div>
    </div>
  );
}
