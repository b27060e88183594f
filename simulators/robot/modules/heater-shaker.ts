import type { HeaterShakerLiveData } from '#contract/robot-api/hardware.ts';
import { CommandError } from '../commands/command-error.ts';
import { type CreateDriver, ROOM_TEMPERATURE } from './driver.ts';
import { createRamp, getTemperatureStatus } from './ramp.ts';

export const createHeaterShaker: CreateDriver<'heaterShakerModuleType'> = clock => {
  const plate = createRamp(clock, ROOM_TEMPERATURE, 0.5);
  const speed = createRamp(clock, 0, 500);
  let latch: HeaterShakerLiveData['labwareLatchStatus'] = 'idle_open';

  function getSpeedStatus(): HeaterShakerLiveData['speedStatus'] {
    const target = speed.target();
    if (target == null) return speed.isMoving() ? 'slowing down' : 'idle';
    if (!speed.isMoving()) return 'holding at target';
    return speed.value() < target ? 'speeding up' : 'slowing down';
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
      setTargetTemperature: ({ celsius = ROOM_TEMPERATURE }) => plate.aim(celsius),
      waitForTemperature: (_, wait) => wait(plate.secondsLeft()),
      deactivateHeater: () => plate.aim(null),
      setShakeSpeed: ({ rpm = 0 }) => speed.aim(rpm),
      setAndWaitForShakeSpeed({ rpm = 0 }, wait) {
        speed.aim(rpm);
        return wait(speed.secondsLeft());
      },
      deactivateShaker(_, wait) {
        speed.aim(null);
        return wait(speed.secondsLeft());
      },
      async openLabwareLatch(_, wait) {
        if (speed.target() != null || speed.value() >= 1) {
          throw new CommandError(
            'CannotPerformModuleAction',
            'The latch stays shut while the module shakes.',
          );
        }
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
