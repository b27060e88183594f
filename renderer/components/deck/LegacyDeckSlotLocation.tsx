/*
 * Draws one slot of the QM2 deck, or its trash, as a single filled shape inside a group that takes
 * the remaining SVG props. The name is checked against the deck definition first; only then is its
 * rectangle taken from the shared geometry.
 */
import type { ComponentProps, ReactElement } from 'react';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { getAddressableAreaFromSlotId } from '#definitions/deck/lookups.ts';
import { qm2StandardDeck } from '#definitions/deck/qm2-standard.ts';
import { drawRectangle } from '../space/shapes.ts';
import { LEGACY_SLOTS, LEGACY_TRASH } from './legacy-deck-geometry.ts';
import { SlotBase } from './SlotBase.tsx';

export interface LegacyDeckSlotLocationProps extends Omit<ComponentProps<'g'>, 'children'> {
  robotType: RobotType;
  slotName: string;
  slotBaseColor?: string;
}

/** A slot of the older deck, or its fixed trash, as a plain plate. */
export function LegacyDeckSlotLocation({
  robotType,
  slotName,
  slotBaseColor,
  ...groupProps
}: LegacyDeckSlotLocationProps): ReactElement | null {
  if (robotType !== QM2_ROBOT_TYPE) return null;
  if (!getAddressableAreaFromSlotId(slotName, qm2StandardDeck)) {
    console.warn(`cannot render DeckSlotLocation, no deck slot named: ${slotName} in VA-2 deck definition`);
    return null;
  }
  // The assertion depends on the geometry listing each slot name that the definition accepts. The
  // trash has a rectangle of its own and skips the search.
  const rectangle =
    slotName === 'fixedTrash' ? LEGACY_TRASH : LEGACY_SLOTS.find(({ name }) => name === slotName)!;
  return (
    <g {...groupProps}>
      <SlotBase d={drawRectangle(rectangle)} fill={slotBaseColor} />
    </g>
  );
}
