/*
 * Asks for a last confirmation and then sends the reset request it was given, unchanged, to the
 * robot. The reachability of the robot and the state of the request together choose what is shown:
 * a notice of the lost connection, the question itself, or the question locked with a spinner.
 * Confirming hands `resetOptions` to `postResetConfig`; success closes the modal and goes to the
 * device list, while a failure leaves it open. The wording comes from the request and not from the
 * boxes that were ticked.
 */
import type { ReactElement } from 'react';
import { useNavigate } from 'react-router';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import type { ResetRequest } from '#core/data/system-writes.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { UNREACHABLE } from '#core/robots/viewable-robot.ts';
import { LinkButton } from '#core/settings/Setting.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useResetRobotConfigAndRestart } from '../../devices/robot-power.ts';
import { isFullReset } from './reset-choices.ts';

export interface DeviceResetModalProps {
  robotName: string;
  resetOptions: ResetRequest;
  closeModal: () => void;
}

/** The last question before the page's robot forgets what was ticked. */
export function DeviceResetModal({
  robotName,
  resetOptions,
  closeModal,
}: DeviceResetModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'shared', 'branded']);
  const navigate = useNavigate();
  const showFailure = useFailureToast();
  const isOnShow = useIsOnShow();
  // A robot that isn't found gives undefined here, which differs from `UNREACHABLE`, so it counts
  // as reachable. Only a robot that is known and marked unreachable brings up the notice below.
  const isReachable = useDiscoveredRobot(robotName)?.status !== UNREACHABLE;
  const documentationState = useDocumentationState();
  const { postResetConfig, reset, isLoading } = useResetRobotConfigAndRestart(documentationState, robotName, {
    onSuccess() {
      // The answer can arrive late. When `isOnShow()` is false, neither the closing nor the
      // navigation runs, so a late success doesn't move the user off another page.
      if (!isOnShow()) return;
      closeModal();
      navigate('/devices');
    },
    onError(error) {
      // A documented mutation error ends here without a toast: `reset` clears the mutation, and
      // the question can be answered again. Every other error goes to the toast.
      if (isDocumentedMutationError(error)) reset();
      else showFailure(error);
    },
  });

  // The request includes a restart, during which the robot may well become unreachable. Without
  // the `isLoading` test the modal would then swap to the notice of a lost connection in the
  // middle of a reset that goes as planned.
  if (!isReachable && !isLoading) {
    return (
      <Modal type="warning" title={t('connection_to_robot_lost')} onClose={closeModal}>
        <LayoutBox flexDirection="column" gap="1.5rem">
          <StyledText as="p" desktopStyle="bodyDefaultRegular">
            {t('branded:connection_lost_description')}
          </StyledText>
          <PrimaryButton alignSelf="flex-end" onClick={closeModal}>
            {formatText(t('shared:close'), 'capitalize')}
          </PrimaryButton>
        </LayoutBox>
      </Modal>
    );
  }
  // One false entry in the request is enough for the partial wording. With `runsHistory: false`
  // and all else true, the heading is the one for chosen data, not the one for factory settings.
  const isPartial = !isFullReset(resetOptions);
  return (
    <Modal
      type="warning"
      title={isPartial ? t('confirm_device_reset_heading') : t('reset_to_factory_settings')}
      onClose={isLoading ? undefined : closeModal}
    >
      <LayoutBox flexDirection="column" gap="1.5rem">
        <StyledText as="p" desktopStyle="bodyDefaultRegular">
          {isPartial ? t('confirm_device_reset_description') : t('factory_reset_modal_description')}
        </StyledText>
        <LayoutBox justifyContent="flex-end" alignItems="center" gap="1rem">
          {/* What is under way can't be called back. It soon ends, also without an answer. */}
          {!isLoading && <LinkButton onClick={closeModal}>{t('shared:cancel')}</LinkButton>}
          <PrimaryButton
            variant="warning"
            display="flex"
            alignItems="center"
            gap="0.5rem"
            disabled={isLoading || documentationState.isLoading}
            onClick={() => postResetConfig(resetOptions)}
          >
            {t('shared:confirm')}
            {isLoading && <Icon name="qm-spinner" spin size="1rem" />}
          </PrimaryButton>
        </LayoutBox>
      </LayoutBox>
    </Modal>
  );
}
