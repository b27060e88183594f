/*
 * Switches between the list of picture settings and a page for each one, and saves when such a
 * page is left. The edited values come from one call of `useCameraImageSettings` and are shared by
 * both levels: the pages adjust them and the list shows them. Going back starts the save and leads
 * to the list by one of two callbacks: one just closes the page, the other first restores the
 * saved values. While the save runs, the page's back icon is a spinner.
 */
import { type ReactElement, useState } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useCameraImageSettings } from '#renderer/devices/camera/useCameraImageSettings.ts';
import { useSaveCameraImageSettings } from '#renderer/devices/camera/useSaveCameraImageSettings.ts';
import { CAMERA_ZOOM_LEVELS, zoomToText } from '#renderer/devices/camera/zoom-text.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useScrollToTop } from '../../app/useScrollToTop.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { LevelSetting } from '../LevelSetting.tsx';
import { CameraControlsHome, type CameraSubView } from './CameraControlsHome.tsx';
import styles from './camera.module.css';

export interface CameraSettingsControlsProps {
  toggleShowControls: () => void;
  runId: string | null;
}

/** How the camera's pictures look. Each setting is saved when its page is left. */
export function CameraSettingsControls({
  toggleShowControls,
  runId,
}: CameraSettingsControlsProps): ReactElement {
  const settings = useCameraImageSettings(runId);
  const [subView, setSubView] = useState<CameraSubView | null>(null);
  // The views replace each other inside one component, so the current one is passed along for the
  // hook to notice a change of page.
  useScrollToTop(subView);
  const { save, isSaving } = useSaveCameraImageSettings(runId, useDocumentationState());
  const close = (): void => setSubView(null);

  // With a run id the values are saved even if unchanged; without one, only if they differ from
  // the saved ones. When the save is refused, the saved values come back and the page closes all
  // the same, so a user without the right to change a setting isn't stuck on it.
  function returnToHomeView(): void {
    // A look at a setting of the robot leaves nothing to save.
    if (runId === null && settings.isSaved) close();
    else {
      save(settings, close, () => {
        settings.restoreSaved();
        close();
      });
    }
  }
  const navigation = { returnToHomeView, isSaving };
  switch (subView) {
    case null:
      return (
        <CameraControlsHome
          settings={settings}
          setActiveSubView={setSubView}
          toggleShowControls={toggleShowControls}
          runId={runId}
        />
      );
    case 'zoom':
      return <ZoomSettingsView zoomValue={settings.zoom} adjustZoom={settings.adjustZoom} {...navigation} />;
    default: {
      // Maps each remaining view to its setter. Under strict type checks a new name in
      // `CameraSubView` fails to compile here until it has one.
      const adjust = {
        brightness: settings.adjustBrightness,
        contrast: settings.adjustContrast,
        saturation: settings.adjustSaturation,
      };
      return (
        <CameraTileSetting
          name={subView}
          value={settings[subView]}
          adjustValue={adjust[subView]}
          {...navigation}
        />
      );
    }
  }
}

interface SubViewProps {
  returnToHomeView: () => void;
  isSaving: boolean;
}

interface CameraTileSettingProps extends SubViewProps {
  name: Exclude<CameraSubView, 'zoom'>;
  /** In percent. */
  value: number;
  adjustValue: (value: number) => void;
}

/**
 * In percent. The control works in whole levels up to 100 / 25 = 4, so a stored 60 shows as level
 * 2 (60 / 25 = 2.4, rounded), and the next level up sets 75. Merely showing the rounded level
 * doesn't alter the value.
 */
const CAMERA_SETTING_STEP = 25;

function CameraTileSetting({
  name,
  value,
  adjustValue,
  returnToHomeView,
  isSaving,
}: CameraTileSettingProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <>
      <ChildNavigation
        header={t(name)}
        backIconName={isSaving ? 'qm-spinner' : 'back'}
        onClickBack={returnToHomeView}
      />
      <div className={styles.middle}>
        <StyledText as="p" oddStyle="level4HeaderRegular">
          {t(`adjust_${name}`)}
        </StyledText>
        <LevelSetting
          name="TouchscreenSetting"
          level={Math.round(value / CAMERA_SETTING_STEP)}
          max={100 / CAMERA_SETTING_STEP}
          onChange={level => adjustValue(level * CAMERA_SETTING_STEP)}
        />
      </div>
    </>
  );
}

interface ZoomSettingsViewProps extends SubViewProps {
  zoomValue: number;
  /**
   * Takes the zoom as text, unlike the other setters, which take numbers; hence `zoomToText` on
   * the way out.
   */
  adjustZoom: (zoomText: string) => void;
}

function ZoomSettingsView({
  zoomValue,
  adjustZoom,
  returnToHomeView,
  isSaving,
}: ZoomSettingsViewProps): ReactElement {
  const { t } = useTranslation('device_settings');
  return (
    <>
      <ChildNavigation
        header={t('zoom')}
        backIconName={isSaving ? 'qm-spinner' : 'back'}
        onClickBack={returnToHomeView}
      />
      <div className={styles.page}>
        <StyledText as="p" oddStyle="level4HeaderRegular">
          {t('adjust_deck_appearance')}
        </StyledText>
        <div className={styles.rows}>
          {CAMERA_ZOOM_LEVELS.map(({ zoom, name }) => (
            <RadioButton
              key={zoom}
              buttonLabel={zoomToText(zoom)}
              buttonSubLabel={{ label: t(name), align: 'vertical' }}
              buttonValue={zoom}
              isSelected={zoom === zoomValue}
              onChange={() => adjustZoom(zoomToText(zoom))}
            />
          ))}
        </div>
      </div>
    </>
  );
}
