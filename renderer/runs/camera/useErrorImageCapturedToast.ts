import { useEffect, useEffectEvent, useRef } from 'react';
import { useRunImages } from '#core/data/notified-queries.ts';
import { useCommandQuery } from '#core/data/run-queries.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

const TOAST_MS = 4000;

/** Whoever comes back to a run, or wakes its screen, has heard of its pictures. */
const toldCommandIds = new Set<string>();

/** Tells the user of a picture that shows what went wrong, on the page that has the gallery. */
export function useErrorImageCapturedToast(runId: string): void {
  const { t } = useTranslation('run_details');
  const { makeToast, eatToast } = useToaster();
  const toastId = useRef<string | null>(null);
  const images = useRunImages(runId).data?.data ?? [];
  const newest = images.toSorted((a, b) => (a.createdAt ?? '').localeCompare(b.createdAt ?? '')).at(-1);
  const command = useCommandQuery(runId, newest?.commandId).data?.data;
  const failedCommandId = command?.error ? command.id : null;

  const tell = useEffectEvent(() => {
    toastId.current = makeToast(t('image_in_gallery'), 'info', {
      heading: t('image_during_error'),
      duration: TOAST_MS,
      closeButton: true,
      waitsForDialogs: true,
    });
  });
  useEffect(() => {
    if (failedCommandId === null || toldCommandIds.has(failedCommandId)) return;
    toldCommandIds.add(failedCommandId);
    tell();
  }, [failedCommandId]);
  // It may still wait for a dialog when the run has ended.
  useEffect(
    () => () => {
      if (toastId.current !== null) eatToast(toastId.current);
    },
    [eatToast],
  );
}
