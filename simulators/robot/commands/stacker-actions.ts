import { isLidDefinition } from '#definitions/labware/properties.ts';
import type { LabwareLocation, LoadedLabware } from '#definitions/protocol/types.ts';
import { getHopperCapacity, type HopperContent } from '#simulators/analysis/hopper.ts';
import type { CommandAction, CommandActions, CommandParams } from './command-actions.ts';
import { CommandError } from './command-error.ts';
import { findDefinition } from './load-actions.ts';
import type { Session } from './session.ts';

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
  'zevoStacker/setStoredLabware': (params, { session }) => {
    const { moduleId = '', primaryLabware, lidLabware, initialCount } = params;
    const primary = findDefinition(primaryLabware as CommandParams, session);
    const lid = lidLabware == null ? null : findDefinition(lidLabware as CommandParams, session);
    setUp(moduleId, { primary, lid }, initialCount, session);
  },
  'zevoStacker/setStoredLabwareItems': ({ moduleId = '', labware = [] }, { session }) => {
    const definitions = labware.flatMap(
      id =>
        session.definitions.get(session.labware.find(known => known.id === id)?.definitionUri ?? '') ?? [],
    );
    const primaries = definitions.filter(definition => !isLidDefinition(definition));
    if (primaries[0] === undefined) throw new CommandError('LabwareNotLoadedError', 'No labware is named.');
    const lid = definitions.find(isLidDefinition) ?? null;
    setUp(moduleId, { primary: primaries[0], lid }, primaries.length, session);
  },
  'zevoStacker/fill': (params, { session }) => count(params, session, () => params.count ?? Infinity),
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

function setUp(moduleId: string, content: HopperContent, count: unknown, { stackers }: Session): void {
  const maxCount = getHopperCapacity(content);
  stackers.set(moduleId, { count: Math.min(Number(count ?? maxCount), maxCount), maxCount });
}

function count(
  { moduleId = '' }: CommandParams,
  { stackers }: Session,
  change: (before: number) => number,
): object {
  const stacker = stackers.get(moduleId);
  if (stacker === undefined) {
    throw new CommandError('StackerNotConfiguredError', 'Nobody has said which labware the stacker holds.');
  }
  stacker.count = Math.max(0, Math.min(stacker.maxCount ?? 0, change(stacker.count ?? 0)));
  return { count: stacker.count };
}
