import type { RobotType } from '#definitions/constants.ts';
import type { Coordinates } from '#definitions/deck/types.ts';

/** How far the pipette mounts of a robot type reach. Lengths are millimetres; shared and never changed. */
export interface RobotDefinition {
  displayName: string;
  robotType: RobotType;
  /** The model names that a robot of this type may report. */
  models: string[];
  /** The gantry's travel from the deck's origin. */
  extents: Coordinates;
  /**
   * The reachable range runs from `leftSide` to the extent plus `rightSide`,
   * and from `front` to the extent plus `rear`.
   */
  paddingOffsets: { rear: number; front: number; leftSide: number; rightSide: number };
  /** From the gantry's reference point. */
  mountOffsets: { left: Coordinates; right: Coordinates; gripper?: Coordinates };
}
