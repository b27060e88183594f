/*
 * Feeds the robot's live data into the functions that list required and missing hardware.
 * Instruments, modules, deck configuration and compatibility give a memoized list of required
 * items, which together with the compatibility gives what is missing or in conflict.
 * useRunHardwareStatus joins the two steps for one analysis. The hooks at the end start from a
 * protocol id, take the newest analysis and either follow the same path or read a single part of
 * it.
 */
import { useMemo } from 'react';
import { useInstrumentsQuery, useModulesQuery } from '#core/data/hardware-queries.ts';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import type { Id } from '#core/data/robot-query.ts';
import { useNewestProtocolAnalysis } from '#core/runs/run-protocol.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import type { ProtocolAnalysis, RunTimeParameter } from '#definitions/protocol/types.ts';
import {
  DECK_CONFIGURATION_POLL_MS,
  useDeckConfigurationCompatibility,
} from '#renderer/devices/deck-configuration/useDeckConfigurationCompatibility.ts';
import { getRequiredLabwareQuantities, type LabwareQuantity } from '../labware-quantities.ts';
import {
  getMissingHardwareAndSlotConflicts,
  getRequiredProtocolHardware,
  type MissingHardware,
  type ProtocolHardware,
} from './required-hardware.ts';

export interface RequiredProtocolHardware {
  requiredProtocolHardware: ProtocolHardware[];
  /**
   * While this is true the list isn't final: it is empty without an analysis, and items may show
   * as unconnected only because the robot hasn't answered.
   */
  isLoading: boolean;
}

export interface HardwareStatus extends MissingHardware {
  isLoading: boolean;
}

/** What the protocol needs, and which of it the newer robot has. It loads until there is a finished analysis. */
export function useRequiredProtocolHardwareFromAnalysis(
  analysis: ProtocolAnalysis | null,
): RequiredProtocolHardware {
  const instruments = useInstrumentsQuery();
  const modules = useModulesQuery();
  const deckConfiguration = useNotifyDeckConfigurationQuery({
    refetchInterval: DECK_CONFIGURATION_POLL_MS,
  }).data;
  // Fixed to QM3_ROBOT_TYPE, whereas useMissingHardwareAndSlotConflicts takes the robot type from
  // its caller.
  const compatibility = useDeckConfigurationCompatibility(QM3_ROBOT_TYPE, analysis);
  // Empty lists stand in for answers that haven't come. The fallbacks are made inside the memo and
  // the raw data are its dependencies, since a new empty array on each render would defeat it.
  const requiredProtocolHardware = useMemo(
    () =>
      analysis === null
        ? []
        : getRequiredProtocolHardware(analysis, {
            instruments: instruments.data?.data ?? [],
            modules: modules.data?.data ?? [],
            deckConfiguration: deckConfiguration ?? [],
            compatibility,
          }),
    [analysis, instruments.data, modules.data, deckConfiguration, compatibility],
  );
  return {
    requiredProtocolHardware,
    isLoading: analysis === null || instruments.isLoading || modules.isLoading,
  };
}

/**
 * The analysis must be the one that the required list was made from, or items of one protocol
 * would be held against the deck needs of another. isLoading is only passed on.
 */
export function useMissingHardwareAndSlotConflicts(
  requiredProtocolHardware: readonly ProtocolHardware[],
  isLoading: boolean,
  robotType: RobotType,
  analysis: ProtocolAnalysis | null,
): HardwareStatus {
  const compatibility = useDeckConfigurationCompatibility(robotType, analysis);
  const missing = useMemo(
    () => getMissingHardwareAndSlotConflicts(requiredProtocolHardware, compatibility),
    [requiredProtocolHardware, compatibility],
  );
  // The outer object is new on each render while the arrays in it stay the same, so effects should
  // depend on the arrays.
  return { ...missing, isLoading };
}

export function useRunHardwareStatus(
  robotType: RobotType,
  analysis: ProtocolAnalysis | null,
): HardwareStatus {
  // Passes the loading state along with the list, so both describe the same analysis.
  const { requiredProtocolHardware, isLoading } = useRequiredProtocolHardwareFromAnalysis(analysis);
  return useMissingHardwareAndSlotConflicts(requiredProtocolHardware, isLoading, robotType, analysis);
}

// --- By the id of a protocol on the robot ---

export function useProtocolHardwareStatus(protocolId: Id): HardwareStatus {
  return useRunHardwareStatus(QM3_ROBOT_TYPE, useNewestProtocolAnalysis(protocolId));
}

export function useRequiredProtocolHardwareById(protocolId: Id): RequiredProtocolHardware {
  return useRequiredProtocolHardwareFromAnalysis(useNewestProtocolAnalysis(protocolId));
}

export function useRequiredProtocolLabwareById(protocolId: Id): LabwareQuantity[] {
  const analysis = useNewestProtocolAnalysis(protocolId);
  // Depends on the analysis and not on its commands, because the fallback array would differ on
  // each render. Without an analysis no labware is required.
  return useMemo(() => getRequiredLabwareQuantities(analysis?.commands ?? []), [analysis]);
}

export function useRunTimeParametersById(protocolId: Id): readonly RunTimeParameter[] {
  // Empty both while there is no analysis and when the protocol has no parameters; the caller
  // can't tell these apart.
  return useNewestProtocolAnalysis(protocolId)?.runTimeParameters ?? [];
}
