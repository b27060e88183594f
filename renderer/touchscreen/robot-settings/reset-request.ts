import type { ResetRequest } from '#core/data/system-writes.ts';

/** In the order in which the user sees them. */
export const DEVICE_RESET_OPTIONS = [
  'pipetteOffsetCalibrations',
  'gripperOffsetCalibrations',
  'moduleCalibration',
  'labwareOffsets',
  'runsHistory',
] as const;
export type DeviceResetOption = (typeof DEVICE_RESET_OPTIONS)[number];

export function areAllResetOptionsSelected(selection: ReadonlySet<DeviceResetOption>): boolean {
  return selection.size === DEVICE_RESET_OPTIONS.length;
}

/** Whoever chooses everything also gets rid of what has no choice of its own. */
export function buildOddResetRequest(selection: ReadonlySet<DeviceResetOption>): ResetRequest {
  return {
    resetLabwareOffsets: selection.has('labwareOffsets'),
    settingsResets: {
      gripperOffsetCalibrations: selection.has('gripperOffsetCalibrations'),
      moduleCalibration: selection.has('moduleCalibration'),
      pipetteOffsetCalibrations: selection.has('pipetteOffsetCalibrations'),
      runsHistory: selection.has('runsHistory'),
      ...(areAllResetOptionsSelected(selection) && {
        authorizedKeys: true,
        onDeviceDisplay: true,
        deckConfiguration: true,
      }),
    },
  };
}
