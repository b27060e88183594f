/*
 * Turns a route finder into a request listener for Node's HTTP server. A request travels in, gets
 * its route and body, is authorized and then handled; whatever comes out, result or error, becomes
 * a `Reply` that travels back, is logged and sent. No state is kept between requests.
 */
import type { IncomingMessage, OutgoingHttpHeaders, RequestListener, ServerResponse } from 'node:http';
import { Refusal, Reply } from './replies.ts';
import type { RobotRequest, RouteFinder } from './routes.ts';

/** What a page from elsewhere may send: exactly this, so that anything more shows up as it would with a robot. */
const CROSS_ORIGIN_HEADERS: OutgoingHttpHeaders = {
  'access-control-allow-origin': '*',
  'access-control-allow-methods': 'GET, POST, PUT, PATCH, DELETE',
  'access-control-allow-headers':
    'Quillmark-Version, Quillmark-User-Notes, Authorization, authenticationBearer, Content-Type',
  'access-control-max-age': '600',
};

export interface ListenerOptions {
  findRoute: RouteFinder;
  /** Fills in who sent the request, or throws a `Refusal`. */
  authorize: (request: RobotRequest, route: string) => void;
  /** The way through the network, there and back: takes its time, or for ever. */
  travel?: (way: 'there' | 'back') => Promise<void>;
  log: (text: string) => void;
  warn: (text: string) => void;
}

const atOnce = async () => {};

export function createListener({
  findRoute,
  authorize,
  travel = atOnce,
  log,
  warn,
}: ListenerOptions): RequestListener {
  async function answer(incoming: IncomingMessage): Promise<Reply> {
    // `incoming.url` is normally just path and query, which `URL` can't parse without a base. The
    // host in the base is not used.
    const { pathname, searchParams } = new URL(incoming.url ?? '/', 'http://robot');
    const method = incoming.method ?? 'GET';
    await travel('there');
    // Preflight requests end here, before routing and authorization, so they succeed for any path.
    // `send` adds the headers that browsers look for.
    if (method === 'OPTIONS') return new Reply(204);

    const found = findRoute(method, pathname);
    const request: RobotRequest = {
      method,
      path: pathname,
      params: found?.params ?? {},
      query: searchParams,
      headers: incoming.headers,
      bytes: await readBody(incoming),
      user: null,
    };
    if (found == null) {
      warn(`nothing answers ${method} ${pathname}`);
      const detail = `${method} ${pathname} was not found.`;
      return new Reply(404, { errors: [{ id: 'NotFound', title: 'Not found', detail }], message: detail });
    }
    // Has to come before the handler, which may read `request.user`. When it throws, the handler
    // doesn't run.
    authorize(request, found.route);
    const result = await found.handler(request);
    // A handler that returns nothing, or null, is answered with 200 and `{}`.
    return result instanceof Reply ? result : new Reply(200, result ?? {});
  }

  return (incoming, response) => {
    answer(incoming)
      .catch((error: Error) => {
        // A `Refusal` is an ordinary answer and causes no warning. Any other error is logged with
        // its stack, while the client gets 500 and the message alone.
        if (error instanceof Refusal) return new Reply(error.status, error.body);
        warn(`${incoming.method} ${incoming.url} failed: ${error.stack}`);
        const detail = error.message;
        return new Reply(500, {
          errors: [{ id: 'UnexpectedError', title: 'Unexpected error', detail }],
          message: detail,
        });
      })
      .then(async reply => {
        await travel('back');
        log(`${incoming.method} ${incoming.url} ${reply.status}`);
        send(reply, response);
      });
  };
}

async function readBody(incoming: IncomingMessage): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of incoming) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks);
}

function send({ status, body, headers }: Reply, response: ServerResponse): void {
  const isBytes = body instanceof Uint8Array;
  // A `Buffer` is a `Uint8Array` too and goes out unchanged. An undefined body becomes empty
  // content, whereas null is sent as the JSON text `null`.
  const content = isBytes ? body : body === undefined ? '' : JSON.stringify(body);
  // The reply's own headers are spread last, so they can replace the defaults, such as the content
  // type. The length is counted in bytes, not characters: "é" counts as two.
  response.writeHead(status, {
    ...CROSS_ORIGIN_HEADERS,
    ...(status !== 204 && {
      'content-type': isBytes ? 'application/octet-stream' : 'application/json',
      'content-length': Buffer.byteLength(content),
    }),
    ...headers,
  });
  response.end(status === 204 ? undefined : content);
}
