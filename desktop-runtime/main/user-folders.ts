import { homedir, tmpdir } from 'node:os';
import { join } from 'node:path';

/** The folders that the operating system keeps for a user, by the names that `app.getPath` knows. */
export function userFolders(applicationName: string, userData?: string): Record<string, string> {
  const home = homedir();
  const appData =
    {
      win32: process.env.APPDATA,
      darwin: join(home, 'Library', 'Application Support'),
    }[process.platform as string] ??
    (process.env.XDG_CONFIG_HOME || join(home, '.config'));
  const own = userData ?? join(appData, applicationName);
  return {
    home,
    appData,
    userData: own,
    sessionData: own,
    logs: join(own, 'logs'),
    temp: tmpdir(),
    exe: process.execPath,
    desktop: join(home, 'Desktop'),
    documents: join(home, 'Documents'),
    downloads: join(home, 'Downloads'),
  };
}
