/*
 * Draws a short text in a coloured frame, with up to two icons. The type is used directly as a
 * class name and in the test id. The order is fixed: left icon, liquid icon, text, right icon.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { LiquidIcon, type LiquidIconProps } from '../icons/LiquidIcon.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './Tag.module.css';

export interface TagProps {
  type: 'default' | 'interactive' | 'branded' | 'onColor' | 'zevo';
  text: string;
  iconName?: IconName;
  /** Without it the icon isn't shown. */
  iconPosition?: 'left' | 'right';
  shrinkToContent?: boolean;
  /**
   * Shown whenever it is given, without regard to `iconPosition`, and in front of the text.
   */
  liquidIcon?: LiquidIconProps;
}

/** Marks an item with a short text. */
export function Tag({
  type,
  text,
  iconName,
  iconPosition,
  shrinkToContent = false,
  liquidIcon,
}: TagProps): ReactElement {
  // Built once and placed on one side below. The label contains side and text, so an icon to the
  // right of `Slot D3` is called `icon_right_Slot D3`.
  const icon = iconName && iconPosition && (
    <Icon name={iconName} className={styles.icon} aria-label={`icon_${iconPosition}_${text}`} />
  );
  return (
    <div
      className={clsx(styles.tag, styles[type], shrinkToContent && styles.shrink_to_content)}
      data-testid={`Tag_${type}`}
    >
      {iconPosition === 'left' && icon}
      {liquidIcon && <LiquidIcon {...liquidIcon} />}
      <StyledText as="span" desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular" minWidth="0">
        {text}
      </StyledText>
      {iconPosition === 'right' && icon}
    </div>
  );
}
