import type { HealthResponse } from '../discovery.ts';

/** The health body as a robot sends it to whoever asks directly. */
export interface RobotHealth extends HealthResponse {
  disk_details?: {
    systemTotalMb: number;
    systemAvailableMb: number;
    imagesDirectorySizeMb: number;
    isDiskSpaceBelowRunStartLimit: boolean;
  };
}

// --- Settings ---

export interface RobotSetting {
  id: string;
  title: string;
  description: string;
  value: boolean | null;
  restart_required?: boolean;
}

export interface RobotSettingsBody {
  settings: RobotSetting[];
  links?: { restart?: string };
}

export interface ResetConfigOption {
  id: string;
  name: string;
  description: string;
}

/** Option id → true for everything to be reset. */
export type ResetConfigRequest = Record<string, boolean>;

export type LogLevelName = 'debug' | 'info' | 'warning' | 'error';

// --- Networking ---

export const SECURITY_NONE = 'none';
export const SECURITY_WPA_PSK = 'wpa-psk';
export const SECURITY_WPA_EAP = 'wpa-eap';
export type WifiSecurityType = typeof SECURITY_NONE | typeof SECURITY_WPA_PSK | typeof SECURITY_WPA_EAP;

export const INTERFACE_WIFI = 'wifi';
export const INTERFACE_ETHERNET = 'ethernet';

export const EAP_OPTION_TYPE_PASSWORD = 'password';
export const EAP_OPTION_TYPE_FILE = 'file';

export interface WifiNetwork {
  ssid: string;
  /** 0 to 100. */
  signal: number;
  active: boolean;
  security: string;
  securityType: WifiSecurityType;
}

export interface RobotNetworkInterface {
  /** With the length of its network prefix: "192.168.1.5/24". */
  ipAddress: string | null;
  macAddress: string | null;
  gatewayAddress: string | null;
  state: string;
  type: typeof INTERFACE_WIFI | typeof INTERFACE_ETHERNET;
}

export interface NetworkingStatus {
  status: 'none' | 'portal' | 'limited' | 'full' | 'unknown';
  interfaces: Record<string, RobotNetworkInterface>;
}

export interface EapOption {
  name: string;
  displayName: string;
  required: boolean;
  /** "file" is an uploaded key, "password" is masked, anything else is plain text. */
  type: string;
}

export interface EapMethod {
  name: string;
  displayName?: string;
  options: EapOption[];
}

export interface WifiKey {
  id: string;
  name: string;
  uri?: string;
}

export interface WifiConfigureRequest {
  ssid: string;
  securityType?: WifiSecurityType;
  /** True for a network joined by name. */
  hidden?: boolean;
  psk?: string;
  eapConfig?: { eapType: string; [option: string]: string };
}

// --- Update sessions ---

export interface UpdateSession {
  token: string;
  /** Whether the robot finishes the update by itself, its restart included. */
  auto_commit_and_restart?: boolean;
}

export interface UpdateSessionStatus {
  stage: 'awaiting-file' | 'validating' | 'writing' | 'done' | 'ready-for-restart' | 'error';
  message: string;
  /** From 0 to 1. */
  progress: number | null;
  error?: string;
}

// --- Clients ---

export interface RobotConnection {
  agent: string;
  agentId?: string;
  [key: string]: unknown;
}

/** The entries of the store that a robot's clients share. */
export const CLIENT_DATA_KEYS = {
  ERROR_RECOVERY: 'qm-error-recovery-v1',
  LPC: 'qm-lpc-v1',
  ENCRYPTION_KEYS: 'qm-encryption-keys-v1',
  LOG_DELETION: 'qm-log-deletion-v1',
} as const;

export type ClientDataKey = (typeof CLIENT_DATA_KEYS)[keyof typeof CLIENT_DATA_KEYS];
