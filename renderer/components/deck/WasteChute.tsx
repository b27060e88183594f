/*
 * Draws the waste chute at its one fixed place, alone or with two slots beneath it. WasteChute
 * does the drawing and checks nothing; the two fixtures around it first make sure that the cutout
 * is the right one and exists in the deck, and return null otherwise. The cutout id serves these
 * checks alone and doesn't move the drawing.
 */
import type { ComponentProps, ReactElement, ReactNode } from 'react';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import type { DeckLabelInfo } from '../deck-labels/DeckLabel.tsx';
import { DeckLabelSet } from '../deck-labels/DeckLabelSet.tsx';
import { RobotCoordsForeignObject } from '../space/RobotCoordsForeignObject.tsx';
import { COLORS } from '../styles/tokens.ts';
import { hasCutout, isWasteChuteCutout } from './fixture-checks.ts';
import { MovedMiddleSlot, type SlotLooks } from './SingleSlotFixture.tsx';
import { COLUMN_SHIFT, ROW_SHIFT } from './slot-shapes.ts';
import { WasteBox } from './WasteBox.tsx';

/** Reaches over the front edge of the deck. */
const WASTE_CHUTE_BOX = { x: 322, y: -51, width: 130, height: 138 } as const;

/** How far the labels of a waste chute or a trash bin hang below it. */
export const WASTE_CHUTE_LABEL_OFFSET = 28;

export interface WasteChuteProps {
  wasteIconColor?: string;
  backgroundColor?: string;
  showHighlight?: boolean;
  tagInfo?: DeckLabelInfo[];
  /** Shown in place of icon and name. */
  overlay?: ReactNode;
  opacity?: number;
}

export function WasteChute({
  wasteIconColor,
  backgroundColor,
  showHighlight = false,
  tagInfo = [],
  overlay,
  opacity = 1,
}: WasteChuteProps): ReactElement {
  // An overlay of null or undefined gives way to the box with icon and name, and with an overlay
  // the colours and the highlight have no effect. The labels are drawn outside the foreign object,
  // so the opacity doesn't reach them. Their y stands after the spread to replace the box's own:
  // -51 - 28 = -79.
  return (
    <>
      <RobotCoordsForeignObject
        {...WASTE_CHUTE_BOX}
        foreignObjectProps={{ opacity }}
        layoutBoxProps={{ width: '100%', height: '100%' }}
      >
        {overlay ?? (
          <WasteBox
            name="waste_chute"
            isUpright
            iconColor={wasteIconColor}
            backgroundColor={backgroundColor}
            isHighlighted={showHighlight}
          />
        )}
      </RobotCoordsForeignObject>
      {tagInfo.length > 0 && (
        <DeckLabelSet
          {...WASTE_CHUTE_BOX}
          y={WASTE_CHUTE_BOX.y - WASTE_CHUTE_LABEL_OFFSET}
          deckLabels={tagInfo}
        />
      )}
    </>
  );
}

interface WasteChuteFixtureLooks {
  cutoutId: string;
  deckDefinition: DeckDefinition;
  fixtureBaseColor?: string;
  wasteChuteColor?: string;
  showHighlight?: boolean;
  tagInfo?: DeckLabelInfo[];
}

export type WasteChuteFixtureProps = WasteChuteFixtureLooks & Omit<ComponentProps<'g'>, 'children'>;

/**
 * The base colour has no plate to fill here and colours the icon instead.
 */
export function WasteChuteFixture({
  cutoutId,
  deckDefinition,
  fixtureBaseColor = COLORS.grey35,
  wasteChuteColor = COLORS.grey50,
  showHighlight,
  tagInfo,
  ...groupProps
}: WasteChuteFixtureProps): ReactElement | null {
  // This check comes first, so a wrong cutout is reported once, even if the deck lacks it too.
  if (!isWasteChuteCutout(cutoutId, 'WasteChuteFixture')) return null;
  if (!hasCutout(deckDefinition, cutoutId, 'WasteChuteFixture')) return null;
  return (
    <g {...groupProps}>
      <WasteChute
        wasteIconColor={fixtureBaseColor}
        backgroundColor={wasteChuteColor}
        showHighlight={showHighlight}
        tagInfo={tagInfo}
      />
    </g>
  );
}

/** The waste chute with the staging slot beside it. */
export function WasteChuteStagingAreaFixture({
  cutoutId,
  deckDefinition,
  fixtureBaseColor = COLORS.grey35,
  slotClipColor = COLORS.grey60,
  wasteChuteColor = COLORS.grey50,
  showHighlight,
  tagInfo,
  stroke,
  showSlotClips,
}: WasteChuteFixtureLooks & SlotLooks): ReactElement | null {
  if (!isWasteChuteCutout(cutoutId, 'WasteChuteStagingAreaFixture')) return null;
  if (!hasCutout(deckDefinition, cutoutId, 'WasteChuteStagingAreaFixture')) return null;
  const looks = { fixtureBaseColor, slotClipColor, stroke, showSlotClips };
  // SVG paints in document order, so the chute must come after the slots to lie on top of them.
  // Row D is fixed, as the check above lets cutoutD3 alone through: -321 takes the front edge of
  // the A2 plate from 311.1 to -9.9.
  return (
    <g>
      <MovedMiddleSlot {...looks} x={COLUMN_SHIFT[3]} y={ROW_SHIFT.D} />
      <MovedMiddleSlot {...looks} x={COLUMN_SHIFT[4]} y={ROW_SHIFT.D} />
      <WasteChute
        wasteIconColor={fixtureBaseColor}
        backgroundColor={wasteChuteColor}
        showHighlight={showHighlight}
        tagInfo={tagInfo}
      />
    </g>
  );
}
