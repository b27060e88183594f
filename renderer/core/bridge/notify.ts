import { MESSAGES } from '#contract/channels.ts';
import type { NotifyResponseData, NotifyTopic } from '#contract/notify.ts';

export type NotifyCallback = (message: NotifyResponseData) => void;

/** Robot address → topic → who wants to hear of it. Each callback also stands under "ALL_TOPICS". */
export type NotifyCallbacks = Map<string, Map<NotifyTopic, NotifyCallback[]>>;

export const notifyCallbacks: NotifyCallbacks = new Map();

export interface NotifyRegistration {
  hostname: string;
  notifyTopic: NotifyTopic;
  callback: NotifyCallback;
  /** True takes the callback out again. */
  isDismounting?: boolean;
}

export function registerNotifyCallback({
  hostname,
  notifyTopic,
  callback,
  isDismounting = false,
}: NotifyRegistration): NotifyCallbacks {
  const callbacksByTopic = notifyCallbacks.get(hostname) ?? new Map<NotifyTopic, NotifyCallback[]>();
  for (const topic of [notifyTopic, 'ALL_TOPICS'] as const) {
    const callbacks = callbacksByTopic.get(topic) ?? [];
    const remaining = isDismounting
      ? callbacks.filter(other => other !== callback)
      : [...callbacks, callback];
    if (remaining.length > 0) callbacksByTopic.set(topic, remaining);
    else callbacksByTopic.delete(topic);
  }
  if (callbacksByTopic.size > 0) notifyCallbacks.set(hostname, callbacksByTopic);
  else notifyCallbacks.delete(hostname);
  return notifyCallbacks;
}

/** Tells everyone who waits for this topic of this robot. */
export function deliverNotification(hostname: string, topic: NotifyTopic, message: NotifyResponseData): void {
  for (const callback of notifyCallbacks.get(hostname)?.get(topic) ?? []) callback(message);
}

// Listens from the moment the page's code loads: the main process may answer before anything is drawn.
globalThis.APP_SHELL_REMOTE?.ipc.on(
  MESSAGES.notify,
  (_event: unknown, hostname: string, topic: NotifyTopic, message: NotifyResponseData) =>
    deliverNotification(hostname, topic, message),
);
