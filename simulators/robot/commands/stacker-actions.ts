import type { StackerState } from '#contract/robot-api/runs.ts';
import type { LabwareLocation } from '#definitions/protocol/types.ts';
import type { CommandActions, CommandParams } from './command-actions.ts';
import type { Session } from './session.ts';

const HOPPER_SIZE = 6;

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
  'zevoStacker/empty': (params, { session }) => count(params, session, () => params.count ?? 0),
  'zevoStacker/retrieve': (params, { session }) => count(params, session, before => before - 1),
  'zevoStacker/store': (params, { session }) => count(params, session, before => before + 1),
  'unsafe/zevoStacker/manualRetrieve': (params, { session }) => {
    const { moduleId = '' } = params;
    const isInHopper = (location: LabwareLocation) =>
      typeof location === 'object' &&
      'moduleId' in location &&
      location.moduleId === moduleId &&
      location.kind;
    const labware = session.labware.find(({ location }) => isInHopper(location));
    if (labware != null) labware.location = { moduleId };
    return count(params, session, before => before - 1);
  },
};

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
