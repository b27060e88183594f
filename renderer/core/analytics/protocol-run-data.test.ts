/*
 * Runs the collected function for three kinds of record and checks the report it builds. The
 * stored protocol is the same in each row, and there is neither a start time nor a robot, so the
 * rows differ only by their record. Each row lists just the fields that matter to it.
 */
import { expect, test } from 'vitest';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { makeGetProtocolRunAnalyticsData, type ProtocolRecord } from './protocol-run-data.ts';

const NOTHING = 'e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855';
const ABC = 'ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad';

/**
 * Has neither value nor default: a table counts as a custom value by its type alone.
 */
const csvFile = { type: 'csv_file', variableName: 'wells', displayName: 'Wells' } as const;
/**
 * Value and default are both 5, so this parameter exists but isn't customised.
 */
const volume = { type: 'int', variableName: 'volume', displayName: 'Volume', default: 5, value: 5 } as const;

test.each<[string, ProtocolRecord | null, object]>([
  [
    'a Python protocol',
    {
      config: { protocolType: 'python', apiVersion: [2, 20] },
      metadata: { apiLevel: '2.20', author: 'abc' },
      runTimeParameters: [volume],
    },
    {
      protocolAppName: 'Python API',
      protocolAppVersion: '2.20',
      protocolAuthor: ABC,
      protocolHasRunTimeParameters: true,
      protocolHasRunTimeParameterCustomValues: false,
    },
  ],
  [
    'a JSON protocol with a table of values',
    { config: { protocolType: 'json', schemaVersion: 8 }, metadata: [], runTimeParameters: [csvFile] },
    {
      protocolAppName: 'Stepwright',
      protocolAppVersion: '8.0',
      protocolAuthor: NOTHING,
      protocolHasRunTimeParameterCustomValues: true,
    },
  ],
  ['a protocol that has no analysis', null, { protocolType: '', pipettes: '', protocolAuthor: NOTHING }],
])(
  'usage events tell the kind of %s, and its author and text only as digests',
  async (_name, record, expected) => {
    // None of the records names a robot type, so the expected one has to come from this stored
    // analysis.
    const stored = {
      srcFiles: [new TextEncoder().encode('abc')],
      mostRecentAnalysis: { robotType: QM3_ROBOT_TYPE },
    } as unknown as StoredProtocolData;
    const { protocolRunAnalyticsData, runTime } = await makeGetProtocolRunAnalyticsData(
      record,
      stored,
      null,
      null,
    )();
    expect(protocolRunAnalyticsData).toMatchObject({
      ...expected,
      protocolText: ABC,
      robotType: QM3_ROBOT_TYPE,
      robotSerialNumber: '',
    });
    // Follows from the null start time, not from an elapsed time of zero.
    expect(runTime).toBe('--:--:--');
  },
);
