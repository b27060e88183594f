import { showModal } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { ModuleWizardFlows, type ModuleWizardFlowsProps } from './ModuleWizardFlows.tsx';

/** Opens the module wizard for a robot, above whatever page is open. */
export function openModuleWizardFlows({
  robotName,
  ...props
}: Omit<ModuleWizardFlowsProps, 'closeFlow'> & { robotName: string }): void {
  void showModal(close => (
    <ApiHostProvider robotName={robotName}>
      <ModuleWizardFlows {...props} closeFlow={() => close()} />
    </ApiHostProvider>
  ));
}
