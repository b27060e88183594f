import { useState } from 'react';
import { useNavigate } from 'react-router';
import type { AttachedModule } from '#contract/robot-api/hardware.ts';
import type { RobotRun } from '#contract/robot-api/runs.ts';
import { useDocumentationState, useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { ANALYTICS_PROCEED_TO_RUN, ANALYTICS_RUN_EVENTS } from '#core/analytics/event-names.ts';
import { useRobotAnalyticsData } from '#core/analytics/robot-analytics.ts';
import { useTrackProtocolRunEvent } from '#core/analytics/run-events.ts';
import { useCameraAnalytics } from '#core/analytics/useCameraAnalytics.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { useApiHost } from '#core/api/host-context.ts';
import { isWithin } from '#core/api/request.ts';
import { hasNoAnswer } from '#core/api/request-error.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import { DocumentedMutationError, isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useDeleteMaintenanceRunMutation } from '#core/data/maintenance-run-writes.ts';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useAddCameraSettingsToRunMutation, useCreateLiveCommandMutation } from '#core/data/run-writes.ts';
import { UnansweredPressError } from '#core/data/unanswered-press.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useLatest } from '#core/data/useLatest.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useDiscoveredRobot, useRobotType } from '#core/robots/hooks.ts';
import { getRobotSerialNumber } from '#core/robots/robot-software.ts';
import { confirmTakeover } from '#core/runs/confirm-takeover.tsx';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { getIsHeaterShakerAttached } from '#core/selectors/config.ts';
import { selectMissingSetupSteps, selectRunCameraEnablement } from '#core/selectors/run-setup.ts';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import { appliedOffsetsToRun } from '#core/store/position-check/reducer.ts';
import { LABWARE_SETUP_STEP_KEY, type SetupStepKey } from '#core/store/protocol-runs-slice.ts';
import { HEATERSHAKER_MODULE_TYPE, HEATERSHAKER_MODULE_V1, QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { useRobotCameraSettings } from '#renderer/devices/camera/useRobotCameraSettings.ts';
import { useIsRobotStorageFull } from '#renderer/devices/useIsRobotStorageFull.ts';
import { useApplyLPCOffsetsToRun } from '#renderer/run-setup/position-check/engine/useApplyLPCOffsetsToRun.ts';
import { selectAreOffsetsApplied } from '#renderer/run-setup/position-check/selectors.ts';
import { useRunControls } from '../useRunControls.ts';

const log = createLogger('runs');

/** What the user is asked before a run starts, in this order; null while nothing is asked. */
export type StartQuestion = 'storage' | 'shaking' | 'missing-steps' | 'attachment';

const QUESTIONS: readonly StartQuestion[] = ['storage', 'shaking', 'missing-steps', 'attachment'];
/** What the robot's own screen asks: it tells the rest before the run is made. */
const ON_DEVICE_QUESTIONS: readonly StartQuestion[] = ['missing-steps', 'attachment'];
/** They are told in other places, and a run may start without them. */
const STEPS_WITHOUT_QUESTION: readonly SetupStepKey[] = ['robot_calibration_step', 'module_setup_step'];

/** Who has waited for longer may stand at the robot by now, with their hands in it. */
const LONGEST_WAIT_MS = 20_000;

function followUser(): { mayHaveGone: () => boolean; unfollow: () => void } {
  let lastPress = Date.now();
  const end = new AbortController();
  const notePress = () => {
    lastPress = Date.now();
  };
  for (const type of ['pointerdown', 'keydown']) {
    window.addEventListener(type, notePress, { capture: true, signal: end.signal });
  }
  return { mayHaveGone: () => !isWithin(LONGEST_WAIT_MS, lastPress), unfollow: () => end.abort() };
}

export interface StartRun {
  /** Starts an idle run, or resumes a paused one, once all questions have been answered. */
  start: () => void;
  question: StartQuestion | null;
  /** Goes on with the next question, or starts. */
  confirm: () => void;
  cancel: () => void;
  /** Stops what shakes, then goes on. */
  stopShaking: () => void;
  isStarting: boolean;
  shakingModule: AttachedModule | null;
  missingSteps: SetupStepKey[];
}

/** The one way from the start button to a run that moves: whatever is asked, offsets and camera always come first. */
export function useStartRun(
  run: RobotRun | undefined,
  robotName: string,
  attachedModules: readonly AttachedModule[],
  isOnDevice = false,
  /** The user is being asked whether the run shall be cancelled. */
  isCanceling = false,
): StartRun {
  const runId = run?.id ?? '';
  const isIdle = run?.status === 'idle';
  const hasCameraSettings = run?.cameraSettings != null;
  // While a run is under way nobody can begin anything else, and the robot's own screen tells of whoever does.
  const mayBeOccupied = isIdle && !isOnDevice;
  const host = useApiHost();
  const navigate = useNavigate();
  const isOnShow = useIsOnShow();
  const dispatch = useAppDispatch();
  const showFailure = useFailureToast();
  const { refetch } = useNotifyRunQuery(runId || null);
  const robot = useDiscoveredRobot(robotName);
  const robotType = useRobotType(robotName);
  const trackEvent = useTrackEvent();
  const robotAnalyticsData = useRobotAnalyticsData(robotName);
  const { trackProtocolRunEvent } = useTrackProtocolRunEvent(runId, robotName);
  const { reportCameraEnablementSettings } = useCameraAnalytics({ robotType, source: 'runRecord' });

  const [question, setQuestion] = useState<StartQuestion | null>(null);
  const [isStarting, setIsStarting] = useState(false);

  const camera = useAppSelector(state => selectRunCameraEnablement(state, runId));
  const isCameraKnown = useRobotCameraSettings({ staleTime: Number.POSITIVE_INFINITY }).data !== undefined;
  const missingSteps = useAppSelector(state => selectMissingSetupSteps(state, runId)).filter(
    step => !STEPS_WITHOUT_QUESTION.includes(step),
  );
  const isAttachmentConfirmed = useAppSelector(getIsHeaterShakerAttached);
  const isStorageFull = useIsRobotStorageFull();
  const usesHeaterShaker =
    useMostRecentRunAnalysis(runId)?.modules.some(({ model }) => model === HEATERSHAKER_MODULE_V1) === true;
  const shakingModules = attachedModules.filter(
    module => module.moduleType === HEATERSHAKER_MODULE_TYPE && module.data.speedStatus !== 'idle',
  );

  const areOffsetsApplied = useAppSelector(state => selectAreOffsetsApplied(state, runId));
  const needsOffsets = isIdle && (isOnDevice || robotType === QM3_ROBOT_TYPE) && !areOffsetsApplied;

  const actions: DocumentedAction[] = [
    ...(isIdle && !hasCameraSettings ? (['update_camera_settings_for_run'] as const) : []),
    ...(needsOffsets ? (['apply_offsets'] as const) : []),
    'play_run',
  ];
  const { documentationState, clearDocreport } = useReusableDocumentationState(actions, runId);
  const { playAndWait, pause } = useRunControls(runId, undefined, documentationState);
  const latestIsCanceling = useLatest(isCanceling);
  const { mutateAsync: deleteMaintenanceRun } = useDeleteMaintenanceRunMutation(documentationState, []);
  const { mutateAsync: addCameraSettings } = useAddCameraSettingsToRunMutation(documentationState);
  const { applyOffsets } = useApplyLPCOffsetsToRun(runId, documentationState);
  const { createLiveCommand } = useCreateLiveCommandMutation(useDocumentationState());

  // Who has confirmed the labware on the robot's own screen stands before it, and has seen the rest there.
  const isStepMissing = isOnDevice ? missingSteps.includes(LABWARE_SETUP_STEP_KEY) : missingSteps.length > 0;
  const questions = isOnDevice ? ON_DEVICE_QUESTIONS : QUESTIONS;
  const isAsked: Record<StartQuestion, boolean> = {
    storage: isStorageFull,
    shaking: shakingModules.length > 0 && usesHeaterShaker,
    'missing-steps': isIdle && isStepMissing,
    attachment: isIdle && usesHeaterShaker && !isAttachmentConfirmed,
  };

  function askFrom(index: number): void {
    const next = questions.slice(index).find(candidate => isAsked[candidate]) ?? null;
    setQuestion(next);
    if (next === null) void proceed();
  }

  async function proceed(): Promise<void> {
    setIsStarting(true);
    const user = followUser();
    try {
      // First, as nothing is sent where some are missing: saved camera choices can't be changed any more.
      if (needsOffsets) {
        await applyOffsets();
        dispatch(appliedOffsetsToRun(runId));
      }
      if (isIdle && !hasCameraSettings && isCameraKnown) {
        if (mayBeOccupied) await takeOver();
        await saveCameraSettings();
      }
      // Somebody may also have begun while the user wrote a note.
      if (mayBeOccupied) await endMaintenanceRun(await takeOver());
      if (user.mayHaveGone()) throw tell(new UnansweredPressError(false));
      // As with a run under way, nothing moves while they think about it.
      if (latestIsCanceling.current) throw new DocumentedMutationError('no_longer_wanted');
      await playAndWait(isIdle ? null : undefined);
      report();
      // A second press must not send the robot a second start while the run still looks idle.
      const { data: startedRun } = await refetch();
      if (latestIsCanceling.current && startedRun?.data.status === 'running') pause();
      // Who has gone elsewhere meanwhile stays there.
      if (isIdle && !isOnDevice && isOnShow())
        void navigate(`/devices/${robotName}/protocol-runs/${runId}/run-preview`);
    } catch {
      // Told by the write that failed; a cancelled note leaves everything as it was.
    } finally {
      user.unfollow();
      clearDocreport();
      setIsStarting(false);
    }
  }

  async function saveCameraSettings(): Promise<void> {
    const settings = {
      cameraEnabled: camera.enabled,
      liveStreamEnabled: camera.liveStreamEnabled,
      errorRecoveryCameraEnabled: camera.recoveryEnabled,
    };
    await addCameraSettings({ runId, settings }).catch((error: Error) => {
      // Whoever cancels the note doesn't want to start, and would be asked for it again by the next write.
      if (isDocumentedMutationError(error)) throw error;
      throwIfSilent(error);
      log.warn('Failed to save camera settings, proceeding anyway', error.message);
    });
  }

  /** Somebody may measure labware or change a pipette there, with their hands in the robot. */
  async function takeOver(): Promise<string | null> {
    return confirmTakeover(host).catch((error: Error) => {
      throw tell(error);
    });
  }

  /** Closes their wizard: it would go on telling them to reach into a robot that moves. */
  async function endMaintenanceRun(id: string | null): Promise<void> {
    if (id === null) return;
    await deleteMaintenanceRun(id).catch((error: Error) => {
      if (isDocumentedMutationError(error)) throw error;
      throwIfSilent(error);
      log.warn('The maintenance run was not ended, proceeding anyway', error.message);
    });
  }

  /** Whoever stands before the robot no longer waits for its start when it can be reached again. */
  function throwIfSilent(error: Error): void {
    if (hasNoAnswer(error)) throw tell(error);
  }

  function tell(error: Error): Error {
    showFailure(error);
    return error;
  }

  function report(): void {
    if (isIdle) {
      trackEvent({
        name: ANALYTICS_PROCEED_TO_RUN,
        properties: { robotSerialNumber: getRobotSerialNumber(robot) },
      });
    }
    trackProtocolRunEvent(
      isIdle
        ? { name: ANALYTICS_RUN_EVENTS.START, properties: robotAnalyticsData ?? undefined }
        : { name: ANALYTICS_RUN_EVENTS.RESUME },
    );
    reportCameraEnablementSettings({
      cameraEnabled: camera.enabled,
      liveFeedEnabled: camera.liveStreamEnabled,
      recoveryCaptureEnabled: camera.recoveryEnabled,
    });
  }

  return {
    start: () => {
      if (!isStarting && question === null) askFrom(0);
    },
    question,
    confirm: () => {
      if (question !== null) askFrom(questions.indexOf(question) + 1);
    },
    cancel: () => setQuestion(null),
    stopShaking: () => {
      if (question !== 'shaking') return;
      setQuestion(null);
      setIsStarting(true);
      const stops = shakingModules.map(({ id, moduleModel }) =>
        createLiveCommand({
          command: { commandType: 'heaterShaker/deactivateShaker', params: { moduleId: id } },
        }).catch((error: Error) => {
          log.error(
            `error setting module status with command type heaterShaker/deactivateShaker: ${error.message}`,
            moduleModel,
          );
          throwIfSilent(error);
        }),
      );
      // The run begins when nothing shakes any more, or when it is sure that it can't be stopped.
      void Promise.all(stops)
        .then(
          () => true,
          () => false,
        )
        .then(goesOn => {
          setIsStarting(false);
          if (goesOn) askFrom(questions.indexOf('shaking') + 1);
        });
    },
    isStarting,
    shakingModule: shakingModules[0] ?? null,
    missingSteps,
  };
}
