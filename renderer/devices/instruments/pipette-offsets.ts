import type { DataBody } from '#contract/robot-api/bodies.ts';
import { INCONSISTENT_PIPETTE_OFFSET, type Instrument } from '#contract/robot-api/hardware.ts';

/** Whether the robot doubts what it has measured for a pipette, so that it should be calibrated again. */
export function hasInconsistentPipetteOffset(instruments: DataBody<Instrument[]> | undefined): boolean {
  return (
    instruments?.data.some(
      instrument =>
        instrument.ok &&
        instrument.data.calibratedOffset?.reasonability_check_failures?.[0]?.kind ===
          INCONSISTENT_PIPETTE_OFFSET,
    ) ?? false
  );
}
