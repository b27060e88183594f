import { useVirtualizer, type Virtualizer } from '@tanstack/react-virtual';
import { type ReactElement, type ReactNode, useEffect } from 'react';
import { ANNOTATED_LIST_ROW_HEIGHT } from './group-size.ts';
import styles from './timeline.module.css';

const BOTTOM_TOLERANCE = 8;
const TOP_TOLERANCE = 1;

interface StepRowsOptions {
  /** The element that scrolls; null until it is there. */
  scroller: HTMLElement | null;
  count: number;
  /** The one that holds the current step. */
  currentRow: number | undefined;
  currentCommandId: string | null;
}

/** For rows of which only those in sight are there. Brings the current step into view whenever it is another one. */
export function useStepRows({
  scroller,
  count,
  currentRow,
  currentCommandId,
}: StepRowsOptions): Virtualizer<HTMLElement, Element> {
  const virtualizer = useVirtualizer({
    count,
    getScrollElement: () => scroller,
    estimateSize: () => ANNOTATED_LIST_ROW_HEIGHT,
    overscan: 3,
    // The first rows are there at once, before the list's size is known.
    initialRect: { width: 0, height: window.innerHeight },
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: the steps of a group share its row
  useEffect(() => {
    if (currentRow === undefined || scroller === null) return;
    const command = scroller.querySelector<HTMLElement>('[aria-current=step]');
    if (command && !isClipped(scroller, command)) return;
    virtualizer.scrollToIndex(currentRow, { align: currentRow === count - 1 ? 'end' : 'start' });
  }, [currentCommandId, currentRow, count, scroller, virtualizer]);

  return virtualizer;
}

function isClipped(container: HTMLElement, element: HTMLElement): boolean {
  const outer = container.getBoundingClientRect();
  const inner = element.getBoundingClientRect();
  return inner.bottom >= outer.bottom - BOTTOM_TOLERANCE || inner.top <= outer.top + TOP_TOLERANCE;
}

interface StepRowsProps {
  virtualizer: Virtualizer<HTMLElement, Element>;
  children: (index: number) => ReactNode;
}

export function StepRows({ virtualizer, children }: StepRowsProps): ReactElement {
  return (
    <ol className={styles.rows} style={{ height: virtualizer.getTotalSize() }}>
      {virtualizer.getVirtualItems().map(({ key, index, start }) => (
        <li
          key={key}
          ref={virtualizer.measureElement}
          data-index={index}
          className={styles.row}
          style={{ top: start }}
          aria-posinset={index + 1}
          aria-setsize={virtualizer.options.count}
        >
          {children(index)}
        </li>
      ))}
    </ol>
  );
}
