/*
 * Reduces the robot's networking status to at most one Wi-Fi and one Ethernet summary, with the
 * address and its prefix length split apart.
 */
import {
  INTERFACE_ETHERNET,
  INTERFACE_WIFI,
  type RobotNetworkInterface,
} from '#contract/robot-api/system.ts';
import type { RobotQueryOptions } from '#core/data/robot-query.ts';
import { useNetworkingStatusQuery } from '#core/data/system-queries.ts';

export interface NetworkInterfaceSummary {
  ipAddress: string | null;
  /** Such as 255.255.255.0. */
  subnetMask: string | null;
  macAddress: string | null;
  type: RobotNetworkInterface['type'];
}

export interface NetworkInterfaces {
  wifi: NetworkInterfaceSummary | null;
  ethernet: NetworkInterfaceSummary | null;
}

/** How the page's robot is connected, as it says itself. */
export function useRobotNetworkInterfaces(
  options?: Pick<RobotQueryOptions, 'refetchInterval'>,
): NetworkInterfaces {
  return splitNetworkInterfaces(useNetworkingStatusQuery(options).data?.interfaces);
}

/**
 * No data gives null for both. If several interfaces share a type, the first one wins.
 */
export function splitNetworkInterfaces(
  interfaces: Record<string, RobotNetworkInterface> = {},
): NetworkInterfaces {
  const summaries = Object.values(interfaces).map(summarize);
  const findType = (type: RobotNetworkInterface['type']) =>
    summaries.find(summary => summary.type === type) ?? null;
  return { wifi: findType(INTERFACE_WIFI), ethernet: findType(INTERFACE_ETHERNET) };
}

function summarize({ ipAddress, macAddress, type }: RobotNetworkInterface): NetworkInterfaceSummary {
  const [address = null, prefixLength] = ipAddress?.split('/') ?? [];
  return { ipAddress: address || null, subnetMask: toSubnetMask(Number(prefixLength)), macAddress, type };
}

function toSubnetMask(prefixLength: number): string | null {
  // Written as a negation so that NaN fails too. Zero must stay out: JavaScript would treat a
  // shift by 32 as a shift by 0.
  if (!(prefixLength > 0 && prefixLength <= 32)) return null;
  // For 20 the shift is 12, which clears the low 12 bits: 255.255.240.0.
  const mask = -1 << (32 - prefixLength);
  return [24, 16, 8, 0].map(shift => (mask >>> shift) & 0xff).join('.');
}
