/*
 * Runs the whole set-up of one protocol run on the touchscreen. The outer component reads the run
 * id from the path and sends a run without a protocol elsewhere; the inner one gathers the run,
 * its analysis, the hardware's readiness and the position check, and shows one set-up screen at a
 * time from local state. What the user confirms goes into the store as completed steps, and is
 * read back from there to decide what the screens show. Questions, errors, the offsets conflict
 * and the loading timeout are drawn beside the current screen, so they can appear over whichever
 * one is open.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { useNavigate, useParams } from 'react-router';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useAttachedModules } from '#core/data/hardware-queries.ts';
import { useNotifyCurrentMaintenanceRun, useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useStopRunMutation } from '#core/data/run-writes.ts';
import { useNewsHold } from '#core/frame/toaster-context.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useLocalRobotName } from '#core/robots/hooks.ts';
import { useRunProtocolSummary } from '#core/runs/run-protocol.ts';
import { selectMissingSetupSteps, selectRunCameraEnablement } from '#core/selectors/run-setup.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { OFFSETS_CONFLICT } from '#core/store/position-check/state.ts';
import {
  CAMERA_SETUP_STEP_KEY,
  LABWARE_SETUP_STEP_KEY,
  LPC_STEP_KEY,
  updateRunSetupStepsComplete,
} from '#core/store/protocol-runs-slice.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useRobotProtocolAnalysis } from '#renderer/protocols/run/useRobotProtocolAnalysis.ts';
import { useLPCLauncher } from '#renderer/run-setup/position-check/engine/useLPCLauncher.ts';
import { OffsetsConflict } from '#renderer/run-setup/position-check/OffsetsConflict.tsx';
import {
  selectAreOffsetsApplied,
  selectSourcedOffsets,
} from '#renderer/run-setup/position-check/selectors.ts';
import { useLPCDisabledReason } from '#renderer/run-setup/readiness/useLPCDisabledReason.ts';
import { HARDWARE_POLL_MS } from '#renderer/run-setup/readiness/useProtocolModules.ts';
import { useRunProtocolAnalysisErrors } from '#renderer/run-setup/readiness/useRunProtocolAnalysisErrors.ts';
import { useRequiredSetupStepsInOrder } from '#renderer/run-setup/tab/setup-steps.ts';
import { useReportStorageWarning } from '#renderer/runs/camera/useReportStorageWarning.ts';
import { useSyncRunCameraSettings } from '#renderer/runs/camera/useSyncRunCameraSettings.ts';
import { useStartRun } from '#renderer/runs/header/useStartRun.ts';
import { ViewOnlyParameters } from '../protocols/parameters/ViewOnlyParameters.tsx';
import { AnalysisFailedModal } from '../shared/AnalysisFailedModal.tsx';
import { ConfirmCancelRunModal } from '../shared/ConfirmCancelRunModal.tsx';
import { RunWithoutProtocol } from '../shared/RunWithoutProtocol.tsx';
import { ProtocolSetupModulesAndDeck } from './hardware/ProtocolSetupModulesAndDeck.tsx';
import { ProtocolSetupLabware } from './labware/ProtocolSetupLabware.tsx';
import { PrepareToRun } from './PrepareToRun.tsx';
import { ProtocolSetupCamera } from './ProtocolSetupCamera.tsx';
import { ProtocolSetupInstruments } from './ProtocolSetupInstruments.tsx';
import { ProtocolSetupLoadingTimeoutModal } from './ProtocolSetupLoadingTimeoutModal.tsx';
import { ProtocolSetupOffsets } from './ProtocolSetupOffsets.tsx';
import { StartQuestions } from './SetupDialogs.tsx';
import type { SetupScreen } from './setup-screen.ts';
import { useScrollToTop } from './useScrollToTop.ts';
import { useSetupReadiness } from './useSetupReadiness.ts';

const log = createLogger('touchscreen');

/**
 * The run is fetched again every 5 seconds, on top of whatever notifications the query gets.
 */
const RUN_POLL_MS = 5000;

/** Prepares a run, step by step, and starts it. */
export function ProtocolSetup(): ReactElement {
  const { runId = '' } = useParams();
  const run = useNotifyRunQuery(runId, { refetchInterval: RUN_POLL_MS }).data?.data;
  // Has to stay above the early return, since React needs the same hooks in the same order on each
  // render.
  useNewsHold();
  // Only a run that has arrived can be found to lack a protocol. While it loads, `run` is
  // undefined and the set-up is shown in its loading state; the loose comparison catches a missing
  // id as well as null.
  if (run !== undefined && run.protocolId == null) return <RunWithoutProtocol run={run} />;
  // The key remounts the set-up when the path changes to another run, so the open screen, the
  // cancel question and the dismissed errors of one run don't carry over to the next.
  return <Setup key={runId} runId={runId} />;
}

function Setup({ runId }: { runId: string }): ReactElement {
  const [setupScreen, setSetupScreen] = useState<SetupScreen>('prepare to run');
  // True while the cancel dialog is open; the dialog sets it back itself. The hook that starts the
  // run is told of it too.
  const [isCancelAsked, setIsCancelAsked] = useState(false);
  useScrollToTop(setupScreen);
  const robotName = useLocalRobotName() ?? 'no name';
  const run = useNotifyRunQuery(runId, { refetchInterval: RUN_POLL_MS }).data?.data;
  const protocolId = run?.protocolId ?? null;
  const { analysis: newestAnalysis } = useRobotProtocolAnalysis(protocolId);
  // An analysis that is still pending is treated like none, so what follows needs to handle just
  // null or a completed one.
  const analysis = newestAnalysis?.status === 'completed' ? newestAnalysis : null;
  const { displayName: protocolName } = useRunProtocolSummary(runId);
  const { analysisErrors } = useRunProtocolAnalysisErrors(runId);
  const hasErrors = analysisErrors !== null && analysisErrors.length > 0;
  // Starts as true, so errors open their dialog as soon as they are known. Closing it sets this to
  // false, and a later tap on play brings it back.
  const [areErrorsShown, setAreErrorsShown] = useState(true);
  const attachedModules = useAttachedModules({ refetchInterval: HARDWARE_POLL_MS });

  useRequiredSetupStepsInOrder(runId, analysis);
  useSyncRunCameraSettings(runId);
  useReportStorageWarning(robotName, runId);
  // The launcher gets a null protocol name until the analysis is there. After that a name that is
  // still unknown becomes an empty string, so null keeps the single meaning of "no analysis yet".
  const lpcLaunchProps = useLPCLauncher({
    runId,
    robotType: QM3_ROBOT_TYPE,
    protocolName: analysis && (protocolName ?? ''),
  });
  const lpcDisabledReason = useLPCDisabledReason({ runId, robotName });
  const readiness = useSetupReadiness(runId, robotName, analysis);
  // Camera settings that the run already carries count as a confirmation, which is why their
  // presence is passed in.
  const steps = useConfirmedSteps(runId, run?.cameraSettings != null);
  const startRun = useStartRun(run, robotName, attachedModules, true, isCancelAsked);

  // A protocol that says nothing about the camera, or has no analysis yet, doesn't require it.
  const isCameraRequired = analysis?.commandPreconditions?.isCameraUsed ?? false;
  const isCameraEnabled = useAppSelector(state => selectRunCameraEnablement(state, runId).enabled);
  // A protocol that can't run has no offsets to wait for.
  const isLoading = readiness.isLoading || (lpcLaunchProps.isZevoLPCInitializing && !hasErrors);
  const screenProps = { runId, setSetupScreen };

  // Called as a plain function and not used as a component: it is created anew on each render, and
  // React would take it for a new component type each time, remount the screen and lose its state.
  function renderScreen(): ReactElement {
    switch (setupScreen) {
      case 'instruments':
        return <ProtocolSetupInstruments {...screenProps} />;
      case 'modules':
        return <ProtocolSetupModulesAndDeck {...screenProps} robotName={robotName} />;
      case 'offsets':
        return (
          <ProtocolSetupOffsets
            {...screenProps}
            {...{ lpcLaunchProps, lpcDisabledReason }}
            isConfirmed={steps.areOffsetsApplied}
          />
        );
      case 'camera':
        return (
          <ProtocolSetupCamera
            {...screenProps}
            {...{ robotName, isCameraRequired }}
            cameraConfirmed={steps.isCameraConfirmed}
            confirmCameraSettings={steps.confirmCamera}
          />
        );
      case 'view only parameters':
        return <ViewOnlyParameters {...screenProps} />;
      // Without an analysis this case returns nothing and leaves the switch, so the start page is
      // shown. It is the last case for that reason; another one below it would be run into.
      case 'labware':
        if (analysis !== null) {
          return (
            <ProtocolSetupLabware
              {...screenProps}
              analysis={analysis}
              isConfirmed={steps.isLabwareConfirmed}
              confirmPlacements={() => {
                // Marks the step in the store first and then goes back, where the tiles are drawn
                // from the run's readiness.
                steps.confirmLabware();
                setSetupScreen('prepare to run');
              }}
            />
          );
        }
    }
    // Reached for 'prepare to run', which has no case of its own. While loading, the analysis is
    // withheld even if it is known, so that the page shows its skeletons. A required camera that
    // is off and unconfirmed makes `isCameraOk` false; being enabled, confirmed or not required is
    // each enough for true. With analysis errors the start button opens the error dialog again
    // instead of starting the run.
    return (
      <PrepareToRun
        {...screenProps}
        {...{ robotName, readiness }}
        protocolName={protocolName ?? ''}
        analysis={isLoading ? null : analysis}
        isCameraOk={!isCameraRequired || isCameraEnabled || steps.isCameraConfirmed}
        isStarting={startRun.isStarting}
        start={hasErrors ? () => setAreErrorsShown(true) : startRun.start}
        askToCancel={() => setIsCancelAsked(true)}
      />
    );
  }

  return (
    <>
      {renderScreen()}
      <StartQuestions startRun={startRun} />
      {hasErrors && areErrorsShown && (
        <AnalysisFailedModal
          errors={analysisErrors.map(({ detail }) => detail)}
          protocolId={protocolId}
          setShowAnalysisFailedModal={setAreErrorsShown}
        />
      )}
      <OffsetsChoice runId={runId} />
      {isCancelAsked && (
        <ConfirmCancelRunModal
          runId={runId}
          isActiveRun={false}
          setShowConfirmCancelRunModal={setIsCancelAsked}
        />
      )}
      <LoadingTimeout runId={runId} isLoading={isLoading} />
    </>
  );
}

/**
 * The confirmations and the functions that set them. There is none for the offsets, because their
 * state follows from the position check's part of the store.
 */
interface ConfirmedSteps {
  isLabwareConfirmed: boolean;
  isCameraConfirmed: boolean;
  areOffsetsApplied: boolean;
  confirmLabware: () => void;
  confirmCamera: () => void;
}

/** What the user has confirmed. Whoever comes back to the page looks at labware and camera again. */
function useConfirmedSteps(runId: string, hasCameraSettings: boolean): ConfirmedSteps {
  const dispatch = useAppDispatch();
  const missingSteps = useAppSelector(state => selectMissingSetupSteps(state, runId));
  const areOffsetsApplied = useAppSelector(state => selectAreOffsetsApplied(state, runId));
  // Only the cleanup matters here: it runs on leaving the page or on a change of run, and marks
  // both steps as not done for the run id that the effect was set up with.
  useEffect(() => {
    return () => {
      const forgotten = { [LABWARE_SETUP_STEP_KEY]: false, [CAMERA_SETUP_STEP_KEY]: false };
      dispatch(updateRunSetupStepsComplete(runId, forgotten));
    };
  }, [dispatch, runId]);
  // Copies the state of the offsets into the list of steps in both directions, so the step also
  // becomes undone when the offsets no longer count as applied.
  useEffect(() => {
    dispatch(updateRunSetupStepsComplete(runId, { [LPC_STEP_KEY]: areOffsetsApplied }));
  }, [dispatch, runId, areOffsetsApplied]);
  // Only ever marks the step as done. A run without saved settings leaves it alone, so a
  // confirmation given on this page isn't undone. After the cleanup above, coming back to a run
  // with saved settings marks the camera as confirmed again.
  useEffect(() => {
    if (hasCameraSettings) dispatch(updateRunSetupStepsComplete(runId, { [CAMERA_SETUP_STEP_KEY]: true }));
  }, [dispatch, runId, hasCameraSettings]);

  // The store lists what is missing, hence the negations: if only the labware step is missing,
  // labware reads as unconfirmed and the camera as confirmed.
  return {
    isLabwareConfirmed: !missingSteps.includes(LABWARE_SETUP_STEP_KEY),
    isCameraConfirmed: !missingSteps.includes(CAMERA_SETUP_STEP_KEY),
    areOffsetsApplied,
    confirmLabware: () => dispatch(updateRunSetupStepsComplete(runId, { [LABWARE_SETUP_STEP_KEY]: true })),
    confirmCamera: () => dispatch(updateRunSetupStepsComplete(runId, { [CAMERA_SETUP_STEP_KEY]: true })),
  };
}

/** Not during a position check, which measures with the offsets that it began with. */
function OffsetsChoice({ runId }: { runId: string }): ReactElement | null {
  const isConflict = useAppSelector(state => selectSourcedOffsets(state, runId)) === OFFSETS_CONFLICT;
  // Until the query answers, the id is undefined and counts as no maintenance run, so a conflict
  // can already be shown.
  const isMaintained =
    useNotifyCurrentMaintenanceRun({ refetchInterval: HARDWARE_POLL_MS }).data?.data.id != null;
  return isConflict && !isMaintained ? <OffsetsConflict runId={runId} isOnDevice /> : null;
}

/**
 * Keeps the stop mutation and the navigation together with the dialog that needs them. The dialog
 * gets `isLoading` and counts the time itself.
 */
function LoadingTimeout({ runId, isLoading }: { runId: string; isLoading: boolean }): ReactElement {
  const navigate = useNavigate();
  // Once the run has stopped its summary takes the screen.
  const { stopRun } = useStopRunMutation(useDocumentationState(), [], {
    // A run that can't be stopped won't bring up a summary, so the failure is logged and the user
    // is taken to the dashboard anyway.
    onError: error => {
      log.error('Error stopping run: ', error);
      void navigate('/dashboard');
    },
  });
  return <ProtocolSetupLoadingTimeoutModal enabled={isLoading} onReturnToDashboard={() => stopRun(runId)} />;
}
