/*
 * Builds a line from the number of the failed step and, if the analysis knows the command, the
 * text of that command. The number comes from `stepCounts`, the text from `failedCommand` together
 * with the protocol's analysis.
 */
import type { ReactElement } from 'react';
import { StyledText, type StyledTextProps } from '#components/primitives/StyledText.tsx';
import { CommandText } from '#renderer/commands/text/CommandText.tsx';
import { getCommandTextData } from '#renderer/commands/text/command-text-data.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RecoveryRouteProps } from '../../core/recovery-props.ts';
import styles from './recovery-kit.module.css';

/**
 * Picked from the route props under the same names, so a screen can spread its own props into this
 * component.
 */
export type StepInfoProps = Pick<
  RecoveryRouteProps,
  'stepCounts' | 'failedCommand' | 'robotType' | 'protocolAnalysis' | 'allRunDefs'
> &
  Pick<StyledTextProps, 'desktopStyle' | 'oddStyle' | 'className'>;

/** Names the failed step in one line. */
export function StepInfo({
  stepCounts: { currentStepNumber, totalStepCount, hasRunDiverged },
  failedCommand: { byAnalysis },
  robotType,
  protocolAnalysis,
  allRunDefs,
  desktopStyle = 'bodyDefaultRegular',
  oddStyle = 'bodyTextRegular',
  className,
}: StepInfoProps): ReactElement {
  const { t } = useTranslation('error_recovery');
  // Step 5 of 12 gives ` 5/12: `, and an unknown total gives ` 5/?: `. `??` replaces only null and
  // undefined, so a 0 would be shown as a number. For a run that has diverged, the count gives way
  // to the translated `na`.
  const step = hasRunDiverged ? `: ${t('na')}` : ` ${currentStepNumber ?? '?'}/${totalStepCount ?? '?'}: `;
  const look = { desktopStyle, oddStyle };
  // The command's text needs both the command and the analysis that it is looked up in. If either
  // is missing, the line ends after the step number.
  return (
    <div className={className}>
      <div className={styles.step_info}>
        <StyledText as="span" {...look}>
          {t('at_step')}
          {step}
        </StyledText>
        {byAnalysis && protocolAnalysis && (
          <CommandText
            {...look}
            as="span"
            command={byAnalysis}
            commandTextData={getCommandTextData(protocolAnalysis)}
            robotType={robotType}
            allRunDefs={allRunDefs}
            modernStyledTextDefaults
          />
        )}
      </div>
    </div>
  );
}
