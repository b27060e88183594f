import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import { useModulesQuery } from '../data/hardware-queries.ts';

const NONE: AttachedModule[] = [];

/** The modules of the page's robot; none until it has told them. */
export function useAttachedModules(...options: Parameters<typeof useModulesQuery>): AttachedModule[] {
  return useModulesQuery(...options).data?.data ?? NONE;
}
