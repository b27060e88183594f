import type { ReactElement } from 'react';
import { getCommandTextData } from '#renderer/commands/text/command-text-data.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CategorizedStepContent } from '#renderer/runs/interventions/kit/CategorizedStepContent.tsx';
import type { RecoveryRouteProps } from '../../core/recovery-props.ts';

/** Which step failed, and with which one the run could go on. */
export function FailedStepNextStep({
  failedCommand: { byAnalysis },
  commandsAfterFailedCommand,
  stepCounts: { currentStepNumber },
  protocolAnalysis,
  allRunDefs,
  robotType,
}: Pick<
  RecoveryRouteProps,
  | 'failedCommand'
  | 'commandsAfterFailedCommand'
  | 'stepCounts'
  | 'protocolAnalysis'
  | 'allRunDefs'
  | 'robotType'
>): ReactElement {
  const { t } = useTranslation('error_recovery');
  const nextCommand = commandsAfterFailedCommand?.[0];
  return (
    <CategorizedStepContent
      topCategoryHeadline={t('failed_step')}
      topCategory="failed"
      topCategoryCommand={byAnalysis && { command: byAnalysis, index: currentStepNumber ?? undefined }}
      bottomCategoryHeadline={t('next_step')}
      bottomCategory="future"
      bottomCategoryCommands={[
        nextCommand
          ? {
              command: nextCommand,
              index: currentStepNumber === null ? undefined : currentStepNumber + 1,
            }
          : null,
      ]}
      commandTextData={protocolAnalysis && getCommandTextData(protocolAnalysis)}
      allRunDefs={allRunDefs}
      robotType={robotType}
    />
  );
}
