import type { LPCLauncher } from '../engine/useLPCLauncher.ts';

/** What the set-up step gets on either robot. */
export interface PositionCheckStepProps {
  runId: string;
  robotName: string;
  /** The user has accepted the offsets. */
  offsetsConfirmed: boolean;
  confirmOffsets: () => void;
  lpcUtils: LPCLauncher;
}
