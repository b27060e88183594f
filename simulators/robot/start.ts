import { createServer } from 'node:http';
import { createServer as createSecureServer } from 'node:https';
import type { Duplex } from 'node:stream';
import { DEFAULT_HTTP_PORT, DEFAULT_HTTPS_PORT } from '#contract/robot-address.ts';
import { advertise } from './advertisement.ts';
import { createBroker } from './broker.ts';
import { createListener } from './http/listener.ts';
import { refuse } from './http/replies.ts';
import { createRouteFinder } from './http/routes.ts';
import { createGate } from './network.ts';
import { RESOURCES } from './resources/all.ts';
import { createRobot, type Robot, type RobotOptions } from './robot.ts';

export const BROKER_PORT = 1883;
/** Tells whether the robot is there at all, so that clients can follow its start. */
const ROUTE_DURING_START = 'GET /server/update/health';

/** Connections may rest as long as they like, above all the one through the USB cable. */
const ALWAYS_ON = { keepAliveTimeout: 0, headersTimeout: 0, requestTimeout: 0 };

export interface SimulatedRobotOptions extends RobotOptions {
  /** The application treats 127.0.0.1 as the robot's own screen: give robots on a network another one. */
  address?: string;
  /** "standard" are the ports of a real robot: only there the application finds it by itself. */
  ports?: 'free' | 'standard';
  /** Whether it also speaks HTTPS, with a certificate of its own authority. Takes some time to prepare. */
  secure?: boolean;
  /** Told of requests that nothing answers and of failures. */
  warn?: (text: string) => void;
}

export interface SimulatedRobot {
  /** The robot itself, for tests that open its door or take its pipette away. */
  robot: Robot;
  address: string;
  ports: { http: number; broker: number; https: number | null };
  url: string;
  /** Takes one end of a USB cable; whoever has the other end sends requests through it. */
  connectCable(end: Duplex): void;
  stop(): Promise<void>;
}

/** Starts a robot that behaves like a real one on the network. */
export async function startSimulatedRobot({
  address = '127.0.0.1',
  ports = 'free',
  secure = ports === 'standard',
  warn = text => console.warn(text),
  ...options
}: SimulatedRobotOptions = {}): Promise<SimulatedRobot> {
  const robot = createRobot({ ...options, address });
  const { identity, power, notices, journal, access } = robot;
  const listener = createListener({
    findRoute: createRouteFinder(RESOURCES.map(createRoutes => createRoutes(robot))),
    authorize(request, route) {
      if (power.state.value !== 'on' && route !== ROUTE_DURING_START) {
        refuse(503, 'HardwareNotYetInitialized', 'The robot is still starting.');
      }
      access.authorize(request, route);
    },
    log: text => journal.write('api', text),
    warn: text => warn(`${identity.name}: ${text}`),
  });

  const isStandard = ports === 'standard';
  const server = createServer(ALWAYS_ON, listener);
  const http = createGate(server, isStandard ? DEFAULT_HTTP_PORT : 0);
  const broker = createGate(createBroker(notices), isStandard ? BROKER_PORT : 0);
  const https = secure
    ? createGate(
        createSecureServer({ ...ALWAYS_ON, ...(await certify(robot)) }, listener),
        isStandard ? DEFAULT_HTTPS_PORT : 0,
      )
    : null;
  const gates = [http, broker, ...(https == null ? [] : [https])];
  // One after the other: where the first port is taken, the robot leaves the others alone.
  for (const gate of gates) await gate.open(robot.address);
  const advertisement = isStandard ? advertise(robot) : null;

  power.state.watch(async state => {
    if (state === 'on') return;
    await Promise.all(gates.map(gate => (state === 'off' ? gate.close() : gate.open(robot.address))));
  });

  return {
    robot,
    address,
    ports: { http: http.port(), broker: broker.port(), https: https?.port() ?? null },
    url: `http://${address}:${http.port()}`,
    connectCable: end => server.emit('connection', end),
    async stop() {
      robot.clock.stop();
      advertisement?.stop();
      await Promise.all(gates.map(gate => gate.close()));
    },
  };
}

async function certify({ access, identity }: Robot): Promise<{ key: string; cert: string }> {
  const authority = await access.keys.authority();
  return authority.certifyServer(identity.serialNumber.toLowerCase());
}
