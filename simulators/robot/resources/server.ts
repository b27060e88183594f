/*
 * Lets a client restart the robot, switch it off, and read or change its name. A new name must fit
 * the pattern before it replaces the one in the robot's shared identity.
 */
import { refuseWithMessage } from '../http/replies.ts';
import { json, type Routes, routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';

/**
 * The anchors make the whole name count: "Robot-1" fails because of its hyphen.
 */
const NAME = /^[A-Za-z0-9]{1,17}$/;

/** The robot as a computer. */
export function serverRoutes({ identity, power }: Robot): Routes {
  return routes({
    'POST /server/restart': () => {
      // Not awaited, so that the client gets its answer without waiting for the restart to finish.
      void power.restart();
      return { message: 'Restarting' };
    },
    'POST /server/shutdown': () => {
      void power.switchOff();
      return { message: 'Shutting down' };
    },
    'GET /server/name': () => ({ name: identity.name }),
    'POST /server/name': request => {
      const { name } = json<{ name: string }>(request, { name: 'text' });
      if (!NAME.test(name)) refuseWithMessage(400, 'A name has 1 to 17 letters and digits.');
      identity.name = name;
      return { name };
    },
  });
}
