import type { AppShellRemote } from '#contract/channels.ts';

declare global {
  /** Put there by the bridge script before any of the page's own code runs. Tests have none. */
  var APP_SHELL_REMOTE: AppShellRemote | undefined;
}

/** The page's way into the main process. */
export const appShellRemote: AppShellRemote = {
  get ipc() {
    return readMember('ipc');
  },
  get getFilePathFrom() {
    return readMember('getFilePathFrom');
  },
};

/** Read anew at each use. What is missing is reported here; the caller fails when it uses it. */
function readMember<Name extends keyof AppShellRemote>(name: Name): AppShellRemote[Name] {
  const member = globalThis.APP_SHELL_REMOTE?.[name];
  console.assert(member !== undefined, `The page's bridge to the main process has no "${name}"`);
  return member as AppShellRemote[Name];
}
