/*
 * Draws a native button with an optional icon before its text. The outer button takes the click
 * and the disabled state, while the inner span carries the alignment, so "middle" only adds a
 * class to the content.
 */
import clsx from 'clsx';
import type { MouseEventHandler, ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './EmptySelectorButton.module.css';

export interface EmptySelectorButtonProps {
  onClick?: MouseEventHandler<HTMLButtonElement>;
  text: string;
  /**
   * Without a name no icon is drawn, and the text stands alone.
   */
  iconName?: IconName;
  /** The start, unless "middle". */
  textAlignment?: 'left' | 'middle';
  /**
   * Passed to the native attribute, so a disabled selector gets neither focus nor clicks.
   */
  disabled?: boolean;
}

/** Stands where something can be added. */
export function EmptySelectorButton({
  onClick,
  text,
  iconName,
  textAlignment = 'left',
  disabled = false,
}: EmptySelectorButtonProps): ReactElement {
  return (
    <button
      type="button"
      className={styles.selector}
      data-testid="EmptySelectorButton_click"
      disabled={disabled}
      onClick={onClick}
    >
      <span
        className={clsx(styles.content, textAlignment === 'middle' && styles.middle)}
        data-testid="EmptySelectorButton_container"
      >
        {iconName && (
          <Icon
            name={iconName}
            size="1.25rem"
            flexShrink={0}
            data-testid={`EmptySelectorButton_${iconName}`}
          />
        )}
        <StyledText as="span" desktopStyle="bodyDefaultSemiBold">
          {text}
        </StyledText>
      </span>
    </button>
  );
}
