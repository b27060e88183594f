import { notifyManager, QueryClient } from '@tanstack/react-query';
import { mayPassByItself } from '../api/request-error.ts';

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
        retry: (failureCount, error) => failureCount < MAX_RETRIES && mayPassByItself(error),
      },
      // What was sent may hold a password: it is forgotten soon after the page that sent it. Not at once: the
      // library asks at this pace whether an abandoned write is done.
      mutations: { networkMode: 'always', gcTime: 1000 },
    },
  });
}
