/*
 * A tooltip bubble with an arrow, shown only while `visible` is set; the caller holds that state
 * and the placement.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Box, type BoxProps } from '../primitives/Box.tsx';
import { COLORS } from '../styles/tokens.ts';
import { Arrow, type ArrowProps } from './Arrow.tsx';
import styles from './tooltip.module.css';

export interface LegacyTooltipProps
  extends BoxProps,
    Pick<ArrowProps, 'placement' | 'arrowRef' | 'arrowStyle'> {
  visible?: boolean;
}

export function LegacyTooltip({
  visible = false,
  placement,
  arrowRef,
  arrowStyle,
  fontSize = '0.813rem',
  backgroundColor = COLORS.grey50,
  className,
  children,
  ...rest
}: LegacyTooltipProps): ReactElement | null {
  if (!visible) return null;
  // `rest` comes first, so it can't replace the role. Bubble and arrow get the same colour, or the
  // arrow would stand out from its bubble.
  return (
    <Box
      {...rest}
      role="tooltip"
      className={clsx(styles.bubble, className)}
      fontSize={fontSize}
      backgroundColor={backgroundColor}
    >
      {children}
      <Arrow
        arrowRef={arrowRef}
        arrowStyle={arrowStyle}
        placement={placement}
        backgroundColor={backgroundColor}
      />
    </Box>
  );
}
