import { uiInitialized } from '#contract/actions/shell.ts';
import { sendToMainProcess } from './dispatch.ts';

// The main process answers with the configuration, the robots and all else that it knows, while the rest of the page's
// code is still starting.
sendToMainProcess(uiInitialized());
