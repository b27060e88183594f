import type { StackerState } from '#contract/robot-api/runs.ts';
import type { LabwareLocation, LoadedLabware } from '#definitions/protocol/types.ts';
import type { CommandAction, CommandActions, CommandParams } from './command-actions.ts';
import type { Session } from './session.ts';

const HOPPER_SIZE = 6;

/** Protocols name the labware that comes out. */
const retrieve: CommandAction = (params, { session }) => {
  const { moduleId = '', labwareId } = params;
  const stored = listInHopper(session, moduleId);
  const labware = stored.find(({ id }) => id === labwareId) ?? stored[0];
  if (labware != null) labware.location = { moduleId };
  return count(params, session, before => before - 1);
};

/**
 * What these commands do to the stack in the hopper. Protocols bring the results of their own commands, so that
 * this only counts.
 */
export const STACKER_ACTIONS: CommandActions = {
  'zevoStacker/setStoredLabware': ({ moduleId = '', initialCount }, { session }) => {
    session.stackers.set(moduleId, { count: Number(initialCount ?? HOPPER_SIZE), maxCount: HOPPER_SIZE });
  },
  'zevoStacker/setStoredLabwareItems': ({ moduleId = '', labware = [] }, { session }) => {
    session.stackers.set(moduleId, { count: labware.length, maxCount: HOPPER_SIZE });
  },
  'zevoStacker/fill': (params, { session }) => count(params, session, () => params.count ?? HOPPER_SIZE),
  'zevoStacker/fillItems': (params, { session }) =>
    count(params, session, before => before + (params.labware?.length ?? 0)),
  'zevoStacker/empty': (params, { session }) => {
    const { moduleId, count: left = 0 } = params;
    for (const labware of listInHopper(session, moduleId).slice(left)) labware.location = 'offDeck';
    return count(params, session, () => left);
  },
  'zevoStacker/retrieve': retrieve,
  'unsafe/zevoStacker/manualRetrieve': retrieve,
  'zevoStacker/store': (params, { session }) => {
    const { moduleId = '' } = params;
    const labware = findOnShuttle(session, moduleId);
    if (labware != null) labware.location = { moduleId, kind: 'inStackerHopper' };
    return count(params, session, before => before + 1);
  },
};

/** What the stacker is about to move: what stands on its shuttle, or else what comes out of the hopper next. */
export function findStackerLabware(session: Session, moduleId?: string): LoadedLabware | undefined {
  return findOnShuttle(session, moduleId) ?? listInHopper(session, moduleId)[0];
}

const findOnShuttle = ({ labware }: Session, moduleId?: string) =>
  labware.find(({ location }) => isOnModule(location, moduleId) && location.kind == null);

const listInHopper = ({ labware }: Session, moduleId?: string) =>
  labware.filter(({ location }) => isOnModule(location, moduleId) && location.kind != null);

function isOnModule(
  location: LabwareLocation,
  moduleId?: string,
): location is Extract<LabwareLocation, { moduleId: string }> {
  return typeof location === 'object' && 'moduleId' in location && location.moduleId === moduleId;
}

function count(
  { moduleId = '' }: CommandParams,
  { stackers }: Session,
  change: (before: number) => number,
): object {
  const stacker: StackerState = stackers.get(moduleId) ?? { count: 0, maxCount: HOPPER_SIZE };
  stacker.count = Math.max(0, Math.min(HOPPER_SIZE, change(stacker.count ?? 0)));
  stackers.set(moduleId, stacker);
  return { count: stacker.count };
}
