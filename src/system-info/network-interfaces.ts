/*
 * Lists the computer's external addresses and polls them for changes, since a monitor here
 * compares snapshots instead of waiting for an event.
 */
import { networkInterfaces } from 'node:os';
import { isDeepStrictEqual } from 'node:util';
import type { NetworkInterface } from '#contract/system-info.ts';

/** Every address of this computer that others can reach. */
export function getActiveInterfaces(): NetworkInterface[] {
  // One record per address: an interface with an IPv4 and an IPv6 address appears twice under the
  // same name.
  return Object.entries(networkInterfaces()).flatMap(([name, addresses = []]) =>
    addresses.filter(({ internal }) => !internal).map(address => ({ ...address, name })),
  );
}

export interface NetworkInterfaceMonitor {
  stop: () => void;
}

export function createNetworkInterfaceMonitor({
  pollInterval,
  onInterfaceChange,
}: {
  pollInterval: number;
  onInterfaceChange: (interfaces: NetworkInterface[]) => void;
}): NetworkInterfaceMonitor {
  // The state at creation is the baseline and is not announced.
  let known = getActiveInterfaces();
  const timer = setInterval(() => {
    const current = getActiveInterfaces();
    // Each poll builds new objects, so they are compared by content; a different order counts as a
    // change too.
    if (isDeepStrictEqual(current, known)) return;
    known = current;
    onInterfaceChange(current);
  }, pollInterval);
  return { stop: () => clearInterval(timer) };
}
