/*
 * Shows a robot's camera as a card with its state and a menu to switch it, edit its image settings
 * or open its usage settings page. The enablement hook supplies the state and the switch; the card
 * adds the analytics report and decides what can be pressed. The image settings open in a portal,
 * for the robot as a whole and not for a run.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { CameraPicture } from '#components/scenes/pictures/ObjectPictures.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { ROBOT_SETTINGS_PHOTO_SOURCE } from '#core/analytics/robot-analytics.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useIsZevo, useRobotType } from '#core/robots/hooks.ts';
import { getRobotPath } from '#core/robots/robot-path.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { CameraControls } from './CameraControls.tsx';
import styles from './Peripherals.module.css';
import { useCameraEnablement } from './useCameraEnablement.ts';

interface PeripheralsProps {
  robotName: string;
  /**
   * Locks the whole menu, the link to the usage settings included.
   */
  isRobotBusy: boolean;
}

/** What belongs to a robot but is neither an instrument nor a module: its camera. */
export function Peripherals(props: PeripheralsProps): ReactElement {
  const { t } = useTranslation('device_details');
  return (
    <section className={styles.section}>
      <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
        {t('peripherals')}
      </StyledText>
      <CameraCard {...props} />
    </section>
  );
}

function CameraCard({ robotName, isRobotBusy }: PeripheralsProps): ReactElement {
  const { t } = useTranslation(['device_details', 'branded']);
  const navigate = useNavigate();
  const isZevo = useIsZevo(robotName);
  // Its flags fall back to false until the robot has answered, hence the separate `isKnown` that
  // guards the chip and the menu button below.
  const camera = useCameraEnablement(useDocumentationState());
  const { isCameraEnabled, isKnown } = camera;
  const { reportCameraEnablementSettings } = useCameraAnalytics({
    robotType: useRobotType(robotName),
    source: ROBOT_SETTINGS_PHOTO_SOURCE,
  });
  // The controls are mounted only while this is true, so closing them drops unsaved edits and each
  // opening starts from the saved settings.
  const [areControlsShown, setAreControlsShown] = useState(false);

  // `isCameraEnabled` belongs to this render and isn't changed by the toggle before it, so its
  // negation is the new state: a camera that was on is reported with `cameraEnabled: false`. The
  // other two flags go along as they stand. The menu button is disabled until the state is known,
  // so the fallback values aren't reported from here.
  function toggleCamera(): void {
    camera.toggleCameraEnabled();
    reportCameraEnablementSettings({
      cameraEnabled: !isCameraEnabled,
      liveFeedEnabled: camera.isLiveVideoEnabled,
      recoveryCaptureEnabled: camera.isRecoveryCaptureEnabled,
    });
  }

  // Built anew on each render, so the first text follows the switch.
  const entries: PopupMenuEntry[] = [
    { text: t(isCameraEnabled ? 'disable_camera' : 'enable_camera'), onClick: toggleCamera },
    {
      text: t('edit_settings'),
      isDisabled: !isCameraEnabled,
      // Out of reach while the camera is off, as the entry is disabled then.
      onClick: () => setAreControlsShown(true),
    },
    {
      text: t('usage_settings'),
      hasDividerAbove: true,
      onClick: () => navigate(`${getRobotPath(robotName)}/robot-settings/camera`),
    },
  ];
  // The chip waits for `isKnown`, or it would say "disabled" before the robot has answered. The
  // portal moves the modal's DOM out of the card, but React events from it still bubble through
  // the card's React ancestors.
  return (
    <div className={styles.card}>
      <CameraPicture isZevo={isZevo} label={t('camera')} />
      <div className={styles.texts}>
        <StyledText as="p" desktopStyle="captionRegular" className={styles.place}>
          {t('on_deck')}
        </StyledText>
        <div className={styles.name}>
          <Icon name="camera" size="1rem" />
          <StyledText as="h3" desktopStyle="bodyDefaultRegular">
            {t(isZevo ? 'branded:zevo_camera' : 'qm2_camera')}
          </StyledText>
        </div>
        {isKnown && (
          <Chip
            type={isCameraEnabled ? 'success' : 'neutral'}
            chipSize="small"
            hasIcon={false}
            text={t(isCameraEnabled ? 'enabled' : 'disabled')}
          />
        )}
      </div>
      <PopupMenu entries={entries}>
        {buttonProps => (
          <OverflowBtn
            {...buttonProps}
            disabled={isRobotBusy || !isKnown}
            aria-label="overflow"
            menuOf={t('camera')}
          />
        )}
      </PopupMenu>
      {areControlsShown &&
        createPortal(
          <CameraControls runId={null} onClose={() => setAreControlsShown(false)} />,
          getTopPortalEl(),
        )}
    </div>
  );
}
