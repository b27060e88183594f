import type { StackerState } from '#contract/robot-api/runs.ts';
import type { FillStackerParams, RunTimeCommand } from '#definitions/protocol/types.ts';

/** Whether the run waits at this command until a person has done something. */
export function isManualStep({ commandType, params }: RunTimeCommand): boolean {
  switch (commandType) {
    case 'pause':
    case 'waitForResume':
    case 'zevoStacker/empty':
    case 'zevoStacker/fill':
      return true;
    case 'moveLabware':
      return params.strategy === 'manualMoveWithPause';
    default:
      return false;
  }
}

/** How much labware is in the hopper once somebody has filled it. */
export function getFilledQuantity(
  { labwareToStore, count }: FillStackerParams,
  stacker: StackerState,
): number | undefined {
  return labwareToStore?.length ?? count ?? stacker.maxCount;
}
