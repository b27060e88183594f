import { MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT } from '#definitions/constants.ts';
import type { CreateDriver } from './driver.ts';

export const createMagneticModule: CreateDriver<'magneticModuleType'> = () => {
  let height: number | null = null;
  return {
    readData: () => ({
      status: height == null ? 'disengaged' : 'engaged',
      engaged: height != null,
      height: height ?? MAGNETIC_MODULE_GEN2_DISENGAGED_HEIGHT,
    }),
    actions: {
      async engage(params, wait) {
        await wait(2);
        height = params.height ?? 0;
      },
      async disengage(_, wait) {
        await wait(2);
        height = null;
      },
    },
  };
};
