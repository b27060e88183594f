import type { ReactElement } from 'react';
import { RobotInfoLabel } from '../deck-labels/RobotInfoLabel.tsx';
import { RobotCoordsForeignObject } from '../space/RobotCoordsForeignObject.tsx';

/** Marks a slot that holds more than what is seen from above, on the corner of its labware and beside the wells. */
export function StackedBadge(): ReactElement {
  return (
    <RobotCoordsForeignObject x={118} y={59} width="2.5rem" height="2.5rem">
      <RobotInfoLabel highlight iconName="stacked" height="1.25rem" svgSize="0.875rem" />
    </RobotCoordsForeignObject>
  );
}
