/*
 * Creates, searches and deletes the labware offsets stored on a robot, and strips an offset of
 * what ties it to the run it came from. One offset or a list can be created in a single call.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type {
  LabwareOffsetSearch,
  StoredLabwareOffset,
  StoredLabwareOffsetCreateData,
} from '#contract/robot-api/runs.ts';
import { type ApiHost, DELETE, POST } from './host.ts';
import { request, type TimeLimit } from './request.ts';

/*
 * The offsets that the newer robot keeps for all runs.
 */

export const createLabwareOffsets = (
  host: ApiHost,
  offsets: StoredLabwareOffsetCreateData | readonly StoredLabwareOffsetCreateData[],
  userNotes?: string,
) =>
  request<DataBody<StoredLabwareOffset | StoredLabwareOffset[]>>(POST, '/labwareOffsets', host, {
    body: { data: offsets },
    userNotes,
  });

export const deleteLabwareOffset = (host: ApiHost, offsetId: string, userNotes?: string) =>
  request<DataBody<StoredLabwareOffset>>(DELETE, `/labwareOffsets/${offsetId}`, host, { userNotes });

/**
 * Differs from `deleteLabwareOffset` just by the missing id in the path, and removes them all.
 */
export const deleteAllLabwareOffsets = (host: ApiHost, userNotes?: string, limit?: TimeLimit) =>
  request<unknown>(DELETE, '/labwareOffsets', host, { userNotes, ...limit });

/**
 * A POST that changes nothing: the search criteria travel in the body.
 */
export const searchLabwareOffsets = (host: ApiHost, search: LabwareOffsetSearch) =>
  request<DataBody<StoredLabwareOffset[]>>(POST, '/labwareOffsets/searches', host, {
    body: { data: search },
  });

/** For offsets that come straight from another run: their ids and times are that run's own. */
export function withoutIdAndTime<Offset extends object>(offset: Offset): Offset {
  // Makes a shallow copy and leaves the given offset as it was: `{ id: 'a', createdAt: 't', vector
  // }` becomes `{ vector }`. Without these fields in the input, the copy holds all it had.
  const { id: _id, createdAt: _createdAt, ...data } = offset as Offset & { id?: string; createdAt?: string };
  // The type still claims the full `Offset`, so reading `id` from the result compiles but gives
  // undefined.
  return data as Offset;
}
