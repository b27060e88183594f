/*
 * Simulates a heater-shaker with two independent ramps, one for the plate's temperature and one
 * for the speed, and a latch that ties in with the shaking. Commands aim a ramp and, where they
 * have to wait, wait for the seconds it has left; live data is computed from the ramps when it is
 * read. The latch and the shaker check each other before they act.
 */
import type { HeaterShakerLiveData } from '#contract/robot-api/hardware.ts';
import {
  HEATER_SHAKER_MAX_RPM,
  HEATER_SHAKER_MAX_TEMPERATURE,
  HEATER_SHAKER_MIN_RPM,
} from '#definitions/constants.ts';
import { type CreateDriver, ROOM_TEMPERATURE } from './driver.ts';
import { checkLimits, refuseToAct } from './limits.ts';
import { createRamp, getTemperatureStatus } from './ramp.ts';

const MIN_TEMPERATURE = 20;

export const createHeaterShaker: CreateDriver<'heaterShakerModuleType'> = clock => {
  // Half a degree per second: from 23 to 37 °C takes 28 seconds.
  const plate = createRamp(clock, ROOM_TEMPERATURE, 0.5);
  const speed = createRamp(clock, 0, 500);
  let latch: HeaterShakerLiveData['labwareLatchStatus'] = 'idle_open';

  function getSpeedStatus(): HeaterShakerLiveData['speedStatus'] {
    const target = speed.target();
    // Without a target the speed still has to fall to 0, so the module isn't idle until the ramp
    // ends.
    if (target == null) return speed.isMoving() ? 'slowing down' : 'idle';
    if (!speed.isMoving()) return 'holding at target';
    return speed.value() < target ? 'speeding up' : 'slowing down';
  }

  function shake(rpm: number): void {
    if (latch === 'idle_open' || latch === 'opening')
      refuseToAct('Close the latch before the module shakes.');
    // Checked before aiming, so a refused speed leaves the earlier target as it was.
    checkLimits(rpm, 'rpm', HEATER_SHAKER_MIN_RPM, HEATER_SHAKER_MAX_RPM);
    speed.aim(rpm);
  }

  return {
    readData() {
      const temperatureStatus = getTemperatureStatus(plate);
      const speedStatus = getSpeedStatus();
      return {
        status: temperatureStatus === 'idle' && speedStatus === 'idle' ? 'idle' : 'running',
        temperatureStatus,
        currentTemperature: plate.value(),
        targetTemperature: plate.target(),
        speedStatus,
        currentSpeed: Math.round(speed.value()),
        targetSpeed: speed.target(),
        labwareLatchStatus: latch,
        errorDetails: null,
      };
    },
    actions: {
      setTargetTemperature({ celsius = ROOM_TEMPERATURE }) {
        checkLimits(celsius, '°C', MIN_TEMPERATURE, HEATER_SHAKER_MAX_TEMPERATURE);
        plate.aim(celsius);
      },
      waitForTemperature: (_, wait) => wait(plate.secondsLeft()),
      deactivateHeater: () => plate.aim(null),
      setShakeSpeed: ({ rpm = 0 }) => shake(rpm),
      setAndWaitForShakeSpeed({ rpm = 0 }, wait) {
        shake(rpm);
        return wait(speed.secondsLeft());
      },
      async deactivateShaker(_, wait) {
        speed.aim(null);
        await wait(speed.secondsLeft());
        // Must come after the wait. It puts the speed at exactly 0 even if the wait ended a moment
        // early; otherwise openLabwareLatch could still find the module turning and refuse.
        speed.arrive();
      },
      async openLabwareLatch(_, wait) {
        // A module that slows down has no target any more, so its speed is checked too.
        if (speed.target() != null || speed.value() >= 1) {
          refuseToAct('The latch stays shut while the module shakes.');
        }
        // Set before the wait, so that shaking is refused while the latch is still on its way.
        latch = 'opening';
        await wait(2);
        latch = 'idle_open';
      },
      async closeLabwareLatch(_, wait) {
        latch = 'closing';
        await wait(2);
        latch = 'idle_closed';
      },
    },
  };
};
