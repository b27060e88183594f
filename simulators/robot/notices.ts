import type { NotifyBrokerResponses, NotifyTopic } from '#contract/notify.ts';

type Listener = (topic: NotifyTopic, message: NotifyBrokerResponses) => void;

/** Tells who listens that something on the robot has changed. */
export interface Notices {
  notify(...topics: NotifyTopic[]): void;
  /** The thing behind the topic is gone for good. */
  end(topic: NotifyTopic): void;
  /** Returns what ends the listening. */
  listen(listener: Listener): () => void;
}

export function createNotices(): Notices {
  const listeners = new Set<Listener>();
  const send: Listener = (topic, message) => {
    for (const listener of listeners) listener(topic, message);
  };
  return {
    notify(...topics) {
      for (const topic of topics) send(topic, { refetch: true });
    },
    end: topic => send(topic, { unsubscribe: true }),
    listen(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}
