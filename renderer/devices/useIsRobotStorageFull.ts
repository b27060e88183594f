import { useAccessControlEnabledQuery } from '#core/data/access-queries.ts';
import { useHealth } from '#core/data/system-queries.ts';

/** Whether the page's robot has no room for another run. Only robots with access control keep count. */
export function useIsRobotStorageFull(): boolean {
  const hasAccessControl = useAccessControlEnabledQuery().data?.data.accessControlEnabled === true;
  const health = useHealth();
  return hasAccessControl && health?.disk_details?.isDiskSpaceBelowRunStartLimit === true;
}
