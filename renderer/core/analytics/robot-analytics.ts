import { useRobotSettingsQuery } from '../data/system-queries.ts';
import { getLocalRobot } from '../robots/discovered-robots.ts';
import { useDiscoveredRobot } from '../robots/hooks.ts';
import {
  getRobotApiVersion,
  getRobotSerialNumber,
  robotFirmwareVersionOf,
  robotSerialNumberOf,
} from '../robots/robot-software.ts';
import { useAppSelector } from '../store/hooks.ts';
import type { AnalyticsEvent } from './tracking.ts';
import { useTrackEvent } from './useTrackEvent.ts';

/** What `useCameraAnalytics` is told of the page on which pictures are seen. */
export const RUN_RECORD_PHOTO_SOURCE = 'runRecord';
export const ROBOT_SETTINGS_PHOTO_SOURCE = 'robotSettings';

const ROBOT_SETTING_ANALYTICS_PREFIX = 'robotFF_';

/** What events about a robot tell of it, its settings among that; null for an unknown robot. */
export function useRobotAnalyticsData(robotName: string | null): Record<string, string | boolean> | null {
  const robot = useDiscoveredRobot(robotName);
  const settings = useRobotSettingsQuery().data?.settings ?? [];
  if (robot === null) return null;
  return {
    robotApiServerVersion: getRobotApiVersion(robot) ?? '',
    robotSmoothieVersion: robotFirmwareVersionOf(robot) ?? '',
    robotSerialNumber: getRobotSerialNumber(robot),
    ...Object.fromEntries(
      settings.map(({ id, value }) => [`${ROBOT_SETTING_ANALYTICS_PREFIX}${id}`, Boolean(value)]),
    ),
  };
}

/** For pages of a robot's own touchscreen: names the robot in each event. */
export function useTrackEventWithRobotSerial(): {
  trackEventWithRobotSerial: (event: Pick<AnalyticsEvent, 'name' | 'properties'>) => void;
} {
  const trackEvent = useTrackEvent();
  const robot = useAppSelector(getLocalRobot);
  const robotSerial = robot && robotSerialNumberOf(robot);
  return {
    trackEventWithRobotSerial: ({ name, properties }) =>
      trackEvent({ name, properties: { ...properties, robotSerial } }),
  };
}
