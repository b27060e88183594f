import { showModal } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { GripperWizardFlows } from './GripperWizardFlows.tsx';
import type { GripperWizardFlowsProps } from './useGripperWizardState.ts';

/** Opens the gripper wizard for a robot, above whatever page is open. */
export function showGripperWizard({
  robotName,
  ...props
}: Omit<GripperWizardFlowsProps, 'closeFlow'> & { robotName: string }): void {
  void showModal(close => (
    <ApiHostProvider robotName={robotName}>
      <GripperWizardFlows {...props} closeFlow={() => close()} />
    </ApiHostProvider>
  ));
}
