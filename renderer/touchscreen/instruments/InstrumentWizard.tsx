/*
 * Turns a WizardRequest into the matching wizard, pipette or gripper, and loads that wizard's code
 * when it is first rendered.
 */
import { type ReactElement, Suspense } from 'react';
import { lazyPage } from '#core/frame/lazy-page.ts';
import type { GripperWizardFlowsProps } from '#renderer/wizards/gripper/useGripperWizardState.ts';
import type { PipetteWizardFlowsProps } from '#renderer/wizards/pipette/usePipetteWizardState.ts';

/**
 * The two wizards are separate lazy imports, so opening one doesn't load the other's module from
 * here.
 */
const PipetteWizardFlows = lazyPage<'PipetteWizardFlows', PipetteWizardFlowsProps>(
  () => import('#renderer/wizards/pipette/PipetteWizardFlows.tsx'),
  'PipetteWizardFlows',
);
const GripperWizardFlows = lazyPage<'GripperWizardFlows', GripperWizardFlowsProps>(
  () => import('#renderer/wizards/gripper/GripperWizardFlows.tsx'),
  'GripperWizardFlows',
);

/** Only pipettes have a choice of mounts. */
export type WizardRequest =
  Omit<PipetteWizardFlowsProps, 'closeFlow'> | Omit<GripperWizardFlowsProps, 'closeFlow'>;

export interface InstrumentWizardProps {
  request: WizardRequest;
  closeFlow: () => void;
}

/** The wizard that a page has asked for. */
export function InstrumentWizard({ request, closeFlow }: InstrumentWizardProps): ReactElement {
  // The presence of the key "mount" decides, not its value: even an undefined mount would pick the
  // pipette wizard. A gripper's request must therefore leave the key out. While the code loads,
  // Suspense shows nothing.
  return (
    <Suspense>
      {'mount' in request ? (
        <PipetteWizardFlows {...request} closeFlow={closeFlow} />
      ) : (
        <GripperWizardFlows {...request} closeFlow={closeFlow} />
      )}
    </Suspense>
  );
}
