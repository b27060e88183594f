import { type ReactElement, useCallback, useEffect, useMemo, useRef } from 'react';
import { CommandList, type CommandListHandle } from '#renderer/commands/rows/CommandList.tsx';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { getCommandTextData } from '#renderer/commands/text/command-text-data.ts';
import { ProtocolPlayPauseHeader } from './ProtocolPlayPauseHeader.tsx';
import styles from './running.module.css';
import type { RunningRun } from './running-run.ts';

/** Of the lower end of the list, as the style sheet has it. */
const FADED_HEIGHT = 64;

/** All steps of the protocol. The list moves along with the run. */
export function RunningProtocolCommandList({
  analysis,
  robotType,
  currentIndex,
  ...header
}: RunningRun): ReactElement {
  const scrollerRef = useRef<HTMLDivElement>(null);
  const listRef = useRef<CommandListHandle>(null);
  const isCurrentInView = useRef(true);
  const commandTextData = useMemo(() => getCommandTextData(analysis), [analysis]);
  const noteView = useCallback((isInView: boolean) => {
    isCurrentInView.current = isInView;
  }, []);

  // Only with a new step: whoever reads on in the list is left alone until then.
  useEffect(() => {
    if (currentIndex !== -1 && !isCurrentInView.current) listRef.current?.scrollToIndex(currentIndex);
  }, [currentIndex]);

  return (
    <div className={styles.view}>
      <ProtocolPlayPauseHeader {...header} />
      <div ref={scrollerRef} className={styles.scroller}>
        <CommandList
          ref={listRef}
          commandTextData={commandTextData}
          robotType={robotType}
          allRunDefs={getLoadedLabwareDefinitions(analysis.commands)}
          scrollerRef={scrollerRef}
          currentIndex={currentIndex}
          onCurrentInViewChange={noteView}
          coveredHeight={FADED_HEIGHT}
        />
      </div>
      <div className={styles.fade_out} />
    </div>
  );
}
