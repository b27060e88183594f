/*
 * Sorts stored protocols by name or time of change, and tells whether a stored text is a known
 * order. The hook wraps the pure function in a memo, so the same key and the same array give back
 * the same sorted array.
 */
import { useMemo } from 'react';
import type { ProtocolSort } from '#contract/config.ts';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { getStoredProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';

interface Sortable {
  protocol: StoredProtocolData;
  name: string;
  modified: number;
}

/**
 * Reverse isn't a mirror of alphabetical: equal names give 0 there, and the stable sort leaves
 * them in their incoming order, whereas alphabetical puts the newer first.
 */
const COMPARE: Record<ProtocolSort, (a: Sortable, b: Sortable) => number> = {
  alphabetical: (a, b) => compareTexts(a.name, b.name) || b.modified - a.modified,
  reverse: (a, b) => compareTexts(b.name, a.name),
  recent: (a, b) => b.modified - a.modified,
  oldest: (a, b) => a.modified - b.modified,
};

/**
 * Object.hasOwn keeps out inherited names such as toString, which the in operator would accept.
 */
export function isProtocolSort(key: string | null): key is ProtocolSort {
  return key !== null && Object.hasOwn(COMPARE, key);
}

export function useSortedProtocols(
  sortKey: ProtocolSort,
  protocols: readonly StoredProtocolData[],
): StoredProtocolData[] {
  return useMemo(() => sortProtocols(sortKey, protocols), [sortKey, protocols]);
}

/** A sorted copy. Names are compared regardless of case, but else sign by sign. */
export function sortProtocols(
  sortKey: ProtocolSort,
  protocols: readonly StoredProtocolData[],
): StoredProtocolData[] {
  // The name is worked out once per protocol instead of at every comparison. The first map also
  // makes a new array, so the in-place sort leaves the caller's untouched.
  return protocols
    .map((protocol): Sortable => {
      const { protocolKey, srcFileNames, mostRecentAnalysis, modified } = protocol;
      const name = getStoredProtocolDisplayName(protocolKey, srcFileNames, mostRecentAnalysis);
      return { protocol, name: String(name).toLowerCase(), modified };
    })
    .sort(COMPARE[sortKey])
    .map(({ protocol }) => protocol);
}

function compareTexts(a: string, b: string): number {
  if (a === b) return 0;
  return a < b ? -1 : 1;
}
