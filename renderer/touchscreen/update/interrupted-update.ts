import { useEffect, useEffectEvent, useState } from 'react';
import { useHealthQuery } from '#core/data/system-queries.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

const STORAGE_KEY = 'awaited-robot-software';

/** For whoever updates the robot: the screen may restart with it in the middle, and nobody else knows what was to come. */
export function useAwaitedSoftware(version: string | null): void {
  useEffect(() => {
    if (version === null) return;
    localStorage.setItem(STORAGE_KEY, version);
    return () => localStorage.removeItem(STORAGE_KEY);
  }, [version]);
}

/** Tells once that the robot has come back from an update without its new software. */
export function useInterruptedUpdateToast(): void {
  const { t } = useTranslation(['device_settings', 'shared']);
  const { makeToast } = useToaster();
  const [expected] = useState(() => localStorage.getItem(STORAGE_KEY));
  const actual = useHealthQuery({ enabled: expected !== null }).data?.data.api_version;

  const compare = useEffectEvent((actual: string) => {
    if (expected === null) return;
    localStorage.removeItem(STORAGE_KEY);
    if (actual === expected) return;
    makeToast(t('robot_update_version_mismatch', { actual, expected }), 'error', {
      buttonText: formatText(t('shared:close'), 'capitalize'),
      disableTimeout: true,
      displayType: 'odd',
      waitsForDialogs: true,
    });
  });
  useEffect(() => {
    if (actual !== undefined) compare(actual);
  }, [actual]);
}
