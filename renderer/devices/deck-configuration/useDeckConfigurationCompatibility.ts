/*
 * Joins the polled deck configuration with the addressable areas a protocol uses and hands both to
 * getCutoutCompatibility. The result is memoized, so it is worked out again when the robot type,
 * the configuration or the analysis changes.
 */
import { useMemo } from 'react';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutCompatibility } from '#definitions/deck-config/changes.ts';
import { getAddressableAreasInProtocol } from '#definitions/protocol/load-commands.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { getCutoutCompatibility } from './compatibility.ts';

export const DECK_CONFIGURATION_POLL_MS = 5000;

/**
 * One shared array, so that a render without a result returns the same reference as the last and
 * doesn't set off a caller's effects.
 */
const NONE: CutoutCompatibility[] = [];

/** What a protocol needs in each cutout beside what the robot has there. Empty for the older robot. */
export function useDeckConfigurationCompatibility(
  robotType: RobotType,
  analysis: ProtocolAnalysis | null,
): CutoutCompatibility[] {
  const { data: deckConfiguration } = useNotifyDeckConfigurationQuery({
    refetchInterval: DECK_CONFIGURATION_POLL_MS,
  });
  return useMemo(() => {
    // A configuration that hasn't arrived gives the same empty list as the older robot.
    if (robotType !== QM3_ROBOT_TYPE || deckConfiguration === undefined) return NONE;
    const areas = analysis === null ? [] : getAddressableAreasInProtocol(analysis, qm3StandardDeck);
    return getCutoutCompatibility(deckConfiguration, areas);
  }, [robotType, deckConfiguration, analysis]);
}
