/**
 * Calls at once when it has been quiet for the period, and otherwise once at the end of it, however many calls there
 * were in between.
 */
export function throttle(call: () => void, period: number): () => void {
  let timer: NodeJS.Timeout | null = null;
  let isCallWaiting = false;

  const callAndRest = (): void => {
    isCallWaiting = false;
    timer = setTimeout(() => {
      timer = null;
      if (isCallWaiting) callAndRest();
    }, period);
    call();
  };
  return () => {
    if (timer) isCallWaiting = true;
    else callAndRest();
  };
}
