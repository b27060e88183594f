/*
 * Pairs the modules of a run's protocol with those attached to the robot. The run gives an
 * analysis, whose modules are located on the deck, matched with attached ones and marked with
 * whatever fixture is in their way. The resulting record by module id is then used to find missing
 * and spare modules. Results are memoized, so the fallback values have to keep their identity
 * between renders.
 */
import { useMemo } from 'react';
import { useAttachedModules } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import type { Id } from '#core/data/robot-query.ts';
import { getProtocolModulesInfo } from '#core/helpers/analysis.ts';
import { useDiscoveredRobot } from '#core/robots/hooks.ts';
import { useMostRecentRunAnalysis, useStoredAnalysisForRun } from '#core/runs/run-protocol.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import { getDeckDefFromRobotType } from '#definitions/deck/lookups.ts';
import type { CutoutConfig } from '#definitions/deck/types.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import {
  findConflictedFixture,
  getUnmatchedModulesForProtocol,
  type ModuleRenderInfoForProtocol,
  matchProtocolModulesToAttached,
  type UnmatchedModules,
} from './module-matching.ts';

/**
 * Shared with useIsRobotBusy, which uses it for its optional polling.
 */
export const HARDWARE_POLL_MS = 5000;

/**
 * Kept outside the hook because a new default array on each render would make the memo below run
 * again every time.
 */
const NO_CONFIGURATION: CutoutConfig[] = [];
const NO_MODULES: UnmatchedModules = { missingModuleIds: [], remainingAttachedModules: [] };

/** The robot's own analysis of the run's protocol, else the one that this computer made. */
export function useAnalysisForRun(runId: Id): ProtocolAnalysis | null {
  const robotAnalysis = useMostRecentRunAnalysis(runId);
  // Called even when the robot's analysis is there, since hooks can't be called conditionally.
  const storedAnalysis = useStoredAnalysisForRun(runId);
  return robotAnalysis ?? storedAnalysis;
}

/** By module id, in the order of their slots. */
export function useModuleRenderInfoForProtocolById(
  runId: Id,
  poll = false,
): Record<string, ModuleRenderInfoForProtocol> {
  const analysis = useAnalysisForRun(runId);
  const { data: deckConfiguration = NO_CONFIGURATION } = useNotifyDeckConfigurationQuery({
    refetchInterval: HARDWARE_POLL_MS,
  });
  // Without poll this is false, which turns the interval off; the deck configuration above is
  // refetched either way.
  const attachedModules = useAttachedModules({ refetchInterval: poll && HARDWARE_POLL_MS });
  return useMemo(() => {
    if (analysis === null) return {};
    // An analysis that names no robot type is taken to be for the newer robot.
    const robotType = analysis.robotType ?? QM3_ROBOT_TYPE;
    // Load order matters for matching: when one module could serve two, the first in this list
    // gets it. The sort by slot comes only after that.
    const infos = getProtocolModulesInfo(analysis, getDeckDefFromRobotType(robotType)).sort(
      (a, b) => a.protocolLoadOrder - b.protocolLoadOrder,
    );
    const modules = matchProtocolModulesToAttached(attachedModules, infos, deckConfiguration, robotType)
      .map(module => ({
        ...module,
        conflictedFixture: findConflictedFixture(module, deckConfiguration, robotType),
      }))
      .sort((a, b) => a.slotName.localeCompare(b.slotName));
    // The slot order survives as the insertion order of the keys, which JavaScript keeps for ids
    // that aren't plain integers.
    return Object.fromEntries(modules.map(module => [module.moduleId, module]));
  }, [analysis, deckConfiguration, attachedModules]);
}

export function useUnmatchedModulesForProtocol(robotName: string | null, runId: Id): UnmatchedModules {
  // For a robot that isn't discovered nothing is reported, instead of every module counting as
  // missing.
  const isKnown = useDiscoveredRobot(robotName) !== null;
  const modules = useModuleRenderInfoForProtocolById(runId);
  const attachedModules = useAttachedModules();
  return useMemo(
    () => (isKnown ? getUnmatchedModulesForProtocol(Object.values(modules), attachedModules) : NO_MODULES),
    [isKnown, modules, attachedModules],
  );
}
