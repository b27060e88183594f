/*
 * Simulates a temperature module with a single ramp: setting a target starts it, and waiting lasts
 * as long as it still needs.
 */
import { TEMPERATURE_MIN, TEMPERATURE_MODULE_MAX, TEMPERATURE_UNITS } from '#definitions/constants.ts';
import { type CreateDriver, ROOM_TEMPERATURE } from './driver.ts';
import { checkLimits } from './limits.ts';
import { createRamp, getTemperatureStatus } from './ramp.ts';

export const createTemperatureModule: CreateDriver<'temperatureModuleType'> = clock => {
  const plate = createRamp(clock, ROOM_TEMPERATURE, 0.5);
  return {
    readData: () => ({
      status: getTemperatureStatus(plate),
      currentTemperature: plate.value(),
      targetTemperature: plate.target(),
    }),
    actions: {
      setTargetTemperature({ celsius = ROOM_TEMPERATURE }) {
        // Throws before the ramp is aimed, so a refused temperature changes nothing.
        checkLimits(celsius, TEMPERATURE_UNITS, TEMPERATURE_MIN, TEMPERATURE_MODULE_MAX);
        plate.aim(celsius);
        return { targetTemperature: celsius };
      },
      // From 23 to 4 °C at half a degree per second is 38 seconds; at the target it is 0.
      waitForTemperature: (_, wait) => wait(plate.secondsLeft()),
      deactivate: () => plate.aim(null),
    },
  };
};
