/*
 * Merges new labware positions into the working state and sets up tips for racks that have none
 * recorded.
 */
import { getFreshTips } from '../robot-state/initial-state.ts';
import type { InvariantContext, LabwareState, RobotStateAndWarnings } from '../robot-state/types.ts';
import { changeState } from './state-updater.ts';

/** Puts labware somewhere. A rack that is new on the deck is full of fresh tips. */
export function placeLabware(
  placements: Record<string, LabwareState>,
  { labwareEntities }: InvariantContext,
  working: RobotStateAndWarnings,
): void {
  const { labware, tipState } = working.robotState;
  const tipracks = Object.keys(placements).flatMap(id => {
    const definition = labwareEntities[id]?.def;
    // A rack with recorded tips keeps them, so moving a used rack doesn't refill it.
    const isNewRack = definition?.parameters.isTiprack && tipState.tipracks[id] === undefined;
    return isNewRack ? [[id, getFreshTips(definition)] as const] : [];
  });
  // Both parts go into one change; without new racks, spreading `false` adds no `tipState`.
  changeState(working, {
    labware: { ...labware, ...placements },
    ...(tipracks.length > 0 && {
      tipState: { ...tipState, tipracks: { ...tipState.tipracks, ...Object.fromEntries(tipracks) } },
    }),
  });
}
