import type { TemperatureStatus } from '#contract/robot-api/hardware.ts';
import type { Clock } from '../clock.ts';

/** A measured value that moves evenly towards its target and rests where it arrives. */
export interface Ramp {
  value(): number;
  target(): number | null;
  /** Without a target it goes back to where it rests. */
  aim(target: number | null): void;
  secondsLeft(): number;
  isMoving(): boolean;
  /** It has arrived. Who waited for that may have been woken a moment early, which is much where time goes fast. */
  arrive(): void;
}

export function createRamp(clock: Clock, rest: number, perSecond: number): Ramp {
  let start = { value: rest, time: clock.now() };
  let target: number | null = null;

  const goal = () => target ?? rest;
  const secondsLeft = () =>
    Math.max(0, Math.abs(goal() - start.value) / perSecond - (clock.now() - start.time));

  function value(): number {
    const left = secondsLeft() * perSecond;
    return goal() - Math.sign(goal() - start.value) * left;
  }

  return {
    value: () => Math.round(value() * 10) / 10,
    target: () => target,
    aim(newTarget) {
      start = { value: value(), time: clock.now() };
      target = newTarget;
    },
    secondsLeft,
    isMoving: () => secondsLeft() > 0,
    arrive() {
      start = { value: goal(), time: clock.now() };
    },
  };
}

export function getTemperatureStatus(temperature: Ramp): TemperatureStatus {
  const target = temperature.target();
  if (target == null) return 'idle';
  if (!temperature.isMoving()) return 'holding at target';
  return temperature.value() < target ? 'heating' : 'cooling';
}
