/*
 * Holds the writes that restart, reset and turn off a robot, plus the toggle for its lights. The
 * three power writes share a pattern: they first refuse if the robot is occupied, then send their
 * requests in a fixed order with the same notes. After an accepted restart the hooks dispatch
 * actions that mark it as pending and start discovery, so that the window can follow the robot. A
 * reset can succeed in part, and carries what is missing as data rather than as an error.
 */
import type { Action } from '#contract/action.ts';
import { startDiscovery } from '#contract/actions/discovery.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useTrackEvent } from '#core/analytics/useTrackEvent.ts';
import { setLights } from '#core/api/hardware.ts';
import { awaitPresentAnswer, sendToPresentRobot } from '#core/api/present-answer.ts';
import { NOW_OR_NEVER } from '#core/api/request.ts';
import { createLiveCommand } from '#core/api/runs.ts';
import { restartRobot, shutdownRobot } from '#core/api/server.ts';
import type { DocumentationState } from '#core/data/documentation-state.ts';
import type { WriteOptions } from '#core/data/documented-mutation.ts';
import { useLightsQuery } from '#core/data/hardware-queries.ts';
import { useSetLightsMutation } from '#core/data/hardware-writes.ts';
import { documentedWrite } from '#core/data/robot-write.ts';
import {
  IncompleteResetError,
  type ResetRequest,
  resetConfigAndLabwareOffsets,
} from '#core/data/system-writes.ts';
import { tellSilence } from '#core/data/unanswered-press.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { refuseWhileOccupied } from '#core/runs/occupied-robot.ts';
import { useAppDispatch } from '#core/store/hooks.ts';
import { RESTART_PENDING_STATUS, restartStatusChanged } from '#core/store/robot-admin-slice.ts';

const RESTART_DISCOVERY_TIMEOUT_MS = 60_000;
const LIGHTS_POLL_MS = 5000;
/**
 * Limits the wait for the status bar command, which is sent with waitUntilComplete and would
 * otherwise hold up the shutdown.
 */
const SHUTDOWN_STATUS_BAR_TIMEOUT_MS = 10_000;

const log = createLogger('devices');

/** What a window does once a robot has agreed to restart: it follows the robot until that is back. */
export function getRestartStartActions(robotName: string, bootId: string | null): Action[] {
  return [
    restartStatusChanged(robotName, RESTART_PENDING_STATUS, bootId, new Date()),
    startDiscovery(RESTART_DISCOVERY_TIMEOUT_MS),
  ];
}

const useRestart = documentedWrite({
  fire: 'restart',
  documents: 'restart_robot',
  // The occupied check has to come first, since a restart would cut off a run, perhaps one begun
  // from another computer.
  async send(host, _none, notes) {
    await refuseWhileOccupied(host);
    return tellSilence(restartRobot(host, notes, NOW_OR_NEVER));
  },
});

export function useRobotRestart(
  documentationState: DocumentationState,
  robotName: string,
  options: WriteOptions<void, unknown> = {},
) {
  const dispatch = useAppDispatch();
  // The boot ID is the one discovery last reported, or null if the robot or its server health is
  // unknown.
  const bootId = useDiscoveredRobot(robotName)?.serverHealth?.bootId ?? null;
  return useRestart(documentationState, {
    ...options,
    // This replaces the caller's onSuccess from the spread above, so it has to call that one
    // itself. It does so last, when the restart is already marked as pending.
    onSuccess(...result) {
      for (const action of getRestartStartActions(robotName, bootId)) dispatch(action);
      return options.onSuccess?.(...result);
    },
  });
}

/** One write, so that one note is for both: who cancels it keeps everything. */
const useResetAndRestart = documentedWrite({
  fire: 'postResetConfig',
  documents: ['reset_robot_config', 'restart_robot'],
  // An occupied robot, or a reset that fails outright, rejects the write before any restart. Once
  // something has been reset the write succeeds, and each part that failed is collected as a
  // shortfall.
  async send(host, request: ResetRequest, notes) {
    await refuseWhileOccupied(host);
    const shortfalls: IncompleteResetError[] = [];
    const response = await tellSilence(resetConfigAndLabwareOffsets(host, request, notes)).catch(error => {
      if (!(error instanceof IncompleteResetError)) throw error;
      // What was reset needs the restart all the same.
      shortfalls.push(error);
    });
    // A failed restart is turned into a shortfall too, because an error here would make the reset
    // that was already done look as if it had failed.
    await tellSilence(restartRobot(host, notes, NOW_OR_NEVER)).catch(error => {
      shortfalls.push(new IncompleteResetError('restart', error));
    });
    // After a partial reset response is undefined and spreading it adds nothing, so the 200
    // written here stands. The shortfalls come last to replace the data of a real response.
    return { status: 200, statusText: '', ...response, data: shortfalls };
  },
});

/** Makes the robot forget what the request names. It takes a restart to be done with that. */
export function useResetRobotConfigAndRestart(
  documentationState: DocumentationState,
  robotName: string,
  options: WriteOptions<ResetRequest, unknown> = {},
) {
  const dispatch = useAppDispatch();
  const trackEvent = useTrackEvent();
  const showFailure = useFailureToast();
  const bootId = useDiscoveredRobot(robotName)?.serverHealth?.bootId ?? null;
  return useResetAndRestart(documentationState, {
    ...options,
    onSuccess(shortfalls, request) {
      for (const shortfall of shortfalls) showFailure(shortfall);
      trackEvent({ name: 'resetRobotConfig', properties: { ...request } });
      // Only a restart that was accepted is followed. If just the labware offsets failed, there is
      // one toast and the restart is still marked as pending; if the restart failed, there is a
      // toast and no pending status, as the robot isn't going down.
      if (!shortfalls.some(({ missing }) => missing === 'restart')) {
        for (const action of getRestartStartActions(robotName, bootId)) dispatch(action);
      }
      return options.onSuccess?.(shortfalls, request);
    },
  });
}

/** Turns the robot off, its lights first. Started with `mutate()`. */
export const useRobotShutdown = documentedWrite({
  documents: 'shutdown_robot',
  async send(host, _none, notes) {
    await refuseWhileOccupied(host);
    // Lights and status bar are a courtesy: if either fails, a warning is logged and the shutdown
    // goes on.
    await setLights(host, { on: false }, notes).catch(() =>
      log.warn('Unable to set lights before shutdown.'),
    );
    await sendToPresentRobot(host, () =>
      createLiveCommand(
        host,
        { commandType: 'setStatusBar', params: { animation: 'off' } },
        { waitUntilComplete: true, timeout: SHUTDOWN_STATUS_BAR_TIMEOUT_MS },
        notes,
      ),
    ).catch(() => log.warn('Unable to turn off status bar before shutdown.'));
    // It may have been silent meanwhile: nobody expects it to turn itself off when it is back.
    await awaitPresentAnswer(host);
    // This is reached only if the robot has just answered, because a rejection of the wait above
    // isn't caught and ends the write.
    return tellSilence(shutdownRobot(host, notes, NOW_OR_NEVER));
  },
});

/** The deck lights of the page's robot. A change shows at once, and is taken back when the robot refuses it. */
export function useLightsToggle(): { lightsOn: boolean; toggleLights: () => void } {
  const { data } = useLightsQuery({ refetchInterval: LIGHTS_POLL_MS });
  const { setLights, isPending, variables } = useSetLightsMutation(useDocumentationState(), {
    onError: useFailureToast(),
  });
  // While a change is pending the requested value wins over the polled one. If the poll said on, a
  // press sends off and lightsOn is false at once; if the robot refuses, pending ends and the
  // polled value shows again. Before the first answer the lights count as off, so a press then
  // asks for on.
  const lightsOn = (isPending ? variables : data)?.on === true;
  return { lightsOn, toggleLights: () => setLights({ on: !lightsOn }) };
}
