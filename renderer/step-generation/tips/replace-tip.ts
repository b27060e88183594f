/*
 * Builds the commands that give a pipette new tips: drop the old ones, set the nozzle layout where
 * needed, pick up the new ones. The tip is settled first, by the user's choice or by the search
 * through the racks, and then the way to it is checked for obstacles. The first problem found is
 * returned as an error before any command is put together. Otherwise the steps are collected in
 * the order in which the robot must carry them out and handed to `reduceCommandCreators`.
 */
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import {
  NOZZLE_LAYOUT_ALL,
  NOZZLE_LAYOUT_COLUMN,
  type NozzleLayout,
} from '#definitions/pipettes/nozzle-layouts.ts';
import { configureNozzleLayout } from '../atomic/nozzle-layout.ts';
import { hasTip } from '../atomic/pipetting.ts';
import { dropTip, pickUpTip } from '../atomic/tips.ts';
import { TIP_TRACKING_AUTOMATIC, TIP_TRACKING_MANUAL } from '../compound/step-args.ts';
import {
  type CommandCreator,
  type CurriedCommandCreator,
  curryCommandCreator,
  curryWithoutPython,
  reduceCommandCreators,
} from '../core/creators.ts';
import {
  type CommandCreatorError,
  dropTipLocationDoesNotExist,
  heaterShakerEastWestLatchOpen,
  heaterShakerEastWestMultiChannel,
  heaterShakerNorthSouthEastWestShaking,
  insufficientTips,
  labwareDoesNotExist,
  missing96ChannelTiprackAdapter,
  modulePipetteCollisionDanger,
  nextTiprackHasLid,
  noTipSelected,
  pipetteDoesNotExist,
  remove96ChannelTiprackAdapter,
} from '../core/errors.ts';
import { getLabwareSlot } from '../robot-state/stacks.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import {
  hasModulePipetteCollisionDanger,
  isMultiChannelNextToHeaterShaker,
  isNextToOpenHeaterShakerLatch,
  isNextToShakingHeaterShaker,
} from '../safety/module-rules.ts';
import { dropTipInTrash, dropTipInWasteChute } from './drop-tip.ts';
import { getNextTiprack, type NextTip } from './next-tiprack.ts';

export interface ReplaceTipArgs {
  pipette: string;
  /** A trash bin or a waste chute. */
  dropTipLocation: string | undefined;
  nozzles?: NozzleLayout;
  primaryNozzle?: string;
  /** URI of the rack. */
  tipRack?: string;
  isFromMixCommand?: boolean;
  /** A tip that the user has chosen. */
  tipSelectionArgs?: { tipRackId: string; tipWell: string };
}

/** Drops the tip that the pipette holds, if any, and picks up the next. */
export const replaceTip: CommandCreator<ReplaceTipArgs> = (args, invariantContext, robotState) => {
  const { pipette, dropTipLocation = '', nozzles, primaryNozzle, tipSelectionArgs } = args;
  const nextTip = findNextTip(args, invariantContext, robotState);
  // Errors have a `type` and a `NextTip` has none; that is how the two are told apart. A field of
  // this name in `NextTip` would turn each found tip into an error.
  if ('type' in nextTip) return { errors: [nextTip] };
  const error = findObstacle(args, nextTip, invariantContext, robotState);
  if (error) return { errors: [error] };

  const { tiprackId: labwareId, well: wellName } = nextTip;
  // This choice covers dropping and picking up. The nozzle layout below is curried with
  // `curryCommandCreator` in either case.
  const curry = args.isFromMixCommand ? curryCommandCreator : curryWithoutPython;
  const creators: CurriedCommandCreator[] = [];

  const trashBin = invariantContext.trashBinEntities[dropTipLocation];
  if (invariantContext.wasteChuteEntities[dropTipLocation]) {
    creators.push(curry(dropTipInWasteChute, { pipetteId: pipette, wasteChuteId: dropTipLocation }));
  } else if (trashBin) {
    creators.push(curry(dropTipInTrash, { pipetteId: pipette, trashLocation: trashBin.location }));
  } else {
    // Reached only while the pipette holds no tip: with a tip on it, `findObstacle` has already
    // refused a location that is neither bin nor chute.
    creators.push(curry(dropTip, { pipette, dropTipLocation }));
  }

  const { channels } = invariantContext.pipetteEntities[pipette]!.spec;
  const current = robotState.pipettes[pipette];
  // A pipette that has no rack on record doesn't count as changing racks.
  const isOtherRack = current?.tiprackId !== undefined && current.tiprackId !== labwareId;
  // An unchanged layout is set again when the rack changes. A pipette that goes on with the same
  // layout and the same rack skips this step, and one with a single channel never has it.
  if (channels > 1 && nozzles && (nozzles !== current?.nozzles || isOtherRack)) {
    creators.push(
      curryCommandCreator(configureNozzleLayout, {
        pipetteId: pipette,
        configurationParams: { primaryNozzle, style: nozzles },
      }),
    );
  }

  // Comes last, since the pipette must be free of old tips and have its nozzles set before it
  // takes new ones.
  creators.push(
    curry(pickUpTip, {
      pipetteId: pipette,
      labwareId,
      wellName,
      nozzles,
      primaryNozzle,
      tipTrackingOption: tipSelectionArgs ? TIP_TRACKING_MANUAL : TIP_TRACKING_AUTOMATIC,
    }),
  );
  return reduceCommandCreators(creators, invariantContext, robotState);
};

function findNextTip(
  { pipette, tipRack, nozzles, primaryNozzle, tipSelectionArgs }: ReplaceTipArgs,
  invariantContext: InvariantContext,
  robotState: RobotState,
): NextTip | CommandCreatorError {
  // The user's choice is taken as it stands, without the search's filters or its check for fresh
  // tips. Whether the pipette and the rack exist is checked afterwards in `findObstacle`.
  if (tipSelectionArgs) return { tiprackId: tipSelectionArgs.tipRackId, well: tipSelectionArgs.tipWell };
  if (!tipRack) return noTipSelected();
  const spec = invariantContext.pipetteEntities[pipette]?.spec;
  if (!spec) return pipetteDoesNotExist({ pipette });
  const { nextTiprack, tipracks } = getNextTiprack(
    pipette,
    tipRack,
    invariantContext,
    robotState,
    primaryNozzle,
    nozzles,
  );
  if (nextTiprack) return nextTiprack;
  // The adapter is named before the lid as the reason. With the full layout and two racks that
  // lack an adapter, the count is 2 and the user is told of the missing adapter, even if a further
  // rack has a lid. Layouts other than full and column go on to the last line.
  if (spec.channels === 96 && tipracks.excludedBy96Channel > 0) {
    if (nozzles === NOZZLE_LAYOUT_ALL) return missing96ChannelTiprackAdapter();
    if (nozzles === NOZZLE_LAYOUT_COLUMN) return remove96ChannelTiprackAdapter();
  }
  return tipracks.excludedByLid > 0 ? nextTiprackHasLid() : insufficientTips();
}

/**
 * Looks first for things that don't exist, then for dangers around the rack's slot. The first hit
 * is returned; null means that nothing is in the way.
 */
function findObstacle(
  { pipette, dropTipLocation }: ReplaceTipArgs,
  { tiprackId }: NextTip,
  invariantContext: InvariantContext,
  robotState: RobotState,
): CommandCreatorError | null {
  const { pipetteEntities, labwareEntities, trashBinEntities, wasteChuteEntities } = invariantContext;
  const spec = pipetteEntities[pipette]?.spec;
  if (!spec) return pipetteDoesNotExist({ pipette });
  if (!labwareEntities[tiprackId]) {
    return labwareDoesNotExist({ actionName: 'replaceTip', labware: tiprackId });
  }
  const isDisposal =
    dropTipLocation && (trashBinEntities[dropTipLocation] ?? wasteChuteEntities[dropTipLocation]);
  // A location is required even when the pipette is empty, but it has to be a real bin or chute
  // only when there is a tip to drop.
  if (!dropTipLocation || (hasTip(pipette, robotState) && !isDisposal)) return dropTipLocationDoesNotExist();

  const { labware, modules } = robotState;
  const slot = getLabwareSlot(tiprackId, labware);
  // 96 channels count as Zevo whatever the display category says. This decides which robot's rule
  // for shaking neighbours applies and whether the two checks at the end run.
  const isForZevo = spec.displayCategory === 'ZEVO' || spec.channels === 96;
  if (
    hasModulePipetteCollisionDanger({
      pipette,
      labware: tiprackId,
      invariantContext,
      prevRobotState: robotState,
    })
  ) {
    return modulePipetteCollisionDanger();
  }
  if (isNextToShakingHeaterShaker(modules, slot, isForZevo ? QM3_ROBOT_TYPE : QM2_ROBOT_TYPE)) {
    return heaterShakerNorthSouthEastWestShaking();
  }
  // An open latch or a multi-channel pipette beside a heater-shaker is a matter for the other
  // pipettes only.
  if (isForZevo) return null;
  if (isNextToOpenHeaterShakerLatch(modules, slot)) return heaterShakerEastWestLatchOpen();
  return isMultiChannelNextToHeaterShaker(modules, slot, spec) ? heaterShakerEastWestMultiChannel() : null;
}
