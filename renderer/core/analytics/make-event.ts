/*
 * Turns store actions into analytics events without sending them or keeping any state.
 * makeAnalyticsEvent chooses by the action's type, and null means that there is nothing to report.
 * A result may hold a name with properties, superProperties alone, or both. Robot update actions
 * pass through robotUpdateEvent to getRobotUpdateAnalyticsData, which reads robot and session from
 * the state, while the labware cases draw on the action's payload and source.
 */
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import {
  getRobotSystemType,
  getRobotUpdateRobot,
  getRobotUpdateSession,
  getRobotUpdateVersion,
} from '../robot-update/selectors.ts';
import { getRobotByName } from '../robots/discovered-robots.ts';
import { getRobotApiVersion, robotSerialNumberOf } from '../robots/robot-software.ts';
import { getU2EDeviceAnalyticsProps } from '../robots/usb-devices.ts';
import type { State } from '../store/state.ts';
import type { WindowAction } from '../store/window-action.ts';
import {
  ANALYTICS_ADD_CUSTOM_LABWARE,
  ANALYTICS_APP_UPDATE_DISMISSED,
  ANALYTICS_CHANGE_LABWARE_SOURCE_DIRECTORY,
  ANALYTICS_CUSTOM_LABWARE_LIST_ERROR,
  ANALYTICS_RESOURCE_MONITOR_REPORT,
  ANALYTICS_ROBOT_UPDATE_CHANGE_LOG_VIEW,
  ANALYTICS_ROBOT_UPDATE_EVENTS,
  ANALYTICS_ROBOT_UPDATE_VIEW,
} from './event-names.ts';
import type { AnalyticsEvent } from './tracking.ts';

/** The event that an action stands for, if any. `state` is the one after the action. */
export function makeAnalyticsEvent(action: WindowAction, state: State): AnalyticsEvent | null {
  switch (action.type) {
    case 'robotUpdate:SET_UPDATE_SEEN':
      return robotUpdateEvent(ANALYTICS_ROBOT_UPDATE_VIEW, state, action.meta.robotName);
    case 'robotUpdate:CHANGELOG_SEEN':
      return robotUpdateEvent(ANALYTICS_ROBOT_UPDATE_CHANGE_LOG_VIEW, state, action.meta.robotName);
    case 'robotUpdate:UPDATE_IGNORED':
      return robotUpdateEvent(ANALYTICS_ROBOT_UPDATE_EVENTS.IGNORE, state, action.meta.robotName);
    // This action and the two below are handled without a robot name, so their data comes from the
    // robot that getRobotUpdateRobot finds in the state.
    case 'robotUpdate:START_UPDATE':
      return robotUpdateEvent(ANALYTICS_ROBOT_UPDATE_EVENTS.INITIATE, state, null);
    case 'robotUpdate:UNEXPECTED_ERROR':
      return robotUpdateEvent(ANALYTICS_ROBOT_UPDATE_EVENTS.ERROR, state, null);
    // Steps other than 'finished' give null, so an update's progress doesn't produce an event for
    // each step.
    case 'robotUpdate:SET_SESSION_STEP':
      return action.payload === 'finished'
        ? robotUpdateEvent(ANALYTICS_ROBOT_UPDATE_EVENTS.COMPLETE, state, null)
        : null;

    case 'labware:CUSTOM_LABWARE_LIST': {
      // Files of other types don't count: three files of which one is invalid give
      // customLabwareCount 2. The count goes along for every source, even where labwareListEvent
      // gives no name.
      const validFiles = action.payload.filter(file => file.type === 'VALID_LABWARE_FILE');
      return {
        ...labwareListEvent(action.meta.source),
        superProperties: { customLabwareCount: validFiles.length },
      };
    }
    case 'labware:CUSTOM_LABWARE_LIST_FAILURE': {
      const error = action.payload.message;
      switch (action.meta.source) {
        case 'changeDirectory':
          return { name: ANALYTICS_CHANGE_LABWARE_SOURCE_DIRECTORY, properties: { success: false, error } };
        case 'initial':
          return { name: ANALYTICS_CUSTOM_LABWARE_LIST_ERROR, properties: { error } };
        default:
          return null;
      }
    }
    case 'labware:ADD_CUSTOM_LABWARE_FAILURE': {
      const { labware, message } = action.payload;
      // The type of the refused labware comes before the message; with neither, the text is empty
      // rather than undefined.
      const error = labware?.type ?? message ?? '';
      return { name: ANALYTICS_ADD_CUSTOM_LABWARE, properties: { success: false, overwrite: false, error } };
    }

    case 'systemInfo:INITIALIZED':
    case 'systemInfo:USB_DEVICE_ADDED':
    case 'systemInfo:NETWORK_INTERFACES_CHANGED': {
      const adapter = getU2EDeviceAnalyticsProps(state);
      // The last key follows the spread, so it is false whatever the adapter's data holds under
      // that name. Without an adapter there is no event.
      return adapter && { superProperties: { ...adapter, 'U2E IPv4 Address': false } };
    }

    case 'alerts:ALERT_DISMISSED': {
      const { alertId, remember } = action.payload;
      return alertId === 'appUpdateAvailable'
        ? { name: ANALYTICS_APP_UPDATE_DISMISSED, properties: { updatesIgnored: remember } }
        : null;
    }
    case 'analytics:RESOURCE_MONITOR_REPORT':
      return { name: ANALYTICS_RESOURCE_MONITOR_REPORT, properties: action.payload };
    default:
      return null;
  }
}

function labwareListEvent(source: string): AnalyticsEvent {
  switch (source) {
    case 'addLabware':
    case 'overwriteLabware': {
      const overwrite = source === 'overwriteLabware';
      return { name: ANALYTICS_ADD_CUSTOM_LABWARE, properties: { success: true, overwrite, error: '' } };
    }
    case 'changeDirectory':
      return { name: ANALYTICS_CHANGE_LABWARE_SOURCE_DIRECTORY, properties: { success: true, error: '' } };
    // Empty rather than null, because the caller spreads the result and adds the labware count to
    // it.
    default:
      return {};
  }
}

function robotUpdateEvent(name: string, state: State, robotName: string | null): AnalyticsEvent {
  // An unknown robot doesn't suppress the event: it keeps its name and merely has no properties.
  return { name, properties: getRobotUpdateAnalyticsData(state, robotName) ?? undefined };
}

/** Without a name: of the robot that is being updated. */
export function getRobotUpdateAnalyticsData(
  state: State,
  robotName: string | null,
): Record<string, unknown> | null {
  const robot = robotName === null ? getRobotUpdateRobot(state) : getRobotByName(state, robotName);
  if (robot === null) return null;
  // A robot of the QM3 type is 'zevo' without a look at its system type. For others the type may
  // be null; then currentSystem is 'unknown' and robotType is undefined, which JSON leaves out.
  const systemType = robot.robotModel === QM3_ROBOT_TYPE ? 'zevo' : getRobotSystemType(robot);
  return {
    currentVersion: getRobotApiVersion(robot) ?? 'unknown',
    currentSystem: systemType ?? 'unknown',
    updateVersion: (robotName && getRobotUpdateVersion(state, robotName)) || 'unknown',
    error: getRobotUpdateSession(state)?.error ?? null,
    robotSerialNumber: robotSerialNumberOf(robot),
    robotType: systemType === null ? undefined : robot.robotModel,
  };
}
