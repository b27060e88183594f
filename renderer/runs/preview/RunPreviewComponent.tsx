/*
 * Lists the steps of a run and tells the list which one the robot is at. The outer component picks
 * the source of the steps: the analysis until the run has ended, then the robot's record of what
 * it carried out. It shows a notice instead while they load, when there are none, or when a run
 * without a protocol hasn't ended. The inner component draws the list, finds the current step by
 * its key, offers a way back to it when it is out of view and lets a parent scroll by index.
 */
import { type ReactElement, type Ref, useImperativeHandle, useMemo, useRef, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Tag } from '#components/choices/Tag.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useNotifyAllCommandsAsPreSerializedList, useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { RUN_STATUS_POLL_MS, useLastRunCommand } from '#core/data/run-status-hooks.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import type { RobotType } from '#definitions/constants.ts';
import type { CompletedProtocolAnalysis, RunTimeCommand } from '#definitions/protocol/types.ts';
import { CommandList, type CommandListHandle } from '#renderer/commands/rows/CommandList.tsx';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { type CommandTextData, getCommandTextData } from '#renderer/commands/text/command-text-data.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RunPreview.module.css';

/**
 * Asks for a single page from the start, so a preview of an ended run holds at most 100,000 steps.
 */
const ALL_EXECUTED_COMMANDS = { cursor: 0, pageLength: 100_000, includeFixitCommands: false };

export interface RunPreviewProps {
  runId: string;
  robotType: RobotType;
  /** The step that the user has just jumped to. */
  jumpedIndex?: number | null;
  /** Scrolls to a step; null while there is no list. */
  ref?: Ref<CommandListHandle>;
}

/** The steps of a run: those of its protocol, and once it has ended those that the robot has carried out. */
export function RunPreviewComponent({ runId, ...props }: RunPreviewProps): ReactElement {
  const { t } = useTranslation(['run_details', 'protocol_setup']);
  const analysis = useMostRecentRunAnalysis(runId);
  const run = useNotifyRunQuery(runId, { refetchInterval: RUN_STATUS_POLL_MS }).data?.data;
  const commandTextData = useListedCommands(run, runId, analysis);
  // An undefined run is still loading and mustn't pass for one without a protocol. The loose
  // comparison covers both null and a missing field.
  const hasNoProtocol = run !== undefined && run.protocolId == null;
  if (hasNoProtocol && !isRunTerminal(run.status)) {
    return (
      <InfoScreen content={t('run_without_protocol')} subContent={t('run_without_protocol_description')} />
    );
  }
  // A run without a protocol has no analysis to wait for, so a missing one counts as loading only
  // for the others. An undefined run falls among those too.
  if (commandTextData === null || (analysis === null && !hasNoProtocol)) {
    return <InfoScreen iconName="qm-spinner" content={t('run_preview_loading')} />;
  }
  // The labware definitions are taken from the analysis even after the end, when the list itself
  // shows the executed steps. Without an analysis the executed steps have to serve for both.
  return commandTextData.commands.length === 0 ? (
    <InfoScreen content={t('protocol_setup:run_never_started')} />
  ) : (
    <Steps {...props} {...{ runId, commandTextData }} loadCommands={(analysis ?? commandTextData).commands} />
  );
}

/**
 * Null means that the source for the present state hasn't arrived. Once the run has ended, the
 * analysis doesn't fill the gap, so a cancelled run isn't shown for a moment with steps that were
 * never carried out.
 */
function useListedCommands(
  run: RobotRun | undefined,
  runId: string,
  analysis: CompletedProtocolAnalysis | null,
): CommandTextData | null {
  const hasEnded = run !== undefined && isRunTerminal(run.status);
  // The hook is called in each render, as React demands, but the list is requested only once the
  // run has ended.
  const executed = useNotifyAllCommandsAsPreSerializedList(runId, ALL_EXECUTED_COMMANDS, {
    enabled: hasEnded,
  });
  const commands = executed.data?.data;
  return useMemo(() => {
    if (hasEnded) return commands === undefined ? null : getCommandTextData(run, commands);
    return analysis && getCommandTextData(analysis);
  }, [run, hasEnded, commands, analysis]);
}

function Steps({
  runId,
  robotType,
  loadCommands,
  commandTextData,
  jumpedIndex,
  ref,
}: RunPreviewProps & {
  /** Among them are those that load the labware. */
  loadCommands: readonly RunTimeCommand[];
  commandTextData: CommandTextData;
}): ReactElement {
  const { t } = useTranslation('run_details');
  const scrollerRef = useRef<HTMLDivElement>(null);
  const listRef = useRef<CommandListHandle>(null);
  // Looks up the list at the time of the call, so the parent's handle works whichever list is
  // mounted, and does nothing without one.
  useImperativeHandle(ref, () => ({ scrollToIndex: index => listRef.current?.scrollToIndex(index) }));
  // Starts as true, so that the button doesn't flash up before the list has reported.
  const [isCurrentInView, setIsCurrentInView] = useState(true);

  const { commands } = commandTextData;
  const status = useNotifyRunQuery(runId).data?.data.status;
  const hasEnded = status !== undefined && isRunTerminal(status);
  const currentKey = useLastRunCommand(runId)?.key;
  // Gives -1 when no step has begun or its key isn't listed. With the keys a, b and c and c as the
  // current one it gives 2, the last index, which also brings up the closing line below. In an
  // empty list -1 would equal the last index as well, but the caller shows a notice for that
  // instead.
  const currentIndex = useMemo(
    () => (currentKey === undefined ? -1 : commands.findIndex(({ key }) => key === currentKey)),
    [commands, currentKey],
  );

  return (
    <div ref={scrollerRef} className={styles.preview}>
      <div className={styles.heading}>
        <StyledText as="h2" desktopStyle="headingSmallBold">
          {t('run_preview')}
        </StyledText>
        <Tag type="default" text={t('steps_total', { count: commands.length })} />
      </div>
      {!hasEnded && (
        <StyledText desktopStyle="bodyDefaultRegular">{t('preview_of_protocol_steps')}</StyledText>
      )}
      <Divider width="100%" />
      <CommandList
        ref={listRef}
        commandTextData={commandTextData}
        robotType={robotType}
        allRunDefs={getLoadedLabwareDefinitions(loadCommands)}
        scrollerRef={scrollerRef}
        currentIndex={currentIndex}
        jumpedIndex={jumpedIndex}
        onCurrentInViewChange={setIsCurrentInView}
      />
      {currentIndex !== -1 && !isCurrentInView && (
        <PrimaryButton
          className={styles.current_step_button}
          onClick={() => listRef.current?.scrollToIndex(currentIndex)}
        >
          {t('view_current_step')}
        </PrimaryButton>
      )}
      {/* The last step of a run that was cancelled ends no protocol. */}
      {currentIndex === commands.length - 1 && (!hasEnded || status === 'succeeded') && (
        <StyledText as="h6" desktopStyle="bodyDefaultSemiBold">
          {t('end_of_protocol')}
        </StyledText>
      )}
    </div>
  );
}
