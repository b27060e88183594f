import type { OutgoingHttpHeaders } from 'node:http';

/** An answer that needs more than a body: handlers return anything else as the JSON body of a 200. */
export class Reply {
  status: number;
  body: unknown;
  headers: OutgoingHttpHeaders;

  constructor(status: number, body?: unknown, headers: OutgoingHttpHeaders = {}) {
    this.status = status;
    this.body = body;
    this.headers = headers;
  }
}

/** Thrown by handlers; becomes an answer with an error status. */
export class Refusal extends Error {
  status: number;
  body: object;

  constructor(status: number, message: string, body: object) {
    super(message);
    this.status = status;
    this.body = body;
  }
}

/** Ends the request with the robot server's usual error body. */
export function refuse(status: number, id: string, detail: string, more: object = {}): never {
  throw new Refusal(status, detail, {
    errors: [{ id, title: id, detail, ...more }],
    message: detail,
  });
}

/** Services beside the robot server, such as the update server, say it shorter. */
export function refuseWithMessage(status: number, message: string): never {
  throw new Refusal(status, message, { message });
}

export function created(body: unknown): Reply {
  return new Reply(201, body);
}

/** The thing or, when there is none, the answer 404. */
export function found<Thing>(thing: Thing | null | undefined, what: string): Thing {
  return thing ?? refuse(404, 'NotFound', `There is no ${what}.`);
}
