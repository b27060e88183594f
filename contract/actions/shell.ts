/*
 * Describes the actions that concern the program itself: start and reload of its pages, extra
 * windows, notifications from robots, its own update and the devices of the touchscreen. Most
 * creators add the shared `meta`, so a window passes their actions on to the main process.
 * Results, such as the progress of a download or the closing of a viewer, come without it and end
 * in the window.
 */
import type { ActionOf, ShellActionOf } from '../action.ts';
import type { PlainError } from '../errors.ts';
import type { NotifyTopic } from '../notify.ts';
import type { DownloadProgress, UpdateInfo } from '../updates.ts';
import type { CameraPhotoOpenPayload, CameraStreamOpenPayload, StepDetailViewerData } from '../windows.ts';

/**
 * `protocolKey` is required as it tells which viewer is meant; every other member may be left out,
 * so an update can carry just what has changed.
 */
export type StepDetailViewerUpdate = Pick<StepDetailViewerData, 'protocolKey'> &
  Partial<Omit<StepDetailViewerData, 'protocolKey'>>;

/**
 * `type` tells the members apart, and once it is checked the compiler knows the payload. A new
 * action needs its entry here before a creator for it compiles.
 */
export type ShellAreaAction =
  | ShellActionOf<'shell:UI_INITIALIZED'>
  | ShellActionOf<'shell:SYSTEM_LANGUAGE', { systemLanguage: string[] }>
  | ShellActionOf<'shell:RELOAD_UI', { message: string }>
  | ShellActionOf<'shell:QM2_APP_OPEN', { filePath?: string } | undefined>
  | ShellActionOf<'shell:USB_HTTP_REQUESTS_START'>
  | ShellActionOf<'shell:USB_HTTP_REQUESTS_STOP'>
  | ShellActionOf<'shell:NOTIFY_SUBSCRIBE', { hostname: string; topic: NotifyTopic }>
  | ShellActionOf<'shell:CAMERA_STREAM_OPEN', CameraStreamOpenPayload>
  | ShellActionOf<'shell:CAMERA_PHOTO_OPEN', CameraPhotoOpenPayload>
  | ShellActionOf<'shell:STEP_DETAIL_VIEWER_OPEN', StepDetailViewerData>
  | ShellActionOf<'shell:STEP_DETAIL_VIEWER_UPDATE', StepDetailViewerUpdate>
  | ShellActionOf<'shell:STEP_DETAIL_VIEWER_CLOSE', { protocolKey: string }>
  | ActionOf<'shell:STEP_DETAIL_VIEWER_CLOSED', { protocolKey: string }>
  | ShellActionOf<'shell:CHECK_UPDATE'>
  | ActionOf<
      'shell:CHECK_UPDATE_RESULT',
      { info: UpdateInfo | null; available: boolean; error?: PlainError | null }
    >
  | ShellActionOf<'shell:DOWNLOAD_UPDATE'>
  | ActionOf<'shell:DOWNLOAD_PERCENTAGE', DownloadProgress>
  | ActionOf<'shell:DOWNLOAD_UPDATE_RESULT', { error?: PlainError | null }>
  | ShellActionOf<'shell:APPLY_UPDATE'>
  // The touchscreen's host program acts on these; the desktop main process lets them pass.
  | ShellActionOf<'shell:APP_RESTART', { message: string }>
  | ShellActionOf<'shell:SEND_LOG', { message: string }>
  | ShellActionOf<'shell:UPDATE_BRIGHTNESS', { message: string }>
  | ShellActionOf<'shell:ROBOT_MASS_STORAGE_DEVICE_ADDED', { rootPath: string; isMassStorage: boolean }>
  | ShellActionOf<'shell:ROBOT_MASS_STORAGE_DEVICE_REMOVED', { rootPath: string }>
  | ShellActionOf<'shell:ROBOT_MASS_STORAGE_DEVICE_ENUMERATED', { rootPath: string; filePaths: string[] }>;

/**
 * Shared by the creators below, so treat it as fixed.
 */
const meta = { shell: true } as const;

export function uiInitialized(): ShellAreaAction {
  return { type: 'shell:UI_INITIALIZED', meta };
}

/**
 * The parameter has another name than the payload's member because `systemLanguage` is this
 * function here: the shorthand `{ systemLanguage }` would mean the function and not the list.
 */
export function systemLanguage(languages: string[]): ShellAreaAction {
  return { type: 'shell:SYSTEM_LANGUAGE', payload: { systemLanguage: languages }, meta };
}

export function reloadUi(message: string): ShellAreaAction {
  return { type: 'shell:RELOAD_UI', payload: { message }, meta };
}

export function openQM2App(filePath?: string): ShellAreaAction {
  // `== null` catches `undefined` and `null` alike. Without a path the payload is `{}`, not `{
  // filePath: undefined }`. The type also allows no payload at all, so a receiver can't count on
  // the record being there.
  return { type: 'shell:QM2_APP_OPEN', payload: filePath == null ? {} : { filePath }, meta };
}

export function usbRequestsStart(): ShellAreaAction {
  return { type: 'shell:USB_HTTP_REQUESTS_START', meta };
}

export function usbRequestsStop(): ShellAreaAction {
  return { type: 'shell:USB_HTTP_REQUESTS_STOP', meta };
}

/**
 * Names one robot and one topic; each further topic takes an action of its own.
 */
export function notifySubscribeAction(hostname: string, topic: NotifyTopic): ShellAreaAction {
  return { type: 'shell:NOTIFY_SUBSCRIBE', payload: { hostname, topic }, meta };
}

export function openCameraStream(payload: CameraStreamOpenPayload): ShellAreaAction {
  return { type: 'shell:CAMERA_STREAM_OPEN', payload, meta };
}

export function openCameraPhoto(payload: CameraPhotoOpenPayload): ShellAreaAction {
  return { type: 'shell:CAMERA_PHOTO_OPEN', payload, meta };
}

/**
 * Takes the complete data, unlike the update below, which may be partial.
 */
export function openStepDetailViewer(payload: StepDetailViewerData): ShellAreaAction {
  return { type: 'shell:STEP_DETAIL_VIEWER_OPEN', payload, meta };
}

export function updateStepDetailViewer(payload: StepDetailViewerUpdate): ShellAreaAction {
  return { type: 'shell:STEP_DETAIL_VIEWER_UPDATE', payload, meta };
}

/**
 * The request to close, on its way to the main process. That the viewer is closed is told by the
 * separate action below, whose type differs by one letter: CLOSE and CLOSED.
 */
export function closeStepDetailViewer(protocolKey: string): ShellAreaAction {
  return { type: 'shell:STEP_DETAIL_VIEWER_CLOSE', payload: { protocolKey }, meta };
}

/**
 * Has no `meta`: it is a report to the windows, and passing it back would serve nobody.
 */
export function stepDetailViewerClosed(protocolKey: string): ShellAreaAction {
  return { type: 'shell:STEP_DETAIL_VIEWER_CLOSED', payload: { protocolKey } };
}

export function appRestart(message: string): ShellAreaAction {
  return { type: 'shell:APP_RESTART', payload: { message }, meta };
}

export function sendLog(message: string): ShellAreaAction {
  return { type: 'shell:SEND_LOG', payload: { message }, meta };
}

export function updateBrightness(message: string): ShellAreaAction {
  return { type: 'shell:UPDATE_BRIGHTNESS', payload: { message }, meta };
}

/**
 * `isMassStorage` counts as true unless the caller says otherwise:
 * `robotMassStorageDeviceAdded('/a')` sends `{ rootPath: '/a', isMassStorage: true }`.
 */
export function robotMassStorageDeviceAdded(rootPath: string, isMassStorage = true): ShellAreaAction {
  return { type: 'shell:ROBOT_MASS_STORAGE_DEVICE_ADDED', payload: { rootPath, isMassStorage }, meta };
}

/**
 * `rootPath` is all that ties this to the device added earlier, so it must be the same text.
 */
export function robotMassStorageDeviceRemoved(rootPath: string): ShellAreaAction {
  return { type: 'shell:ROBOT_MASS_STORAGE_DEVICE_REMOVED', payload: { rootPath }, meta };
}
