/*
 * Uploads, lists and deletes protocols on a robot, and starts and fetches their analyses. An
 * upload is a multipart form, while a new analysis is asked for with a JSON record, so the same
 * run time parameters are packed in two ways. Answers that grow with a protocol or its runs are
 * marked as documents, which lets them be longer than other answers.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type {
  DataFile,
  ProtocolBody,
  ProtocolKind,
  ProtocolResource,
  RunTimeParameterFiles,
  RunTimeParameterValues,
} from '#contract/robot-api/runs.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { type ApiHost, DELETE, GET, POST } from './host.ts';
import { request } from './request.ts';

export interface CreateProtocolData {
  files: readonly File[];
  /** The sender's own key, by which it finds the protocol again. */
  protocolKey?: string;
  protocolKind?: ProtocolKind;
  runTimeParameterValues?: RunTimeParameterValues;
  runTimeParameterFiles?: RunTimeParameterFiles;
}

export interface CreateAnalysisData {
  runTimeParameterValues?: RunTimeParameterValues;
  runTimeParameterFiles?: RunTimeParameterFiles;
  forceReAnalyze?: boolean;
}

/** Each protocol comes with the values of all its analyses, and every run may have added one. */
export const getProtocols = (host: ApiHost) =>
  request<DataBody<ProtocolResource[]>>(GET, '/protocols', host, { isDocument: true });

/**
 * Brings no analyses along, so it needs no room for a document.
 */
export const getProtocolIds = (host: ApiHost) => request<DataBody<string[]>>(GET, '/protocols/ids', host);

export const getProtocol = (host: ApiHost, protocolId: string) =>
  request<ProtocolBody>(GET, `/protocols/${protocolId}`, host);

export function createProtocol(host: ApiHost, protocol: CreateProtocolData, userNotes?: string) {
  const { files, protocolKind, protocolKey, runTimeParameterValues, runTimeParameterFiles } = protocol;
  const body = new FormData();
  // All files share one field name, so the form has as many `files` parts as there are files, in
  // the order given.
  for (const file of files) body.append('files', file, file.name);
  if (protocolKind != null) body.append('protocolKind', protocolKind);
  if (protocolKey != null) body.append('key', protocolKey);
  if (runTimeParameterValues != null) {
    // A form field holds text only, so the record is sent as JSON. An empty record is still sent,
    // as `{}`; only null or undefined leaves the field out.
    body.append('runTimeParameterValues', JSON.stringify(runTimeParameterValues));
  }
  if (runTimeParameterFiles != null) {
    body.append('runTimeParameterFiles', JSON.stringify(runTimeParameterFiles));
  }
  return request<ProtocolBody>(POST, '/protocols', host, { body, userNotes });
}

export const deleteProtocol = (host: ApiHost, protocolId: string, userNotes?: string) =>
  request<unknown>(DELETE, `/protocols/${protocolId}`, host, { userNotes });

export const getProtocolDataFiles = (host: ApiHost, protocolId: string) =>
  request<DataBody<DataFile[]>>(GET, `/protocols/${protocolId}/dataFiles`, host);

/**
 * All three fields are sent even when the caller gives none: two empty records and
 * `forceReAnalyze: false`. Nothing has to be read from a missing field.
 */
export const createProtocolAnalysis = (
  host: ApiHost,
  protocolId: string,
  {
    runTimeParameterValues = {},
    runTimeParameterFiles = {},
    forceReAnalyze = false,
  }: CreateAnalysisData = {},
) =>
  request<unknown>(POST, `/protocols/${protocolId}/analyses`, host, {
    body: { data: { runTimeParameterValues, runTimeParameterFiles, forceReAnalyze } },
  });

/**
 * The analysis comes as the answer's whole body, without a `data` record around it. Without
 * `isDocument` a long one would fail as too long.
 */
export const getProtocolAnalysisAsDocument = (host: ApiHost, protocolId: string, analysisId: string) =>
  request<CompletedProtocolAnalysis>(
    GET,
    `/protocols/${protocolId}/analyses/${analysisId}/asDocument`,
    host,
    {
      isDocument: true,
    },
  );
