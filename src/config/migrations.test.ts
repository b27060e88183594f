/*
 * Checks the chain of migrations from each version at which a record can enter it. Old records
 * aren't kept as samples: they are made by running the first steps on the oldest defaults, and the
 * remaining steps then have to lead to the same result as the whole chain. A second test puts user
 * choices into such records and follows which of them a later step overwrites.
 */
import { expect, test } from 'vitest';
import type { Config } from '#contract/config.ts';
import { DEFAULTS_V0 } from './defaults.ts';
import { MIGRATIONS, migrate } from './migrations.ts';
import type { JsonRecord } from './paths.ts';

/** The record as an installation of that version would have left it. */
function recordOfVersion(version: number, changes: object = {}): { version: number } {
  // Takes the steps at positions 0 to version - 1, so version 3 runs the steps to 1, 2 and 3, and
  // version 0 leaves the defaults as they are.
  const record = MIGRATIONS.slice(0, version).reduce<object>(
    (config, step) => step(config as JsonRecord),
    DEFAULTS_V0,
  );
  // Changes replace whole top-level entries: a ui given here drops the url and webPreferences that
  // the steps had left.
  return { ...record, version, ...changes };
}

/**
 * The step to 24 draws a random user id, so two runs of it differ there and nowhere else.
 */
function withoutIdentity(config: Config): unknown {
  return { ...config, userInfo: { userId: expect.any(String) } };
}

test('a record of any version becomes the same current record', () => {
  const fromStart = migrate(DEFAULTS_V0);
  expect(fromStart).toEqual({
    version: 31,
    devtools: false,
    reinstallDevtools: false,
    update: { channel: 'latest', hasJustUpdated: false, automaticallyDownloadUpdates: false },
    log: { level: { file: 'debug', console: 'info' } },
    ui: {
      width: 1024,
      height: 768,
      minWidth: 601,
      minHeight: 600,
      url: { protocol: 'file:', path: 'ui/index.html' },
      webPreferences: { webSecurity: true },
    },
    analytics: { appId: DEFAULTS_V0.analytics.appId, optedIn: true },
    userInfo: { userId: expect.stringMatching(/^[\da-f]{8}-[\da-f]{4}-4/) },
    discovery: { candidates: [], disableCache: false },
    labware: { directory: expect.stringMatching(/labware$/), showLabwareOffsetCodeSnippets: false },
    alerts: { ignored: [] },
    p10WarningSeen: {},
    calibration: { useTrashSurfaceForTipCal: null },
    python: { pathToPythonOverride: null },
    modules: { heaterShaker: { isAttached: false } },
    isOnDevice: false,
    protocols: {
      sendAllProtocolsToQM3: false,
      protocolsStoredSortKey: null,
      protocolsOnDeviceSortKey: null,
      pinnedProtocolIds: [],
      applyHistoricOffsets: true,
      pinnedQuickTransferIds: [],
      quickTransfersOnDeviceSortKey: null,
      hasDismissedQuickTransferIntro: false,
      includeProtocolSourceInRunDownload: false,
    },
    onDeviceDisplaySettings: {
      sleepMs: 604_800_000,
      brightness: 4,
      textSize: 1,
      unfinishedUnboxingFlowRoute: null,
    },
    robotSystemUpdate: { manifestUrls: { QM2: expect.any(String) } },
    language: { appLanguage: null, systemLanguage: null },
    audit: { logDirectory: null },
  });
  // At 31 no step is left to run, which shows that a current record passes through unchanged.
  for (let version = 1; version <= 31; version++) {
    expect(migrate(recordOfVersion(version)), `from version ${version}`).toEqual(withoutIdentity(fromStart));
  }
});

test('what a user had chosen survives, except where a step decides anew', () => {
  const window = { width: 1500, height: 900, minWidth: 300 };
  // The pairs enter just before and just after a step that decides anew. From 7, the step to 8
  // sets the width 1500 back to 1024; from 8 it survives, though the minimum of 300 still becomes
  // 601. Likewise an opt-out is lost from 21 and kept from 22, and the route '/dashboard' is
  // cleared from 18 and kept from 22.
  const cases: Array<[version: number, before: object, after: object]> = [
    [0, { p10WarningSeen: { abc: true } }, { p10WarningSeen: { abc: true } }],
    [0, { somethingElse: [1] }, { somethingElse: [1] }],
    [7, { ui: window }, { ui: { width: 1024, height: 768, minWidth: 601, minHeight: 600 } }],
    [8, { ui: window }, { ui: { width: 1500, height: 900, minWidth: 601, minHeight: 600 } }],
    [21, { analytics: { appId: 'a', optedIn: false } }, { analytics: { appId: 'a', optedIn: true } }],
    [22, { analytics: { appId: 'a', optedIn: false } }, { analytics: { appId: 'a', optedIn: false } }],
    [
      18,
      { onDeviceDisplaySettings: { brightness: 2, unfinishedUnboxingFlowRoute: '/dashboard' } },
      { onDeviceDisplaySettings: { brightness: 2, unfinishedUnboxingFlowRoute: null } },
    ],
    [
      20,
      { onDeviceDisplaySettings: undefined },
      { onDeviceDisplaySettings: { unfinishedUnboxingFlowRoute: null } },
    ],
    [
      22,
      { onDeviceDisplaySettings: { unfinishedUnboxingFlowRoute: '/dashboard' } },
      { onDeviceDisplaySettings: { unfinishedUnboxingFlowRoute: '/dashboard' } },
    ],
  ];
  for (const [version, before, after] of cases) {
    expect(migrate(recordOfVersion(version, before))).toMatchObject(after);
  }
  const newer = { version: 40, fromTheFuture: true };
  // A newer record must come back as the same object, with its unknown entries and its version.
  expect(migrate(newer)).toBe(newer);
});
