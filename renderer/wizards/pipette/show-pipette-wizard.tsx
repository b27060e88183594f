/*
 * Puts the wizard into a modal and binds it to the named robot through ApiHostProvider, since the
 * page beneath may belong to another robot or to none.
 */
import { showModal } from '#core/frame/modals.tsx';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import { PipetteWizardFlows } from './PipetteWizardFlows.tsx';
import type { PipetteWizardFlowsProps } from './usePipetteWizardState.ts';

/** Opens the pipette wizard for a robot, above whatever page is open. */
export function showPipetteWizard({
  robotName,
  closeFlow,
  ...props
}: PipetteWizardFlowsProps & { robotName: string }): void {
  void showModal(close => (
    <ApiHostProvider robotName={robotName}>
      <PipetteWizardFlows
        {...props}
        closeFlow={() => {
          // The caller's own closeFlow runs first, then the modal goes.
          closeFlow();
          close();
        }}
      />
    </ApiHostProvider>
  ));
}
