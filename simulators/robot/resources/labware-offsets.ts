/*
 * Answers requests about stored labware offsets: adding one or many, listing, searching, and
 * deleting one or all. The handlers share the store taken from the robot and work on it through
 * its list, add and keepOnly. A search applies each filter to the whole list on its own, and the
 * handler then merges the results.
 */
import { isDeepStrictEqual } from 'node:util';
import type {
  LabwareOffsetSearch,
  LabwareOffsetSearchFilter,
  StoredLabwareOffset,
  StoredLabwareOffsetCreateData,
} from '#contract/robot-api/runs.ts';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import { findFault } from '../http/kinds.ts';
import { created, found, refuse } from '../http/replies.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/** The newer robot's own store of offsets; the older robot keeps them in its runs. */
export function labwareOffsetRoutes({ identity, labwareOffsets }: Robot): Routes {
  if (identity.robotType === QM2_ROBOT_TYPE) return {};
  const { list, add, keepOnly } = labwareOffsets;
  return routes({
    'POST /labwareOffsets': request => {
      const given = data<StoredLabwareOffsetCreateData | StoredLabwareOffsetCreateData[]>(request);
      // A body may hold one offset or a list, and flat() turns both into a list. Each offset is
      // checked before add() runs, so one faulty offset keeps the whole batch out of the store.
      for (const offset of [given].flat()) {
        const fault = findFault(offset, {
          definitionUri: 'text',
          vector: 'record',
          locationSequence: 'anything',
        });
        if (fault != null) refuse(422, 'InvalidRequest', fault);
      }
      const stored = add([given].flat());
      // The answer has the shape of the request: a list for a list, even a list of one, and a bare
      // offset for a bare offset.
      return created({ data: Array.isArray(given) ? stored : stored[0] });
    },
    'GET /labwareOffsets': () => ({ data: list(), meta: { cursor: 0, totalLength: list().length } }),
    'POST /labwareOffsets/searches': request => {
      const { filters } = data<LabwareOffsetSearch>(request, { filters: 'list' });
      // An offset counts when at least one filter finds it, so an empty list of filters finds
      // nothing. Filtering the list by the Set keeps the store's order and gives an offset found
      // by two filters just once. The Set compares objects by identity, so list() has to hand out
      // the same objects on both calls.
      const hits = new Set(filters.flatMap(filter => search(list(), filter)));
      return { data: list().filter(offset => hits.has(offset)) };
    },
    'DELETE /labwareOffsets/:id': ({ params: { id } }) => {
      const offset = found(
        list().find(candidate => candidate.id === id),
        `offset ${id}`,
      );
      keepOnly(other => other !== offset);
      return { data: offset };
    },
    'DELETE /labwareOffsets': () => keepOnly(() => false),
  });
}

function search(
  offsets: readonly StoredLabwareOffset[],
  { mostRecentOnly, ...wanted }: LabwareOffsetSearchFilter,
): StoredLabwareOffset[] {
  // All fields of a filter must match, and a null or missing one matches everything. Values are
  // compared by content, because a location sequence parsed from a request is never the same
  // object as the stored one.
  const hits = offsets.filter(offset =>
    Object.entries(wanted).every(
      ([name, value]) => value == null || isDeepStrictEqual(offset[name as keyof StoredLabwareOffset], value),
    ),
  );
  if (!mostRecentOnly) return hits;
  // A Map keeps the place of a key's first hit but the value of its last: hits A1, B1, A2 with the
  // keys A, B, A leave A2, B1.
  const toKey = ({ definitionUri, locationSequence }: StoredLabwareOffset) =>
    JSON.stringify([definitionUri, locationSequence]);
  // Of each key the last one stays.
  return [...new Map(hits.map(hit => [toKey(hit), hit])).values()];
}
