/*
 * Puts a highlight over every slot that holds nothing, so that it can be hovered and chosen like
 * an occupied one. The candidates come from the deck's own areas and are narrowed by the robot
 * state, which leaves occupied slots to the labware and module layers.
 */
import type { ReactElement } from 'react';
import { VACUUM_MODULE_TYPE } from '#definitions/constants.ts';
import { VACUUM_DOCK_AREA } from '#definitions/deck/constants.ts';
import { getPositionFromSlotId, isValidSlotName } from '#definitions/deck/lookups.ts';
import { COLUMN_4_SLOTS } from '#renderer/step-generation/robot-state/stacks.ts';
import { getThermocyclerCoveredSlots, isSlotEmptyInRobotState } from './active-layers.ts';
import { DeckSlotHighlight } from './DeckSlotHighlight.tsx';
import { type DeckViewData, useDeckView } from './deck-view-context.ts';

const VACUUM_DOCK_SLOT = 'A4';

/** Lets empty slots be chosen as well. */
export function DeckViewSlots(): ReactElement {
  const data = useDeckView();
  // Looks at the modules of the protocol, not at where they stand after the step.
  const hasVacuumModule = Object.values(data.invariantContext.moduleEntities).some(
    ({ type }) => type === VACUUM_MODULE_TYPE,
  );
  return (
    <>
      {getEmptySlots(data).map(slot => {
        const position = getPositionFromSlotId(slot, data.deck);
        // With a vacuum module, A4 is chosen under the id of its dock; the highlight turns that
        // back into a display name. The React key stays the plain slot.
        const slotId = slot === VACUUM_DOCK_SLOT && hasVacuumModule ? VACUUM_DOCK_AREA : slot;
        return position && <DeckSlotHighlight key={slot} slotId={slotId} position={position} />;
      })}
    </>
  );
}

function getEmptySlots({ deck, robotType, robotState, invariantContext }: DeckViewData): string[] {
  // A thermocycler reaches over slots that no stack names, so they would otherwise pass as empty.
  const covered = getThermocyclerCoveredSlots(robotState.modules, invariantContext.moduleEntities, robotType);
  // The fixed trash is let through before the other tests, so it can be chosen whatever it holds.
  // Fourth-column slots are admitted by their own list, but must still be empty and uncovered.
  return deck.locations.addressableAreas
    .map(({ id }) => id)
    .filter(
      id =>
        id === 'fixedTrash' ||
        ((isValidSlotName(id, deck) || COLUMN_4_SLOTS.includes(id)) &&
          !covered.includes(id) &&
          isSlotEmptyInRobotState(robotState, id)),
    );
}
