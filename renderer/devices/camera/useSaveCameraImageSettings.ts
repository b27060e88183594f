import { type CameraImageSettings, SYSTEM_CAMERA_ID } from '#contract/robot-api/hardware.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useCreateCameraImageSettingsMutation } from '#core/data/hardware-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { updateCameraSpecificSettings } from '#core/store/protocol-runs-slice.ts';

/** Keeps how the camera's pictures look: with a run for that alone, else on the robot. */
export function useSaveCameraImageSettings(
  runId: string | null,
  documentationState: DocumentationState,
): { save: (settings: Required<CameraImageSettings>, onSaved?: () => void) => void; isSaving: boolean } {
  const dispatch = useAppDispatch();
  const showFailure = useFailureToast();
  const { createCameraImageSettings, isLoading } = useCreateCameraImageSettingsMutation(documentationState);
  return {
    isSaving: isLoading,
    save({ zoom, brightness, contrast, saturation }, onSaved) {
      const settings = { zoom, brightness, contrast, saturation };
      if (runId !== null) {
        dispatch(updateCameraSpecificSettings(runId, SYSTEM_CAMERA_ID, settings));
        onSaved?.();
      } else if (!isLoading) {
        createCameraImageSettings(settings, { onSuccess: onSaved, onError: showFailure });
      }
    },
  };
}
