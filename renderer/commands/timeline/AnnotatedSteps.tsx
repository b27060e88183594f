/*
 * Lays out a protocol's steps as a list of rows and shares the current step with them through a
 * context. Two numberings are in play: steps are single commands, while a row may hold a whole
 * group, so the current index is resolved to a command id first and then to a row. The caller owns
 * the selection; key presses only report a new id through setSelectedCommand, and the list follows
 * when the index comes back changed. The list also reports whether its end is in view.
 */
import clsx from 'clsx';
import { type KeyboardEvent, type ReactElement, useEffect, useMemo, useState } from 'react';
import type { GroupedCommand } from '#core/helpers/grouped-commands.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { getLoadedLabwareDefinitions } from '../text/command-history.ts';
import { AnnotatedGroup } from './AnnotatedGroup.tsx';
import { IndividualCommand } from './IndividualCommand.tsx';
import {
  ProtocolAnalysisErrorModal,
  ProtocolAnalysisErrorsContent,
  ProtocolAnalysisPastStepsMessage,
} from './ProtocolAnalysisErrorsContent.tsx';
import { StepRows, useStepRows } from './StepRows.tsx';
import styles from './timeline.module.css';
import { type SetSelectedCommand, type Timeline, TimelineContext } from './timeline-context.ts';
import { type AnnotatedStepsRow, getTimelineRows } from './timeline-rows.ts';

const ANNOTATED_LIST_FRAME_MS = 2000;

export interface AnnotatedStepsProps {
  analysis: ProtocolAnalysis;
  /** Null, or empty, for a list without groups. */
  groupedCommands: readonly GroupedCommand[] | null;
  /** Among the steps that the list shows. */
  currentCommandIndex?: number;
  /**
   * Leaving this out makes the list read-only: keys keep their usual scrolling, and groups show no
   * play button.
   */
  setSelectedCommand?: SetSelectedCommand;
  handlePause?: () => void;
  setIsAtBottom?: (isAtBottom: boolean) => void;
  milliSecondsPerFrame?: number;
  isGlobalPlaying?: boolean;
}

/** The steps of a protocol. Where they can be selected, the list follows the current one. */
export function AnnotatedSteps({
  analysis,
  groupedCommands,
  currentCommandIndex = -1,
  setSelectedCommand,
  handlePause,
  setIsAtBottom,
  milliSecondsPerFrame = ANNOTATED_LIST_FRAME_MS,
  isGlobalPlaying = false,
}: AnnotatedStepsProps): ReactElement {
  const { commands, errors } = analysis;
  // Memoized because the rows depend on the whole protocol, while this component renders again on
  // each change of step or scroll range.
  const { steps, rows, rowIndexByCommandId } = useMemo(
    () => getTimelineRows(commands, errors, groupedCommands),
    [commands, errors, groupedCommands],
  );
  const [listElement, setListElement] = useState<HTMLElement | null>(null);
  const [areErrorsShown, setAreErrorsShown] = useState(false);
  // An index of -1, or one past the end, finds no step and gives null, which means that no step is
  // current.
  const currentCommandId = steps[currentCommandIndex]?.id ?? null;
  const virtualizer = useStepRows({
    scroller: listElement,
    count: rows.length,
    currentRow: rowIndexByCommandId.get(currentCommandId ?? ''),
    currentCommandId,
  });
  const { range, scrollRect } = virtualizer;

  // An empty list counts as being at its end. A null range means that no rows have been laid out
  // yet, so the end isn't in view. With 10 rows, the end is reached once endIndex is 9.
  const isAtBottom = rows.length === 0 || (range !== null && range.endIndex >= rows.length - 1);
  // Reported from an effect, since the callback may set state in a parent, which must not happen
  // while this component renders.
  useEffect(() => setIsAtBottom?.(isAtBottom), [isAtBottom, setIsAtBottom]);

  function handleKeyDown(event: KeyboardEvent): void {
    if (setSelectedCommand === undefined) return;
    const position = getPositionForKey(event.key, currentCommandIndex, steps.length);
    if (position === null) return;
    // Called only for keys that select a step. Otherwise the browser would scroll the list as
    // well, against the scrolling that follows the selection.
    event.preventDefault();
    const step = steps[position];
    // In an empty list the position can be -1 or 0 with no step behind it, so nothing is selected.
    if (step) setSelectedCommand(step.id);
  }

  // The height is 0 until the list element is mounted and measured. Groups derive their maximum
  // height from it, so it has to be passed on when it changes.
  const timeline: Timeline = {
    analysis,
    allRunDefs: getLoadedLabwareDefinitions(commands),
    currentCommandId,
    setSelectedCommand,
    handlePause,
    isGlobalPlaying,
    milliSecondsPerFrame,
    listViewportHeight: listElement === null ? 0 : (scrollRect?.height ?? 0),
    onShowErrorDetails: () => setAreErrorsShown(true),
  };
  return (
    <TimelineContext value={timeline}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: arrow keys select steps and scroll */}
      <div
        ref={setListElement}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: as above
        tabIndex={0}
        className={clsx(styles.list, setSelectedCommand && styles.selectable)}
        onKeyDown={handleKeyDown}
      >
        <StepRows virtualizer={virtualizer}>{index => <RowContent row={rows[index]!} />}</StepRows>
      </div>
      {areErrorsShown && (
        <ProtocolAnalysisErrorModal errors={errors} onClose={() => setAreErrorsShown(false)} />
      )}
    </TimelineContext>
  );
}

function RowContent({ row }: { row: AnnotatedStepsRow }): ReactElement {
  // Without a default case, the return type lets the type checker flag a row type that isn't
  // handled here.
  switch (row.type) {
    case 'group':
      return <AnnotatedGroup {...row} />;
    case 'command':
      return <IndividualCommand command={row.command} />;
    case 'errors':
      return (
        <>
          <ProtocolAnalysisErrorsContent errors={row.errors} />
          <ProtocolAnalysisPastStepsMessage />
        </>
      );
    case 'errors_past_steps_message':
      return <ProtocolAnalysisPastStepsMessage />;
  }
}

/**
 * Positions stop at the ends instead of wrapping. With no current step, current is -1: down gives
 * min(0, count - 1), the first step, and up gives max(-2, 0), also the first. Null means that the
 * key isn't one for selecting.
 */
function getPositionForKey(key: string, current: number, count: number): number | null {
  switch (key) {
    case 'ArrowDown':
      return Math.min(current + 1, count - 1);
    case 'ArrowUp':
      return Math.max(current - 1, 0);
    case 'Home':
      return 0;
    case 'End':
      return count - 1;
    default:
      return null;
  }
}
