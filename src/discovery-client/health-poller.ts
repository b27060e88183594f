import type { Logger } from '#contract/logger.ts';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { pollHealth } from './health.ts';
import type { Address, HealthPollResult } from './state.ts';

export interface HealthPoller {
  /** Starts polling, or goes on with another list or pace. What is left out stays as it was. */
  start: (config?: { interval?: number; list?: readonly Address[] }) => void;
  stop: () => void;
}

export interface HealthPollerOptions {
  onPollResult: (result: HealthPollResult) => void;
  logger?: Logger;
}

/** Polls each address of a list once in an interval, the requests spread evenly over it. */
export function createHealthPoller({ onPollResult, logger }: HealthPollerOptions): HealthPoller {
  let interval = 0;
  /** In the order in which they will be polled. */
  let queue: Address[] = [];
  let timer: NodeJS.Timeout | null = null;
  /** Address → when its last reported poll had started. */
  const lastReported = new Map<string, number>();
  let isAskingOnCable = false;

  function start({
    interval: newInterval = interval,
    list = queue,
  }: Parameters<HealthPoller['start']>[0] = {}): void {
    const isSameList = hasSameAddresses(list, queue);
    const isNewTimerNeeded = !timer || newInterval !== interval || !isSameList;
    interval = newInterval;
    if (!isSameList) queue = withKnownFirst(list, queue);
    if (!isNewTimerNeeded || queue.length === 0 || interval === 0) {
      logger?.debug('poller (re)start called but no new interval needed');
      return;
    }
    stop();
    logger?.debug('starting new health poll interval');
    timer = setInterval(pollNext, interval / queue.length);
  }

  function stop(): void {
    logger?.debug('stopping health poller');
    lastReported.clear();
    if (timer) clearInterval(timer);
    timer = null;
  }

  function pollNext(): void {
    const address = queue.shift();
    if (!address) return;
    queue.push(address);
    void pollAndReport(address);
  }

  async function pollAndReport(address: Address): Promise<void> {
    const { ip, port } = address;
    const isOnCable = ip === QUILLMARK_USB;
    // Requests take turns there: behind a long one, polls would only queue up.
    if (isOnCable && isAskingOnCable) return;
    if (isOnCable) isAskingOnCable = true;
    logger?.silly('Polling health', { ip, port });
    const startTime = performance.now();
    try {
      const result = await pollHealth(address, logger);
      // Polls of one address may overlap, and only the latest counts.
      if (!timer || startTime <= (lastReported.get(ip) ?? 0)) return;
      logger?.silly('Poll completed', { ip, port, result });
      onPollResult(result);
      lastReported.set(ip, startTime);
    } catch (error) {
      logger?.error('Unexpected poll error', { ip, port, error });
    } finally {
      if (isOnCable) isAskingOnCable = false;
    }
  }

  return { start, stop };
}

/** Whether both lists lead to the same polls, in whatever order. */
export function hasSameAddresses(a: readonly Address[], b: readonly Address[]): boolean {
  const [keysOfA, keysOfB] = [a, b].map(list => new Set(list.map(({ ip, port }) => `${ip} ${port}`)));
  return keysOfA!.size === keysOfB!.size && [...keysOfA!].every(key => keysOfB!.has(key));
}

/** Addresses that are already polled keep their turn before new ones. */
function withKnownFirst(list: readonly Address[], known: readonly Address[]): Address[] {
  const knownIps = new Set(known.map(({ ip }) => ip));
  const byIp = new Map(list.map(address => [address.ip, address]));
  const ordered = [...byIp.values()];
  return [...ordered.filter(({ ip }) => knownIps.has(ip)), ...ordered.filter(({ ip }) => !knownIps.has(ip))];
}
