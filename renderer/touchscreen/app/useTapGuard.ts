import { useEffect } from 'react';

const SECOND_TAP_MS = 300;
const SAME_PLACE_PX = 40;

/** Who taps twice means what stood there first, not what the first tap has brought there. */
export function useTapGuard(): void {
  useEffect(() => {
    let lastTap: { time: number; x: number; y: number; control: Element } | null = null;
    let isSecondTap = false;

    function press({ target, timeStamp: time, clientX: x, clientY: y }: PointerEvent): void {
      if (!(target instanceof Element)) return;
      const control = target.closest('button, a, label, [data-skbtn]') ?? target;
      isSecondTap =
        lastTap !== null &&
        time - lastTap.time < SECOND_TAP_MS &&
        Math.hypot(x - lastTap.x, y - lastTap.y) < SAME_PLACE_PX &&
        control !== lastTap.control &&
        // Its keys change while somebody types.
        !control.matches('[data-skbtn]');
      if (!isSecondTap) lastTap = { time, x, y, control };
    }
    function click(event: MouseEvent): void {
      if (!isSecondTap) return;
      event.preventDefault();
      event.stopPropagation();
    }

    window.addEventListener('pointerdown', press, true);
    window.addEventListener('click', click, true);
    return () => {
      window.removeEventListener('pointerdown', press, true);
      window.removeEventListener('click', click, true);
    };
  }, []);
}
