/*
 * Chooses which page of an update to show: a failure, the running session, the search, or the news
 * that there is nothing to install. A failure comes first, then a session or an offer, and only
 * without these does isChecking matter. RobotUpdateSessionView does the updating and reports back
 * through afterError and afterCancel.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { MediumButton } from '#components/touchscreen/MediumButton.tsx';
import { robotUpdateClearSession } from '#core/robot-update/actions.ts';
import { getRobotUpdateSession } from '#core/robot-update/selectors.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useLocalRobotUpdate } from '../shared/useLocalRobotUpdate.ts';
import { RobotUpdateSessionView, type RobotUpdateSessionViewProps } from './RobotUpdateSessionView.tsx';
import { CheckUpdates, ErrorUpdateSoftware, NoUpdateFound } from './update-panels.tsx';

export interface SoftwareUpdateProps
  extends Pick<RobotUpdateSessionViewProps, 'beforeCommittingSuccessfulUpdate'> {
  /** An update may still turn up. */
  isChecking?: boolean;
  /** For whoever has had enough after a failure. */
  leaveText: string;
  onLeave: () => void;
}

/** Brings the robot its new software, if there is any. */
export function SoftwareUpdate({
  isChecking = false,
  leaveText,
  onLeave,
  beforeCommittingSuccessfulUpdate,
}: SoftwareUpdateProps): ReactElement {
  const { t } = useTranslation('shared');
  const dispatch = useAppDispatch();
  const robotName = useLocalRobotName();
  const { isUpdateAvailable } = useLocalRobotUpdate();
  // Keeps the session view on screen once the update has begun, even when the offer vanishes
  // because the robot can't be reached.
  const hasSession = useAppSelector(state => getRobotUpdateSession(state) !== null);
  const [errorMessage, setErrorMessage] = useState<string | null>(null);
  const hasFailed = errorMessage !== null;
  // What has failed doesn't go on by itself.
  useEffect(() => {
    // Runs after the error page has replaced the session view, so that view doesn't mistake the
    // cleared session for a cancel.
    if (hasFailed) dispatch(robotUpdateClearSession());
  }, [hasFailed, dispatch]);

  // Clears the session before going, or the next visit would find it and open the session view
  // again.
  function leave(): void {
    dispatch(robotUpdateClearSession());
    onLeave();
  }

  // Trying again only empties the message. If the update is still on offer, a new session view
  // mounts and starts from the beginning.
  if (errorMessage !== null) {
    return (
      <ErrorUpdateSoftware errorMessage={errorMessage}>
        <MediumButton buttonType="secondary" buttonText={leaveText} onClick={leave} />
        <MediumButton
          buttonText={formatText(t('try_again'), 'capitalize')}
          onClick={() => setErrorMessage(null)}
        />
      </ErrorUpdateSoftware>
    );
  }
  // While it is being updated, the robot restarts and can't be reached.
  if (robotName !== null && (hasSession || isUpdateAvailable)) {
    return (
      <RobotUpdateSessionView
        robotName={robotName}
        afterError={setErrorMessage}
        afterCancel={leave}
        beforeCommittingSuccessfulUpdate={beforeCommittingSuccessfulUpdate}
      />
    );
  }
  return isChecking ? <CheckUpdates /> : <NoUpdateFound onContinue={onLeave} />;
}
