/** The robot's own time, which may run faster than ours. All times are seconds. */
export interface Clock {
  now(): number;
  /** Rejects with the signal's reason once that is aborted. */
  wait(seconds: number, signal?: AbortSignal): Promise<void>;
  /** Of our calendar, in ISO 8601. */
  date(): string;
  /** Lets the robot live through another time from now on; null brings it back to ours. */
  setDate(date: Date | null): void;
  speed(): number;
  /** Counts from now on, also for what waits already. At 0 time stands still. */
  setSpeed(speed: number): void;
  /** Goes straight to when the next wait is over. */
  skip(): void;
  /** Drops everything that still waits, unsettled. */
  stop(): void;
}

interface Alarm {
  time: number;
  cancel?: () => void;
  ring: () => void;
}

export function createClock(initialSpeed = 1): Clock {
  let speed = initialSpeed;
  let base = { simulated: 0, real: performance.now() };
  let otherTime: { start: number; since: number } | null = null;
  const alarms = new Set<Alarm>();

  const now = () => base.simulated + ((performance.now() - base.real) / 1000) * speed;

  function arm(alarm: Alarm): void {
    alarm.cancel?.();
    const milliseconds = (Math.max(0, alarm.time - now()) / speed) * 1000;
    if (milliseconds < 1) {
      // A timer takes a whole millisecond, which adds up in a run of 100,000 commands.
      const immediate = setImmediate(alarm.ring);
      alarm.cancel = () => clearImmediate(immediate);
    } else {
      // A timer can't take more than 24 days; nothing waits that long.
      const timer = setTimeout(alarm.ring, Math.min(milliseconds, 2 ** 31 - 1));
      alarm.cancel = () => clearTimeout(timer);
    }
  }

  return {
    now,
    wait(seconds, signal) {
      return new Promise((resolve, reject) => {
        signal?.throwIfAborted();
        function settle(how: () => void) {
          alarms.delete(alarm);
          alarm.cancel?.();
          signal?.removeEventListener('abort', abort);
          how();
        }
        const abort = () => settle(() => reject(signal?.reason));
        const alarm: Alarm = { time: now() + seconds, ring: () => settle(resolve) };
        signal?.addEventListener('abort', abort);
        alarms.add(alarm);
        arm(alarm);
      });
    },
    date() {
      const time = otherTime == null ? Date.now() : otherTime.start + (now() - otherTime.since) * 1000;
      return new Date(time).toISOString();
    },
    setDate(date) {
      otherTime = date && { start: date.getTime(), since: now() };
    },
    speed: () => speed,
    setSpeed(newSpeed) {
      base = { simulated: now(), real: performance.now() };
      speed = newSpeed;
      for (const alarm of alarms) arm(alarm);
    },
    skip() {
      const [next] = [...alarms].sort((a, b) => a.time - b.time);
      if (next == null) return;
      base = { simulated: Math.max(now(), next.time), real: performance.now() };
      next.ring();
    },
    stop() {
      for (const { cancel } of alarms) cancel?.();
      alarms.clear();
    },
  };
}
