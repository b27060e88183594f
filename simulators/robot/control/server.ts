import { createServer, type Server } from 'node:http';
import { createListener } from '../http/listener.ts';
import { Reply } from '../http/replies.ts';
import { createRouteFinder, json, type Routes } from '../http/routes.ts';
import type { Robot } from '../robot.ts';
import { CONTROLS } from './controls.ts';
import { describeRobot, renderPage } from './page.ts';

/** Where people and tests do things to the robot: a page, and `POST /<control>` with the parameters as JSON. */
export function createControlServer(robot: Robot, warn: (text: string) => void): Server {
  const controls = Object.entries(CONTROLS).map(([name, { act }]): [string, Routes[string]] => [
    `POST /${name}`,
    async request => {
      await act(robot, json(request));
      return describeRobot(robot);
    },
  ]);
  const routes: Routes = {
    'GET /': () => new Reply(200, Buffer.from(renderPage(robot)), { 'content-type': 'text/html' }),
    'GET /state': () => describeRobot(robot),
    'GET /controls': () => CONTROLS,
    ...Object.fromEntries(controls),
  };
  return createServer(
    createListener({ findRoute: createRouteFinder([routes]), authorize: () => {}, log: () => {}, warn }),
  );
}
