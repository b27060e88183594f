/*
 * Draws the labware that stands on the deck without a module under it, then one highlight for each
 * occupied slot, then the summaries of the current command. A single list, filtered and sorted by
 * stack height, feeds all three passes. The passes are kept apart so that no labware is painted
 * over a highlight and no highlight over a summary.
 */
import type { ReactElement } from 'react';
import { CenterLabwareInSlot } from '#components/space/CenterLabwareInSlot.tsx';
import { FIXED_TRASH_AREAS, MOVABLE_TRASH_AREAS } from '#definitions/deck/constants.ts';
import { getPositionFromSlotId } from '#definitions/deck/lookups.ts';
import type { Coordinates } from '#definitions/deck/types.ts';
import { getModuleUnderLabware, VACUUM_DOCK_MARKER } from '#renderer/step-generation/robot-state/stacks.ts';
import { getIsActiveLayerVisible } from './active-layers.ts';
import { LabwareCommandSummary } from './command-summaries.tsx';
import { DeckSlotHighlight } from './DeckSlotHighlight.tsx';
import { type DeckViewData, useDeckView } from './deck-view-context.ts';
import { LabwareOnDeck } from './LabwareOnDeck.tsx';
import { getLabwareName, type LabwareDetails } from './labware-details.ts';

/** Stands for the lids of a stack together, each of which is there by itself as well. */
const LID_STACK_LOAD_NAME = 'protocol_engine_lid_stack_object';

/**
 * The position is that of the slot, not of the labware; centering within the slot is done when it
 * is drawn.
 */
interface LabwareItem {
  labwareId: string;
  details: LabwareDetails;
  slot: string;
  position: Coordinates;
  isActive: boolean;
}

/** Everything that stands on the deck itself, with a highlight for each slot and labels above both. */
export function DeckViewLabware(): ReactElement {
  const data = useDeckView();
  const items = getItems(data);
  // A later item replaces an earlier one with the same slot, and the list runs from short to tall
  // stacks. With ['plate', 'C2'] and ['lid', 'plate', 'C2'], the lid is what names C2.
  const topItemBySlot = new Map(items.map(item => [item.slot, item]));
  // A slot with labware in use shows the command summary instead of the name. One active item
  // anywhere in the stack is enough to hide the name.
  const activeItems = items.filter(({ isActive }) => isActive);
  return (
    <>
      {items.map(({ labwareId, details, position: [x, y] }) => (
        <g key={labwareId} transform={`translate(${x}, ${y})`}>
          <CenterLabwareInSlot definition={details.definition}>
            <LabwareOnDeck labwareId={labwareId} />
          </CenterLabwareInSlot>
        </g>
      ))}
      {[...topItemBySlot.values()].map(({ slot, position, details }) => (
        <DeckSlotHighlight key={slot} slotId={slot} position={position} contents={getLabwareName(details)}>
          {!activeItems.some(item => item.slot === slot) && getLabwareName(details)}
        </DeckSlotHighlight>
      ))}
      {data.command &&
        activeItems.map(({ labwareId, details, position }) => (
          <LabwareCommandSummary
            key={labwareId}
            definition={details.definition}
            position={position}
            commandType={data.command!.commandType}
          />
        ))}
    </>
  );
}

function getItems({ robotState, labwareDetails, deck, command }: DeckViewData): LabwareItem[] {
  const { labware, modules, pipettes } = robotState;
  // The sort puts what lies lower first, so that upper labware is painted over it. Without that
  // order the choice of the top item for each slot would fail too.
  return Object.entries(labware)
    .flatMap(([labwareId, { stack }]): LabwareItem[] => {
      const details = labwareDetails[labwareId];
      const slot = stack.at(-1);
      if (details?.definition.parameters.loadName === LID_STACK_LOAD_NAME) return [];
      if (details === undefined || slot === undefined || isTrashLikeSlot(slot)) return [];
      // What lies in the vacuum module's dock names the module, but stands beside it.
      if (getModuleUnderLabware(modules, stack) !== null && !stack.includes(VACUUM_DOCK_MARKER)) return [];
      // Labware in a slot that the deck doesn't know is left out without a warning.
      const position = getPositionFromSlotId(slot, deck);
      if (position === null) return [];
      const isActive = getIsActiveLayerVisible(labwareId, pipettes, command);
      return [{ labwareId, details, slot, position, isActive }];
    })
    .sort((a, b) => labware[a.labwareId]!.stack.length - labware[b.labwareId]!.stack.length);
}

/**
 * Labware whose stack ends in one of these areas has been thrown away, so it is neither drawn nor
 * given a highlight.
 */
function isTrashLikeSlot(slot: string): boolean {
  return (
    slot === 'gripperWasteChute' || MOVABLE_TRASH_AREAS.includes(slot) || FIXED_TRASH_AREAS.includes(slot)
  );
}
