/*
 * Sets up the page's end of the link and then runs the preload script with a small module loader.
 * Outgoing text leaves through a function that the browser placed among the globals; incoming text
 * enters through a receiver object defined here, passes the inbox and reaches the peer, which
 * calls the matching service. Listeners on the window report focus, size, visibility and menu
 * requests to the other side. The order matters: the receiver exists before the start is
 * announced, and the preload script runs last.
 */
import { BINDING, PAGE_STARTED, PARCEL, PARCEL_LENGTH, RECEIVER } from '../link/names.ts';
import { createPeer, type Peer } from '../link/peer.ts';
import type { ContextMenuRequest } from '../link/requests.ts';
import { showMessageBox, showOpenDialog } from './dialogs.ts';
import { createIpcRenderer } from './ipc-renderer.ts';
import { showMenu } from './menus.ts';
import { createInbox, leaveParcel } from './parcels.ts';

type Preload = (require: (name: string) => unknown, module: { exports: object }, exports: object) => void;

/**
 * Runs in every page before the page's own code: builds the page's half of the desktop runtime, then runs the
 * application's preload script on it. Frames inside a page get nothing.
 */
export function start(parcelAddress: string, preload: Preload): void {
  const globals = globalThis as unknown as Record<string, unknown>;
  const post = globals[BINDING] as (text: string) => void;
  // Deleted before the check for frames, so that it disappears from the globals there as well.
  // From here on it is reachable only through the constant above.
  delete globals[BINDING];
  if (window.top !== window) return;

  function postMessage(text: string): void {
    // A text of exactly PARCEL_LENGTH already goes as a parcel; then only the mark and the
    // parcel's name travel over the link.
    post(text.length < PARCEL_LENGTH ? text : PARCEL + leaveParcel(parcelAddress, text));
  }

  const peer: Peer = createPeer(postMessage, {
    // "deliver" and "peer" are assigned only after this object is built. That works because the
    // functions read them when they are called.
    ipc: (channel: string, ...args: unknown[]) => deliver(channel, ...args),
    showOpenDialog: request => showOpenDialog(request, peer),
    showMessageBox,
    showMenu,
    edit: (command: string) => document.execCommand(command),
    setTitle: (title: string) => {
      document.title = title;
    },
  });
  const { ipcRenderer, deliver } = createIpcRenderer(peer);

  const files = new Map<number, File>();
  let lastFileId = 0;
  const webUtils = {
    /** The desktop runtime knows the path at once; here the browser has to be asked, so a promise comes back. */
    getPathForFile(file: File): Promise<unknown> {
      // Keeps the file under a number, as the request carries only that number. The other side can
      // then get the file itself through takeFile().
      files.set(++lastFileId, file);
      return peer.request('getPathForFile', lastFileId);
    },
  };

  Object.defineProperty(globals, RECEIVER, {
    value: {
      receive: createInbox(parcelAddress, peer.receive),
      takeFile(id: number): File | undefined {
        const file = files.get(id);
        // Each file is handed out once; dropping it here keeps the map from holding on to it.
        files.delete(id);
        return file;
      },
    },
  });
  post(PAGE_STARTED);
  watchUser(peer);

  const modules: Record<string, unknown> = {
    electron: {
      ipcRenderer,
      webUtils,
      contextBridge: {
        exposeInMainWorld(): never {
          throw new Error('contextBridge API can only be used when contextIsolation is enabled');
        },
      },
    },
  };
  const module = { exports: {} };
  preload(
    name => {
      if (name in modules) return modules[name];
      throw new Error(`module not found: ${name}`);
    },
    module,
    module.exports,
  );
}

function watchUser(peer: Peer): void {
  addEventListener('focus', () => peer.send('focused'));
  // A page is hidden only while its window is minimized.
  addEventListener('visibilitychange', () => peer.send('hidden', document.hidden));
  addEventListener('resize', () => peer.send('resized', innerWidth, innerHeight));
  addEventListener('keyup', event => {
    // A page that handles F10 itself and prevents the default keeps the key.
    if (event.key === 'F10' && !event.defaultPrevented) peer.send('menuBarWanted');
  });
  addEventListener('contextmenu', event => {
    if (event.defaultPrevented) return;
    event.preventDefault();
    // At the window, event.target would name only the host of a shadow tree; the path begins with
    // the innermost element of an open one.
    const target = event.composedPath()[0] as Element;
    const request: ContextMenuRequest = {
      x: event.clientX,
      y: event.clientY,
      selectionText: String(getSelection()),
      linkURL: target.closest('a')?.href ?? '',
      isEditable: target.matches('input, textarea, [contenteditable]'),
    };
    peer.send('contextMenu', request);
  });
}
