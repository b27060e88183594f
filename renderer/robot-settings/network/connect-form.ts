import {
  EAP_OPTION_TYPE_FILE,
  EAP_OPTION_TYPE_PASSWORD,
  type EapMethod,
  type EapOption,
  SECURITY_NONE,
  SECURITY_WPA_EAP,
  SECURITY_WPA_PSK,
  type WifiConfigureRequest,
  type WifiNetwork,
} from '#contract/robot-api/system.ts';
import type { Translate } from '#renderer/localization/keys.ts';

/** Of a WPA2 Personal network. */
const MIN_PASSWORD_LENGTH = 8;
const EAP_CONFIG_PREFIX = 'eapConfig.';

/** What the user has entered, by the field's name: "ssid", "psk", "securityType", "eapConfig.…". */
export type ConnectFormValues = Record<string, string | undefined>;

export interface ConnectFormField {
  name: string;
  label: string;
  /** "security" picks a security type, "key-file" a key on the robot. */
  type: 'text' | 'password' | 'security' | 'key-file';
}

/** The network that the user has picked; null for one that is joined by its name. */
type ChosenNetwork = Pick<WifiNetwork, 'ssid' | 'securityType'> | null;

/** The choices of "securityType" are "none", "wpa-psk" and the names of the EAP methods. */
function isEapMethod(securityType: string | undefined): securityType is string {
  return Boolean(securityType) && securityType !== SECURITY_NONE && securityType !== SECURITY_WPA_PSK;
}

function needsPassword(network: ChosenNetwork, values: ConnectFormValues): boolean {
  return network?.securityType === SECURITY_WPA_PSK || values.securityType === SECURITY_WPA_PSK;
}

function getEapOptions(methods: readonly EapMethod[], values: ConnectFormValues): readonly EapOption[] {
  return methods.find(method => method.name === values.securityType)?.options ?? [];
}

function needsSecurityType(network: ChosenNetwork): boolean {
  return network === null || network.securityType === SECURITY_WPA_EAP;
}

/** What the network asks for, as far as the choices made so far tell. */
export function getConnectFormFields(
  network: ChosenNetwork,
  eapMethods: readonly EapMethod[],
  values: ConnectFormValues,
  t: Translate<'device_settings'>,
): ConnectFormField[] {
  const fields: ConnectFormField[] = [];
  if (network === null) fields.push({ name: 'ssid', label: `* ${t('network_name')}`, type: 'text' });
  if (needsSecurityType(network)) {
    fields.push({ name: 'securityType', label: `* ${t('authentication')}`, type: 'security' });
  }
  if (needsPassword(network, values)) {
    fields.push({ name: 'psk', label: `* ${t('password')}`, type: 'password' });
  }
  for (const { name, displayName, required, type } of getEapOptions(eapMethods, values)) {
    fields.push({
      name: EAP_CONFIG_PREFIX + name,
      label: required ? `* ${displayName}` : displayName,
      type:
        type === EAP_OPTION_TYPE_FILE ? 'key-file' : type === EAP_OPTION_TYPE_PASSWORD ? 'password' : 'text',
    });
  }
  return fields;
}

/** What is still wrong, by the field's name; empty when the form can be sent. */
export function validateConnectForm(
  network: ChosenNetwork,
  eapMethods: readonly EapMethod[],
  values: ConnectFormValues,
  t: Translate<'device_settings'>,
): Record<string, string> {
  if (network === null && !values.ssid) {
    return { ssid: t('field_is_required', { field: t('network_name') }) };
  }
  if (needsSecurityType(network) && !values.securityType) {
    return { securityType: t('field_is_required', { field: t('authentication') }) };
  }
  if (needsPassword(network, values) && (values.psk ?? '').length < MIN_PASSWORD_LENGTH) {
    return { psk: t('password_not_long_enough', { minLength: MIN_PASSWORD_LENGTH }) };
  }
  const missing = getEapOptions(eapMethods, values).filter(
    ({ name, required }) => required && !values[EAP_CONFIG_PREFIX + name],
  );
  return Object.fromEntries(
    missing.map(({ name, displayName }) => [
      EAP_CONFIG_PREFIX + name,
      t('field_is_required', { field: displayName ?? '' }),
    ]),
  );
}

/** Null while the form doesn't tell enough. */
export function connectFormToConfigureRequest(
  network: ChosenNetwork,
  values: ConnectFormValues,
): WifiConfigureRequest | null {
  const ssid = network?.ssid ?? values.ssid;
  const chosenType = values.securityType;
  const isEap = isEapMethod(chosenType);
  const securityType = isEap
    ? SECURITY_WPA_EAP
    : (network?.securityType ??
      [SECURITY_NONE, SECURITY_WPA_PSK].find(securityType => securityType === chosenType));
  if (!ssid || !securityType) return null;
  return {
    ssid,
    securityType,
    hidden: network === null,
    ...(values.psk !== undefined && { psk: values.psk }),
    ...(isEap && { eapConfig: { eapType: chosenType, ...getEapConfig(values) } }),
  };
}

function getEapConfig(values: ConnectFormValues): Record<string, string> {
  const config: Record<string, string> = {};
  for (const [name, value] of Object.entries(values)) {
    if (name.startsWith(EAP_CONFIG_PREFIX) && value !== undefined) {
      config[name.slice(EAP_CONFIG_PREFIX.length)] = value;
    }
  }
  return config;
}
