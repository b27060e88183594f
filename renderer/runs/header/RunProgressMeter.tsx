/*
 * Shows how far a run has come: the current step, a button for the run log once the run is
 * finishing or over, and a bar with marks at the manual steps. The robot's latest command gives
 * the step counts, and the analysis gives the command list that the step number points into. When
 * the run has diverged from that list, the bar goes and the text comes from the robot's own
 * command details. The same details feed the intervention dialog and the module analytics. A click
 * on a mark hands its zero-based command index to the caller.
 */
import clsx from 'clsx';
import { type ReactElement, useEffect, useMemo } from 'react';
import { createPortal } from 'react-dom';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useModuleCommandAnalytics } from '#core/analytics/useModuleCommandAnalytics.ts';
import { useNotifyAllCommandsQuery } from '#core/data/notified-queries.ts';
import { useCommandQuery } from '#core/data/run-queries.ts';
import { isRunFinishingOrTerminal } from '#core/data/run-status.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { CommandText } from '#renderer/commands/text/CommandText.tsx';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { getCommandTextData } from '#renderer/commands/text/command-text-data.ts';
import { useDownloadRunLog } from '#renderer/devices/run-records/useDownloadRunLog.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InterventionModal } from '../interventions/InterventionModal.tsx';
import { useInterventionModal } from '../interventions/useInterventionModal.tsx';
import { useRunControls } from '../useRunControls.ts';
import { useRunningStepCounts } from '../useRunningStepCounts.ts';
import { groupInterventionTicks, type InterventionTick } from './intervention-ticks.ts';
import styles from './RunHeader.module.css';

const LAST_COMMAND_POLL_MS = 3000;
/**
 * One shared array, so that the list keeps its identity from render to render while there is no
 * analysis and the memo in InterventionTicks holds.
 */
const NO_COMMANDS: RunTimeCommand[] = [];

export interface RunProgressMeterProps {
  run: RobotRun;
  robotName: string;
  onJumpToStep: (index: number) => void;
}

/** The step that the robot is at, and a bar with marks where it will wait for the user. */
export function RunProgressMeter({ run, robotName, onJumpToStep }: RunProgressMeterProps): ReactElement {
  const { t } = useTranslation('run_details');
  const analysis = useMostRecentRunAnalysis(run.id);
  const commands = analysis?.commands ?? NO_COMMANDS;
  const hasEnded = isRunFinishingOrTerminal(run.status);
  // The page holds a single entry, whose id is looked up below. A refetch interval of false turns
  // polling off once the run is finishing.
  const { data: mostRecentCommands } = useNotifyAllCommandsQuery(
    run.id,
    { pageLength: 1 },
    { refetchInterval: !hasEnded && LAST_COMMAND_POLL_MS },
  );
  const details = useCommandQuery(run.id, mostRecentCommands?.data[0]?.id).data?.data ?? null;
  const counts = useRunningStepCounts(run.id, mostRecentCommands);
  const { playAndWait } = useRunControls(run.id);
  const { showModal, modalProps } = useInterventionModal({
    runData: run,
    lastRunCommand: details,
    runStatus: run.status,
    robotName,
    analysis,
    doorIsOpen: run.status === 'blocked-by-open-door',
  });
  useReportModuleCommand(run.id, details);
  const { downloadRunLog, isRunLogLoading } = useDownloadRunLog(robotName, run.id);

  const { currentStepNumber, totalStepCount, hasRunDiverged } = counts;
  // Step 5 of 20 commands fills 25 %. No step counts as 0, and the divisor of 1 for an empty list
  // keeps the width from becoming NaN.
  const percentage = ((currentStepNumber ?? 0) / (commands.length || 1)) * 100;
  // Step numbers start at 1 and the list at 0: step 5 is commands[4]. Without a step the index is
  // -1, which gives undefined, so no text is drawn. After a divergence the number no longer points
  // to the right entry, hence the details.
  const shownCommand = hasRunDiverged ? details : commands[(currentStepNumber ?? 0) - 1];
  return (
    <div className={styles.progress}>
      {showModal &&
        createPortal(<InterventionModal {...modalProps} onResume={playAndWait} />, getTopPortalEl())}
      {!hasEnded && run.status !== 'idle' && (
        <div className={styles.current_step}>
          <StyledText desktopStyle="bodyDefaultSemiBold">
            {currentStepNumber === null
              ? `${t('current_step')}: ${t('na')}`
              : `${t('current_step')} ${currentStepNumber}/${totalStepCount ?? '?'}:`}
          </StyledText>
          {analysis && shownCommand && (
            <CommandText
              command={shownCommand}
              commandTextData={getCommandTextData(analysis)}
              allRunDefs={getLoadedLabwareDefinitions(commands)}
              robotType={analysis.robotType ?? QM3_ROBOT_TYPE}
              modernStyledTextDefaults
            />
          )}
        </div>
      )}
      {hasEnded && (
        <SecondaryButton
          className={styles.run_log}
          disabled={isRunLogLoading}
          onClick={() => void downloadRunLog()}
        >
          <span className={styles.button_content}>
            <Icon name="download" size="1rem" />
            {t('download_run_log')}
          </span>
        </SecondaryButton>
      )}
      {!hasRunDiverged && (
        <div className={styles.bar}>
          <div className={styles.fill} style={{ width: `${percentage}%` }} />
          <InterventionTicks commands={commands} onJumpToStep={onJumpToStep} />
        </div>
      )}
    </div>
  );
}

/**
 * Reports the latest command to analytics when its id or its status changes. Polling can bring a
 * new object for the same command, and an effect that depended on the object would then report it
 * again.
 */
function useReportModuleCommand(runId: string, command: RunTimeCommand | null): void {
  const { reportModuleCommand } = useModuleCommandAnalytics();
  const { id, status } = command ?? {};
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each status of a command
  useEffect(() => {
    if (command === null) return;
    reportModuleCommand({
      runId,
      analyticCommand: command.commandType,
      params: command.params,
      kind: 'protocolCommand',
      result: { status: command.status },
      errorDetails: command.error?.errorType ?? '',
    });
  }, [runId, id, status]);
}

/**
 * Draws one button for each group of manual steps. The index of a group's first step serves as its
 * key, which is unique since groups don't overlap, and is also what a click passes on.
 */
function InterventionTicks({
  commands,
  onJumpToStep,
}: {
  commands: readonly RunTimeCommand[];
  onJumpToStep: (index: number) => void;
}): ReactElement[] {
  const ticks = useMemo(() => groupInterventionTicks(commands), [commands]);
  return ticks.map(tick => (
    <Tick key={tick.index} tick={tick} total={commands.length} onClick={() => onJumpToStep(tick.index)} />
  ));
}

/**
 * Keyed by the command types that can open a group. A further type in InterventionTick needs an
 * entry here for the lookup in Tick.
 */
const TICK_LABELS = {
  waitForResume: { label: 'pause', icon: 'pause-circle' },
  moveLabware: { label: 'move_labware', icon: 'move-xy' },
} as const;

function Tick({ tick, total, onClick }: { tick: InterventionTick; total: number; onClick: () => void }) {
  const { t } = useTranslation('run_details');
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'bottom' });
  const { index, count, range, firstCommandType } = tick;
  const step = index + 1;
  // Among 200 commands, the one with index 49 is step 50 and sits at 25 %. Shifting the mark left
  // by the same share of its own width keeps it inside the bar: at 100 % its right edge meets the
  // bar's end.
  const position = (step / total) * 100;
  const { label, icon } = TICK_LABELS[firstCommandType];
  const isGroup = count > 1;
  // A group with index 100 and range 4 reads 101 - 105. A single step shows just its number,
  // though its range is 1.
  const stepText = t('step_number', { step_number: isGroup ? `${step} - ${step + range}` : `${step}` });
  return (
    <>
      <button
        type="button"
        {...targetProps}
        className={clsx(styles.tick, isGroup && styles.tick_group)}
        style={{ left: `${position}%`, transform: `translateX(-${position}%)` }}
        aria-label={`${stepText}: ${t(label)}`}
        onClick={onClick}
      >
        {isGroup && count}
      </button>
      {createPortal(
        <Tooltip tooltipProps={tooltipProps}>
          {!isGroup && <Icon name={icon} size="1rem" />} {stepText} {t(label)}{' '}
          {isGroup && t('plus_more', { count })}
        </Tooltip>,
        getTopPortalEl(),
      )}
    </>
  );
}
