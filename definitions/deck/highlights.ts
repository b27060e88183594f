import { STAGING_AREA_SLOTS } from './constants.ts';

/** In deck coordinates, from the front left corner. */
export interface OverlayRectangle {
  width: number;
  height: number;
  x: number;
  y: number;
}

type Position = readonly [x: number, y: number, ...others: number[]];

/** Covers a slot of the newer deck; column 1 and a column 3 without staging area reach out to the deck's edge. */
export function getSlotOverlayGeometry(
  stagingAreaCutoutIds: readonly string[],
  cutoutId: string,
  slotId: string,
  hasThermocycler: boolean,
  [x, y]: Position,
): OverlayRectangle {
  const isInnerSlot = slotId.endsWith('2') || STAGING_AREA_SLOTS.includes(slotId);
  const outerWidth = stagingAreaCutoutIds.includes(cutoutId) ? 160 : 246.5;
  return {
    width: isInnerSlot ? 160.3 : outerWidth,
    height: hasThermocycler ? 294 : 106,
    x: x - (slotId.endsWith('1') ? 101.5 : 17) + (hasThermocycler ? 20 : 0),
    y: y - 10 - (hasThermocycler ? 70 : 0),
  };
}

/** Covers a slot of the older deck, or all that a thermocycler takes there. */
export function getModuleOverlayGeometry(hasThermocycler: boolean, [x, y]: Position): OverlayRectangle {
  return hasThermocycler ? { width: 260, height: 178, x, y } : { width: 128, height: 85, x, y };
}
