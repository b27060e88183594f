/*
 * Decides whether the pipettes, gripper and modules that a protocol needs are attached and
 * calibrated, and names the first obstacle if not. The decisions on instruments sit in a plain
 * function that takes the analysis and the instrument list; the hooks around it only fetch those.
 * Modules are judged separately, from the matches between the protocol's modules and the attached
 * ones. Pipettes are also compared by mount, which looks at the model alone and not at
 * calibration.
 */
import type { GripperData, Instrument, PipetteData } from '#contract/robot-api/hardware.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import type { Id } from '#core/data/robot-query.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { useAttachedPipettes } from '#core/robots/useAttachedPipettes.ts';
import {
  ABSORBANCE_READER_TYPE,
  MAGNETIC_BLOCK_TYPE,
  VACUUM_MODULE_TYPE,
  ZEVO_STACKER_MODULE_TYPE,
} from '#definitions/constants.ts';
import { isNeededPipette } from '#definitions/pipettes/names.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import type { ModuleRenderInfoForProtocol } from './module-matching.ts';
import { useAnalysisForRun, useModuleRenderInfoForProtocolById } from './useProtocolModules.ts';

export type CalibrationFailure =
  | 'attach_pipette_failure_reason'
  | 'calibrate_pipette_failure_reason'
  | 'attach_gripper_failure_reason'
  | 'calibrate_gripper_failure_reason'
  | 'calibrate_module_failure_reason';

/** `reason` is a key of "protocol_setup". */
export type RunCalibrationStatus = { complete: true } | { complete: false; reason: CalibrationFailure };

/**
 * One shared object for success, so repeated calls return the same reference.
 */
const COMPLETE: RunCalibrationStatus = { complete: true };
const failed = (reason: CalibrationFailure): RunCalibrationStatus => ({ complete: false, reason });

/**
 * An instrument that isn't ok is filtered out here, so later steps treat it as not attached.
 */
export const isUsablePipette = (instrument: Instrument): instrument is PipetteData =>
  instrument.ok && instrument.instrumentType === 'pipette';
export const isUsableGripper = (instrument: Instrument): instrument is GripperData =>
  instrument.ok && instrument.instrumentType === 'gripper';

/**
 * The loose comparison covers both null and undefined: an instrument without an offset, or with
 * one that has no modification date, counts as uncalibrated.
 */
function isCalibrated({ data }: PipetteData | GripperData): boolean {
  return data.calibratedOffset?.last_modified != null;
}

/**
 * False without an analysis, and false for moves by hand, which use the same command with another
 * strategy.
 */
export function usesGripper(analysis: ProtocolAnalysis | null): boolean {
  return (
    analysis?.commands.some(
      ({ commandType, params }) => commandType === 'moveLabware' && params.strategy === 'usingGripper',
    ) ?? false
  );
}

/**
 * Returns the first failure in a fixed order: pipette absent, pipette uncalibrated, gripper
 * absent, gripper uncalibrated. With an uncalibrated left pipette and a missing right one, the
 * result is the request to attach. A null analysis needs nothing and gives complete.
 */
export function getRunCalibrationStatus(
  analysis: ProtocolAnalysis | null,
  instruments: readonly Instrument[],
): RunCalibrationStatus {
  const pipettes = instruments.filter(isUsablePipette);
  // One entry for each pipette of the protocol, undefined where none fits. Mount and name must
  // both agree, so the right model on the wrong mount doesn't count.
  const needed = (analysis?.pipettes ?? []).map(({ pipetteName, mount }) =>
    pipettes.find(pipette => pipette.mount === mount && isNeededPipette(pipette.instrumentName, pipetteName)),
  );
  if (needed.includes(undefined)) return failed('attach_pipette_failure_reason');
  // The non-null assertion holds only because the line above has returned for any undefined entry.
  if (!needed.every(pipette => isCalibrated(pipette!))) return failed('calibrate_pipette_failure_reason');
  // Past this point the gripper is required; a protocol that doesn't use it is never held up by
  // one that is uncalibrated.
  if (!usesGripper(analysis)) return COMPLETE;
  const gripper = instruments.find(isUsableGripper);
  if (gripper === undefined) return failed('attach_gripper_failure_reason');
  return isCalibrated(gripper) ? COMPLETE : failed('calibrate_gripper_failure_reason');
}

/**
 * Kept outside the hook, so that renders before the data arrives share one array.
 */
const NO_INSTRUMENTS: Instrument[] = [];

export function useRunCalibrationStatus(_robotName: string | null, runId: Id): RunCalibrationStatus {
  const instruments = useInstrumentsQuery().data?.data ?? NO_INSTRUMENTS;
  return getRunCalibrationStatus(useAnalysisForRun(runId), instruments);
}

/**
 * Applies to the Zevo robot only; others are complete at once. So is a protocol without modules,
 * since every() holds for an empty list.
 */
export function useModuleCalibrationStatus(robotName: string | null, runId: Id): RunCalibrationStatus {
  const modules = Object.values(useModuleRenderInfoForProtocolById(runId));
  return !useIsZevo(robotName) || modules.every(isReady)
    ? COMPLETE
    : failed('calibrate_module_failure_reason');
}

/** Nothing about them can be missing; a stacker has to stand right. */
const NEVER_CALIBRATED: readonly string[] = [MAGNETIC_BLOCK_TYPE, ABSORBANCE_READER_TYPE, VACUUM_MODULE_TYPE];

/**
 * A stacker is judged by its position, extended and latched, and its calibration isn't consulted.
 * The types that are never calibrated pass even with nothing attached, while any other unattached
 * module fails, as there is no offset to read.
 */
function isReady({ moduleDef, attachedModuleMatch: attached }: ModuleRenderInfoForProtocol): boolean {
  if (attached?.moduleType === ZEVO_STACKER_MODULE_TYPE) {
    return attached.data.platformState === 'extended' && attached.data.latchState === 'closed';
  }
  if (NEVER_CALIBRATED.includes(moduleDef.moduleType)) return true;
  return attached?.moduleOffset?.last_modified != null;
}

export const INSTRUMENT_MATCH = 'match';
export const INSTRUMENT_INCOMPATIBLE = 'incompatible';

export interface PipetteMatch {
  requestedPipetteMatch: typeof INSTRUMENT_MATCH | typeof INSTRUMENT_INCOMPATIBLE;
}

/** For each mount that the protocol uses. */
export function useRunPipetteMatchByMount(runId: Id): Record<'left' | 'right', PipetteMatch | null> {
  const analysis = useAnalysisForRun(runId);
  const attached = useAttachedPipettes();
  // Null means that the protocol leaves the mount free, or that there is no analysis yet; it
  // doesn't mean a mismatch.
  const find = (mount: 'left' | 'right'): PipetteMatch | null => {
    const needed = analysis?.pipettes.find(pipette => pipette.mount === mount);
    if (needed === undefined) return null;
    const isMatch = isNeededPipette(attached[mount]?.instrumentName, needed.pipetteName);
    return { requestedPipetteMatch: isMatch ? INSTRUMENT_MATCH : INSTRUMENT_INCOMPATIBLE };
  };
  return { left: find('left'), right: find('right') };
}
