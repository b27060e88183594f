import type { CSSProperties, ReactElement } from 'react';
import { BORDERS } from '../styles/tokens.ts';
import styles from './Skeleton.module.css';

export interface SkeletonProps extends Pick<CSSProperties, 'width' | 'height' | 'borderRadius'> {
  /** How wide the shimmer is, as a length. */
  backgroundSize: string;
  /** Neighbouring skeletons shimmer in step. */
  fixedBackground?: boolean;
}

/** Holds the place of something that is still loading. */
export function Skeleton({
  width,
  height,
  backgroundSize,
  borderRadius = BORDERS.radius[8],
  fixedBackground = false,
}: SkeletonProps): ReactElement {
  const shimmer = { '--shimmer-size': backgroundSize };
  return (
    <div
      role="status"
      className={styles.skeleton}
      style={{
        ...(shimmer as CSSProperties),
        width,
        height,
        borderRadius,
        backgroundAttachment: fixedBackground ? 'fixed' : undefined,
      }}
    />
  );
}
