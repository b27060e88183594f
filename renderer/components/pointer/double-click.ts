/**
 * Computers count clicks up to half a second apart as one double click. Whoever knows a step by heart goes on faster,
 * but hardly anybody double-clicks this slowly.
 */
const LONGEST_DOUBLE_CLICK_MS = 350;

/** Tells of each click whether it belongs to the one before, as the second half of a double click does. */
export function createDoubleClickDetector(): (click: { detail: number; timeStamp: number }) => boolean {
  // None yet: the first half has opened what has these clicks.
  let lastTime = Number.POSITIVE_INFINITY;
  return ({ detail, timeStamp }) => {
    const gap = timeStamp - lastTime;
    lastTime = timeStamp;
    return detail > 1 && gap < LONGEST_DOUBLE_CLICK_MS;
  };
}
