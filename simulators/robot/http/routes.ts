import type { IncomingHttpHeaders } from 'node:http';
import type { RobotUser } from '#contract/robot-api/access.ts';
import { findFault, type KindsOf } from './kinds.ts';
import { refuse } from './replies.ts';

export interface RobotRequest<Name extends string = string> {
  method: string;
  path: string;
  /** The parts of the path that the route names with a colon. */
  params: Record<Name, string>;
  query: URLSearchParams;
  headers: IncomingHttpHeaders;
  bytes: Buffer;
  /** Who sent it, when access control knows. */
  user: RobotUser | null;
}

export type Handler<Name extends string = string> = (request: RobotRequest<Name>) => unknown;

/** Method and path → what answers them. */
export type Routes = Record<string, Handler>;

type NamesIn<Route extends string> = Route extends `${string}:${infer Rest}`
  ? Rest extends `${infer Name}/${infer More}`
    ? Name | NamesIn<More>
    : Rest
  : never;

/** A table of routes whose handlers know the names in their paths: 'GET /runs/:runId' has `params.runId`. */
export function routes<Route extends string>(table: { [R in Route]: Handler<NamesIn<R>> }): Routes {
  return table as Routes;
}

export type RouteFinder = (method: string, path: string) => FoundRoute | null;

interface FoundRoute {
  route: string;
  handler: Handler;
  params: Record<string, string>;
}

export function createRouteFinder(tables: readonly Routes[]): RouteFinder {
  const entries = tables
    .flatMap(table => Object.entries(table))
    .map(([route, handler]) => {
      const [method, path = ''] = route.split(' ');
      const names = [...path.matchAll(/:(\w+)/g)].map(([, name = '']) => name);
      return { route, handler, method, names, pattern: new RegExp(`^${path.replace(/:\w+/g, '([^/]+)')}$`) };
    })
    // Paths without names win over those that would also match.
    .sort((a, b) => a.names.length - b.names.length);

  return (method, path) => {
    for (const { route, handler, names, pattern, ...entry } of entries) {
      const match = entry.method === method ? pattern.exec(path) : null;
      if (match == null) continue;
      const params = Object.fromEntries(names.map((name, index) => [name, decode(match[index + 1] ?? '')]));
      return { route, handler, params };
    }
    return null;
  };
}

function decode(part: string): string {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
}

// --- Bodies ---

/** The part of a request that has nothing to do with its route. */
export type Content = Pick<RobotRequest, 'bytes' | 'headers' | 'query'>;

/** Refuses a record without the members that are named. */
export function json<Body>({ bytes }: Content, members: Partial<KindsOf<Body>> = {}): Body {
  let body: unknown;
  try {
    body = JSON.parse(bytes.toString() || '{}');
  } catch {
    refuse(422, 'InvalidRequest', 'The body is not JSON.');
  }
  if (typeof body !== 'object' || body === null) refuse(422, 'InvalidRequest', 'The body is no record.');
  return check(body as Body & object, members);
}

function check<Body extends object>(body: Body, members: object): Body {
  const fault = findFault(body, members);
  return fault == null ? body : refuse(422, 'InvalidRequest', fault);
}

/** What most requests wrap into a `data` member. */
export function data<Data>(request: Content, members: Partial<KindsOf<Data>> = {}): Data {
  const { data } = json<{ data?: Data & object }>(request);
  if (typeof data !== 'object' || data === null) {
    return refuse(422, 'InvalidRequest', 'The body has no record "data".');
  }
  return check(data, members);
}

export async function form({ bytes, headers }: Content): Promise<FormData> {
  try {
    const type = headers['content-type'] ?? '';
    return await new Response(new Uint8Array(bytes), { headers: { 'content-type': type } }).formData();
  } catch {
    return refuse(422, 'InvalidRequest', 'The body is not a form.');
  }
}

/** A text that a form holds as JSON. */
export function jsonField<Value>(fields: FormData, name: string): Value | undefined {
  const text = fields.get(name);
  if (typeof text !== 'string') return undefined;
  try {
    return JSON.parse(text) as Value;
  } catch {
    return refuse(422, 'InvalidRequest', `The field ${name} is not JSON.`);
  }
}
