/*
 * A setup step in which the user chooses what the camera does in one run and then confirms it. The
 * switches show flags from the store, and a toggle dispatches the opposite value, which comes back
 * through the selector. The confirm button hands over to useConfirmCamera, and isLocked freezes
 * switches, settings and button together. Live video and recovery are offered only while the
 * camera itself is on.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { useNavigate } from 'react-router';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { InlineNotification } from '#components/notices/InlineNotification.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ToggleButton } from '#components/touchscreen/ToggleButton.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useIsZevo } from '#core/robots/hooks.ts';
import { selectRunCameraEnablement } from '#core/selectors/run-setup.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import {
  updateCameraEnablement,
  updateCameraRecoveryEnablement,
  updateCameraStreamEnablement,
} from '#core/store/protocol-runs-slice.ts';
import { CameraControls } from '#renderer/devices/camera/CameraControls.tsx';
import { useRobotCameraSettings } from '#renderer/devices/camera/useRobotCameraSettings.ts';
import { useRobotStorageStatus } from '#renderer/devices/camera/useRobotStorageStatus.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './SetupCamera.module.css';
import { useConfirmCamera } from './useConfirmCamera.ts';

export interface SetupCameraProps {
  runId: string;
  robotName: string;
  /** By the protocol. */
  isCameraRequired: boolean;
  /**
   * Owned by the parent: this component reads it to lock itself and does not change it.
   */
  cameraConfirmed: boolean;
  confirmCameraSettings: () => void;
}

/** What the camera does during the run; the user confirms it. */
export function SetupCamera({
  runId,
  robotName,
  isCameraRequired,
  cameraConfirmed,
  confirmCameraSettings,
}: SetupCameraProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'protocol_setup']);
  const navigate = useNavigate();
  const dispatch = useAppDispatch();
  const isZevo = useIsZevo(robotName);
  const { isImageStorageLow } = useRobotStorageStatus();
  const { enabled, liveStreamEnabled, recoveryEnabled } = useAppSelector(state =>
    selectRunCameraEnablement(state, runId),
  );
  // Until the robot's camera settings have loaded, data is undefined and the controls stay locked.
  // The notice about a required camera waits too, so it does not flash up on a value not yet
  // settled. The infinite staleTime keeps cached settings from being fetched again merely because
  // of their age.
  const isKnown = useRobotCameraSettings({ staleTime: Number.POSITIVE_INFINITY }).data !== undefined;
  const { confirm, isConfirming } = useConfirmCamera(runId, confirmCameraSettings);
  // Three reasons to lock: already confirmed, confirmation under way, or settings not yet known. A
  // toggle during or after the confirmation could make the store differ from what was confirmed.
  // isCameraRequired is no part of it and brings the notice alone.
  const isLocked = cameraConfirmed || isConfirming || !isKnown;

  // The two notices are independent and can stand together: one for a required camera that is off,
  // one for low image storage, whose link leads to the robot's run history. The live video card
  // further needs a robot for which useIsZevo holds. It sits in the part shown while enabled, so
  // turning the camera off takes it away with the other usage cards.
  return (
    <div className={styles.step}>
      {!enabled && isKnown && isCameraRequired && (
        <InlineNotification type="error" heading={t('camera_required')} message={t('enable_camera_to_run')} />
      )}
      {isImageStorageLow && (
        <InlineNotification
          type="alert"
          heading={t('image_storage_almost_full')}
          message={t('free_disk_space')}
          linkText={t('view_recent_runs')}
          onLinkClick={() => void navigate(`/devices/${robotName}/run-history`)}
        />
      )}
      <SettingCard
        title={t('camera_status')}
        subtext={t(isZevo ? 'camera_status_description_zevo' : 'camera_status_description_qm2')}
        toggleLabelText={t('camera_status')}
        chip={
          <Chip
            type={enabled ? 'success' : 'neutral'}
            text={t(enabled ? 'enabled' : 'disabled')}
            hasIcon={false}
            chipSize="small"
          />
        }
        enabled={enabled}
        isToggleDisabled={isLocked}
        onToggle={() => dispatch(updateCameraEnablement(runId, !enabled))}
      />
      {enabled && (
        <>
          <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
            {t('usage_settings')}
          </StyledText>
          {isZevo && (
            <SettingCard
              title={t('live_video')}
              subtext={t('view_realtime_video')}
              toggleLabelText={t('live_video')}
              enabled={liveStreamEnabled}
              isToggleDisabled={isLocked}
              onToggle={() => dispatch(updateCameraStreamEnablement(runId, !liveStreamEnabled))}
            />
          )}
          <SettingCard
            title={t('error_recovery_lc')}
            subtext={t('automatically_capture_image')}
            toggleLabelText={t('error_recovery')}
            enabled={recoveryEnabled}
            isToggleDisabled={isLocked}
            onToggle={() => dispatch(updateCameraRecoveryEnablement(runId, !recoveryEnabled))}
          />
          <SetupRunCameraControls runId={runId} isLocked={isLocked} />
        </>
      )}
      <PrimaryButton className={styles.confirm} disabled={isLocked} onClick={confirm}>
        {isConfirming && <Icon name="qm-spinner" size="1rem" spin />}
        {t('protocol_setup:confirm_preferences')}
      </PrimaryButton>
    </div>
  );
}

function SetupRunCameraControls({ runId, isLocked }: { runId: string; isLocked: boolean }): ReactElement {
  const { t } = useTranslation('device_settings');
  // CameraControls is mounted only while this is true, so it starts afresh at each opening and
  // drops its local state on close. The portal puts it outside the step's own markup.
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
        {t('camera_controls')}
      </StyledText>
      <div className={styles.card}>
        <div className={styles.texts}>
          <StyledText desktopStyle="bodyDefaultSemiBold">{t('image_video_settings')}</StyledText>
          <StyledText desktopStyle="bodyDefaultRegular">{t('configure_camera_settings')}</StyledText>
        </div>
        <TertiaryButton type="button" disabled={isLocked} onClick={() => setIsOpen(true)}>
          {t('edit_settings')}
        </TertiaryButton>
      </div>
      {isOpen &&
        createPortal(<CameraControls runId={runId} onClose={() => setIsOpen(false)} />, getTopPortalEl())}
    </>
  );
}

interface SettingCardProps {
  title: string;
  subtext: string;
  toggleLabelText: string;
  /**
   * Left out by the cards without a state label; React then renders nothing beside the title.
   */
  chip?: ReactElement;
  enabled: boolean;
  isToggleDisabled: boolean;
  /**
   * Gets no new value: the caller works it out from the flag it passed as enabled, so both have to
   * come from the same field.
   */
  onToggle: () => void;
}

/**
 * Holds no state of its own. After a click the switch moves only when the caller passes a changed
 * enabled.
 */
function SettingCard({
  title,
  subtext,
  toggleLabelText,
  chip,
  enabled,
  isToggleDisabled,
  onToggle,
}: SettingCardProps): ReactElement {
  return (
    <div className={styles.card}>
      <div className={styles.texts}>
        <div className={styles.title}>
          <StyledText desktopStyle="bodyDefaultSemiBold">{title}</StyledText>
          {chip}
        </div>
        <StyledText desktopStyle="bodyDefaultRegular">{subtext}</StyledText>
      </div>
      <ToggleButton
        label={toggleLabelText}
        toggledOn={enabled}
        disabled={isToggleDisabled}
        onClick={onToggle}
      />
    </div>
  );
}
