/*
 * Requests to a robot about who may use it: logging in, the settings for access control,
 * authentication and audit, and the certificates. Each function describes one call and leaves the
 * sending to `request`, whose promise it returns. Settings are read whole and changed by a `Patch`
 * that names just the fields to change. User notes, where a function takes them, travel as an
 * option beside the body.
 */
import type {
  AccessControlSettings,
  AuditSettings,
  AuthSettings,
  CaCertPassword,
  EncryptedCerts,
  OAuth2TokenRequest,
  OAuth2TokenResponse,
  PlaintextCerts,
} from '#contract/robot-api/access.ts';
import type { DataBody } from '#contract/robot-api/bodies.ts';
import { type ApiHost, GET, PATCH, POST } from './host.ts';
import { NOW_OR_NEVER, request } from './request.ts';

/** Holds only what is to change. */
export type Patch<Settings> = DataBody<Partial<Settings>>;

/**
 * Used for reading and for changing alike, so `meta` is optional and has to be checked before use.
 */
export interface AuthSettingsBody extends DataBody<AuthSettings> {
  /** Comes with the answer to a change: whether it ended the login. */
  meta?: { requiresLogout?: boolean };
}

/** Goes without the login that there may be: it might have ended, which would refuse its own renewal. */
export const getOAuth2Token = (host: ApiHost, fields: OAuth2TokenRequest) =>
  request<OAuth2TokenResponse>(POST, '/auth/oauth2/token', host && { ...host, token: null }, {
    body: new URLSearchParams(fields),
    requiresSecureTransport: true,
  });

export const getAccessControlEnabled = (host: ApiHost) =>
  request<DataBody<{ accessControlEnabled: boolean }>>(GET, '/auth/settings/accessControlEnabled', host);

/**
 * The body's type admits only `true`: this call can switch access control on, but not off.
 */
export const setAccessControlEnabled = (host: ApiHost, body: DataBody<{ accessControlEnabled: true }>) =>
  request<unknown>(PATCH, '/auth/settings/accessControlEnabled', host, { body });

export const getAuthSettings = (host: ApiHost) => request<AuthSettingsBody>(GET, '/auth/settings', host);

/**
 * The body holds the changed fields under `data`; a field left out is not mentioned to the robot.
 * The answer has the same shape as that of `getAuthSettings`, with `meta` possibly added.
 */
export const patchAuthSettings = (host: ApiHost, body: Patch<AuthSettings>, userNotes?: string) =>
  request<AuthSettingsBody>(PATCH, '/auth/settings', host, { body, userNotes, ...NOW_OR_NEVER });

export const getAccessControlSettings = (host: ApiHost) =>
  request<DataBody<AccessControlSettings>>(GET, '/accessControl/settings', host);

export const patchRobotServerAccessControlSettings = (
  host: ApiHost,
  body: Patch<AccessControlSettings>,
  userNotes?: string,
) =>
  request<DataBody<AccessControlSettings>>(PATCH, '/accessControl/settings', host, {
    body,
    userNotes,
    ...NOW_OR_NEVER,
  });

export const getAuditSettings = (host: ApiHost) =>
  request<DataBody<AuditSettings>>(GET, '/audit/external/settings', host);

export const patchAuditSettings = (host: ApiHost, body: Patch<AuditSettings>, userNotes?: string) =>
  request<DataBody<AuditSettings>>(PATCH, '/audit/external/settings', host, {
    body,
    userNotes,
    ...NOW_OR_NEVER,
  });

// --- Certificates ---

/** The key to the robot's certificate, as its own display shows it. */
export const getCaCertPassword = (host: ApiHost) =>
  request<DataBody<CaCertPassword>>(GET, '/keys/internal/ca/password', host);

/**
 * Unlike `getPlaintextCerts`, this does not ask for secure transport, since the certificates come
 * encrypted.
 */
export const getEncryptedCerts = (host: ApiHost) =>
  request<DataBody<EncryptedCerts>>(GET, '/keys/external/ca/encryptedCerts', host);

/**
 * The certificates come unencrypted here, so the request demands secure transport, as the one for
 * a login token does.
 */
export const getPlaintextCerts = (host: ApiHost) =>
  request<DataBody<PlaintextCerts>>(GET, '/keys/external/ca/plaintextCerts', host, {
    requiresSecureTransport: true,
  });
