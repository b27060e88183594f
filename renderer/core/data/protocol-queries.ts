/*
 * Reads protocols, their analyses and the files of runs from a robot. Queries that are the same
 * for every caller are made by `robotQuery`; hooks that work out their polling or their contents
 * at each call pass a description to `useRobotQuery` with the host in use. Keys go from the
 * general to the particular, so refreshing `['protocols']` also reaches the ids, the single
 * protocols and their analyses.
 */
import type { UseQueryResult } from '@tanstack/react-query';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { ProtocolBody } from '#contract/robot-api/runs.ts';
import { dropUnknownModules } from '#definitions/modules/helpers.ts';
import { getAllDataFiles, getDataFileDownload, getDataFileImages } from '../api/data-files.ts';
import type { HostConfig } from '../api/host.ts';
import { useApiHost } from '../api/host-context.ts';
import {
  getProtocol,
  getProtocolAnalysisAsDocument,
  getProtocolDataFiles,
  getProtocolIds,
  getProtocols,
} from '../api/protocols.ts';
import { type Id, type RobotQueryOptions, robotQuery, useRobotQuery } from './robot-query.ts';

export const PROTOCOL_IDS_POLL_MS = 1000;
export const PROTOCOL_POLL_MS = 1000;

export const useProtocolsQuery = robotQuery({ key: () => ['protocols'], fetch: getProtocols });

const protocolIds = { key: () => ['protocols', 'ids'], fetch: getProtocolIds };

export function useProtocolIdsQuery(
  options?: RobotQueryOptions<DataBody<string[]>>,
  enabled = true,
): UseQueryResult<DataBody<string[]>, Error> {
  // The order matters: the caller's interval replaces the default, while the `enabled` parameter
  // comes last and wins over the one in `options`.
  const polling = { refetchInterval: PROTOCOL_IDS_POLL_MS, ...options, enabled };
  return useRobotQuery(protocolIds, [], polling, useApiHost());
}

const protocol = { key: (id: Id) => ['protocols', id], fetch: getProtocol, ids: 1 } as const;

/** Polls only when `poll` is true; false reads nothing. */
export function useProtocolQuery(
  protocolId: Id,
  options?: RobotQueryOptions<ProtocolBody>,
  poll?: boolean,
): UseQueryResult<ProtocolBody, Error> {
  // With `poll` true and no options this reads every 1000 ms. With `poll` left out it reads
  // without an interval, since `undefined === true` makes `refetchInterval` false.
  const { refetchInterval = PROTOCOL_POLL_MS, enabled = true } = options ?? {};
  return useRobotQuery(
    protocol,
    [protocolId],
    {
      ...options,
      refetchInterval: poll === true && refetchInterval,
      enabled: enabled && poll !== false,
    },
    useApiHost(),
  );
}

/**
 * Without structural sharing a read gives new objects even where nothing changed, so don't rely on
 * their identity. A completed analysis is 'static': refreshing `['protocols']` does not read it
 * again, whereas one that is still pending counts as stale at once.
 */
export const useProtocolAnalysisAsDocumentQuery = robotQuery({
  key: (protocolId: Id, analysisId: Id) => ['protocols', protocolId, 'analyses', analysisId],
  fetch: getProtocolAnalysisAsDocument,
  read: dropUnknownModules,
  ids: 2,
  structuralSharing: false,
  // Once finished it never changes, and it may hold a hundred thousand commands.
  defaults: { staleTime: ({ state }) => (state.data?.status === 'completed' ? 'static' : 0) },
});

export const useProtocolDataFilesQuery = robotQuery({
  key: (protocolId: Id) => ['protocols', protocolId, 'dataFiles'],
  fetch: getProtocolDataFiles,
  ids: 1,
});

// --- Files that runs used and made ---

export const useAllDataFilesQuery = robotQuery({
  key: (runId: Id) => ['dataFiles', runId, 'all'],
  fetch: getAllDataFiles,
  ids: 1,
  onRequest: true,
});

export const useDataFileImagesQuery = robotQuery({
  // The run's id stands before 'images', so that deleting a run's images can refresh
  // `['dataFiles', runId]` and leave other runs alone.
  key: (runId: Id) => ['dataFiles', runId, 'images'],
  fetch: getDataFileImages,
  ids: 1,
});

/** With the response type "blob" the contents are a `Blob`. */
export function useDataFileDownloadQuery<Contents = Blob>(
  fileId: Id,
  options?: RobotQueryOptions<Contents>,
  responseType?: string,
): UseQueryResult<Contents, Error> {
  // Described inside the hook because `fetch` needs the `responseType` of this call.
  const download = {
    key: (id: Id) => ['dataFiles', id, 'download'],
    fetch: (host: HostConfig, id: string) => getDataFileDownload<Contents>(host, id, responseType),
    ids: 1,
  } as const;
  return useRobotQuery(download, [fileId], options, useApiHost());
}
