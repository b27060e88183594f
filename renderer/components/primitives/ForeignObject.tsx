/*
 * Passes its place and children to an svg `foreignObject`. Width and height are required, because
 * without a size nothing would show.
 */
import type { ReactElement, ReactNode } from 'react';

export interface ForeignObjectProps {
  x?: string | number;
  y?: string | number;
  width: string | number;
  height: string | number;
  children?: ReactNode;
}

/** Page content inside an svg. */
export function ForeignObject({ children, ...place }: ForeignObjectProps): ReactElement {
  return <foreignObject {...place}>{children}</foreignObject>;
}
