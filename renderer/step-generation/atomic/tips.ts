/*
 * Builds the commands that pick up a tip and that drop it, either at a place or where the pipette
 * stands. Picking up and dropping at a place first put the values of run-time parameters in for
 * their names, then look at the robot state, and end in one command or in errors. Dropping without
 * a tip on the pipette does nothing. The robot state is only read here: it tells which tips are
 * left, where a held tip came from and what the pipette stands over.
 */
import { NOZZLE_LAYOUT_ALL, type NozzleLayout } from '#definitions/pipettes/nozzle-layouts.ts';
import { TIP_TRACKING_AUTOMATIC, type TipTracking } from '../compound/step-args.ts';
import { type CommandCreator, isFailure, NOTHING_TO_DO } from '../core/creators.ts';
import {
  type CommandCreatorError,
  dropTipLocationDoesNotExist,
  incompletePickup,
  pipettingIntoColumn4,
  possiblePipetteCollision,
  returnTipUnavailable,
  tooManyTips,
} from '../core/errors.ts';
import { pythonString } from '../python/values.ts';
import { isInColumn4 } from '../safety/module-rules.ts';
import { getPipetteMovementSafety } from '../safety/movement.ts';
import { getDefaultPrimaryNozzle, getTipPickupSafety } from '../safety/tip-pickup.ts';
import { oneCommand } from './command.ts';
import { hasTip } from './pipetting.ts';
import { pythonParameterOrString, resolveArgs } from './resolve-args.ts';

interface PickUpTipArgs {
  pipetteId: string;
  labwareId: string;
  wellName: string;
  /** As the pipette will be set up when it picks up. */
  nozzles?: NozzleLayout;
  primaryNozzle?: string;
  tipTrackingOption?: TipTracking;
}

export const pickUpTip: CommandCreator<PickUpTipArgs> = (args, invariantContext, robotState) => {
  const { runtimeParameters, pipetteEntities, labwareEntities } = invariantContext;
  const kinds = { pipetteId: 'text', labwareId: 'text', wellName: 'text' } as const;
  // Holds just the three names in kinds, so the object can serve as the command's parameters
  // further down without the nozzle and tracking options.
  const resolved = resolveArgs(args, kinds, runtimeParameters);
  if (isFailure(resolved)) return resolved;
  const { pipetteId, labwareId, wellName } = resolved;
  const { spec, pythonName } = pipetteEntities[pipetteId]!;
  const rack = labwareEntities[labwareId]!;
  const { nozzles = NOZZLE_LAYOUT_ALL, tipTrackingOption = TIP_TRACKING_AUTOMATIC } = args;
  const { channels } = spec;
  const primaryNozzle = args.primaryNozzle ?? getDefaultPrimaryNozzle({ nozzles, channels });

  // Errors are collected, not returned one by one, so a pickup with a collision and an incomplete
  // set of tips reports both.
  const errors: CommandCreatorError[] = [];
  const { reason } = getPipetteMovementSafety({
    robotState,
    invariantContext,
    pipetteId,
    labwareId,
    wellTargetName: wellName,
    primaryNozzle,
    nozzleConfiguration: nozzles,
  });
  if (reason) errors.push(possiblePipetteCollision(reason));
  const { isSafe, isComplete } = getTipPickupSafety({
    tipState: robotState.tipState.tipracks[labwareId] ?? {},
    primaryNozzle,
    channels,
    nozzleConfiguration: nozzles,
    wellName,
    tiprackDef: rack.def,
  });
  if (!isSafe) errors.push(tooManyTips());
  if (!isComplete) errors.push(incompletePickup());
  if (isInColumn4(labwareId, robotState.labware)) {
    errors.push(pipettingIntoColumn4({ typeOfStep: 'pick up tip' }));
  }
  if (errors.length > 0) return { errors };

  // With automatic tracking the Python names only the rack. Otherwise the well is added as an
  // index, and a well given by parameter name keeps that name in the Python while the command
  // holds its resolved value.
  const well =
    tipTrackingOption === TIP_TRACKING_AUTOMATIC
      ? ''
      : `[${pythonParameterOrString(args.wellName, wellName, runtimeParameters)}]`;
  return oneCommand('pickUpTip', resolved, `${pythonName}.pick_up_tip(location=${rack.pythonName}${well})`);
};

interface DropTipArgs {
  pipette: string;
  /** Labware, with a well. */
  dropTipLocation?: string;
  wellName?: string;
  /** To where the tip came from. */
  isReturnTip?: boolean;
}

export const dropTip: CommandCreator<DropTipArgs> = (args, invariantContext, robotState) => {
  const { runtimeParameters, pipetteEntities, labwareEntities } = invariantContext;
  const kinds = { pipette: 'text', dropTipLocation: 'text', wellName: 'text' } as const;
  const resolved = resolveArgs(args, kinds, runtimeParameters);
  if (isFailure(resolved)) return resolved;
  const { pipette: pipetteId, dropTipLocation: labwareId, wellName } = resolved;
  // Comes before the location checks, so a missing location is no error when there is no tip to
  // drop.
  if (!hasTip(pipetteId, robotState)) return NOTHING_TO_DO;

  // A plain drop needs both labware and well; one without the other is an error. For a returned
  // tip the location in the arguments is not used.
  if (!args.isReturnTip) {
    return labwareId && wellName
      ? oneCommand('dropTip', { pipetteId, labwareId, wellName })
      : { errors: [dropTipLocationDoesNotExist()] };
  }
  // The way back is read from the pipette's state, which must know both rack and well. If either
  // is missing, the tip can't be returned.
  const { tiprackId, tipWell } = robotState.pipettes[pipetteId] ?? {};
  const rack = tiprackId === undefined ? undefined : labwareEntities[tiprackId];
  if (!rack || !tipWell) return { errors: [returnTipUnavailable()] };
  return oneCommand(
    'dropTip',
    { pipetteId, labwareId: tiprackId, wellName: tipWell },
    `${pipetteEntities[pipetteId]!.pythonName}.drop_tip(location=${rack.pythonName}[${pythonString(tipWell)}])`,
  );
};

export const dropTipInPlace: CommandCreator<{ pipetteId: string }> = (
  { pipetteId },
  { pipetteEntities, trashBinEntities, wasteChuteEntities },
  robotState,
) => {
  if (!hasTip(pipetteId, robotState)) return NOTHING_TO_DO;
  const place = robotState.pipettes[pipetteId]?.entityId ?? '';
  const trashBin = trashBinEntities[place];
  // A trash bin takes precedence over a waste chute and also asks for the alternate drop location.
  // Over neither, the text stays empty and the call becomes `drop_tip()`.
  const where = trashBin
    ? `${trashBin.pythonName}, alternate_drop_location=True`
    : (wasteChuteEntities[place]?.pythonName ?? '');
  const { pythonName } = pipetteEntities[pipetteId]!;
  return oneCommand('dropTipInPlace', { pipetteId }, `${pythonName}.drop_tip(${where})`);
};
