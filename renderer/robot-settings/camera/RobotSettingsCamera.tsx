/*
 * Shows the robot's camera settings as switches whose values and toggles both come from
 * useCameraEnablement. The camera switch governs the rest: while it is off, live video, recovery
 * capture and the image settings aren't rendered at all. Live video also needs a Zevo robot. The
 * usage heading goes above whichever of the two usage switches comes first. Changes to those two
 * switches are reported to analytics through report.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Chip } from '#components/choices/Chip.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { ROBOT_SETTINGS_PHOTO_SOURCE } from '#core/analytics/robot-analytics.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useIsZevo, useRobotType } from '#core/robots/hooks.ts';
import { Setting, ToggleSetting } from '#core/settings/Setting.tsx';
import settingStyles from '#core/settings/settings.module.css';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CameraControls } from '../../devices/camera/CameraControls.tsx';
import { useCameraEnablement } from '../../devices/camera/useCameraEnablement.ts';
import { SectionHeading } from '../advanced/setting-rows.tsx';

export interface RobotSettingsCameraProps {
  robotName: string;
  isRobotBusy: boolean;
}

/** What the robot's camera does in every new run, unless that is told otherwise. */
export function RobotSettingsCamera({ robotName, isRobotBusy }: RobotSettingsCameraProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const isZevo = useIsZevo(robotName);
  const camera = useCameraEnablement(useDocumentationState());
  const { isCameraEnabled, isLiveVideoEnabled, isRecoveryCaptureEnabled } = camera;
  const { reportCameraEnablementSettings } = useCameraAnalytics({
    robotType: useRobotType(robotName),
    source: ROBOT_SETTINGS_PHOTO_SOURCE,
  });
  // Holds for every control below: nothing can be changed while the robot is busy or before its
  // camera state is known.
  const disabled = isRobotBusy || !camera.isKnown;

  // Sends all three values, though one has changed. The change is spread last, so that it replaces
  // the value this render still holds. With live video on and recovery capture off, switching live
  // video off sends camera true, live false, recovery false. The camera can be a fixed true
  // because both callers are rendered only while it is on.
  function report(change: { liveFeedEnabled: boolean } | { recoveryCaptureEnabled: boolean }): void {
    reportCameraEnablementSettings({
      cameraEnabled: true,
      liveFeedEnabled: isLiveVideoEnabled,
      recoveryCaptureEnabled: isRecoveryCaptureEnabled,
      ...change,
    });
  }

  return (
    <div className={settingStyles.sections}>
      <div>
        {camera.isKnown && (
          <LayoutBox marginBottom="0.5rem">
            <Chip
              type={isCameraEnabled ? 'success' : 'neutral'}
              text={isCameraEnabled ? t('enabled') : t('disabled')}
              hasIcon={false}
            />
          </LayoutBox>
        )}
        <ToggleSetting
          title={t('camera_status')}
          description={isZevo ? t('camera_status_description_zevo') : t('camera_status_description_qm2')}
          label="camera_status"
          isOn={isCameraEnabled}
          disabled={disabled}
          onToggle={camera.toggleCameraEnabled}
        />
      </div>
      {isCameraEnabled && isZevo && (
        <div>
          <SectionHeading>{t('usage_settings')}</SectionHeading>
          <ToggleSetting
            title={t('live_video')}
            description={t('view_realtime_video')}
            label="live_video"
            isOn={isLiveVideoEnabled}
            disabled={disabled}
            onToggle={() => {
              // The toggle can't alter isLiveVideoEnabled within this handler, as it is a constant
              // of the render. Its negation below is therefore the new value.
              camera.toggleLiveVideoEnabled();
              report({ liveFeedEnabled: !isLiveVideoEnabled });
            }}
          />
        </div>
      )}
      {isCameraEnabled && (
        <div>
          {!isZevo && <SectionHeading>{t('usage_settings')}</SectionHeading>}
          <ToggleSetting
            title={t('error_recovery_lc')}
            description={t('automatically_capture_image')}
            label="error_recovery"
            isOn={isRecoveryCaptureEnabled}
            disabled={disabled}
            onToggle={() => {
              // As with live video, the constant keeps the old value here, so the report carries
              // its opposite.
              camera.toggleRecoveryCaptureEnabled();
              report({ recoveryCaptureEnabled: !isRecoveryCaptureEnabled });
            }}
          />
        </div>
      )}
      {isCameraEnabled && <ImageSettings disabled={disabled} />}
    </div>
  );
}

/**
 * Opens the camera controls in the top portal element, outside this page's own layout. They get no
 * run, since these settings belong to the robot.
 */
function ImageSettings({ disabled }: { disabled: boolean }): ReactElement {
  const { t } = useTranslation('device_settings');
  // Kept here rather than in the parent: switching the camera off unmounts this component, which
  // closes the controls too.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <div>
      <SectionHeading>{t('camera_controls')}</SectionHeading>
      <Setting
        title={t('image_video_settings')}
        description={t('configure_camera_settings')}
        control={
          <TertiaryButton disabled={disabled} onClick={() => setIsOpen(true)}>
            {t('edit_settings')}
          </TertiaryButton>
        }
      />
      {isOpen &&
        createPortal(<CameraControls runId={null} onClose={() => setIsOpen(false)} />, getTopPortalEl())}
    </div>
  );
}
