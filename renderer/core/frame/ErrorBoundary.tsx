import { Component, type ComponentType, type ReactNode } from 'react';

interface ErrorBoundaryProps {
  /** Stands in place of the children once drawing them has failed. */
  Fallback: ComponentType<{ error: Error }>;
  children: ReactNode;
}

export class ErrorBoundary extends Component<ErrorBoundaryProps, { error: Error | null }> {
  override state = { error: null };

  static getDerivedStateFromError(thrown: unknown): { error: Error } {
    return { error: thrown instanceof Error ? thrown : new Error(String(thrown)) };
  }

  override render(): ReactNode {
    const { Fallback, children } = this.props;
    const { error } = this.state;
    return error === null ? children : <Fallback error={error} />;
  }
}
