import type { VirtualElement } from '@popperjs/core';
import { type CSSProperties, useMemo, useState } from 'react';
import { usePopper } from '#components/pointer/usePopper.ts';

const WELL_TOOLTIP_OFFSET_MARGIN = 4;

/** In pixels of the window. */
export interface ReferenceRect {
  left: number;
  top: number;
  width: number;
  height: number;
}

/** The point of a well at which its tooltip is anchored. */
export function makeTooltipReference({ left, top, width, height }: ReferenceRect): VirtualElement {
  const anchor = new DOMRect(left + width / 2, top + height / 3, 0, 0);
  return { getBoundingClientRect: () => anchor };
}

/** The style that keeps the tooltip below the well. */
export function useWellTooltipPlacement(
  tooltip: HTMLElement | null,
  referenceRect: ReferenceRect | null,
): CSSProperties {
  const [style, setStyle] = useState<CSSProperties>({ position: 'fixed', left: 0, top: 0 });
  const target = useMemo(() => referenceRect && makeTooltipReference(referenceRect), [referenceRect]);
  usePopper({
    target,
    tooltip,
    arrow: null,
    placement: 'bottom',
    strategy: 'fixed',
    offset: (referenceRect?.height ?? 0) / 2 + 2 * WELL_TOOLTIP_OFFSET_MARGIN,
    onStateUpdate: (_, { popper }) => {
      if (popper) setStyle(popper);
    },
  });
  return style;
}
