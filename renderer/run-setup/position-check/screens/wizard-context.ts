import { createContext, type RefObject, useContext } from 'react';
import type { LPCStep } from '#core/store/position-check/state.ts';
import type { LPCCommandUtils } from '../engine/useLPCCommands.ts';
import type { LPCHeaderCommands } from '../engine/useLPCHeaderCommands.ts';
import type { LPCProps } from '../engine/useLPCLauncher.ts';

/** What all screens of a check share. */
export interface LPCWizard extends LPCProps {
  isOnDevice: boolean;
  /** To the next step unless one is named. */
  proceedStep: (toStep?: LPCStep) => void;
  goBackLastStep: () => void;
  commandUtils: LPCCommandUtils & { headerCommands: LPCHeaderCommands };
  /** The toast that names the offsets which the robot hasn't saved. */
  failedSaveToast: RefObject<string | null>;
}

export const LPCWizardContext = createContext<LPCWizard | null>(null);

export function useLPCWizard(): LPCWizard {
  const wizard = useContext(LPCWizardContext);
  if (wizard === null) throw new Error('This is a screen of the position check.');
  return wizard;
}
