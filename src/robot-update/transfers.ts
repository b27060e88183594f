import { join } from 'node:path';
import { app } from 'electron';
import { PREMIGRATION_API_WHL, PREMIGRATION_SERVER_WHL } from '#contract/updates.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { createRobotHttpsAgent } from '../certs/https-agent.ts';
import { fetch, postFile } from '../http/requests.ts';
import type { UploadProgress } from '../http/upload-stream.ts';
import { getAgentForHost } from '../usb/agent.ts';
import { buildRobotHttpUrl, type RobotHttpHost } from './url.ts';

/** Under these names the robots look for the file in the form. */
export const SYSTEM_FILENAME = 'system-update.zip';
export const QM2_FILENAME = 'qm2-system.zip';

export interface UploadOptions {
  userNotes?: string;
  token?: string | null;
  secure?: boolean;
}

/** Sends a system file into the update session that waits for it at the path. */
export async function uploadSystemFile(
  robot: RobotHttpHost & { robotModel?: string | null },
  urlPath: string,
  file: string,
  onProgress: UploadProgress,
  { userNotes, token, secure }: UploadOptions,
): Promise<void> {
  const url = buildRobotHttpUrl(robot, urlPath, { token, secure });
  const headers = {
    ...(token && { Authorization: `Bearer ${token}` }),
    ...(userNotes && { 'Quillmark-User-Notes': encodeURI(userNotes) }),
  };
  const agent = getAgentForHost(robot.ip) ?? (url.startsWith('https:') ? createRobotHttpsAgent() : undefined);
  const response = await postFile(
    url,
    getSystemFileName(robot.robotModel),
    file,
    { agent, headers },
    onProgress,
  );
  await response.text();
}

export function getSystemFileName(robotModel: string | null | undefined): string {
  return robotModel === QM3_ROBOT_TYPE ? SYSTEM_FILENAME : QM2_FILENAME;
}

/** They come with the packaged application. One that runs from its sources may bring others. */
function getPremigrationWheelFolder(): string {
  const own = app.isPackaged ? undefined : process.env.QUILLMARK_PREMIGRATION_WHEELS;
  return own ?? join(app.getAppPath(), 'build', 'br-premigration-wheels');
}

/** Resolves once the robot restarts with its new update server. */
export async function startPremigration(robot: RobotHttpHost): Promise<void> {
  const agent = getAgentForHost(robot.ip);
  async function install(path: string, wheel: string): Promise<void> {
    const file = join(getPremigrationWheelFolder(), wheel);
    const response = await postFile(buildRobotHttpUrl(robot, path), 'whl', file, { agent });
    await response.text();
  }
  await install('/server/update', PREMIGRATION_API_WHL);
  await install('/server/update/bootstrap', PREMIGRATION_SERVER_WHL);
  const restart = { method: 'POST', redirect: 'manual', agent } as const;
  const response = await fetch(buildRobotHttpUrl(robot, '/server/restart'), restart);
  await response.text();
}
