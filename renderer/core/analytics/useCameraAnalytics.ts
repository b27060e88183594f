/*
 * Turns what happens with a robot's camera into analytics events, one reporter for each kind of
 * use. The reporters share `report`, which hands a name and properties to `trackEvent`, and they
 * close over the robot type and the source page given to the hook. Not each event carries both of
 * these: the source goes with settings and photo access, but not with captures or the live feed.
 */
import type { RobotType } from '#definitions/constants.ts';
import {
  ANALYTICS_CAMERA_ENABLEMENT_TYPE,
  ANALYTICS_CAMERA_IMAGE_CAPTURE_KIND,
  ANALYTICS_CAMERA_LIVE_FEED,
  ANALYTICS_CAMERA_LIVE_FEED_DURATION,
  ANALYTICS_CAMERA_PHOTO_ACCESS_KIND,
  ANALYTICS_CAMERA_SETTINGS_KIND,
} from './event-names.ts';
import { useTrackEvent } from './useTrackEvent.ts';

export interface CameraAnalytics {
  reportCameraEnablementSettings: (settings: {
    cameraEnabled: boolean;
    liveFeedEnabled: boolean;
    recoveryCaptureEnabled: boolean;
  }) => void;
  reportCameraSettings: (setting: { value: unknown; settingsType: string }) => void;
  reportImageCaptureUsage: (usage: { transactionId: string; amount: number }) => void;
  reportLiveFeedUsage: (usage: { runId: string }) => void;
  reportLiveFeedDuration: (usage: { runId: string; durationSeconds: number }) => void;
  reportPhotoAccessUsage: (usage: { action: string; transactionId?: string }) => void;
}

/** Reports how a robot's camera is used. The source names the kind of page. */
export function useCameraAnalytics({
  robotType,
  source,
}: {
  robotType: RobotType;
  source: string;
}): CameraAnalytics {
  const trackEvent = useTrackEvent();
  const report = (name: string, properties: Record<string, unknown>) => trackEvent({ name, properties });

  return {
    reportCameraEnablementSettings: ({ cameraEnabled, liveFeedEnabled, recoveryCaptureEnabled }) =>
      report(ANALYTICS_CAMERA_ENABLEMENT_TYPE, {
        robotType,
        source,
        cameraEnabled,
        liveFeedEnabled,
        recoveryCaptureEnabled,
      }),
    reportCameraSettings: ({ value, settingsType }) =>
      report(ANALYTICS_CAMERA_SETTINGS_KIND, { robotType, source, value, settingsType }),
    reportImageCaptureUsage: ({ transactionId, amount }) => {
      // A run that took no pictures sends no event, so an amount of 0 is never seen in the data.
      if (amount > 0) report(ANALYTICS_CAMERA_IMAGE_CAPTURE_KIND, { robotType, transactionId, amount });
    },
    reportLiveFeedUsage: ({ runId }) => report(ANALYTICS_CAMERA_LIVE_FEED, { robotType, runId }),
    // The duration is sent as text with its unit: 90 becomes "90 seconds".
    reportLiveFeedDuration: ({ runId, durationSeconds }) =>
      report(ANALYTICS_CAMERA_LIVE_FEED_DURATION, { runId, duration: `${durationSeconds} seconds` }),
    // The transaction id goes out just with the action 'storageWarning'. For another action the
    // condition is false, and spreading false adds no key, even if the caller gave an id.
    reportPhotoAccessUsage: ({ action, transactionId }) =>
      report(ANALYTICS_CAMERA_PHOTO_ACCESS_KIND, {
        robotType,
        source,
        action,
        ...(action === 'storageWarning' && { transactionId }),
      }),
  };
}
