/*
 * Derives the needed equipment from an analysis and passes it to RobotConfigurationDetails for
 * display. Pipettes, gripper and modules are found in the commands, the fixtures through
 * getRequiredDeckConfig. A null analysis is treated as an empty command list, so the rows are
 * still drawn.
 */
import { type ReactElement, useMemo } from 'react';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { analysisRequiresGripper } from '#core/helpers/analysis.ts';
import { MAGNETIC_BLOCK_TYPE } from '#definitions/constants.ts';
import { getRequiredDeckConfig } from '#definitions/deck-config/deck-configuration.ts';
import { getGripperDisplayName } from '#definitions/grippers/lookups.ts';
import {
  getLoadModuleCommandsBySlot,
  getModuleType,
  getPipetteNamesByMount,
} from '#definitions/modules/helpers.ts';
import type { AnalysisStatus } from '../analysis-status.ts';
import { RobotConfigurationDetails } from './RobotConfigurationDetails.tsx';

interface ProtocolHardwareProps {
  analysis: ProtocolAnalysisOutput | null;
  status: AnalysisStatus;
}

/** The robot, instruments, modules and deck fixtures that the protocol needs. */
export function ProtocolHardware({ analysis, status }: ProtocolHardwareProps): ReactElement {
  // In these two states getRequiredDeckConfig gets null in place of the analysis, so the fixtures
  // are not taken from outdated data. Pipettes, gripper, modules and robot type still come from
  // the analysis at hand.
  const isOutdated = status === 'stale' || status === 'loading';
  // Depends on isOutdated and not on status, so a change from 'complete' to 'error' with the same
  // analysis recomputes nothing.
  const hardware = useMemo(() => {
    const commands = analysis?.commands ?? [];
    const pipettes = getPipetteNamesByMount(commands);
    return {
      leftMountPipetteName: pipettes.left,
      rightMountPipetteName: pipettes.right,
      extensionInstrumentName: analysisRequiresGripper({ commands })
        ? getGripperDisplayName('gripperV1')
        : null,
      // Magnetic blocks are listed among the fixtures.
      requiredModuleDetails: Object.values(getLoadModuleCommandsBySlot(commands)).filter(
        ({ params }) => getModuleType(params.model) !== MAGNETIC_BLOCK_TYPE,
      ),
      requiredFixtureDetails: getRequiredDeckConfig(isOutdated ? null : analysis),
      robotType: analysis?.robotType ?? null,
    };
  }, [analysis, isOutdated]);

  return <RobotConfigurationDetails {...hardware} isLoading={status === 'loading'} />;
}
