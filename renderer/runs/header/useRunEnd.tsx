import { type ReactElement, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { DocumentationRequiredModalContext } from '#core/access/documentation-dialogs.ts';
import { useRunCurrentStateQuery } from '#core/data/run-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useIsZevo } from '#core/robots/hooks.ts';
import type { CloseRunCallbacks } from '#core/runs/useCloseCurrentRun.ts';
import { useHomePipettes } from '#core/runs/useMaintenanceCommandExecutor.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { getPipetteNameSpecs } from '#definitions/pipettes/names.ts';
import type { LoadedPipette } from '#definitions/protocol/types.ts';
import { useAuditLogDownloadRequired } from '#renderer/access/audit-log/useAuditLogDownloadRequired.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DropTipWizardFlows } from '#renderer/wizards/drop-tip/DropTipWizardFlows.tsx';
import styles from './RunHeader.module.css';

/**
 * Frees the robot once a run has ended. Where tips are left on a pipette the user is asked first: this gives the
 * dialog. A log that must be saved is asked for afterwards.
 */
export function useRunEnd(
  run: RobotRun,
  robotName: string,
  closeCurrentRun: (callbacks?: CloseRunCallbacks) => void,
  isClosingCurrentRun: boolean,
): ReactElement | null {
  const isZevo = useIsZevo(robotName);
  const hasEnded = run.current && isRunTerminal(run.status);
  const [areTipsHandled, setAreTipsHandled] = useState(false);
  const { data, isError } = useRunCurrentStateQuery(run.id, { enabled: hasEnded && isZevo });
  const tipStates = data?.data.tipStates ?? {};
  const withTip = run.pipettes.find(({ id }) => tipStates[id]?.hasTip) ?? null;
  const mayClose =
    hasEnded && (!isZevo || isError || areTipsHandled || (data !== undefined && withTip === null));

  const close = useEffectEvent(() => closeCurrentRun());
  useEffect(() => {
    if (mayClose) close();
  }, [mayClose]);
  useLogPrompt(run, isClosingCurrentRun);

  if (!hasEnded || withTip === null || areTipsHandled) return null;
  return createPortal(
    <TipsAttachedModal pipette={withTip} onHandled={() => setAreTipsHandled(true)} />,
    getModalPortalEl(),
  );
}

function TipsAttachedModal({
  pipette,
  onHandled,
}: {
  pipette: LoadedPipette;
  onHandled: () => void;
}): ReactElement {
  const { t } = useTranslation(['drop_tip_wizard', 'device_details']);
  const { homePipettes, isHoming } = useHomePipettes({
    pipetteInfo: { pipetteId: pipette.pipetteName, mount: pipette.mount },
    onSuccess: onHandled,
    onError: useFailureToast(),
  });
  const [isWizardShown, setIsWizardShown] = useState(false);
  const pipetteSpecs = getPipetteNameSpecs(pipette.pipetteName);
  if (isWizardShown && pipetteSpecs) {
    return (
      <DropTipWizardFlows
        robotType={QM3_ROBOT_TYPE}
        mount={pipette.mount}
        pipetteSpecs={pipetteSpecs}
        closeFlow={() => setIsWizardShown(false)}
        onComplete={onHandled}
      />
    );
  }
  return (
    <Modal
      type="warning"
      title={t('remove_any_attached_tips')}
      footer={
        <div className={styles.footer}>
          <SecondaryButton disabled={isHoming} onClick={() => void homePipettes()}>
            <span className={styles.button_content}>
              {isHoming && <Icon name="qm-spinner" size="1rem" spin />}
              {t('skip_and_home_pipette')}
            </span>
          </SecondaryButton>
          <PrimaryButton disabled={isHoming || !pipetteSpecs} onClick={() => setIsWizardShown(true)}>
            {t('begin_removal')}
          </PrimaryButton>
        </div>
      }
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t.rich(
          'liquid_damages_this_pipette',
          { mount: <strong /> },
          { mount: t(`device_details:${pipette.mount}`) },
        )}
      </StyledText>
    </Modal>
  );
}

/** Comes back until the log has been saved. */
function useLogPrompt(run: RobotRun, isClosingCurrentRun: boolean): void {
  const { showDownloadLogsModal } = useContext(DocumentationRequiredModalContext);
  const { isRequired, isLoading } = useAuditLogDownloadRequired(run.id);
  const isOpen = useRef(false);
  const logPeriodId = run.logPeriodId ?? null;
  const isDue = !isClosingCurrentRun && !run.current && isRequired && !isLoading;
  const prompt = useEffectEvent((periodId: string) => {
    if (isOpen.current) return;
    isOpen.current = true;
    showDownloadLogsModal(periodId)
      .catch(() => {})
      .finally(() => {
        isOpen.current = false;
      });
  });
  useEffect(() => {
    if (isDue && logPeriodId !== null) prompt(logPeriodId);
  }, [isDue, logPeriodId]);
}
