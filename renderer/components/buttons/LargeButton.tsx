/*
 * Draws a large button whose colours come from a table of looks. The type picks an entry of
 * LARGE_BUTTON_TYPES, lookProperties turns that entry into CSS custom properties, and these are
 * set inline on the button for the stylesheet to use. A style given by the caller is spread after
 * them and so can replace them.
 */
import clsx from 'clsx';
import type { CSSProperties, ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { Btn, type BtnProps } from '../primitives/Btn.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './LargeButton.module.css';
import { LARGE_BUTTON_TYPES, type LargeButtonLook, type LargeButtonType } from './large-button-types.ts';

export interface LargeButtonProps extends BtnProps {
  buttonText: string;
  buttonType?: LargeButtonType;
  iconName?: IconName;
  /** Looks disabled but stays focusable; a click still calls `onClick`, which has to check for itself. */
  ariaDisabled?: boolean;
}

export function LargeButton({
  buttonType = 'primary',
  buttonText,
  iconName,
  ariaDisabled = false,
  disabled = false,
  className,
  style,
  ...rest
}: LargeButtonProps): ReactElement {
  const look: LargeButtonLook = LARGE_BUTTON_TYPES[buttonType];
  return (
    <Btn
      {...rest}
      disabled={disabled && !ariaDisabled}
      aria-disabled={ariaDisabled}
      className={clsx(styles.large_button, className)}
      style={{ ...lookProperties(buttonType, look), ...style }}
    >
      <StyledText
        as="span"
        desktopStyle="bodyLargeSemiBold"
        oddStyle="level3HeaderSemiBold"
        paddingRight={iconName ? '0.5rem' : 0}
      >
        {buttonText}
      </StyledText>
      {iconName && (
        <Icon
          name={iconName}
          spin={iconName === 'qm-spinner'}
          className={styles.icon}
          aria-label={`${iconName} icon`}
        />
      )}
    </Btn>
  );
}

/** What the stylesheet needs to know of a type; it decides itself which state and screen uses it. */
function lookProperties(type: LargeButtonType, look: LargeButtonLook): CSSProperties {
  // The type alertStroke is not counted here despite its name: it gets the 4px border and keeps it
  // unchanged on hover.
  const isStroke = type === 'stroke' || type === 'blueStroke';
  const borderWidth = isStroke ? '2px' : '4px';
  const ownBorderColor =
    type === 'alertStroke' ? look.text : type === 'blueStroke' ? COLORS.blue50 : look.background;
  // For primary this is 4px in its background colour, and on hover 4px in blue55; the width stays
  // the same, so hovering does not shift the layout.
  const border = `${borderWidth} solid ${ownBorderColor}`;
  // Missing colours fall back step by step: focusedText to pressedText and then to text. The
  // focused icon skips pressedText, so a look that sets only pressedText changes its text on focus
  // but not its icon.
  const properties = {
    '--text': look.text,
    '--icon': look.icon,
    '--background': look.background,
    '--border': border,
    '--hover-text': look.hoverText ?? look.text,
    '--hover-background': look.hoverBackground ?? look.background,
    '--hover-border': isStroke || type === 'primary' ? `${borderWidth} solid ${COLORS.blue55}` : border,
    '--pressed-text': look.pressedText ?? look.text,
    '--pressed-background': look.pressedBackground,
    '--focused-background': look.focusedBackground,
    '--focused-text': look.focusedText ?? look.pressedText ?? look.text,
    '--focused-icon': look.focusedText ?? look.icon,
    '--focus-ring': look.focusRing,
    '--disabled-background': look.disabledBackground,
    '--disabled-icon': look.disabledIcon,
  };
  // CSSProperties has no keys for custom properties, hence the cast.
  return properties as CSSProperties;
}
