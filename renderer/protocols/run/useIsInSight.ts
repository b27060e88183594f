import { useEffect, useState } from 'react';

const SLIDE_OUT_MS = 300;

/** Whether a slideout's content can be seen: also while it slides out. What can't be seen should ask no robot. */
export function useIsInSight(isExpanded: boolean): boolean {
  const [isStillThere, setIsStillThere] = useState(isExpanded);
  useEffect(() => {
    if (isExpanded) {
      setIsStillThere(true);
      return;
    }
    const timer = setTimeout(() => setIsStillThere(false), SLIDE_OUT_MS);
    return () => clearTimeout(timer);
  }, [isExpanded]);
  return isExpanded || isStillThere;
}
