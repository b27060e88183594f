/*
 * Renders a status as a small coloured pill, with an optional dot in front of the text. The props
 * go straight into inline styles and into the icon and text elements, and no state is kept. The
 * blinking dot is an SVG animation placed inside the icon, so it runs without any render by React.
 */
import type { ReactElement } from 'react';
import { formatText } from '#renderer/localization/formats.ts';
import { Icon } from '../icons/Icon.tsx';
import { LegacyStyledText } from '../primitives/LegacyStyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import { TYPOGRAPHY } from '../styles/typography.ts';
import styles from './StatusLabel.module.css';

export interface StatusLabelProps {
  status: string;
  backgroundColor: string;
  /**
   * Colours the dot and is also the first of the two values that the blink steps through; the
   * other is transparent, and each holds for half of the one-second cycle.
   */
  iconColor?: string;
  textColor?: string;
  fontWeight?: number;
  iconSize?: string;
  /** The dot blinks: the state is changing. */
  pulse?: boolean;
  /**
   * Without the icon, `pulse` has no effect, since the animation is the icon's child.
   */
  showIcon?: boolean;
  /** Only the first letter is upper case, whatever case the status has. */
  capitalizeStatus?: boolean;
}

export function StatusLabel({
  status,
  backgroundColor,
  iconColor,
  textColor = COLORS.blue60,
  fontWeight = TYPOGRAPHY.fontWeight.regular,
  iconSize = '0.25rem',
  pulse = false,
  showIcon = true,
  capitalizeStatus = true,
}: StatusLabelProps): ReactElement {
  return (
    <div className={styles.row}>
      <div className={styles.pill} style={{ backgroundColor }}>
        {showIcon && (
          <Icon name="circle" color={iconColor} size={iconSize} flexShrink={0}>
            {pulse && (
              <animate
                attributeName="fill"
                values={`${iconColor}; transparent`}
                dur="1s"
                calcMode="discrete"
                repeatCount="indefinite"
              />
            )}
          </Icon>
        )}
        <LegacyStyledText fontSize="0.6875rem" fontWeight={fontWeight} color={textColor}>
          {capitalizeStatus ? formatText(status, 'capitalize') : status}
        </LegacyStyledText>
      </div>
    </div>
  );
}
