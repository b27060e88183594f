import { createServer } from 'node:http';
import type { Duplex } from 'node:stream';
import { DEFAULT_HTTP_PORT } from '#contract/robot-address.ts';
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

export interface SimulatedRobotOptions extends RobotOptions {
  /** The application treats 127.0.0.1 as the robot's own screen: give robots on a network another one. */
  address?: string;
  /** "standard" are the ports of a real robot: only there the application finds it by itself. */
  ports?: 'free' | 'standard';
  /** Told of requests that nothing answers and of failures. */
  warn?: (text: string) => void;
}

export interface SimulatedRobot {
  /** The robot itself, for tests that open its door or take its pipette away. */
  robot: Robot;
  address: string;
  ports: { http: number; broker: number };
  url: string;
  /** Takes one end of a USB cable; whoever has the other end sends requests through it. */
  connectCable(end: Duplex): void;
  stop(): Promise<void>;
}

/** Starts a robot that behaves like a real one on the network. */
export async function startSimulatedRobot({
  address = '127.0.0.1',
  ports = 'free',
  warn = text => console.warn(text),
  ...options
}: SimulatedRobotOptions = {}): Promise<SimulatedRobot> {
  const robot = createRobot({ ...options, address });
  const { identity, power, notices, journal } = robot;
  const listener = createListener({
    findRoute: createRouteFinder(RESOURCES.map(createRoutes => createRoutes(robot))),
    authorize(_, route) {
      if (power.state.value === 'on' || route === ROUTE_DURING_START) return;
      refuse(503, 'HardwareNotYetInitialized', 'The robot is still starting.');
    },
    log: text => journal.write('api', text),
    warn: text => warn(`${identity.name}: ${text}`),
  });

  const isStandard = ports === 'standard';
  const server = createServer({ keepAliveTimeout: 0 }, listener);
  const http = createGate(server, isStandard ? DEFAULT_HTTP_PORT : 0);
  const broker = createGate(createBroker(notices), isStandard ? BROKER_PORT : 0);
  const gates = [http, broker];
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
    ports: { http: http.port(), broker: broker.port() },
    url: `http://${address}:${http.port()}`,
    connectCable: end => server.emit('connection', end),
    async stop() {
      robot.clock.stop();
      advertisement?.stop();
      await Promise.all(gates.map(gate => gate.close()));
    },
  };
}
