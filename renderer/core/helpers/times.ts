/** Stands where a time isn't known. */
export const EMPTY_TIMESTAMP = '--:--:--';

const ISO_TIME = /^\d{4}-\d{2}-\d{2}/;
const TIME_ZONE = /(?:Z|[+-]\d{2}:?\d{2})$/i;

/** In this computer's zone, such as 12/31/2026 23:59:59. A text that is no time is given back as it is. */
export function formatTimestamp(text: string): string {
  const time = parseTime(text);
  if (time === null) return text;
  const day = [time.getMonth() + 1, time.getDate(), time.getFullYear()].map(twoDigits).join('/');
  return `${day} ${formatTimeOfDay(text)}`;
}

export function formatTimeOfDay(text: string): string {
  const time = parseTime(text);
  return time === null
    ? text
    : [time.getHours(), time.getMinutes(), time.getSeconds()].map(twoDigits).join(':');
}

/** Such as 12/31/26 23:59 UTC. A time without a zone is taken as UTC. */
export function formatTimestampUtc(value: string | null | undefined): string {
  if (value == null) return 'unknown';
  const hasZone = TIME_ZONE.test(value) || !value.includes('T');
  const time = parseTime(hasZone ? value : `${value}Z`);
  if (time === null) return `${value} UTC`;
  const day = [time.getUTCMonth() + 1, time.getUTCDate(), twoDigits(time.getUTCFullYear() % 100)].join('/');
  return `${day} ${twoDigits(time.getUTCHours())}:${twoDigits(time.getUTCMinutes())} UTC`;
}

export interface Duration {
  days?: number;
  hours?: number;
  minutes?: number;
  seconds?: number;
}

/** Such as 49:05:00: days are carried into the hours. */
export function formatDuration(duration: Duration): string {
  const { hours, minutes, seconds } = splitDuration(duration);
  return [hours, minutes, seconds].map(twoDigits).join(':');
}

/** Such as 49h 05m 00s. */
export function formatDurationLong(duration: Duration): string {
  const { hours, minutes, seconds } = splitDuration(duration);
  return `${hours}h ${twoDigits(minutes)}m ${twoDigits(seconds)}s`;
}

function splitDuration({
  days = 0,
  hours = 0,
  minutes = 0,
  seconds = 0,
}: Duration): Required<Omit<Duration, 'days'>> {
  // Whole milliseconds, since 90.1 s would else leave 30.099999999999994 s.
  const total = Math.round(1000 * (seconds + 60 * (minutes + 60 * (hours + 24 * days))));
  return {
    hours: Math.floor(total / 3_600_000),
    minutes: Math.floor((total % 3_600_000) / 60_000),
    seconds: (total % 60_000) / 1000,
  };
}

/** The time from start to end in whole seconds; never less than none, though clocks may be set back. */
export function formatRunDuration(start: string, end: string): string {
  const milliseconds = Date.parse(end) - Date.parse(start);
  return formatDuration({ seconds: Math.max(0, Math.floor(milliseconds / 1000)) });
}

function parseTime(text: string): Date | null {
  const time = new Date(text);
  return ISO_TIME.test(text) && !Number.isNaN(time.getTime()) ? time : null;
}

function twoDigits(value: number): string {
  return String(value).padStart(2, '0');
}
