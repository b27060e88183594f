import { createSocket } from 'node:dgram';
import createMulticastDns from 'multicast-dns';
import { DEFAULT_HTTP_PORT } from '#contract/robot-address.ts';
import type { Robot } from './robot.ts';

const SERVICE_TYPE = '_http._tcp.local';
const LOOPBACK = '127.0.0.1';
const SECONDS_TO_LIVE = 120;

/**
 * Answers those who look for robots on the network. The answers stay on this computer: nobody else could reach the
 * robot.
 */
export function advertise(robot: Robot): { stop: () => void } {
  const socket = createSocket({ type: 'udp4', reuseAddr: true });
  const responder = createMulticastDns({ socket });
  responder.on('query', ({ questions }) => {
    const { identity, power, network } = robot;
    const isReachable = power.state.value === 'on' && network.isConnected.value && !network.isSilent.value;
    if (!isReachable || !questions.some(({ name }) => name === SERVICE_TYPE)) return;
    const service = `${identity.name}.${SERVICE_TYPE}`;
    const target = `${identity.serialNumber.toLowerCase()}.local`;
    const ttl = SECONDS_TO_LIVE;
    socket.setMulticastInterface(LOOPBACK);
    responder.respond({
      answers: [{ type: 'PTR', name: SERVICE_TYPE, ttl, data: service }],
      additionals: [
        { type: 'SRV', name: service, ttl, data: { port: DEFAULT_HTTP_PORT, target } },
        { type: 'TXT', name: service, ttl, data: [`robotModel=${identity.robotType}`] },
        { type: 'A', name: target, ttl, data: network.address.value },
      ],
    });
  });
  // A computer without multicast still finds its robots by their addresses.
  responder.on('error', () => {});
  return { stop: () => responder.destroy() };
}

/** Whether those who look for robots on this computer can find any. */
export async function hearsItself(): Promise<boolean> {
  const socket = createSocket({ type: 'udp4', reuseAddr: true });
  const browser = createMulticastDns({ socket });
  try {
    return await new Promise<boolean>(resolve => {
      setTimeout(resolve, 1000, false);
      browser.once('error', () => resolve(false));
      browser.on('response', ({ answers }) => {
        if (answers.some(({ name }) => name === SERVICE_TYPE)) resolve(true);
      });
      browser.once('ready', () => browser.query(SERVICE_TYPE, 'PTR'));
    });
  } finally {
    browser.destroy();
  }
}
