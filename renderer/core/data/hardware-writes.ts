import type { CameraImageSettings, CameraSwitches, Lights } from '#contract/robot-api/hardware.ts';
import { createCameraImageSettings, createCapturePreviewImage, updateCamera } from '../api/camera.ts';
import {
  acknowledgeEstopDisengage,
  getDeckConfiguration,
  setLights,
  updateDeckConfiguration,
  updateModule,
  updateSubsystem,
} from '../api/hardware.ts';
import { NOW_OR_NEVER } from '../api/request.ts';
import { type DeckChange, mergeDeckChange } from './deck-change.ts';
import {
  useCurrentSubsystemUpdateQuery,
  useCurrentSubsystemUpdatesQuery,
  useDeckConfigurationQuery,
  useEstopStatusQuery,
  useLightsQuery,
  useSubsystemUpdateQuery,
} from './hardware-queries.ts';
import { documentedWrite } from './robot-write.ts';
import { tellSilence } from './unanswered-press.ts';

/**
 * Changes what stands on the cutouts, and resolves with the robot's own list. The robot only takes the whole list: what
 * others have changed since the page read it is kept.
 */
export const useUpdateDeckConfigurationMutation = documentedWrite({
  fire: 'updateDeckConfiguration',
  documents: 'update_deck_configuration',
  key: ['deck_configuration'],
  oneAtATime: true,
  send: async (host, change: DeckChange, notes) => {
    // Whoever has heard of no change goes on otherwise, and the robot would rely on a deck that isn't there.
    const { data } = await getDeckConfiguration(host, NOW_OR_NEVER);
    const deck = mergeDeckChange(change, data.data?.cutoutFixtures ?? []);
    return tellSilence(updateDeckConfiguration(host, deck, notes, NOW_OR_NEVER));
  },
  read: body => body.data?.cutoutFixtures ?? [],
  update: (cache, body) => cache.write(useDeckConfigurationQuery.key(), body.data?.cutoutFixtures ?? []),
  failed: cache => cache.refresh(useDeckConfigurationQuery.key()),
});

/** Takes the module's serial number. */
export const useUpdateModuleMutation = documentedWrite({
  fire: 'updateModule',
  documents: 'update_module',
  key: ['modules'],
  send: updateModule,
  update: cache => cache.refresh(['modules'], 'modules'),
});

export const useUpdateSubsystemMutation = documentedWrite({
  fire: 'updateSubsystem',
  documents: 'update_subsystem',
  send: updateSubsystem,
  update: (cache, update, subsystem) => {
    cache.write(useSubsystemUpdateQuery.key(update.data.id), update);
    cache.write(useCurrentSubsystemUpdateQuery.key(subsystem), update);
    return cache.refreshOnly(useCurrentSubsystemUpdatesQuery.key(), 'subsystems');
  },
});

export const useAcknowledgeEstopDisengageMutation = documentedWrite({
  fire: 'acknowledgeEstopDisengage',
  documents: 'acknowledge_estop',
  key: ['robot/control/acknowledgeEstopDisengage'],
  // The robot may move at once, and whoever has pressed the button has their hands out only for some seconds.
  send: (host, _none, notes) => tellSilence(acknowledgeEstopDisengage(host, notes, NOW_OR_NEVER)),
  update: (cache, status) => cache.write(useEstopStatusQuery.key(), status),
  failed: cache => cache.refresh(useEstopStatusQuery.key()),
});

export const useSetLightsMutation = documentedWrite({
  fire: 'setLights',
  documents: 'set_lights',
  key: ['robot', 'lights'],
  send: (host, lights: Lights, notes) => tellSilence(setLights(host, lights, notes)),
  update: (cache, lights) => cache.write(useLightsQuery.key(), lights),
});

// --- Camera ---

export const useUpdateCameraMutation = documentedWrite({
  fire: 'updateCamera',
  documents: 'update_camera',
  key: ['camera'],
  send: (host, switches: CameraSwitches, notes) => tellSilence(updateCamera(host, switches, notes)),
  update: cache => cache.refresh(['camera']),
});

export const useCreateCameraImageSettingsMutation = documentedWrite({
  fire: 'createCameraImageSettings',
  documents: 'create_camera_image_settings',
  send: (host, settings: CameraImageSettings, notes) =>
    tellSilence(createCameraImageSettings(host, settings, notes)),
  update: cache => cache.refresh(['camera', 'cameraSettings']),
});

/** Resolves with the photo. */
export const useCreateCapturePreviewImageMutation = documentedWrite({
  await: 'createCapturePreviewImage',
  documents: 'capture_preview_image',
  send: (host, { settings }: { settings: CameraImageSettings }, notes) =>
    createCapturePreviewImage(host, settings, notes),
  update: cache => cache.refresh(['camera', 'capturePreviewImage'], 'camera'),
  failureInLog: 'error capturing preview image in camera settings',
});
