/*
 * Checks how an analysis, whole or with fields left out, maps to a status for display and for
 * setting up a run. One table feeds the same input to both functions, and a separate test covers
 * recognizing a refusal of the older robot's protocols.
 */
import { expect, test } from 'vitest';
import type { ProtocolAnalysisOutput } from '#contract/protocols.ts';
import { getAnalysisStatus, getStoredAnalysisStatus, isQM2ProtocolRefused } from './analysis-status.ts';

/**
 * The baseline that both functions call complete. Rows spread it and override single fields, so
 * each shows the effect of its own change.
 */
const complete = { commands: [], liquids: [], runTimeParameters: [], errors: [], result: 'ok' } as const;
/**
 * The detail goes on after the sentence that isQM2ProtocolRefused searches for, so the match has
 * to work on a part of the text.
 */
const error = { detail: 'This protocol is designed for an VA-2 robot. Use its own app.' };
/**
 * Has a result but no locationSequence, which makes it stale for a run and leaves the displayed
 * status alone.
 */
const oldLoad = { commandType: 'loadLabware', result: { labwareId: 'plate' } };

// forRun is given only where the two functions differ. The rows also fix the order of the checks:
// the required parameter wins over a filled errors list, and absent runTimeParameters give 'stale'
// before the errors are looked at.
test.each<[string, object | null, { shown: string; forRun?: string }]>([
  ['none', null, { shown: 'missing' }],
  ['a good one', complete, { shown: 'complete' }],
  ['a failed one', { ...complete, errors: [error] }, { shown: 'error' }],
  [
    'one that lacks a file',
    { ...complete, result: 'parameter-value-required', errors: [error] },
    { shown: 'parameterRequired' },
  ],
  ['a failed one without parameters', { errors: [error], liquids: [], commands: [] }, { shown: 'stale' }],
  ['one without liquids', { ...complete, liquids: null }, { shown: 'stale', forRun: 'complete' }],
  ['one without exact places', { ...complete, commands: [oldLoad] }, { shown: 'complete', forRun: 'stale' }],
  ['any JSON', {}, { shown: 'stale' }],
])('of %s', (_case, analysis, { shown, forRun = shown }) => {
  // The cast lets through rows that lack fields the type demands, which is the point of the test.
  const given = analysis as ProtocolAnalysisOutput | null;
  expect([getAnalysisStatus(false, given), getStoredAnalysisStatus(given)]).toEqual([shown, forRun]);
  // A running analysis wins over whatever is stored, even null.
  expect(getAnalysisStatus(true, given)).toBe('loading');
});

test('a refusal that names the older robot is told apart from other errors', () => {
  // The telling error comes second, so looking at the first one alone would fail.
  const refused = { errors: [{ detail: 'Line 3' }, error] } as ProtocolAnalysisOutput;
  // Null and an object without errors must both give false rather than throw.
  expect([refused, null, {}].map(analysis => isQM2ProtocolRefused(analysis))).toEqual([true, false, false]);
});
