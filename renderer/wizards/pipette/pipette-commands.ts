import type { CreateCommand, MotorAxis } from '#contract/robot-api/commands.ts';
import type { AttachedPipette } from '#core/robots/useAttachedPipettes.ts';
import type { Mount } from './pipette-steps.ts';

export const home = (...axes: MotorAxis[]): CreateCommand => ({
  commandType: 'home',
  params: axes.length > 0 ? { axes } : {},
});

export const trustPositionOf = (...axes: MotorAxis[]): CreateCommand => ({
  commandType: 'unsafe/updatePositionEstimators',
  params: { axes },
});

/** Brings the mount to where a person can reach it. */
export const moveToFront = (
  mount: Mount,
  motionModifier?: 'lowerMountZAxis' | 'lowerZAxesSequentially',
): CreateCommand => ({
  commandType: 'calibration/moveToMaintenancePosition',
  params: motionModifier ? { mount, motionModifier } : { mount },
});

/** The pipette's serial number is its id in the run. */
export const loadPipette = (
  { instrumentName, serialNumber }: AttachedPipette,
  mount: Mount,
): CreateCommand => ({
  commandType: 'loadPipette',
  params: { pipetteName: instrumentName, pipetteId: serialNumber, mount },
});

/** The robot touches the sides of the slot's square. Without a probe on the pipette it doesn't begin to move. */
export const calibratePipette = (
  { serialNumber }: AttachedPipette,
  mount: Mount,
  slot: string,
): CreateCommand[] => [
  {
    commandType: 'verifyTipPresence',
    params: { pipetteId: serialNumber, expectedState: 'present', followSingularSensor: 'primary' },
  },
  home(`${mount}Z`),
  { commandType: 'home', params: { skipIfMountPositionOk: mount } },
  { commandType: 'calibration/calibratePipette', params: { mount, slot } },
  moveToFront(mount),
];
