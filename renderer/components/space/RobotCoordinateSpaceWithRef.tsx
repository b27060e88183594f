/*
 * Draws a deck in an SVG that is flipped so that y grows up the screen, and hands the deck's
 * addressable areas, keyed by id, to a render function. The view box is computed from the deck
 * definition, with an optional adjustment for a stacker, unless zooming puts the caller's own in
 * its place.
 */
import { type ReactElement, type ReactNode, useMemo } from 'react';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import { Svg, type SvgProps } from '../primitives/Svg.tsx';
import { tabInRows } from './tab-in-rows.ts';
import {
  type AddressableAreasById,
  adjustViewBoxForStacker,
  formatViewBox,
  getAddressableAreasById,
  getDeckViewBox,
} from './view-box.ts';

export interface RobotCoordinateSpaceWithRefProps extends Omit<SvgProps, 'children'> {
  deckDef?: DeckDefinition;
  /** Shown instead of the whole deck while `zoomed` is set. */
  viewBox?: string;
  zoomed?: boolean;
  adjustViewBoxForStacker?: boolean;
  children?: (deck: { deckSlotsById: AddressableAreasById }) => ReactNode;
}

/** Fills its surroundings with a deck, or with a part of it. */
export function RobotCoordinateSpaceWithRef({
  deckDef,
  viewBox,
  zoomed = false,
  adjustViewBoxForStacker: hasStacker = false,
  children,
  ...svgProps
}: RobotCoordinateSpaceWithRefProps): ReactElement | null {
  const deckSlotsById = useMemo(() => getAddressableAreasById(deckDef), [deckDef]);
  // The hook has to stay above this return, because React expects the same hooks on every render;
  // without a deck it yields an empty record.
  if (deckDef == null && viewBox == null) return null;

  const wholeDeck = deckDef && getDeckViewBox(deckDef);
  const deckViewBox = wholeDeck && hasStacker ? adjustViewBoxForStacker(wholeDeck) : wholeDeck;
  // `svgProps` is spread last, so a caller's own `transform` or size replaces the flip or the full
  // width and height.
  return (
    <Svg
      ref={tabInRows}
      viewBox={zoomed ? viewBox : deckViewBox && formatViewBox(deckViewBox)}
      transform="scale(1, -1)"
      svgWidth="100%"
      svgHeight="100%"
      {...svgProps}
    >
      {children?.({ deckSlotsById })}
    </Svg>
  );
}
