/*
 * Lets the user edit the camera's image settings in a modal and try them with a test photo. A
 * single set of edited values, held by the settings hook, drives all of it: the controls in the
 * left column change it, the preview on the right photographs with it, and the save button writes
 * it. Cancelling only calls `onClose`, so the edits last until the parent unmounts the modal.
 */
import { type ReactElement, useId } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Slider } from '#components/forms/Slider.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Divider } from '#components/primitives/Divider.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TextOnlyButton } from '#components/touchscreen/TextOnlyButton.tsx';
import { TouchControlButton } from '#components/touchscreen/TouchControlButton.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './CameraControls.module.css';
import { type EditedImageSettings, useCameraImageSettings } from './useCameraImageSettings.ts';
import { useCameraPreviewImage } from './useCameraPreviewImage.ts';
import { useSaveCameraImageSettings } from './useSaveCameraImageSettings.ts';
import { CAMERA_ZOOM_LEVELS, zoomToText } from './zoom-text.ts';

export interface CameraControlsProps {
  onClose: () => void;
  /** With it the settings are for that run alone, and reach the robot when it is started. */
  runId: string | null;
}

/** Sets how the camera's pictures look, and tries it out. */
export function CameraControls({ onClose, runId }: CameraControlsProps): ReactElement {
  const { t } = useTranslation('device_settings');
  // Called once here and passed down on purpose: a second call in a child would hold edits of its
  // own, and the preview and the save would miss them.
  const settings = useCameraImageSettings(runId);
  const documentationState = useDocumentationState();
  // The footer passes `onClose` as the success callback. A save the robot refuses therefore leaves
  // the modal open with the edits intact, while a save for a run closes it at once.
  const { save, isSaving } = useSaveCameraImageSettings(runId, documentationState);

  // Restoring the defaults changes only the edited values; they still need the save button to be
  // kept.
  return (
    <Modal
      title={t('camera_controls')}
      width="46rem"
      onClose={onClose}
      footer={
        <div className={styles.footer}>
          <TextOnlyButton buttonText={t('restore_to_default')} onClick={settings.restoreToDefault} />
          <SecondaryButton type="button" onClick={onClose}>
            {t('cancel')}
          </SecondaryButton>
          <PrimaryButton
            type="button"
            className={styles.button}
            disabled={isSaving}
            onClick={() => save(settings, onClose)}
          >
            {isSaving && <Icon name="qm-spinner" size="1rem" spin />}
            {t('save')}
          </PrimaryButton>
        </div>
      }
    >
      <div className={styles.columns}>
        <CameraControlSettings settings={settings} />
        <PreviewSettings settings={settings} runId={runId} documentationState={documentationState} />
      </div>
    </Modal>
  );
}

/**
 * Holds nothing itself: each control shows a value from `settings` and reports changes through the
 * matching adjuster.
 */
function CameraControlSettings({ settings }: { settings: EditedImageSettings }): ReactElement {
  const { t } = useTranslation('device_settings');
  // Prefix for the heading ids that label the sliders, so that two mounted copies don't share an
  // id.
  const id = useId();
  // The first entry serves as translation key, React key, id suffix and field of `settings`, so it
  // must be a field's exact name. `as const` keeps these literal, which lets `settings[name]`
  // type-check as a number.
  const sliders = [
    ['brightness', 'adjust_brightness', settings.adjustBrightness],
    ['contrast', 'adjust_contrast', settings.adjustContrast],
    ['saturation', 'adjust_saturation', settings.adjustSaturation],
  ] as const;
  // A zoom button sends text: 1.5 goes out as "1.5x", and `adjustZoom` parses it back to 1.5,
  // which then equals the level and marks the button active. A saved zoom between the levels, such
  // as 1.2, marks none.
  return (
    <div className={styles.settings}>
      <div className={styles.setting}>
        <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
          {t('zoom')}
        </StyledText>
        <StyledText desktopStyle="bodyDefaultRegular">{t('increase_deck_appearance')}</StyledText>
        <div className={styles.zooms}>
          {CAMERA_ZOOM_LEVELS.map(({ zoom, name }) => (
            <TouchControlButton
              key={zoom}
              title={zoomToText(zoom)}
              subText={t(name)}
              isActive={settings.zoom === zoom}
              isOnDevice={false}
              onClick={() => settings.adjustZoom(zoomToText(zoom))}
            />
          ))}
        </div>
      </div>
      {sliders.map(([name, description, adjust]) => (
        <div key={name} className={styles.setting}>
          <Divider />
          <StyledText as="h3" id={`${id}${name}`} desktopStyle="bodyDefaultSemiBold">
            {t(name)}
          </StyledText>
          <StyledText desktopStyle="bodyDefaultRegular">{t(description)}</StyledText>
          <Slider aria-labelledby={`${id}${name}`} min={0} value={settings[name]} adjustValue={adjust} />
        </div>
      ))}
    </div>
  );
}

function PreviewSettings({
  settings,
  runId,
  documentationState,
}: {
  settings: EditedImageSettings;
  /**
   * Decides whether the test photo is taken through the run or through the robot.
   */
  runId: string | null;
  documentationState: DocumentationState;
}): ReactElement {
  const { t } = useTranslation('device_settings');
  // Gets the edited values, saved or not. `imgPath` is null until a first photo succeeds; when a
  // later one fails, the earlier picture stays.
  const { imgPath, isLoading, takePhoto } = useCameraPreviewImage(settings, runId, documentationState);
  return (
    <div className={styles.preview}>
      {imgPath === null ? (
        <div className={styles.no_image}>
          <Icon name="qm-alert" size="1.5rem" />
          <StyledText desktopStyle="bodyDefaultRegular">{t('no_image_available')}</StyledText>
        </div>
      ) : (
        <img src={imgPath} alt="camera-settings-capture" className={styles.image} />
      )}
      <SecondaryButton type="button" className={styles.button} onClick={takePhoto}>
        <Icon name={isLoading ? 'qm-spinner' : 'camera'} size="1rem" spin={isLoading} />
        {t(imgPath === null ? 'preview_image' : 'retake_preview')}
      </SecondaryButton>
    </div>
  );
}
