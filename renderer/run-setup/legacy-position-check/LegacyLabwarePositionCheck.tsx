import type { ReactElement } from 'react';
import type { LegacyLabwareOffset } from '#contract/robot-api/runs.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import type { LPCProps } from '../position-check/engine/useLPCLauncher.ts';

export interface LegacyLabwarePositionCheckProps extends LPCProps {
  existingOffsets: readonly LegacyLabwareOffset[];
  mostRecentAnalysis: CompletedProtocolAnalysis;
  isDeletingMaintenanceRun: boolean;
}

/** The older robot's check. */
export function LegacyLabwarePositionCheck(_props: LegacyLabwarePositionCheckProps): ReactElement | null {
  return null;
}
