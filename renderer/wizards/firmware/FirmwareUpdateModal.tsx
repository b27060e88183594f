import { type ReactElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { Subsystem } from '#contract/robot-api/hardware.ts';
import { useAccessControlRobotName } from '#core/access/logins.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useInstrumentsQuery, useSubsystemUpdateQuery } from '#core/data/hardware-queries.ts';
import { useUpdateSubsystemMutation } from '#core/data/hardware-writes.ts';
import { useEnsureCanUpdate } from '#renderer/access/useEnsureCanUpdate.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InProgressModal } from '../frame/InProgressModal.tsx';

const READING_MS = 2000;
/** How long an instrument may take to come back with its new firmware. */
const RESTART_MS = 10_000;

export interface FirmwareUpdateModalProps {
  subsystem: Subsystem;
  /** While it updates. */
  description: string;
  /** When there is nothing to update. */
  proceedDescription: string;
  /** Called once. */
  proceed: () => void;
  /** The user may not update, or wouldn't log in or write a note for it. */
  onUnauthorized: () => void;
  onError: (error: unknown) => void;
}

/** Brings an instrument's firmware up to date where that is needed, and goes on by itself. */
export function FirmwareUpdateModal({
  subsystem,
  description,
  proceedDescription,
  proceed,
  onUnauthorized,
  onError,
}: FirmwareUpdateModalProps): ReactElement {
  const { t } = useTranslation('device_settings');
  const [updateId, setUpdateId] = useState<string | null>(null);
  const [isUpToDate, setIsUpToDate] = useState(false);
  const hasProceeded = useRef(false);

  const documentationState = useDocumentationState();
  const { updateSubsystem } = useUpdateSubsystemMutation(documentationState);
  const robotName = useAccessControlRobotName();
  const { isLoading, ensureCanUpdate } = useEnsureCanUpdate(robotName);
  const instrumentsQuery = useInstrumentsQuery({ refetchInterval: 5000 });
  const instrument = instrumentsQuery.data?.data.find(each => each.subsystem === subsystem);
  const isDone = useSubsystemUpdateQuery(updateId).data?.data.updateStatus === 'done';
  const isOk = instrument?.ok === true;

  const proceedOnce = useEffectEvent(() => {
    if (hasProceeded.current) return;
    hasProceeded.current = true;
    proceed();
  });

  const start = useEffectEvent(() => {
    if (instrument?.ok !== false) setIsUpToDate(true);
    else if (!ensureCanUpdate()) onUnauthorized();
    else {
      updateSubsystem(subsystem, {
        onSuccess: ({ data }) => setUpdateId(data.id),
        onError: error => (isDocumentedMutationError(error) ? onUnauthorized() : onError(error)),
      });
    }
  });

  const mayStart =
    instrumentsQuery.data !== undefined && !isLoading && !documentationState.isLoading && robotName !== null;
  useEffect(() => {
    if (!mayStart) return;
    const timer = setTimeout(() => start(), READING_MS);
    return () => clearTimeout(timer);
  }, [mayStart]);

  useEffect(() => {
    if (!isUpToDate) return;
    const timer = setTimeout(() => proceedOnce(), READING_MS);
    return () => clearTimeout(timer);
  }, [isUpToDate]);

  const { refetch } = instrumentsQuery;
  useEffect(() => {
    if (!isDone) return;
    void refetch();
    const timer = setTimeout(() => proceedOnce(), RESTART_MS);
    return () => clearTimeout(timer);
  }, [isDone, refetch]);

  useEffect(() => {
    if (isDone && isOk) proceedOnce();
  }, [isDone, isOk]);

  if (isUpToDate) {
    const check = <Icon name="qm-check" size="5.125rem" color={COLORS.green50} aria-label="check" />;
    return <InProgressModal alternativeSpinner={check} description={proceedDescription} />;
  }
  const isUpdating = updateId !== null || instrument?.ok === false;
  return <InProgressModal description={isUpdating ? description : t('checking_for_updates')} />;
}
