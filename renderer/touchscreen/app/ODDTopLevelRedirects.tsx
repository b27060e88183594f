import type { ReactElement } from 'react';
import { Navigate, useLocation } from 'react-router';
import { CURRENT_RUN_POLL_MS, useCurrentRunId } from '#core/data/run-status-hooks.ts';
import { useCurrentRunRoute } from './useCurrentRunRoute.ts';

const RUN_IN_PATH = /\/runs\/([^/\s]+)\//;

/** The robot's current run owns the screen: whatever the path, its page comes back. */
export function ODDTopLevelRedirects(): ReactElement | null {
  const { pathname } = useLocation();
  const currentRunId = useCurrentRunId({ refetchInterval: CURRENT_RUN_POLL_MS });
  // A run that has just been closed stays on show until the user leaves it.
  const runId = currentRunId ?? RUN_IN_PATH.exec(pathname)?.[1];
  return runId ? <CurrentRunRoute currentRunId={runId} currentPathname={pathname} /> : null;
}

export interface CurrentRunRouteProps {
  currentRunId: string;
  currentPathname: string;
}

export function CurrentRunRoute({
  currentRunId,
  currentPathname,
}: CurrentRunRouteProps): ReactElement | null {
  const route = useCurrentRunRoute(currentRunId);
  return route === null || route === currentPathname ? null : <Navigate to={route} />;
}
