/*
 * Presents a software update for one robot, with release notes or a note that it is up to date,
 * and starts it on request. `updateType` steers the title, the body and the label of the button
 * that declines. The start runs in two stages inside `UpdateNowButton`: a click asks for the
 * download and marks the start as pending, and an effect begins the update once
 * `useRobotUpdateWithAccessCheck` is no longer loading. The modal doesn't close itself after the
 * start; what replaces it is up to whoever renders it.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { ExternalLink } from '#components/buttons/ExternalLink.tsx';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { ReleaseNotes } from '#components/diagrams/ReleaseNotes.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Banner } from '#components/notices/Banner.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { Tooltip } from '#components/pointer/Tooltip.tsx';
import { useHoverTooltip } from '#components/pointer/useHoverTooltip.ts';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { robotUpdateDownload } from '#contract/actions/robot-update.ts';
import { robotUpdateChangelogSeen } from '#core/robot-update/actions.ts';
import { getRobotUpdateDisplayInfo, type RobotUpdateType } from '#core/robot-update/offers.ts';
import { getRobotUpdateVersion } from '#core/robot-update/selectors.ts';
import { useIsOEMMode } from '#core/robots/useIsOEMMode.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { ROBOT_RELEASE_NOTES_URL_BASE } from '#core/web-addresses.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useIsRobotBusy } from '../../run-setup/readiness/useIsRobotBusy.ts';
import { useRobotUpdateWithAccessCheck } from './useRobotUpdateWithAccessCheck.ts';

export interface UpdateRobotModalProps {
  robotName: string;
  releaseNotes: string;
  /**
   * Null leaves the modal without a title, but the release notes and the update button are still
   * shown.
   */
  updateType: RobotUpdateType | null;
  closeModal: () => void;
}

/** Offers the page's robot the software that belongs to this version of the application. */
export function UpdateRobotModal({
  robotName,
  releaseNotes,
  updateType,
  closeModal,
}: UpdateRobotModalProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const dispatch = useAppDispatch();
  const isOEMMode = useIsOEMMode();
  // The version only completes the address of the release notes. Without one the link ends at the
  // base address.
  const version = useAppSelector(state => getRobotUpdateVersion(state, robotName));
  const isReinstall = updateType === 'reinstall';

  // Opening the modal is what counts as having seen the changelog. This is recorded again if the
  // modal is given another robot.
  useEffect(() => {
    dispatch(robotUpdateChangelogSeen(robotName));
  }, [dispatch, robotName]);

  function getTitle(): string | undefined {
    // Every type other than 'reinstall' gets the title of an available update, so a new type would
    // fall under it too.
    if (updateType === null) return undefined;
    return isReinstall ? t('robot_up_to_date') : t('robot_operating_update_available');
  }

  return (
    <Modal
      title={getTitle()}
      maxHeight="80%"
      onClose={closeModal}
      closeOnOutsideClick
      footer={
        <LayoutBox alignItems="center" justifyContent="space-between" gap="1rem" padding="1rem 1.5rem">
          <ExternalLink href={`${ROBOT_RELEASE_NOTES_URL_BASE}${version ?? ''}`}>
            {t('release_notes')}
          </ExternalLink>
          <LayoutBox gap="0.5rem">
            <SecondaryButton onClick={closeModal}>
              {updateType === 'upgrade' ? t('remind_me_later') : t('not_now')}
            </SecondaryButton>
            <UpdateNowButton robotName={robotName} />
          </LayoutBox>
        </LayoutBox>
      }
    >
      <LayoutBox flexDirection="column" gap="1rem">
        <Banner type="informing">{t('update_requires_restarting_robot')}</Banner>
        {isReinstall ? (
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t('robot_up_to_date_description')}
          </StyledText>
        ) : (
          <ReleaseNotes source={releaseNotes} isOEMMode={isOEMMode} />
        )}
      </LayoutBox>
    </Modal>
  );
}

function UpdateNowButton({ robotName }: { robotName: string }): ReactElement {
  const { t } = useTranslation('device_settings');
  const dispatch = useAppDispatch();
  // The hover handlers sit on the span around the button, because a disabled button doesn't
  // reliably send pointer events and the tooltip is needed just then.
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top', strategy: 'fixed' });
  const { updateFromFileDisabledReason } = useAppSelector(state =>
    getRobotUpdateDisplayInfo(state, robotName),
  );
  const isBusy = useIsRobotBusy();
  const { isLoading, startUpdate } = useRobotUpdateWithAccessCheck(robotName);
  const [isPending, setIsPending] = useState(false);
  // Either cause disables the button. If both apply, the tooltip gives the reason from the store;
  // the text about a busy robot appears only when that reason is null.
  const isDisabled = updateFromFileDisabledReason !== null || isBusy;

  // There is no dependency list on purpose to match: the effect runs after every render and so
  // calls the `startUpdate` of the latest one. Say the click comes while `isLoading` is true: the
  // effect returns, the spinner turns, and the render that brings `isLoading` to false starts the
  // update. If nothing is loading, it starts right after the click's own render.
  useEffect(() => {
    if (!isPending || isLoading) return;
    // Cleared before the start, so that the next render finds nothing pending and the update isn't
    // started a second time.
    setIsPending(false);
    startUpdate();
  });

  function update(): void {
    // The button stays enabled while a start is pending, so further clicks are stopped here.
    // Otherwise each would ask for the download again.
    if (isPending) return;
    dispatch(robotUpdateDownload());
    setIsPending(true);
  }

  return (
    <>
      <span {...targetProps}>
        <PrimaryButton onClick={update} disabled={isDisabled}>
          {isPending && <Icon name="qm-spinner" size="1rem" spin />}
          {t('update_robot_now')}
        </PrimaryButton>
      </span>
      {isDisabled && (
        <Tooltip tooltipProps={tooltipProps}>
          {t(updateFromFileDisabledReason ?? 'robot_busy_protocol')}
        </Tooltip>
      )}
    </>
  );
}
