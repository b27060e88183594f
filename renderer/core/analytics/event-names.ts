/** The names under which the use of the application is reported. */

// The application
export const ANALYTICS_APP_OPEN = 'appOpen';
/**
 * Sent by makeAnalyticsEvent when the 'appUpdateAvailable' alert is dismissed; it sends nothing
 * for other alerts. The updatesIgnored property carries the action's remember flag.
 */
export const ANALYTICS_APP_UPDATE_DISMISSED = 'appUpdateDismissed';
export const ANALYTICS_APP_UPDATE_NOTIFICATIONS_TOGGLED = 'appUpdateNotificationsToggled';
export const ANALYTICS_CHANGE_PATH_TO_PYTHON_DIRECTORY = 'changePathToPythonDirectory';
/**
 * Not the name that makeAnalyticsEvent uses for the 'changeDirectory' source, which is
 * ANALYTICS_CHANGE_LABWARE_SOURCE_DIRECTORY. The two strings differ, so swapping the constants
 * would spread one count over two events.
 */
export const ANALYTICS_CHANGE_CUSTOM_LABWARE_SOURCE_FOLDER = 'changeCustomLabwareSourceFolder';
/**
 * The action's payload becomes the properties unchanged, so a field added to that payload is
 * reported without an edit in makeAnalyticsEvent.
 */
export const ANALYTICS_RESOURCE_MONITOR_REPORT = 'resourceMonitorReport';
export const ANALYTICS_NOTIFICATION_PORT_BLOCK_ERROR = 'notificationPortBlockError';

// Language
export const ANALYTICS_LANGUAGE_UPDATED_DESKTOP_APP_MODAL = 'languageUpdatedDesktopAppModal';
export const ANALYTICS_LANGUAGE_UPDATED_DESKTOP_APP_SETTINGS = 'languageUpdatedDesktopAppSettings';
export const ANALYTICS_LANGUAGE_UPDATED_ODD_UNBOXING_FLOW = 'languageUpdatedOddUnboxingFlow';
export const ANALYTICS_LANGUAGE_UPDATED_ODD_SETTINGS = 'languageUpdatedOddSettings';

// The USB adapter's driver
export const ANALYTICS_U2E_DRIVER_ALERT_DISMISSED = 'u2eDriverAlertDismissed';
export const ANALYTICS_U2E_DRIVER_LINK_CLICKED = 'u2eDriverLinkClicked';

// Labware
export const ANALYTICS_ADD_CUSTOM_LABWARE = 'addCustomLabware';
/**
 * Covers both outcomes of a change of folder: success is true once the new list arrives, and
 * false, with the error's text, after a failure.
 */
export const ANALYTICS_CHANGE_LABWARE_SOURCE_DIRECTORY = 'changeLabwareSourceDirectory';
/**
 * In makeAnalyticsEvent this stands for a failure whose source is 'initial'. A failure after
 * 'changeDirectory' goes under the name above, and one from another source isn't reported.
 */
export const ANALYTICS_CUSTOM_LABWARE_LIST_ERROR = 'customLabwareListError';
export const ANALYTICS_OPEN_RACKWRIGHT_FROM_LABWARE_OVERFLOW_MENU = 'openRackwrightFromLabwareOverflowMenu';
export const ANALYTICS_OPEN_RACKWRIGHT_FROM_BOTTOM_OF_RACKSHELF_LIST =
  'openRackwrightFromBottomOfRackshelfList';

// Protocols
export const ANALYTICS_IMPORT_PROTOCOL_TO_APP = 'importProtocolToApp';
export const ANALYTICS_DELETE_PROTOCOL_FROM_APP = 'deleteProtocolFromApp';
export const ANALYTICS_LAUNCH_PROTOCOL_VISUALIZATION = 'launchProtocolVisualization';
/**
 * Begins with the whole of the name before it, so a search by prefix for
 * 'launchProtocolVisualization' finds both events.
 */
export const ANALYTICS_LAUNCH_PROTOCOL_VISUALIZATION_SPOTLIGHT_WINDOW =
  'launchProtocolVisualizationSpotlightWindow';
export const ANALYTICS_NOTIFICATION_PROTOCOL_VISUALIZATION_VIEWPORT_SIZES =
  'notificationProtocolVisualizationViewportSizes';

// Robots
export const ANALYTICS_RENAME_ROBOT = 'renameRobot';
export const ANALYTICS_CALIBRATION_DATA_DOWNLOADED = 'calibrationDataDownloaded';
export const ANALYTICS_JUPYTER_OPEN = 'jupyterOpen';
export const ANALYTICS_ROBOT_UPDATE_VIEW = 'robotUpdateView';
export const ANALYTICS_ROBOT_UPDATE_CHANGE_LOG_VIEW = 'robotUpdateChangeLogView';
/**
 * Grouped by stage, so that ANALYTICS_ROBOT_UPDATE_EVENTS.ERROR, for example, sends
 * 'robotUpdateError'. IGNORE is sent with the robot that its action names; the other three come
 * from actions handled without a name, and their data is that of the robot being updated.
 */
export const ANALYTICS_ROBOT_UPDATE_EVENTS = {
  IGNORE: 'robotUpdateIgnore',
  INITIATE: 'robotUpdateInitiate',
  ERROR: 'robotUpdateError',
  COMPLETE: 'robotUpdateComplete',
} as const;

// Run set-up
export const ANALYTICS_PROCEED_TO_MODULE_SETUP_STEP = 'proceed_to_module_setup_step';
/**
 * Written in snake case, unlike 'proceedToRun' below. The string itself is the event's name at the
 * service, so a change of style here would start a new event and leave the old counts behind.
 */
export const ANALYTICS_PROCEED_TO_LABWARE_OFFSETS_SETUP_STEP = 'proceed_to_labware_offsets_setup_step';
export const ANALYTICS_PROCEED_TO_LABWARE_SETUP_STEP = 'proceed_to_labware_setup_step';
export const ANALYTICS_PROCEED_TO_CAMERA_SETUP_STEP = 'proceed_to_camera_setup_step';
export const ANALYTICS_PROCEED = 'proceed';
export const ANALYTICS_HIGHLIGHT_LIQUID_IN_DETAIL_MODAL = 'highlightLiquidInDetailModal';
export const ANALYTICS_PROCEED_TO_RUN = 'proceedToRun';

// Runs
export const ANALYTICS_RUN_EVENTS = {
  AGAIN: 'runAgain',
  FINISH: 'runFinish',
  PAUSE: 'runPause',
  START: 'runStart',
  RESUME: 'runResume',
  CANCEL: 'runCancel',
} as const;

// Labware position check
export const ANALYTICS_LPC_LAUNCH = 'lpcLaunch';
export const ANALYTICS_LPC_APPLY_OFFSETS = 'lpcApplyOffsets';
export const ANALYTICS_LPC_SAVE_OFFSET = 'lpcSaveOffset';
/**
 * Shares its beginning with 'lpcSaveOffset', so the two must be compared as whole names to keep
 * them apart.
 */
export const ANALYTICS_LPC_SAVE_OFFSET_TO_RUN_RECORD = 'lpcSaveOffsetToRunRecord';
export const ANALYTICS_LPC_OFFSET_SOURCE_RESOLUTION = 'lpcOffsetSourceResolution';

// Error recovery
export const ANALYTICS_RECOVERY_ERROR_EVENT = 'recoveryErrorEvent';
export const ANALYTICS_RECOVERY_SELECTED_RECOVERY_ACTION = 'recoverySelectedRecoveryAction';
export const ANALYTICS_RECOVERY_VIEW_ERROR_DETAILS = 'recoveryViewErrorDetails';
/**
 * Differs from ANALYTICS_RECOVERY_SELECTED_RECOVERY_ACTION only by its ending: that name is for
 * the choice, this one for its result.
 */
export const ANALYTICS_RECOVERY_SELECTED_RECOVERY_ACTION_RESULT = 'recoverySelectedRecoveryActionResult';
export const ANALYTICS_RECOVERY_RUN_RESULT_AFTER_ERROR = 'recoveryRunResultAfterError';

// Modules
export const ANALYTICS_MODULE_EVENT_COMPLETED = 'moduleEventCompleted';
export const ANALYTICS_MODULE_COMMAND_ERROR = 'moduleCommandError';

// Camera
export const ANALYTICS_CAMERA_ENABLEMENT_TYPE = 'cameraEnablementType';
export const ANALYTICS_CAMERA_SETTINGS_KIND = 'cameraSettingsKind';
export const ANALYTICS_CAMERA_IMAGE_CAPTURE_KIND = 'cameraImageCaptureKind';
export const ANALYTICS_CAMERA_LIVE_FEED = 'cameraLiveFeed';
export const ANALYTICS_CAMERA_PHOTO_ACCESS_KIND = 'cameraPhotoAccessKind';
/**
 * A separate event from 'cameraLiveFeed', not a property of it, so figures for the two have to be
 * joined at the service.
 */
export const ANALYTICS_CAMERA_LIVE_FEED_DURATION = 'cameraLiveFeedDuration';

// Quick transfer
export const ANALYTICS_QUICK_TRANSFER_FLOW_STARTED = 'quickTransferFlowStarted';
export const ANALYTICS_QUICK_TRANSFER_WELL_SELECTION_DURATION = 'quickTransferWellSelectionDuration';
export const ANALYTICS_QUICK_TRANSFER_EXIT_EARLY = 'quickTransferExitEarly';
export const ANALYTICS_QUICK_TRANSFER_SETTING_SAVED = 'quickTransferSettingSaved';
export const ANALYTICS_QUICK_TRANSFER_TIME_TO_CREATE = 'quickTransferTimeToCreate';
export const ANALYTICS_QUICK_TRANSFER_SAVE_FOR_LATER = 'quickTransferSaveForLater';
export const ANALYTICS_QUICK_TRANSFER_RUN_NOW = 'quickTransferRunNow';
export const ANALYTICS_QUICK_TRANSFER_DETAILS_PAGE = 'quickTransferDetailsPage';
export const ANALYTICS_QUICK_TRANSFER_RUN_FROM_DETAILS = 'quickTransferRunFromDetails';
export const ANALYTICS_QUICK_TRANSFER_RE_RUN_FROM_SUMMARY = 'quickTransferReRunFromSummary';
