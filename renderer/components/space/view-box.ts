import type { AddressableArea, DeckDefinition } from '#definitions/deck/types.ts';

/** A part of the drawing plane: its lower left corner and its size. */
export interface ViewBox {
  x: number;
  y: number;
  width: number;
  height: number;
}

/** Makes room for a stacker: leaves out the deck's left part and shows more behind and in front of it. */
export const STACKER_VIEW_BOX_ADJUSTMENT = {
  viewBoxOriginX: 260,
  viewBoxOriginY: -25,
  deckXDimension: -255,
  deckYDimension: 105,
} as const;

export function getDeckViewBox({ cornerOffsetFromOrigin, dimensions }: DeckDefinition): ViewBox {
  return {
    x: cornerOffsetFromOrigin[0],
    y: cornerOffsetFromOrigin[1],
    width: dimensions[0],
    height: dimensions[1],
  };
}

export function adjustViewBoxForStacker({ x, y, width, height }: ViewBox): ViewBox {
  const adjustment = STACKER_VIEW_BOX_ADJUSTMENT;
  return {
    x: x + adjustment.viewBoxOriginX,
    y: y + adjustment.viewBoxOriginY,
    width: width + adjustment.deckXDimension,
    height: height + adjustment.deckYDimension,
  };
}

/** The form of the svg attribute. */
export function formatViewBox({ x, y, width, height }: ViewBox): string {
  return `${x} ${y} ${width} ${height}`;
}

export function parseViewBox(text: string): ViewBox {
  const [x = 0, y = 0, width = 0, height = 0] = text.split(' ').map(Number);
  return { x, y, width, height };
}

export type AddressableAreasById = Readonly<Record<string, AddressableArea>>;

export function getAddressableAreasById(deck: DeckDefinition | null | undefined): AddressableAreasById {
  return Object.fromEntries((deck?.locations.addressableAreas ?? []).map(area => [area.id, area]));
}
