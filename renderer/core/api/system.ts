import type { DataBody } from '#contract/robot-api/bodies.ts';
import type { ClientDataKey, RobotConnection } from '#contract/robot-api/system.ts';
import { type ApiHost, GET, POST, PUT } from './host.ts';
import { request } from './request.ts';

export interface SystemTime {
  /** ISO 8601 time. */
  systemTime: string;
}

export const getSystemTime = (host: ApiHost) => request<DataBody<SystemTime>>(GET, '/system/time', host);

export const setSystemTime = (host: ApiHost, systemTime: string, userNotes?: string) =>
  request<unknown>(PUT, '/system/time', host, { body: { data: { systemTime } }, userNotes });

export const getConnections = (host: ApiHost) =>
  request<{ connections: RobotConnection[] }>(GET, '/system/connected', host);

/** Replaces whatever the robot's file system could stumble over. */
export function sanitizeSplashFileName(name: string): string {
  return name.replace(/[^a-zA-Z0-9.-]/gu, '_');
}

/** The picture that the robot's own display shows at its start. */
export function createSplash(host: ApiHost, file: File) {
  const body = new FormData();
  body.append('file', new File([file], sanitizeSplashFileName(file.name), { type: 'image/png' }));
  return request<unknown>(POST, '/system/oem_mode/upload_splash', host, { body });
}

/*
 * How the application announces itself to the robot's audit service: it registers, and shows what it got.
 */

export interface AgentRegistration {
  token: string;
}

export const postSystemRegister = (
  host: ApiHost,
  { subject, agent, agentId }: { subject: string; agent: string; agentId: string },
) => request<AgentRegistration>(POST, '/system/register', host, { queryParams: { subject, agent, agentId } });

export const postSystemAuthorize = (host: ApiHost, { token }: AgentRegistration) =>
  request<unknown>(POST, '/system/authorize', host, { headers: { authenticationBearer: token } });

/*
 * The store that a robot's clients share.
 */

export const getClientData = <Data = unknown>(host: ApiHost, key: ClientDataKey) =>
  request<DataBody<Data>>(GET, `/clientData/${key}`, host);

export const updateClientData = <Data>(host: ApiHost, key: ClientDataKey, data: Data) =>
  request<DataBody<Data>>(PUT, `/clientData/${key}`, host, { body: { data } });
