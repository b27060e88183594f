/*
 * Turns a failed deletion held in the store into an error toast, then clears it there. The toast
 * has no timeout, so it waits to be closed.
 */
import { useEffect, useEffectEvent } from 'react';
import { clearDeleteCustomLabwareFailure, type LabwareDeletionFailure } from '#contract/actions/labware.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getFileFailureKey } from '#core/helpers/file-failures.ts';
import { getFileNameFromPath } from '#core/helpers/file-names.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Tells which file could not be deleted, and why: it just stays in the list. */
export function useDeletionNotices(): void {
  const { t } = useTranslation('protocol_info');
  const dispatch = useAppDispatch();
  const { makeToast } = useToaster();
  const failure = useAppSelector(state => state.labware.deletionFailure);

  // As an effect event it sees the current `t` and `makeToast` without being a dependency, so a
  // new `t` does not repeat the toast. An unrecognised message is shown as it is.
  const tell = useEffectEvent(({ filePath, message }: LabwareDeletionFailure) => {
    const reasonKey = getFileFailureKey(message);
    const text = t('failed_to_remove', {
      file: getFileNameFromPath(filePath),
      reason: reasonKey ? t(reasonKey) : message,
    });
    makeToast(text, 'error', { closeButton: true, disableTimeout: true });
    // Left in the store, the failure would be told again at the next mount.
    dispatch(clearDeleteCustomLabwareFailure());
  });
  useEffect(() => {
    if (failure !== null) tell(failure);
  }, [failure]);
}
