/*
 * Holds the fixed definitions of the two robot types and picks one by type; both are shared
 * objects, so a change made by one caller would show up for the others.
 */
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { RobotDefinition } from './types.ts';

const qm2: RobotDefinition = {
  displayName: 'VA-2',
  robotType: QM2_ROBOT_TYPE,
  models: ['VA-2 Standard', 'VA-2 Refresh'],
  extents: [446.75, 347.5, 0],
  paddingOffsets: { rear: -35.91, front: 31.89, leftSide: 0, rightSide: 0 },
  mountOffsets: { left: [-34, 0, 0], right: [0, 0, 0] },
};

const qm3: RobotDefinition = {
  displayName: 'QM-3',
  robotType: QM3_ROBOT_TYPE,
  models: ['RU-3 Voziredu'],
  extents: [477.2, 493.8, 0],
  paddingOffsets: { rear: -169.42, front: 51.8, leftSide: 31.88, rightSide: -80.32 },
  mountOffsets: {
    left: [-13.5, -60.5, 255.675],
    right: [40.5, -60.5, 255.675],
    gripper: [84.55, -12.75, 93.85],
  },
};

export function getRobotDefinition(robotType: RobotType | null | undefined): RobotDefinition {
  // Anything other than the QM3 type, including null and undefined, gets the qm2 definition, so
  // callers never receive an empty result.
  return robotType === QM3_ROBOT_TYPE ? qm3 : qm2;
}
