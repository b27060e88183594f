/*
 * Shows the current zoom, brightness, contrast and saturation as rows, each leading to the page
 * where it is edited, along with a preview and a reset. It holds no copy of the settings: the
 * parent passes the values being edited, and both the rows and the preview photo use them, saved
 * or not. The photo appears in a modal rendered through a portal, and the reset saves the defaults
 * through the same hook that the parent uses to save edits.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { Icon } from '#components/icons/Icon.tsx';
import { ListButton } from '#components/lists/ListButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { formatTimeOfDay } from '#core/helpers/times.ts';
import {
  DEFAULT_CAMERA_IMAGE_SETTINGS,
  type EditedImageSettings,
} from '#renderer/devices/camera/useCameraImageSettings.ts';
import { useCameraPreviewImage } from '#renderer/devices/camera/useCameraPreviewImage.ts';
import { useSaveCameraImageSettings } from '#renderer/devices/camera/useSaveCameraImageSettings.ts';
import { CAMERA_ZOOM_LEVELS } from '#renderer/devices/camera/zoom-text.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import styles from './camera.module.css';

/**
 * Each name is at once a key of the settings, a translation key and the page to open, so a new one
 * needs all three.
 */
export type CameraSubView = 'zoom' | 'brightness' | 'contrast' | 'saturation';

export interface CameraControlsHomeProps {
  settings: EditedImageSettings;
  setActiveSubView: (view: CameraSubView) => void;
  toggleShowControls: () => void;
  runId: string | null;
}

/** All that can be set about the camera's pictures, with a way to try it out. */
export function CameraControlsHome({
  settings,
  setActiveSubView,
  toggleShowControls,
  runId,
}: CameraControlsHomeProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const documentationState = useDocumentationState();
  const preview = useCameraPreviewImage(settings, runId, documentationState);
  const [isPreviewOpen, setIsPreviewOpen] = useState(false);
  const { save, isSaving: isResetting } = useSaveCameraImageSettings(runId, documentationState);
  // A zoom that matches none of the listed levels has no name, and its row then shows a blank
  // value.
  const zoomName = CAMERA_ZOOM_LEVELS.find(({ zoom }) => zoom === settings.zoom)?.name;
  const rows = [
    { view: 'zoom', value: zoomName ? t(`${zoomName}_zoom`) : '' },
    ...(['brightness', 'contrast', 'saturation'] as const).map(view => ({
      view,
      value: t('value_percent', { value: settings[view] }),
    })),
  ] satisfies { view: CameraSubView; value: string }[];

  // The modal is marked open before the photo is awaited, but it is rendered only while there is
  // also an image path. If no photo comes of it, the mark is cleared again.
  async function openPreview(): Promise<void> {
    // Loading only adds a spinner to the button's props and doesn't disable it, so a second tap is
    // dropped here.
    if (preview.isLoading) return;
    setIsPreviewOpen(true);
    // The picture before must not pass for one with these settings.
    if (!(await preview.takePhoto())) setIsPreviewOpen(false);
  }

  return (
    <>
      <ChildNavigation
        header={t('image_video_settings_lc')}
        onClickBack={toggleShowControls}
        buttonText={t('preview_image')}
        onClickButton={() => void openPreview()}
        {...(preview.isLoading && { iconName: 'qm-spinner', iconPlacement: 'startIcon' })}
      />
      <div className={`${styles.page} ${styles.dense}`}>
        <div className={styles.rows}>
          {rows.map(({ view, value }) => (
            <ListButton key={view} type="noActive" onClick={() => setActiveSubView(view)}>
              <StyledText as="span" oddStyle="level4HeaderSemiBold">
                {t(view)}
              </StyledText>
              <span className={styles.right}>
                <StyledText as="span" oddStyle="level4HeaderRegular" className={styles.value}>
                  {value}
                </StyledText>
                <Icon name="more" size="2.5rem" />
              </span>
            </ListButton>
          ))}
        </div>
        <MediumButton
          buttonType="alert"
          buttonText={t('reset_settings_to_default')}
          iconName={isResetting ? 'qm-spinner' : undefined}
          disabled={isResetting}
          onClick={() => save(DEFAULT_CAMERA_IMAGE_SETTINGS, settings.restoreToDefault)}
        />
      </div>
      {isPreviewOpen &&
        preview.imgPath !== null &&
        createPortal(
          <CameraPreviewModal imgPath={preview.imgPath} toggleModal={() => setIsPreviewOpen(false)} />,
          getTopPortalEl(),
        )}
    </>
  );
}

interface CameraPreviewModalProps {
  imgPath: string;
  toggleModal: () => void;
}

function CameraPreviewModal({ imgPath, toggleModal }: CameraPreviewModalProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // `formatNow` is passed, not called, so it runs once when the modal mounts. The time in the
  // title then stays put across renders, and a modal opened later gets a new one.
  const [timestamp] = useState(formatNow);
  return (
    <OddModal
      header={{ title: t('image_preview_timestamp', { timestamp }), hasExitIcon: true }}
      onOutsideClick={toggleModal}
    >
      <img src={imgPath} alt="camera-capture" className={styles.preview} />
    </OddModal>
  );
}

/** Such as 12/31/26 23:59:59. */
function formatNow(): string {
  const now = new Date();
  // `getMonth` counts from 0, hence the 1 added. Month and day aren't padded: 5 January 2026 gives
  // 1/5/26.
  const day = [now.getMonth() + 1, now.getDate(), String(now.getFullYear()).slice(-2)].join('/');
  return `${day} ${formatTimeOfDay(now.toISOString())}`;
}
