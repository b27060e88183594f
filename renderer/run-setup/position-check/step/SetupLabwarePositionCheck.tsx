import type { ReactElement } from 'react';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { PositionCheckStepProps } from './position-check-step.ts';
import { QM2SetupLPC } from './QM2SetupLPC.tsx';
import { ZevoSetupLPC } from './ZevoSetupLPC.tsx';

interface SetupLabwarePositionCheckProps extends PositionCheckStepProps {
  robotType: RobotType;
}

/** The labware offsets that a run will use, and the way to measure them. */
export function SetupLabwarePositionCheck({
  robotType,
  ...props
}: SetupLabwarePositionCheckProps): ReactElement {
  return robotType === QM3_ROBOT_TYPE ? <ZevoSetupLPC {...props} /> : <QM2SetupLPC {...props} />;
}
