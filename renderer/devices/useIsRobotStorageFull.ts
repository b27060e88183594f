import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { useHealthQuery } from '#core/data/system-queries.ts';

const FULL_STORAGE_POLL_MS = 5000;
const STORAGE_POLL_MS = 30_000;

/** Whether the page's robot has no room for another run. Only robots with access control keep count. */
export function useIsRobotStorageFull(): boolean {
  const hasAccessControl = useAccessControlEnabledQuery().data?.data.accessControlEnabled === true;
  const health = useHealthQuery({
    // Whoever has made room wants to go on.
    refetchInterval: ({ state }) =>
      hasAccessControl && (isFull(state.data?.data) ? FULL_STORAGE_POLL_MS : STORAGE_POLL_MS),
  });
  return hasAccessControl && isFull(health.data?.data);
}

function isFull(health: { disk_details?: { isDiskSpaceBelowRunStartLimit: boolean } } | undefined): boolean {
  return health?.disk_details?.isDiskSpaceBelowRunStartLimit === true;
}
