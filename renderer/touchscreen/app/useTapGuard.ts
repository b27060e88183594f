import { useEffect } from 'react';

const SECOND_TAP_MS = 300;
const SAME_PLACE_PX = 40;
const KEY = '[data-skbtn]';

/** Who taps twice means what stood there first, not what the first tap has brought there. */
export function useTapGuard(): void {
  useEffect(() => {
    let lastTap: { time: number; x: number; y: number; control: Element } | null = null;
    let isSecondTap = false;

    function press(event: PointerEvent): void {
      const { target, timeStamp: time, clientX: x, clientY: y } = event;
      if (!(target instanceof Element)) return;
      const control = target.closest(`button, a, label, ${KEY}`) ?? target;
      isSecondTap =
        lastTap !== null &&
        time - lastTap.time < SECOND_TAP_MS &&
        Math.hypot(x - lastTap.x, y - lastTap.y) < SAME_PLACE_PX &&
        control !== lastTap.control &&
        // Keys change while somebody types.
        !(control.matches(KEY) && lastTap.control.matches(KEY));
      if (!isSecondTap) lastTap = { time, x, y, control };
      // Keys don't wait for the click.
      else event.stopPropagation();
    }
    /** A finger that has moved on was no tap: quick swipes follow one another. */
    function release({ clientX: x, clientY: y }: PointerEvent): void {
      if (lastTap && Math.hypot(x - lastTap.x, y - lastTap.y) >= SAME_PLACE_PX) lastTap = null;
    }
    function click(event: MouseEvent): void {
      if (!isSecondTap) return;
      event.preventDefault();
      event.stopPropagation();
    }

    window.addEventListener('pointerdown', press, true);
    window.addEventListener('pointerup', release, true);
    window.addEventListener('click', click, true);
    return () => {
      window.removeEventListener('pointerdown', press, true);
      window.removeEventListener('pointerup', release, true);
      window.removeEventListener('click', click, true);
    };
  }, []);
}
