/*
 * Saves image settings by one of two routes. With a run they go into the app's store, which is
 * immediate; without one they are sent to the robot, and the callbacks wait for its answer.
 */
import { type CameraImageSettings, SYSTEM_CAMERA_ID } from '#contract/robot-api/hardware.ts';
import { isInsufficientScopeError } from '#core/api/refusals.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateCameraImageSettingsMutation } from '#core/data/hardware-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { updateCameraSpecificSettings } from '#core/store/protocol-runs-slice.ts';

/** Keeps how the camera's pictures look: with a run for that alone, else on the robot. */
export function useSaveCameraImageSettings(
  runId: string | null,
  documentationState: DocumentationState,
): {
  /** `onNotAllowed` runs when the user cancels the login or note, or lacks the right. */
  save: (settings: Required<CameraImageSettings>, onSaved?: () => void, onNotAllowed?: () => void) => void;
  isSaving: boolean;
} {
  const dispatch = useAppDispatch();
  const showFailure = useFailureToast();
  const { createCameraImageSettings, isLoading } = useCreateCameraImageSettingsMutation(documentationState);
  return {
    isSaving: isLoading,
    save({ zoom, brightness, contrast, saturation }, onSaved, onNotAllowed) {
      // Callers may pass an object that also carries functions, such as the edited settings; only
      // these four values are kept.
      const settings = { zoom, brightness, contrast, saturation };
      if (runId !== null) {
        // Can't be refused, so `onSaved` follows directly and `onNotAllowed` isn't used.
        dispatch(updateCameraSpecificSettings(runId, SYSTEM_CAMERA_ID, settings));
        onSaved?.();
      } else if (!isLoading) {
        // Skipped while an earlier save is under way; that call's callbacks then don't run.
        createCameraImageSettings(settings, {
          onSuccess: onSaved,
          onError(error) {
            // Shown for every failure, before the narrower check for `onNotAllowed`.
            showFailure(error);
            if (isDocumentedMutationError(error) || isInsufficientScopeError(error)) onNotAllowed?.();
          },
        });
      }
    },
  };
}
