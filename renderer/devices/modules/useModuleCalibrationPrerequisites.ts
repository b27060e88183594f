/*
 * Works out from the polled instruments what a user must do with the pipettes before modules can
 * be calibrated. The hook only fetches; the rules sit in a pure function that can be called
 * without React.
 */
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';

const INSTRUMENTS_POLL_MS = 5000;

/** What keeps the robot from measuring its modules, which takes a pipette. */
export interface ModuleCalibrationPrerequisites {
  attachPipetteRequired: boolean;
  calibratePipetteRequired: boolean;
  updatePipetteFWRequired: boolean;
}

export function useModuleCalibrationPrerequisites(): ModuleCalibrationPrerequisites {
  const { data } = useInstrumentsQuery({ refetchInterval: INSTRUMENTS_POLL_MS });
  // Until the first answer arrives the list is empty, which reads as no pipette: attach and
  // calibrate are true, update is false.
  return getModuleCalibrationPrerequisites(data?.data ?? []);
}

/**
 * One good pipette is enough for the first two, but one bad pipette sets the third. With a good
 * uncalibrated pipette beside one that isn't ok, the result is false, true, true.
 */
export function getModuleCalibrationPrerequisites(
  instruments: readonly Instrument[],
): ModuleCalibrationPrerequisites {
  const pipettes = instruments.filter(({ instrumentType }) => instrumentType === 'pipette');
  return {
    attachPipetteRequired: !pipettes.some(({ ok }) => ok),
    calibratePipetteRequired: !pipettes.some(
      pipette => pipette.ok && pipette.data.calibratedOffset?.last_modified != null,
    ),
    updatePipetteFWRequired: pipettes.some(({ ok }) => !ok),
  };
}
