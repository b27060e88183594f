/*
 * Sends the camera switches that the store holds for a run to the robot, then its image settings
 * if there are any, and calls `onConfirmed` once both are through. Both requests share one
 * documentation state, which is cleared after a failure. What a failure means to the user depends
 * on the camera: when it is switched off, the user gets on regardless.
 */
import { useState } from 'react';
import { useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import {
  useAddCameraImageSettingsToRunMutation,
  useAddCameraSettingsToRunMutation,
} from '#core/data/run-writes.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { selectRunCameraEnablement, selectRunCameraImageSettings } from '#core/selectors/run-setup.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { SYSTEM_CAMERA_ID } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

const CAMERA_SETTINGS_ERROR_SNACKBAR_MS = 3000;

/** Sends the run's choice to the robot; one note covers both requests. */
export function useConfirmCamera(
  runId: string,
  onConfirmed: () => void,
): { confirm: () => void; isConfirming: boolean } {
  const { t } = useTranslation('protocol_setup');
  const { makeSnackbar } = useToaster();
  const [isConfirming, setIsConfirming] = useState(false);
  const { enabled, liveStreamEnabled, recoveryEnabled } = useAppSelector(state =>
    selectRunCameraEnablement(state, runId),
  );
  const imageSettings = useAppSelector(state => selectRunCameraImageSettings(state, runId, SYSTEM_CAMERA_ID));
  const { documentationState, clearDocreport } = useReusableDocumentationState(
    ['update_camera_settings_for_run'],
    runId,
  );
  const { mutateAsync: addSettings } = useAddCameraSettingsToRunMutation(documentationState);
  const { mutateAsync: addImageSettings } = useAddCameraImageSettingsToRunMutation(documentationState, runId);

  async function confirm(): Promise<void> {
    setIsConfirming(true);
    try {
      const settings = {
        cameraEnabled: enabled,
        liveStreamEnabled,
        errorRecoveryCameraEnabled: recoveryEnabled,
      };
      await addSettings({ runId, settings });
      // Waits for the switches to be accepted; if that request fails, this one is not sent.
      if (imageSettings !== null) await addImageSettings(imageSettings);
      onConfirmed();
    } catch (error) {
      // Stands before the early return, so that it runs for each kind of failure.
      clearDocreport();
      // Ends without a snackbar and without `onConfirmed`; the `finally` block still frees the
      // button.
      if (isDocumentedMutationError(error)) return;
      // A failure matters only if the camera is to be used. Otherwise `onConfirmed` runs as after
      // a success.
      if (enabled) makeSnackbar(t('error_confirming_camera'), CAMERA_SETTINGS_ERROR_SNACKBAR_MS);
      else onConfirmed();
    } finally {
      setIsConfirming(false);
    }
  }
  return { confirm: () => void confirm(), isConfirming };
}
