/*
 * Draws two copies of the A2 slot side by side, in columns 3 and 4 of the cutout's row.
 */
import type { ReactElement } from 'react';
import { hasCutout } from './fixture-checks.ts';
import { MovedMiddleSlot, type SingleSlotFixtureProps } from './SingleSlotFixture.tsx';
import { COLUMN_SHIFT, getRowAndColumn, ROW_SHIFT } from './slot-shapes.ts';

/** A slot of column 3 with the staging slot beside it. */
export function StagingAreaFixture({
  cutoutId,
  deckDefinition,
  fixtureBaseColor,
  slotClipColor,
  stroke,
  showSlotClips,
  ...groupProps
}: Omit<SingleSlotFixtureProps, 'showExpansion'>): ReactElement | null {
  if (!hasCutout(deckDefinition, cutoutId, 'StagingAreaFixture')) return null;
  // A cutout of another column passes the check above and leaves the group empty, with no warning.
  // For cutoutB3 both plates move by -107, and their left edges go from 146.5 to 310.5 and 474.5.
  const place = getRowAndColumn(cutoutId);
  const looks = { fixtureBaseColor, slotClipColor, stroke, showSlotClips };
  return (
    <g {...groupProps}>
      {place?.column === 3 && (
        <>
          <MovedMiddleSlot {...looks} x={COLUMN_SHIFT[3]} y={ROW_SHIFT[place.row]} />
          <MovedMiddleSlot {...looks} x={COLUMN_SHIFT[4]} y={ROW_SHIFT[place.row]} />
        </>
      )}
    </g>
  );
}
