import type { PlaceLabwareState } from '#contract/robot-api/runs.ts';

export interface Gripper {
  /** What it was left with, and where that belongs. It holds on to it until some run puts it down. */
  heldLabware: PlaceLabwareState | null;
}
