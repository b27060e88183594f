/*
 * Puts a title and text on the left and the failed step with the next one on the right. The caller
 * supplies the primary button's text and action, while the way back defaults to the previous step
 * of the route.
 */
import type { ReactElement, ReactNode } from 'react';
import { DescriptionContent } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import type { RecoveryRouteProps } from '../../core/recovery-props.ts';
import { FailedStepNextStep } from './FailedStepNextStep.tsx';
import { RecoveryTwoColumnContentWrapper } from './RecoveryContentWrapper.tsx';

/**
 * Includes the route props because whatever this component doesn't use up itself is handed on to
 * `FailedStepNextStep`.
 */
export interface TwoColTextAndFailedStepNextStepProps extends RecoveryRouteProps {
  leftColTitle: string;
  leftColBodyText: ReactNode;
  primaryBtnCopy: string;
  primaryBtnOnClick: () => void;
  isPrimaryBtnBusy?: boolean;
  /** Where to go back to, if not to the previous step. */
  secondaryBtnOnClickOverride?: () => void;
}

/** A text beside the steps that it is about. */
export function TwoColTextAndFailedStepNextStep({
  leftColTitle,
  leftColBodyText,
  primaryBtnCopy,
  primaryBtnOnClick,
  isPrimaryBtnBusy,
  secondaryBtnOnClickOverride,
  ...props
}: TwoColTextAndFailedStepNextStepProps): ReactElement {
  // The right column is left empty once the run has diverged. The null matters: it keeps the
  // number of children at two, as the wrapper's tuple demands, so the text stays in the left
  // column.
  return (
    <RecoveryTwoColumnContentWrapper
      footerDetails={{
        primaryBtnTextOverride: primaryBtnCopy,
        primaryBtnOnClick,
        isLoadingPrimaryBtnAction: isPrimaryBtnBusy,
        secondaryBtnOnClick: secondaryBtnOnClickOverride ?? props.routeUpdateActions.goBackPrevStep,
      }}
    >
      <DescriptionContent headline={leftColTitle} message={leftColBodyText} />
      {props.stepCounts.hasRunDiverged ? null : <FailedStepNextStep {...props} />}
    </RecoveryTwoColumnContentWrapper>
  );
}
