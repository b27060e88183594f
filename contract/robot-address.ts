/** The host name under which the robot on the USB cable is addressed. It is never looked up on the network. */
export const QUILLMARK_USB = 'quillmark-usb';

export const DEFAULT_HTTP_PORT = 31950;
export const DEFAULT_HTTPS_PORT = 32313;

const LOCAL_TRANSPORT_HOSTS: readonly string[] = ['localhost', '127.0.0.1', '::1', QUILLMARK_USB];

/** Hosts that are the robot itself or its cable: always plain HTTP. */
export function isLocalTransportHostname(hostname: string): boolean {
  return LOCAL_TRANSPORT_HOSTS.includes(hostname);
}

/** The form in which an address stands in a URL: IPv6 literals go in brackets. */
export function hostForUrl(hostname: string): string {
  return hostname.includes(':') && !hostname.startsWith('[') ? `[${hostname}]` : hostname;
}

export interface RobotOriginOptions {
  token?: string | null;
  secure?: boolean;
}

/** Scheme, host and port of a robot's HTTP API. A login or `secure` asks for HTTPS, and HTTPS has its own port. */
export function getRobotOrigin(
  hostname: string,
  port: number | null | undefined,
  { token, secure }: RobotOriginOptions = {},
): string {
  const isSecure = !isLocalTransportHostname(hostname) && (secure === true || Boolean(token));
  const defaultPort = isSecure ? DEFAULT_HTTPS_PORT : DEFAULT_HTTP_PORT;
  const effectivePort = port == null || port === DEFAULT_HTTP_PORT ? defaultPort : port;
  return `${isSecure ? 'https' : 'http'}://${hostForUrl(hostname)}:${effectivePort}`;
}
