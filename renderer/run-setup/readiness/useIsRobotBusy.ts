import { useApiHost } from '#core/api/host-context.ts';
import { useCurrentSubsystemUpdatesQuery, useEstopStatusQuery } from '#core/data/hardware-queries.ts';
import { useNotifyAllRunsQuery, useNotifyCurrentMaintenanceRun } from '#core/data/notified-queries.ts';
import { useIsZevo } from '#core/robots/hooks.ts';
import { HARDWARE_POLL_MS } from './useProtocolModules.ts';

const FIRMWARE_POLL_MS = 30_000;

/** Whether the robot does something that mustn't be disturbed, or stands still for its emergency stop. */
export function useIsRobotBusy({ poll = false }: { poll?: boolean } = {}): boolean {
  // Without an interval runs are still followed where the robot's notices don't come through.
  const polling = poll ? { refetchInterval: HARDWARE_POLL_MS } : {};
  const hasRun = useNotifyAllRunsQuery({ pageLength: 0 }, polling).data?.links?.current != null;
  const hasMaintenanceRun = useNotifyCurrentMaintenanceRun(polling).data?.data.id != null;
  const isZevo = useIsZevo(useApiHost()?.robotName ?? null);
  const { data: estop, error: estopError } = useEstopStatusQuery({ ...polling, enabled: isZevo });
  const updates = useCurrentSubsystemUpdatesQuery({ refetchInterval: FIRMWARE_POLL_MS }).data?.data ?? [];
  return (
    hasRun ||
    hasMaintenanceRun ||
    (isZevo && estopError === null && estop?.data.status !== 'disengaged') ||
    updates.some(({ updateStatus }) => updateStatus === 'queued' || updateStatus === 'updating')
  );
}
