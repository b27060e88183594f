import { createContext, type ReactElement, type ReactNode, type RefObject, useContext, useRef } from 'react';

const ScrollRefContext = createContext<RefObject<HTMLDivElement | null>>({ current: null });

export function SharedScrollRefProvider({ children }: { children: ReactNode }): ReactElement {
  return <ScrollRefContext value={useRef<HTMLDivElement>(null)}>{children}</ScrollRefContext>;
}

/** The element in which the page scrolls. */
export function useScrollRef(): RefObject<HTMLDivElement | null> {
  return useContext(ScrollRefContext);
}
