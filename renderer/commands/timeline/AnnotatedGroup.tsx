/*
 * Shows a group of steps as a collapsible section with a header, a scrolling body and, where steps
 * can be selected, a play button. The current step comes from the timeline context and is shared
 * with the whole list: it decides whether the group is active and open, and where the body
 * scrolls. The play button writes to that same shared step on a timer, so group playback and
 * global playback must not run together. Hence clicks on the header and on play both ask the
 * global playback to pause.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StepGroup } from '#components/lists/StepGroup.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getAnnotatedGroupMaxHeight } from './group-size.ts';
import { IndividualCommand } from './IndividualCommand.tsx';
import { ProtocolAnalysisErrorsContent } from './ProtocolAnalysisErrorsContent.tsx';
import { StepRows, useStepRows } from './StepRows.tsx';
import styles from './timeline.module.css';
import { useTimeline } from './timeline-context.ts';
import type { AnnotatedStepsRow } from './timeline-rows.ts';

/** Steps that belong together. The group opens for the current step, and plays its own steps in a loop. */
export function AnnotatedGroup({
  annotationType,
  annotationDescription,
  commands,
  trailingErrors,
}: Omit<Extract<AnnotatedStepsRow, { type: 'group' }>, 'type'>): ReactElement {
  const { currentCommandId, setSelectedCommand, handlePause } = useTimeline();
  const isActive = commands.some(({ id }) => id === currentCommandId);
  const hasErrors = trailingErrors.length > 0;

  // What the user has opened or closed holds until the next step.
  const [opened, setOpened] = useState({ at: currentCommandId, isOpen: isActive || hasErrors });
  // Worked out while rendering, so no effect has to reset the state. If the user closes the group
  // at one step and playback moves to another step inside it, the stored step no longer matches
  // and the group opens again.
  const isOpen = opened.at === currentCommandId ? opened.isOpen : isActive || hasErrors;

  return (
    <StepGroup
      title={annotationType}
      subtitle={annotationDescription}
      isExpand={isOpen}
      isActive={isActive}
      titleColor={isActive ? COLORS.purple50 : undefined}
      handleClick={() => {
        // Negates the derived isOpen, since opened.isOpen may date from an earlier step.
        setOpened({ at: currentCommandId, isOpen: !isOpen });
        handlePause?.();
      }}
      headerPrefixIcon={
        hasErrors && <Icon name="qm-alert" size="1rem" color={isActive ? COLORS.purple50 : COLORS.red60} />
      }
      headerLeading={setSelectedCommand && <PlayGroupButton commands={commands} isActive={isActive} />}
    >
      <GroupCommands commands={commands} trailingErrors={trailingErrors} />
    </StepGroup>
  );
}

/** What an open group holds. It scrolls by itself, so that the group's header stays in sight. */
function GroupCommands({
  commands,
  trailingErrors,
}: Pick<Extract<AnnotatedStepsRow, { type: 'group' }>, 'commands' | 'trailingErrors'>): ReactElement {
  const { currentCommandId, listViewportHeight } = useTimeline();
  // Kept in state rather than in a ref: setting it renders again, and the row hook then receives
  // the mounted element.
  const [scroller, setScroller] = useState<HTMLElement | null>(null);
  // The index counts within this group, not within the whole protocol. It is -1 when the current
  // step lies elsewhere, which is passed on as undefined.
  const position = commands.findIndex(({ id }) => id === currentCommandId);
  const virtualizer = useStepRows({
    scroller,
    count: commands.length,
    currentRow: position === -1 ? undefined : position,
    currentCommandId,
  });
  return (
    <div
      ref={setScroller}
      className={styles.group_commands}
      style={{ maxHeight: getAnnotatedGroupMaxHeight(listViewportHeight) ?? undefined }}
    >
      <StepRows virtualizer={virtualizer}>
        {index => <IndividualCommand command={commands[index]!} isInGroup />}
      </StepRows>
      {trailingErrors.length > 0 && <ProtocolAnalysisErrorsContent errors={trailingErrors} />}
    </div>
  );
}

function PlayGroupButton({
  commands,
  isActive,
}: Pick<Extract<AnnotatedStepsRow, { type: 'group' }>, 'commands'> & { isActive: boolean }): ReactElement {
  const { setSelectedCommand, handlePause, isGlobalPlaying, milliSecondsPerFrame } = useTimeline();
  const [isStarted, setIsStarted] = useState(false);
  // Global playback takes over from the group's. Setting state during rendering is allowed here
  // because the condition is false once the state is reset, so it can't loop.
  if (isStarted && isGlobalPlaying) setIsStarted(false);
  const isPlaying = isStarted && !isGlobalPlaying;

  const { t } = useTranslation('protocol_visualization');

  useEffect(() => {
    if (!isPlaying) return;
    const timer = setInterval(() => {
      // The updater form receives the latest step, so the timer needn't restart whenever the step
      // changes.
      setSelectedCommand?.(previous => {
        const position = commands.findIndex(({ id }) => id === previous);
        // The remainder closes the loop: in a group of 3, position 2 leads to (2 + 1) % 3 = 0. A
        // step outside the group has position -1 and also leads to 0, the first command.
        return commands[(position + 1) % commands.length]!.id;
      });
    }, milliSecondsPerFrame);
    // Clears the timer on stopping, on unmounting and before a new one starts with changed
    // commands or speed. Otherwise several timers would advance the step at once.
    return () => clearInterval(timer);
  }, [isPlaying, commands, milliSecondsPerFrame, setSelectedCommand]);

  function handleClick(): void {
    if (!isPlaying) {
      // The global playback has to stop first. While isGlobalPlaying is true, the check during
      // rendering would switch the group off again.
      handlePause?.();
      // Playing starts from the first command each time instead of resuming. The group must hold
      // at least one command.
      setSelectedCommand?.(commands[0]!.id);
    }
    setIsStarted(!isPlaying);
  }

  return (
    <button
      type="button"
      className={styles.play_button}
      aria-label={t(isPlaying ? 'stop_step_group' : 'play_step_group')}
      onClick={handleClick}
    >
      <Icon
        name={isPlaying ? 'pause-circle' : 'play-circle'}
        size="1.25rem"
        color={isActive ? COLORS.purple50 : COLORS.grey60}
      />
    </button>
  );
}
