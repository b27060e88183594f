/*
 * Carries a stored record from its own layout to the current one, step by step. Each step is a
 * function made from a set of changes; the ordered list of steps is cut at the record's version,
 * and the rest run one after another, each on the result of the one before. The defaults take the
 * same path from version 0, so a new entry needs just one new step at the end. Steps that users'
 * records have passed aren't run on them again, so changing an old step reaches only older
 * records.
 */
import { randomUUID } from 'node:crypto';
import { CONFIG_VERSION_LATEST, type Config } from '#contract/config.ts';
import { LEGACY_RELEASE_MANIFEST_URL } from '../web-addresses.ts';
import { type JsonRecord, valueAt, withValueAt } from './paths.ts';

type Migration = (config: JsonRecord) => JsonRecord;
/**
 * Keys are paths: 'ui.width' sets one entry within ui, while a key without a dot sets a whole
 * top-level entry.
 */
type Changes = Record<string, unknown>;

/**
 * Marks an entry to be dropped. JSON has no undefined, so such an entry can't appear in the
 * written file.
 */
const REMOVED = undefined;
const SEVEN_DAYS_MS = 604_800_000;

/**
 * The step to one version of the record: the entries it sets, by path. A whole record in an entry's place
 * drops what stood there. Everything else is carried along.
 */
function toVersion(version: number, changes: Changes | ((config: JsonRecord) => Changes)): Migration {
  return config => {
    const entries = Object.entries(typeof changes === 'function' ? changes(config) : changes);
    // Changes are applied in the order they are written, each to the outcome of the previous one.
    const changed = entries.reduce((record, [path, value]) => withValueAt(record, path, value), config);
    // Written last, so the number always matches the step that ran, whatever the changes contain.
    return { ...changed, version };
  };
}

export const toVersion1 = toVersion(1, { 'discovery.disableCache': false });
export const toVersion2 = toVersion(2, { calibration: { useTrashSurfaceForTipCal: null } });
export const toVersion3 = toVersion(3, { 'support.name': null, 'support.email': null });
export const toVersion4 = toVersion(4, { 'labware.showLabwareOffsetCodeSnippets': false });
export const toVersion5 = toVersion(5, { python: { pathToPythonOverride: null } });
export const toVersion6 = toVersion(6, { modules: { heaterShaker: { isAttached: false } } });
export const toVersion7 = toVersion(7, { 'ui.width': 800, 'ui.minWidth': 600, 'ui.height': 760 });
/**
 * Sets the window size again, so a size chosen before version 8 is lost. The minimum width of 600
 * from the step before stays until the step to 27.
 */
export const toVersion8 = toVersion(8, { 'ui.width': 1024, 'ui.height': 768 });
export const toVersion9 = toVersion(9, { isOnDevice: false });
/**
 * Creates the record that the steps to 11, 13, 14, 17, 23 and 31 add their entries to.
 */
export const toVersion10 = toVersion(10, { protocols: { sendAllProtocolsToQM3: false } });
export const toVersion11 = toVersion(11, { 'protocols.protocolsStoredSortKey': null });
export const toVersion12 = toVersion(12, {
  buildroot: REMOVED,
  robotSystemUpdate: { manifestUrls: { QM2: LEGACY_RELEASE_MANIFEST_URL, QM3: 'not-used' } },
});
export const toVersion13 = toVersion(13, { 'protocols.protocolsOnDeviceSortKey': null });
export const toVersion14 = toVersion(14, { 'protocols.pinnedProtocolIds': [] });
export const toVersion15 = toVersion(15, {
  onDeviceDisplaySettings: { sleepMs: SEVEN_DAYS_MS, brightness: 4, textSize: 1 },
});
export const toVersion16 = toVersion(16, { 'onDeviceDisplaySettings.unfinishedUnboxingFlowRoute': null });
export const toVersion17 = toVersion(17, { 'protocols.applyHistoricOffsets': true });
/**
 * Drops the addresses for both robots; the step to 20 brings back the one for QM2 alone.
 */
export const toVersion18 = toVersion(18, { robotSystemUpdate: REMOVED });
export const toVersion19 = toVersion(19, { 'update.hasJustUpdated': false });
export const toVersion20 = toVersion(20, {
  robotSystemUpdate: { manifestUrls: { QM2: LEGACY_RELEASE_MANIFEST_URL } },
});
/**
 * Clears the route '/dashboard' and keeps another one, such as '/welcome'. A record without the
 * entry gets null, so the key is present afterwards.
 */
export const toVersion21 = toVersion(21, config => {
  const path = 'onDeviceDisplaySettings.unfinishedUnboxingFlowRoute';
  const route = valueAt(config, path) ?? null;
  return { [path]: route === '/dashboard' ? null : route };
});
/**
 * Needs the old record, as the whole entry is replaced and appId has to be carried over by hand.
 * The former choice in optedIn gives way to true, and seenOptIn disappears.
 */
export const toVersion22 = toVersion(22, config => ({
  analytics: { appId: valueAt(config, 'analytics.appId'), optedIn: true },
}));
export const toVersion23 = toVersion(23, {
  'protocols.pinnedQuickTransferIds': [],
  'protocols.quickTransfersOnDeviceSortKey': null,
  'protocols.hasDismissedQuickTransferIntro': false,
});
/**
 * A function, so that the id is drawn when a record is migrated. As a plain object it would be
 * drawn once at loading, and each record migrated in that run would share it. The former
 * support.userId isn't carried over.
 */
export const toVersion24 = toVersion(24, () => ({ support: REMOVED, userInfo: { userId: randomUUID() } }));
export const toVersion25 = toVersion(25, { language: { appLanguage: null, systemLanguage: null } });
/**
 * Changes nothing but the number. It still has to keep its place, as the position in the list
 * decides which steps a record gets.
 */
export const toVersion26 = toVersion(26, {});
export const toVersion27 = toVersion(27, { 'ui.minWidth': 601 });
export const toVersion28 = toVersion(28, { 'ui.minHeight': 600 });
export const toVersion29 = toVersion(29, { 'update.automaticallyDownloadUpdates': false });
export const toVersion30 = toVersion(30, { audit: { logDirectory: null } });
export const toVersion31 = toVersion(31, { 'protocols.includeProtocolSourceInRunDownload': false });

/** The step at position i takes a record of version i. */
export const MIGRATIONS: readonly Migration[] = [
  toVersion1,
  toVersion2,
  toVersion3,
  toVersion4,
  toVersion5,
  toVersion6,
  toVersion7,
  toVersion8,
  toVersion9,
  toVersion10,
  toVersion11,
  toVersion12,
  toVersion13,
  toVersion14,
  toVersion15,
  toVersion16,
  toVersion17,
  toVersion18,
  toVersion19,
  toVersion20,
  toVersion21,
  toVersion22,
  toVersion23,
  toVersion24,
  toVersion25,
  toVersion26,
  toVersion27,
  toVersion28,
  toVersion29,
  toVersion30,
  toVersion31,
];

/** Brings a record of any older layout up to the current one. A newer record comes back as it is. */
export function migrate(config: { version: number }): Config {
  // A record of version 29 gets the steps at positions 29 and 30, to versions 30 and 31. From 31
  // on the slice is empty and the record itself is returned.
  const migrated = MIGRATIONS.slice(config.version).reduce<JsonRecord>(
    (record, step) => step(record),
    config as JsonRecord,
  );
  // Catches a latest version that was raised without a step being added to the list. Newer records
  // pass, as they are above it.
  if ((migrated.version as number) < CONFIG_VERSION_LATEST) {
    throw new Error(
      `Config migration failed; expected at least version ${CONFIG_VERSION_LATEST}, but got ${migrated.version}`,
    );
  }
  return migrated as unknown as Config;
}
