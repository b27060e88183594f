/*
 * Decides which set-up steps are shown for a run and which have to be confirmed. The hook works
 * out the applicable steps from the analysis and the offsets state, writes them to the store in an
 * effect, and reads them back through a selector. The returned applicable steps therefore follow a
 * change only after the effect has run.
 */
import { useEffect } from 'react';
import { selectRunSetupStepsRequired } from '#core/selectors/run-setup.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import {
  LABWARE_SETUP_STEP_KEY,
  LPC_STEP_KEY,
  MODULE_SETUP_STEP_KEY,
  ROBOT_CALIBRATION_STEP_KEY,
  SETUP_STEP_KEYS,
  type SetupStepKey,
  updateRunSetupStepsRequired,
} from '#core/store/protocol-runs-slice.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { selectLPCState, selectTotalLocationOffsetCount } from '../position-check/selectors.ts';

export const RUN_SETUP_STEPS_WITH_ANALYSIS: readonly SetupStepKey[] = SETUP_STEP_KEYS;
export const RUN_SETUP_STEPS_WITHOUT_ANALYSIS = SETUP_STEP_KEYS.filter(key => key !== MODULE_SETUP_STEP_KEY);

/** The steps that mean something for a protocol. */
export function getApplicableSetupSteps(
  analysis: ProtocolAnalysis | null,
  hasNoLocationOffsets: boolean,
  isEmptyProtocol: boolean,
): readonly SetupStepKey[] {
  // Without an analysis both flags are ignored, and just the modules step is left out.
  if (analysis === null) return RUN_SETUP_STEPS_WITHOUT_ANALYSIS;
  const isNeedless: Partial<Record<SetupStepKey, boolean>> = {
    [MODULE_SETUP_STEP_KEY]: analysis.modules.length === 0,
    [LPC_STEP_KEY]: hasNoLocationOffsets,
    [LABWARE_SETUP_STEP_KEY]: isEmptyProtocol,
  };
  return RUN_SETUP_STEPS_WITH_ANALYSIS.filter(key => !isNeedless[key]);
}

/** Also keeps, for whoever starts the run, which steps the user has to confirm. */
export function useRequiredSetupStepsInOrder(
  runId: string,
  analysis: ProtocolAnalysis | null,
): { orderedSteps: readonly SetupStepKey[]; orderedApplicableSteps: readonly SetupStepKey[] } {
  const dispatch = useAppDispatch();
  const required = useAppSelector(state => selectRunSetupStepsRequired(state, runId));
  // A count of 0 means something only once the offsets state exists; until then the offsets step
  // stays applicable.
  const hasNoLocationOffsets = useAppSelector(
    state => selectLPCState(state, runId) !== null && selectTotalLocationOffsetCount(state, runId) === 0,
  );
  const isEmpty = analysis !== null && analysis.labware.length === 0 && analysis.liquids.length === 0;

  useEffect(() => {
    const applicable = getApplicableSetupSteps(analysis, hasNoLocationOffsets, isEmpty);
    // Every key gets an explicit true or false, so a step that stops being applicable is switched
    // off rather than left as it was.
    const flags = Object.fromEntries(SETUP_STEP_KEYS.map(key => [key, applicable.includes(key)]));
    dispatch(updateRunSetupStepsRequired(runId, flags));
  }, [dispatch, runId, analysis, hasNoLocationOffsets, isEmpty]);

  // With an analysis, orderedSteps keeps even the steps that don't apply, so they can be drawn as
  // empty. Before the effect has stored any flags, the applicable list is empty.
  return analysis === null
    ? {
        orderedSteps: RUN_SETUP_STEPS_WITHOUT_ANALYSIS,
        orderedApplicableSteps: RUN_SETUP_STEPS_WITHOUT_ANALYSIS,
      }
    : {
        orderedSteps: RUN_SETUP_STEPS_WITH_ANALYSIS,
        orderedApplicableSteps: RUN_SETUP_STEPS_WITH_ANALYSIS.filter(key => required?.[key]),
      };
}

/** Deck hardware that isn't ready comes next, whether or not the protocol has modules. */
export function getStepAfterCalibration(
  applicableSteps: readonly SetupStepKey[],
  isDeckHardwareReady: boolean,
): SetupStepKey | null {
  if (!isDeckHardwareReady) return MODULE_SETUP_STEP_KEY;
  // With calibration, labware and camera, the index 0 + 1 gives labware. With calibration alone
  // there is no next entry, so the result is null.
  return applicableSteps[applicableSteps.indexOf(ROBOT_CALIBRATION_STEP_KEY) + 1] ?? null;
}
