/*
 * Starts and ends the following of topics on connections that were made elsewhere. A request first
 * waits for the robot's client, then either joins a subscription that exists or asks the broker
 * for one. The connection store holds the state of each topic, and by it requests from several
 * windows find each other.
 */
import type { MqttClient } from 'mqtt';
import { FAILURE_STATUSES, type NotifyTopic } from '#contract/notify.ts';
import { connectionStore } from './connection-store.ts';
import { sendDeserialized, sendDeserializedGenericError, sendDeserializedRefetch } from './messages.ts';
import { notifyLog } from './notify-log.ts';

const CHECK_CONNECTION_INTERVAL = 500;
const MAX_RETRIES = 4;

/** At least once: windows don't mind to hear of a change twice. */
const subscribeOptions = { qos: 1 } as const;

const NO_CLIENT = 'Expected hostData, received null.';

/**
 * Follows a topic for a window. Every request is answered with one message: a window that hears of a failure polls, and
 * one that heard nothing would wait for ever. Topics belong to the robot and not to the window that asked.
 */
export async function subscribe(ip: string, topic: NotifyTopic): Promise<void> {
  const robotName = connectionStore.getRobotNameByIP(ip);
  if (robotName === null || connectionStore.isConnectionTerminated(robotName)) {
    // Asking changes the record: a refusal is given out once and is a plain failure afterwards.
    // The fallback serves addresses without a robot or a record.
    const message = connectionStore.getFailedConnectionStatus(ip) ?? FAILURE_STATUSES.ECONNFAILED;
    sendDeserialized({ ip, topic, message });
    return;
  }
  try {
    await waitUntilActiveOrErrored({ connection: 'client', ip, robotName });
    // Taken only after the wait, as there is no client while the connection is being made.
    const client = connectionStore.getClient(ip);
    if (!client) throw new Error(NO_CLIENT);
    if (connectionStore.isActiveSub(robotName, topic) || connectionStore.isPendingSub(robotName, topic)) {
      await waitUntilActiveOrErrored({ connection: 'subscription', ip, robotName, topic });
    } else {
      // Nothing is awaited between the look above and this mark, which is set during the call. A
      // second request for the topic therefore finds it pending and doesn't ask the broker too.
      await connectionStore.setSubStatus(ip, topic, 'pending');
      await subscribeAtBroker(client, { ip, robotName, topic });
    }
    // Sent also for a topic that was active before, since this window may have missed earlier
    // changes.
    sendDeserializedRefetch(ip, topic);
  } catch (error) {
    notifyLog.debug((error as Error).message);
    sendDeserializedGenericError(ip, topic);
  }
}

interface TopicOfRobot {
  ip: string;
  robotName: string;
  topic: NotifyTopic;
}

async function subscribeAtBroker(client: MqttClient, { ip, robotName, topic }: TopicOfRobot): Promise<void> {
  try {
    await client.subscribeAsync(topic, subscribeOptions);
  } catch {
    throw new Error(`Failed to subscribe to ${robotName} on ${ip} to topic: ${topic}`);
  }
  notifyLog.debug(`Successfully subscribed to ${robotName} on ${ip} to topic: ${topic}`);
  // Marked only once the broker has agreed. Messages that come before this are passed on all the
  // same, as a pending topic counts there too.
  await connectionStore.setSubStatus(ip, topic, 'subscribed');
}

export type WaitUntilActiveOrErroredParams = { ip: string; robotName: string } & (
  | { connection: 'client' }
  | { connection: 'subscription'; topic: NotifyTopic }
);

/** Looks every half second, and gives up after two. */
export function waitUntilActiveOrErrored(params: WaitUntilActiveOrErroredParams): Promise<void> {
  const { ip, robotName } = params;
  const isActive = (): boolean =>
    params.connection === 'client'
      ? connectionStore.isConnectedToBroker(robotName)
      : connectionStore.isActiveSub(robotName, params.topic);
  return new Promise((resolve, reject) => {
    let checks = 0;
    const timer = setInterval(() => {
      checks++;
      // Activity is looked at before the count, so that the fourth look, after 2000 ms, can still
      // succeed. The first comes after 500 ms, even if all is ready at the start.
      if (isActive()) resolve();
      else if (checks === MAX_RETRIES)
        reject(new Error(`Maximum number of retries exceeded for ${robotName} on ${ip}.`));
      else return;
      // Reached once the promise has settled either way; the return above keeps the timer going.
      clearInterval(timer);
    }, CHECK_CONNECTION_INTERVAL);
  });
}

/** Drops a topic that the robot has ended. */
export async function unsubscribe(ip: string, topic: NotifyTopic): Promise<void> {
  // The robot may announce the end again while the broker's answer is awaited.
  if (connectionStore.isPendingUnsub(ip, topic)) return;
  const robotName = connectionStore.getRobotNameByIP(ip);
  await connectionStore.setUnsubStatus(ip, topic, 'pending');
  const client = connectionStore.getClient(ip);
  if (!client) throw new Error(NO_CLIENT);
  try {
    await client.unsubscribeAsync(topic);
  } catch {
    throw new Error(`Failed to unsubscribe to ${robotName} on ${ip} from topic: ${topic}`);
  }
  notifyLog.debug(`Successfully unsubscribed to ${robotName} on ${ip} from topic: ${topic}`);
  // Until the broker confirms, the topic counts as active. Dropping it here lets a later request
  // subscribe anew.
  await connectionStore.setUnsubStatus(ip, topic, 'unsubscribed');
}
