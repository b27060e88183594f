/*
 * Turns two byte streams into commands that return promises and events that call listeners, for
 * the browser as a whole and for each session made with `session`. A command waits under its
 * number in a map that all sessions share, until the reply with that number settles it. A message
 * without a number is an event and goes to the listeners of its session. Once the input closes or
 * either pipe fails, all waiting commands are rejected and later ones are refused.
 */
import type { Readable, Writable } from 'node:stream';
import type { Protocol } from 'devtools-protocol';
import type { ProtocolMapping } from 'devtools-protocol/types/protocol-mapping.js';

type Commands = ProtocolMapping.Commands;
type Events = ProtocolMapping.Events;

const BROWSER_CLOSED = 'the browser has closed';
const PAGE_CLOSED = 'the page has closed';

/** The browser itself, or one page of it. */
export interface Session {
  send: <Method extends keyof Commands>(
    method: Method,
    ...params: Commands[Method]['paramsType']
  ) => Promise<Commands[Method]['returnType']>;
  on: <Name extends keyof Events>(name: Name, listener: (...params: Events[Name]) => void) => void;
}

export interface BrowserConnection extends Session {
  session: (sessionId: string) => Session;
}

interface WaitingRequest {
  sessionId: string | undefined;
  resolve: (value: never) => void;
  reject: (error: Error) => void;
}

interface Message {
  id?: number;
  method?: string;
  params?: unknown;
  result?: unknown;
  error?: { message: string };
  sessionId?: string;
}

/**
 * Speaks the browser's control protocol over a pair of pipes: messages are JSON, each ended by a zero byte.
 * The pipes are private to this process, unlike a control port.
 */
export function connectToBrowser(output: Writable, input: Readable): BrowserConnection {
  const waiting = new Map<number, WaitingRequest>();
  // The browser's own session stands under the key `undefined`, which is also what a message
  // without a `sessionId` looks up.
  const listeners = new Map<string | undefined, Map<string, Array<(...params: never[]) => void>>>();
  let lastId = 0;
  let closed = false;

  function createSession(sessionId?: string): Session {
    const own = new Map<string, Array<(...params: never[]) => void>>();
    // Asking again for the same session replaces this entry, and listeners added through the
    // earlier object are no longer called.
    listeners.set(sessionId, own);
    return {
      send(method, ...params) {
        if (closed) return Promise.reject(new Error(`${method}: ${BROWSER_CLOSED}`));
        return new Promise((resolve, reject) => {
          const id = ++lastId;
          const fail = (error: Error) => reject(new Error(`${method}: ${error.message}`));
          waiting.set(id, { sessionId, resolve, reject: fail });
          output.write(`${JSON.stringify({ id, method, params: params[0] ?? {}, sessionId })}\0`);
        });
      },
      on(name, listener) {
        // The list is replaced, not extended, so a listener added while an event is being
        // delivered first hears the next one.
        own.set(name, [...(own.get(name) ?? []), listener as (...params: never[]) => void]);
      },
    };
  }

  function receive({ id, method, params, result, error, sessionId }: Message): void {
    if (id === undefined) {
      for (const listener of listeners.get(sessionId)?.get(method ?? '') ?? []) {
        callListener(() => listener(params as never));
      }
      if (method === 'Target.detachedFromTarget') {
        endSession((params as Protocol.Target.DetachedFromTargetEvent).sessionId);
      }
      return;
    }
    // A reply whose request was rejected in the meantime finds no entry and is dropped.
    const request = waiting.get(id);
    waiting.delete(id);
    if (error) request?.reject(new Error(error.message));
    else request?.resolve(result as never);
  }

  /** The browser leaves the last requests to a page that closes without an answer. */
  function endSession(sessionId: string): void {
    listeners.delete(sessionId);
    for (const [id, request] of waiting) {
      if (request.sessionId !== sessionId) continue;
      waiting.delete(id);
      request.reject(new Error(PAGE_CLOSED));
    }
  }

  // Bytes of a message whose zero byte hasn't come yet. They are joined before decoding, as a
  // chunk may end inside a character. The chunks `{"id":` and `1}\0{` give the message `{"id":1}`
  // and leave `{` here.
  let pending: Buffer[] = [];
  input.on('data', (chunk: Buffer) => {
    let start = 0;
    for (let end = chunk.indexOf(0); end >= 0; end = chunk.indexOf(0, start)) {
      const text = Buffer.concat([...pending, chunk.subarray(start, end)]).toString();
      pending = [];
      start = end + 1;
      receive(JSON.parse(text) as Message);
    }
    if (start < chunk.length) pending.push(chunk.subarray(start));
  });
  function close(): void {
    // May run twice, since a stream that fails usually closes too; by then nothing is waiting any
    // more.
    closed = true;
    for (const { reject } of waiting.values()) reject(new Error(BROWSER_CLOSED));
    waiting.clear();
  }
  input.on('close', close);
  input.on('error', close);
  output.on('error', close);

  return { ...createSession(), session: createSession };
}

/** A listener that throws must not take the messages behind it along: its error surfaces as an uncaught one. */
function callListener(call: () => void): void {
  try {
    call();
  } catch (error) {
    setImmediate(() => {
      throw error;
    });
  }
}
