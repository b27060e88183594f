import { createSocket, type Socket } from 'node:dgram';
import { networkInterfaces } from 'node:os';
import { isDeepStrictEqual } from 'node:util';
import type { MulticastDNS, ResponsePacket } from 'multicast-dns';
import type { Logger } from '#contract/logger.ts';
import { readServices, robotOfService, SERVICE_TYPE } from './mdns-services.ts';
import { type RepeatedCall, repeatCall } from './repeat-call.ts';
import type { MdnsService } from './state.ts';

/** Between one search and the next; the last one repeats. */
const QUERY_INTERVAL_MS = [4000, 8000, 16_000, 32_000, 64_000, 128_000];
const INTERFACE_CHECK_INTERVAL_MS = 5000;

/** Another program may keep the port to itself, and end before this one. */
const PORT_RETRY_INTERVAL_MS = 30_000;

/** Without a network there are still the robots that are simulated on this computer. */
const LOOPBACK = '127.0.0.1';

export interface MdnsBrowser {
  /** Starts the search afresh, also when it is under way. */
  start: () => void;
  stop: () => void;
}

export interface MdnsBrowserOptions {
  onService: (service: MdnsService) => void;
  /** Services on other ports belong to other devices. */
  ports: readonly number[];
  logger?: Logger;
}

interface NetworkAddress {
  name: string;
  address: string;
}

/** Finds robots that advertise themselves on the networks of this computer. */
export function createMdnsBrowser(options: MdnsBrowserOptions): MdnsBrowser {
  const { ports, logger } = options;
  let stopSearch: (() => void) | null = null;

  function start(): void {
    stop();
    logger?.debug('Creating _http._tcp mDNS browser', { ports });
    stopSearch = startSearch(options, start);
  }

  function stop(): void {
    if (!stopSearch) return;
    logger?.debug('Stopping mDNS browser');
    stopSearch();
    stopSearch = null;
  }

  return { start, stop };
}

/** Searches on the interfaces that are there now, and asks for a restart once they have changed. */
function startSearch({ onService, ports, logger }: MdnsBrowserOptions, restart: () => void): () => void {
  const interfaces = getSystemInterfaces();
  const tasks: RepeatedCall[] = [];
  let browser: MulticastDNS | null = null;
  let isStopped = false;

  const reportError = (error: Error): void => logger?.error('Unexpected mDNS browser error', { error });

  async function open(): Promise<void> {
    // Loaded only now, as the first window doesn't wait for it.
    const { default: createBrowser } = await import('multicast-dns');
    if (isStopped) return;
    const socket = createSocket({ type: 'udp4', reuseAddr: true });
    browser = createBrowser({ socket });
    browser.on('error', reportError);
    browser.once('error', () =>
      tasks.push(repeatCall({ handler: restart, interval: PORT_RETRY_INTERVAL_MS })),
    );
    // Also tells of every packet that can't be read, whichever device sent it.
    browser.on('warning', (error: Error) => logger?.debug('mDNS browser warning', { error }));
    browser.on('response', reportRobots);
    browser.once('ready', () => {
      tasks.push(
        repeatCall({
          handler: () => void queryMdns(socket),
          interval: QUERY_INTERVAL_MS,
          callImmediately: true,
        }),
        repeatCall({ handler: pollNetworkInterfaces, interval: INTERFACE_CHECK_INTERVAL_MS }),
      );
    });
  }

  /** The socket sends on one interface at a time. */
  async function queryMdns(socket: Socket): Promise<void> {
    logger?.debug('Sending mDNS discovery query');
    const targets = interfaces.length > 0 ? interfaces.map(({ address }) => address) : [LOOPBACK];
    for (const address of targets) {
      if (isStopped) return;
      try {
        socket.setMulticastInterface(address);
        await new Promise<void>((resolve, reject) => {
          browser?.query(SERVICE_TYPE, 'PTR', error => (error ? reject(error) : resolve()));
        });
      } catch (error) {
        reportError(error as Error);
      }
    }
  }

  function pollNetworkInterfaces(): void {
    logger?.silly('Checking network interfaces for changes');
    const { interfacesMatch, extra, missing } = compareInterfaces(interfaces, getSystemInterfaces());
    if (interfacesMatch) return;
    logger?.debug('Restarting mDNS due to network interface mismatch', { extra, missing });
    restart();
  }

  function reportRobots(packet: ResponsePacket): void {
    for (const service of readServices(packet)) {
      const robot = robotOfService(service, ports);
      if (robot) onService(robot);
      else logger?.silly('Ignoring mDNS service', { service });
    }
  }

  open().catch(reportError);
  return () => {
    isStopped = true;
    for (const task of tasks) task.cancel();
    browser?.removeListener('response', reportRobots);
    browser?.destroy();
  };
}

export function getSystemInterfaces(): NetworkAddress[] {
  return Object.entries(networkInterfaces()).flatMap(([name, addresses = []]) =>
    addresses
      .filter(({ family, internal }) => family === 'IPv4' && !internal)
      .map(({ address }) => ({ name, address })),
  );
}

/** What the first list has beyond the second, and what it lacks. */
export function compareInterfaces(
  target: readonly NetworkAddress[],
  compare: readonly NetworkAddress[],
): { interfacesMatch: boolean; extra: NetworkAddress[]; missing: NetworkAddress[] } {
  const without = (list: readonly NetworkAddress[], others: readonly NetworkAddress[]): NetworkAddress[] =>
    list.filter(entry => !others.some(other => isDeepStrictEqual(entry, other)));
  const extra = without(target, compare);
  const missing = without(compare, target);
  return { interfacesMatch: extra.length === 0 && missing.length === 0, extra, missing };
}
