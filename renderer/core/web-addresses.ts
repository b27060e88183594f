/** The web pages that the windows link to. They open in the system's browser. */
const MAKER = 'https://quillmark.example';

export const SUPPORT_PAGE = `${MAKER}/support`;

/** The version follows. */
export const APP_RELEASE_NOTES_URL_BASE = `${MAKER}/app/releases/`;

/** The adapter maker's drivers. */
export const U2E_DRIVER_UPDATE_URL = `${MAKER}/usb-adapter-driver`;

/** Where protocols are found, written and explained. */
export const PROTOCOL_LIBRARY_URL = `${MAKER}/stepshelf`;
export const PROTOCOL_DESIGNER_URL = `${MAKER}/stepwright`;
export const PYTHON_API_DOCS_URL = `${MAKER}/docs/python-api`;
