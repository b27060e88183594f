/*
 * Picks the saved image settings, fills their gaps with defaults and keeps an editable copy in
 * local state. The adjusters merge changes into that copy without writing to the store or the
 * robot; saving is left to the caller. When the saved settings change, the copy starts over from
 * them.
 */
import { replaceEqualDeep } from '@tanstack/react-query';
import { useState } from 'react';
import { type CameraImageSettings, SYSTEM_CAMERA_ID } from '#contract/robot-api/hardware.ts';
import { useCameraSettingsQuery } from '#core/data/hardware-queries.ts';
import { selectRunCameraImageSettings } from '#core/selectors/run-setup.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { zoomFromText } from './zoom-text.ts';

export const DEFAULT_CAMERA_IMAGE_SETTINGS: Required<CameraImageSettings> = {
  zoom: 1,
  brightness: 50,
  contrast: 50,
  saturation: 50,
};

export interface EditedImageSettings extends Required<CameraImageSettings> {
  /** Takes a zoom's text, such as "1.5x". */
  adjustZoom: (zoom: string) => void;
  adjustBrightness: (brightness: number) => void;
  adjustContrast: (contrast: number) => void;
  adjustSaturation: (saturation: number) => void;
  restoreToDefault: () => void;
  /** Takes back what isn't saved. */
  restoreSaved: () => void;
  isSaved: boolean;
}

/** How the camera's pictures look: the run's choice where there is one, else the robot's. Changes stay here until saved. */
export function useCameraImageSettings(runId: string | null): EditedImageSettings {
  const robotSettings = useCameraSettingsQuery().data;
  const runSettings = useAppSelector(state =>
    runId === null ? null : selectRunCameraImageSettings(state, runId, SYSTEM_CAMERA_ID),
  );
  // An empty object counts as no choice, so the robot's settings apply.
  const isRunSet = runSettings !== null && Object.keys(runSettings).length > 0;
  const saved = isRunSet ? runSettings : robotSettings;

  const [edited, setEdited] = useState({ saved, settings: fill(saved) });
  // Compared by identity. The robot's first answer thus replaces the defaults shown while loading,
  // and any edits made before it.
  if (edited.saved !== saved) setEdited({ saved, settings: fill(saved) });
  const adjust = (change: CameraImageSettings) =>
    setEdited(now => ({ ...now, settings: { ...now.settings, ...change } }));

  // `replaceEqualDeep` returns its first argument when both are deeply equal, so moving brightness
  // from 50 to 60 and back to 50 counts as saved again.
  return {
    ...edited.settings,
    adjustZoom: zoom => adjust({ zoom: zoomFromText(zoom) }),
    adjustBrightness: brightness => adjust({ brightness }),
    adjustContrast: contrast => adjust({ contrast }),
    adjustSaturation: saturation => adjust({ saturation }),
    restoreToDefault: () => adjust(DEFAULT_CAMERA_IMAGE_SETTINGS),
    restoreSaved: () => adjust(fill(saved)),
    isSaved: replaceEqualDeep(edited.settings, fill(saved)) === edited.settings,
  };
}

/**
 * `{ zoom: 2 }` becomes zoom 2 with 50 for the rest. `??` keeps a 0, which is a valid slider
 * position.
 */
function fill(settings: CameraImageSettings = {}): Required<CameraImageSettings> {
  const { zoom, brightness, contrast, saturation } = DEFAULT_CAMERA_IMAGE_SETTINGS;
  return {
    zoom: settings.zoom ?? zoom,
    brightness: settings.brightness ?? brightness,
    contrast: settings.contrast ?? contrast,
    saturation: settings.saturation ?? saturation,
  };
}
