/*
 * Draws the rectangle round a labware, from a definition or from a given box. `LabwareOutline`
 * settles box, fill and stroke and leaves the geometry to `LabwareBorder`; a highlight swaps in a
 * thicker blue border, which can glow. `LabwareDetailGroup` sets a stroke and fill that its
 * children inherit unless they set their own.
 */
import type { ReactElement, ReactNode, SVGProps } from 'react';
import { getLabwareBoundingBox } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { COLORS } from '../styles/tokens.ts';

const TIP_RACK_STROKE = '#979797';
const GLOW_FILTER_ID = 'feOffset';

/** Soft colours, so that the tips stand out: as in the laboratory, a rack's colour tells the size of its tips. */
const TIP_RACK_FILLS: readonly [largestVolume: number, fill: string][] = [
  [20, COLORS.yellow20],
  [50, COLORS.purple20],
  [300, COLORS.blue20],
  [1000, COLORS.green20],
];

export interface LabwareOutlineProps {
  definition?: LabwareDefinition;
  /** The outline's place and size where there is no definition. */
  minX?: number;
  minY?: number;
  width?: number;
  height?: number;
  /**
   * Read only without a definition, which otherwise decides.
   */
  isTiprack?: boolean;
  highlight?: boolean;
  /** Makes the highlight glow. */
  highlightShadow?: boolean;
  /**
   * Applies only without a highlight, which brings its own blue.
   */
  stroke?: string;
  /**
   * Replaces the fill chosen by the kind of labware, highlighted or not.
   */
  fill?: string;
  showRadius?: boolean;
}

export function LabwareOutline({
  definition,
  minX = 0,
  minY = 0,
  width = 0,
  height = 0,
  isTiprack: isTiprackWithoutDefinition = false,
  highlight = false,
  highlightShadow = false,
  stroke,
  fill,
  showRadius = true,
}: LabwareOutlineProps): ReactElement {
  const box = definition
    ? getLabwareBoundingBox(definition)
    : { minX, minY, xDimension: width, yDimension: height };
  const { isTiprack, loadName } = definition?.parameters ?? {
    isTiprack: isTiprackWithoutDefinition,
    loadName: '',
  };
  const common = {
    minX: box.minX,
    minY: box.minY,
    xDimension: box.xDimension,
    yDimension: box.yDimension,
    fill: fill ?? (isTiprack ? getTipRackFill(loadName) : COLORS.white),
    showRadius,
  };
  if (!highlight) {
    return (
      <LabwareBorder
        {...common}
        borderThickness={1}
        stroke={stroke ?? (isTiprack ? TIP_RACK_STROKE : COLORS.black90)}
      />
    );
  }
  // The three shadows have no offset and build on each other, so they add up to a glow on all
  // sides. The filter's region is larger than the border's box, since whatever lies outside the
  // region is cut off.
  return (
    <>
      <defs>
        <filter id={GLOW_FILTER_ID} x="-15%" y="-20%" width="130%" height="140%">
          {[3, 1.75, 1].map(deviation => (
            <feDropShadow key={deviation} dx={0} dy={0} stdDeviation={deviation} floodColor={COLORS.blue50} />
          ))}
        </filter>
      </defs>
      <LabwareBorder
        {...common}
        borderThickness={2.2}
        stroke={COLORS.blue50}
        rx="8"
        ry="8"
        filter={highlightShadow ? `url(#${GLOW_FILTER_ID})` : ''}
      />
    </>
  );
}

export interface LabwareBorderProps extends SVGProps<SVGRectElement> {
  borderThickness: number;
  minX: number;
  minY: number;
  xDimension: number;
  yDimension: number;
  showRadius?: boolean;
}

/** The outer edge of the stroke lies on the given box. */
export function LabwareBorder({
  borderThickness,
  minX,
  minY,
  xDimension,
  yDimension,
  showRadius = true,
  ...rectAttributes
}: LabwareBorderProps): ReactElement {
  // A stroke is centred on the edge of its rectangle, so the rectangle moves inward by half the
  // stroke's width. With a thickness of 1 and a box from 0 to 128, it runs from 1 to 127, and its
  // stroke of 2 covers 0 to 2 on the left. Attributes passed in come last: the highlight's `rx` of
  // 8 replaces the computed one.
  return (
    <rect
      x={minX + borderThickness}
      y={minY + borderThickness}
      width={xDimension - 2 * borderThickness}
      height={yDimension - 2 * borderThickness}
      strokeWidth={2 * borderThickness}
      rx={showRadius ? 6 * borderThickness : 0}
      {...rectAttributes}
    />
  );
}

export function LabwareDetailGroup({ children }: { children: ReactNode }): ReactElement {
  return (
    <g fill="none" stroke={COLORS.black90} strokeWidth={1}>
      {children}
    </g>
  );
}

/**
 * Reads the volume from the load name and takes the first limit that is not below it: "_50ul"
 * gives purple, "_200ul" falls under the limit of 300 and gives blue. The table must therefore
 * stay in ascending order. Names without a volume and volumes above 1000 give grey.
 */
function getTipRackFill(loadName: string): string {
  const volume = Number(/_(\d+)ul/i.exec(loadName)?.[1] ?? 0);
  const fill = TIP_RACK_FILLS.find(([largestVolume]) => volume <= largestVolume)?.[1];
  return volume === 0 || !fill ? COLORS.grey10 : fill;
}
