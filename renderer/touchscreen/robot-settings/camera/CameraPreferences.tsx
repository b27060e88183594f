/*
 * Connects the robot-wide camera switches to the shared settings page. The states and their
 * toggles come from one hook and are passed on as they are; this component keeps no state of its
 * own.
 */
import type { ReactElement } from 'react';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useCameraEnablement } from '#renderer/devices/camera/useCameraEnablement.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import type { SettingsPageProps } from '../settings-option.ts';
import { CameraSettings } from './CameraSettings.tsx';

/** What the robot's camera does in every new run, unless that is told otherwise. */
export function CameraPreferences({ setCurrentOption }: SettingsPageProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const camera = useCameraEnablement(useDocumentationState());
  // The three nulls mark these as settings of the robot and not of a run: no storage notice is
  // shown, no error about a required camera can appear, changes are reported to analytics, and the
  // picture controls work without a run.
  return (
    <CameraSettings
      headerElement={
        <ChildNavigation header={t('camera_preferences')} onClickBack={() => setCurrentOption(null)} />
      }
      sectionHeadingText={t('camera_preferences_description_long')}
      storageInfo={null}
      isCameraRequired={null}
      isCameraEnabled={camera.isCameraEnabled}
      isLiveVideoEnabled={camera.isLiveVideoEnabled}
      isRecoveryCaptureEnabled={camera.isRecoveryCaptureEnabled}
      toggleCameraEnabled={camera.toggleCameraEnabled}
      toggleLiveStreamEnabled={camera.toggleLiveVideoEnabled}
      toggleRecoveryEnabled={camera.toggleRecoveryCaptureEnabled}
      robotName={useLocalRobotName() ?? ''}
      runId={null}
    />
  );
}
