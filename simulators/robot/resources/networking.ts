/*
 * Plays the robot's networking: the state of its two interfaces, the Wi-Fi networks in reach,
 * uploaded keys, and joining or leaving a network. The handlers share activeSsid: configure sets
 * it, disconnect clears it, and status and list are worked out from it on each request, together
 * with the robot's cable and address. A robot without a cable falls silent when it leaves its
 * Wi-Fi, and a watcher joins it to a network again once the silence ends.
 */
import { randomUUID } from 'node:crypto';
import type {
  EapMethod,
  NetworkingStatus,
  WifiConfigureRequest,
  WifiKey,
  WifiNetwork,
} from '#contract/robot-api/system.ts';
import { created, refuseWithMessage } from '../http/replies.ts';
import { form, json, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/**
 * The order matters: the first network is the one the robot starts on and the one it comes back to
 * after a silence. The active flag is left out because it depends on the connection at the time of
 * the request.
 */
const NETWORKS: Omit<WifiNetwork, 'active'>[] = [
  { ssid: 'Tidewater Lab', signal: 86, security: 'WPA2 802.1X', securityType: 'wpa-psk' },
  { ssid: 'Tidewater Campus', signal: 71, security: 'WPA2 802.1X', securityType: 'wpa-eap' },
  { ssid: 'Tidewater Guests', signal: 48, security: 'none', securityType: 'none' },
  { ssid: 'Print shop', signal: 22, security: 'WPA2', securityType: 'wpa-psk' },
];

/**
 * Options used by more than one EAP method. Each name is also the key under which findFault()
 * looks for the value in a client's eapConfig, so renaming one changes what clients must send.
 */
const identity = { name: 'identity', displayName: 'Username', required: true, type: 'string' };
const password = { name: 'password', displayName: 'Password', required: true, type: 'password' };
const caCertificate = {
  name: 'caCert',
  displayName: 'CA Certificate File',
  required: false,
  type: 'file',
};
const EAP_METHODS: EapMethod[] = [
  {
    name: 'peap/eap-mschapv2',
    displayName: 'EAP-PEAP with EAP-MS-CHAP v2',
    options: [identity, password, caCertificate],
  },
  {
    name: 'tls',
    displayName: 'EAP-TLS',
    options: [
      identity,
      { name: 'clientCert', displayName: 'Client Certificate File', required: true, type: 'file' },
      { name: 'privateKey', displayName: 'Private Key File', required: true, type: 'file' },
      { name: 'privateKeyPassword', displayName: 'Private Key Password', required: false, type: 'password' },
      caCertificate,
    ],
  },
];

/** Any password joins a network but one that begins like this. */
const WRONG_PASSWORD = /^wrong/i;
/**
 * Seconds on the robot's clock before the outcome is known, for a success and a wrong password
 * alike.
 */
const SECONDS_TO_CONNECT = 4;

export function networkingRoutes(robot: Robot): Routes {
  // Holds the id, name and path of each uploaded key, but not its content.
  const keys: WifiKey[] = [];
  const { network } = robot;
  // Null means that no Wi-Fi is joined.
  let activeSsid: string | null = NETWORKS[0]!.ssid;
  network.isSilent.watch(isSilent => {
    // Whoever brings a robot without a cable back has put it on a Wi-Fi again.
    if (!isSilent && !network.hasCable) activeSsid ??= NETWORKS[0]!.ssid;
  });

  /** Why the request can't work, whatever the passwords. */
  function findFault({ ssid, hidden, securityType, psk, eapConfig }: WifiConfigureRequest): string | null {
    // The checks go from the network to its security to the secrets, and the first fault found is
    // the answer. A network missing from the list passes only if the request calls it hidden.
    const known = NETWORKS.find(candidate => candidate.ssid === ssid);
    if (known == null && !hidden) return `No network ${ssid} is in reach.`;
    // What is known of a network goes before what the client says; the client's word counts only
    // for a hidden one, and without it the network is taken as open. Asking for wpa-psk on
    // "Tidewater Guests" fails, since its type is none.
    const security = known?.securityType ?? securityType ?? 'none';
    if (securityType != null && securityType !== security) return `${ssid} does not use ${securityType}.`;
    if (security === 'wpa-psk' && !psk) return 'A psk is needed for wpa-psk.';
    if (security !== 'wpa-eap') return null;
    const method = EAP_METHODS.find(({ name }) => name === eapConfig?.eapType);
    if (method == null) return 'An eapConfig with a known eapType is needed for wpa-eap.';
    // An empty value counts as missing, and optional fields are passed over. For tls with nothing
    // but an identity, the answer is "Client Certificate File is missing."
    const missing = method.options.find(({ name, required }) => required && !eapConfig?.[name]);
    return missing ? `${missing.displayName} is missing.` : null;
  }

  // With a cable, the robot's own address belongs to eth0 and wlan0 shows a fixed one; without a
  // cable, the robot's own address moves to wlan0.
  return routes({
    'GET /networking/status': (): NetworkingStatus => ({
      status: 'full',
      interfaces: {
        wlan0: {
          ipAddress: activeSsid && (network.hasCable ? '192.168.40.21/24' : `${network.address.value}/8`),
          macAddress: '02:5A:11:4C:00:21',
          gatewayAddress: activeSsid == null ? null : '192.168.40.1',
          state: activeSsid == null ? 'disconnected' : 'connected',
          type: 'wifi',
        },
        eth0: {
          ipAddress: network.hasCable ? `${network.address.value}/8` : null,
          macAddress: '02:5A:11:4C:00:22',
          gatewayAddress: null,
          state: network.hasCable ? 'connected' : 'unavailable',
          type: 'ethernet',
        },
      },
    }),
    'GET /wifi/list': () => ({
      list: [
        ...NETWORKS,
        ...(activeSsid == null || NETWORKS.some(({ ssid }) => ssid === activeSsid)
          ? []
          : [{ ssid: activeSsid, signal: 60, security: 'WPA2', securityType: 'wpa-psk' as const }]),
      ].map((network): WifiNetwork => ({ ...network, active: network.ssid === activeSsid })),
    }),
    'GET /wifi/eap-options': () => ({ options: EAP_METHODS }),
    'GET /wifi/keys': () => ({ keys }),
    'POST /wifi/keys': async request => {
      const file = (await form(request)).get('key');
      // A text field named key is refused just like a missing one, as neither is a File.
      if (!(file instanceof File)) return refuseWithMessage(400, 'The form has no key.');
      const id = randomUUID();
      const key: WifiKey = { id, name: file.name, uri: `/wifi/keys/${id}` };
      keys.push(key);
      return created(key);
    },
    'POST /wifi/configure': async request => {
      const wanted = json<WifiConfigureRequest>(request, { ssid: 'text' });
      const { ssid, psk, eapConfig } = wanted;
      // Checked before the wait, so a request that can't work fails at once, while a wrong
      // password shows only after the time to connect.
      const fault = findFault(wanted);
      if (fault != null) refuseWithMessage(400, fault);
      await robot.clock.wait(SECONDS_TO_CONNECT);
      // The psk is looked at first and the EAP password only when there is no psk. "Wrong1" fails,
      // as case doesn't matter, even on a network that needs no password.
      if (WRONG_PASSWORD.test(psk ?? eapConfig?.password ?? '')) {
        refuseWithMessage(400, `Could not connect to ${ssid}: secrets were required, but not provided.`);
      }
      // Set only after the last refusal, so a failed attempt leaves the earlier connection in
      // place.
      activeSsid = ssid;
      return created({ ssid, message: `Connected to ${ssid}` });
    },
    'POST /wifi/disconnect': async request => {
      const { ssid } = json<{ ssid: string }>(request);
      await robot.clock.wait(1);
      // Compared after the wait, so what counts is the network joined by then, not the one at the
      // time of the request.
      if (activeSsid !== ssid) refuseWithMessage(400, `There is no connection to ${ssid}.`);
      activeSsid = null;
      // Without a cable the Wi-Fi was the last way to reach the robot. The watcher above acts only
      // when the silence ends, so activeSsid stays null until then.
      if (!network.hasCable) network.isSilent.set(true);
      return { message: `Disconnected from ${ssid}` };
    },
  });
}
