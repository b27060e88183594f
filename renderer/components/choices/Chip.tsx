/*
 * Shows a state as a small label with an optional icon. The type selects the colours through a
 * class of the same name and supplies an icon where the caller names none. Size, background and
 * blinking are independent of the type, and the remaining props go to the `LayoutBox` around it,
 * where a caller's `data-testid` replaces the default one.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { LayoutBox, type LayoutBoxProps } from '../primitives/LayoutBox.tsx';
import styles from './Chip.module.css';

/** The colours of a type stand in the stylesheet, under its name. */
export const CHIP_TYPES = {
  error: { icon: 'qm-alert' },
  info: { icon: 'qm-alert' },
  neutral: { icon: 'qm-alert' },
  success: { icon: 'qm-check' },
  warning: { icon: 'qm-alert' },
} as const satisfies Record<string, { icon: IconName }>;

export type ChipType = keyof typeof CHIP_TYPES;

/**
 * Consulted for small chips only; an icon without an entry gets no extra class.
 */
const SMALL_ICON_CLASSES: Partial<Record<IconName, string>> = {
  'connection-status': styles.status_dot,
  circle: styles.circle,
};

/**
 * A new type needs an entry in `CHIP_TYPES` and a class in the stylesheet, as the compiler checks
 * just the first.
 */
export interface ChipProps extends LayoutBoxProps {
  type: ChipType;
  text: string;
  iconName?: IconName;
  /**
   * Without the icon there is nothing to blink, so `pulseIcon` then has no effect.
   */
  hasIcon?: boolean;
  /**
   * Both values are class names too. A small chip with `circle` gets the class for its size and
   * another on the icon.
   */
  chipSize?: 'medium' | 'small';
  background?: boolean;
  /** The icon blinks: what it shows is changing. */
  pulseIcon?: boolean;
}

/** Shows a state by text and colour. */
export function Chip({
  type,
  text,
  iconName = CHIP_TYPES[type].icon,
  hasIcon = true,
  chipSize = 'medium',
  background = true,
  pulseIcon = false,
  className,
  ...rest
}: ChipProps): ReactElement {
  return (
    <LayoutBox
      data-testid={`Chip_${type}`}
      {...rest}
      className={clsx(
        styles.chip,
        styles[type],
        styles[chipSize],
        !background && styles.no_background,
        className,
      )}
    >
      {hasIcon && (
        <Icon
          name={iconName}
          className={clsx(styles.icon, chipSize === 'small' && SMALL_ICON_CLASSES[iconName])}
          data-testid={`icon_${text}`}
        >
          {pulseIcon && (
            <animate
              attributeName="fill"
              values="currentColor; transparent"
              dur="1s"
              calcMode="discrete"
              repeatCount="indefinite"
              data-testid={`Chip_${type}_icon_animate`}
            />
          )}
        </Icon>
      )}
      <span className={styles.text}>{text}</span>
    </LayoutBox>
  );
}
