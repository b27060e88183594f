import { Component, type ReactNode } from 'react';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { ProtocolAnalysisFailure } from './run/ProtocolAnalysisFailure.tsx';

interface FutureVersionBoundaryProps {
  protocolKey: string;
  displayName: string;
  analysis: ProtocolAnalysisOutput | null;
  children: ReactNode;
}

interface FutureVersionBoundaryState {
  analysis: ProtocolAnalysisOutput | null;
  hasFailed: boolean;
}

/** Says so where an analysis can't be drawn: it then names hardware that this version doesn't know. */
export class FutureVersionBoundary extends Component<FutureVersionBoundaryProps, FutureVersionBoundaryState> {
  override state: FutureVersionBoundaryState = { analysis: this.props.analysis, hasFailed: false };

  static getDerivedStateFromError(): Partial<FutureVersionBoundaryState> {
    return { hasFailed: true };
  }

  /** A new analysis gets a chance of its own. */
  static getDerivedStateFromProps(
    { analysis }: FutureVersionBoundaryProps,
    state: FutureVersionBoundaryState,
  ): FutureVersionBoundaryState | null {
    return analysis === state.analysis ? null : { analysis, hasFailed: false };
  }

  override render(): ReactNode {
    const { protocolKey, displayName, children } = this.props;
    if (!this.state.hasFailed) return children;
    const message = `${displayName} protocol uses instruments or modules from a future version of Quillmark software. Please update the app to the most recent version to run this protocol.`;
    return <ProtocolAnalysisFailure protocolKey={protocolKey} errors={[message]} />;
  }
}
