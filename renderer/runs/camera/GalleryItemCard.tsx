/*
 * Draws a table row for a picture: thumbnail, step text, time and an overflow menu. The picture
 * and the step come from two separate hooks, so either can be ready before the other, and
 * skeletons fill the gaps until then. A click on the thumbnail dispatches an action that opens the
 * picture in a window of its own. The menu saves the file and, if the command has an error, opens
 * a modal with the details, whose open state lives in the row.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu, type PopupMenuEntry } from '#components/pointer/PopupMenu.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { openCameraPhoto } from '#contract/actions/shell.ts';
import { RUN_RECORD_PHOTO_SOURCE } from '#core/analytics/robot-analytics.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useAppDispatch } from '#core/store/hooks.ts';
import type { RobotType } from '#definitions/constants.ts';
import type { RunTimeCommand } from '#definitions/protocol/types.ts';
import { useDownloadRunLog } from '#renderer/devices/run-records/useDownloadRunLog.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './RunCamera.module.css';
import { type RunAnalysis, type RunImageGalleryItem, useImageStep } from './run-images.ts';
import { useRobotImage } from './useRobotImage.ts';
import { useSaveRobotFile } from './useSaveRobotFile.ts';

const SHIMMER_SIZE = '47rem';

export interface GalleryItemCardProps {
  item: RunImageGalleryItem;
  protocolAnalysis: RunAnalysis | null;
  runId: string;
  robotType: RobotType;
  robotName: string;
}

/** One picture of a run, with the step at which it was taken. */
export function GalleryItemCard({
  item,
  protocolAnalysis,
  runId,
  robotType,
  robotName,
}: GalleryItemCardProps): ReactElement {
  const { t } = useTranslation(['run_details', 'branded']);
  const dispatch = useAppDispatch();
  // isGone is tested before imageUrl, so a deleted picture gets a text and not a skeleton that
  // waits for an address. The step and time columns do not look at isGone and stay readable.
  const { imageUrl, isGone } = useRobotImage(item.imageId);
  const step = useImageStep(item, runId, robotType, protocolAnalysis);
  const { save, isSaving } = useSaveRobotFile();
  const { reportPhotoAccessUsage } = useCameraAnalytics({ robotType, source: RUN_RECORD_PHOTO_SOURCE });
  const [isErrorShown, setIsErrorShown] = useState(false);
  // Undefined while the command is unknown as well as when it has no error; the menu entry, the
  // chip and the modal all hang on this one value.
  const error = step.currentCommand?.error;

  const entries: PopupMenuEntry[] = [
    {
      text: t('download_image'),
      isDisabled: isSaving || isGone,
      // The report goes out before the save starts, so it counts requests for a download and not
      // finished files.
      onClick: () => {
        reportPhotoAccessUsage({ action: 'download' });
        save(item.filename, `/dataFiles/${item.imageId}/download`);
      },
    },
  ];
  if (error) entries.push({ text: t('view_error_details'), onClick: () => setIsErrorShown(true) });

  // A step that is not found gives '?' for both numbers. The && carries a null commandStep over to
  // the total, so a known totalSteps does not show beside an unknown step: 3 of 40 reads 3/40,
  // while null of 40 reads ?/? and not ?/40.
  const stepText = t('step_command', {
    step: t('step_current_total', {
      current: step.commandStep ?? '?',
      total: (step.commandStep && step.totalSteps) ?? '?',
    }),
    command: step.currentCommandString,
  });
  // Concerns the step alone. The thumbnail waits for imageUrl as well, and it needs both because
  // the title of the window it opens contains the step text.
  const { isLoading } = step;
  return (
    <tr className={styles.row}>
      <td className={styles.thumbnail}>
        {isGone ? (
          <StyledText desktopStyle="captionRegular" color={COLORS.grey60}>
            {t('image_gone')}
          </StyledText>
        ) : isLoading || imageUrl === null ? (
          <Skeleton width="100%" height="100%" backgroundSize={SHIMMER_SIZE} />
        ) : (
          <Btn
            type="button"
            className={styles.photo}
            onClick={() => {
              const windowTitle = t('branded:image_capture_window_title', {
                step: stepText,
                timestamp: item.timestamp,
              });
              dispatch(openCameraPhoto({ robotName, photoUrl: imageUrl, windowTitle }));
            }}
          >
            <img src={imageUrl} alt="camera-photo" />
            <span className={styles.photo_hint}>{t('view_image')}</span>
          </Btn>
        )}
      </td>
      <td className={styles.step}>
        {isLoading ? (
          <>
            <Skeleton width="100%" height="1.25rem" backgroundSize={SHIMMER_SIZE} />
            <Skeleton width="80%" height="1rem" backgroundSize={SHIMMER_SIZE} />
          </>
        ) : (
          <>
            {error && <Chip type="error" text={t('error_event')} chipSize="small" />}
            <StyledText desktopStyle="bodyDefaultSemiBold">{stepText}</StyledText>
            <StyledText desktopStyle="bodyDefaultRegular" color={COLORS.grey60}>
              {step.previousCommandString}
            </StyledText>
          </>
        )}
      </td>
      <td className={styles.time}>
        {isLoading ? (
          <Skeleton width="80%" height="1rem" backgroundSize={SHIMMER_SIZE} />
        ) : (
          <StyledText desktopStyle="bodyDefaultRegular">{item.timestamp}</StyledText>
        )}
        <PopupMenu entries={entries}>
          {buttonProps => <OverflowBtn {...buttonProps} aria-label={item.filename} menuOf={item.filename} />}
        </PopupMenu>
      </td>
      {isErrorShown && error && (
        <GalleryItemErrorModal
          error={error}
          runId={runId}
          robotName={robotName}
          onClose={() => setIsErrorShown(false)}
        />
      )}
    </tr>
  );
}

interface GalleryItemErrorModalProps {
  /**
   * NonNullable strips null and undefined from the command's error type, so the caller has to
   * check first; the row does it with isErrorShown && error.
   */
  error: NonNullable<RunTimeCommand['error']>;
  runId: string;
  robotName: string;
  onClose: () => void;
}

function GalleryItemErrorModal({
  error,
  runId,
  robotName,
  onClose,
}: GalleryItemErrorModalProps): ReactElement {
  const { t } = useTranslation(['run_details', 'branded', 'shared']);
  // The hook sits in the modal, so it runs only while the error is on view. Its loading flag
  // disables the link and so blocks a second click while a download runs.
  const { downloadRunLog, isRunLogLoading } = useDownloadRunLog(robotName, runId);
  // Rendered through a portal because a modal's div elements may not stand directly inside a table
  // row. It stays a React child of the row, so it goes away when the row unmounts.
  return createPortal(
    <Modal type="error" title={t('error_details')} onClose={onClose} closeOnOutsideClick>
      <div className={styles.error}>
        <StyledText desktopStyle="bodyDefaultRegular" className={styles.error_text}>
          {`${error.errorCode}: ${error.detail}`}
        </StyledText>
        <StyledText desktopStyle="bodyDefaultRegular">
          {t('branded:run_failed_modal_description_desktop')}
        </StyledText>
        <div className={styles.error_buttons}>
          <Btn
            type="button"
            className={styles.log_link}
            disabled={isRunLogLoading}
            onClick={() => void downloadRunLog()}
          >
            <Icon name="download" size="1rem" />
            {formatText(t('download_run_log'), 'capitalize')}
          </Btn>
          <PrimaryButton type="button" onClick={onClose}>
            {formatText(t('shared:close'), 'capitalize')}
          </PrimaryButton>
        </div>
      </div>
    </Modal>,
    getModalPortalEl(),
  );
}
