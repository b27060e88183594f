/*
 * Lays out one step under a headline and a list of further steps under a second one. Every row
 * goes through the same `Step` component, which pairs the step's number with its command, and the
 * row state handed down sets the two groups apart. The width for the numbers is worked out once
 * from all the steps, so both groups reserve the same space.
 */
import type { ReactElement } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotType } from '#definitions/constants.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { Command } from '#renderer/commands/rows/Command.tsx';
import { CommandIndex } from '#renderer/commands/rows/CommandIndex.tsx';
import {
  type CommandRowState,
  type CommandWithIndex,
  getCommandRowProps,
} from '#renderer/commands/rows/command-row-props.ts';
import type { CommandTextData } from '#renderer/commands/text/command-text-data.ts';
import styles from './CategorizedStepContent.module.css';

interface StepSurroundings {
  /** Null while it isn't known: rows then stand as placeholders. */
  commandTextData: CommandTextData | null;
  allRunDefs: readonly LabwareDefinition[];
  robotType: RobotType;
}

export interface CategorizedStepContentProps extends StepSurroundings {
  topCategoryHeadline: string;
  topCategory: CommandRowState;
  /**
   * Null still gives a row, with an empty number. Null entries among the bottom commands are
   * dropped instead.
   */
  topCategoryCommand: CommandWithIndex | null;
  bottomCategoryHeadline: string;
  bottomCategory: CommandRowState;
  bottomCategoryCommands: readonly (CommandWithIndex | null)[];
}

/** One step, and below it those that follow, of which the touchscreen has room for the first. */
export function CategorizedStepContent({
  topCategoryHeadline,
  topCategory,
  topCategoryCommand,
  bottomCategoryHeadline,
  bottomCategory,
  bottomCategoryCommands,
  ...surroundings
}: CategorizedStepContentProps): ReactElement {
  // Missing steps and missing indices count as 0. The top entry is in the list even when null, so
  // `Math.max` never gets an empty list, for which it would return -Infinity.
  const indices = [topCategoryCommand, ...bottomCategoryCommands].map(step => step?.index ?? 0);
  // The number of digits in the largest index: for 8, 9 and 10 the maximum is 10, so each row
  // reserves two digits. With no step at all the maximum is 0, hence one digit.
  const indexDigits = String(Math.max(...indices)).length;
  // The first entry alone decides. The loose comparison covers null as well as the undefined that
  // an empty list gives.
  const hasBottomHeadline = bottomCategoryCommands[0] != null;
  return (
    <div className={styles.groups}>
      <div className={styles.group}>
        <Headline>{topCategoryHeadline}</Headline>
        <Step step={topCategoryCommand} state={topCategory} indexDigits={indexDigits} {...surroundings} />
      </div>
      <div className={styles.group}>
        {hasBottomHeadline && <Headline>{bottomCategoryHeadline}</Headline>}
        <div className={`${styles.group} ${styles.bottom}`}>
          {bottomCategoryCommands
            .filter(step => step !== null)
            .map(step => (
              <Step
                key={step.command.id}
                step={step}
                state={bottomCategory}
                indexDigits={indexDigits}
                {...surroundings}
              />
            ))}
        </div>
      </div>
    </div>
  );
}

function Headline({ children }: { children: string }): ReactElement {
  return (
    <StyledText desktopStyle="captionSemiBold" oddStyle="bodyTextSemiBold">
      {children}
    </StyledText>
  );
}

function Step({
  step,
  state,
  indexDigits,
  commandTextData,
  allRunDefs,
  robotType,
}: StepSurroundings & {
  step: CommandWithIndex | null;
  state: CommandRowState;
  indexDigits: number;
}): ReactElement {
  return (
    <div className={styles.row}>
      <CommandIndex index={step?.index?.toString() ?? ''} allowSpaceForNDigits={indexDigits} />
      <Command
        {...getCommandRowProps(step, state, commandTextData, allRunDefs)}
        robotType={robotType}
        aligned="left"
        forceTwoLineClip
      />
    </div>
  );
}
