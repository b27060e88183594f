import { useEstopStatusQuery } from '../data/hardware-queries.ts';
import { useIsZevo } from '../robots/hooks.ts';

/**
 * Whether the emergency stop holds the robot back. It counts as engaged until the robot has said otherwise; the
 * older robot has none.
 */
export function useIsEstopEngaged(robotName: string | null): boolean {
  const isZevo = useIsZevo(robotName);
  const { data, isError } = useEstopStatusQuery({ enabled: isZevo });
  return isZevo && (isError || data?.data.status !== 'disengaged');
}
