import { createContext, useContext } from 'react';
import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { Instrument } from '#contract/robot-api/hardware.ts';
import type { CalibrationSlot } from '../frame/SelectCalibrationSlot.tsx';
import type { AttachedPipettes, PipetteKind, PipetteWizardStep, ProtocolPipette } from './pipette-steps.ts';

/** What every screen of the pipette wizard works with. */
export interface PipetteWizard {
  step: PipetteWizardStep;
  isFirstStep: boolean;
  isLastStep: boolean;
  kind: PipetteKind;
  /** As they are now. */
  attachedPipettes: AttachedPipettes;
  /** As they were when the wizard opened. */
  pipettesAtOpening: AttachedPipettes;
  /** What the protocol needs on the mount, when the wizard works for one. */
  neededPipette: ProtocolPipette | undefined;
  /** There is a maintenance run to send commands to. */
  isReady: boolean;
  isRobotMoving: boolean;
  slot: CalibrationSlot;
  proceed: () => void;
  goBack: () => void;
  /** Moves the robot, and goes on when it has done all. A failure turns the wizard to its error screen. */
  moveAndProceed: (...commands: CreateCommand[]) => void;
  calibrate: () => void;
  /** The list of instruments is being read. */
  isChecking: boolean;
  /** Reads anew what is attached; null when that fails. */
  checkPipettes: () => Promise<MountedPipettes | null>;
  /** Back to the update, for a pipette that came without the firmware that it needs. */
  updateFirmware: () => void;
  /** Brings the robot to rest and closes the wizard. */
  finish: () => void;
}

/** What is on the mounts, also when it can't be used before it has got its firmware. */
export type MountedPipettes = Record<'left' | 'right', Instrument | null>;

type PipettesOverTime = Pick<PipetteWizard, 'attachedPipettes' | 'pipettesAtOpening'>;

/** Whether the pipette that was there when the wizard opened still is. The next one may be on already. */
export function isOldPipetteAttached(
  mount: 'left' | 'right',
  { attachedPipettes, pipettesAtOpening }: PipettesOverTime,
): boolean {
  const attached = attachedPipettes[mount];
  return attached !== null && attached.serialNumber === pipettesAtOpening[mount]?.serialNumber;
}

export const PipetteWizardContext = createContext<PipetteWizard | null>(null);

export function usePipetteWizard(): PipetteWizard {
  return useContext(PipetteWizardContext)!;
}
