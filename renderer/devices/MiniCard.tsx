import clsx from 'clsx';
import type { KeyboardEvent, ReactElement, ReactNode } from 'react';
import styles from './MiniCard.module.css';

export interface MiniCardProps {
  onClick: () => void;
  isSelected: boolean;
  isError?: boolean;
  isWarning?: boolean;
  children: ReactNode;
}

/** One of several choices. Its error or warning shows once it is chosen. */
export function MiniCard({
  onClick,
  isSelected,
  isError = false,
  isWarning = false,
  children,
}: MiniCardProps): ReactElement {
  function pressByKey(event: KeyboardEvent): void {
    // A link inside the card has its keys for itself.
    if (event.target !== event.currentTarget || ![' ', 'Enter'].includes(event.key)) return;
    event.preventDefault();
    onClick();
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: cards hold links, which a button can't
    <div
      role="button"
      tabIndex={0}
      aria-pressed={isSelected}
      className={clsx(
        styles.card,
        isSelected && styles.selected,
        isSelected && isWarning && styles.warning,
        isSelected && isError && styles.error,
      )}
      onClick={onClick}
      onKeyDown={pressByKey}
    >
      {children}
    </div>
  );
}
