import type { NotifyBrokerResponses, NotifyTopic } from '#contract/notify.ts';

const PAUSE_MS = 100;

type Tell = (topic: NotifyTopic, message: NotifyBrokerResponses) => void;

/**
 * Tells of the first change of a topic at once, and of those that follow within a tenth of a second together at its end. A
 * run may do thousands of short steps in a second, and windows would be busy with nothing but hearing of them.
 */
export function gatherNotices(tell: Tell): Tell {
  /** Whether there was another change since. */
  const justTold = new Map<NotifyTopic, boolean>();

  return function heed(topic, message) {
    if ('unsubscribe' in message) {
      tell(topic, message);
      return;
    }
    if (justTold.has(topic)) {
      justTold.set(topic, true);
      return;
    }
    tell(topic, message);
    justTold.set(topic, false);
    setTimeout(() => {
      const hasChangedSince = justTold.get(topic);
      justTold.delete(topic);
      if (hasChangedSince) heed(topic, message);
    }, PAUSE_MS);
  };
}
