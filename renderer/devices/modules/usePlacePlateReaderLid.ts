import type { CreateCommand } from '#contract/robot-api/commands.ts';
import type { PlaceLabwareState } from '#contract/robot-api/runs.ts';
import { useRunCurrentStateQuery } from '#core/data/run-queries.ts';
import { useCurrentRunId } from '#core/data/run-status-hooks.ts';
import {
  type ExecutorCallbacks,
  useMaintenanceCommandExecutor,
} from '#core/runs/useMaintenanceCommandExecutor.ts';
import { ABSORBANCE_READER_V1 } from '#definitions/constants.ts';
import { getSlotNameForLocationName } from '#definitions/deck/lookups.ts';
import type { LabwareLocation, SlotLocation } from '#definitions/protocol/types.ts';

/** An emergency stop may leave the gripper with the lid of the plate reader. This puts it where it was going to. */
export function usePlacePlateReaderLid(callbacks: ExecutorCallbacks = {}) {
  const { placeLabwareState } = useRunCurrentStateQuery(useCurrentRunId()).data?.data ?? {};
  const isValidPlateReaderMove = placeLabwareState?.shouldPlaceDown === true;
  const { executeCommands, isExecuting } = useMaintenanceCommandExecutor({
    ...callbacks,
    onSuccess(responses) {
      // The last command counts: the reader may be loaded already, but a lid that stays in the gripper is a failure.
      const { status, error } = responses[responses.length - 1]!.data;
      if (status !== 'failed') callbacks.onSuccess?.(responses);
      else callbacks.onError?.(new Error(error?.detail ?? 'command failed', { cause: error?.errorCode }));
    },
    commands: isValidPlateReaderMove ? getCommands(placeLabwareState) : [],
    pipetteInfo: null,
    continuePastCommandFailure: true,
    runStartedAction: 'place_plate_reader_lid',
    runEndedAction: 'end_plate_reader_lid',
  });

  /** Does nothing when the gripper holds no lid. */
  async function handlePlaceReaderLid(): Promise<void> {
    if (isValidPlateReaderMove) await executeCommands();
  }
  return { handlePlaceReaderLid, isExecuting, isValidPlateReaderMove };
}

function getCommands({ labwareURI, location }: PlaceLabwareState): CreateCommand[] {
  return [
    // The run that knew of the reader is not the one that places its lid.
    { commandType: 'loadModule', params: { model: ABSORBANCE_READER_V1, location: getSlot(location) } },
    { commandType: 'unsafe/placeLabware', params: { labwareURI, location } },
  ];
}

/** The reader stands in a slot of the deck, by whichever name the robot calls the place. */
function getSlot(location: LabwareLocation): SlotLocation {
  return typeof location === 'object' && 'addressableAreaName' in location
    ? { slotName: getSlotNameForLocationName(location.addressableAreaName) }
    : (location as SlotLocation);
}
