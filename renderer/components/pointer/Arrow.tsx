import type { Placement } from '@popperjs/core';
import clsx from 'clsx';
import type { CSSProperties, ReactElement, Ref } from 'react';
import styles from './tooltip.module.css';

export interface ArrowProps {
  /** Where the bubble stands, seen from its target; the arrow sits on the opposite side. */
  placement?: Placement | null;
  backgroundColor: string;
  arrowRef?: Ref<HTMLDivElement>;
  arrowStyle?: CSSProperties;
}

/** A triangle out of borders. */
export function Arrow({ placement, backgroundColor, arrowRef, arrowStyle }: ArrowProps): ReactElement {
  const side = placement?.split('-')[0];
  return (
    <div
      ref={arrowRef}
      className={clsx(styles.arrow, side && styles[`arrow_${side}`])}
      style={{ '--arrow-color': backgroundColor, ...arrowStyle } as CSSProperties}
    />
  );
}
