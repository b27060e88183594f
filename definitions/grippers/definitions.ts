/*
 * Holds the definition of each gripper model in one table, built once when the module loads.
 * makeGripper joins the values that all models share with the force range, geometry and polynomial
 * passed in for each. The geometry constants must stay above the table, which reads them while it
 * is being built; makeGripper is hoisted and may stand below.
 */
import type { GripperModel } from '#definitions/constants.ts';
import type { GripperDefinition } from './types.ts';

type Polynomial = GripperDefinition['gripForceProfile']['polynomial'];

const FIRST_GEOMETRY: GripperDefinition['geometry'] = {
  baseOffsetFromMount: [19.5, -74.325, -94.825],
  jawCenterOffsetFromBase: [0, 0, -88.475],
  pinOneOffsetFromBase: [4, -57, -100.475],
  pinTwoOffsetFromBase: [4, 57, -100.475],
  jawWidth: { min: 58, max: 90 },
  maxAllowedGripError: 6,
};

/**
 * One object that three models share, so a change made through one definition would show in the
 * others.
 */
const LATER_GEOMETRY: GripperDefinition['geometry'] = {
  baseOffsetFromMount: [19.5, -74.325, -94.825],
  jawCenterOffsetFromBase: [0, 0, -86.475],
  pinOneOffsetFromBase: [6, -54, -98.475],
  pinTwoOffsetFromBase: [6, 54, -98.475],
  jawWidth: { min: 60, max: 92 },
  maxAllowedGripError: 3,
};

export const GRIPPER_DEFINITIONS: Readonly<Record<GripperModel, GripperDefinition>> = {
  gripperV1: makeGripper('gripperV1', [5, 20], FIRST_GEOMETRY, [
    [0, -0.282],
    [1, 2.09],
  ]),
  'gripperV1.1': makeGripper('gripperV1.1', [2, 30], LATER_GEOMETRY, [
    [0, 4.1194669],
    [1, 1.4181001],
    [2, 0.0135956],
  ]),
  'gripperV1.2': makeGripper('gripperV1.2', [2, 30], LATER_GEOMETRY, [
    [0, 3.8361203],
    [1, 1.3505968],
    [2, 0.0221189],
  ]),
  'gripperV1.3': makeGripper('gripperV1.3', [2, 30], LATER_GEOMETRY, [
    [0, 3.759869],
    [1, 0.81005],
    [2, 0.04597701],
  ]),
};

function makeGripper(
  model: GripperModel,
  [min, max]: [min: number, max: number],
  geometry: GripperDefinition['geometry'],
  polynomial: Polynomial,
): GripperDefinition {
  // The default forces 15, 10 and 12 lie within both ranges in use, 5 to 20 and 2 to 30.
  return {
    $qmSharedSchema: 'gripper/schemas/1',
    model,
    schemaVersion: 1,
    displayName: 'Zevo Gripper',
    gripForceProfile: {
      polynomial,
      defaultGripForce: 15,
      defaultIdleForce: 10,
      defaultHomeForce: 12,
      min,
      max,
    },
    geometry,
  };
}
