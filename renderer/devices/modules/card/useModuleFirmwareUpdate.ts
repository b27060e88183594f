/*
 * Starts a module's firmware update and reports how it went. `startFirmwareUpdate` passes the
 * access check before it sends the serial number; a success shows a toast, while a failure stays
 * readable in `errorMessage` until `forgetError` resets the mutation or another update starts.
 */
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { isUpdateScopeError } from '#core/api/refusals.ts';
import { getErrorBody, getErrorMessage } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useUpdateModuleMutation } from '#core/data/hardware-writes.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useEnsureCanUpdate } from '#renderer/access/useEnsureCanUpdate.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface ModuleFirmwareUpdate {
  startFirmwareUpdate: () => void;
  isUpdating: boolean;
  /** Null unless the last update has failed. */
  errorMessage: string | null;
  forgetError: () => void;
}

export function useModuleFirmwareUpdate(serialNumber: string, robotName: string): ModuleFirmwareUpdate {
  const { t } = useTranslation('device_details');
  const { makeToast } = useToaster();
  const { ensureCanUpdate } = useEnsureCanUpdate(robotName);
  const { updateModule, isPending, error, reset } = useUpdateModuleMutation(useDocumentationState(), {
    onSuccess: () => void makeToast(t('firmware_updated_successfully'), 'success'),
  });
  // Who has cancelled or may not update has been told, or knows.
  const isFailure = error !== null && !isDocumentedMutationError(error) && !isUpdateScopeError(error);

  return {
    // When the check refuses, the mutation never starts, so `isUpdating` and `errorMessage` stay
    // as they were. The message prefers the text in the error's body and falls back on that of the
    // error itself.
    startFirmwareUpdate: () => {
      if (ensureCanUpdate()) updateModule(serialNumber);
    },
    isUpdating: isPending,
    errorMessage: isFailure ? (getErrorBody(error).message ?? getErrorMessage(error)) : null,
    forgetError: reset,
  };
}
