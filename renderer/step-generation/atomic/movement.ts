/*
 * Creates the commands that move a pipette to a well, to a trash bin or waste chute, and along a
 * well's rim to touch the tip. The two well commands first resolve references to runtime
 * parameters, then check the robot state and return errors instead of a command if a check fails.
 * The command carries resolved values, while the Python text is written from the raw arguments, so
 * a parameter can stay a parameter there. The moves to addressable areas do neither step and rely
 * on the ids they are given.
 */
import { QM2_ROBOT_TYPE, QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { Point } from '#definitions/geometry/point.ts';
import type { WellOrigin } from '#definitions/labware/well-origins.ts';
import { NOZZLE_LAYOUT_ALL } from '#definitions/pipettes/nozzle-layouts.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import { type CommandCreator, isFailure } from '../core/creators.ts';
import {
  absorbanceReaderLidClosed,
  type CommandCreatorError,
  heaterShakerEastWestLatchOpen,
  heaterShakerEastWestMultiChannel,
  heaterShakerIsShaking,
  heaterShakerLatchOpen,
  heaterShakerNorthSouthEastWestShaking,
  heaterShakerNorthSouthOfNonTiprackWithMultiChannel,
  labwareDoesNotExist,
  labwareOffDeck,
  modulePipetteCollisionDanger,
  noTipOnPipette,
  pipetteDoesNotExist,
  pipettingIntoColumn4,
  possiblePipetteCollision,
  thermocyclerLidClosed,
} from '../core/errors.ts';
import { pythonWellLocation } from '../python/well-location.ts';
import { getTrashBinAreaName } from '../robot-state/areas.ts';
import { getLabwareSlot } from '../robot-state/stacks.ts';
import type { InvariantContext, RobotState } from '../robot-state/types.ts';
import {
  hasModulePipetteCollisionDanger,
  isInColumn4,
  isMultiChannelNextToHeaterShaker,
  isNextToOpenHeaterShakerLatch,
  isNextToShakingHeaterShaker,
  isNonTiprackNorthSouthOfHeaterShaker,
  isOnOpenHeaterShakerLatch,
  isOnShakingHeaterShaker,
  isUnderClosedAbsorbanceReaderLid,
  isUnderClosedThermocyclerLid,
} from '../safety/module-rules.ts';
import { getPipetteMovementSafety } from '../safety/movement.ts';
import { getDefaultPrimaryNozzle } from '../safety/tip-pickup.ts';
import { oneCommand } from './command.ts';
import { hasTip } from './pipetting.ts';
import { pythonParameterOrString, type Reference, resolveArgs } from './resolve-args.ts';

/**
 * A `Reference` field may stand for a runtime parameter instead of a plain value, so it has to go
 * through `resolveArgs` before it is used as a number or boolean.
 */
export interface MoveToWellArgs {
  pipetteId: string;
  labwareId: string;
  wellName: string;
  wellLocation?: {
    origin?: WellOrigin;
    offset?: { x?: Reference<number>; y?: Reference<number>; z?: Reference<number> };
  };
  /** In millimetres above the deck, while the pipette moves sideways. */
  minimumZHeight?: Reference<number>;
  forceDirect?: Reference<boolean>;
  speed?: Reference<number>;
}

export const moveToWell: CommandCreator<MoveToWellArgs> = (args, invariantContext, robotState) => {
  const { wellLocation, ...rest } = args;
  const { runtimeParameters, pipetteEntities, labwareEntities } = invariantContext;
  // The nested origin and offset are spread out beside the other arguments, since the table of
  // kinds is flat. They are put back into `wellLocation` when the command is made.
  const resolved = resolveArgs(
    { ...rest, origin: wellLocation?.origin, ...wellLocation?.offset },
    {
      pipetteId: 'text',
      labwareId: 'text',
      wellName: 'text',
      origin: 'text',
      x: 'number',
      y: 'number',
      z: 'number',
      minimumZHeight: 'number',
      forceDirect: 'boolean',
      speed: 'number',
    },
    runtimeParameters,
  );
  if (isFailure(resolved)) return resolved;
  const { origin, x, y, z, ...params } = resolved;
  // Only the axes that were given remain: an offset with just z 2 becomes { z: 2 }, without x or y
  // keys that hold undefined.
  const offset = Object.fromEntries(
    Object.entries({ x, y, z }).filter(([, distance]) => distance !== undefined),
  );
  // The checks get the resolved numbers, as a parameter's name would be of no use for working out
  // a collision.
  const errors = findMoveErrors({ ...params, offset }, invariantContext, robotState);
  if (errors.length > 0) return { errors };

  const well = pythonParameterOrString(args.wellName, params.wellName, runtimeParameters);
  const place = pythonWellLocation({ origin: origin as WellOrigin, offset: wellLocation?.offset });
  const pythonArgs = [`${labwareEntities[params.labwareId]!.pythonName}[${well}]${place}`];
  // False is left out of the Python text. True has to be spelled the Python way, and anything else
  // is written as it stands.
  if (args.forceDirect) {
    pythonArgs.push(`force_direct=${args.forceDirect === true ? 'True' : args.forceDirect}`);
  }
  if (args.minimumZHeight) pythonArgs.push(`minimum_z_height=${args.minimumZHeight}`);
  if (args.speed) pythonArgs.push(`speed=${args.speed}`);
  // `wellLocation` stays undefined if the caller gave none, and `oneCommand` then drops it. Origin
  // and offset likewise appear only when given, so the command doesn't state values that nobody
  // chose.
  return oneCommand(
    'moveToWell',
    {
      ...params,
      wellLocation: wellLocation && {
        ...(origin && { origin }),
        ...(wellLocation.offset && { offset }),
      },
    },
    `${pipetteEntities[params.pipetteId]!.pythonName}.move_to(${pythonArgs.join(', ')})`,
  );
};

interface Move {
  pipetteId: string;
  labwareId: string;
  wellName: string;
  offset: Partial<Point>;
}

/**
 * Gathers every problem instead of stopping at the first, so one call can return several errors.
 * The later checks therefore have to cope with a pipette or labware that an earlier one has found
 * missing.
 */
function findMoveErrors(
  { pipetteId, labwareId, wellName, offset }: Move,
  invariantContext: InvariantContext,
  robotState: RobotState,
): CommandCreatorError[] {
  const { labware, modules, pipettes } = robotState;
  const spec = invariantContext.pipetteEntities[pipetteId]?.spec;
  const entity = invariantContext.labwareEntities[labwareId];
  const slot = getLabwareSlot(labwareId, labware);
  // A 96-channel pipette counts here whatever its display category. The flag picks the robot type
  // for the shaking check and skips the three heater-shaker checks meant for other pipettes.
  // Without a spec it is false.
  const isForZevo = spec?.displayCategory === 'ZEVO' || spec?.channels === 96;
  const errors: CommandCreatorError[] = [];
  // The error is made only when the check fails. Undefined counts as no problem, which lets a
  // check be skipped with `&&` when its entity is absent.
  const report = (isWrong: boolean | undefined, makeError: () => CommandCreatorError) => {
    if (isWrong) errors.push(makeError());
  };

  report(!spec, () => pipetteDoesNotExist({ pipette: pipetteId }));
  report(!labware[labwareId], () => labwareDoesNotExist({ actionName: 'moveToWell', labware: labwareId }));
  report(slot === OFF_DECK, labwareOffDeck);
  report(isInColumn4(labwareId, labware), () => pipettingIntoColumn4({ typeOfStep: 'move to well' }));
  report(
    hasModulePipetteCollisionDanger({
      pipette: pipetteId,
      labware: labwareId,
      invariantContext,
      prevRobotState: robotState,
    }),
    modulePipetteCollisionDanger,
  );

  report(isUnderClosedThermocyclerLid(modules, labware, labwareId), thermocyclerLidClosed);
  report(isOnOpenHeaterShakerLatch(modules, labware, labwareId), heaterShakerLatchOpen);
  report(isUnderClosedAbsorbanceReaderLid(modules, labware, labwareId), absorbanceReaderLidClosed);
  report(isOnShakingHeaterShaker(modules, labware, labwareId), heaterShakerIsShaking);
  report(
    isNextToShakingHeaterShaker(modules, slot, isForZevo ? QM3_ROBOT_TYPE : QM2_ROBOT_TYPE),
    heaterShakerNorthSouthEastWestShaking,
  );
  // These need to know the pipette, so an unknown one is reported above as missing and not judged
  // here as well.
  if (spec && !isForZevo) {
    report(isNextToOpenHeaterShakerLatch(modules, slot), heaterShakerEastWestLatchOpen);
    report(isMultiChannelNextToHeaterShaker(modules, slot, spec), heaterShakerEastWestMultiChannel);
    report(
      entity && isNonTiprackNorthSouthOfHeaterShaker(modules, slot, spec, entity),
      heaterShakerNorthSouthOfNonTiprackWithMultiChannel,
    );
  }

  // Pipettes with one channel skip this check. For the rest the result depends on which nozzles
  // are in use: without a layout in the robot state all of them count, and the primary nozzle is
  // then derived from layout and channel count.
  if (spec && spec.channels > 1) {
    const nozzles = pipettes[pipetteId]?.nozzles ?? NOZZLE_LAYOUT_ALL;
    const { reason } = getPipetteMovementSafety({
      robotState,
      invariantContext,
      pipetteId,
      labwareId,
      wellLocationOffset: offset,
      wellTargetName: wellName,
      nozzleConfiguration: nozzles,
      primaryNozzle:
        pipettes[pipetteId]?.primaryNozzle ?? getDefaultPrimaryNozzle({ nozzles, channels: spec.channels }),
    });
    if (reason) errors.push(possiblePipetteCollision(reason));
  }
  return errors;
}

/** To a trash bin or a waste chute. */
export const moveToAddressableArea: CommandCreator<{
  pipetteId: string;
  fixtureId: string;
  offset: Point;
}> = ({ pipetteId, fixtureId, offset }, { pipetteEntities, trashBinEntities, wasteChuteEntities }) => {
  // The pipette must be known, and `fixtureId` must name a trash bin or a waste chute; otherwise
  // reading the names throws.
  const { pythonName, spec } = pipetteEntities[pipetteId]!;
  const trashBin = trashBinEntities[fixtureId];
  const fixture = trashBin ?? wasteChuteEntities[fixtureId]!;
  // A trash bin's area follows from its location, a waste chute's from the pipette: 8 channels
  // give "8ChannelWasteChute".
  const addressableAreaName = trashBin
    ? getTrashBinAreaName(trashBin.location)
    : `${spec.channels}ChannelWasteChute`;
  return oneCommand(
    'moveToAddressableArea',
    { pipetteId, addressableAreaName, offset },
    `${pythonName}.move_to(${fixture.pythonName})`,
  );
};

/**
 * Gives no Python text, so the result has no `python` key at all. The offset is fixed at zero.
 */
export const moveToAddressableAreaForDropTip: CommandCreator<{
  pipetteId: string;
  addressableAreaName: string;
}> = ({ pipetteId, addressableAreaName }) =>
  oneCommand('moveToAddressableAreaForDropTip', {
    pipetteId,
    addressableAreaName,
    offset: { x: 0, y: 0, z: 0 },
    alternateDropLocation: true,
  });

interface TouchTipArgs {
  pipetteId: string;
  labwareId: string;
  wellName: string;
  zOffsetFromTop: Reference<number>;
  speed?: Reference<number>;
  mmFromEdge?: Reference<number>;
}

export const touchTip: CommandCreator<TouchTipArgs> = (args, invariantContext, robotState) => {
  const { runtimeParameters, pipetteEntities, labwareEntities } = invariantContext;
  const resolved = resolveArgs(
    args,
    {
      pipetteId: 'text',
      labwareId: 'text',
      wellName: 'text',
      zOffsetFromTop: 'number',
      speed: 'number',
      mmFromEdge: 'number',
    },
    runtimeParameters,
  );
  if (isFailure(resolved)) return resolved;
  // The z offset is taken out of the params because the command wants it inside `wellLocation`. An
  // offset of -1 becomes { origin: 'top', offset: { z: -1 } }, and in Python `v_offset=-1`.
  const { zOffsetFromTop, ...params } = resolved;
  const { pipetteId: pipette, labwareId: labware, wellName: well } = params;
  const errors: CommandCreatorError[] = [];
  // Both errors can come together, since a pipette without a tip state also counts as having no
  // tip.
  if (!robotState.pipettes[pipette]) errors.push(pipetteDoesNotExist({ pipette }));
  if (!hasTip(pipette, robotState)) {
    errors.push(noTipOnPipette({ actionName: 'touchTip', pipette, labware, well }));
  }
  if (errors.length > 0) return { errors };

  const pythonWell = pythonParameterOrString(args.wellName, well, runtimeParameters);
  // Speed and edge distance are compared with undefined, so a zero is still written out.
  const pythonArgs = [
    `${labwareEntities[labware]!.pythonName}[${pythonWell}]`,
    `v_offset=${args.zOffsetFromTop}`,
    ...(args.speed === undefined ? [] : [`speed=${args.speed}`]),
    ...(args.mmFromEdge === undefined ? [] : [`mm_from_edge=${args.mmFromEdge}`]),
  ];
  return oneCommand(
    'touchTip',
    { ...params, wellLocation: { origin: 'top', offset: { z: zOffsetFromTop } } },
    `${pipetteEntities[pipette]!.pythonName}.touch_tip(${pythonArgs.join(', ')})`,
  );
};
