import type { ReactElement, ReactNode } from 'react';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';

/** Moves to the labware's front left corner, wherever its own coordinates begin. */
export function AlignSplashToLabware({
  labwareDefinition,
  children,
}: {
  labwareDefinition: LabwareDefinition;
  children?: ReactNode;
}): ReactElement {
  const { minX, minY } = getLabwareBoundingBox(labwareDefinition);
  return <g transform={`translate(${minX}, ${minY})`}>{children}</g>;
}
