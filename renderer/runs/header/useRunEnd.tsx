/*
 * Closes the current run when it has ended, after settling the matter of tips where that is
 * needed. Robots other than a Zevo close at once. On a Zevo the recovery check comes first: if it
 * says that tips were asked about, the run closes; if not, tips are looked for, and the dialog
 * holds the closing back until none are attached. The log prompt can come only when the run is no
 * longer current. The effects fire on changes of plain flags, while effect events give them the
 * latest callbacks.
 */
import { type ReactElement, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { Icon } from '#components/icons/Icon.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { TextOnlyButton } from '#components/touchscreen/TextOnlyButton.tsx';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { DocumentationRequiredModalContext } from '#core/access/documentation-dialogs.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getModalPortalEl } from '#core/frame/portals.tsx';
import { useIsZevo } from '#core/robots/hooks.ts';
import type { CloseRunCallbacks } from '#core/runs/useCloseCurrentRun.ts';
import { useHomePipettes } from '#core/runs/useMaintenanceCommandExecutor.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useAuditLogDownloadRequired } from '#renderer/access/audit-log/useAuditLogDownloadRequired.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DropTipWizardFlows } from '#renderer/wizards/drop-tip/DropTipWizardFlows.tsx';
import { WizardButton } from '#renderer/wizards/frame/WizardButton.tsx';
import { type PipetteWithTip, useTipAttachmentStatus } from '../useTipAttachmentStatus.ts';
import styles from './RunHeader.module.css';
import { useHasEndedInRecovery } from './useHasEndedInRecovery.ts';

/**
 * Frees the robot once a run has ended. Where tips are left on pipettes the user is asked first, one pipette after
 * another: this gives the dialog. A log that must be saved is asked for afterwards.
 */
export function useRunEnd(
  run: RobotRun,
  robotName: string,
  closeCurrentRun: (callbacks?: CloseRunCallbacks) => void,
  isClosingCurrentRun: boolean,
): ReactElement | null {
  const isZevo = useIsZevo(robotName);
  // A run that is no longer current is neither closed nor searched for tips, even though its
  // status is terminal.
  const hasEnded = run.current && isRunTerminal(run.status);
  const tips = useTipAttachmentStatus({ runId: run.id, runRecord: run });
  const haveTipsBeenAskedFor = useHasEndedInRecovery(hasEnded && isZevo);

  const isIdle = run.status === 'idle';
  const reset = useEffectEvent(tips.resetTipStatus);
  useEffect(() => {
    if (isIdle) reset();
  }, [isIdle]);

  // Null means that the answer is still on its way, so only a definite false starts the search.
  // Taking null for false could ask users who have already dealt with the tips during recovery.
  const mustLookForTips = hasEnded && isZevo && haveTipsBeenAskedFor === false;
  const lookForTips = useEffectEvent(tips.determineTipStatus);
  useEffect(() => {
    if (mustLookForTips) void lookForTips();
  }, [mustLookForTips]);

  // A count of null means that the search has no result yet. Without this check, the lack of
  // attached tips would close the run before the user could be asked.
  const areTipsOff = tips.initialPipettesWithTipsCount !== null && !tips.areTipsAttached;
  const mayClose = hasEnded && (!isZevo || haveTipsBeenAskedFor === true || areTipsOff);
  const close = useEffectEvent(() => closeCurrentRun());
  useEffect(() => {
    if (mayClose) close();
  }, [mayClose]);
  useLogPrompt(run, isClosingCurrentRun);

  // The dialog below has the mount as its key, so the next pipette gets a fresh dialog instead of
  // one with the wizard still open.
  if (!hasEnded || tips.aPipetteWithTip === null) return null;
  return createPortal(
    <ProtocolDropTipModal
      key={tips.aPipetteWithTip.mount}
      pipette={tips.aPipetteWithTip}
      onHomed={tips.resolveAllTips}
      onRemoved={() => void tips.setTipStatusResolved()}
    />,
    getModalPortalEl(),
  );
}

/**
 * Offers removal or skipping for one pipette. Successful homing calls onHomed, the wizard's
 * completion calls onRemoved; the parent then decides whether another pipette follows.
 */
function ProtocolDropTipModal({
  pipette: { specs, mount },
  onHomed,
  onRemoved,
}: {
  pipette: PipetteWithTip;
  onHomed: () => void;
  onRemoved: () => void;
}): ReactElement {
  const { t } = useTranslation(['drop_tip_wizard', 'device_details']);
  const { homePipettes, isHoming } = useHomePipettes({
    pipetteInfo: { pipetteId: specs.name, mount },
    onSuccess: onHomed,
    onError: useFailureToast(),
  });
  const [isWizardShown, setIsWizardShown] = useState(false);
  // The wizard takes the dialog's place. Closing it brings the dialog back, so leaving early
  // doesn't pass over the question.
  if (isWizardShown) {
    return (
      <DropTipWizardFlows
        robotType={QM3_ROBOT_TYPE}
        mount={mount}
        pipetteSpecs={specs}
        closeFlow={() => setIsWizardShown(false)}
        onComplete={onRemoved}
      />
    );
  }
  return (
    <Modal
      title={t('remove_any_attached_tips')}
      titleElement1={<Icon name="information" size="1.25rem" />}
      footer={
        <div className={styles.footer}>
          <TextOnlyButton
            buttonText={t('skip_and_home_pipette')}
            disabled={isHoming}
            onClick={() => void homePipettes()}
          />
          <WizardButton
            text={t('begin_removal')}
            isBusy={isHoming}
            onClick={() => {
              if (!isHoming) setIsWizardShown(true);
            }}
          />
        </div>
      }
    >
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {t.rich(
          'liquid_damages_this_pipette',
          { mount: <strong /> },
          { mount: t(`device_details:${mount}`) },
        )}
      </StyledText>
    </Modal>
  );
}

/** Comes back until the log has been saved. */
function useLogPrompt(run: RobotRun, isClosingCurrentRun: boolean): void {
  const { showDownloadLogsModal } = useContext(DocumentationRequiredModalContext);
  const { isRequired, isLoading } = useAuditLogDownloadRequired(run.id);
  // A ref, since it must change at once and without a render: a second call while the log dialog
  // is open does nothing.
  const isOpen = useRef(false);
  const logPeriodId = run.logPeriodId ?? null;
  // The prompt waits until the run has been closed and the requirement has finished loading.
  const isDue = !isClosingCurrentRun && !run.current && isRequired && !isLoading;
  const prompt = useEffectEvent((periodId: string) => {
    if (isOpen.current) return;
    isOpen.current = true;
    // A rejection is swallowed, and either way the flag is cleared so that a later prompt can
    // open.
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
