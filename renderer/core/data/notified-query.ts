import type { UseQueryResult } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { notifySubscribeAction } from '#contract/actions/shell.ts';
import { FAILURE_STATUSES, type NotifyResponseData, type NotifyTopic } from '#contract/notify.ts';
import { ANALYTICS_NOTIFICATION_PORT_BLOCK_ERROR } from '../analytics/event-names.ts';
import { useTrackEvent } from '../analytics/useTrackEvent.ts';
import type { HostOverride } from '../api/host.ts';
import { useApiHostWith } from '../api/host-context.ts';
import { mayPassByItself } from '../api/request-error.ts';
import { sendToMainProcess } from '../bridge/dispatch.ts';
import { registerNotifyCallback } from '../bridge/notify.ts';
import { useFeatureFlag } from '../selectors/feature-flags.ts';
import { areIdsKnown, type RobotQueryHook, type RobotQueryOptions, splitArguments } from './robot-query.ts';

/** How often data is read again whose caller named no interval, where the robot's notices don't come through. */
export const FALLBACK_POLL_MS = 5000;

/**
 * Makes a query that is read again when the robot says that its data changed. Where the robot's notices don't come
 * through it polls instead, at the caller's `refetchInterval` or else at `FALLBACK_POLL_MS`. The topic may depend on the first
 * parameter, and there is none before the ids are known.
 */
export function notifiedQuery<Args extends unknown[], Data>(
  useQueryOfRobot: RobotQueryHook<Args, Data>,
  topicOf: (id: Args[0]) => NotifyTopic | null,
): RobotQueryHook<Args, Data> {
  // biome-ignore lint/correctness/noComponentHookFactories: each is made once, when its module loads
  function useThisNotifiedQuery(...given: unknown[]): UseQueryResult<Data, Error> {
    const { args, options, hostOverride } = splitArguments<Args, Data>(useQueryOfRobot.key, given);
    const topic = areIdsKnown(args, useQueryOfRobot.ids) ? topicOf(args[0]) : null;
    const { queryOptionsNotify, refetch } = useNotifyTopicOptions({ topic, options, hostOverride });
    const query = useQueryOfRobot(...args, queryOptionsNotify, hostOverride);
    useRefetchAfterNotices(query, refetch);
    return query;
  }
  return Object.assign(useThisNotifiedQuery, { key: useQueryOfRobot.key, ids: useQueryOfRobot.ids });
}

export interface NotifyTopicOptions<Data> {
  /** Null: there is nothing to hear about yet. */
  topic: NotifyTopic | null;
  options?: RobotQueryOptions<Data>;
  hostOverride?: HostOverride;
}

/**
 * Subscribes to a topic of the robot. `refetch` grows with each notice; `queryOptionsNotify` are the options
 * without polling as long as notices come through, and with it otherwise.
 */
export function useNotifyTopicOptions<Data>({
  topic,
  options = {},
  hostOverride,
}: NotifyTopicOptions<Data>): {
  queryOptionsNotify: RobotQueryOptions<Data>;
  refetch: number;
} {
  const trackEvent = useTrackEvent();
  const hostname = useApiHostWith(hostOverride)?.hostname ?? null;
  const isPollingForced = useFeatureFlag('forceHttpPolling');
  const [refetch, setRefetch] = useState(0);
  const [hasFailed, setHasFailed] = useState(false);

  const { enabled = true, staleTime, forceHttpPolling = false } = options;
  const isReadOnce = staleTime === Number.POSITIVE_INFINITY;
  const isNotified =
    enabled && hostname !== null && topic !== null && !isReadOnce && !forceHttpPolling && !isPollingForced;

  const onNotice = useEffectEvent((message: NotifyResponseData) => {
    if (typeof message === 'object') {
      setRefetch(count => count + 1);
      return;
    }
    setHasFailed(true);
    if (message === FAILURE_STATUSES.ECONNREFUSED) {
      trackEvent({ name: ANALYTICS_NOTIFICATION_PORT_BLOCK_ERROR, properties: {} });
    }
  });

  useEffect(() => {
    if (!isNotified) return;
    const registration = {
      hostname,
      notifyTopic: topic,
      callback: (message: NotifyResponseData) => onNotice(message),
    };
    registerNotifyCallback(registration);
    // Not by way of the window's store, which would ask every component of the page whether this changes it.
    sendToMainProcess(notifySubscribeAction(hostname, topic));
    setRefetch(count => count + 1);
    return () => void registerNotifyCallback({ ...registration, isDismounting: true });
  }, [isNotified, hostname, topic]);

  const { refetchInterval = isReadOnce ? false : FALLBACK_POLL_MS } = options;
  return {
    queryOptionsNotify: {
      ...options,
      refetchInterval: isNotified && !hasFailed ? pollWhileUnread : refetchInterval,
    },
    refetch,
  };
}

/** No notice tells that a robot which had no answer has one now. */
function pollWhileUnread({ state: { error } }: { state: { error: Error | null } }): number | false {
  return error !== null && mayPassByItself(error) && FALLBACK_POLL_MS;
}

/**
 * Reads again after notices, one read at a time: what comes during a read leads to one more read after it. So a
 * robot that has much to tell is neither flooded nor shown as it was before its last notice.
 */
export function useRefetchAfterNotices(
  { isFetching, refetch }: UseQueryResult<unknown, Error>,
  noticeCount: number,
): void {
  const heededCount = useRef(0);

  useEffect(() => {
    if (noticeCount === heededCount.current) return;
    // The first one only stands for the subscription: a read that is under way will do.
    if (isFetching && noticeCount > 1) return;
    heededCount.current = noticeCount;
    void refetch({ cancelRefetch: false });
  }, [noticeCount, isFetching, refetch]);
}
