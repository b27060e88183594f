/*
 * Builds the commands that discard a pipette's tips, into a trash bin or a waste chute. Both
 * creators move to the target first and then drop in place, as the drop itself names no target.
 */
import { moveToAddressableArea, moveToAddressableAreaForDropTip } from '../atomic/movement.ts';
import { hasTip } from '../atomic/pipetting.ts';
import { dropTipInPlace } from '../atomic/tips.ts';
import {
  type CommandCreator,
  curryWithoutPython,
  NOTHING_TO_DO,
  onlyPython,
  reduceCommandCreators,
} from '../core/creators.ts';
import { getTrashBinAreaName } from '../robot-state/areas.ts';

const NO_OFFSET = { x: 0, y: 0, z: 0 };

export const dropTipInTrash: CommandCreator<{ pipetteId: string; trashLocation: string }> = (
  { pipetteId, trashLocation },
  invariantContext,
  robotState,
) => {
  // A pipette without a tip yields no commands, so callers need not check for one.
  if (!hasTip(pipetteId, robotState)) return NOTHING_TO_DO;
  const addressableAreaName = getTrashBinAreaName(trashLocation);
  const { pythonName } = invariantContext.pipetteEntities[pipetteId]!;
  // The Python text is a single `drop_tip` call that stands for both steps, which is why the move
  // and the drop are curried without Python of their own.
  return reduceCommandCreators(
    [
      curryWithoutPython(moveToAddressableAreaForDropTip, { pipetteId, addressableAreaName }),
      curryWithoutPython(dropTipInPlace, { pipetteId }),
      onlyPython(`${pythonName}.drop_tip()`),
    ],
    invariantContext,
    robotState,
  );
};

export const dropTipInWasteChute: CommandCreator<{ pipetteId: string; wasteChuteId: string }> = (
  { pipetteId, wasteChuteId },
  invariantContext,
  robotState,
) => {
  if (!hasTip(pipetteId, robotState)) return NOTHING_TO_DO;
  const { pythonName } = invariantContext.pipetteEntities[pipetteId]!;
  const wasteChute = invariantContext.wasteChuteEntities[wasteChuteId]!;
  // Here the Python call names the chute, so its entity has to exist in the context.
  return reduceCommandCreators(
    [
      curryWithoutPython(moveToAddressableArea, { pipetteId, fixtureId: wasteChuteId, offset: NO_OFFSET }),
      curryWithoutPython(dropTipInPlace, { pipetteId }),
      onlyPython(`${pythonName}.drop_tip(${wasteChute.pythonName})`),
    ],
    invariantContext,
    robotState,
  );
};
