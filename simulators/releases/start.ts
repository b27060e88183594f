/*
 * Runs a small HTTP server on this computer that offers robot software and an application release,
 * both made up by the program itself. The two list functions turn the options into pairs of a path
 * and a reader, which are merged into one map at the start. A request looks its path up in that
 * map, calls the reader and gets the result in slow steps. The listings name the same paths that
 * are keys of the map, so whoever reads a listing can fetch its files here.
 */
import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { createServer, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as sleep } from 'node:timers/promises';
import type { RobotUpdateTarget } from '#contract/updates.ts';
import { createSystemFile } from './robot-software.ts';

const TARGETS: RobotUpdateTarget[] = ['zevo', 'qm2'];

/** Slow enough to watch. */
const BYTES_PER_STEP = 400_000;
const MILLISECONDS_PER_STEP = 50;
const BYTES_OF_APPLICATION = 30_000_000;

export interface ReleaseServerOptions {
  /** Of the application. Robots get the software of the same version. */
  version: string;
  /** Of the application's release that is offered. */
  newVersion: string;
}

export interface ReleaseServer {
  url: string;
  stop: () => Promise<void>;
}

type Read = () => string | Uint8Array;

/**
 * Serves what the maker's servers do:
 *
 * - `/robots/zevo/releases.json` and `/robots/qm2/releases.json` list the releases of the robot software.
 * - `/app/latest.yml`, `/app/latest-mac.yml`, `/app/latest-linux.yml` and the same for the other channels name the
 *   application's newest release.
 */
export async function startReleaseServer(options: ReleaseServerOptions): Promise<ReleaseServer> {
  const server = createServer();
  // Port 0 lets the system choose a free port. It is known only once the server listens, so the
  // wait has to come before the address is read and the listings, which contain the URL, are
  // built.
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const files = new Map([...listRobotReleases(url, options), ...listApplicationReleases(options)]);

  server.on('request', (request, response) => {
    // Only the path counts: a query such as `?noCache=1` is dropped before the lookup.
    const read = files.get(new URL(request.url ?? '/', url).pathname);
    if (read == null) response.writeHead(404).end();
    else void send(response, Buffer.from(read()));
  });
  return {
    url,
    async stop() {
      // The wait for the event begins before the closing, so that it cannot be missed. Without
      // `closeAllConnections`, a slow download would hold up the stop until its end.
      const closed = once(server, 'close');
      server.close();
      server.closeAllConnections();
      await closed;
    },
  };
}

async function send(response: ServerResponse, content: Uint8Array): Promise<void> {
  response.writeHead(200, { 'content-length': content.length });
  // The application takes 30,000,000 / 400,000 = 75 steps of 50 ms, so about 3.75 seconds. A
  // client that hangs up ends the loop early.
  for (let start = 0; start < content.length && !response.destroyed; start += BYTES_PER_STEP) {
    response.write(content.subarray(start, start + BYTES_PER_STEP));
    if (content.length > BYTES_PER_STEP) await sleep(MILLISECONDS_PER_STEP);
  }
  response.end();
}

function listRobotReleases(url: string, { version }: ReleaseServerOptions): [string, Read][] {
  return TARGETS.flatMap((target): [string, Read][] => {
    const system = `/robots/${target}/${target}-system-${version}.zip`;
    const notes = `/robots/${target}/release-notes-${version}.md`;
    const release = {
      fullImage: `${url}${system}`,
      system: `${url}${system}`,
      version,
      releaseNotes: `${url}${notes}`,
    };
    // The entries hold functions, so a system file is built only when it is requested.
    return [
      [`/robots/${target}/releases.json`, () => JSON.stringify({ productionV2: { [version]: release } })],
      [system, () => createSystemFile(target, version)],
      [notes, () => writeNotes(version)],
    ];
  });
}

function listApplicationReleases({ newVersion }: ReleaseServerOptions): [string, Read][] {
  const program = `/app/quillmark-${newVersion}.bin`;
  const content = Buffer.alloc(BYTES_OF_APPLICATION, newVersion);
  const sha512 = createHash('sha512').update(content).digest('base64');
  // Hash and size come from the very buffer that is served. The notes are indented by two spaces
  // on each line, because a YAML block ends at the first line that is not.
  const description = `version: ${newVersion}
files:
  - url: ${program}
    sha512: ${sha512}
    size: ${content.length}
path: ${program}
sha512: ${sha512}
releaseDate: '${new Date().toISOString()}'
releaseNotes: |
${writeNotes(newVersion).replace(/^/gm, '  ')}
`;
  const names = ['latest', 'beta', 'alpha'].flatMap(channel =>
    ['', '-mac', '-linux'].map(system => `/app/${channel}${system}.yml`),
  );
  return [...names.map((name): [string, Read] => [name, () => description]), [program, () => content]];
}

function writeNotes(version: string): string {
  return `# Version ${version}

## What is new

- This release comes from a simulated server and changes nothing but the version.

## Known issues

- Robots that run it are simulated, too.`;
}
