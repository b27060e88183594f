/*
 * Wraps a lone icon in a FlatButton. Here name means the icon, so it is taken out of the
 * properties and does not become the button's name attribute; iconName is cleared to avoid a
 * second icon.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import type { ButtonProps } from './Button.tsx';
import { FlatButton } from './FlatButton.tsx';
import styles from './legacy-buttons.module.css';

export interface FlatIconButtonProps extends ButtonProps {
  name: IconName;
  spin?: boolean;
}

export function FlatIconButton({ name, spin, className, ...rest }: FlatIconButtonProps): ReactElement {
  return (
    <FlatButton {...rest} iconName={undefined} className={clsx(styles.button_icon, className)}>
      <Icon name={name} spin={spin} />
    </FlatButton>
  );
}
