/*
 * Simulates a plate reader with a lid, whose readings are made up but the same each time.
 * Initializing stores the mode and wavelengths that the live data shows and that the next reading
 * uses.
 */
import type { AbsorbanceReaderLiveData } from '#contract/robot-api/hardware.ts';
import type { CreateDriver } from './driver.ts';

/**
 * Goes down the columns: index 0 is A1, 1 is B1, 8 is A2 and 95 is H12.
 */
const WELLS = Array.from(
  { length: 96 },
  (_, index) => `${'ABCDEFGH'[index % 8]}${Math.floor(index / 8) + 1}`,
);

export const createAbsorbanceReader: CreateDriver<'absorbanceReaderType'> = () => {
  let lidStatus: AbsorbanceReaderLiveData['lidStatus'] = 'on';
  let status: AbsorbanceReaderLiveData['status'] = 'idle';
  let measureMode = 'single';
  let wavelengths = [450];

  return {
    readData: () => ({
      status,
      lidStatus,
      platePresence: 'absent',
      measureMode,
      sampleWavelength: wavelengths[0] ?? null,
    }),
    actions: {
      async openLid(_, wait) {
        await wait(15);
        lidStatus = 'off';
      },
      async closeLid(_, wait) {
        await wait(15);
        lidStatus = 'on';
      },
      initialize(params) {
        // What the command leaves out keeps its earlier value.
        measureMode = params.measureMode ?? measureMode;
        wavelengths = params.sampleWavelengths ?? wavelengths;
      },
      async read(_, wait) {
        status = 'measuring';
        // A cancelled wait rejects, and the status must still return to idle.
        try {
          await wait(10);
        } finally {
          status = 'idle';
        }
        // Values rise with the index, from 0 in A1 over 0.5 in A7 to 0.99 in H12. Each wavelength
        // gets the same set.
        const data = Object.fromEntries(WELLS.map((well, index) => [well, Number((index / 96).toFixed(3))]));
        return { data: Object.fromEntries(wavelengths.map(wavelength => [wavelength, data])) };
      },
    },
  };
};
