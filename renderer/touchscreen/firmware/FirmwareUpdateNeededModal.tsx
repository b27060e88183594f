/*
 * Walks one subsystem through its firmware update: a prompt, a progress modal, then the result.
 * Which of them shows follows from updateId and the status of that update: no id means the prompt,
 * an id without 'done' means progress, 'done' means the result. The parent learns through
 * setInitiatedSubsystemUpdate that an own update is under way, and through onClose that this
 * subsystem's turn is over. Every way out of an update that was started has to reset the former to
 * null, or the parent would go on taking the update as running.
 */
import { type ReactElement, useEffect, useEffectEvent, useState } from 'react';
import { createPortal } from 'react-dom';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS, Z_INDEX_LAYERS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { Subsystem } from '#contract/robot-api/hardware.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useInstrumentsQuery, useSubsystemUpdateQuery } from '#core/data/hardware-queries.ts';
import { useUpdateSubsystemMutation } from '#core/data/hardware-writes.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useEnsureCanUpdate } from '#renderer/access/useEnsureCanUpdate.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { FirmwareUpdateResultModal } from './FirmwareUpdateResultModal.tsx';
import styles from './firmware.module.css';
import { UpdateInProgressModal } from './UpdateInProgressModal.tsx';

const RESULT_MS = 5000;

export interface FirmwareUpdateNeededModalProps {
  subsystem: Subsystem;
  /** No other instrument follows. */
  shouldExit: boolean;
  /** Gets the subsystem while it updates. */
  setInitiatedSubsystemUpdate: (subsystem: Subsystem | null) => void;
  onClose: (hasFailed: boolean) => void;
}

/** Leads an instrument through its update. There is no way around it. */
export function FirmwareUpdateNeededModal({
  subsystem,
  shouldExit,
  setInitiatedSubsystemUpdate,
  onClose,
}: FirmwareUpdateNeededModalProps): ReactElement {
  const { t } = useTranslation('firmware_update');
  const [updateId, setUpdateId] = useState<string | null>(null);
  const showFailure = useFailureToast();
  const { data: instruments, refetch } = useInstrumentsQuery();
  const { isLoading, ensureCanUpdate } = useEnsureCanUpdate(useLocalRobotName());
  const documentationState = useDocumentationState();
  const { updateSubsystem, isLoading: isStarting } = useUpdateSubsystemMutation(documentationState, {
    onSuccess: ({ data }) => setUpdateId(data.id),
    // start has announced the update before the request was sent, so a refused request has to take
    // that back. updateId stays null, and the prompt remains for another attempt.
    onError(error) {
      setInitiatedSubsystemUpdate(null);
      showFailure(error);
    },
  });
  const update = useSubsystemUpdateQuery(updateId).data?.data;
  const isDone = update?.updateStatus === 'done';

  // An effect event sees the latest callback without being a dependency, so a new function from
  // the parent doesn't restart the timer below.
  const endUpdate = useEffectEvent(() => setInitiatedSubsystemUpdate(null));
  useEffect(() => {
    if (!isDone) return;
    // Whoever doesn't close the result has had the time to read it: with nothing left to update it goes by itself.
    void refetch();
    // The timer doesn't close the modal itself. It tells the parent that the update is over, and
    // the queue then drops the modal if no instrument is outdated any more. After a failed update
    // the instrument may still be outdated, and then the result stays.
    const timer = setTimeout(() => endUpdate(), RESULT_MS);
    return () => clearTimeout(timer);
  }, [isDone, refetch]);

  function start(): void {
    if (!ensureCanUpdate()) return;
    // Announced before the request, so that the parent neither takes this update for somebody
    // else's nor drops the modal once the instrument is no longer reported as outdated.
    setInitiatedSubsystemUpdate(subsystem);
    updateSubsystem(subsystem);
  }

  if (isDone) {
    return (
      <FirmwareUpdateResultModal
        updateError={update.updateError}
        tryAgain={() => {
          // Forgets the finished update first. This leaves the result view and stops its timer,
          // and if ensureCanUpdate refuses, the user is back at the prompt.
          setUpdateId(null);
          start();
        }}
        shouldExit={shouldExit}
        subsystem={subsystem}
        instrument={instruments?.data.find(each => each.subsystem === subsystem)}
        onClose={() => {
          setInitiatedSubsystemUpdate(null);
          // A failure goes to the queue, which then leaves this subsystem alone instead of asking
          // again at once.
          onClose(Boolean(update.updateError));
        }}
      />
    );
  }
  if (updateId !== null) return <UpdateInProgressModal subsystem={subsystem} />;
  return createPortal(
    <OddModal
      header={{ title: t('update_needed'), iconName: 'qm-alert', iconColor: COLORS.yellow50 }}
      modalZIndex={Z_INDEX_LAYERS.BLOCKING_MODALS}
      className={styles.content}
    >
      <StyledText oddStyle="bodyTextRegular">
        {t.rich(
          'firmware_out_of_date',
          { bold: <strong /> },
          // Its name says where it is.
          { mount: '', instrument: t(subsystem) },
        )}
      </StyledText>
      <SmallButton
        buttonText={t('update_firmware')}
        iconName={isStarting ? 'qm-spinner' : undefined}
        iconPlacement={isStarting ? 'startIcon' : undefined}
        disabled={isLoading || isStarting || documentationState.isLoading}
        onClick={start}
      />
    </OddModal>,
    getTopPortalEl(),
  );
}
