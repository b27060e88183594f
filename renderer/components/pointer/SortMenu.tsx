/*
 * Draws a caption beside a button that bears the current order's label, and hands `PopupMenu` one
 * entry for each key of `labels`. `PopupMenu` opens, places and closes the menu, and its
 * `aria-expanded` decides which way the chevron points. The chosen order isn't kept here: a choice
 * goes out through `onChoose`, and the label changes once the parent passes a new `current`.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { Icon } from '../icons/Icon.tsx';
import { Btn } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { PopupMenu } from './PopupMenu.tsx';
import styles from './SortMenu.module.css';

interface SortMenuProps<Order extends string> {
  /** What each order is called, in the menu's order. */
  labels: Readonly<Record<Order, string>>;
  current: Order;
  onChoose: (order: Order) => void;
  testId?: string;
}

/** Shows the order of a list, and opens a menu of the others. */
export function SortMenu<Order extends string>({
  labels,
  current,
  onChoose,
  testId,
}: SortMenuProps<Order>): ReactElement {
  const { t } = useTranslation('shared');
  // The keys come in the order they were written, except that integer-like ones would go first.
  // The current order is an entry too, so `onChoose` may get the value that already holds.
  const entries = (Object.keys(labels) as Order[]).map(order => ({
    text: labels[order],
    onClick: () => onChoose(order),
  }));

  return (
    <div className={styles.sort}>
      <StyledText as="span" desktopStyle="bodyDefaultSemiBold" className={styles.caption}>
        {t('sort_by')}
      </StyledText>
      <PopupMenu entries={entries}>
        {buttonProps => (
          <Btn {...buttonProps} type="button" className={styles.button} data-testid={testId}>
            <StyledText as="span" desktopStyle="bodyDefaultSemiBold" data-testid="sortBy-label">
              {labels[current]}
            </StyledText>
            <Icon name={buttonProps['aria-expanded'] ? 'chevron-up' : 'chevron-down'} size="1rem" />
          </Btn>
        )}
      </PopupMenu>
    </div>
  );
}
