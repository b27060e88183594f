/*
 * Reads and changes the camera's switches and image settings, for the whole robot or for one run,
 * and takes preview pictures. Changes for the whole robot are stored on `camera` and announced to
 * listeners; those for a run are stored with the run.
 */
import type { CameraImageSettings, CameraSwitches } from '#contract/robot-api/hardware.ts';
import { SYSTEM_CAMERA_ID } from '#definitions/constants.ts';
import { created, found, Reply } from '../http/replies.ts';
import { data, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

const SWITCHES = {
  cameraEnabled: 'boolean',
  liveStreamEnabled: 'boolean',
  errorRecoveryCameraEnabled: 'boolean',
} as const;

const IMAGE_SETTINGS = {
  zoom: 'number?',
  brightness: 'number?',
  contrast: 'number?',
  saturation: 'number?',
} as const;

/** Answers about the camera stand for themselves, without a `data` member around them. */
export function cameraRoutes({ camera, notices, runs }: Robot): Routes {
  // An unknown run is refused here, before a handler reads the body or changes anything.
  const getRun = (id: string) => found(runs.get(id), `run ${id}`);
  const toReply = (picture: Uint8Array) => new Reply(200, picture, { 'content-type': 'image/jpeg' });

  return routes({
    'GET /camera': () => camera.switches,
    'POST /camera': request => {
      // The switches are stored before the notice goes out, so that whoever fetches them again
      // gets the new ones.
      camera.switches = data<CameraSwitches>(request, SWITCHES);
      notices.notify('robot-server/camera');
      return created(camera.switches);
    },
    'GET /camera/cameraSettings/:cameraId': ({ params: { cameraId } }) =>
      found(cameraId === SYSTEM_CAMERA_ID ? camera.imageSettings : null, `camera ${cameraId}`),
    'POST /camera/cameraSettings': request => {
      // This replaces the settings and doesn't merge them: after a request with only `zoom`, an
      // earlier `brightness` is gone.
      camera.imageSettings = data<CameraImageSettings>(request, IMAGE_SETTINGS);
      notices.notify('robot-server/camera');
      return created(camera.imageSettings);
    },
    'POST /camera/capturePreviewImage': request =>
      toReply(camera.preview(data<CameraImageSettings>(request, IMAGE_SETTINGS))),
    'POST /runs/:runId/camera/settings': request => {
      const run = getRun(request.params.runId);
      // The switches go through `runs.update` and come back as part of the run's details, while
      // the image settings below are set on the run directly.
      runs.update(run, { cameraSettings: data<CameraSwitches>(request, SWITCHES) });
      return created({ data: run.details.cameraSettings });
    },
    'POST /runs/:runId/camera/cameraSettings': request => {
      const run = getRun(request.params.runId);
      run.imageSettings = data<CameraImageSettings>(request, IMAGE_SETTINGS);
      return created({ data: run.imageSettings });
    },
    'POST /runs/:runId/camera/capturePreviewImage': request => {
      const run = getRun(request.params.runId);
      // The picture is taken with the settings in the request, which this handler doesn't store.
      // Passing the run is what sets it apart from the preview for the whole robot.
      return toReply(camera.preview(data<CameraImageSettings>(request, IMAGE_SETTINGS), run));
    },
  });
}
