import { showModal } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { DropTipWizardFlows, type DropTipWizardFlowsProps } from './DropTipWizardFlows.tsx';

/** Opens the wizard for a robot, above whatever page is open. */
export function showDropTipWizard({
  robotName,
  ...props
}: Omit<DropTipWizardFlowsProps, 'closeFlow'> & { robotName: string }): void {
  void showModal(close => (
    <ApiHostProvider robotName={robotName}>
      <DropTipWizardFlows {...props} closeFlow={() => close()} />
    </ApiHostProvider>
  ));
}
