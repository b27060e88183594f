/*
 * Renders the switches for the camera, live video and recovery capture, with notices above them,
 * and can swap the whole page for the picture controls. The on/off states belong to the caller: a
 * tap calls the caller's toggle, then reports the resulting state to analytics if these are the
 * robot's own settings. The one piece of state kept here is whether the picture controls are
 * showing. Live video, recovery capture and the way to the controls are listed only while the
 * camera is on.
 */
import { type ReactElement, type ReactNode, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { ListButton } from '#components/lists/ListButton.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ROBOT_SETTINGS_PHOTO_SOURCE } from '#core/analytics/robot-analytics.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useRobotType } from '#core/robots/hooks.ts';
import type { RobotStorageStatus } from '#renderer/devices/camera/useRobotStorageStatus.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { OnOffToggle } from '../../shared/OnOffToggle.tsx';
import { CameraSettingsControls } from './CameraSettingsControls.tsx';
import styles from './camera.module.css';

export interface CameraSettingsProps {
  headerElement: ReactNode;
  sectionHeadingText: string;
  /**
   * With null no storage notice is shown.
   */
  storageInfo: Pick<RobotStorageStatus, 'isLoading' | 'isImageStorageLow'> | null;
  /** Whether the run needs the camera; null where these are the robot's own settings. */
  isCameraRequired: boolean | null;
  isCameraEnabled: boolean;
  isLiveVideoEnabled: boolean;
  isRecoveryCaptureEnabled: boolean;
  /**
   * The toggles take no value, so the caller works out the new state; this page assumes that it is
   * the opposite of the matching flag.
   */
  toggleCameraEnabled: () => void;
  toggleLiveStreamEnabled: () => void;
  toggleRecoveryEnabled: () => void;
  robotName: string;
  /** With it the pictures' look is set for that run alone. */
  runId: string | null;
}

/** What the camera is used for, and the way to how its pictures look. */
export function CameraSettings({
  headerElement,
  sectionHeadingText,
  storageInfo,
  isCameraRequired,
  isCameraEnabled,
  isLiveVideoEnabled,
  isRecoveryCaptureEnabled,
  toggleCameraEnabled,
  toggleLiveStreamEnabled,
  toggleRecoveryEnabled,
  robotName,
  runId,
}: CameraSettingsProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'branded']);
  const [showsControls, setShowsControls] = useState(false);
  const { reportCameraEnablementSettings } = useCameraAnalytics({
    robotType: useRobotType(robotName),
    source: ROBOT_SETTINGS_PHOTO_SOURCE,
  });

  // Sends all three states with every report. `change` is spread last and wins over the props:
  // with the camera on and live video off, a tap on live video reports both as true and recovery
  // capture as it was.
  function report(change: Partial<Parameters<typeof reportCameraEnablementSettings>[0]>): void {
    // Compared with null and not tested for truth: a run that doesn't need the camera has false
    // here, and its changes aren't reported either.
    if (isCameraRequired !== null) return;
    reportCameraEnablementSettings({
      cameraEnabled: isCameraEnabled,
      liveFeedEnabled: isLiveVideoEnabled,
      recoveryCaptureEnabled: isRecoveryCaptureEnabled,
      ...change,
    });
  }

  // The controls bring their own navigation, so they replace the header too. The check sits after
  // the hooks because React needs these to run in the same order on every render.
  if (showsControls) {
    return <CameraSettingsControls runId={runId} toggleShowControls={() => setShowsControls(false)} />;
  }
  return (
    <>
      {headerElement}
      <div className={styles.page}>
        {!isCameraEnabled && isCameraRequired && (
          <InlineNotification
            type="error"
            heading={t('camera_required')}
            message={t('enable_camera_to_run')}
          />
        )}
        {storageInfo?.isImageStorageLow && (
          <InlineNotification
            type="alert"
            heading={t('image_storage_almost_full')}
            message={t('free_disk_space')}
          />
        )}
        <StyledText as="p" oddStyle="level4HeaderRegular">
          {sectionHeadingText}
        </StyledText>
        <ListButton
          type="noActive"
          onClick={() => {
            toggleCameraEnabled();
            // The props still hold the values of this render even after the toggle was called, so
            // the negation is the state being switched to.
            report({ cameraEnabled: !isCameraEnabled });
          }}
        >
          <RowText title={t('camera')} />
          <StyledText as="span" oddStyle="level4HeaderRegular" className={styles.value}>
            {t(isCameraEnabled ? 'enabled' : 'disabled')}
          </StyledText>
        </ListButton>
        {isCameraEnabled && (
          <>
            <Section title={t('usage_preferences')}>
              <ListButton
                type="noActive"
                onClick={() => {
                  toggleLiveStreamEnabled();
                  report({ liveFeedEnabled: !isLiveVideoEnabled });
                }}
              >
                <RowText title={t('live_video_lc')} detail={t('branded:live_video_description_odd')} />
                <OnOffToggle isOn={isLiveVideoEnabled} />
              </ListButton>
              <ListButton
                type="noActive"
                onClick={() => {
                  toggleRecoveryEnabled();
                  report({ recoveryCaptureEnabled: !isRecoveryCaptureEnabled });
                }}
              >
                <RowText title={t('error_recovery_lc')} detail={t('error_recovery_camera_description')} />
                <OnOffToggle isOn={isRecoveryCaptureEnabled} />
              </ListButton>
            </Section>
            <Section title={t('camera_controls')}>
              <ListButton type="noActive" onClick={() => setShowsControls(true)}>
                <RowText title={t('image_video_settings_lc')} detail={t('configure_camera_settings')} />
                <Icon name="more" size="3rem" flex="none" />
              </ListButton>
            </Section>
          </>
        )}
      </div>
    </>
  );
}

function Section({ title, children }: { title: string; children: ReactNode }): ReactElement {
  return (
    <section className={styles.section}>
      <StyledText as="h2" oddStyle="level4HeaderSemiBold">
        {title}
      </StyledText>
      {children}
    </section>
  );
}

/**
 * An absent or empty detail leaves the title alone, without an empty second line.
 */
function RowText({ title, detail }: { title: string; detail?: string }): ReactElement {
  return (
    <span className={styles.row_text}>
      <StyledText as="span" oddStyle="level4HeaderSemiBold">
        {title}
      </StyledText>
      {detail && (
        <StyledText as="span" oddStyle="bodyTextRegular" className={styles.value}>
          {detail}
        </StyledText>
      )}
    </span>
  );
}
