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
 * nothing and asks nobody. What was used last stays, as its dialogs would go with it.
 */
export function InSight({ usualHeight, as: Tag = 'div', children }: InSightProps): ReactElement {
  const ref = useRef<HTMLDivElement & HTMLLIElement>(null);
  const [isNear, setIsNear] = useState(false);
  const [isInUse, setIsInUse] = useState(false);
  const [height, setHeight] = useState(usualHeight);
  const isShown = isNear || isInUse;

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
    <Tag ref={ref} style={isShown ? undefined : { height }} onFocus={() => claimUse(setIsInUse)}>
      {isShown && children}
    </Tag>
  );
}

let setFormerInUse: (isInUse: boolean) => void = () => {};

function claimUse(setIsInUse: typeof setFormerInUse): void {
  setFormerInUse(false);
  setFormerInUse = setIsInUse;
  setIsInUse(true);
}

type Watcher = (entry: IntersectionObserverEntry) => void;

const watchers = new Map<Element, Watcher>();
/** One for each list, which may have thousands of items. */
const observers = new WeakMap<Element, IntersectionObserver>();

function watchPlace(element: Element, watcher: Watcher): () => void {
  const list = element.parentElement!;
  const observer = observers.get(list) ?? createObserver(list);
  observers.set(list, observer);
  watchers.set(element, watcher);
  observer.observe(element);
  return () => {
    watchers.delete(element);
    observer.unobserve(element);
  };
}

function createObserver(list: Element): IntersectionObserver {
  // The margin counts only around what scrolls the list: whatever lies around that cuts it off again.
  let scroller: Element | null = list;
  while (scroller !== null && !/auto|scroll/.test(getComputedStyle(scroller).overflowY)) {
    scroller = scroller.parentElement;
  }
  return new IntersectionObserver(
    entries => {
      for (const entry of entries) watchers.get(entry.target)?.(entry);
    },
    { root: scroller, rootMargin: `${MARGIN_PX}px` },
  );
}
