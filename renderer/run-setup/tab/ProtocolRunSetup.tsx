/*
 * Draws the set-up steps of a run as a list in which one step at a time can be open.
 * ProtocolRunSetup gathers the run, its analysis and the position check launcher, and shows a
 * message or a spinner until these allow the steps to be drawn. Steps then takes the look of each
 * step from useStepLooks and draws the body of the open one. Completed steps are kept in the store
 * by run, so confirming one changes the looks on the next render, while the open step is local
 * state that the bodies move onward.
 */
import { type ReactElement, useEffect, useState } from 'react';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useRunHasStarted } from '#core/data/run-status-hooks.ts';
import { useUpdateLPCClientData } from '#core/data/shared-client-data.ts';
import { useDiscoveredRobot, useRobotType } from '#core/robots/hooks.ts';
import { useRunProtocolSummary } from '#core/runs/run-protocol.ts';
import { selectMissingSetupSteps } from '#core/selectors/run-setup.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { appliedOffsetsToRun } from '#core/store/position-check/reducer.ts';
import {
  CAMERA_SETUP_STEP_KEY,
  LABWARE_SETUP_STEP_KEY,
  LPC_STEP_KEY,
  MODULE_SETUP_STEP_KEY,
  ROBOT_CALIBRATION_STEP_KEY,
  type SetupStepKey,
  updateRunSetupStepsComplete,
} from '#core/store/protocol-runs-slice.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { SetupCamera } from '#renderer/runs/camera/SetupCamera.tsx';
import { useReportStorageWarning } from '#renderer/runs/camera/useReportStorageWarning.ts';
import { useSyncRunCameraSettings } from '#renderer/runs/camera/useSyncRunCameraSettings.ts';
import { SetupModuleAndDeck } from '../hardware/SetupModuleAndDeck.tsx';
import { SetupRobotCalibration } from '../hardware/SetupRobotCalibration.tsx';
import { SetupLabwareLiquids } from '../labware/SetupLabwareLiquids.tsx';
import { type LPCLauncher, useLPCLauncher } from '../position-check/engine/useLPCLauncher.ts';
import { LPCFlows } from '../position-check/LPCFlows.tsx';
import { selectAreOffsetsApplied, selectLPCState } from '../position-check/selectors.ts';
import { LearnAboutOffsetsLink } from '../position-check/step/LearnAboutOffsetsLink.tsx';
import { SetupLabwarePositionCheck } from '../position-check/step/SetupLabwarePositionCheck.tsx';
import { useLegacyRunOffsets } from '../position-check/step/useLegacyRunOffsets.ts';
import { useRunCalibrationStatus } from '../readiness/calibration-status.ts';
import { useAnalysisForRun } from '../readiness/useProtocolModules.ts';
import { useRunProtocolAnalysisErrors } from '../readiness/useRunProtocolAnalysisErrors.ts';
import { InfoMessage } from './InfoMessage.tsx';
import styles from './SetupStep.module.css';
import { EmptySetupStep, SetupStep, SetupStepStatus } from './SetupStep.tsx';
import { getStepAfterCalibration, useRequiredSetupStepsInOrder } from './setup-steps.ts';
import { type StepLook, useStepLooks } from './useStepLooks.ts';

const RUN_POLL_MS = 5000;

export interface ProtocolRunSetupProps {
  robotName: string;
  runId: string;
  /** Hears whether a position check is open. */
  onMeasuring: (isMeasuring: boolean) => void;
}

/** Everything that users prepare before a run, step by step. */
export function ProtocolRunSetup({
  robotName,
  runId,
  onMeasuring,
}: ProtocolRunSetupProps): ReactElement | null {
  const { t } = useTranslation(['run_details', 'protocol_setup']);
  const isKnownRobot = useDiscoveredRobot(robotName) !== null;
  const { data: run, isLoading } = useNotifyRunQuery(runId, { refetchInterval: RUN_POLL_MS });
  const analysis = useAnalysisForRun(runId);
  const { analysisErrors } = useRunProtocolAnalysisErrors(runId);
  const hasStarted = useRunHasStarted(runId);
  const { orderedSteps, orderedApplicableSteps } = useRequiredSetupStepsInOrder(runId, analysis);
  const robotType = useRobotType(robotName);
  const { displayName: protocolName } = useRunProtocolSummary(runId);
  const lpcUtils = useLPCLauncher({ runId, robotType, protocolName });
  const { showLPC } = lpcUtils;
  // Calls onMeasuring(true) when a check opens, and the clean-up calls onMeasuring(false) when it
  // closes or this component unmounts. A callback that changes on every render would send false
  // and true again each time, so callers should pass a stable one.
  useEffect(() => {
    if (!showLPC) return;
    onMeasuring(true);
    return () => onMeasuring(false);
  }, [showLPC, onMeasuring]);
  useSyncRunCameraSettings(runId);
  useReportStorageWarning(robotName, runId);

  // On this robot type the offsets state must exist before the steps of a run that hasn't started
  // are drawn; until then it is null in the store.
  const isWaitingForOffsets =
    useAppSelector(state => selectLPCState(state, runId) === null) &&
    robotType === QM3_ROBOT_TYPE &&
    !hasStarted;
  const hasErrors = analysisErrors !== null && analysisErrors.length > 0;

  // The early returns stand below the hooks, because React needs the same hooks in the same order
  // on every render.
  if (!isKnownRobot) return null;
  // The loose comparison catches both null and undefined. This check comes before the loading
  // check, as a null analysis there would show the spinner instead of this message.
  if (run !== undefined && run.data.protocolId == null) {
    return (
      <InfoScreen content={t('run_without_protocol')} subContent={t('run_without_protocol_description')} />
    );
  }
  // Analysis errors end the wait for offsets, so the failure text shows even while the offsets
  // state is null. Past this line the analysis is not null, which Steps relies on.
  if (isLoading || analysis === null || (isWaitingForOffsets && !hasErrors)) {
    return <InfoScreen iconName="qm-spinner" content={t('setup_loading')} />;
  }
  return (
    <div className={styles.steps}>
      {lpcUtils.lpcProps && <LPCFlows {...lpcUtils.lpcProps} />}
      {hasStarted && <InfoMessage title={t('setup_is_view_only')} />}
      {hasErrors ? (
        <StyledText desktopStyle="bodyDefaultRegular" className={styles.failure}>
          {t('protocol_setup:protocol_analysis_failed')}
        </StyledText>
      ) : (
        <Steps
          {...{ robotName, runId, analysis, hasStarted, orderedSteps, orderedApplicableSteps, lpcUtils }}
        />
      )}
    </div>
  );
}

interface StepsProps extends Omit<ProtocolRunSetupProps, 'onMeasuring'> {
  analysis: ProtocolAnalysis;
  hasStarted: boolean;
  orderedSteps: readonly SetupStepKey[];
  orderedApplicableSteps: readonly SetupStepKey[];
  lpcUtils: LPCLauncher;
}

/**
 * Being a component of its own lets it call useStepLooks, which needs an analysis that isn't null,
 * without a hook after an early return. It unmounts when errors appear, which also forgets the
 * open step.
 */
function Steps({
  robotName,
  runId,
  analysis,
  hasStarted,
  orderedSteps,
  orderedApplicableSteps,
  lpcUtils,
}: StepsProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const dispatch = useAppDispatch();
  // Holding a single key keeps at most one step open; null means that all are closed, as at the
  // start.
  const [expandedStep, setExpandedStep] = useState<SetupStepKey | null>(null);
  const missingSteps = useAppSelector(state => selectMissingSetupSteps(state, runId));
  const robotType = useRobotType(robotName);
  const calibrationStatus = useRunCalibrationStatus(robotName, runId);
  const looks = useStepLooks(robotName, runId, analysis);
  const hasCameraSettings = useNotifyRunQuery(runId).data?.data.cameraSettings != null;

  const isMissing = (key: SetupStepKey) => missingSteps.includes(key);
  const needsOffsets = orderedApplicableSteps.includes(LPC_STEP_KEY);
  // Marks one step as confirmed for this run and leaves the others out of the update.
  const complete = (key: SetupStepKey) => dispatch(updateRunSetupStepsComplete(runId, { [key]: true }));

  // Camera settings already stored with the run count as a choice made, so the step is confirmed
  // without a click. Once the store no longer lists the step as missing, this turns false and the
  // effect has nothing more to send.
  const isCameraChosen = hasCameraSettings && isMissing(CAMERA_SETUP_STEP_KEY) && !hasStarted;
  useEffect(() => {
    if (isCameraChosen) dispatch(updateRunSetupStepsComplete(runId, { [CAMERA_SETUP_STEP_KEY]: true }));
  }, [dispatch, runId, isCameraChosen]);

  const areOffsetsApplied = useAppSelector(state => selectAreOffsetsApplied(state, runId));
  const { updateWithRunId } = useUpdateLPCClientData();
  const { isCheckedWithoutOffsets } = useLegacyRunOffsets(runId);
  // Either case confirms the offsets step without the user: the offsets are already applied, or
  // useLegacyRunOffsets reports a check without offsets. The effect depends on the combined flag,
  // so a change from one case to the other sends nothing new.
  const needsNoConfirmation = areOffsetsApplied || isCheckedWithoutOffsets;
  useEffect(() => {
    if (needsNoConfirmation) dispatch(updateRunSetupStepsComplete(runId, { [LPC_STEP_KEY]: true }));
  }, [dispatch, runId, needsNoConfirmation]);

  // Called for the open step alone, so the bodies of closed steps aren't mounted and lose their
  // local state on closing.
  function renderBody(key: SetupStepKey): ReactElement | null {
    switch (key) {
      // The kind of the hardware look decides where the button leads: anything but "complete"
      // sends the user to the modules step, even if that step isn't among the applicable ones.
      case ROBOT_CALIBRATION_STEP_KEY:
        return (
          <SetupRobotCalibration
            robotName={robotName}
            runId={runId}
            nextStep={getStepAfterCalibration(
              orderedApplicableSteps,
              looks[MODULE_SETUP_STEP_KEY].kind === 'complete',
            )}
            expandStep={setExpandedStep}
            calibrationStatus={calibrationStatus}
          />
        );
      case MODULE_SETUP_STEP_KEY:
        // The button's text and its target both read needsOffsets, so change them together or the
        // button will name another step than it opens.
        return (
          <SetupModuleAndDeck
            robotName={robotName}
            runId={runId}
            protocolAnalysis={analysis}
            proceed={() => setExpandedStep(needsOffsets ? LPC_STEP_KEY : LABWARE_SETUP_STEP_KEY)}
            proceedText={t(
              needsOffsets ? 'proceed_to_labware_offsets_setup_step' : 'proceed_to_labware_setup_step',
            )}
          />
        );
      case LPC_STEP_KEY:
        // For this robot type a started run counts as confirmed; before the start the offsets must
        // be both applied and confirmed. For others the confirmation in the store is enough.
        return (
          <SetupLabwarePositionCheck
            robotName={robotName}
            runId={runId}
            robotType={robotType}
            offsetsConfirmed={
              robotType === QM3_ROBOT_TYPE
                ? hasStarted || (areOffsetsApplied && !isMissing(LPC_STEP_KEY))
                : !isMissing(LPC_STEP_KEY)
            }
            confirmOffsets={() => {
              // Both dispatches are needed: offsetsConfirmed above asks for applied offsets as
              // well as a confirmed step. The shared client data is updated with this run before
              // the labware step opens.
              dispatch(appliedOffsetsToRun(runId));
              complete(LPC_STEP_KEY);
              updateWithRunId(runId);
              setExpandedStep(LABWARE_SETUP_STEP_KEY);
            }}
            lpcUtils={lpcUtils}
          />
        );
      case LABWARE_SETUP_STEP_KEY:
        return (
          <SetupLabwareLiquids
            robotName={robotName}
            runId={runId}
            labwareConfirmed={!isMissing(LABWARE_SETUP_STEP_KEY)}
            setLabwareConfirmed={() => {
              complete(LABWARE_SETUP_STEP_KEY);
              setExpandedStep(CAMERA_SETUP_STEP_KEY);
            }}
          />
        );
      case CAMERA_SETUP_STEP_KEY:
        // A started run shows the camera as confirmed, even if the step was never confirmed in the
        // store.
        return (
          <SetupCamera
            robotName={robotName}
            runId={runId}
            isCameraRequired={analysis.commandPreconditions?.isCameraUsed ?? false}
            cameraConfirmed={!isMissing(CAMERA_SETUP_STEP_KEY) || hasStarted}
            confirmCameraSettings={() => {
              complete(CAMERA_SETUP_STEP_KEY);
              // The camera step has no follower, so confirming it closes the list.
              setExpandedStep(null);
            }}
          />
        );
    }
  }

  return (
    <>
      {orderedSteps.map(key => {
        const { description, isEmpty, text, kind }: StepLook = looks[key];
        const header = {
          title: t(`${key}_title`),
          description,
          rightElement: text && <SetupStepStatus text={text} kind={kind} />,
        };
        // An empty step has no button and no body, so it can't be opened even when its key is set
        // as the open step.
        if (isEmpty) return <EmptySetupStep key={key} {...header} />;
        const expanded = key === expandedStep;
        // Opening another step replaces the key and so closes the present one; a click on the open
        // step sets null.
        return (
          <SetupStep
            key={key}
            {...header}
            expanded={expanded}
            toggleExpanded={() => setExpandedStep(expanded ? null : key)}
            link={key === LPC_STEP_KEY && <LearnAboutOffsetsLink />}
          >
            {expanded && renderBody(key)}
          </SetupStep>
        );
      })}
    </>
  );
}
