import { useState } from 'react';
import { useIsAnyDialogOpen } from '#components/overlays/useDialogFocus.ts';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';

/**
 * The modules to show. While a dialog is open none of them comes, goes or changes its place: the dialog would go with
 * its module's card when somebody plugs another one in, or when the module itself is off its cable for a moment.
 */
export function useSteadyModules(attached: readonly AttachedModule[]): readonly AttachedModule[] {
  const isDialogOpen = useIsAnyDialogOpen();
  const [shown, setShown] = useState(attached);
  const modules =
    isDialogOpen && shown.length > 0 ? shown.map(module => findAgain(module, attached)) : attached;
  const isSame = modules.length === shown.length && modules.every((module, index) => module === shown[index]);
  if (!isSame) setShown(modules);
  return isSame ? shown : modules;
}

function findAgain(module: AttachedModule, attached: readonly AttachedModule[]): AttachedModule {
  return attached.find(({ serialNumber }) => serialNumber === module.serialNumber) ?? module;
}
