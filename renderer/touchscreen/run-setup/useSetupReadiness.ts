/*
 * Gathers from several hooks what the robot has of the hardware a run needs, and sums it up as one
 * readiness record. Instruments and modules are polled, while missing hardware, module matches,
 * module calibration and fixtures come from their own hooks. The single findings are returned
 * along with the overall verdict, so that a caller can also tell which part is lacking. An
 * analysis that isn't there yet counts as loading and not as ready.
 */
import { useInstrumentsQuery, useModulesQuery } from '#core/data/hardware-queries.ts';
import { countUncalibratedInstruments } from '#core/helpers/analysis.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import {
  getRequiredFixtureEntries,
  getUnconfiguredRequiredFixtures,
  hasDeckConfigConflict,
} from '#renderer/devices/deck-configuration/compatibility.ts';
import { useDeckConfigurationCompatibility } from '#renderer/devices/deck-configuration/useDeckConfigurationCompatibility.ts';
import { selectIsAnyDefaultOffsetMissing } from '#renderer/run-setup/position-check/selectors.ts';
import { useModuleCalibrationStatus } from '#renderer/run-setup/readiness/calibration-status.ts';
import type { ProtocolHardware } from '#renderer/run-setup/readiness/required-hardware.ts';
import { useRunHardwareStatus } from '#renderer/run-setup/readiness/useProtocolHardware.ts';
import {
  HARDWARE_POLL_MS,
  useUnmatchedModulesForProtocol,
} from '#renderer/run-setup/readiness/useProtocolModules.ts';

/**
 * Shared by both queries, so instruments and modules are read at the same interval.
 */
const POLLING = { refetchInterval: HARDWARE_POLL_MS };

export interface SetupReadiness {
  isLoading: boolean;
  /** Whether the robot has all that the protocol needs, the camera aside. */
  isHardwareReady: boolean;
  /** Of instruments that are missing or not calibrated; undefined while that isn't known. */
  incompleteCalibrations: number | undefined;
  /**
   * Mixes several hardware types, so whoever reads it has to filter by type.
   */
  missingHardware: ProtocolHardware[];
  /**
   * Ids as the protocol's analysis gives them, so they can be looked up among its modules.
   */
  missingModuleIds: string[];
  areModulesCalibrated: boolean;
  /** Something else is configured where the protocol needs a fixture. */
  hasFixtureConflict: boolean;
  requiredFixtureCount: number;
}

/** What the robot has of all that the run needs. */
export function useSetupReadiness(
  runId: string,
  robotName: string,
  analysis: CompletedProtocolAnalysis | null,
): SetupReadiness {
  const instruments = useInstrumentsQuery(POLLING).data?.data;
  // Only whether an answer has arrived matters here; which modules are missing is worked out by
  // the hook for unmatched modules.
  const hasReadModules = useModulesQuery(POLLING).data !== undefined;
  const { missingProtocolHardware: missingHardware } = useRunHardwareStatus(QM3_ROBOT_TYPE, analysis);
  const { missingModuleIds } = useUnmatchedModulesForProtocol(robotName, runId);
  const areModulesCalibrated = useModuleCalibrationStatus(robotName, runId).complete;
  // The conflict check and the fixture count both start from this one list, so they can't disagree
  // about which fixtures are meant.
  const requiredFixtures = getUnconfiguredRequiredFixtures(
    useDeckConfigurationCompatibility(QM3_ROBOT_TYPE, analysis),
  );
  const hasFixtureConflict = hasDeckConfigConflict(requiredFixtures);
  const isOffsetMissing = useAppSelector(state => selectIsAnyDefaultOffsetMissing(state, runId));
  // Stays undefined without an analysis or an answer about the instruments. The comparison with 0
  // below then fails, so the unknown is not taken for ready.
  const incompleteCalibrations =
    analysis && instruments ? countUncalibratedInstruments(analysis, instruments) : undefined;

  // A protocol without modules doesn't wait for the module query. For the verdict, the missing
  // hardware is searched for fixtures only: a missing pipette in that list has no effect there and
  // has to show in the calibration count, and modules are judged by their missing ids and
  // calibration. A missing default offset also keeps the verdict false, though it has no field of
  // its own.
  return {
    isLoading:
      analysis === null || instruments === undefined || (analysis.modules.length > 0 && !hasReadModules),
    isHardwareReady:
      incompleteCalibrations === 0 &&
      missingModuleIds.length === 0 &&
      areModulesCalibrated &&
      !hasFixtureConflict &&
      !missingHardware.some(({ hardwareType }) => hardwareType === 'fixture') &&
      !isOffsetMissing,
    incompleteCalibrations,
    missingHardware,
    missingModuleIds,
    areModulesCalibrated,
    hasFixtureConflict,
    requiredFixtureCount: getRequiredFixtureEntries(requiredFixtures).length,
  };
}
