/*
 * Swaps between listening for new modules and the setup wizard. Only one is mounted at a time, so
 * this listener is silent while the wizard is open.
 */
import { lazy, type ReactElement, Suspense, useState } from 'react';
import { useModuleAddedToast } from './useModuleAddedToast.ts';

/**
 * React's lazy expects a default export, so the named one is wrapped.
 */
const ModuleWizardFlows = lazy(async () => ({
  default: (await import('#renderer/wizards/module/ModuleWizardFlows.tsx')).ModuleWizardFlows,
}));

/** Tells of new modules, and sets them up where the user follows the notice. */
export function ModuleSetup(): ReactElement {
  const [isWizardOpen, setIsWizardOpen] = useState(false);
  return isWizardOpen ? (
    <Suspense>
      <ModuleWizardFlows showSetupLauncher closeFlow={() => setIsWizardOpen(false)} />
    </Suspense>
  ) : (
    <ModuleNotices openFlow={setIsWizardOpen} />
  );
}

function ModuleNotices({ openFlow }: { openFlow: (isOpen: boolean) => void }): null {
  useModuleAddedToast(openFlow);
  return null;
}
