import { useEffect } from 'react';

/** Tells when something begins and when it ends, be it with the component. */
export function useTellWhile(isSo: boolean, tell: ((isSo: boolean) => void) | undefined): void {
  useEffect(() => {
    if (!isSo) return;
    tell?.(true);
    return () => tell?.(false);
  }, [isSo, tell]);
}
