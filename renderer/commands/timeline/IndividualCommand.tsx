import clsx from 'clsx';
import { type ReactElement, type RefObject, useEffect, useRef } from 'react';
import { COLORS } from '#components/styles/tokens.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { CommandIcon } from '../rows/CommandIcon.tsx';
import { CommandText } from '../text/CommandText.tsx';
import { scrollCommandIntoViewIfClipped } from './scroll-into-view.ts';
import styles from './timeline.module.css';
import { useTimeline } from './timeline-context.ts';

export interface IndividualCommandProps {
  command: RunTimeCommand;
  /** The open part of the group to which the command belongs. */
  groupRef?: RefObject<HTMLElement | null>;
}

/** One step. A press selects it; the list offers the same by keyboard. */
export function IndividualCommand({ command, groupRef }: IndividualCommandProps): ReactElement {
  const { analysis, allRunDefs, currentCommandId, setSelectedCommand } = useTimeline();
  const ref = useRef<HTMLDivElement>(null);
  const isHighlighted = command.id === currentCommandId;

  useEffect(() => {
    // The list itself brings the group into view.
    if (isHighlighted && ref.current && groupRef?.current) {
      scrollCommandIntoViewIfClipped(groupRef.current, ref.current);
    }
  }, [isHighlighted, groupRef]);

  return (
    // biome-ignore lint/a11y: the list selects steps by keyboard
    <div
      ref={ref}
      className={clsx(styles.command, groupRef && styles.in_group, isHighlighted && styles.highlighted)}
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
