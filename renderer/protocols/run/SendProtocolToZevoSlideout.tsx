/*
 * Sends a protocol's files to one robot and reports progress and outcome in toasts, which outlast
 * the slideout. The outer component keeps the chosen robot and gives its name to ApiHostProvider;
 * the inner one runs its hooks beneath that provider. A press on the button starts send, which
 * shows a spinning toast, awaits the mutation, takes the toast away and then either reports
 * success or passes the error to tellFailure. A failure toast is remembered so that it can be
 * removed when the slideout opens again.
 */
import { type ReactElement, useEffect, useRef, useState } from 'react';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import type { StoredProtocolData } from '#contract/protocols.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { isInsufficientScopeError } from '#core/api/refusals.ts';
import { getErrorBody } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateProtocolMutation } from '#core/data/protocol-writes.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { getStoredProtocolDisplayName } from '#core/helpers/stored-protocol-name.ts';
import { useIsRobotUpdateAvailable } from '#core/robot-update/offers.ts';
import { ApiHostProvider } from '#core/robots/ApiHostProvider.tsx';
import type { ViewableRobot } from '#core/robots/viewable-robot.ts';
import { getIsProtocolAnalysisInProgress } from '#core/selectors/stored-protocols.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { QM3_ROBOT_TYPE, ZEVO_DISPLAY_NAME } from '#definitions/constants.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getAnalysisStatus } from '../analysis-status.ts';
import { ChooseRobotSlideout } from './ChooseRobotSlideout.tsx';
import { useProtocolFiles } from './protocol-files.ts';
import { SendingButtonLabel } from './SendingButtonLabel.tsx';

export interface SendProtocolToZevoSlideoutProps {
  storedProtocolData: StoredProtocolData;
  isExpanded: boolean;
  onCloseClick: () => void;
}

/** Puts a stored protocol on a robot's own list, without a run. Toasts tell how it goes. */
export function SendProtocolToZevoSlideout(props: SendProtocolToZevoSlideoutProps): ReactElement {
  // Has to sit above the provider, which takes the robot's name from it.
  const [selectedRobot, setSelectedRobot] = useState<ViewableRobot | null>(null);
  return (
    <ApiHostProvider robotName={selectedRobot?.name ?? null}>
      <SendToSelectedRobot {...props} selectedRobot={selectedRobot} setSelectedRobot={setSelectedRobot} />
    </ApiHostProvider>
  );
}

interface SendToSelectedRobotProps extends SendProtocolToZevoSlideoutProps {
  selectedRobot: ViewableRobot | null;
  setSelectedRobot: (robot: ViewableRobot | null) => void;
}

function SendToSelectedRobot({
  storedProtocolData,
  isExpanded,
  onCloseClick,
  selectedRobot,
  setSelectedRobot,
}: SendToSelectedRobotProps): ReactElement {
  const { t } = useTranslation(['protocol_details', 'protocol_list']);
  const { makeToast, eatToast } = useToaster();
  const getFiles = useProtocolFiles();
  const [isSending, setIsSending] = useState(false);
  const isOnShow = useIsOnShow();

  // It would lie over the button for the next attempt.
  const failureToast = useRef<string | null>(null);
  // Runs when isExpanded changes, so the old failure toast goes at the moment of opening and stays
  // readable while the slideout is closed. A ref holds its id because storing it needs no new
  // render.
  useEffect(() => {
    if (isExpanded && failureToast.current !== null) eatToast(failureToast.current);
  }, [isExpanded, eatToast]);

  const documentationState = useDocumentationState();
  const { mutateAsync: createProtocol } = useCreateProtocolMutation(documentationState);
  const needsUpdate = useIsRobotUpdateAvailable(selectedRobot?.name ?? null);

  const { protocolKey, srcFileNames, mostRecentAnalysis } = storedProtocolData;
  const displayName = getStoredProtocolDisplayName(protocolKey, srcFileNames, mostRecentAnalysis);
  // Read from the store, since the stored protocol itself does not tell that an analysis is
  // running at this moment.
  const isAnalyzing = useAppSelector(state => getIsProtocolAnalysisInProgress(state, protocolKey));
  const analysisStatus = getAnalysisStatus(isAnalyzing, mostRecentAnalysis);

  /** Whoever has turned to another protocol meanwhile keeps the slideout that is open for that one. */
  function close(): void {
    if (isOnShow()) onCloseClick();
  }

  async function send(robotName: string): Promise<void> {
    // The button is not disabled during sending and merely shows the spinner label, so this check
    // is what drops a second press.
    if (isSending) return;
    setIsSending(true);
    // Without a timeout this toast stays until it is taken away by its id. Both the success path
    // and the catch block have to do that, or it would go on spinning.
    const progressToast = makeToast(robotName, 'info', {
      heading: `${t('sending')} ${displayName}`,
      icon: { name: 'qm-spinner', spin: true },
      maxWidth: '31.25rem',
      disableTimeout: true,
    });
    try {
      // The files are gathered at the moment of the press, so they are the ones known at that
      // render.
      await createProtocol({ files: getFiles(storedProtocolData), protocolKey });
      eatToast(progressToast);
      makeToast(robotName, 'success', { heading: `${t('successfully_sent')} ${displayName}` });
      close();
    } catch (error) {
      eatToast(progressToast);
      // The user has cancelled, or has been told already that the login has no right to do this.
      if (isDocumentedMutationError(error) || isInsufficientScopeError(error)) return;
      // The toast comes before closing, so that its id is stored by the time the slideout can open
      // again.
      tellFailure(error, robotName);
      close();
    } finally {
      // Also runs after the early return above, where the slideout stays open and the button has
      // to work for another attempt.
      setIsSending(false);
    }
  }

  function tellFailure(error: unknown, robotName: string): void {
    const { id, title, detail } = getErrorBody(error).errors?.[0] ?? {};
    const [message, heading] =
      id && title && detail
        ? [detail, `${displayName} ${title} - ${robotName}`]
        : [robotName, `${t('unsuccessfully_sent')} ${displayName}`];
    // Stays until the user closes it or opens the slideout again, since it may be the sole sign of
    // a failure once the slideout has closed.
    failureToast.current = makeToast(message, 'error', { heading, closeButton: true, disableTimeout: true });
  }

  // The robot type is fixed and does not come from the analysis. An analysis that failed or is
  // stale is passed on to the slideout but does not disable the button here; a missing robot, a
  // needed update or a loading documentation state does. Closing by hand goes straight to the
  // parent and leaves the chosen robot as it is.
  return (
    <ChooseRobotSlideout
      isExpanded={isExpanded}
      onCloseClick={onCloseClick}
      title={t('protocol_list:send_to_robot', { robot_display_name: ZEVO_DISPLAY_NAME })}
      robotType={QM3_ROBOT_TYPE}
      selectedRobot={selectedRobot}
      setSelectedRobot={setSelectedRobot}
      isSelectedRobotOnDifferentSoftwareVersion={needsUpdate}
      isCreatingRun={isSending}
      isAnalysisError={analysisStatus === 'error'}
      isAnalysisStale={analysisStatus === 'stale'}
      footer={
        <PrimaryButton
          type="button"
          width="100%"
          disabled={selectedRobot === null || needsUpdate || documentationState.isLoading}
          onClick={() => selectedRobot && void send(selectedRobot.name)}
        >
          {isSending ? <SendingButtonLabel /> : t('send')}
        </PrimaryButton>
      }
    />
  );
}
