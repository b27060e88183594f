/*
 * Draws one labware definition from above by fitting a robot workspace view box to the labware's
 * bounding box. The box's origin and size are passed on as they are, and the labware is rendered
 * in "passThrough" mode inside it. Callers may replace the well label option, but not the
 * definition or the positioning mode.
 */
import type { ReactElement } from 'react';
import { LabwareRender, type LabwareRenderProps } from '#components/labware/LabwareRender.tsx';
import { RobotWorkSpace } from '#components/space/RobotWorkSpace.tsx';
import { formatViewBox } from '#components/space/view-box.ts';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';

export interface StandaloneLabwareProps extends Omit<LabwareRenderProps, 'positioningMode'> {
  width?: string;
}

/** One labware from above, without a deck around it. */
export function StandaloneLabware({
  definition,
  width = '4.2rem',
  ...props
}: StandaloneLabwareProps): ReactElement {
  const { minX, minY, xDimension, yDimension } = getLabwareBoundingBox(definition);
  return (
    <RobotWorkSpace
      viewBox={formatViewBox({ x: minX, y: minY, width: xDimension, height: yDimension })}
      width={width}
    >
      {() => (
        <LabwareRender
          wellLabelOption="SHOW_LABEL_INSIDE"
          {...props}
          definition={definition}
          positioningMode="passThrough"
        />
      )}
    </RobotWorkSpace>
  );
}
