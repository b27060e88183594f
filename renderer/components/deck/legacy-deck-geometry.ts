import { qm2StandardDeck } from '#definitions/deck/qm2-standard.ts';

/** The rectangle of a slot of the older deck. */
export interface SlotRectangle {
  name: string;
  x: number;
  y: number;
  width: number;
  height: number;
}

const { addressableAreas, cutouts } = qm2StandardDeck.locations;

/** The twelve numbered slots, the last of which holds the fixed trash. */
export const LEGACY_SLOTS: readonly SlotRectangle[] = addressableAreas
  .filter(({ areaType }) => areaType === 'slot')
  .map(({ id, boundingBox }) => {
    const [x, y] = cutouts.find(cutout => cutout.id === `cutout${id}`)!.position;
    return { name: id, x, y, width: boundingBox.xDimension, height: boundingBox.yDimension };
  });

/** The fixed trash as seen from above; it reaches out of its slot to the right and to the back. */
export const LEGACY_TRASH = { x: 272, y: 278.5, width: 163.86, height: 156.86 } as const;
