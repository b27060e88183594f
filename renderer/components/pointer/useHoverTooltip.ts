/*
 * Joins `useTooltip`, which places the tooltip, with `useHover`, which decides when it is visible.
 * Each returned half must be spread on its own element, since the refs inside are what the
 * placement works from.
 */
import { type HoverHandlers, type UseHoverOptions, useHover } from './useHover.ts';
import {
  type TooltipProps,
  type TooltipTargetProps,
  type UseTooltipOptions,
  useTooltip,
} from './useTooltip.ts';

export type HoverTooltipTargetProps = TooltipTargetProps & HoverHandlers;

export interface HoverTooltipProps extends TooltipProps {
  visible: boolean;
}

/**
 * A tooltip that shows while the pointer rests on its target:
 * `const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top' })`.
 */
export function useHoverTooltip({
  enterDelay = 300,
  leaveDelay = 0,
  ...tooltipOptions
}: UseHoverOptions & UseTooltipOptions = {}): [HoverTooltipTargetProps, HoverTooltipProps] {
  const [targetProps, tooltipProps] = useTooltip(tooltipOptions);
  // With the defaults, the tooltip appears after 300 ms of hovering and goes as soon as the
  // pointer leaves.
  const [isHovered, hoverHandlers] = useHover({ enterDelay, leaveDelay });
  return [
    { ...targetProps, ...hoverHandlers },
    { ...tooltipProps, visible: isHovered },
  ];
}
