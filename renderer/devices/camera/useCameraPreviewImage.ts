import { useEffect, useState } from 'react';
import type { CameraImageSettings } from '#contract/robot-api/hardware.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useCreateCapturePreviewImageMutation } from '#core/data/hardware-writes.ts';
import { useCreateCapturePreviewImageToRunMutation } from '#core/data/run-writes.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { createLogger } from '#core/helpers/logger.ts';

const log = createLogger('camera');

/**
 * Takes pictures with settings that aren't saved yet. A failed one leaves the picture before it. `takePhoto` tells
 * whether there is a new one.
 */
export function useCameraPreviewImage(
  { zoom, brightness, contrast, saturation }: CameraImageSettings,
  runId: string | null,
  documentationState: DocumentationState,
): { imgPath: string | null; isLoading: boolean; takePhoto: () => Promise<boolean> } {
  const ofRobot = useCreateCapturePreviewImageMutation(documentationState);
  const ofRun = useCreateCapturePreviewImageToRunMutation(documentationState, runId ?? '');
  const isOnShow = useIsOnShow();
  const [imgPath, setImgPath] = useState<string | null>(null);

  // A picture stays in memory until it is let go.
  useEffect(() => (imgPath === null ? undefined : () => URL.revokeObjectURL(imgPath)), [imgPath]);

  async function takePhoto(): Promise<boolean> {
    const settings = { zoom, brightness, contrast, saturation };
    const capture = runId === null ? ofRobot : ofRun;
    try {
      const photo = await capture.mutateAsync({ settings });
      // One that comes after its page would never be let go.
      if (!photo || !isOnShow()) return false;
      setImgPath(URL.createObjectURL(photo));
      return true;
    } catch (error) {
      log.error(`Failed to capture preview image: ${getErrorMessage(error)}`);
      return false;
    }
  }
  const { isLoading } = runId === null ? ofRobot : ofRun;
  return { imgPath, isLoading, takePhoto };
}
