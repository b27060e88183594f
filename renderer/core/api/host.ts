import { isLocalTransportHostname } from '#contract/robot-address.ts';

/** Where and how to reach one robot. Copied and merged freely, never changed. */
export interface HostConfig {
  /** The address as discovery gives it, or the alias of the robot on the USB cable. */
  hostname: string;
  /** Null or absent: the default port. */
  port?: number | null;
  /** Carries requests another way than over the network. */
  requestor?: Requestor;
  /** Of the user who is logged in to this robot. It must appear in no log, no query key and no address. */
  token?: string | null;
  /** True asks for HTTPS also where nobody is logged in. False, beside a null token: no write adds the login. */
  secure?: boolean;
  /** Tells listeners for failures which robot it was. Never sent. */
  robotName?: string;
  /** For writes that no user asked for, such as setting the clock: a refusal must not log the user out. */
  isAutomatic?: boolean;
}

/** What requests are sent to. With null they fail at once. */
export type ApiHost = HostConfig | null;

/** Lies over the host of the page, to reach another robot or to reach the same one without its login. */
export type HostOverride = Partial<HostConfig> | null | undefined;

export const GET = 'GET';
export const POST = 'POST';
export const PATCH = 'PATCH';
export const DELETE = 'DELETE';
export const PUT = 'PUT';
export type HttpMethod = typeof GET | typeof POST | typeof PATCH | typeof DELETE | typeof PUT;

export type QueryParams = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** One request as it is handed to whatever carries it to the robot. */
export interface RequestDescription {
  method: HttpMethod;
  /** Scheme, host and port. */
  baseURL: string;
  /** The path. */
  url: string;
  params: QueryParams;
  /** A record to be sent as JSON, a text, or a multipart form. */
  data?: unknown;
  headers: Record<string, string>;
  /** "blob" for answers of raw bytes. */
  responseType?: string;
  /** Milliseconds after which it fails. Without it a read ends with a long silence, and all else may take any time. */
  timeout?: number;
  /** The time runs also while it still waits for a cable that others use. */
  expires?: boolean;
  /** Waits behind no command of which a cable has lost the answer. */
  isUrgent?: boolean;
  /** Has the browser ask anew whether the robot lets itself be written to there, though it knows from before. */
  asksPermission?: boolean;
  /** The answer grows with a protocol, so it may be far longer than others. */
  isDocument?: boolean;
  /** All other reads of the robot go first: a long list asks for it row by row. */
  canWait?: boolean;
}

export interface ApiResponse<Body = unknown> {
  data: Body;
  status: number;
  statusText: string;
  headers?: Record<string, string>;
}

export type Requestor = (request: RequestDescription) => Promise<ApiResponse>;

export function isLocalTransportHost(host: HostConfig): boolean {
  return isLocalTransportHostname(host.hostname);
}

/** Null where neither names a robot. Another address gets nothing of the page's robot, above all not its login. */
export function mergeHosts(host: HostConfig | null, override: HostOverride): HostConfig | null {
  if (override == null) return host;
  const { hostname = host?.hostname } = override;
  if (hostname === undefined) return null;
  return { ...(hostname === host?.hostname && host), ...override, hostname };
}
