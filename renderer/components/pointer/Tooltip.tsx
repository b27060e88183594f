/*
 * Gives `LegacyTooltip` the standard look, along with the position, id and visibility that
 * `useHoverTooltip` worked out.
 */
import type { ReactElement } from 'react';
import { COLORS } from '../styles/tokens.ts';
import { LegacyTooltip, type LegacyTooltipProps } from './LegacyTooltip.tsx';
import type { HoverTooltipProps } from './useHoverTooltip.ts';

export interface TooltipBubbleProps extends LegacyTooltipProps {
  /** The tooltip's half of `useHoverTooltip`. */
  tooltipProps: HoverTooltipProps;
}

/** The standard tooltip. */
export function Tooltip({
  children,
  tooltipProps,
  width = 'max-content',
  maxWidth = '8.75rem',
  ...rest
}: TooltipBubbleProps): ReactElement {
  // Later props win: `rest` can replace the colour, the font size and even what `tooltipProps`
  // set, so it must stay last.
  return (
    <LegacyTooltip
      {...tooltipProps}
      backgroundColor={COLORS.black90}
      fontSize="0.625rem"
      width={width}
      maxWidth={maxWidth}
      {...rest}
    >
      {children}
    </LegacyTooltip>
  );
}
