import {
  createPopper,
  type Instance,
  type Modifier,
  type Placement,
  type PositioningStrategy,
  type VirtualElement,
} from '@popperjs/core';
import { type CSSProperties, useEffectEvent, useLayoutEffect, useState } from 'react';

export interface PopperStyles {
  popper?: CSSProperties;
  arrow?: CSSProperties;
}

export interface UsePopperOptions {
  /** Also a place without an element. */
  target: Element | VirtualElement | null;
  tooltip: HTMLElement | null;
  arrow: HTMLElement | null;
  placement?: Placement;
  strategy?: PositioningStrategy;
  /** Pixels between the target and the floating element. */
  offset?: number;
  onStateUpdate: (placement: Placement, styles: PopperStyles) => void;
}

/** Keeps a floating element beside its target for as long as both are on the page. */
export function usePopper({
  target,
  tooltip,
  arrow,
  placement,
  strategy,
  offset,
  onStateUpdate,
}: UsePopperOptions): Instance | null {
  const [instance, setInstance] = useState<Instance | null>(null);
  const reportState = useEffectEvent(onStateUpdate);

  useLayoutEffect(() => {
    if (!target || !tooltip) return;
    const modifiers: Partial<Modifier<string, object>>[] = [
      // The styles go through the component's state, never straight to the page.
      { name: 'applyStyles', enabled: false },
      {
        name: 'updateUsePopperState',
        enabled: true,
        phase: 'write',
        fn: ({ state }) => reportState(state.placement, state.styles as PopperStyles),
      },
    ];
    if (offset !== undefined) modifiers.push({ name: 'offset', options: { offset: [0, offset] } });
    if (arrow) modifiers.push({ name: 'arrow', options: { element: arrow } });

    const popper = createPopper(target, tooltip, {
      modifiers,
      ...(placement && { placement }),
      ...(strategy && { strategy }),
    });
    popper.forceUpdate();
    setInstance(popper);
    return () => {
      popper.destroy();
      setInstance(null);
    };
  }, [target, tooltip, arrow, placement, strategy, offset]);

  return instance;
}
