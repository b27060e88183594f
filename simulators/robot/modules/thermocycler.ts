/*
 * Simulates a thermocycler with one ramp for the block, one for the lid's heater, and a lid that
 * takes time to move. Single temperatures and whole profiles use the same block ramp and the same
 * end of the hold, from which live data derives the time left. A profile can be run within its
 * command, or started as a task whose promise is kept so that a later command can wait for it.
 */
import type { ThermocyclerLiveData } from '#contract/robot-api/hardware.ts';
import {
  TEMPERATURE_MIN,
  TEMPERATURE_UNITS,
  THERMOCYCLER_BLOCK_MAX,
  THERMOCYCLER_LID_MAX,
  THERMOCYCLER_LID_MIN,
} from '#definitions/constants.ts';
import type { ProfileCycle, ThermocyclerProfileStep } from '#definitions/protocol/types.ts';
import { type CreateDriver, ROOM_TEMPERATURE, type Wait } from './driver.ts';
import { checkLimits } from './limits.ts';
import { createRamp, getTemperatureStatus } from './ramp.ts';

const LID_SECONDS = 12;

type Profile = (ThermocyclerProfileStep | ProfileCycle<ThermocyclerProfileStep>)[];

export const createThermocycler: CreateDriver<'thermocyclerModuleType'> = clock => {
  const block = createRamp(clock, ROOM_TEMPERATURE, 3);
  const lid = createRamp(clock, ROOM_TEMPERATURE, 1);
  let lidStatus: ThermocyclerLiveData['lidStatus'] = 'closed';
  // A time on the clock, in seconds, and not a duration.
  let holdEnd = 0;
  let step: { index: number; count: number } | null = null;
  // Settled from the start, so awaitProfileComplete returns at once if no profile was started.
  let profileEnd: Promise<void> = Promise.resolve();

  async function moveLid(end: 'open' | 'closed', wait: Wait): Promise<void> {
    // A lid that is already there costs no time. After a cancelled move it is 'in_between', and
    // either command can move it on.
    if (lidStatus === end) return;
    lidStatus = 'in_between';
    await wait(LID_SECONDS);
    lidStatus = end;
  }

  function heatBlock(celsius: number): void {
    checkLimits(celsius, TEMPERATURE_UNITS, TEMPERATURE_MIN, THERMOCYCLER_BLOCK_MAX);
    block.aim(celsius);
  }

  async function hold(seconds: number, wait: Wait): Promise<void> {
    // The hold begins when the block has reached its temperature, so the ramp comes on top of the
    // hold time.
    await wait(block.secondsLeft());
    holdEnd = clock.now() + seconds;
    await wait(seconds);
  }

  async function runProfile(profile: Profile, wait: Wait): Promise<void> {
    // Writes cycles out as a flat list: three steps repeated 30 times become 90 entries.
    const steps = profile.flatMap(element =>
      'steps' in element
        ? Array.from({ length: element.repetitions }, () => element.steps).flat()
        : [element],
    );
    try {
      for (const [index, { celsius, holdSeconds }] of steps.entries()) {
        step = { index: index + 1, count: steps.length };
        // Limits are checked as each step is reached, so a later step out of range fails after the
        // earlier ones have run.
        heatBlock(celsius);
        await hold(holdSeconds, wait);
      }
    } finally {
      // Also after a failure or cancellation, so that live data doesn't go on showing a step.
      step = null;
    }
  }

  return {
    // As the profile was flattened, it is reported as one single cycle with all its steps. Without
    // a running profile these four fields are null.
    readData: () => ({
      status: getTemperatureStatus(block),
      currentTemperature: block.value(),
      targetTemperature: block.target(),
      lidStatus,
      lidTemperatureStatus: getTemperatureStatus(lid),
      lidTemperature: lid.value(),
      lidTargetTemperature: lid.target(),
      holdTime: Math.max(0, Math.round(holdEnd - clock.now())),
      rampRate: null,
      currentCycleIndex: step && 1,
      totalCycleCount: step && 1,
      currentStepIndex: step?.index ?? null,
      totalStepCount: step?.count ?? null,
    }),
    actions: {
      openLid: (_, wait) => moveLid('open', wait),
      closeLid: (_, wait) => moveLid('closed', wait),
      setTargetBlockTemperature({ celsius = ROOM_TEMPERATURE, holdTimeSeconds = 0 }) {
        heatBlock(celsius);
        // The time to heat is included: from 23 to 95 °C at 3 degrees per second takes 24 seconds,
        // so a hold of 60 ends 84 seconds from now.
        holdEnd = clock.now() + block.secondsLeft() + holdTimeSeconds;
        return { targetBlockTemperature: celsius };
      },
      // The end of the hold may be long past; secondsLeft is never below 0 and keeps the wait from
      // being negative.
      waitForBlockTemperature: (_, wait) => wait(Math.max(block.secondsLeft(), holdEnd - clock.now())),
      setTargetLidTemperature({ celsius = ROOM_TEMPERATURE }) {
        checkLimits(celsius, TEMPERATURE_UNITS, THERMOCYCLER_LID_MIN, THERMOCYCLER_LID_MAX);
        lid.aim(celsius);
        return { targetLidTemperature: celsius };
      },
      waitForLidTemperature: (_, wait) => wait(lid.secondsLeft()),
      deactivateBlock: () => block.aim(null),
      deactivateLid: () => lid.aim(null),
      runProfile: ({ profile = [] }, wait) => runProfile(profile, wait),
      runExtendedProfile: ({ profileElements = [] }, wait) => runProfile(profileElements, wait),
      startRunExtendedProfile({ profileElements = [], taskId }, wait, startTask) {
        // Kept before the task starts, so that awaitProfileComplete waits for this same work and
        // fails if it fails.
        profileEnd = runProfile(profileElements, wait);
        return startTask(taskId, profileEnd);
      },
      awaitProfileComplete: () => profileEnd,
    },
  };
};
