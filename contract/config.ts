import type { LogLevel } from './logger.ts';

export const CONFIG_VERSION_LATEST = 31;

export const LABWARE_DIRECTORY_CONFIG_PATH = 'labware.directory';

export type UpdateChannel = 'latest' | 'beta' | 'alpha';
export type ProtocolSort = 'alphabetical' | 'recent' | 'reverse' | 'oldest';
export type ProtocolsOnDeviceSortKey =
  'alphabetical' | 'reverse' | 'recentRun' | 'oldRun' | 'recentCreated' | 'oldCreated';
export type Language = 'en-US' | 'zh-CN';

/**
 * The settings and remembered choices of this installation, as the configuration file holds them.
 * Members that this version doesn't know stay in the file, so the record is open.
 */
export interface ConfigV31 {
  version: 31;
  devtools: boolean;
  reinstallDevtools: boolean;
  update: {
    channel: UpdateChannel;
    hasJustUpdated: boolean;
    automaticallyDownloadUpdates: boolean;
  };
  log: {
    level: { file: LogLevel; console: LogLevel };
  };
  ui: {
    width: number;
    height: number;
    minWidth: number;
    minHeight: number;
    url: { protocol: string; path: string };
    webPreferences: { webSecurity: boolean; [key: string]: unknown };
  };
  analytics: { appId: string; optedIn: boolean };
  userInfo: { userId: string };
  discovery: {
    /** Addresses that are polled besides the advertised ones; a single text counts as a list of one. */
    candidates: string[] | string;
    disableCache: boolean;
  };
  labware: { directory: string; showLabwareOffsetCodeSnippets: boolean };
  alerts: { ignored: string[] };
  p10WarningSeen: Record<string, unknown>;
  calibration: {
    /** True: the trash bin's surface, false: the calibration block, null: ask each time. */
    useTrashSurfaceForTipCal: boolean | null;
  };
  python: { pathToPythonOverride: string | null };
  modules: { heaterShaker: { isAttached: boolean } };
  isOnDevice: boolean;
  protocols: {
    sendAllProtocolsToQM3: boolean;
    protocolsStoredSortKey: ProtocolSort | null;
    protocolsOnDeviceSortKey: ProtocolsOnDeviceSortKey | null;
    pinnedProtocolIds: string[];
    applyHistoricOffsets: boolean;
    pinnedQuickTransferIds: string[];
    quickTransfersOnDeviceSortKey: ProtocolsOnDeviceSortKey | null;
    hasDismissedQuickTransferIntro: boolean;
    includeProtocolSourceInRunDownload: boolean;
  };
  onDeviceDisplaySettings: {
    sleepMs: number;
    brightness: number;
    textSize: number;
    unfinishedUnboxingFlowRoute: string | null;
  };
  robotSystemUpdate: { manifestUrls: { QM2: string } };
  language: { appLanguage: Language | null; systemLanguage: string | null };
  audit: { logDirectory: string | null };
  /** Absent until a feature flag is first toggled. */
  devInternal?: Partial<Record<string, boolean>>;
}

export type Config = ConfigV31;

/** A setting named by its keys from the top, joined by points: "update.channel". */
export type ConfigPath = PathIn<Config>;

type PathIn<Entries> = {
  [Key in keyof Entries & string]: Key | `${Key}.${PathBelow<Entries[Key]>}`;
}[keyof Entries & string];

type PathBelow<Value> = Value extends readonly unknown[]
  ? never
  : Value extends object
    ? PathIn<Value>
    : never;
