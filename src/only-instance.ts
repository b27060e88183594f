import { app } from 'electron';

/**
 * A second run on the same folder would read the settings once and write them back over what the first one has changed
 * since. So it ends here, before it has read anything, and the first one shows its window.
 */
if (!app.requestSingleInstanceLock()) app.exit();
