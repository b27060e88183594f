/*
 * Simulates a vacuum pump with a vent, whose pressure is a ramp from 0 at rest towards a negative
 * gauge pressure. The pump is driven either by a wanted pressure or by power, and modeType tells
 * which; null means that it is off. The start commands set the pump going at once and hand the
 * rest, waiting and stopping, to a task, so that the robot can do other things meanwhile.
 */
import type { VacuumModuleLiveData } from '#contract/robot-api/hardware.ts';
import { VACUUM_MAX_GAUGE_PRESSURE, VACUUM_MIN_GAUGE_PRESSURE } from '#definitions/constants.ts';
import type { VacuumProfileStep } from '#definitions/protocol/types.ts';
import type { CreateDriver, Wait } from './driver.ts';
import { checkLimits } from './limits.ts';
import { createRamp } from './ramp.ts';

/** Gauge pressure in mbar that full power reaches. */
const FULL_POWER_PRESSURE = -700;

export const createVacuumModule: CreateDriver<'vacuumModuleType'> = clock => {
  const pressure = createRamp(clock, 0, 100);
  let modeType: VacuumModuleLiveData['modeType'] = null;
  let power: number | null = null;
  let ventStatus: VacuumModuleLiveData['ventStatus'] = 'opened';

  // Leaves the vent as it is; the pressure drifts back to 0 through the ramp.
  function stop(): void {
    modeType = null;
    power = null;
    pressure.aim(null);
  }

  function pumpToPressure(target: number): void {
    checkLimits(target, 'mbar', VACUUM_MIN_GAUGE_PRESSURE, VACUUM_MAX_GAUGE_PRESSURE);
    modeType = 'pressure';
    power = 60;
    ventStatus = 'closed';
    pressure.aim(target);
  }

  function pumpWithPower(percent: number): void {
    modeType = 'power';
    power = percent;
    ventStatus = 'closed';
    // Half power aims at -350 mbar, which takes 3.5 seconds from 0 at 100 mbar per second.
    pressure.aim((FULL_POWER_PRESSURE * percent) / 100);
  }

  /** Without a duration the pump runs until it is stopped. */
  async function stopAfter(duration: number | undefined, ventAfter: unknown, wait: Wait): Promise<void> {
    // The task is then done as soon as the pressure is reached, while the pump goes on.
    if (duration == null) return wait(pressure.secondsLeft());
    await wait(duration);
    stop();
    if (ventAfter === true) ventStatus = 'opened';
  }

  async function runProfile(steps: readonly VacuumProfileStep[], ventAfter: unknown, wait: Wait) {
    for (const { gaugePressureMbar, percentPower = 0, holdSeconds } of steps) {
      // A step that gives both a pressure and a power is run by pressure.
      if (gaugePressureMbar != null) pumpToPressure(gaugePressureMbar);
      else pumpWithPower(percentPower);
      // The hold counts from the start of the step: going from 0 to -300 mbar uses up its first 3
      // seconds.
      await wait(holdSeconds);
    }
    // The pump runs on between steps. A duration of 0 stops it here without a further wait, with
    // the same venting as the other commands.
    await stopAfter(0, ventAfter, wait);
  }

  return {
    // In power mode the ramp has a target too, but targetPressure stays null because nobody asked
    // for that pressure.
    readData: () => ({
      status: modeType == null ? 'idle' : 'engaged',
      modeType,
      currentPressure: pressure.value(),
      targetPressure: modeType === 'pressure' ? pressure.target() : null,
      currentPower: power,
      targetPower: modeType === 'power' ? power : null,
      ventStatus,
    }),
    actions: {
      startSetVacuumPressure({ gaugePressure = 0, duration, ventAfter, taskId }, wait, startTask) {
        // Runs before the task is started, so a pressure out of range fails the command itself. In
        // a profile the check happens within the task.
        pumpToPressure(gaugePressure);
        return startTask(taskId, stopAfter(duration, ventAfter, wait));
      },
      startSetVacuumPower({ percentPower = 0, duration, ventAfter, taskId }, wait, startTask) {
        pumpWithPower(percentPower);
        return startTask(taskId, stopAfter(duration, ventAfter, wait));
      },
      startRunProfile({ steps = [], ventAfter, taskId }, wait, startTask) {
        const all = steps.flatMap(step =>
          'steps' in step ? Array.from({ length: step.repetitions }, () => step.steps).flat() : [step],
        );
        return startTask(taskId, runProfile(all, ventAfter, wait));
      },
      stopVacuum: stop,
      async openVent(_, wait) {
        ventStatus = 'opened';
        pressure.aim(null);
        // Waits until the pressure is back at 0, which is 3.5 seconds from -350 mbar.
        await wait(pressure.secondsLeft());
      },
      closeVent: () => {
        ventStatus = 'closed';
      },
    },
  };
};
