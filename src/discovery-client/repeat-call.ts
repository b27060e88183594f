export interface RepeatedCall {
  cancel: () => void;
}

/** Calls the handler again and again. Of several delays each is used once, and the last one from then on. */
export function repeatCall({
  handler,
  interval,
  callImmediately = false,
}: {
  handler: () => void;
  interval: number | readonly number[];
  callImmediately?: boolean;
}): RepeatedCall {
  const delays = [interval].flat();
  let timer: NodeJS.Timeout;
  const schedule = (): void => {
    const delay = delays.length > 1 ? delays.shift() : delays[0];
    timer = setTimeout(() => {
      schedule();
      handler();
    }, delay);
  };
  schedule();
  if (callImmediately) handler();
  return { cancel: () => clearTimeout(timer) };
}
