import { useEffect, useState } from 'react';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

const MINUTE_MS = 60_000;
/** How many minutes each unit has, and up to which number of minutes it is the right one. */
const UNITS = [
  { unit: 'minute', minutes: 1, upTo: 45 },
  { unit: 'hour', minutes: 60, upTo: 1410 },
  { unit: 'day', minutes: 1440, upTo: 43_200 },
  { unit: 'month', minutes: 43_200, upTo: 525_600 },
  { unit: 'year', minutes: 525_600, upTo: Number.POSITIVE_INFINITY },
] as const;

export interface TimeAgoContext {
  t: Translate<'protocol_info'>;
  language: string;
  now: number;
}

/** Such as "5 minutes ago". */
export function formatTimeAgo(time: string, { t, language, now }: TimeAgoContext): string {
  const minutes = (now - Date.parse(time)) / MINUTE_MS;
  if (minutes < 0.5) return t('less_than_a_minute_ago');
  const { unit, minutes: size } = UNITS.find(({ upTo }) => minutes < upTo)!;
  const count = Math.max(1, Math.round(minutes / size));
  return new Intl.RelativeTimeFormat(language).format(-count, unit);
}

export function formatLastRunTime(time: string | null | undefined, context: TimeAgoContext): string {
  return time == null ? context.t('no_history') : formatTimeAgo(time, context);
}

/** The same for a text that stays on show. */
export function useLastRunTime(time: string | null | undefined): string {
  return formatLastRunTime(time, useTimeAgoContext());
}

/** Redraws its component once a minute. */
export function useTimeAgoContext(): TimeAgoContext {
  const { t, language } = useTranslation('protocol_info');
  const [now, setNow] = useState(Date.now);
  useEffect(() => {
    const timer = setInterval(() => setNow(Date.now()), MINUTE_MS);
    return () => clearInterval(timer);
  }, []);
  return { t, language, now };
}
