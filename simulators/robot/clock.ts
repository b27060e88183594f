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
  timer?: NodeJS.Timeout;
  ring: () => void;
}

export function createClock(initialSpeed = 1): Clock {
  let speed = initialSpeed;
  let base = { simulated: 0, real: performance.now() };
  let otherTime: { start: number; since: number } | null = null;
  const alarms = new Set<Alarm>();

  const now = () => base.simulated + ((performance.now() - base.real) / 1000) * speed;

  function arm(alarm: Alarm): void {
    clearTimeout(alarm.timer);
    const seconds = Math.max(0, alarm.time - now()) / speed;
    // A timer can't take more than 24 days; nothing waits that long.
    alarm.timer = setTimeout(alarm.ring, Math.min(seconds * 1000, 2 ** 31 - 1));
  }

  return {
    now,
    wait(seconds, signal) {
      return new Promise((resolve, reject) => {
        signal?.throwIfAborted();
        function settle(how: () => void) {
          alarms.delete(alarm);
          clearTimeout(alarm.timer);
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
      for (const { timer } of alarms) clearTimeout(timer);
      alarms.clear();
    },
  };
}
