import { createServer } from 'node:http';
import { createServer as createSecureServer } from 'node:https';
import type { Duplex } from 'node:stream';
import { setTimeout as sleep } from 'node:timers/promises';
import { DEFAULT_HTTP_PORT, DEFAULT_HTTPS_PORT } from '#contract/robot-address.ts';
import { advertise } from './advertisement.ts';
import { createBroker } from './broker.ts';
import { createControlServer } from './control/server.ts';
import { createListener } from './http/listener.ts';
import { refuse } from './http/replies.ts';
import { createRouteFinder } from './http/routes.ts';
import { createGate } from './network.ts';
import { RESOURCES } from './resources/all.ts';
import { createRobot, type Robot, type RobotOptions } from './robot.ts';

export const BROKER_PORT = 1883;
export const CONTROL_PORT = 31999;
/** Where real robots serve notebooks, to be opened in a browser. */
const NOTEBOOK_PORT = 48888;
const STANDARD_PORTS = {
  http: DEFAULT_HTTP_PORT,
  https: DEFAULT_HTTPS_PORT,
  broker: BROKER_PORT,
  control: CONTROL_PORT,
};
const FREE_PORTS: typeof STANDARD_PORTS = { http: 0, https: 0, broker: 0, control: 0 };

/** Connections may rest as long as they like, above all the one through the USB cable. */
const ALWAYS_ON = { keepAliveTimeout: 0, headersTimeout: 0, requestTimeout: 0 };

const OWN_ADDRESS = '127.0.0.1';

/** Tells whether the robot is there at all, so that clients can follow its start. */
const ROUTE_DURING_START = 'GET /server/update/health';

export interface SimulatedRobotOptions extends RobotOptions {
  /** The application treats 127.0.0.1 as the robot's own screen: give robots on a network another one. */
  address?: string;
  /** "standard" are the ports of a real robot: only there the application finds it by itself. */
  ports?: 'free' | 'standard';
  /** Whether it also speaks HTTPS, with a certificate of its own authority. Takes some time to prepare. */
  secure?: boolean;
  /** Whether it has a screen of its own, which reaches it whatever happens to the network. */
  hasScreen?: boolean;
  /** Told of requests that nothing answers and of failures. */
  warn?: (text: string) => void;
}

export interface SimulatedRobot {
  /** The robot itself, for tests that open its door or take its pipette away. */
  robot: Robot;
  ports: {
    http: number;
    https: number | null;
    broker: number;
    control: number;
    /** At 127.0.0.1, for the robot's own screen. */
    screen: number | null;
  };
  url: string;
  /** Takes one end of a USB cable; whoever has the other end sends requests through it. */
  connectCable(end: Duplex): void;
  stop(): Promise<void>;
}

/** Starts a robot that behaves like a real one on the network. */
export async function startSimulatedRobot({
  address = '127.0.0.1',
  ports: kindOfPorts = 'free',
  secure = kindOfPorts === 'standard',
  hasScreen = false,
  warn = text => console.warn(text),
  ...options
}: SimulatedRobotOptions = {}): Promise<SimulatedRobot> {
  const robot = createRobot({ ...options, address });
  const { identity, power, network, notices, journal, access } = robot;
  const warnByName = (text: string) => warn(`${identity.name}: ${text}`);
  const listener = createListener({
    findRoute: createRouteFinder(RESOURCES.map(createRoutes => createRoutes(robot))),
    authorize(request, route) {
      if (power.state.value !== 'on' && route !== ROUTE_DURING_START) {
        refuse(503, 'HardwareNotYetInitialized', 'The robot is still starting.');
      }
      access.authorize(request, route);
      const refusal = robot.refusals.get(route);
      robot.refusals.delete(route);
      if (refusal != null) refuse(refusal.status, 'RefusedOnRequest', refusal.detail);
    },
    async travel(way) {
      if (way === 'back' && network.secondsLate > 0) await sleep(network.secondsLate * 1000);
      await network.isSilent.until(isSilent => !isSilent);
    },
    log: text => journal.write('api', text),
    warn: warnByName,
  });

  const ports = kindOfPorts === 'standard' ? STANDARD_PORTS : FREE_PORTS;
  const server = createServer(ALWAYS_ON, listener);
  const http = createGate(server, ports.http);
  const https = secure
    ? createGate(createSecureServer({ ...ALWAYS_ON, ...(await certify(robot)) }, listener), ports.https)
    : null;
  const broker = createGate(
    createBroker(notices, () => !network.isSilent.value),
    ports.broker,
  );
  const control = createGate(createControlServer(robot, warnByName), ports.control);
  const notebook =
    kindOfPorts === 'standard'
      ? createGate(
          createServer((_, response) => response.end(`Here ${identity.name} would show its notebooks.\n`)),
          NOTEBOOK_PORT,
        )
      : null;
  const screen = hasScreen ? createGate(createServer(ALWAYS_ON, listener), 0) : null;
  const gates = [http, https, broker, notebook].filter(gate => gate != null);
  // The first port decides whether the address is free. Without the others the robot only does less.
  await http.open(address);
  for (const gate of [https, broker, notebook, control]) {
    await gate?.open(address).catch((error: Error) => warnByName(`does without a port: ${error.message}`));
  }
  await screen?.open(OWN_ADDRESS);
  const advertisement = kindOfPorts === 'standard' ? advertise(robot) : null;

  // Changes wait for each other: a robot may be gone and back before its ports are free.
  let opening = Promise.resolve();
  function reopen(): void {
    opening = opening
      .then(async () => {
        await Promise.all(gates.map(gate => gate.close()));
        if (power.state.value === 'off') await screen?.close();
        else await screen?.open(OWN_ADDRESS);
        if (power.state.value === 'off' || !network.isConnected.value) return;
        await Promise.all(gates.map(gate => gate.open(network.address.value)));
      })
      .catch((error: Error) => warnByName(`can't be reached: ${error.message}`));
  }
  power.state.watch(state => state !== 'on' && reopen());
  network.isConnected.watch(reopen);
  network.address.watch(reopen);

  return {
    robot,
    ports: {
      http: http.port(),
      https: https?.port() ?? null,
      broker: broker.port(),
      control: control.port(),
      screen: screen?.port() ?? null,
    },
    url: `http://${address}:${http.port()}`,
    connectCable: end => server.emit('connection', end),
    async stop() {
      robot.clock.stop();
      advertisement?.stop();
      await opening;
      await Promise.all([...gates, control, screen].map(gate => gate?.close()));
    },
  };
}

async function certify({ access, identity }: Robot): Promise<{ key: string; cert: string }> {
  const authority = await access.keys.authority();
  return authority.certifyServer(identity.serialNumber.toLowerCase());
}
