/**
 * Defines the order of steps for each gripper flow, with the calibration written once and shared
 * by two of them.
 */
export type GripperFlow = 'ATTACH' | 'DETACH' | 'RECALIBRATE';

export type GripperStep =
  | 'beforeBeginning'
  | 'mountGripper'
  | 'unmountGripper'
  | 'updateFirmware'
  | 'movePinToFrontJaw'
  | 'selectSlot'
  | 'movePinToRearJaw'
  | 'removePin'
  | 'attached'
  | 'done';

/**
 * With these five, `ATTACH` has 4 + 5 = 9 steps and `RECALIBRATE` 1 + 5 = 6.
 */
const CALIBRATION: GripperStep[] = [
  'movePinToFrontJaw',
  'selectSlot',
  'movePinToRearJaw',
  'removePin',
  'done',
];

/** Attaching runs on into the calibration. */
export const GRIPPER_STEPS: Record<GripperFlow, GripperStep[]> = {
  ATTACH: ['beforeBeginning', 'mountGripper', 'updateFirmware', 'attached', ...CALIBRATION],
  DETACH: ['beforeBeginning', 'unmountGripper', 'done'],
  RECALIBRATE: ['beforeBeginning', ...CALIBRATION],
};
