/*
 * Draws a small badge that holds either a slot name or an icon. The size picks both the text style
 * and a CSS class, and highlight switches the colour of the content together with the class of the
 * badge. Given both an icon and a name, it shows the icon.
 */
import clsx from 'clsx';
import type { CSSProperties, ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { PlaceholderStyledText } from '../primitives/PlaceholderStyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './deck-labels.module.css';

/**
 * The keys are also the allowed sizes and are looked up as class names in the stylesheet, so a new
 * size needs an entry in both.
 */
const TEXT_STYLES = {
  default: 'captionBold',
  large: 'headingSmallBold',
  extraLarge: 'headingLargeBold',
} as const;

export interface RobotInfoLabelProps extends Pick<CSSProperties, 'height' | 'width' | 'transform'> {
  /**
   * Still counts when an icon hides it: it sets the has_deck_label class and comes before the
   * icon's name in the test id.
   */
  deckLabel?: string;
  /** Shown in place of the text. */
  iconName?: IconName;
  highlight?: boolean;
  size?: keyof typeof TEXT_STYLES;
  /**
   * Concerns the icon alone. Left out, it is 1.5rem on a large label and 0.875rem at the default
   * size.
   */
  svgSize?: string | number;
}

/** Names a slot of the deck, or marks what stands there. */
export function RobotInfoLabel({
  deckLabel,
  iconName,
  highlight = false,
  size = 'default',
  svgSize = size === 'large' ? '1.5rem' : '0.875rem',
  height,
  width,
  transform,
}: RobotInfoLabelProps): ReactElement {
  const color = highlight ? COLORS.white : COLORS.black90;
  return (
    <div
      className={clsx(
        styles.label,
        highlight ? styles.robot_info_label_highlight : styles.robot_info_label_no_highlight,
        styles[size],
        deckLabel && styles.has_deck_label,
      )}
      style={{ height, width, transform }}
      data-testid={`RobotInfoLabel_${deckLabel || iconName}`}
    >
      {iconName ? (
        <Icon name={iconName} size={svgSize} color={color} aria-label={iconName} />
      ) : (
        <PlaceholderStyledText desktopStyle={TEXT_STYLES[size]} oddStyle="smallBodyTextBold" color={color}>
          {deckLabel}
        </PlaceholderStyledText>
      )}
    </div>
  );
}
