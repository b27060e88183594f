import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useModulesQuery } from '#core/data/hardware-queries.ts';

/** The attached modules that don't work with this robot; none while the robot doesn't tell. */
export function useIncompatibleModules(
  options?: Parameters<typeof useModulesQuery>[0],
): readonly AttachedModule[] {
  const { data, isError } = useModulesQuery(options);
  if (data === undefined || isError) return [];
  return data.data.filter(({ compatibleWithRobot }) => compatibleWithRobot === false);
}
