import type { ReactElement } from 'react';
import { GripperWizardFlows } from '#renderer/wizards/gripper/GripperWizardFlows.tsx';
import type { GripperWizardFlowsProps } from '#renderer/wizards/gripper/useGripperWizardState.ts';
import { PipetteWizardFlows } from '#renderer/wizards/pipette/PipetteWizardFlows.tsx';
import type { PipetteWizardFlowsProps } from '#renderer/wizards/pipette/usePipetteWizardState.ts';

/** Only pipettes have a choice of mounts. */
export type WizardRequest =
  Omit<PipetteWizardFlowsProps, 'closeFlow'> | Omit<GripperWizardFlowsProps, 'closeFlow'>;

export interface InstrumentWizardProps {
  request: WizardRequest;
  closeFlow: () => void;
}

/** The wizard that a page has asked for. */
export function InstrumentWizard({ request, closeFlow }: InstrumentWizardProps): ReactElement {
  return 'mount' in request ? (
    <PipetteWizardFlows {...request} closeFlow={closeFlow} />
  ) : (
    <GripperWizardFlows {...request} closeFlow={closeFlow} />
  );
}
