import { useVirtualizer } from '@tanstack/react-virtual';
import clsx from 'clsx';
import {
  type ReactElement,
  type Ref,
  type RefObject,
  useEffect,
  useImperativeHandle,
  useReducer,
  useRef,
} from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { CommandText } from '../text/CommandText.tsx';
import type { CommandTextData } from '../text/command-text-data.ts';
import { CommandIcon } from './CommandIcon.tsx';
import styles from './CommandList.module.css';

const USUAL_ROW_HEIGHT = 44;
const GAP = 4;
const SPACE_ABOVE_JUMP = 20;

export interface CommandListHandle {
  /** Brings the row to the top. */
  scrollToIndex: (index: number) => void;
}

export interface CommandListProps {
  /** Its commands are the rows. Must stay the same object while it has the same content. */
  commandTextData: CommandTextData;
  robotType: RobotType;
  allRunDefs: readonly LabwareDefinition[];
  /** The element that scrolls. It must be positioned. */
  scrollerRef: RefObject<HTMLElement | null>;
  /** -1 for none. Once it is known, the list opens there. */
  currentIndex: number;
  jumpedIndex?: number | null;
  onCurrentInViewChange?: (isInView: boolean) => void;
  /** How much of the scroller's end, in pixels, is covered: what lies there isn't in view. */
  coveredHeight?: number;
  ref?: Ref<CommandListHandle>;
}

/** Every command with its number. Only the rows in sight are there, so that any number of commands may be listed. */
export function CommandList({
  commandTextData,
  robotType,
  allRunDefs,
  scrollerRef,
  currentIndex,
  jumpedIndex = null,
  onCurrentInViewChange,
  coveredHeight = 0,
  ref,
}: CommandListProps): ReactElement {
  const { commands } = commandTextData;
  const listRef = useRef<HTMLOListElement>(null);
  const scrollMargin = listRef.current?.offsetTop ?? 0;
  const virtualizer = useVirtualizer({
    count: commands.length,
    getScrollElement: () => scrollerRef.current,
    estimateSize: () => USUAL_ROW_HEIGHT,
    gap: GAP,
    overscan: 5,
    scrollMargin,
    scrollPaddingStart: SPACE_ABOVE_JUMP,
    // The first rows are there at once, before the page's size is known.
    initialRect: { width: 0, height: window.innerHeight },
  });
  const scrollToIndex = (index: number) => virtualizer.scrollToIndex(index, { align: 'start' });
  useImperativeHandle(ref, () => ({ scrollToIndex }));

  const hasOpened = useRef(false);
  const [, lookAgain] = useReducer((looks: number) => looks + 1, 0);
  useEffect(() => {
    if (hasOpened.current || currentIndex === -1) return;
    if (virtualizer.scrollElement === null) {
      // A scroller that appears together with the list is there only now.
      if (scrollerRef.current !== null) lookAgain();
      return;
    }
    hasOpened.current = true;
    virtualizer.scrollToIndex(currentIndex, { align: 'center' });
  });

  const { range, scrollOffset, scrollRect, measurementsCache } = virtualizer;
  const endOfView = (scrollOffset ?? 0) + (scrollRect?.height ?? 0) - coveredHeight;
  const isCovered = coveredHeight > 0 && (measurementsCache[currentIndex]?.end ?? 0) > endOfView;
  const isCurrentInView =
    range === null || (range.startIndex <= currentIndex && currentIndex <= range.endIndex && !isCovered);
  useEffect(() => {
    if (currentIndex !== -1) onCurrentInViewChange?.(isCurrentInView);
  }, [currentIndex, isCurrentInView, onCurrentInViewChange]);

  return (
    <ol ref={listRef} className={styles.list} style={{ height: virtualizer.getTotalSize() }}>
      {virtualizer.getVirtualItems().map(({ key, index, start }) => (
        <li
          key={key}
          ref={virtualizer.measureElement}
          data-index={index}
          className={styles.row}
          style={{ top: start - scrollMargin }}
          aria-current={index === currentIndex ? 'step' : undefined}
          aria-posinset={index + 1}
          aria-setsize={commands.length}
        >
          <StyledText
            as="span"
            desktopStyle="captionRegular"
            oddStyle="bodyTextBold"
            className={styles.number}
          >
            {index + 1}
          </StyledText>
          <div className={clsx(styles.command, index === jumpedIndex && styles.jumped)}>
            <CommandIcon command={commands[index]!} size="var(--icon-size)" color="currentColor" />
            <CommandText
              command={commands[index]!}
              commandTextData={commandTextData}
              robotType={robotType}
              allRunDefs={allRunDefs}
              modernStyledTextDefaults
              className={styles.text}
            />
          </div>
        </li>
      ))}
    </ol>
  );
}
