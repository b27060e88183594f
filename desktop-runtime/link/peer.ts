/*
 * Carries one-way messages and answered requests over a channel that takes only text. What leaves
 * goes through `post`, what arrives must be handed to `receive`, and `services` holds what the
 * other end can call. A request waits under its number until an answer or a failure brings that
 * number back, or until `close` rejects it.
 */
import { decodeMessage, encodeMessage } from './clone.ts';

type Envelope =
  | { kind: 'message'; name: string; args: unknown[] }
  | { kind: 'request'; id: number; name: string; args: unknown[] }
  | { kind: 'answer'; id: number; value: unknown }
  | { kind: 'failure'; id: number; reason: string };

// biome-ignore lint/suspicious/noExplicitAny: each service states the arguments that its caller sends
export type Services = Record<string, (...args: any[]) => unknown>;

/** One end of the link between a page and the main process; both ends are alike. */
export interface Peer {
  send: (name: string, ...args: unknown[]) => void;
  request: (name: string, ...args: unknown[]) => Promise<unknown>;
  receive: (text: string) => void;
  /** Fails every request that still waits for its answer. */
  close: (reason: string) => void;
}

export function createPeer(post: (text: string) => void, services: Services): Peer {
  const waiting = new Map<number, { resolve: (value: unknown) => void; reject: (error: Error) => void }>();
  // Each end counts for itself. Equal numbers don't clash, because answers are looked up only
  // among the requests sent from here.
  let lastId = 0;

  function postEnvelope(envelope: Envelope): void {
    post(encodeMessage(envelope));
  }

  async function serve(id: number, name: string, args: unknown[]): Promise<void> {
    try {
      // An unknown name is answered with `undefined`. A result that can't be cloned throws in the
      // next line and so becomes a failure.
      const value = await services[name]?.(...args);
      postEnvelope({ kind: 'answer', id, value });
    } catch (error) {
      // Only text crosses: a `TypeError` with the message "no" arrives as a plain `Error` saying
      // "TypeError: no".
      postEnvelope({ kind: 'failure', id, reason: String(error) });
    }
  }

  return {
    send(name, ...args) {
      postEnvelope({ kind: 'message', name, args });
    },
    request(name, ...args) {
      return new Promise((resolve, reject) => {
        const id = ++lastId;
        // Arguments that can't be cloned throw here and reject the promise before anything is
        // stored in `waiting`.
        postEnvelope({ kind: 'request', id, name, args });
        waiting.set(id, { resolve, reject });
      });
    },
    receive(text) {
      const envelope = decodeMessage(text) as Envelope;
      switch (envelope.kind) {
        case 'message':
          services[envelope.name]?.(...envelope.args);
          return;
        case 'request':
          void serve(envelope.id, envelope.name, envelope.args);
          return;
      }
      const request = waiting.get(envelope.id);
      waiting.delete(envelope.id);
      if (envelope.kind === 'answer') request?.resolve(envelope.value);
      else request?.reject(new Error(envelope.reason));
    },
    close(reason) {
      for (const { reject } of waiting.values()) reject(new Error(reason));
      waiting.clear();
    },
  };
}
