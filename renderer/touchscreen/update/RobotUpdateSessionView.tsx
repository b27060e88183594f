import { type ReactElement, useEffect, useEffectEvent, useRef } from 'react';
import { robotUpdateDownload } from '#contract/actions/robot-update.ts';
import type { RobotUpdateSession } from '#core/robot-update/robot-update-slice.ts';
import {
  getRobotUpdateError,
  getRobotUpdateFileVersion,
  getRobotUpdateSession,
} from '#core/robot-update/selectors.ts';
import { useIsRobotLost } from '#core/robots/hooks.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useRobotUpdateWithAccessCheck } from '#renderer/robot-settings/update/useRobotUpdateWithAccessCheck.ts';
import { useAwaitedSoftware } from './interrupted-update.ts';
import { CompleteUpdateSoftware, UpdateSoftware, type UpdateSoftwareProps } from './update-panels.tsx';

export interface RobotUpdateSessionViewProps {
  robotName: string;
  afterError: (message: string) => void;
  afterCancel: () => void;
  /** Called once the robot begins to install. */
  beforeCommittingSuccessfulUpdate?: () => void;
}

/** Updates the screen's own robot, and shows how far it is. An update that is under way already goes on. */
export function RobotUpdateSessionView({
  robotName,
  afterError,
  afterCancel,
  beforeCommittingSuccessfulUpdate,
}: RobotUpdateSessionViewProps): ReactElement {
  const { t } = useTranslation(['device_settings', 'run_details']);
  const dispatch = useAppDispatch();
  const session = useAppSelector(getRobotUpdateSession);
  const error = useAppSelector(state => getRobotUpdateError(state, robotName));
  const { isLoading, startUpdate } = useRobotUpdateWithAccessCheck(robotName);
  useAwaitedSoftware(useAppSelector(state => getRobotUpdateFileVersion(state, robotName)));

  const hasStarted = useRef(false);
  const start = useEffectEvent(() => {
    hasStarted.current = true;
    if (!startUpdate()) afterCancel();
    else if (!session?.robotName) dispatch(robotUpdateDownload());
  });
  useEffect(() => {
    if (!isLoading && !hasStarted.current) start();
  }, [isLoading]);

  const hasSession = session !== null;
  const hadSession = useRef(false);
  const cancel = useEffectEvent(afterCancel);
  useEffect(() => {
    if (hadSession.current && !hasSession) cancel();
    hadSession.current = hasSession;
  }, [hasSession]);

  // What an earlier attempt has left in the session is none of this one.
  const lastError = useRef(error);
  const fail = useEffectEvent((message: string) =>
    // What stops a download is known only in a program's words, such as "aborted".
    afterError(session?.step === 'downloadFile' ? t('download_error') : message),
  );
  useEffect(() => {
    if (error === lastError.current) return;
    lastError.current = error;
    if (error !== null) fail(error);
  }, [error]);

  const phase = getPhase(session);
  // Nothing has reached the robot yet, and nobody can tell when it will.
  const isWaitingInVain =
    useIsRobotLost(robotName) && (phase === 'downloading' || session?.step === 'getToken');
  const tellSilence = useEffectEvent(() => afterError(t('run_details:press_not_sent')));
  useEffect(() => {
    if (isWaitingInVain) tellSilence();
  }, [isWaitingInVain]);

  const isInstalling = phase === 'installing';
  const prepareRestart = useEffectEvent(() => beforeCommittingSuccessfulUpdate?.());
  useEffect(() => {
    if (isInstalling) prepareRestart();
  }, [isInstalling]);

  return phase === 'complete' ? <CompleteUpdateSoftware /> : <UpdateSoftware updateType={phase} />;
}

function getPhase(session: RobotUpdateSession | null): UpdateSoftwareProps['updateType'] | 'complete' {
  switch (session?.step) {
    case 'getToken':
    case 'uploadFile':
      return 'sendingFile';
    case 'processFile':
    case 'commitUpdate':
      return session.stage === 'awaiting-file' || session.stage === 'validating'
        ? 'validating'
        : 'installing';
    // The robot takes its screen along. One that left without a word may have lost its power in the middle.
    case 'restart':
      return session.stage === 'writing' ? 'installing' : 'complete';
    case 'finished':
      return 'complete';
    default:
      return 'downloading';
  }
}
