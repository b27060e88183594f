interface Step {
  key?: string | null;
}

export interface RunStepCounts {
  /** Counted from 1. */
  currentStepNumber: number | null;
  totalStepCount: number | null;
  /** The run does something that the analysis doesn't know, such as recovering from an error. */
  hasRunDiverged: boolean;
}

/** Where a run stands among the commands of its analysis. */
export function getRunStepCounts(
  steps: readonly Step[],
  currentStep: Step | null | undefined,
): RunStepCounts {
  const key = currentStep?.key;
  const index = key == null ? -1 : steps.findIndex(step => step.key === key);
  return index === -1
    ? { currentStepNumber: null, totalStepCount: null, hasRunDiverged: true }
    : { currentStepNumber: index + 1, totalStepCount: steps.length, hasRunDiverged: false };
}
