import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { Instrument } from '#contract/robot-api/hardware.ts';
import { useGripperDisplayName, usePipetteModelSpecs } from '#core/robots/instrument-names.ts';

export type InstrumentMount = 'left' | 'right' | 'extension';

/** One that works: the others aren't there for the user until their firmware is repaired. */
export type AttachedInstrument = Extract<Instrument, { ok: true }>;

export function findInstrument(
  instruments: DataBody<Instrument[]> | undefined,
  mount: string | undefined,
): AttachedInstrument | null {
  return (
    instruments?.data.find(
      (instrument): instrument is AttachedInstrument => instrument.ok && instrument.mount === mount,
    ) ?? null
  );
}

/** Null also for a pipette of a model that isn't known. */
export function useInstrumentName(instrument: AttachedInstrument | null): string | null {
  const isGripper = instrument?.instrumentType === 'gripper';
  const gripperName = useGripperDisplayName(isGripper ? instrument.instrumentModel : '');
  const pipette = usePipetteModelSpecs(isGripper ? null : instrument?.instrumentModel);
  return isGripper ? gripperName : (pipette?.displayName ?? null);
}

export function isCalibrated(instrument: AttachedInstrument | null): boolean {
  return instrument?.data.calibratedOffset?.last_modified != null;
}
