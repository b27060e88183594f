import { useLayoutEffect } from 'react';

let lockCount = 0;
let overflowBefore = '';

/** Keeps the page behind a dialog from scrolling for as long as any dialog asks for it. */
export function useScrollLock(isLocked: boolean): void {
  useLayoutEffect(() => {
    if (!isLocked) return;
    if (lockCount++ === 0) {
      overflowBefore = document.body.style.overflow;
      document.body.style.overflow = 'hidden';
    }
    return () => {
      if (--lockCount === 0) document.body.style.overflow = overflowBefore;
    };
  }, [isLocked]);
}
