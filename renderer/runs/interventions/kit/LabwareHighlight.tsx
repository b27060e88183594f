/*
 * Lays an HTML element over the bounding box of a labware in deck coordinates and adds the
 * highlight style on demand.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { RobotCoordsForeignDiv } from '#components/space/RobotCoordsForeignDiv.tsx';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import styles from './LabwareHighlight.module.css';

/** A frame around the footprint of a labware on a drawn deck. */
export function LabwareHighlight({
  definition,
  highlight,
}: {
  definition: LabwareDefinition;
  /**
   * False keeps the element in place and drops just the highlight class.
   */
  highlight: boolean;
}): ReactElement {
  // The box need not start at the origin, so its minimum sets the position.
  const { minX, minY, xDimension, yDimension } = getLabwareBoundingBox(definition);
  // The frame ignores the pointer, so it doesn't block clicks on what lies below.
  return (
    <RobotCoordsForeignDiv
      x={minX}
      y={minY}
      width={xDimension}
      height={yDimension}
      // The glow reaches beyond the labware.
      outerProps={{ overflow: 'visible', pointerEvents: 'none' }}
      innerDivProps={{ height: '100%' }}
    >
      <div className={clsx(styles.footprint, highlight && styles.highlight)} />
    </RobotCoordsForeignDiv>
  );
}
