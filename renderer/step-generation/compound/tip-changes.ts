import { dropTip } from '../atomic/tips.ts';
import { curryCommandCreator, curryWithoutPython } from '../core/creators.ts';
import { replaceTip } from '../tips/replace-tip.ts';
import { returnsTips } from './equipment.ts';
import type { Creators } from './sequences.ts';
import type { Step } from './step.ts';

/** Each call gives the next tip change: the chosen tips first, then whatever is left. */
export function makeTipChanges(step: Step): () => Creators {
  const { args, invariantContext, tiprackUri } = step;
  const { pipette, primaryNozzle, nozzles, tiprackSelected } = args;
  const returnOldTip = returnsTips(args, invariantContext) ? returnTip(step) : [];
  const chosenTips = step.chosenTips.values();
  return () => {
    const { value: tipWell } = chosenTips.next();
    return [
      ...returnOldTip,
      curryCommandCreator(replaceTip, {
        pipette,
        primaryNozzle,
        nozzles,
        tipRack: tiprackUri,
        dropTipLocation: args.dropTipLocation,
        ...(tipWell && tiprackSelected && { tipSelectionArgs: { tipRackId: tiprackSelected, tipWell } }),
      }),
    ];
  };
}

/** After a tip load: back into the rack, if that is where the step's tips go. */
export function finishTipLoad(step: Step, isLast: boolean): Creators {
  const { args, invariantContext } = step;
  const isDone = isLast || args.changeTip === 'always';
  return isDone && returnsTips(args, invariantContext) ? returnTip(step) : [];
}

/** To its own place. */
function returnTip({ args, tiprackUri }: Step): Creators {
  const { pipette } = args;
  return [curryWithoutPython(dropTip, { pipette, dropTipLocation: tiprackUri, isReturnTip: true })];
}
