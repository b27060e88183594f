/*
 * Simulates a magnetic module whose whole state is the height of its magnets, changed once the two
 * seconds of movement are over.
 */
import {
  LENGTH_UNITS,
  MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT,
  MAGNETIC_MODULE_MAX_HEIGHT,
} from '#definitions/constants.ts';
import type { CreateDriver } from './driver.ts';
import { checkLimits } from './limits.ts';

export const createMagneticModule: CreateDriver<'magneticModuleType'> = () => {
  // Null means disengaged. Height 0 counts as engaged, so compare with null and not by truthiness.
  let height: number | null = null;
  return {
    readData: () => ({
      status: height == null ? 'disengaged' : 'engaged',
      engaged: height != null,
      height: height ?? MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT,
    }),
    actions: {
      async engage({ height: target = 0 }, wait) {
        checkLimits(target, LENGTH_UNITS, MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT, MAGNETIC_MODULE_MAX_HEIGHT);
        await wait(2);
        // A cancelled wait never gets here, and the earlier height stays.
        height = target;
      },
      async disengage(_, wait) {
        await wait(2);
        height = null;
      },
    },
  };
};
