/*
 * Gives components a `startUpdate` function and supplies each run with what it needs from React.
 * The hooks work out the host, the documentation state and the mutations on each render, and a
 * run, which outlives many renders, reads them through `latest` when it needs them. One abort
 * controller per run, kept in `currentRun`, ends a run when the component goes, when another run
 * replaces it or when its session has left the store.
 */
import { useEffect, useMemo, useRef } from 'react';
import { useReusableDocumentationState } from '#core/access/useDocumentationState.ts';
import { cancelRobotUpdateSession } from '#core/api/server.ts';
import type { DocumentedAction } from '#core/data/documentation-state.ts';
import {
  useCancelRobotUpdateSessionMutation,
  useCommitRobotUpdateSessionMutation,
  useCreateRobotUpdateSessionMutation,
  useRestartRobotMutation,
} from '#core/data/system-writes.ts';
import { useLatest } from '#core/data/useLatest.ts';
import { robotUpdateStart } from '#core/robot-update/actions.ts';
import { getRobotUpdateRobot, getRobotUpdateSession } from '#core/robot-update/selectors.ts';
import { useAppStore } from '#core/store/hooks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { RobotUpdateStarter } from './robot-update-context.ts';
import type { RobotUpdateMutations } from './run-context.ts';
import {
  getRobotUpdateUserNotes,
  isAccessControlActive,
  useRobotUpdateSessionHost,
  withoutRobotCredentials,
  withSecureTransport,
} from './update-host.ts';
import { runRobotUpdate } from './update-run.ts';

const DOCUMENTED_ACTIONS: readonly DocumentedAction[] = ['update_robot_software', 'restart_robot'];

/** Runs updates of robots, one at a time, for as long as the component is there. */
export function useRobotUpdateStarter(): RobotUpdateStarter {
  const store = useAppStore();
  const { t } = useTranslation(['device_settings', 'shared', 'branded']);
  const host = useRobotUpdateSessionHost();
  // The documentation state is requested with this host, because `writeHost` can only be chosen
  // once that state is known.
  const plainHost = useMemo(() => host && withoutRobotCredentials(host), [host]);
  const robotName = host?.robotName ?? null;
  const { documentationState, clearDocreport } = useReusableDocumentationState(
    DOCUMENTED_ACTIONS,
    robotName,
    { robotName, hostOverride: plainHost },
  );
  const isProtected = isAccessControlActive(documentationState);
  // Only a robot with active access control is written to with the full host over secure
  // transport. Otherwise the credentials stay out of the requests.
  const writeHost = useMemo(
    () => (host && isProtected ? withSecureTransport(host) : plainHost),
    [host, isProtected, plainHost],
  );
  const creation = useCreateRobotUpdateSessionMutation(documentationState, undefined, writeHost);
  const cancellation = useCancelRobotUpdateSessionMutation(documentationState, undefined, writeHost);
  const commit = useCommitRobotUpdateSessionMutation(documentationState, undefined, writeHost);
  const restart = useRestartRobotMutation(documentationState, undefined, writeHost);
  const mutations: RobotUpdateMutations = {
    // Asks every robot to commit and restart by itself. Whether it will is read from its answer,
    // in `startRobotUpdateSession`.
    createSession: sessionPath => creation.mutateAsync({ sessionPath, autoCommitAndRestart: true }),
    cancelSession: pathPrefix => cancellation.mutateAsync({ pathPrefix }),
    commitSession: commit.mutateAsync,
    restartRobot: () => restart.mutateAsync(),
  };

  const latest = useLatest({ t, host, writeHost, documentationState, clearDocreport, mutations });
  const currentRun = useRef<AbortController | null>(null);
  // The ref is read at unmount, not at mount, so the run that is current by then is aborted.
  useEffect(() => () => currentRun.current?.abort(), []);

  return useMemo(() => {
    /** Whether the component has been drawn with the robot that is being updated. */
    function isHostConfigReady(): boolean {
      const robot = getRobotUpdateRobot(store.getState());
      // After a start for robot B, the last render may still belong to robot A. Until the names
      // agree, A's host must not be used for B.
      return robot !== null && latest.current.host?.robotName === robot.name;
    }

    function getDocumentationState() {
      // Reports loading while the names differ, which keeps `waitForUpdateHostReady` waiting
      // instead of using another robot's state.
      return isHostConfigReady() ? latest.current.documentationState : { isLoading: true as const };
    }

    /** The next update of the same robot ends its open session by itself. */
    function leaveSessionOfOtherRobot(nextRobotName: string): void {
      const { pathPrefix, robotName: formerRobotName } = getRobotUpdateSession(store.getState()) ?? {};
      const { writeHost, documentationState } = latest.current;
      // Without a path prefix there is no session to cancel.
      if (!pathPrefix || !writeHost || formerRobotName === nextRobotName) return;
      const userNotes = getRobotUpdateUserNotes(documentationState);
      // Nobody waits for this request, and its failure must not hold up the new update, so it is
      // swallowed.
      cancelRobotUpdateSession({ ...writeHost, isAutomatic: true }, pathPrefix, userNotes).catch(() => {});
    }

    function startUpdate(robotName: string, systemFile: string | null = null): void {
      // A run whose session is gone may wait for a robot that never comes back.
      if (currentRun.current !== null && getRobotUpdateSession(store.getState()) !== null) return;
      currentRun.current?.abort();
      const run = new AbortController();
      currentRun.current = run;

      // Reads the former session from the store, so it has to come before `robotUpdateStart` is
      // dispatched.
      leaveSessionOfOtherRobot(robotName);
      latest.current.clearDocreport();
      store.dispatch(robotUpdateStart(robotName, systemFile));
      void runRobotUpdate({
        store,
        // Throws once the run is aborted, so a run stops at its next dispatch at the latest, even
        // if the step before it took no notice of the signal.
        dispatch(action) {
          // Its user has left: a robot that answers after all must not be updated behind their back.
          if (getRobotUpdateSession(store.getState()) === null) run.abort();
          run.signal.throwIfAborted();
          store.dispatch(action);
        },
        robotName,
        systemFile,
        getAccessToken: () =>
          isAccessControlActive(getDocumentationState()) ? (latest.current.host?.token ?? null) : null,
        getDocumentationState,
        isHostConfigReady,
        // Fetched for each call, so that a request goes out with the mutations of the last render,
        // not those from the start of the run.
        getMutations: () => latest.current.mutations,
        signal: run.signal,
        t: latest.current.t,
      }).finally(() => {
        // A replaced run may settle after its successor has begun. Without this comparison it
        // would clear the successor's controller, and unmounting could no longer abort that run.
        if (currentRun.current === run) currentRun.current = null;
      });
    }

    return { startUpdate };
  }, [store, latest]);
}
