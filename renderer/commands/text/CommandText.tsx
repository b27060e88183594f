/*
 * Shows the text that useCommandTextString builds for a command. Plain texts become a single
 * styled line, while temperature profiles become a box with that line and a list beneath it. Steps
 * arrive as flat strings or as elements that may be cycles; both are brought to one shape, which
 * ProfileSteps renders, calling itself for the steps inside a cycle. The lines all end in
 * CommandStyledText, which picks between the legacy and the current text component.
 */
import clsx from 'clsx';
import type { ReactElement, ReactNode } from 'react';
import { Box } from '#components/primitives/Box.tsx';
import { LegacyStyledText } from '#components/primitives/LegacyStyledText.tsx';
import { StyledText, type StyledTextProps } from '#components/primitives/StyledText.tsx';
import styles from './CommandText.module.css';
import type { CommandTextInput } from './command-text-data.ts';
import type { ProfileElementText } from './profile-texts.ts';
import { useCommandTextString } from './useCommandTextString.ts';

interface TextStyleProps extends Pick<StyledTextProps, 'as' | 'desktopStyle' | 'oddStyle'> {
  /** Body text of the current text styles, unless one is given. */
  modernStyledTextDefaults?: boolean;
}

export interface CommandTextProps
  extends CommandTextInput,
    TextStyleProps,
    Omit<StyledTextProps, 'as' | 'children' | 'ref' | 'forwardedAs' | 'htmlFor'> {
  /** Looks only: the text is the same everywhere. */
  isOnDevice?: boolean;
  /** Centres a profile with its steps. */
  propagateCenter?: boolean;
  /** Shows no more than the first step of a profile. */
  propagateTextLimit?: boolean;
}

/** One line that says what a command does. Temperature profiles add a list of their steps. */
export function CommandText({
  command,
  commandTextData,
  robotType,
  allRunDefs,
  isOnDevice = false,
  propagateCenter = false,
  propagateTextLimit = false,
  ...props
}: CommandTextProps): ReactElement {
  const text = useCommandTextString({ command, commandTextData, robotType, allRunDefs });
  // The vacuum profile has a kind of its own, yet gets a single line here like a generic text.
  if (text.kind === 'generic' || text.kind === 'vacuumModule/startRunProfile') {
    return <CommandStyledText {...props}>{text.commandText}</CommandStyledText>;
  }

  // The style props go to each line of text, the remaining ones to the box around them. Left in
  // layout, desktopStyle would reach the Box and the lines would lose it.
  const { as, desktopStyle, oddStyle, modernStyledTextDefaults, className, ...layout } = props;
  const textStyle = { as, desktopStyle, oddStyle, modernStyledTextDefaults };
  const elements =
    text.kind === 'thermocycler/runProfile'
      ? text.stepTexts.map((stepText): ProfileElementText => ({ kind: 'step', stepText }))
      : text.profileElementTexts;
  const isCentered = isOnDevice || propagateCenter;
  // Cuts the list to its first element. If that is a cycle, its own line stays and ProfileSteps
  // leaves out the steps within.
  const isShortened = isOnDevice || propagateTextLimit;
  return (
    <Box {...layout} className={clsx(styles.profile, isCentered && styles.centered, className)}>
      <CommandStyledText {...textStyle}>{text.commandText}</CommandStyledText>
      <ProfileSteps
        elements={isShortened ? elements.slice(0, 1) : elements}
        {...{ isShortened, textStyle }}
      />
    </Box>
  );
}

function ProfileSteps({
  elements,
  isShortened = false,
  textStyle,
}: {
  elements: readonly ProfileElementText[];
  isShortened?: boolean;
  textStyle: TextStyleProps;
}): ReactElement {
  return (
    <ul className={styles.steps}>
      {elements.map((element, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: steps have no name, and may be repeated
        <li key={position}>
          <CommandStyledText {...textStyle}>
            {element.kind === 'step' ? element.stepText : element.cycleText}
          </CommandStyledText>
          {element.kind === 'cycle' && !isShortened && (
            <ProfileSteps elements={element.stepTexts} textStyle={textStyle} />
          )}
        </li>
      ))}
    </ul>
  );
}

function CommandStyledText({
  modernStyledTextDefaults = false,
  desktopStyle,
  oddStyle,
  as,
  ...props
}: TextStyleProps & Omit<StyledTextProps, 'as'> & { children: ReactNode }): ReactElement {
  // One given style is enough to leave the legacy component: with desktopStyle alone, oddStyle is
  // filled in as 'bodyTextRegular'.
  if (!modernStyledTextDefaults && desktopStyle === undefined && oddStyle === undefined) {
    return <LegacyStyledText {...props} as={as ?? 'p'} />;
  }
  return (
    <StyledText
      {...props}
      as={as}
      desktopStyle={desktopStyle ?? 'bodyDefaultRegular'}
      oddStyle={oddStyle ?? 'bodyTextRegular'}
    />
  );
}
