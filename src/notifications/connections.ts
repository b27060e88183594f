import { randomBytes } from 'node:crypto';
import type { IClientOptions, MqttClient } from 'mqtt';
import { type DiscoveryClientRobot, HEALTH_STATUS_OK } from '#contract/discovery.ts';
import { FAILURE_STATUSES, type NotifyResponseData, type NotifyTopic } from '#contract/notify.ts';
import { QUILLMARK_USB } from '#contract/robot-address.ts';
import { connectionStore } from './connection-store.ts';
import { gatherNotices } from './gather-notices.ts';
import { deserializeExpectedMessages, sendDeserialized } from './messages.ts';
import { notifyLog } from './notify-log.ts';
import { unsubscribe } from './subscriptions.ts';

/** The same for all robots, and another one at each start. */
const CLIENT_ID = `app-${randomBytes(3).toString('hex')}`;

const connectOptions: IClientOptions = {
  protocol: 'mqtt',
  clientId: CLIENT_ID,
  port: 1883,
  keepalive: 60,
  protocolVersion: 5,
  reconnectPeriod: 1000,
  connectTimeout: 30_000,
  clean: true,
  resubscribe: true,
};

const LOOK_MS = 5000;
/** Brokers give up on a client that was silent for one and a half times its keep-alive. */
const GIVEN_UP_MS = 90_000;

/**
 * Far more than a robot's notices come to in a second, and than any of them is long. Whoever sends it would keep the
 * process busy with nothing else, and fill its memory.
 */
const MOST_BYTES = 2_000_000;

/** One healthy address of a robot. */
export interface RobotData {
  ip: string;
  robotName: string;
}

/** Keeps one connection to the broker of each healthy robot. Takes the whole list whenever it has changed. */
export function handleNotificationConnectionsFor(robots: readonly DiscoveryClientRobot[]): RobotData[] {
  const healthyRobots = getHealthyRobotDataForNotifyConnections(robots);
  cleanUpUnreachableRobots(healthyRobots);
  establishConnections(healthyRobots);
  return healthyRobots;
}

function getHealthyRobotDataForNotifyConnections(robots: readonly DiscoveryClientRobot[]): RobotData[] {
  return robots.flatMap(({ name, addresses }) =>
    addresses
      .filter(({ healthStatus }) => healthStatus === HEALTH_STATUS_OK)
      .map(({ ip }) => ({ ip, robotName: name })),
  );
}

function cleanUpUnreachableRobots(healthyRobots: readonly RobotData[]): void {
  const healthyNames = new Set(healthyRobots.map(({ robotName }) => robotName));
  const unreachable = connectionStore.getAllBrokersInStore().filter(name => !healthyNames.has(name));
  closeConnectionsForcefullyFor(unreachable).catch((error: Error) => notifyLog.debug(error.message));
}

/** Makes one attempt for each robot without a connection. */
function establishConnections(healthyRobots: readonly RobotData[]): void {
  const chosen = healthyRobots.filter(({ ip, robotName }) => {
    // Windows may use any address of the robot, also while it is connected through another one.
    connectionStore.associateIPWithRobotName(ip, robotName);
    return connectionStore.isConnectionTerminated(robotName) && !isWithoutBroker(ip);
  });
  for (const robot of chosen) void establishConnection(robot);
}

/** The cable carries HTTP only; a blocked port stays blocked. */
function isWithoutBroker(ip: string): boolean {
  return ip === QUILLMARK_USB || connectionStore.isKnownPortBlockedIP(ip);
}

async function establishConnection(robot: RobotData): Promise<void> {
  const { ip, robotName } = robot;
  try {
    await connectionStore.setPendingConnection(robotName);
  } catch (error) {
    // Another address of the same robot came first.
    notifyLog.debug((error as Error).message);
    return;
  }
  let client: MqttClient;
  try {
    client = await connectAsync(ip);
  } catch (error) {
    const { name, message, code } = error as NodeJS.ErrnoException;
    notifyLog.warn(`Failed to connect to ${robotName} on ${ip} - ${name}: ${message} `);
    await connectionStore.setErrorStatus(ip, robotName, `${code} ${message}`);
    return;
  }
  notifyLog.debug(`Successfully connected to ${robotName} on ${ip}`);
  try {
    await connectionStore.setConnected(robotName, client);
    establishListeners(client, robot);
    renewAfterSleep(client, robot);
  } catch (error) {
    notifyLog.debug((error as Error).message);
    client.end(true);
  }
}

async function connectAsync(ip: string): Promise<MqttClient> {
  // Loaded with the first healthy robot, as the first window needs none of it.
  const { default: mqtt } = await import('mqtt');
  // The address isn't made a URL, in which some of what users type in would not hold.
  const client = mqtt.connect({ ...connectOptions, hostname: ip });
  // An error that nobody listens for would end the process, and a client may report one at any time.
  client.on('error', () => undefined);
  endWhenFlooded(client, ip);
  try {
    await new Promise<void>((resolve, reject) => {
      client.once('connect', () => resolve());
      client.once('error', reject);
      client.once('close', () => reject(new Error(`Couldn't connect to mqtt://${ip}`)));
    });
    return client;
  } catch (error) {
    client.end(true);
    throw error;
  }
}

function endWhenFlooded(client: MqttClient, ip: string): void {
  let inThisSecond = 0;
  let sinceLastPacket = 0;
  client.stream.on('data', ({ length }: Buffer) => {
    inThisSecond += length;
    sinceLastPacket += length;
    if (Math.max(inThisSecond, sinceLastPacket) <= MOST_BYTES || client.disconnecting) return;
    notifyLog.warn(`Closing the connection to ${ip}, as it sends too much`);
    client.end(true);
  });
  client.on('packetreceive', () => {
    sinceLastPacket = 0;
  });
  const timer = setInterval(() => {
    inThisSecond = 0;
  }, 1000);
  client.once('end', () => clearInterval(timer));
}

/**
 * A computer that has slept finds out only a minute later that its connection has gone, and windows would show a run
 * as it was before.
 */
function renewAfterSleep(client: MqttClient, robot: RobotData): void {
  let lastLook = Date.now();
  const timer = setInterval(() => {
    const hasSlept = Date.now() - lastLook > GIVEN_UP_MS;
    lastLook = Date.now();
    if (hasSlept) client.end(true, () => void establishConnection(robot));
  }, LOOK_MS);
  client.once('end', () => clearInterval(timer));
}

function establishListeners(client: MqttClient, { ip, robotName }: RobotData): void {
  /** Windows know the robot by any of its addresses, and heed only messages under the one they use. */
  const tellWindows = (topic: NotifyTopic, message: NotifyResponseData): void => {
    const ips = new Set([ip, ...connectionStore.getIPsOfRobot(robotName)]);
    for (const known of ips) sendDeserialized({ ip: known, topic, message });
  };
  const tellFailure = (): void => tellWindows('ALL_TOPICS', FAILURE_STATUSES.ECONNFAILED);
  const passOn = gatherNotices((topic, message) => {
    notifyLog.debug('Received notification data from main via IPC', { ip, topic });
    tellWindows(topic, message);
  });

  let isOddMessageTold = false;
  client.on('message', (topicText, payload) => {
    const topic = topicText as NotifyTopic;
    if (!connectionStore.isActiveSub(robotName, topic) && !connectionStore.isPendingSub(robotName, topic))
      return;
    try {
      const message = deserializeExpectedMessages(payload.toString());
      if ('unsubscribe' in message) {
        unsubscribe(ip, topic).catch((error: Error) => notifyLog.debug(error.message));
      }
      passOn(topic, message);
    } catch (error) {
      // Once is enough: they may come without end, and would push all else out of the log.
      if (!isOddMessageTold) notifyLog.debug((error as Error).message);
      isOddMessageTold = true;
    }
  });
  client.on('reconnect', () => notifyLog.debug(`Attempting to reconnect to ${robotName} on ${ip}`));
  client.on('error', ({ name, message }) => {
    notifyLog.warn(`Error - ${name}: ${message}`);
    client.end(true);
  });
  // Ended within this event, the client would still try to reconnect.
  client.on('offline', () => queueMicrotask(() => client.end(true)));
  client.on('disconnect', ({ reasonCode = 'unknown' }) => {
    notifyLog.warn(`Disconnected from ${robotName} on ${ip} with code ${reasonCode}`);
    tellFailure();
  });
  client.on('end', () => {
    notifyLog.debug(`Closed connection to ${robotName} on ${ip}`);
    connectionStore.setErrorStatus(ip, robotName).catch((error: Error) => notifyLog.debug(error.message));
    // The topics have ended too. Whoever follows one has to poll from now on, also once the robot is back.
    tellFailure();
  });
}

/** Settles once all of them have ended. A robot without a connection has nothing to wait for. */
export async function closeConnectionsForcefullyFor(robotNames: readonly string[]): Promise<void> {
  await Promise.all(robotNames.map(robotName => connectionStore.getClientOfRobot(robotName)?.endAsync(true)));
}
