/*
 * Keeps the robot's time, log level and client connections, and checks uploaded splash images. The
 * time and the log level live in variables of one call of systemRoutes(), so they start afresh
 * with the next. A client connects in two steps: registering gives it a token, and authorizing
 * with that token adds its connection to the robot's shared collection.
 */
import { randomUUID } from 'node:crypto';
import type { LogLevelName, RobotConnection } from '#contract/robot-api/system.ts';
import { refuse, refuseWithMessage } from '../http/replies.ts';
import { data, form, json, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

const PNG_SIGNATURE = [0x89, 0x50, 0x4e, 0x47];

/** Services of the robot's system. */
export function systemRoutes({ connections }: Robot): Routes {
  const registrations = new Map<string, RobotConnection>();
  let logLevel: LogLevelName = 'warning';
  let millisecondsAhead = 0;

  const getTime = () => ({
    data: { id: 'time', systemTime: new Date(Date.now() + millisecondsAhead).toISOString() },
  });

  return routes({
    'GET /system/time': getTime,
    'PUT /system/time': request => {
      const time = Date.parse(data<{ systemTime: string }>(request, { systemTime: 'text' }).systemTime);
      if (Number.isNaN(time)) refuse(422, 'InvalidRequest', 'This is no time.');
      // Only the distance to the real clock is kept, so the time set goes on running. Set to
      // 12:00:00 at 11:59:00, the distance is 60000, and ten seconds later the answer is 12:00:10.
      millisecondsAhead = time - Date.now();
      return getTime();
    },
    'GET /system/settings/log_level/local': () => ({ log_level: logLevel }),
    'POST /system/settings/log_level/local': request => {
      logLevel = json<{ log_level: LogLevelName }>(request, { log_level: 'text' }).log_level;
      return { log_level: logLevel };
    },
    'POST /system/oem_mode/upload_splash': async request => {
      const file = (await form(request)).get('file');
      // A missing file becomes an empty list, whose bytes are all undefined, so the signature
      // check below refuses it as well.
      const bytes = file instanceof File ? new Uint8Array(await file.arrayBuffer()) : [];
      if (!PNG_SIGNATURE.every((value, index) => bytes[index] === value)) {
        refuseWithMessage(422, 'The splash screen is no PNG.');
      }
    },
    'POST /system/register': ({ query }) => {
      // A missing agent or agentId becomes an empty text, while a missing subject stays undefined.
      const { agent = '', agentId = '', subject } = Object.fromEntries(query);
      const token = randomUUID();
      registrations.set(token, { agent, agentId, subject });
      return { token };
    },
    'POST /system/authorize': ({ headers: { authenticationbearer: token } }) => {
      // A missing header becomes the text "undefined", which is no registered token, so it gets
      // the same 401 as a wrong one.
      const connection = registrations.get(String(token));
      if (connection == null) return refuseWithMessage(401, 'Register first.');
      connections.add(connection);
      return { token };
    },
    'GET /system/connected': () => ({ connections: [...connections] }),
  });
}
