/*
 * Checks whether an instrument needs new firmware, has it installed if so, and reports the outcome
 * through one of three callbacks. A first timer runs once the data and the user's rights are
 * loaded; it ends in "up to date", in a refusal or in an update. An accepted update is followed by
 * its id until it is done, after which the instrument gets time to come back. The polled
 * instrument list decides both the start and the end.
 */
import { type ReactElement, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Icon } from '#components/icons/Icon.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { Subsystem } from '#contract/robot-api/hardware.ts';
import { useAccessControlRobotName } from '#core/access/logins.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useInstrumentsQuery, useSubsystemUpdateQuery } from '#core/data/hardware-queries.ts';
import { useUpdateSubsystemMutation } from '#core/data/hardware-writes.ts';
import { useFailureText } from '#core/frame/failures.ts';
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
  /** The instrument can't be used yet. For another try this has to be shown anew. */
  onFailure: (reason: string) => void;
}

/** Brings an instrument's firmware up to date where that is needed, and goes on by itself. */
export function FirmwareUpdateModal({
  subsystem,
  description,
  proceedDescription,
  proceed,
  onUnauthorized,
  onFailure,
}: FirmwareUpdateModalProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'firmware_update']);
  const getFailureText = useFailureText();
  // Null until the robot has accepted the update; the id then selects which update is followed.
  const [updateId, setUpdateId] = useState<string | null>(null);
  const [isUpToDate, setIsUpToDate] = useState(false);
  const hasProceeded = useRef(false);

  const documentationState = useDocumentationState();
  const { updateSubsystem } = useUpdateSubsystemMutation(documentationState);
  const robotName = useAccessControlRobotName();
  const { isLoading, ensureCanUpdate } = useEnsureCanUpdate(robotName);
  const instrumentsQuery = useInstrumentsQuery({ refetchInterval: 5000 });
  const instrument = instrumentsQuery.data?.data.find(each => each.subsystem === subsystem);
  const update = useSubsystemUpdateQuery(updateId).data?.data;
  const isDone = update?.updateStatus === 'done';
  const updateError = update?.updateError;
  const isOk = instrument?.ok === true;

  // Several paths end here, such as the restart timer and the effect that sees the instrument come
  // back. The ref lets only the first one through.
  const proceedOnce = useEffectEvent(() => {
    if (hasProceeded.current) return;
    hasProceeded.current = true;
    proceed();
  });

  const start = useEffectEvent(() => {
    // Only an explicit false calls for an update. An instrument that is missing from the list
    // counts as up to date, like one that is ok.
    if (instrument?.ok !== false) setIsUpToDate(true);
    else if (!ensureCanUpdate()) onUnauthorized();
    else {
      updateSubsystem(subsystem, {
        onSuccess: ({ data }) => setUpdateId(data.id),
        onError: error => {
          const reason = getFailureText(error);
          // A null text stands for a refusal by the user, not for a failure with a reason to show.
          if (reason === null) onUnauthorized();
          else onFailure(reason);
        },
      });
    }
  });

  const mayStart =
    instrumentsQuery.data !== undefined && !isLoading && !documentationState.isLoading && robotName !== null;
  // The delay keeps the checking text readable. `start` is an effect event, so it works with the
  // instrument data at the time the timer ends, not when it was set.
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

  const endWait = useEffectEvent(() => {
    if (instrument?.ok === false) onFailure(t('firmware_update:still_needed'));
    else proceedOnce();
  });
  const tellFailure = useEffectEvent(onFailure);
  const { refetch } = instrumentsQuery;
  // An update that ended with an error is reported at once. Otherwise the list is fetched again
  // and the instrument gets up to ten seconds; if it still is not ok by then, `endWait` reports
  // that.
  useEffect(() => {
    if (!isDone) return;
    if (updateError) return tellFailure(updateError);
    void refetch();
    const timer = setTimeout(() => endWait(), RESTART_MS);
    return () => clearTimeout(timer);
  }, [isDone, updateError, refetch]);

  // Cuts the wait short: an instrument that is ok after three seconds goes on then, not after ten.
  useEffect(() => {
    if (isDone && !updateError && isOk) proceedOnce();
  }, [isDone, updateError, isOk]);

  if (isUpToDate) {
    const check = <Icon name="qm-check" size="5.125rem" color={COLORS.green50} aria-label="check" />;
    return <InProgressModal alternativeSpinner={check} description={proceedDescription} />;
  }
  // Also true in the short wait before the update is requested, since the need for it is already
  // known.
  const isUpdating = updateId !== null || instrument?.ok === false;
  return <InProgressModal description={isUpdating ? description : t('checking_for_updates')} />;
}
