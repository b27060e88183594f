import type { ReactElement } from 'react';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { LegacyLabwarePositionCheck } from '../legacy-position-check/LegacyLabwarePositionCheck.tsx';
import type { LPCProps } from './engine/useLPCLauncher.ts';
import { LPCWizardZevo } from './screens/LPCWizardZevo.tsx';

/** The labware position check of the robot at hand. Shown for as long as the launcher has `lpcProps`. */
export function LPCFlows(props: LPCProps): ReactElement {
  if (props.robotType === QM3_ROBOT_TYPE) return <LPCWizardZevo {...props} />;
  return (
    <LegacyLabwarePositionCheck
      {...props}
      existingOffsets={props.qm2Offsets}
      mostRecentAnalysis={props.analysis}
      isDeletingMaintenanceRun={props.isClosing}
    />
  );
}
