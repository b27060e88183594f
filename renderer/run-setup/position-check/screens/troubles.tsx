/*
 * Shows the screens that interrupt the check: an open door, a fatal error, a probe that wasn't
 * detected, and the robot moving. They differ mainly in which way out they offer, since a retry, a
 * plain exit and an exit by way of the detach step leave the probe and the gantry in different
 * states. All of them get their actions from the wizard context, and the three troubles share
 * `Warning` for their looks.
 */
import { type ReactElement, type ReactNode, useEffect, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useAppDispatch } from '#core/store/hooks.ts';
import { proceedHandleLwSubstep } from '#core/store/position-check/reducer.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InProgressModal, type InProgressModalProps } from '#renderer/wizards/frame/InProgressModal.tsx';
import { LPCContentContainer } from './LPCContentContainer.tsx';
import styles from './screens.module.css';
import { useLPCWizard } from './wizard-context.ts';

/**
 * The children land inside a paragraph, so pass text or inline elements, not blocks.
 */
export function Warning({ header, children }: { header: string; children: ReactNode }): ReactElement {
  return (
    <div className={styles.centered}>
      <Icon name="qm-alert" className={styles.warning_icon} aria-label="qm-alert" />
      <StyledText as="h2" desktopStyle="headingSmallBold" oddStyle="level3HeaderBold">
        {header}
      </StyledText>
      <StyledText as="p" desktopStyle="bodyDefaultRegular" oddStyle="level4HeaderRegular">
        {children}
      </StyledText>
    </div>
  );
}

export function LPCDoorOpen(): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId, commandUtils } = useLPCWizard();
  // The press that brought this screen must not also press its button.
  const [isReady, setIsReady] = useState(false);
  // An effect runs after the first render is committed, so the button starts out disabled and is
  // enabled by the render that follows.
  useEffect(() => setIsReady(true), []);

  // Clears the door error first, then repeats the cleanup that the open door held up. The substep
  // advances only when that cleanup reports success; otherwise the check stays where it is.
  const retry = () =>
    commandUtils.whileMoving(async () => {
      commandUtils.dismissDoorOpenError();
      const hasCleanedUp = await commandUtils.retryPendingPostConfirmCleanup();
      if (hasCleanedUp) dispatch(proceedHandleLwSubstep(runId, false));
    });
  return (
    <LPCContentContainer
      button={{ text: t('try_again'), disabled: !isReady, onClick: () => void retry() }}
      touchSecondaryButton={{
        text: t('exit'),
        onClick: commandUtils.headerCommands.handleCloseWithoutHome,
      }}
    >
      <Warning header={t('door_is_open')}>{t('close_door_and_try_again')}</Warning>
    </LPCContentContainer>
  );
}

/**
 * Offers no retry and no detach step, which is why the text asks for the probe to be removed
 * before exiting.
 */
export function LPCFatalError(): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { commandUtils } = useLPCWizard();
  return (
    <LPCContentContainer
      button={{ text: t('exit'), onClick: commandUtils.headerCommands.handleCloseWithoutHome }}
    >
      <Warning header={t('something_went_wrong')}>{t('remove_probe_before_exiting_error')}</Warning>
    </LPCContentContainer>
  );
}

/**
 * Exit leads to the detach step instead of closing at once: a probe that wasn't detected may still
 * be on the pipette.
 */
export function LPCProbeNotAttached(): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { headerCommands } = useLPCWizard().commandUtils;
  return (
    <LPCContentContainer
      button={{ text: t('try_again'), onClick: headerCommands.handleUnableToDetectProbe }}
      touchSecondaryButton={{ text: t('exit'), onClick: () => void headerCommands.handleNavToDetachProbe() }}
    >
      <Warning header={t('calibration_probe_not_detected')}>{t('ensure_probe_attached')}</Warning>
    </LPCContentContainer>
  );
}

/**
 * Gives the container no buttons, so nothing can be started from here during a move.
 */
export function LPCRobotInMotion({
  header,
  body,
}: {
  header: string;
  body?: InProgressModalProps['body'];
}): ReactElement {
  return (
    <LPCContentContainer>
      <div className={styles.moving}>
        <InProgressModal description={header} body={body} />
      </div>
    </LPCContentContainer>
  );
}
