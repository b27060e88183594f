/** The web pages that the windows link to. They open in the system's browser. */
const MAKER = 'https://quillmark.example';

export const SUPPORT_PAGE = `${MAKER}/support`;

/** Every version of the application, with its release notes. */
export const APP_RELEASES_URL = `${MAKER}/app/releases`;
/** The version follows. */
export const APP_RELEASE_NOTES_URL_BASE = `${APP_RELEASES_URL}/`;
/** Every version of the robots' software, with its release notes. */
export const ROBOT_RELEASE_NOTES_URL = `${MAKER}/robot-software/releases`;
/** The notes of one version: the version follows. */
export const ROBOT_RELEASE_NOTES_URL_BASE = `${ROBOT_RELEASE_NOTES_URL}/`;
export const UNINSTALL_APP_URL = `${MAKER}/support/uninstall-the-app`;
/** Which versions of the application and of robots' software belong together. */
export const MATCHING_VERSIONS_URL = `${MAKER}/support/matching-versions`;
export const CONNECTION_TROUBLESHOOTING_URL = `${MAKER}/support/connection-problems`;
/** How to unpack and start a robot of the newer kind. */
export const ZEVO_QUICKSTART_GUIDE_URL = `${MAKER}/support/zevo-quickstart-guide`;
export const SUPPORT_EMAIL = 'support@quillmark.example';
export const CONNECT_BY_USB_URL = `${MAKER}/support/connect-by-usb`;
export const CONNECT_BY_ADDRESS_URL = `${MAKER}/support/connect-by-ip-address`;

/** The adapter maker's drivers. */
export const U2E_DRIVER_UPDATE_URL = `${MAKER}/usb-adapter-driver`;

/** Where protocols are found, written and explained. */
export const PROTOCOL_LIBRARY_URL = `${MAKER}/stepshelf`;
export const PROTOCOL_DESIGNER_URL = `${MAKER}/stepwright`;
export const PYTHON_API_DOCS_URL = `${MAKER}/docs/python-api`;
export const JUPYTER_HELP_URL = `${PYTHON_API_DOCS_URL}/notebooks`;

/** Where labware definitions are made. */
export const RACKWRIGHT_WEB_PAGE_URL = `${MAKER}/rackwright`;

/** How a labware is measured for its definition. */
export const CUSTOM_LABWARE_GUIDE_URL = `${SUPPORT_PAGE}/custom-labware`;

export const LABWARE_OFFSETS_HELP_URL = `${SUPPORT_PAGE}/labware-offsets`;

/** How an older robot tells several modules of one type apart. */
export const MULTIPLE_MODULES_HELP_URL = `${SUPPORT_PAGE}/multiple-modules`;

/** What a user does at the robot while a protocol waits. */
export const MANUAL_PROTOCOL_STEPS_HELP_URL = `${SUPPORT_PAGE}/manual-protocol-steps`;

/** How the older robot is calibrated. */
export const CALIBRATION_HELP_ARTICLE = `${SUPPORT_PAGE}/calibration`;
