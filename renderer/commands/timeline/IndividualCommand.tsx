/*
 * Draws one step of a timeline as an icon and a line of text. What the rows share comes from the
 * timeline's context; only the command and its place in a group come in as props. The step whose
 * id is the current one gets the highlight, and a press hands its id to the context's setter.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { CommandIcon } from '../rows/CommandIcon.tsx';
import { CommandText } from '../text/CommandText.tsx';
import styles from './timeline.module.css';
import { useTimeline } from './timeline-context.ts';

export interface IndividualCommandProps {
  command: RunTimeCommand;
  isInGroup?: boolean;
}

/** One step. A press selects it; the list offers the same by keyboard. */
export function IndividualCommand({ command, isInGroup = false }: IndividualCommandProps): ReactElement {
  const { analysis, allRunDefs, currentCommandId, setSelectedCommand } = useTimeline();
  // This also decides which element carries aria-current, by which useStepRows looks up the
  // current step to see whether it has to scroll.
  const isHighlighted = command.id === currentCommandId;

  // Where the context has no setter, onClick stays undefined and a press does nothing. An analysis
  // that names no robot type is worded as one for QM3_ROBOT_TYPE.
  return (
    // biome-ignore lint/a11y: the list selects steps by keyboard
    <div
      className={clsx(styles.command, isInGroup && styles.in_group, isHighlighted && styles.highlighted)}
      aria-current={isHighlighted ? 'step' : undefined}
      onClick={setSelectedCommand && (() => setSelectedCommand(command.id))}
    >
      <CommandIcon command={command} color={isHighlighted ? COLORS.purple50 : COLORS.grey50} />
      <CommandText
        command={command}
        commandTextData={analysis}
        robotType={analysis.robotType ?? QM3_ROBOT_TYPE}
        allRunDefs={allRunDefs}
        modernStyledTextDefaults
        className={styles.text}
      />
    </div>
  );
}
