/*
 * Turns the position settings of a step into well locations for moves, and compares their heights.
 * The setting names are put together from side and position, so that 'aspirate', 'Submerge' and
 * 'ZOffset' read aspirateSubmergeZOffset, and the empty position reads aspirateZOffset. Heights
 * are compared from the well bottom, because two positions may be given from different references.
 * A height that is null leads to no position error, but never counts as clear of the well.
 */
import {
  getHeightAboveWellBottom,
  WELL_ORIGIN_BY_POSITION_REFERENCE,
} from '#definitions/labware/well-origins.ts';
import type { MoveToWellArgs } from '../atomic/movement.ts';
import {
  type CommandCreatorError,
  retractBelowAspirate,
  retractBelowDispense,
  submergeBelowAspirate,
  submergeBelowDispense,
} from '../core/errors.ts';
import { type CompoundStepArgs, DEFAULT_SUBMERGE_RETRACT_OFFSET_MM } from './step-args.ts';

type WellLocation = NonNullable<MoveToWellArgs['wellLocation']>;

export type Side = 'aspirate' | 'dispense';

/** Where liquid is moved, where the way there begins, and where the way back ends. */
type Position = '' | 'Submerge' | 'Retract';

export const WELL_TOP: WellLocation = { origin: 'top' };

/** High enough to draw in air and nothing else. */
export const AIR_GAP_WELL_LOCATION: WellLocation = {
  origin: 'top',
  offset: { x: 0, y: 0, z: DEFAULT_SUBMERGE_RETRACT_OFFSET_MM },
};

export function getWellLocation(args: CompoundStepArgs, side: Side, position: Position): WellLocation {
  return {
    origin: WELL_ORIGIN_BY_POSITION_REFERENCE[args[`${side}${position}PositionReference`]],
    offset: {
      x: args[`${side}${position}XOffset`],
      y: args[`${side}${position}YOffset`],
      z: args[`${side}${position}ZOffset`],
    },
  };
}

/** Whether the tip, when it has left a well of this depth, is high enough for an air gap. */
export function retractClearsWell(args: CompoundStepArgs, side: Side, depth: number | undefined): boolean {
  const height = getHeight(args, side, 'Retract', depth);
  // A height of 12 in a well 10 deep leaves 2 and passes, while 11 does not. If the depth is
  // undefined, the difference is NaN and the comparison false, so an unknown well counts as not
  // cleared.
  return height !== null && height - depth! >= DEFAULT_SUBMERGE_RETRACT_OFFSET_MM;
}

export function findPositionErrors(
  args: CompoundStepArgs,
  side: Side,
  depth: number | undefined,
): CommandCreatorError[] {
  const height = getHeight(args, side, '', depth);
  // Equal heights are allowed. With the tip at 5, a start at 2 is an error and a start at 5 is
  // not.
  const isBelow = (position: Position) => {
    const other = getHeight(args, side, position, depth);
    return height !== null && other !== null && height > other;
  };
  const [submergeBelow, retractBelow] =
    side === 'aspirate'
      ? [submergeBelowAspirate, retractBelowAspirate]
      : [submergeBelowDispense, retractBelowDispense];
  return [...(isBelow('Submerge') ? [submergeBelow()] : []), ...(isBelow('Retract') ? [retractBelow()] : [])];
}

function getHeight(
  args: CompoundStepArgs,
  side: Side,
  position: Position,
  depth: number | undefined,
): number | null {
  return getHeightAboveWellBottom(
    args[`${side}${position}ZOffset`],
    args[`${side}${position}PositionReference`],
    depth,
  );
}
