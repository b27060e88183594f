/*
 * Draws one slot as SVG: a plate, and its corner clips on request. Cutouts of columns 1 and 3 have
 * a shape of their own in slot-shapes.ts, while column 2 reuses the shape of slot A2 and shifts it
 * to the right row. Both ways end in Slot, so plates and clips look alike, and the moved slot also
 * serves other fixtures.
 */
import type { ComponentProps, ReactElement } from 'react';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import { hasCutout } from './fixture-checks.ts';
import { SlotBase, SlotClip } from './SlotBase.tsx';
import {
  EXPANSION_PLATE,
  getRowAndColumn,
  getSlotShape,
  MIDDLE_SLOT_SHAPE,
  ROW_SHIFT,
  type SlotShape,
} from './slot-shapes.ts';

export interface SlotLooks {
  fixtureBaseColor?: string;
  slotClipColor?: string;
  stroke?: string;
  showSlotClips?: boolean;
}

/**
 * The stroke goes to the plates and not to the group, so it is taken from SlotLooks.
 */
export interface SingleSlotFixtureProps extends SlotLooks, Omit<ComponentProps<'g'>, 'stroke' | 'children'> {
  cutoutId: string;
  deckDefinition: DeckDefinition;
  /** Adds the area behind slot A1. */
  showExpansion?: boolean;
}

/** A plain slot of the newer deck. */
export function SingleSlotFixture({
  cutoutId,
  deckDefinition,
  showExpansion = false,
  fixtureBaseColor,
  slotClipColor,
  stroke = 'none',
  showSlotClips = false,
  ...groupProps
}: SingleSlotFixtureProps): ReactElement | null {
  if (!hasCutout(deckDefinition, cutoutId, 'SingleSlotFixture')) return null;
  const looks = { fixtureBaseColor, slotClipColor, stroke, showSlotClips };
  const place = getRowAndColumn(cutoutId);
  // Undefined for column 2, so one of the two drawings below applies. For cutoutC2 the A2 plate
  // moves by -214, and its front edge goes from 311.1 to 97.1, level with row C.
  const shape = getSlotShape(cutoutId);
  return (
    <g {...groupProps}>
      {showExpansion && cutoutId === 'cutoutA1' && (
        <SlotBase d={EXPANSION_PLATE} fill={fixtureBaseColor} stroke={stroke} strokeWidth={2} />
      )}
      {shape && <Slot {...shape} {...looks} />}
      {place?.column === 2 && <MovedMiddleSlot {...looks} y={ROW_SHIFT[place.row]} />}
    </g>
  );
}

export function MiddleSlot(looks: SlotLooks): ReactElement {
  return <Slot {...MIDDLE_SLOT_SHAPE} {...looks} />;
}

/** The drawing of slot A2 in another place. */
export function MovedMiddleSlot({ x = 0, y, ...looks }: SlotLooks & { x?: number; y: number }): ReactElement {
  return (
    <g transform={`translate(${x}, ${y})`}>
      <MiddleSlot {...looks} />
    </g>
  );
}

function Slot({
  plate,
  clips,
  fixtureBaseColor,
  slotClipColor,
  stroke,
  showSlotClips = false,
}: SlotShape & SlotLooks): ReactElement {
  return (
    <>
      <SlotBase d={plate} fill={fixtureBaseColor} stroke={stroke} strokeWidth={2} />
      {showSlotClips && clips.map(clip => <SlotClip key={clip} d={clip} stroke={slotClipColor} />)}
    </>
  );
}
