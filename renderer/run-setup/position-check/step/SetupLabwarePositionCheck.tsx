import type { ReactElement } from 'react';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { LPCLauncher } from '../engine/useLPCLauncher.ts';
import { QM2SetupLPC } from './QM2SetupLPC.tsx';
import { ZevoSetupLPC } from './ZevoSetupLPC.tsx';

export interface SetupLabwarePositionCheckProps {
  runId: string;
  robotName: string;
  robotType: RobotType;
  /** The user has accepted the offsets. */
  offsetsConfirmed: boolean;
  confirmOffsets: () => void;
  lpcUtils: LPCLauncher;
}

/** The labware offsets that a run will use, and the way to measure them. */
export function SetupLabwarePositionCheck({
  robotType,
  ...props
}: SetupLabwarePositionCheckProps): ReactElement {
  return robotType === QM3_ROBOT_TYPE ? <ZevoSetupLPC {...props} /> : <QM2SetupLPC {...props} />;
}
