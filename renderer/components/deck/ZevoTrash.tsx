/*
 * Draws a trash bin where the standard deck definition puts the movable trash of the given cutout.
 * The position and size looked up there place both the box and its labels. Nothing is drawn for
 * another robot type or when the lookup finds nothing, and no warning is given here.
 */
import type { MouseEventHandler, ReactElement } from 'react';
import { QM3_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import {
  getAddressableAreaFromSlotId,
  getPositionFromSlotId,
  getSlotNameFromCutoutId,
} from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { DeckLabelInfo } from '../deck-labels/DeckLabel.tsx';
import { DeckLabelSet } from '../deck-labels/DeckLabelSet.tsx';
import { RobotCoordsForeignObject } from '../space/RobotCoordsForeignObject.tsx';
import { WasteBox } from './WasteBox.tsx';
import { WASTE_CHUTE_LABEL_OFFSET } from './WasteChute.tsx';

export interface ZevoTrashProps {
  robotType: RobotType;
  trashCutoutId: string;
  trashIconColor?: string;
  backgroundColor?: string;
  showHighlight?: boolean;
  tagInfo?: DeckLabelInfo[];
  /**
   * This handler and the next two are gathered by the rest parameter and handed on together as
   * layoutBoxEvents. A new prop that isn't an event must be taken out by name there, or it ends up
   * among them.
   */
  onClick?: MouseEventHandler;
  onMouseEnter?: MouseEventHandler;
  onMouseLeave?: MouseEventHandler;
}

/** A trash bin on the newer deck. */
export function ZevoTrash({
  robotType,
  trashCutoutId,
  trashIconColor,
  backgroundColor,
  showHighlight = false,
  tagInfo = [],
  ...events
}: ZevoTrashProps): ReactElement | null {
  // The robot type is tested first, so the lookups, which know just the newer deck, don't run for
  // another one.
  const box = robotType === QM3_ROBOT_TYPE ? getTrashBox(trashCutoutId) : null;
  if (!box) return null;
  return (
    <>
      <RobotCoordsForeignObject
        {...box}
        foreignObjectProps={{ cursor: events.onClick ? 'pointer' : 'default' }}
        layoutBoxProps={{ width: '100%', height: '100%' }}
        layoutBoxEvents={events}
      >
        <WasteBox
          name="trash_bin"
          iconColor={trashIconColor}
          backgroundColor={backgroundColor}
          isHighlighted={showHighlight}
        />
      </RobotCoordsForeignObject>
      {tagInfo.length > 0 && (
        <DeckLabelSet {...box} y={box.y - WASTE_CHUTE_LABEL_OFFSET} deckLabels={tagInfo} />
      )}
    </>
  );
}

/** Bins in column 1 reach out of the deck on the left, those in column 3 on the right. */
function getTrashBox(cutoutId: string): { x: number; y: number; width: number; height: number } | null {
  // Both lookups need this same id, which must match an addressable area of the deck definition
  // letter for letter.
  const areaId = `movableTrash${getSlotNameFromCutoutId(cutoutId)}`;
  const position = getPositionFromSlotId(areaId, qm3StandardDeck);
  const area = getAddressableAreaFromSlotId(areaId, qm3StandardDeck);
  if (!position || !area) return null;
  const { xDimension: width, yDimension: height } = area.boundingBox;
  return { x: position[0], y: position[1], width, height };
}
