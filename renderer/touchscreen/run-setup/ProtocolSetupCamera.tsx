/*
 * Shows the camera settings for one run and lets the user confirm them. The switches write to the
 * store under the run's id, and the page reads the same values back from there, so it has no copy
 * of its own. Confirming goes through `useConfirmCamera`, which is given the parent's callback.
 * From the moment a confirmation is pending the switches are locked, and once it is done the
 * header shows the result in place of the button.
 */
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { selectRunCameraEnablement } from '#core/selectors/run-setup.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import {
  updateCameraEnablement,
  updateCameraRecoveryEnablement,
  updateCameraStreamEnablement,
} from '#core/store/protocol-runs-slice.ts';
import { useRobotStorageStatus } from '#renderer/devices/camera/useRobotStorageStatus.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useConfirmCamera } from '#renderer/runs/camera/useConfirmCamera.ts';
import { CameraSettings } from '../robot-settings/camera/CameraSettings.tsx';
import { ODDBackButton } from '../shared/ODDBackButton.tsx';
import styles from './run-setup.module.css';
import type { SetupScreenProps } from './setup-screen.ts';

/**
 * Three seconds, in milliseconds.
 */
const SNACKBAR_MS = 3000;

export interface ProtocolSetupCameraProps extends SetupScreenProps {
  robotName: string;
  /** By the protocol. */
  isCameraRequired: boolean;
  /**
   * Owned by the parent, which reads it from the run's completed steps; this page only reacts to
   * it.
   */
  cameraConfirmed: boolean;
  confirmCameraSettings: () => void;
}

/** What the camera does during the run. Once that is confirmed it can't be changed. */
export function ProtocolSetupCamera({
  runId,
  setSetupScreen,
  robotName,
  isCameraRequired,
  cameraConfirmed,
  confirmCameraSettings,
}: ProtocolSetupCameraProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const { makeSnackbar } = useToaster();
  const dispatch = useAppDispatch();
  const camera = useAppSelector(state => selectRunCameraEnablement(state, runId));
  const { confirm, isConfirming } = useConfirmCamera(runId, confirmCameraSettings);
  // Wraps a change so that the lock is checked when the switch is tapped. The pending state counts
  // as well, since a change made while the confirmation is under way could leave the store
  // different from what was confirmed.
  const unlessLocked = (change: () => void) => () => {
    if (!cameraConfirmed && !isConfirming) change();
  };

  return (
    <CameraSettings
      headerElement={
        <SetupCameraHeader
          {...{ setSetupScreen, cameraConfirmed }}
          cameraEnabled={camera.enabled}
          isConfirmPending={isConfirming}
          onConfirmPreferences={() => {
            // A camera that the protocol needs can't be confirmed while it is off: the user gets a
            // message and nothing is sent. Otherwise a tap confirms, and further taps are ignored
            // until that has finished.
            if (isCameraRequired && !camera.enabled) makeSnackbar(t('camera_required'), SNACKBAR_MS);
            else if (!isConfirming) confirm();
          }}
        />
      }
      sectionHeadingText={t('review_camera_preferences')}
      storageInfo={useRobotStorageStatus()}
      isCameraRequired={isCameraRequired}
      isCameraEnabled={camera.enabled}
      isLiveVideoEnabled={camera.liveStreamEnabled}
      isRecoveryCaptureEnabled={camera.recoveryEnabled}
      toggleCameraEnabled={unlessLocked(() => dispatch(updateCameraEnablement(runId, !camera.enabled)))}
      toggleLiveStreamEnabled={unlessLocked(() =>
        dispatch(updateCameraStreamEnablement(runId, !camera.liveStreamEnabled)),
      )}
      toggleRecoveryEnabled={unlessLocked(() =>
        dispatch(updateCameraRecoveryEnablement(runId, !camera.recoveryEnabled)),
      )}
      robotName={robotName}
      runId={runId}
    />
  );
}

/**
 * The header decides nothing by itself: the checks before a confirmation are in the callback that
 * it is handed.
 */
interface SetupCameraHeaderProps extends Pick<SetupScreenProps, 'setSetupScreen'> {
  cameraConfirmed: boolean;
  cameraEnabled: boolean;
  /**
   * Adds a spinner to the button but doesn't disable it, so the callback has to ignore repeated
   * taps.
   */
  isConfirmPending: boolean;
  onConfirmPreferences: () => void;
}

function SetupCameraHeader({
  setSetupScreen,
  cameraConfirmed,
  cameraEnabled,
  isConfirmPending,
  onConfirmPreferences,
}: SetupCameraHeaderProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // The chip reports whether the camera ended up on or off, as both can be confirmed when the
  // protocol doesn't need it.
  return (
    <header className={styles.header}>
      <ODDBackButton label={t('camera')} onClick={() => setSetupScreen('prepare to run')} />
      {cameraConfirmed ? (
        <Chip
          type="success"
          iconName="qm-check"
          text={t(cameraEnabled ? 'camera_enabled' : 'camera_disabled')}
        />
      ) : (
        <SmallButton
          buttonCategory="rounded"
          buttonText={t('confirm_preferences')}
          {...(isConfirmPending && { iconName: 'qm-spinner', iconPlacement: 'startIcon' })}
          onClick={onConfirmPreferences}
        />
      )}
    </header>
  );
}
