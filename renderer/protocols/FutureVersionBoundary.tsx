/*
 * Shows a notice in place of its children when drawing them throws. React reports the error
 * through getDerivedStateFromError, which sets a flag, and render then switches to the notice. The
 * state also remembers which analysis the flag belongs to, so a different analysis clears it and
 * the children are tried again.
 */
import { Component, type ReactElement, type ReactNode } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ProtocolAnalysisFailure } from './run/ProtocolAnalysisFailure.tsx';

interface FutureVersionBoundaryProps {
  protocolKey: string;
  displayName: string;
  /**
   * Used only to notice a change; the boundary never looks inside it. Null counts as a value like
   * the others, so going from null to an analysis also starts afresh.
   */
  analysis: ProtocolAnalysisOutput | null;
  /**
   * Only errors from components below the boundary are caught. What the parent computes while
   * creating these elements runs outside it.
   */
  children: ReactNode;
}

interface FutureVersionBoundaryState {
  /**
   * The analysis that hasFailed refers to.
   */
  analysis: ProtocolAnalysisOutput | null;
  hasFailed: boolean;
}

/** Says so where an analysis can't be drawn: it then names hardware that this version doesn't know. */
export class FutureVersionBoundary extends Component<FutureVersionBoundaryProps, FutureVersionBoundaryState> {
  /**
   * Starting with the analysis from the props makes the first comparison in
   * getDerivedStateFromProps equal, so it changes nothing.
   */
  override state: FutureVersionBoundaryState = { analysis: this.props.analysis, hasFailed: false };

  /**
   * Leaves the analysis in the state untouched. React runs getDerivedStateFromProps after this,
   * finds the same analysis and keeps the flag; otherwise the failing children would be drawn
   * again at once.
   */
  static getDerivedStateFromError(): Partial<FutureVersionBoundaryState> {
    return { hasFailed: true };
  }

  /** A new analysis gets a chance of its own. */
  static getDerivedStateFromProps(
    { analysis }: FutureVersionBoundaryProps,
    state: FutureVersionBoundaryState,
  ): FutureVersionBoundaryState | null {
    // Compares by reference, so a new object with equal content also clears the flag. If the
    // children throw again, the flag is simply set again.
    return analysis === state.analysis ? null : { analysis, hasFailed: false };
  }

  override render(): ReactNode {
    return this.state.hasFailed ? <FutureVersionNotice {...this.props} /> : this.props.children;
  }
}

/**
 * A function component of its own, because the class can't call the useTranslation hook.
 */
function FutureVersionNotice({ protocolKey, displayName }: FutureVersionBoundaryProps): ReactElement {
  const { t } = useTranslation('branded');
  // The name fills {{name}} in the text. The finished sentence is then passed on as the only error
  // of the failure view.
  const message = t('protocol_from_future_version', { name: displayName });
  return (
    <>
      <ProtocolAnalysisFailure protocolKey={protocolKey} errors={[message]} />
      <StyledText as="h2" desktopStyle="bodyDefaultSemiBold" marginTop="0.5rem" overflowWrap="anywhere">
        {displayName}
      </StyledText>
    </>
  );
}
