import type { CameraPhotoOpenPayload, CameraStreamOpenPayload } from '#contract/windows.ts';
import { PAGE_URL } from '../ui/page.ts';
import { createSecondaryWindow, SECONDARY_WINDOW_OPTS } from './create-window.ts';
import type { SecondaryWindowDetails } from './registry.ts';

const WINDOW_DEFAULT_WIDTH_PX = 876;
const WINDOW_DEFAULT_HEIGHT_PX = 524;

/** The live picture of a robot's camera. The same robot under two addresses has two windows. */
export function openCameraStream(payload: CameraStreamOpenPayload): SecondaryWindowDetails {
  const { hostname, robotName, windowTitle } = payload;
  const route = `/devices/${encodeURIComponent(robotName)}/camera-stream`;
  return {
    type: 'camera-stream',
    key: hostname,
    createUi: () =>
      createSecondaryWindow({
        name: 'camera stream',
        subject: { robotIp: hostname, options: SECONDARY_WINDOW_OPTS, url: `${PAGE_URL}#${route}` },
        title: windowTitle,
        route,
      }),
  };
}

/** One photo that a robot's camera has taken. */
export function openCameraPhoto(payload: CameraPhotoOpenPayload): SecondaryWindowDetails {
  const { photoUrl, robotName, windowTitle } = payload;
  return {
    type: 'camera-photo',
    key: photoUrl,
    createUi: () =>
      createSecondaryWindow({
        name: 'camera photo',
        subject: { photoUrl },
        title: windowTitle,
        route: `/devices/${encodeURIComponent(robotName)}/camera-photo?photoUrl=${encodeURIComponent(photoUrl)}`,
        options: {
          width: WINDOW_DEFAULT_WIDTH_PX,
          height: WINDOW_DEFAULT_HEIGHT_PX,
          minWidth: 100,
          minHeight: 100,
        },
        aspectRatio: WINDOW_DEFAULT_WIDTH_PX / WINDOW_DEFAULT_HEIGHT_PX,
      }),
  };
}
