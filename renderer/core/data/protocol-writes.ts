/*
 * Sends changes of protocols, analyses, data files and labware offsets to a robot and brings the
 * window's cache in line. Each write says how to send and, in `update`, which keys to refresh; a
 * refresh covers everything below its key. Where the robot answers with the new item, that answer
 * is also written into the cache under the item's own key.
 */
import type { StoredLabwareOffsetCreateData } from '#contract/robot-api/runs.ts';
import { deleteRunImages, uploadCsvFile } from '../api/data-files.ts';
import type { HostOverride } from '../api/host.ts';
import { createLabwareOffsets, deleteLabwareOffset } from '../api/labware-offsets.ts';
import {
  type CreateAnalysisData,
  type CreateProtocolData,
  createProtocol,
  createProtocolAnalysis,
  deleteProtocol,
} from '../api/protocols.ts';
import type { WriteOptions } from './documented-mutation.ts';
import { documentedWrite, usePlainWrite } from './robot-write.ts';

export const useCreateProtocolMutation = documentedWrite({
  fire: 'createProtocol',
  documents: 'create_protocol',
  key: ['protocols'],
  // A caller that names no kind still sends one: 'standard'.
  send: (host, { protocolKind = 'standard', ...protocol }: CreateProtocolData, notes) =>
    createProtocol(host, { ...protocol, protocolKind }, notes),
  update: async (cache, protocol) => {
    // Refresh first, write second. The refresh marks all below `['protocols']` as out of date, and
    // would do so to the new entry if that were written before. It never rejects, so the write is
    // reached even when a read fails.
    await cache.refresh(['protocols']);
    cache.write(['protocols', protocol.data.id], protocol);
  },
});

export const useDeleteProtocolMutation = documentedWrite({
  await: 'deleteProtocol',
  documents: 'delete_protocol',
  send: deleteProtocol,
  // Reaches the list, the ids and whatever was read of the deleted protocol.
  update: cache => cache.refresh(['protocols']),
});

export interface CreateAnalysisVariables extends CreateAnalysisData {
  /** The protocol's id on the robot. */
  protocolKey: string;
}

/**
 * `protocolId` only goes into the write's key and may be null. Which protocol is analysed depends
 * on the `protocolKey` given with each call.
 */
export function useCreateProtocolAnalysisMutation(
  protocolId: string | null,
  hostOverride?: HostOverride,
  options?: WriteOptions<CreateAnalysisVariables, unknown>,
) {
  return usePlainWrite(
    {
      fire: 'createProtocolAnalysis',
      key: ['protocols', protocolId, 'analyses'],
      // `protocolKey` is taken out here, so that it goes along as an argument of its own and not
      // as part of the analysis data.
      send: (host, { protocolKey, ...analysis }: CreateAnalysisVariables) =>
        createProtocolAnalysis(host, protocolKey, analysis),
      update: cache => cache.refresh(['protocols']),
    },
    options,
    hostOverride,
  );
}

export const useUploadCsvFileMutation = documentedWrite({
  await: 'uploadCsvFile',
  documents: 'upload_csv',
  key: ['dataFiles'],
  send: uploadCsvFile,
  update: async (cache, file) => {
    // As with protocols, the new file is written after the refresh, so that it is not marked as
    // out of date at once. The name has a failed refresh logged.
    await cache.refresh(['dataFiles'], 'data files');
    cache.write(['dataFiles', file.data.id], file);
  },
});

export const useDeleteRunImagesMutation = documentedWrite({
  fire: 'deleteRunImages',
  documents: 'delete_run_images',
  send: deleteRunImages,
  // Covers both lists kept for this run, 'all' and 'images'.
  update: (cache, _body, runId) => cache.refresh(['dataFiles', runId], 'data files'),
});

// --- Labware offsets that the robot keeps for all runs ---

export const useCreateLabwareOffsetsMutation = documentedWrite({
  await: 'createLabwareOffsets',
  documents: 'create_offsets',
  key: ['labwareOffsets'],
  // Takes a single offset as well as a list of them.
  send: (host, offsets: StoredLabwareOffsetCreateData | readonly StoredLabwareOffsetCreateData[], notes) =>
    createLabwareOffsets(host, offsets, notes),
  read: body => body.data,
  update: cache => cache.refresh(['labwareOffsets'], 'labwareOffsets'),
});

export const useDeleteLabwareOffsetMutation = documentedWrite({
  await: 'deleteLabwareOffset',
  documents: 'delete_offsets',
  key: ['labwareOffsets'],
  send: deleteLabwareOffset,
  read: body => body.data,
  update: cache => cache.refresh(['labwareOffsets'], 'labwareOffsets'),
});
