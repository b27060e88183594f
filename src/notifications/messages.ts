/*
 * Stands between brokers and windows: text from a broker is turned into one of the few known
 * messages or refused, and messages go out to the receiver windows of the connection store,
 * together with the address and topic they concern.
 */
import { isDeepStrictEqual } from 'node:util';
import { MESSAGES } from '#contract/channels.ts';
import {
  FAILURE_STATUSES,
  type NotifyBrokerResponses,
  type NotifyResponseData,
  type NotifyTopic,
} from '#contract/notify.ts';
import { connectionStore } from './connection-store.ts';

/** All that a broker may say. */
const VALID_NOTIFY_RESPONSES: NotifyBrokerResponses[] = [{ refetch: true }, { unsubscribe: true }];

export interface SendToBrowserParams {
  ip: string;
  topic: NotifyTopic;
  message: NotifyResponseData;
}

/** Tells every window; each picks out what it follows. */
export function sendDeserialized({ ip, topic, message }: SendToBrowserParams): void {
  for (const window of connectionStore.getReceiverWindows()) {
    // Caught for each window by itself, so that one that fails doesn't keep the others from
    // hearing.
    try {
      if (!window.isDestroyed()) window.webContents.send(MESSAGES.notify, ip, topic, message);
    } catch {
      // A window that closes at this moment needs no message.
    }
  }
}

export function sendDeserializedRefetch(ip: string, topic: NotifyTopic): void {
  sendDeserialized({ ip, topic, message: { refetch: true } });
}

export function sendDeserializedGenericError(ip: string, topic: NotifyTopic): void {
  sendDeserialized({ ip, topic, message: FAILURE_STATUSES.ECONNFAILED });
}

export function deserializeExpectedMessages(text: string): NotifyBrokerResponses {
  // The result is the entry of the list, not the parsed object. Equality is deep and strict:
  // {"refetch":true} passes, while {"refetch":1} or an additional key does not.
  const message = VALID_NOTIFY_RESPONSES.find(response => isDeepStrictEqual(response, parse(text)));
  if (!message) throw new Error(`Unexpected data received from notify broker: ${text.slice(0, 200)}`);
  return message;
}

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // Equals no valid response, so that broken JSON ends in the same error as an unexpected
    // message.
    return undefined;
  }
}
