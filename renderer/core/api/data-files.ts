/*
 * Sends data files to a robot, downloads them, and lists or deletes what belongs to a run. The ids
 * in the paths differ: a download takes a file's id, the lists and the deletion of images take a
 * run's.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { DataFile, DataFileImage } from '#contract/robot-api/runs.ts';
import { type ApiHost, DELETE, GET, POST } from './host.ts';
import { request } from './request.ts';

/** A text is the path of a file that already lies on the robot's side. */
export function uploadCsvFile(host: ApiHost, file: File | string, userNotes?: string) {
  const body = new FormData();
  // The field's name tells the two cases apart: `filePath` carries text, `file` the contents with
  // their name.
  if (typeof file === 'string') body.append('filePath', file);
  else body.append('file', file, file.name);
  return request<DataBody<DataFile>>(POST, '/dataFiles', host, { body, userNotes });
}

/**
 * `Contents` is not checked against `responseType`, so the caller must choose the two to match.
 */
export const getDataFileDownload = <Contents = Blob>(host: ApiHost, fileId: string, responseType?: string) =>
  request<Contents>(GET, `/dataFiles/${fileId}/download`, host, { responseType });

export const getAllDataFiles = (host: ApiHost, runId: string) =>
  request<DataBody<DataFile[]>>(GET, `/dataFiles/${runId}/all`, host, { canWait: true });

export const getDataFileImages = (host: ApiHost, runId: string) =>
  request<DataBody<DataFileImage[]>>(GET, `/dataFiles/${runId}/images`, host);

export const deleteRunImages = (host: ApiHost, runId: string, userNotes?: string) =>
  request<unknown>(DELETE, `/dataFiles/${runId}/images`, host, { userNotes });
