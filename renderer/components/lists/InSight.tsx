import { type ReactElement, type ReactNode, useLayoutEffect, useRef, useState } from 'react';

/** How far beyond the visible part of the page content is drawn, so that nobody scrolls into gaps. */
const MARGIN_PX = 500;

interface InSightProps {
  /** Of the content, in pixels, until it is drawn for the first time. */
  usualHeight: number;
  as?: 'div' | 'li';
  children: ReactNode;
}

/**
 * Holds one item of a long list, whose content is there only near the visible part of the page: elsewhere it draws
 * nothing and asks nobody. What has been used stays, as its dialogs would go with it.
 */
export function InSight({ usualHeight, as: Tag = 'div', children }: InSightProps): ReactElement {
  const ref = useRef<HTMLDivElement & HTMLLIElement>(null);
  const [isNear, setIsNear] = useState(false);
  const [wasUsed, setWasUsed] = useState(false);
  const [height, setHeight] = useState(usualHeight);
  const isShown = isNear || wasUsed;

  useLayoutEffect(() => {
    const element = ref.current!;
    const { top, bottom } = element.getBoundingClientRect();
    // What can be seen at first is there at first.
    setIsNear(top <= window.innerHeight + MARGIN_PX && bottom >= -MARGIN_PX);
    return watchPlace(element, ({ isIntersecting, boundingClientRect }) => {
      if (!isIntersecting && boundingClientRect.height > 0) setHeight(boundingClientRect.height);
      setIsNear(isIntersecting);
    });
  }, []);

  return (
    <Tag ref={ref} style={isShown ? undefined : { height }} onFocus={() => setWasUsed(true)}>
      {isShown && children}
    </Tag>
  );
}

type Watcher = (entry: IntersectionObserverEntry) => void;

const watchers = new Map<Element, Watcher>();
let observer: IntersectionObserver | null = null;

/** One observer for all: a list may have thousands of items. */
function watchPlace(element: Element, watcher: Watcher): () => void {
  observer ??= new IntersectionObserver(
    entries => {
      for (const entry of entries) watchers.get(entry.target)?.(entry);
    },
    // The one for what scrolls within the page, the other for the page itself.
    { scrollMargin: `${MARGIN_PX}px`, rootMargin: `${MARGIN_PX}px` },
  );
  watchers.set(element, watcher);
  observer.observe(element);
  return () => {
    watchers.delete(element);
    observer?.unobserve(element);
  };
}
