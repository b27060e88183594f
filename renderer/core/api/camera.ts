/*
 * Reads and changes the switches and image settings of a robot's camera, and takes trial pictures.
 * What is sent is wrapped in `data`, while answers to reads may come bare or wrapped.
 */
import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { CameraImageSettings, CameraSwitches } from '#contract/robot-api/hardware.ts';
import { type ApiHost, GET, POST } from './host.ts';
import { NOW_OR_NEVER, request } from './request.ts';

/** Robots answer either way. */
export type MaybeWrapped<Data> = Data | DataBody<Data>;

/**
 * Callers must handle both shapes of the answer before they read a switch.
 */
export const getCamera = (host: ApiHost) => request<MaybeWrapped<CameraSwitches>>(GET, '/camera', host);

export const updateCamera = (host: ApiHost, switches: CameraSwitches, userNotes?: string) =>
  request<unknown>(POST, '/camera', host, { body: { data: switches }, userNotes, ...NOW_OR_NEVER });

/**
 * Reading names the camera in the path; `createCameraImageSettings` posts to the path without an
 * id.
 */
export const getCameraSettings = (host: ApiHost, cameraId: string) =>
  request<MaybeWrapped<CameraImageSettings>>(GET, `/camera/cameraSettings/${cameraId}`, host);

export const createCameraImageSettings = (host: ApiHost, settings: CameraImageSettings, userNotes?: string) =>
  request<unknown>(POST, '/camera/cameraSettings', host, {
    body: { data: settings },
    userNotes,
    ...NOW_OR_NEVER,
  });

/** A photo with settings that are only tried out. */
export const createCapturePreviewImage = (host: ApiHost, settings: CameraImageSettings, userNotes?: string) =>
  request<Blob>(POST, '/camera/capturePreviewImage', host, {
    body: { data: settings },
    userNotes,
    responseType: 'blob',
  });
