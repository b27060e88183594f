import {
  type SECURITY_NONE,
  SECURITY_WPA_PSK,
  type WifiConfigureRequest,
} from '#contract/robot-api/system.ts';
import { connectFormToConfigureRequest } from '#renderer/robot-settings/network/connect-form.ts';

/** What the robot's screen can join. Other kinds of networks need the application on a computer. */
export type TouchscreenSecurityType = typeof SECURITY_NONE | typeof SECURITY_WPA_PSK;

export interface WifiChoice {
  ssid: string;
  /** Whether the user has typed the name: the network may be hidden, then. */
  isTyped: boolean;
  securityType: TouchscreenSecurityType;
  password: string;
}

export function getWifiConfigureRequest({
  ssid,
  isTyped,
  securityType,
  password,
}: WifiChoice): WifiConfigureRequest | null {
  return connectFormToConfigureRequest(isTyped ? null : { ssid, securityType }, {
    ssid,
    securityType,
    ...(securityType === SECURITY_WPA_PSK && { psk: password }),
  });
}
