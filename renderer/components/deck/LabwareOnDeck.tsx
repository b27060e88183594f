/*
 * Draws labware that stands directly in a deck slot, and separately the badge for a stack. Both
 * components get their place from one helper and draw nothing if it returns null. Since the badge
 * is apart from the labware, a caller can paint badges after all labware, so that no neighbor
 * covers them.
 */
import type { ReactElement } from 'react';
import { FIXED_TRASH_LOAD_NAME } from '#definitions/constants.ts';
import { getPositionFromSlotId } from '#definitions/deck/lookups.ts';
import type { Coordinates, DeckDefinition } from '#definitions/deck/types.ts';
import { isSlotLocation } from '#definitions/modules/helpers.ts';
import { LabwareRender } from '../labware/LabwareRender.tsx';
import { CenterLabwareInSlot } from '../space/CenterLabwareInSlot.tsx';
import type { LabwareOnDeckItem } from './deck-items.ts';
import { StackedBadge } from './StackedBadge.tsx';

export interface LabwareOnDeckProps {
  item: LabwareOnDeckItem;
  deck: DeckDefinition;
}

export function LabwareOnDeck({ item, deck }: LabwareOnDeckProps): ReactElement | null {
  const position = getLabwarePosition(item, deck);
  if (!position) return null;
  const { definition, onLabwareClick, labwareChildren } = item;
  // The children stay outside the centering, so they use slot coordinates, and they are painted
  // over the labware. Without a click handler the cursor is left unset.
  return (
    <g transform={`translate(${position[0]}, ${position[1]})`} cursor={onLabwareClick && 'pointer'}>
      <CenterLabwareInSlot definition={definition}>
        <LabwareRender
          definition={definition}
          positioningMode="passThrough"
          onLabwareClick={onLabwareClick}
          wellFill={item.wellFill ?? undefined}
          missingTips={item.missingTips}
          highlight={item.highlight}
          highlightShadow={item.highlightShadow}
        />
      </CenterLabwareInSlot>
      {labwareChildren}
    </g>
  );
}

export function LabwareStackedBadge({ item, deck }: LabwareOnDeckProps): ReactElement | null {
  const position = getLabwarePosition(item, deck);
  return (
    position && (
      <g transform={`translate(${position[0]}, ${position[1]})`}>
        <StackedBadge />
      </g>
    )
  );
}

function getLabwarePosition(
  { labwareLocation, definition }: LabwareOnDeckItem,
  deck: DeckDefinition,
): Coordinates | null {
  // The deck configuration already shows the trash.
  const isTrash = definition.parameters.loadName === FIXED_TRASH_LOAD_NAME;
  // Labware whose location is not a slot, such as one on a module, gets no position here. A slot
  // id that the deck cannot place may also yield null, which callers have to handle.
  if (!isSlotLocation(labwareLocation) || isTrash) return null;
  return getPositionFromSlotId(labwareLocation.slotName, deck);
}
