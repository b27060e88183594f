import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import { getSelectedTipWells } from '../tips/chosen-wells.ts';
import { findTiprackOfStep } from './equipment.ts';
import { type CompoundStepArgs, TIP_TRACKING_MANUAL } from './step-args.ts';

/** A step that has been found to be possible. */
export interface Step<Args extends CompoundStepArgs = CompoundStepArgs> {
  args: Args;
  invariantContext: InvariantContext;
  robotState: RobotState;
  /** URI of the rack whose tips are used. */
  tiprackUri: string;
  /** Wells of the rack that the user has chosen, in the order in which the tips are picked up. */
  chosenTips: string[];
}

export function makeStep<Args extends CompoundStepArgs>(
  args: Args,
  invariantContext: InvariantContext,
  robotState: RobotState,
): Step<Args> {
  const { tipTracking, tiprackSelected, tipsSelected, nozzles, primaryNozzle } = args;
  const { channels } = invariantContext.pipetteEntities[args.pipette]!.spec;
  return {
    args,
    invariantContext,
    robotState,
    tiprackUri: findTiprackOfStep(args, invariantContext, robotState)?.labwareDefURI ?? args.tipRack,
    chosenTips:
      tipTracking === TIP_TRACKING_MANUAL && tiprackSelected !== null
        ? getSelectedTipWells({ wellSets: tipsSelected, nozzles, channels, primaryNozzle })
        : [],
  };
}
