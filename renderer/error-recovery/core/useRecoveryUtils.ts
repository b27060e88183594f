/*
 * Gathers the data, state and actions that the recovery screens share into one props object. The
 * failed command gives the error kind and a first pipette, queries add the run and its
 * instruments, and the chosen option may then put another pipette in the place of the first.
 * Pipette and labware together yield the parameters for picking up tips, which the recovery
 * commands take, so the hooks build on each other in the order in which they stand. The chosen
 * option and the sub-map are state of this hook, and resetting clears them along with the
 * navigation.
 */
import { useMemo, useState } from 'react';
import type { PipetteData } from '#contract/robot-api/hardware.ts';
import { useDocumentationState } from '#core/access/useDocumentationState.ts';
import { useRecoveryAnalytics } from '#core/analytics/useRecoveryAnalytics.ts';
import { getErrorMessage } from '#core/api/request-error.ts';
import { isDocumentedMutationError } from '#core/data/documented-mutation.ts';
import { useInstrumentsQuery } from '#core/data/hardware-queries.ts';
import { useNotifyAllCommandsQuery, useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { useRunCurrentStateQuery } from '#core/data/run-queries.ts';
import { usePlayRunMutation } from '#core/data/run-writes.ts';
import { createLogger } from '#core/helpers/logger.ts';
import { isPartialTipConfig } from '#core/helpers/nozzles.ts';
import { getRunStepCounts } from '#core/helpers/run-steps.ts';
import { getRequiredDeckConfig } from '#definitions/deck-config/deck-configuration.ts';
import { getDeckMapUtils } from './deck-map.ts';
import { getErrorKind, useRecoveryOptionCopy } from './error-kinds.ts';
import { getCommandsAfterFailedCommand } from './failed-command.ts';
import type { RecoveryRouteProps } from './recovery-props.ts';
import type { RecoveryOption } from './route-map.ts';
import { useFailedLabwareUtils } from './useFailedLabwareUtils.ts';
import { type Leadership, useRecoveryCommands } from './useRecoveryCommands.ts';
import { useRecoveryNavigation } from './useRecoveryNavigation.ts';
import { useRecoveryTipStatus } from './useRecoveryTipStatus.ts';
import { useRecoveryToast } from './useRecoveryToast.ts';

const log = createLogger('error recovery');

const NEWEST_COMMANDS = { pageLength: 999 };

/** What the page gives, which mounts the recovery. */
export type RecoverySurroundings = Pick<
  RecoveryRouteProps,
  | 'runId'
  | 'runStatus'
  | 'protocolAnalysis'
  | 'runLwDefsByUri'
  | 'allRunDefs'
  | 'robotType'
  | 'isOnDevice'
  | 'failedCommand'
>;

export interface RecoveryUtilsOptions extends RecoverySurroundings {
  hasLaunchedRecovery: boolean;
  /** Only whoever leads the recovery reads all that its screens need. */
  isActiveUser: boolean;
  leadership: Leadership;
  /** Called whenever the user comes back to the options. */
  onReturn: () => void;
}

/** Everything that the screens of error recovery work with. `reset` forgets where the user was. */
export function useRecoveryUtils({
  hasLaunchedRecovery,
  isActiveUser,
  leadership,
  onReturn,
  ...surroundings
}: RecoveryUtilsOptions): RecoveryRouteProps & { reset: () => void } {
  const { runId, runStatus, protocolAnalysis, runLwDefsByUri, failedCommand } = surroundings;
  // The run's own record of the failed command serves for step counts, pipette and labware. The
  // error kind and the commands that follow are worked out from the whole of failedCommand.
  const failed = failedCommand.byRunRecord;
  const errorKind = useMemo(() => getErrorKind(failedCommand), [failedCommand]);
  const deckConfig = useMemo(() => getRequiredDeckConfig(protocolAnalysis), [protocolAnalysis]);
  const stepCounts = getRunStepCounts(protocolAnalysis?.commands ?? [], failed);
  const analytics = useRecoveryAnalytics();

  // Instruments, current state and commands wait until this user is active. The run record is read
  // without this condition, so it can be there while the others are still empty.
  const whileActive = { enabled: isActiveUser };
  const instruments = useInstrumentsQuery(whileActive).data?.data ?? [];
  const runRecord = useNotifyRunQuery(runId).data?.data ?? null;
  const runCurrentState = useRunCurrentStateQuery(runId, whileActive).data?.data;
  const runCommands = useNotifyAllCommandsQuery(runId, NEWEST_COMMANDS, whileActive).data?.data ?? [];

  const [selectedRecoveryOption, setSelectedRecoveryOption] = useState<RecoveryOption | null>(null);
  const [subMap, updateSubMap] = useState<RecoveryRouteProps['subMapUtils']['subMap']>(null);
  // The hook's own reset is kept out of the navigation props, because callers get a wider one that
  // also clears the state held here.
  const { reset, ...navigation } = useRecoveryNavigation({ runStatus, onReturn });
  const { routeUpdateActions } = navigation;

  // Goes from the pipette's id to its mount by way of the run record, and from the mount to the
  // attached instrument. The result is null while either list lacks the pipette, or when the
  // instrument there is not ok.
  const getPipetteInfo = (pipetteId: string | null): PipetteData | null => {
    const mount = runRecord?.pipettes.find(({ id }) => id === pipetteId)?.mount;
    const isWanted = (instrument: (typeof instruments)[number]): instrument is PipetteData =>
      instrument.ok && instrument.instrumentType === 'pipette' && instrument.mount === mount;
    return instruments.find(isWanted) ?? null;
  };
  // Not every command has a pipette, hence the cast and the null for steps such as moving labware.
  const failedPipetteId = (failed.params as { pipetteId?: string }).pipetteId ?? null;
  // Must come before the final choice of pipette, which reads pipetteIdWithoutTips from its
  // result. That is why it gets the pipette of the failed command and not the one chosen below.
  const tipStatusUtils = useRecoveryTipStatus({
    runId,
    runRecord,
    selectedRecoveryOption,
    failedPipetteId,
    failedPipetteInfo: getPipetteInfo(failedPipetteId),
  });
  // Homing costs whichever tips there are, also those of pipettes that had no part in the failed step.
  const pipetteId =
    (selectedRecoveryOption === 'home-and-retry' ? tipStatusUtils.pipetteIdWithoutTips : null) ??
    failedPipetteId;
  // Looked up a second time, since the pipette may have changed. If the step failed with pipette A
  // and homing left B without tips, then nozzle layout, channels and labware from here on are
  // those of B.
  const failedPipetteInfo = getPipetteInfo(pipetteId);
  const relevantActiveNozzleLayout = runCurrentState?.activeNozzleLayouts[pipetteId ?? ''] ?? null;
  const channels = failedPipetteInfo?.data.channels;

  const failedLabwareUtils = useFailedLabwareUtils({
    failed,
    errorKind,
    pipetteId,
    channels,
    activeNozzleLayout: relevantActiveNozzleLayout,
    runRecord,
    runCommands,
    runCurrentState,
    runLwDefsByUri,
  });
  const tipRackId = failedLabwareUtils.relevantPickUpTipLabware?.id;
  // The first selected well stands for the whole pick-up. With no selection the object is empty,
  // tipWell is undefined, and the commands below get null in place of parameters.
  const [tipWell] = Object.keys(failedLabwareUtils.selectedTipLocations ?? {});

  // The parameters for a pick-up are passed on when pipette, rack and well are all known, and are
  // null otherwise. The toast function is made anew in each render, so it carries the option and
  // step of that render.
  const recoveryCommands = useRecoveryCommands({
    runId,
    failed,
    errorKind,
    selectedRecoveryOption,
    routeUpdateActions,
    analytics,
    leadership,
    pickUpTipParams:
      pipetteId !== null && tipRackId !== undefined && tipWell !== undefined
        ? { pipetteId, labwareId: tipRackId, wellName: tipWell }
        : null,
    reportsTips: tipStatusUtils.reportsTips,
    onResumed: useRecoveryToast({ ...surroundings, stepCounts, selectedRecoveryOption }),
  });

  const play = usePlayRunMutation(useDocumentationState());

  // Resolves to whether the run was told to play again, and turns a failed request into false.
  // Callers have to look at the result, since they get no exception from the request.
  async function resumeRecovery(): Promise<boolean> {
    try {
      await play.mutateAsync(runId);
      return true;
    } catch (error) {
      // A documented mutation error yields false with neither a log entry nor a failure screen.
      // Other errors are logged for everybody, but the failure screen is opened for the active
      // user alone, and false is returned after that has finished.
      if (!isDocumentedMutationError(error)) {
        log.error(`Could not resume recovery: ${getErrorMessage(error)}`);
        if (isActiveUser) await routeUpdateActions.showFailure(error);
      }
      return false;
    }
  }

  return {
    ...surroundings,
    ...navigation,
    errorKind,
    stepCounts,
    commandsAfterFailedCommand: getCommandsAfterFailedCommand(failedCommand, protocolAnalysis),
    currentRecoveryOptionUtils: {
      selectedRecoveryOption,
      setSelectedRecoveryOption: option => {
        setSelectedRecoveryOption(option);
        // The choice belonged to the option before.
        recoveryCommands.ignoreErrorKindThisRun(false);
      },
    },
    subMapUtils: { subMap, updateSubMap },
    hasLaunchedRecovery,
    recoveryActionMutationUtils: { resumeRecovery, isResumeRecoveryLoading: play.isLoading },
    recoveryCommands,
    failedPipetteUtils: {
      failedPipetteInfo,
      relevantActiveNozzleLayout,
      isPartialTipConfigValid:
        channels !== undefined &&
        relevantActiveNozzleLayout !== null &&
        isPartialTipConfig({
          channel: channels,
          activeNozzleCount: relevantActiveNozzleLayout.activeNozzles.length,
        }),
    },
    failedLabwareUtils,
    deckMapUtils: getDeckMapUtils({
      ...surroundings,
      ...navigation,
      deckConfig,
      runRecord,
      failedLabwareUtils,
    }),
    tipStatusUtils,
    getRecoveryOptionCopy: useRecoveryOptionCopy(),
    analytics,
    // The call inside goes to the navigation's reset from above, not to this property, so it does
    // not recurse.
    reset: () => {
      reset();
      setSelectedRecoveryOption(null);
      updateSubMap(null);
    },
  };
}
