/*
 * Shows the step that a run is at in large type, along with the run's title, a timer, a step count
 * and big stop and play/pause buttons. The command is looked up in the analysis by the run's
 * current index, or else taken from what the run last reported. Its box is remounted when the
 * command's key changes, so the fade-in can be decided once per mount. The ref that remembers the
 * last key belongs to the parent, because this view unmounts when the user swipes away.
 */
import clsx from 'clsx';
import { type ReactElement, type RefObject, useEffect, useMemo, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useNotifyAllCommandsQuery } from '#core/data/notified-queries.ts';
import { useRunTimes } from '#core/data/run-status-hooks.ts';
import { CommandText } from '#renderer/commands/text/CommandText.tsx';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { getCommandTextData } from '#renderer/commands/text/command-text-data.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { RunTimer } from '#renderer/runs/header/RunTimer.tsx';
import { useRunningStepCounts } from '#renderer/runs/useRunningStepCounts.ts';
import { RunningTitle } from './ProtocolPlayPauseHeader.tsx';
import { PlayPauseButton, StopButton } from './run-buttons.tsx';
import styles from './running.module.css';
import type { RunningRun } from './running-run.ts';

export interface CurrentRunningProtocolCommandProps extends RunningRun {
  /** The key of the command that has come in last. It outlives this view. */
  lastAnimatedCommand: RefObject<string | null>;
}

/** What the robot does now, with buttons that nobody misses. */
export function CurrentRunningProtocolCommand({
  lastAnimatedCommand,
  ...run
}: CurrentRunningProtocolCommandProps): ReactElement {
  const { analysis, currentIndex, lastRunCommand, robotType, runStatus, onStop, onTogglePlayPause } = run;
  // An index of -1 means that the last command has no match in the analysis. Reading element -1
  // gives undefined, so the reported command takes over, and with neither of them the box is left
  // out.
  const command = analysis.commands[currentIndex] ?? lastRunCommand;
  // Kept until the analysis object changes, so that a new status or command does not rebuild it.
  const commandTextData = useMemo(() => getCommandTextData(analysis), [analysis]);
  return (
    <div className={styles.view}>
      <div className={styles.header}>
        <RunningTitle {...run} />
        <Progress {...run} />
      </div>
      <div className={styles.large_buttons}>
        <StopButton onStop={onStop} />
        <PlayPauseButton runStatus={runStatus} onTogglePlayPause={onTogglePlayPause} />
      </div>
      {command && (
        <CommandBox key={command.key ?? command.id} {...{ lastAnimatedCommand }} commandKey={command.key}>
          <CommandText
            command={command}
            commandTextData={commandTextData}
            robotType={robotType}
            allRunDefs={getLoadedLabwareDefinitions(analysis.commands)}
            isOnDevice
            oddStyle="level4HeaderRegular"
            className={styles.two_lines}
          />
        </CommandBox>
      )}
    </div>
  );
}

function Progress({ runId, runStatus }: RunningRun): ReactElement {
  const { t } = useTranslation('run_details');
  const { startedAt, stoppedAt, completedAt } = useRunTimes(runId);
  const { data: newestCommands } = useNotifyAllCommandsQuery(runId, { pageLength: 1 });
  // Either number may be unknown and then shows as a question mark, as in "?/42".
  const { currentStepNumber, totalStepCount, hasRunDiverged } = useRunningStepCounts(runId, newestCommands);
  return (
    <div className={styles.progress}>
      <RunTimer {...{ runStatus, startedAt, stoppedAt, completedAt }} oddStyle="level4HeaderSemiBold" />
      <StyledText oddStyle="bodyTextRegular" className={styles.muted}>
        {hasRunDiverged ? t('step_na') : `${t('step')} ${currentStepNumber ?? '?'}/${totalStepCount ?? '?'}`}
      </StyledText>
    </div>
  );
}

/** Fades in with each new command, but not when the user comes back to the same one. */
function CommandBox({
  commandKey = null,
  lastAnimatedCommand,
  children,
}: {
  commandKey?: string | null;
  lastAnimatedCommand: RefObject<string | null>;
  children: ReactElement;
}): ReactElement {
  // Decided at mount and then frozen. The effect below stores the key in the ref, so a comparison
  // on a later render would find both equal and drop the class in mid-fade. Coming back with key
  // "a" while the ref holds "a" gives false, hence no fade.
  const [isNew] = useState(() => commandKey !== lastAnimatedCommand.current);
  // Runs after the render that made the comparison. A command without a key is stored as null.
  useEffect(() => {
    lastAnimatedCommand.current = commandKey;
  }, [commandKey, lastAnimatedCommand]);
  return <div className={clsx(styles.command, isNew && styles.new_command)}>{children}</div>;
}
