/*
 * Gives the page an object for sending messages, making requests and listening on channels.
 * Outgoing calls are cloned and passed to the peer; incoming ones enter through a separate deliver
 * function, which adds the event object and calls the listeners kept for the channel.
 */
import type { Peer } from '../link/peer.ts';

type Listener = (event: unknown, ...args: unknown[]) => void;

/** The page's messaging object, as far as the application uses it. */
export function createIpcRenderer(peer: Peer) {
  const listeners = new Map<string, Array<{ listener: Listener; isOnce: boolean }>>();

  function add(channel: string, listener: Listener, isOnce: boolean) {
    // Stores a new array instead of changing the old one, so that a loop running in emit() is not
    // disturbed by listeners that add or remove others.
    listeners.set(channel, [...(listeners.get(channel) ?? []), { listener, isOnce }]);
    return ipcRenderer;
  }

  function remove(channel: string, listener: Listener) {
    const current = listeners.get(channel) ?? [];
    // Of a listener added twice, only the later registration goes; an unknown one changes nothing.
    const index = current.findLastIndex(entry => entry.listener === listener);
    if (index >= 0) listeners.set(channel, current.toSpliced(index, 1));
    return ipcRenderer;
  }

  const ipcRenderer = {
    send(channel: string, ...args: unknown[]): void {
      // Refuses what the desktop runtime refuses, such as proxies.
      peer.send('ipc', channel, ...structuredClone(args));
    },
    async invoke(channel: string, ...args: unknown[]): Promise<unknown> {
      try {
        return await peer.request('ipcRequest', channel, ...structuredClone(args));
      } catch (error) {
        throw new Error(`Error invoking remote method '${channel}': ${(error as Error).message}`);
      }
    },
    emit(channel: string, event: unknown, ...args: unknown[]): boolean {
      const called = listeners.get(channel) ?? [];
      for (const { listener, isOnce } of called) {
        // Removed before it is called, so that a listener that emits on the same channel again is
        // not run a second time.
        if (isOnce) remove(channel, listener);
        try {
          listener(event, ...args);
        } catch (error) {
          // Reports the error without throwing it, so the remaining listeners still get the
          // message.
          reportError(error);
        }
      }
      return called.length > 0;
    },
    on: (channel: string, listener: Listener) => add(channel, listener, false),
    addListener: (channel: string, listener: Listener) => add(channel, listener, false),
    once: (channel: string, listener: Listener) => add(channel, listener, true),
    off: remove,
    removeListener: remove,
    removeAllListeners(channel?: string) {
      if (channel === undefined) listeners.clear();
      else listeners.delete(channel);
      return ipcRenderer;
    },
  };

  function deliver(channel: string, ...args: unknown[]): void {
    ipcRenderer.emit(channel, { sender: ipcRenderer, ports: [] }, ...args);
  }

  return { ipcRenderer, deliver };
}
