/*
 * Checks the four sort orders against one small list whose names differ partly in case only.
 */
import { expect, test } from 'vitest';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { sortProtocols } from './useSortedProtocols.ts';

function protocol(name: string, modified: number): StoredProtocolData {
  return { protocolKey: name, srcFileNames: [name], modified, srcFiles: [], mostRecentAnalysis: null };
}

/**
 * The two assays tie by name: alphabetical puts the newer first (3 before 1), while reverse keeps
 * them as listed here. Protocol 10 precedes Protocol 2 because the sign 1 precedes 2.
 */
const protocols = [
  protocol('assay', 1),
  protocol('Protocol 2', 4),
  protocol('Assay', 3),
  protocol('Protocol 10', 2),
];

test.each([
  ['alphabetical', ['Assay', 'assay', 'Protocol 10', 'Protocol 2']],
  ['reverse', ['Protocol 2', 'Protocol 10', 'assay', 'Assay']],
  ['recent', ['Protocol 2', 'Assay', 'Protocol 10', 'assay']],
  ['oldest', ['assay', 'Protocol 10', 'Assay', 'Protocol 2']],
] as const)('sorts in the order "%s"', (key, names) => {
  expect(sortProtocols(key, protocols).map(({ protocolKey }) => protocolKey)).toEqual(names);
});
