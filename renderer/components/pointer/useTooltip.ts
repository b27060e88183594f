/*
 * Collects the target, tooltip and arrow through callback refs that are state setters, so
 * attaching an element renders again and hands it to `usePopper`. What popper works out comes back
 * through `onStateUpdate` into `position`, and from there into the tooltip's props.
 */
import type { Placement } from '@popperjs/core';
import { type CSSProperties, type RefCallback, useState } from 'react';
import { type UsePopperOptions, usePopper } from './usePopper.ts';

const DEFAULT_OFFSET = 8;
/**
 * Takes the tooltip out of the flow from its first render, so it pushes nothing aside before
 * popper has placed it.
 */
const INITIAL_TOOLTIP_STYLE: CSSProperties = { position: 'absolute', left: 0, top: 0 };
const INITIAL_ARROW_STYLE: CSSProperties = { position: 'absolute' };

let tooltipCount = 0;

export type UseTooltipOptions = Pick<UsePopperOptions, 'placement' | 'strategy' | 'offset'>;

export interface TooltipTargetProps {
  ref: RefCallback<Element>;
  'aria-describedby': string;
}

export interface TooltipProps {
  id: string;
  ref: RefCallback<HTMLElement>;
  style: CSSProperties;
  arrowStyle: CSSProperties;
  /**
   * The side popper settled on, which may differ from the one asked for; null until the first
   * placement.
   */
  placement: Placement | null;
  arrowRef: RefCallback<HTMLElement>;
}

/** What ties a tooltip to its target: the first half goes on the target, the second on the tooltip. */
export function useTooltip({
  placement,
  strategy,
  offset = DEFAULT_OFFSET,
}: UseTooltipOptions = {}): [TooltipTargetProps, TooltipProps] {
  // Kept in state, so the id stays the same across renders and `aria-describedby` keeps matching
  // it. The counter is shared by the whole module, which keeps the ids of different tooltips
  // apart.
  const [id] = useState(() => `Tooltip__${tooltipCount++}`);
  const [target, setTarget] = useState<Element | null>(null);
  const [tooltip, setTooltip] = useState<HTMLElement | null>(null);
  const [arrow, setArrow] = useState<HTMLElement | null>(null);
  const [position, setPosition] = useState<Pick<TooltipProps, 'placement' | 'style' | 'arrowStyle'>>({
    placement: null,
    style: INITIAL_TOOLTIP_STYLE,
    arrowStyle: INITIAL_ARROW_STYLE,
  });

  usePopper({
    target,
    tooltip,
    arrow,
    placement,
    strategy,
    offset,
    onStateUpdate: (chosenPlacement, styles) =>
      setPosition({
        placement: chosenPlacement,
        style: styles.popper ?? INITIAL_TOOLTIP_STYLE,
        arrowStyle: styles.arrow ?? INITIAL_ARROW_STYLE,
      }),
  });

  return [
    { ref: setTarget, 'aria-describedby': id },
    { id, ref: setTooltip, arrowRef: setArrow, ...position },
  ];
}
