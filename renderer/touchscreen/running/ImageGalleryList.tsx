/*
 * Lists the pictures of a run in a table below the small run header and opens one in a large modal
 * on request. The list supplies the items, while each row loads its own picture and the step it
 * belongs to, so rows fill in independently of each other. Whether a picture is open is state of
 * its row. The modal goes through a portal, since it could not sit properly inside a table cell.
 */
import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { Chip } from '#components/choices/Chip.tsx';
import { getCommandTypeSummary } from '#components/deck-labels/command-type-summary.ts';
import { ListTable } from '#components/lists/ListTable.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { Skeleton } from '#components/status/Skeleton.tsx';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import {
  type RunImageGalleryItem,
  useImageStep,
  useRunImageGalleryItems,
} from '#renderer/runs/camera/run-images.ts';
import { useRobotImage } from '#renderer/runs/camera/useRobotImage.ts';
import { OddInfoScreen } from '../chrome/OddInfoScreen.tsx';
import { ProtocolPlayPauseHeader } from './ProtocolPlayPauseHeader.tsx';
import styles from './running.module.css';
import type { RunningRun } from './running-run.ts';

/**
 * Both cells of a loading row share this background size, so their shimmer has the same scale even
 * where the widths differ.
 */
const SHIMMER_SIZE = '64rem';

/** The pictures that the robot has taken so far. */
export function ImageGalleryList(run: RunningRun): ReactElement {
  const { t } = useTranslation('run_details');
  // The items may be undefined. The table then shows its headers without rows, and the message
  // about no images waits for a list that is known to be empty.
  const { items } = useRunImageGalleryItems(run.runId);
  return (
    <div className={styles.view}>
      <ProtocolPlayPauseHeader {...run} />
      {items?.length === 0 ? (
        <OddInfoScreen type="neutral" header={t('no_images_available')} width="100%" height="95%" />
      ) : (
        <div className={styles.scroller}>
          <ListTable headers={[t('timestamp'), t('step_detail')]}>
            {items?.map(item => (
              <GalleryListItem key={item.imageId} item={item} {...run} />
            ))}
          </ListTable>
        </div>
      )}
      <div className={styles.fade_out} />
    </div>
  );
}

/**
 * A component of its own because it calls hooks per picture, which a loop over a growing list
 * could not do.
 */
function GalleryListItem({
  item,
  runId,
  robotType,
  analysis,
}: RunningRun & { item: RunImageGalleryItem }): ReactElement {
  const { t } = useTranslation('run_details');
  // A null URL has two meanings: with isGone the row is settled and shows a text, without it the
  // picture is still awaited.
  const { imageUrl, isGone } = useRobotImage(item.imageId);
  const { currentCommand, previousCommandString, commandStep, totalSteps, isLoading } = useImageStep(
    item,
    runId,
    robotType,
    analysis,
  );
  // The modal also checks the URL, so it disappears if that turns null while this flag is set.
  const [isShown, setIsShown] = useState(false);

  // Waits for the picture and for its step. Testing the URL alone would leave a row whose picture
  // is gone as a skeleton for good. The two placeholder cells match the two column headers.
  if ((imageUrl === null && !isGone) || isLoading) {
    return (
      <tr className={styles.image_row}>
        {['time', 'step'].map(cell => (
          <td key={cell}>
            <Skeleton width="100%" height="2.75rem" backgroundSize={SHIMMER_SIZE} />
          </td>
        ))}
      </tr>
    );
  }
  // Each number falls back by itself: step 7 of an unknown total passes "7" and "?". The result
  // goes into the title of the modal, in lower case.
  const step = t('step_current_total', { current: commandStep ?? '?', total: totalSteps ?? '?' });
  return (
    <tr className={styles.image_row}>
      <td>
        <StyledText oddStyle="bodyTextRegular">{item.timestamp}</StyledText>
      </td>
      <td className={styles.image_details}>
        <div>
          {currentCommand?.error && <Chip type="error" text={t('error_event')} chipSize="small" />}
          {currentCommand && (
            <StyledText oddStyle="bodyTextSemiBold">
              {getCommandTypeSummary(currentCommand.commandType, t)}
            </StyledText>
          )}
          <StyledText oddStyle="bodyTextRegular" className={styles.image_step}>
            {previousCommandString}
          </StyledText>
        </div>
        {imageUrl === null ? (
          <StyledText oddStyle="bodyTextRegular">{t('image_gone')}</StyledText>
        ) : (
          <SmallButton
            buttonType="secondary"
            buttonCategory="rounded"
            buttonText={t('view_image')}
            onClick={() => setIsShown(true)}
          />
        )}
        {isShown &&
          imageUrl !== null &&
          createPortal(
            <OddModal
              modalSize="large"
              header={{
                title: t('image_at_step_at_timestamp', {
                  step: step.toLowerCase(),
                  timestamp: item.timestamp,
                }),
                hasExitIcon: true,
              }}
              onOutsideClick={() => setIsShown(false)}
            >
              <img src={imageUrl} alt="camera-capture" className={styles.image} />
            </OddModal>,
            getTopPortalEl(),
          )}
      </td>
    </tr>
  );
}
