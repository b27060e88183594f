import { createDoubleClickDetector } from './double-click.ts';

/**
 * The second half of a double click belongs to what the first half was for. Where that has gone with it, such as a
 * dialog, the click would press whatever lies behind.
 */
export function swallowStrayClicks(window: Window): void {
  const isSecondHalf = createDoubleClickDetector();
  let firstTarget: EventTarget | null = null;
  window.addEventListener(
    'click',
    event => {
      if (!isSecondHalf(event)) {
        firstTarget = event.target;
      } else if (firstTarget instanceof Node && !firstTarget.isConnected) {
        event.stopPropagation();
        event.preventDefault();
      }
    },
    { capture: true },
  );
}
