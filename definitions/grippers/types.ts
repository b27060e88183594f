/*
 * Describes the shape of one gripper's definition: its force profile and the geometry of its jaws
 * and pins.
 */
import type { GripperModel } from '#definitions/constants.ts';
import type { Coordinates } from '#definitions/deck/types.ts';

/** Lengths are millimetres; shared and never changed. */
export interface GripperDefinition {
  $qmSharedSchema: 'gripper/schemas/1';
  model: GripperModel;
  schemaVersion: 1;
  displayName: string;
  gripForceProfile: {
    /**
     * Terms of a sum: [0, -0.282] and [1, 2.09] stand for -0.282 + 2.09x, which is 20.618 at x =
     * 10.
     */
    polynomial: [exponent: number, coefficient: number][];
    defaultGripForce: number;
    defaultIdleForce: number;
    defaultHomeForce: number;
    min: number;
    max: number;
  };
  geometry: {
    baseOffsetFromMount: Coordinates;
    jawCenterOffsetFromBase: Coordinates;
    pinOneOffsetFromBase: Coordinates;
    pinTwoOffsetFromBase: Coordinates;
    jawWidth: { min: number; max: number };
    maxAllowedGripError: number;
  };
}
