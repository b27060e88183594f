import { notifyManager, QueryClient } from '@tanstack/react-query';
import { getErrorStatus, wasAnswerTooLong } from '../api/request-error.ts';

const MAX_RETRIES = 3;

/** Makes the one cache of robots' data that a window has. */
export function createQueryClient(): QueryClient {
  // Before the next event: else the second half of a double click meets a button that doesn't know of the first.
  notifyManager.setScheduler(queueMicrotask);
  return new QueryClient({
    defaultOptions: {
      queries: {
        // Robots are reached without any internet.
        networkMode: 'always',
        // A robot that has refused will refuse again, and a long answer stays long: only silence and the robot's own
        // faults may pass.
        retry: (failureCount, error) =>
          failureCount < MAX_RETRIES && !isRefusal(error) && !wasAnswerTooLong(error),
      },
      // What was sent may hold a password: it is forgotten soon after the page that sent it. Not at once: the
      // library asks at this pace whether an abandoned write is done.
      mutations: { networkMode: 'always', gcTime: 1000 },
    },
  });
}

function isRefusal(error: unknown): boolean {
  const status = getErrorStatus(error);
  return status !== null && status < 500;
}
