import type { ReactElement, ReactNode } from 'react';
import { STANDARD_FOOTPRINT_X, STANDARD_FOOTPRINT_Y } from '#definitions/constants.ts';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';

export interface CenterLabwareInSlotProps {
  definition: LabwareDefinition;
  children?: ReactNode;
}

/** In the coordinates of a slot: moves labware over its middle, so that larger labware overhangs evenly. */
export function CenterLabwareInSlot({ definition, children }: CenterLabwareInSlotProps): ReactElement {
  const { minX, minY, maxX, maxY } = getLabwareBoundingBox(definition);
  const x = STANDARD_FOOTPRINT_X / 2 - (minX + maxX) / 2;
  const y = STANDARD_FOOTPRINT_Y / 2 - (minY + maxY) / 2;
  return <g transform={`translate(${x}, ${y})`}>{children}</g>;
}
