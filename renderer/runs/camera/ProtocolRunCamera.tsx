/*
 * Builds the camera tab of a run: a header with the camera's state and, where it applies, the live
 * video button, above a gallery of the pictures taken. The tab fetches the run and hands it down,
 * so the gallery and its menu work with a run that is known. Each picture becomes a
 * GalleryItemCard, while the menu in the gallery header saves all of them as one archive.
 */
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { ListTable } from '#components/lists/ListTable.tsx';
import { OverflowBtn } from '#components/pointer/OverflowBtn.tsx';
import { PopupMenu } from '#components/pointer/PopupMenu.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { RUN_RECORD_PHOTO_SOURCE } from '#core/analytics/robot-analytics.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { useIsZevo, useRobotType } from '#core/robots/hooks.ts';
import { useRunProtocolSummary } from '#core/runs/run-protocol.ts';
import { selectRunCameraEnablement } from '#core/selectors/run-setup.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { GalleryItemCard } from './GalleryItemCard.tsx';
import { LaunchLivestreamBtn } from './LaunchLivestreamBtn.tsx';
import styles from './RunCamera.module.css';
import { getImagesArchiveName, useRunImageGalleryItems } from './run-images.ts';
import { useSaveRobotFile } from './useSaveRobotFile.ts';

export interface ProtocolRunCameraProps {
  runId: string;
  robotName: string;
}

/** What the camera does during a run, and the pictures that it took. */
export function ProtocolRunCamera({ runId, robotName }: ProtocolRunCameraProps): ReactElement | null {
  const { t } = useTranslation('run_details');
  const run = useNotifyRunQuery(runId).data?.data;
  // The choice held in the store, used just while the run has no camera setting of its own. The ??
  // below replaces null and undefined but keeps a false from the robot: cameraEnabled false with
  // chosen.enabled true gives off.
  const chosen = useAppSelector(state => selectRunCameraEnablement(state, runId));
  const isZevo = useIsZevo(robotName);
  // Stands after the hooks, since React needs the same hooks in the same order in each render.
  // Nothing is drawn until the run is there.
  if (run === undefined) return null;
  // Until the user has confirmed the choice the robot knows nothing of it.
  const isOn = run.cameraSettings?.cameraEnabled ?? chosen.enabled;
  // The chip and the button belong to a run that has not ended: once its status is terminal both
  // go, and the gallery stays. The button further needs the camera on and a robot for which
  // useIsZevo holds.
  return (
    <div className={styles.tab}>
      <div className={styles.title}>
        <StyledText as="h2" desktopStyle="headingSmallBold">
          {t('camera')}
        </StyledText>
        {!isRunTerminal(run.status) && (
          <Chip
            type={isOn ? 'success' : 'neutral'}
            text={t(isOn ? 'enabled' : 'disabled')}
            iconName="connection-status"
            chipSize="small"
          />
        )}
        {!isRunTerminal(run.status) && isOn && isZevo && (
          <LaunchLivestreamBtn runId={runId} robotName={robotName} />
        )}
      </div>
      <ImageGallery run={run} robotName={robotName} />
    </div>
  );
}

function ImageGallery({ run, robotName }: { run: RobotRun; robotName: string }): ReactElement {
  const { t } = useTranslation('run_details');
  const robotType = useRobotType(robotName);
  // Null items bring the spinner, an empty list the text that there are no pictures. Only a list
  // with entries gets the table, keyed by imageId so that each card keeps its own picture and open
  // modal when the list changes.
  const { items, protocolAnalysis } = useRunImageGalleryItems(run.id);
  return (
    <>
      <div className={styles.gallery_header}>
        <div className={styles.gallery_texts}>
          <StyledText as="h3" desktopStyle="bodyLargeSemiBold">
            {t('image_gallery')}
          </StyledText>
          {items && (
            <StyledText desktopStyle="bodyDefaultRegular">
              {t('num_photos', { count: items.length })}
            </StyledText>
          )}
          <StyledText desktopStyle="bodyDefaultRegular" color={COLORS.grey60}>
            {t('protocol_images_viewable')}
          </StyledText>
        </div>
        <GalleryOverflowMenu run={run} robotName={robotName} />
      </div>
      {items === null && <InfoScreen iconName="qm-spinner" content={t('image_loading')} />}
      {items?.length === 0 && <InfoScreen content={t('no_images_available')} />}
      {items && items.length > 0 && (
        <ListTable
          headers={[
            <span key="thumbnail" className={styles.thumbnail_header}>
              {t('thumbnail')}
            </span>,
            t('step_detail'),
            <span key="timestamp" className={styles.time_header}>
              {t('timestamp')}
            </span>,
          ]}
        >
          {items.map(item => (
            <GalleryItemCard
              key={item.imageId}
              runId={run.id}
              {...{ item, protocolAnalysis, robotType, robotName }}
            />
          ))}
        </ListTable>
      )}
    </>
  );
}

function GalleryOverflowMenu({ run, robotName }: { run: RobotRun; robotName: string }): ReactElement {
  const { t } = useTranslation('run_details');
  const { displayName } = useRunProtocolSummary(run.id);
  const { save, isSaving } = useSaveRobotFile();
  const { reportPhotoAccessUsage } = useCameraAnalytics({
    robotType: useRobotType(robotName),
    source: RUN_RECORD_PHOTO_SOURCE,
  });

  function downloadAll(): void {
    reportPhotoAccessUsage({ action: 'downloadZip' });
    // displayName may be absent, and the run id then takes its place in the file name. Robot alpha
    // with a protocol called 'A #2' gives a name that begins with alpha_A__2_.
    const name = getImagesArchiveName(robotName, displayName ?? run.id, run.createdAt);
    save(name, `/dataFiles/${run.id}/images/download`);
  }

  // While isSaving holds, the entry is disabled and its text carries a spinner, so a second
  // archive cannot be started from this menu.
  const text = (
    <>
      {t('download_images')}
      {isSaving && <Icon name="qm-spinner" size="0.75rem" spin marginLeft="0.5rem" />}
    </>
  );
  return (
    <PopupMenu entries={[{ text, isDisabled: isSaving, onClick: downloadAll }]}>
      {buttonProps => (
        <OverflowBtn {...buttonProps} aria-label={t('image_gallery')} menuOf={t('image_gallery')} />
      )}
    </PopupMenu>
  );
}
