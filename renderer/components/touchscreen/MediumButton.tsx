/*
 * Turns a button type into its set of colours for `TouchButton` and adds the medium size and an
 * optional icon in front of the text.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import type { BtnProps } from '../primitives/Btn.tsx';
import { TouchButton, type TouchButtonCategory } from './TouchButton.tsx';
import { MEDIUM_BUTTON_TYPES } from './touch-button-types.ts';
import styles from './touch-buttons.module.css';

export interface MediumButtonProps extends BtnProps {
  buttonText: string;
  buttonType?: keyof typeof MEDIUM_BUTTON_TYPES;
  buttonCategory?: TouchButtonCategory;
  iconName?: IconName;
}

export function MediumButton({
  buttonText,
  buttonType = 'primary',
  iconName,
  className,
  ...rest
}: MediumButtonProps): ReactElement {
  // `buttonCategory` and `disabled` travel on inside `rest`, while `look` follows it and so is
  // settled by `buttonType` alone. Of the icons only 'qm-spinner' turns; 'restart', say, stands
  // still.
  return (
    <TouchButton
      {...rest}
      look={MEDIUM_BUTTON_TYPES[buttonType]}
      className={clsx(styles.medium, iconName && styles.medium_with_icon, className)}
    >
      {iconName && (
        <Icon
          name={iconName}
          spin={iconName === 'qm-spinner'}
          className={styles.medium_icon}
          aria-label={`${iconName} icon`}
        />
      )}
      {buttonText}
    </TouchButton>
  );
}
