/*
 * Draws a panel with an optional icon, a header and an optional line below it. The type picks the
 * CSS class and, unless the caller names an icon, the icon too, while the text size picks icon
 * size and both text styles together from one table. Layout props are passed through to the outer
 * box.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { Icon, type IconName } from '#components/icons/Icon.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { StyleProps } from '#components/primitives/style-props.ts';
import styles from './OddInfoScreen.module.css';

/**
 * Keeps the three sizes in step. The const assertion preserves the literal style names, which
 * StyledText needs, and its keys are the permitted values of textSize.
 */
const TEXT_SIZES = {
  small: { icon: '2.5rem', header: 'level4HeaderBold', subText: 'bodyTextRegular' },
  large: { icon: '3.75rem', header: 'level3HeaderBold', subText: 'level4HeaderRegular' },
} as const;

export interface OddInfoScreenProps extends StyleProps {
  /**
   * Each value is also looked up as a class name in the style sheet, so a new one needs a class
   * there.
   */
  type: 'neutral' | 'error' | 'success' | 'warning' | 'alt';
  header: ReactNode;
  /**
   * Left out of the panel when absent or an empty string.
   */
  subText?: ReactNode;
  textSize?: keyof typeof TEXT_SIZES;
  hasIcon?: boolean;
  /**
   * Defaults to the check mark for success and to the alert icon for the other four types. The
   * spinner icon turns when it is passed here.
   */
  iconName?: IconName;
}

/** A panel that tells how something stands, or why there is nothing to show. */
export function OddInfoScreen({
  type,
  header,
  subText,
  textSize = 'small',
  hasIcon = true,
  iconName = type === 'success' ? 'qm-check' : 'qm-alert',
  ...styleProps
}: OddInfoScreenProps): ReactElement {
  const size = TEXT_SIZES[textSize];
  return (
    <LayoutBox {...styleProps} className={clsx(styles.panel, styles[type])} data-testid="InfoScreen">
      {hasIcon && (
        <span className={styles.icon}>
          <Icon
            name={iconName}
            size={size.icon}
            spin={iconName === 'qm-spinner'}
            aria-label={`icon-${iconName}`}
          />
        </span>
      )}
      <div className={styles.texts}>
        <StyledText as="h2" oddStyle={size.header}>
          {header}
        </StyledText>
        {subText && <StyledText oddStyle={size.subText}>{subText}</StyledText>}
      </div>
    </LayoutBox>
  );
}
