/*
 * Draws a Btn whose only content is a 5rem icon, with a background class on request. As there is
 * no text, a caller should pass an aria-label, which reaches Btn with the other properties.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import styles from './IconButton.module.css';

export interface IconButtonProps extends BtnProps {
  iconName: IconName;
  hasBackground?: boolean;
}

/** A button for a finger that shows nothing but its icon. */
export function IconButton({
  iconName,
  hasBackground = false,
  className,
  ...rest
}: IconButtonProps): ReactElement {
  return (
    <Btn {...rest} className={clsx(styles.icon_button, hasBackground && styles.with_background, className)}>
      <Icon name={iconName} size="5rem" />
    </Btn>
  );
}
