/*
 * Gives back a handler that reports a failed deletion as a toast, with the way out as its text if
 * the run has to be ended first.
 */
import { isRunNotDeletableError } from '#core/api/refusals.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

/** Tells why the record of a run is still there. */
export function useDeletionFailureToast(): (error: unknown) => void {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const showFailure = useFailureToast(t('unable_to_delete_run_record'));
  return error => {
    // Other errors go through the general failure toast under the same title, so both cases read
    // alike to the user.
    if (!isRunNotDeletableError(error)) {
      showFailure(error);
      return;
    }
    makeToast(t('cancel_or_start_run_before_deleting'), 'error', {
      heading: t('unable_to_delete_run_record'),
      closeButton: true,
    });
  };
}
