import { dropTip } from '../atomic/tips.ts';
import { curryCommandCreator, curryWithoutPython } from '../core/creators.ts';
import { replaceTip } from '../tips/replace-tip.ts';
import { getFirstDisposal, returnsTips } from './equipment.ts';
import type { Creators } from './sequences.ts';
import type { Step } from './step.ts';

/** Each call gives the next tip change: the chosen tips first, then whatever is left. */
export function makeTipChanges(step: Step): () => Creators {
  const { args, invariantContext, tiprackUri } = step;
  const { pipette, primaryNozzle, nozzles, tiprackSelected } = args;
  const disposal = returnsTips(args, invariantContext) ? getFirstDisposal(invariantContext) : undefined;
  const chosenTips = step.chosenTips.values();
  return () => {
    const { value: tipWell } = chosenTips.next();
    return [
      curryCommandCreator(replaceTip, {
        pipette,
        primaryNozzle,
        nozzles,
        tipRack: tiprackUri,
        dropTipLocation: disposal ?? args.dropTipLocation,
        ...(tipWell && tiprackSelected && { tipSelectionArgs: { tipRackId: tiprackSelected, tipWell } }),
      }),
    ];
  };
}

/** After a tip load: back into the rack, if that is where the step's tips go. */
export function finishTipLoad({ args, invariantContext, tiprackUri }: Step, isLast: boolean): Creators {
  const isDone = isLast || args.changeTip === 'always';
  return isDone && returnsTips(args, invariantContext)
    ? [
        curryWithoutPython(dropTip, {
          pipette: args.pipette,
          dropTipLocation: tiprackUri,
          isReturnTip: true,
        }),
      ]
    : [];
}
