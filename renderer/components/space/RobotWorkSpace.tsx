import { type CSSProperties, type ReactElement, type ReactNode, useMemo } from 'react';
import { QM2_ROBOT_TYPE } from '#definitions/constants.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import { LegacyDeckLayers } from '../deck/LegacyDeckLayers.tsx';
import { Svg } from '../primitives/Svg.tsx';
import {
  type AddressableAreasById,
  formatViewBox,
  getAddressableAreasById,
  getDeckViewBox,
  parseViewBox,
} from './view-box.ts';

export interface RobotWorkSpaceProps extends CSSProperties {
  deckDef?: DeckDefinition;
  /** "x y width height", in place of the deck's own. */
  viewBox?: string | null;
  children?: (deck: { addressableAreasById: AddressableAreasById }) => ReactNode;
  /** Draws the older robot's deck behind the rest. */
  showDeckLayers?: boolean;
  deckLayerBlocklist?: readonly string[];
  id?: string;
}

/** A drawing in deck or labware coordinates, whose remaining properties are its inline style. */
export function RobotWorkSpace({
  deckDef,
  viewBox = deckDef && formatViewBox(getDeckViewBox(deckDef)),
  children,
  showDeckLayers = false,
  deckLayerBlocklist = [],
  id,
  ...style
}: RobotWorkSpaceProps): ReactElement {
  const addressableAreasById = useMemo(() => getAddressableAreasById(deckDef), [deckDef]);
  return (
    <Svg viewBox={viewBox ?? undefined} id={id} style={style}>
      <g transform={viewBox == null ? undefined : turnUpward(viewBox)}>
        {showDeckLayers && (
          <LegacyDeckLayers robotType={QM2_ROBOT_TYPE} layerBlocklist={deckLayerBlocklist} />
        )}
        {children?.({ addressableAreasById })}
      </g>
    </Svg>
  );
}

/** Mirrors the view box onto itself, so that its smallest y lies on the lower edge. */
function turnUpward(viewBox: string): string {
  const { y, height } = parseViewBox(viewBox);
  return `scale(1, -1) translate(0, ${-(height + 2 * y)})`;
}
