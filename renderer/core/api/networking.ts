/*
 * Reads a robot's network state, Wi-Fi networks, login methods and keys, and sends it keys and the
 * network to join or leave. Nothing is kept here: each call is one `request`, and its failures
 * reach the caller unchanged.
 */
import type {
  EapMethod,
  NetworkingStatus,
  WifiConfigureRequest,
  WifiKey,
  WifiNetwork,
} from '#contract/robot-api/system.ts';
import { type ApiHost, GET, POST } from './host.ts';
import { request } from './request.ts';

export const getNetworkingStatus = (host: ApiHost) =>
  request<NetworkingStatus>(GET, '/networking/status', host);

/** The robot may first look around for a while. */
export const getWifiList = (host: ApiHost) =>
  request<{ list: WifiNetwork[] }>(GET, '/wifi/list', host, { timeout: 60_000 });

export const getWifiEapOptions = (host: ApiHost) =>
  request<{ options: EapMethod[] }>(GET, '/wifi/eap-options', host);

export const getWifiKeys = (host: ApiHost) => request<{ keys: WifiKey[] }>(GET, '/wifi/keys', host);

export function postWifiKeys(host: ApiHost, key: File, userNotes?: string) {
  // A form and not a record, since a key is a file and its name has to travel with its bytes.
  const body = new FormData();
  body.append('key', key, key.name);
  return request<WifiKey>(POST, '/wifi/keys', host, { body, userNotes });
}

/**
 * The network is the body itself, without the `data` record around it that runs have.
 */
export const postWifiConfigure = (host: ApiHost, network: WifiConfigureRequest, userNotes?: string) =>
  request<unknown>(POST, '/wifi/configure', host, { body: network, userNotes });

export const postWifiDisconnect = (host: ApiHost, network: { ssid: string }, userNotes?: string) =>
  request<unknown>(POST, '/wifi/disconnect', host, { body: network, userNotes });
