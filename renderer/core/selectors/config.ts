import { toggleConfigValue } from '#contract/actions/config.ts';
import type {
  Config,
  Language,
  ProtocolSort,
  ProtocolsOnDeviceSortKey,
  UpdateChannel,
} from '#contract/config.ts';
import type { State } from '../store/state.ts';

/** The application's configuration; null until the main process has sent it. */
export function getConfig(state: State): Config | null {
  return state.config;
}

/** Whether the window runs on a robot's own touchscreen. */
export function getIsOnDevice(state: State): boolean {
  return state.config?.isOnDevice ?? false;
}

// --- Updates of the application ---

export function getUpdateChannel(state: State): UpdateChannel | null {
  return state.config?.update.channel ?? null;
}

export interface UpdateChannelOption {
  label: string;
  value: UpdateChannel;
}

const UPDATE_CHANNEL_OPTIONS: readonly UpdateChannelOption[] = [
  { label: 'Stable', value: 'latest' },
  { label: 'Beta', value: 'beta' },
  { label: 'Alpha', value: 'alpha' },
];

export function getUpdateChannelOptions(): readonly UpdateChannelOption[] {
  return UPDATE_CHANNEL_OPTIONS;
}

// --- Language ---

/** Null until the user has chosen one. */
export function getAppLanguage(state: State): Language | null {
  return state.config?.language.appLanguage ?? null;
}

/** The computer's language when the user last chose the application's. */
export function getStoredSystemLanguage(state: State): string | null {
  return state.config?.language.systemLanguage ?? null;
}

// --- Protocols ---

export function getProtocolsStoredSortKey(state: State): ProtocolSort | null {
  return state.config?.protocols.protocolsStoredSortKey ?? null;
}

export function getProtocolsOnDeviceSortKey(state: State): ProtocolsOnDeviceSortKey | null {
  return state.config?.protocols.protocolsOnDeviceSortKey ?? null;
}

const NO_IDS: string[] = [];

export function getPinnedProtocolIds(state: State): string[] {
  return state.config?.protocols.pinnedProtocolIds ?? NO_IDS;
}

export function getPinnedQuickTransferIds(state: State): string[] {
  return state.config?.protocols.pinnedQuickTransferIds ?? NO_IDS;
}

// --- Devices ---

/** Whether the user has said that the heater-shaker is screwed to the deck. */
export function getIsHeaterShakerAttached(state: State): boolean {
  return state.config?.modules.heaterShaker.isAttached ?? false;
}

const INITIAL_DISPLAY_SETTINGS: Config['onDeviceDisplaySettings'] = {
  sleepMs: 604_800_000,
  brightness: 4,
  textSize: 1,
  unfinishedUnboxingFlowRoute: null,
};

export function getOnDeviceDisplaySettings(state: State): Config['onDeviceDisplaySettings'] {
  return state.config?.onDeviceDisplaySettings ?? INITIAL_DISPLAY_SETTINGS;
}

// --- Developer tools ---

export function getIsDevtoolsEnabled(state: State): boolean {
  return state.config?.devtools ?? false;
}

export const toggleDevtools = () => toggleConfigValue('devtools');
