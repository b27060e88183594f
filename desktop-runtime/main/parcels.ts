import { randomUUID } from 'node:crypto';
import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

/** Messages on their way between this process and a page that are too large for the browser's control link. */
export interface Parcels {
  /** Where pages fetch and leave them; nobody else can guess it. */
  address: string;
  /** Keeps a message until a page fetches it; gives its name there. */
  leave: (text: string) => string;
  /** The message that a page has left under a name. */
  take: (name: string) => string;
}

let opening: Promise<Parcels> | null = null;

export function openParcels(): Promise<Parcels> {
  opening ??= open();
  return opening;
}

async function open(): Promise<Parcels> {
  const kept = new Map<string, string>();
  const secret = `/${randomUUID()}/`;

  function leave(text: string): string {
    const name = randomUUID();
    kept.set(name, text);
    return name;
  }

  function take(name: string): string {
    const text = kept.get(name);
    if (text === undefined) throw new Error(`No message is kept under ${name}`);
    kept.delete(name);
    return text;
  }

  async function answer(request: IncomingMessage, response: ServerResponse): Promise<void> {
    const path = request.url ?? '';
    const name = path.slice(secret.length);
    if (!path.startsWith(secret) || (request.method === 'GET' && !kept.has(name))) {
      response.writeHead(404).end();
      return;
    }
    response.setHeader('access-control-allow-origin', '*');
    response.end(request.method === 'GET' ? take(name) : leave(await readText(request)));
  }

  const server = createServer((request, response) => {
    // A page may close while it is still sending.
    answer(request, response).catch(() => response.destroy());
  });
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve));
  server.unref();

  return {
    address: `http://127.0.0.1:${(server.address() as AddressInfo).port}${secret}`,
    leave,
    take,
  };
}

async function readText(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = [];
  for await (const chunk of request) chunks.push(chunk as Buffer);
  return Buffer.concat(chunks).toString();
}
