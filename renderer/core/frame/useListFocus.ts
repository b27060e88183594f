import { useEffect, useRef } from 'react';
import { isFocusOnPage } from '#components/overlays/focus-start.ts';
import { giveBack } from '#components/overlays/useDialogFocus.ts';

/**
 * For a list that only its user changes: where the button that brought in or deleted an entry has gone with that, the
 * keyboard goes on from the page's heading. Null while the list is still loading.
 */
export function useListFocus(count: number | null): void {
  const earlierCount = useRef(count);
  useEffect(() => {
    if (earlierCount.current !== null && earlierCount.current !== count && isFocusOnPage()) giveBack(null);
    earlierCount.current = count;
  }, [count]);
}
