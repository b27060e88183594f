import { app } from 'electron';

/** The application's own. Robots get the software that was released with it. */
export const CURRENT_VERSION = app.getVersion();
