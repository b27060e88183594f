/*
 * Takes a position check from the request to start it up to its end, and gathers the props that
 * its screens need. `launchLPC` only sets state and stores a pending promise; once documentation
 * and offsets are ready, an effect creates the maintenance run, uploads the labware definitions
 * and settles that promise. The check shows while `lpcProps` isn't null, which needs
 * `definitionsUploaded`, so `reset` is what hides it. It can end by `close`, by another client's
 * takeover or by removal of the page, and `isClosing` keeps the latter two from interfering with a
 * close under way.
 */
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import type { LegacyLabwareOffset } from '#contract/robot-api/runs.ts';
import {
  type DocumentationState,
  type DocumentedAction,
  isDocumentationReady,
} from '#core/data/documentation-state.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useCreateLabwareDefinitionMutation } from '#core/data/maintenance-run-writes.ts';
import { useNotifyDeckConfigurationQuery, useNotifyRunQuery } from '#core/data/notified-queries.ts';
import type { Id } from '#core/data/robot-query.ts';
import { useIsOnShow } from '#core/data/useIsOnShow.ts';
import { useFailureToast } from '#core/frame/failures.ts';
import { useToaster } from '#core/frame/toaster-context.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import { useMaintenanceDocumentationStates } from '#core/runs/useMaintenanceDocumentationStates.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import type { LPCLabwareState } from '#core/store/position-check/state.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { getLoadedLabwareDefinitions } from '#renderer/commands/text/command-history.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { useIsRobotGone, useTakeover } from '#renderer/wizards/run/robot-watch.ts';
import { useOwnMaintenanceRun } from '#renderer/wizards/run/useOwnMaintenanceRun.ts';
import { useRemoval } from '#renderer/wizards/run/useRemoval.ts';
import { selectLPCState } from '../selectors.ts';
import { type LPCAnalytics, useLPCAnalytics } from './useLPCAnalytics.ts';
import { usePositionCheckState } from './usePositionCheckState.ts';
import { useStoredOffsets } from './useStoredOffsets.ts';

const log = createLogger('position check');

const LPC_RUN_REFETCH_MS = 5000;
/**
 * One shared array, so that the definitions keep their identity between renders while there is no
 * analysis.
 */
const NO_DEFINITIONS: LabwareDefinition[] = [];

/** What the screens of a check get, on either kind of robot. */
export interface LPCProps {
  onCloseClick: () => void;
  isClosing: boolean;
  runId: string;
  robotType: RobotType;
  deckConfig: readonly CutoutConfig[];
  labwareDefs: readonly LabwareDefinition[];
  labwareInfo: LPCLabwareState;
  analysis: CompletedProtocolAnalysis;
  protocolName: string;
  maintenanceRunId: string;
  /** The older robot keeps offsets in the run. */
  qm2Offsets: LegacyLabwareOffset[];
  /** Those of them that the maintenance run has: the robot adds them to each place that it moves to. */
  offsetsAtLaunch: LegacyLabwareOffset[];
  analytics: LPCAnalytics;
  commandDocState: DocumentationState;
  actionsToDocument: readonly DocumentedAction[];
  addActionToDocument: (action: DocumentedAction) => void;
}

export interface LPCLauncher {
  /** Resolves when the check has a maintenance run. Rejects when there will be none; the user has been told why. */
  launchLPC: () => Promise<void>;
  isLaunchingLPC: boolean;
  /** The newer robot's offsets for the run aren't known yet. */
  isZevoLPCInitializing: boolean;
  showLPC: boolean;
  /** Null unless the check is to be shown. */
  lpcProps: LPCProps | null;
}

/**
 * The two ends of the promise that `launchLPC` returned, kept until the launch takes them or the
 * user cancels.
 */
interface PendingLaunch {
  resolve: () => void;
  reject: (error: unknown) => void;
}

/**
 * Starts position checks of a run, and keeps what the newer robot knows of its offsets in the store. Called once by a
 * page, which shows the check and gives the launcher to all that start one.
 */
export function useLPCLauncher({
  runId,
  robotType,
  protocolName,
}: {
  runId: Id;
  robotType: RobotType;
  protocolName: string | null;
}): LPCLauncher {
  const isZevo = robotType === QM3_ROBOT_TYPE;
  const run = useNotifyRunQuery(runId, { refetchInterval: LPC_RUN_REFETCH_MS }).data?.data ?? null;
  const analysis = useMostRecentRunAnalysis(runId);
  const labwareDefs = analysis ? getLoadedLabwareDefinitions(analysis.commands) : NO_DEFINITIONS;
  const deckConfig = useNotifyDeckConfigurationQuery().data ?? null;
  const offsets = useStoredOffsets({ runId, robotType, protocolData: analysis, labwareDefs });
  const hasState = useAppSelector(state => Boolean(runId) && selectLPCState(state, runId ?? '') !== null);
  const isZevoLPCInitializing = offsets.storedOffsets === null || !hasState;
  const analytics = useLPCAnalytics({ runId, robotType });
  const showFailure = useFailureToast();
  const { makeToast } = useToaster();
  const { t } = useTranslation('labware_position_check');
  const isRobotGone = useIsRobotGone();
  const isOnShow = useIsOnShow();

  // Stays true for the whole check, as it enables the documentation, while `isLaunching` ends when
  // the definitions are uploaded.
  const [launchRequested, setLaunchRequested] = useState(false);
  const [isLaunching, setIsLaunching] = useState(false);
  const [definitionsUploaded, setDefinitionsUploaded] = useState(false);
  const [offsetsAtLaunch, setOffsetsAtLaunch] = useState<LegacyLabwareOffset[]>([]);
  const [isClosing, setIsClosing] = useState(false);
  // Remembers a failed attempt to close, so that the second one can leave regardless.
  const hasFailedToClose = useRef(false);
  /** Null once the user hasn't waited for it. */
  const lastClosing = useRef<symbol | null>(null);
  const pendingLaunch = useRef<PendingLaunch | null>(null);

  const documentation = useMaintenanceDocumentationStates('lpc_flow', {
    enabled: launchRequested,
    onCancel: () => {
      // Settles the promise before the state is reset, or the caller of `launchLPC` would wait
      // forever. There is none to settle once the launch has taken it.
      pendingLaunch.current?.reject(new Error('Documentation cancelled'));
      pendingLaunch.current = null;
      reset();
    },
  });
  const { commandDocState } = documentation;
  const maintenanceRun = useOwnMaintenanceRun({ documentation, endAction: 'end_lpc_flow' });
  const { runId: maintenanceRunId } = maintenanceRun;
  const { createLabwareDefinition } = useCreateLabwareDefinitionMutation(commandDocState);

  usePositionCheckState({
    ...offsets,
    runId,
    isZevo,
    run,
    protocolName,
    protocolData: analysis,
    labwareDefs,
    maintenanceRunId,
  });

  // Changes local state alone. Ending or forgetting the maintenance run is up to the caller.
  function reset(): void {
    setLaunchRequested(false);
    setIsLaunching(false);
    setDefinitionsUploaded(false);
  }

  function launchLPC(): Promise<void> {
    // A call during a launch starts nothing and resolves at once, without waiting for the first.
    // The ref covers a second call before the next render, when `isLaunching` is still false.
    if (isLaunching || pendingLaunch.current !== null) {
      log.warn('Attempted to launch LPC while already launching.');
      return Promise.resolve();
    }
    analytics.reportLaunchLpcWizard();
    setLaunchRequested(true);
    setIsLaunching(true);
    return new Promise((resolve, reject) => {
      pendingLaunch.current = { resolve, reject };
    });
  }

  // The newer robot also has to wait for its stored offsets; the older one takes its offsets from
  // the run.
  const isReady =
    !documentation.isLoading && isDocumentationReady(commandDocState) && !(isZevo && isZevoLPCInitializing);
  // An effect event, so that it reads the latest run and definitions without their changes firing
  // the effect again.
  const launch = useEffectEvent(async () => {
    const pending = pendingLaunch.current;
    // Taken out before the first await, so a second firing finds null and doesn't create another
    // maintenance run.
    pendingLaunch.current = null;
    if (pending === null) return;
    try {
      const labwareOffsets = getLegacyOffsets(run);
      // The older robot's maintenance run gets the offsets of the run; for the newer one none are
      // passed.
      const id = await maintenanceRun.create(isZevo ? {} : { labwareOffsets });
      // Kept apart from `qm2Offsets`, which follows the run as it is fetched again.
      setOffsetsAtLaunch(labwareOffsets);
      await Promise.all(
        labwareDefs.map(labwareDef => createLabwareDefinition({ maintenanceRunId: id, labwareDef })),
      );
      // Set after all uploads, since it is what lets the screens appear. One failed upload leads
      // to the catch instead.
      setDefinitionsUploaded(true);
      setIsLaunching(false);
      pending.resolve();
    } catch (error) {
      if (!isOnShow()) return;
      showFailure(error);
      // The robot would count as busy.
      await maintenanceRun.end({ asksForNote: false }).catch(() => {});
      reset();
      pending.reject(error);
    }
  });
  useEffect(() => {
    if (isLaunching && isReady) void launch();
  }, [isLaunching, isReady]);

  /** The robot hears of it when it can. */
  function closeAtOnce(): void {
    // Makes a `close` that is still waiting see that it has been overtaken, so it neither resets
    // nor shows a failure later.
    lastClosing.current = null;
    void maintenanceRun.endInBackground();
    hasFailedToClose.current = false;
    reset();
  }

  async function close(): Promise<void> {
    // Comes before the check of `isClosing`, so the user can leave a robot that has gone even
    // while a normal close is waiting.
    if (isRobotGone) closeAtOnce();
    if (isRobotGone || isClosing) return;
    // A fresh symbol marks this attempt; after the wait it is compared with `lastClosing` to see
    // whether the attempt still counts.
    const closing = Symbol();
    lastClosing.current = closing;
    setIsClosing(true);
    try {
      await maintenanceRun.end({ asksForNote: true });
      if (lastClosing.current !== closing) return;
      hasFailedToClose.current = false;
      reset();
    } catch (error) {
      if (lastClosing.current !== closing) return;
      showFailure(error);
      // A documentation error, such as a cancelled note, doesn't count as a failed attempt, so the
      // next one isn't forced through.
      if (isDocumentedMutationError(error)) return;
      // Whoever tries a second time may leave, whatever the robot says.
      if (hasFailedToClose.current) closeAtOnce();
      else hasFailedToClose.current = true;
    } finally {
      setIsClosing(false);
    }
  }

  function tellOfEnd(): void {
    // Without uploaded definitions no check was on the screen, so there is nothing to tell.
    if (definitionsUploaded) {
      makeToast(t('check_was_ended'), 'warning', { closeButton: true, disableTimeout: true });
    }
  }

  useTakeover(maintenanceRunId, () => {
    // While closing, the run ends by the user's own wish and needs no warning.
    if (isClosing) return;
    maintenanceRun.forget();
    reset();
    // Still sees `definitionsUploaded` as it was in this render, so the reset just before doesn't
    // suppress the notice.
    tellOfEnd();
  });
  useRemoval(() => {
    if (isClosing) return;
    void maintenanceRun.endInBackground();
    tellOfEnd();
  });

  // Filtering makes a new array each time; the memo keeps it the same until the run changes.
  const qm2Offsets = useMemo(() => getLegacyOffsets(run), [run]);
  // Each part has to be there. The name is compared with null, so an empty protocol name doesn't
  // hide the check.
  const lpcProps: LPCProps | null =
    runId && definitionsUploaded && maintenanceRunId && protocolName !== null && analysis && deckConfig
      ? {
          ...documentation,
          onCloseClick: () => void close(),
          isClosing,
          runId,
          robotType,
          deckConfig,
          labwareDefs,
          labwareInfo: offsets.labwareInfo,
          analysis,
          protocolName,
          maintenanceRunId,
          qm2Offsets,
          offsetsAtLaunch,
          analytics,
        }
      : null;
  const showLPC = lpcProps !== null;
  return {
    launchLPC,
    isLaunchingLPC: !showLPC && (isLaunching || documentation.isLoading),
    isZevoLPCInitializing,
    showLPC,
    lpcProps,
  };
}

function getLegacyOffsets(run: { labwareOffsets?: readonly object[] } | null): LegacyLabwareOffset[] {
  // Keeps the offsets that have a `location` key and drops the others. Without a run, or without
  // offsets in it, the list is empty.
  return (run?.labwareOffsets ?? []).filter((offset): offset is LegacyLabwareOffset => 'location' in offset);
}
