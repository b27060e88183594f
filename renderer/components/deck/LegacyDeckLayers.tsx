/*
 * Draws the fixed parts of the QM2 deck as SVG layers and renders nothing for another robot type.
 * One list of names sets both which layers exist and the order in which they are painted, as later
 * SVG elements cover earlier ones. A table holds a drawing function for each name, and the
 * component drops the names on the blocklist and calls the functions of the rest. Ridges, slot
 * numbers and trash outline take their places from the shared slot geometry and the calibration
 * marks from the deck definition, while the other layers use literal coordinates.
 */
import { Fragment, memo, type ReactElement } from 'react';
import { QM2_ROBOT_TYPE, type RobotType } from '#definitions/constants.ts';
import { qm2StandardDeck } from '#definitions/deck/qm2-standard.ts';
import { RobotCoordsText } from '../space/RobotCoordsText.tsx';
import { drawRectangle } from '../space/shapes.ts';
import { COLORS } from '../styles/tokens.ts';
import { LEGACY_SLOTS, LEGACY_TRASH } from './legacy-deck-geometry.ts';

/** The parts of the older robot's deck, from the bottom to the top. */
export const DECK_LAYER_NAMES = [
  'fixedBase',
  'metalFrame',
  'doorStops',
  'removableDeckOutline',
  'removalHandle',
  'screwHoles',
  'calibrationMarkings',
  'slotRidges',
  'slotNumbers',
  'fixedTrash',
] as const;

/**
 * Derived from the list, so a name added there fails the type check until the table below has a
 * drawing for it.
 */
export type DeckLayerName = (typeof DECK_LAYER_NAMES)[number];

/**
 * Attributes written after this spread win over it, which is how a layer keeps the line but gets
 * its own fill or stroke. Written before it, they would be lost.
 */
const OUTLINE = { fill: 'none', stroke: COLORS.grey40, strokeWidth: 1 } as const;
/**
 * The length of one arm of a corner, measured from the corner point.
 */
const RIDGE_LENGTH = 14;
/** Half the gap between two slots. */
const RIDGE_DISTANCE = 2.25;

/**
 * Functions instead of ready elements, so a layer on the blocklist is not even built.
 */
const LAYERS: Record<DeckLayerName, () => ReactElement> = {
  fixedBase: () => <rect x={-115.65} y={-68.03} width={624.3} height={565.2} rx={12} fill={COLORS.grey20} />,
  // Two rectangles in one path: with the even-odd rule the inner one is a hole, which leaves a
  // border 20 wide at the sides and 18 wide at the front and back.
  metalFrame: () => (
    <path
      fill={COLORS.grey35}
      fillRule="evenodd"
      d="M-62 -40H457V462H-62ZM-42 -22V444H437V-22Z"
      stroke={COLORS.grey40}
      strokeLinejoin="round"
    />
  ),
  doorStops: () => (
    <>
      <rect x={-22} y={-58} width={36} height={12} rx={3} fill={COLORS.grey50} />
      <rect x={381} y={-58} width={36} height={12} rx={3} fill={COLORS.grey50} />
    </>
  ),
  // The white fill replaces the "none" of the outline and covers the layers painted before it, so
  // this layer has to come after the frame.
  removableDeckOutline: () => (
    <rect x={-10} y={-10} width={413} height={377.5} rx={8} {...OUTLINE} fill={COLORS.white} />
  ),
  // Reaches from y -20 to -6 and so overlaps the front edge of the outline, at -10, by 4. It must
  // be painted after the outline to stay whole.
  removalHandle: () => (
    <rect x={148} y={-20} width={97} height={14} rx={7} {...OUTLINE} fill={COLORS.grey10} />
  ),
  // Four x values times two y values give eight circles. The pair of coordinates serves as the
  // key, since neither is unique alone.
  screwHoles: () => (
    <>
      {[-5, 130.25, 262.75, 398].flatMap(x =>
        [-5, 362.5].map(y => <circle key={`${x} ${y}`} cx={x} cy={y} r={2} {...OUTLINE} />),
      )}
    </>
  ),
  // Points whose id ends in "D" become dots, the others crosses with arms of 2.5: a point at (10,
  // 20) gives "M7.5 20h5M10 17.5v5". A definition without calibration points draws none.
  calibrationMarkings: () => (
    <>
      {(qm2StandardDeck.locations.calibrationPoints ?? []).map(({ id, position: [x, y] }) =>
        id.endsWith('D') ? (
          <circle key={id} cx={x} cy={y} r={0.8} fill={COLORS.grey50} />
        ) : (
          <path
            key={id}
            d={`M${x - 2.5} ${y}h5M${x} ${y - 2.5}v5`}
            stroke={COLORS.grey50}
            strokeWidth={0.8}
          />
        ),
      )}
    </>
  ),
  // The last slot lies under the trash.
  slotRidges: () => (
    <path
      d={LEGACY_SLOTS.slice(0, -1).map(drawRidges).join('')}
      fill="none"
      stroke={COLORS.grey50}
      strokeWidth={1.5}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  ),
  // On plates like those of the newer deck.
  slotNumbers: () => (
    <>
      <path d={LEGACY_SLOTS.map(slot => drawRectangle(slot, 4)).join('')} fill={COLORS.grey30} />
      {LEGACY_SLOTS.map(({ name, x, y, width, height }) => (
        <RobotCoordsText
          key={name}
          x={x + width / 2}
          y={y + height / 2}
          canHighlight={false}
          textAnchor="middle"
          dominantBaseline="central"
          fontSize={24}
          fontWeight={600}
          fill={COLORS.grey50}
        >
          {name}
        </RobotCoordsText>
      ))}
    </>
  ),
  // Only lines: where a slot is chosen on the map, its colour shows through.
  fixedTrash: () => (
    <>
      <rect {...LEGACY_TRASH} rx={8} {...OUTLINE} stroke={COLORS.grey50} strokeWidth={2} />
      <rect
        x={LEGACY_TRASH.x + 8}
        y={LEGACY_TRASH.y + 8}
        width={LEGACY_TRASH.width - 16}
        height={LEGACY_TRASH.height - 16}
        rx={4}
        {...OUTLINE}
        stroke={COLORS.grey50}
      />
    </>
  ),
};

export interface LegacyDeckLayersProps {
  robotType: RobotType;
  /** The layers to leave out. */
  layerBlocklist: readonly string[];
}

/** The older robot's deck. */
export const LegacyDeckLayers = memo(function LegacyDeckLayers({
  robotType,
  layerBlocklist,
}: LegacyDeckLayersProps): ReactElement | null {
  if (robotType !== QM2_ROBOT_TYPE) return null;
  return (
    <g>
      {DECK_LAYER_NAMES.filter(name => !layerBlocklist.includes(name)).map(name => (
        <Fragment key={name}>{LAYERS[name]()}</Fragment>
      ))}
    </g>
  );
});

/** The raised corners between which labware is pushed. */
function drawRidges({ x, y, width, height }: (typeof LEGACY_SLOTS)[number]): string {
  // Moved outwards by half the gap, so the ridges of two neighbours fall on the same line midway
  // between them.
  const left = x - RIDGE_DISTANCE;
  const right = x + width + RIDGE_DISTANCE;
  const front = y - RIDGE_DISTANCE;
  const back = y + height + RIDGE_DISTANCE;
  // Goes from the end of the horizontal arm to the corner, then along the vertical arm. The signs
  // point into the slot: for a slot at (0, 0), the front left corner gives "M11.75
  // -2.25H-2.25V11.75".
  const corner = (cornerX: number, cornerY: number, toX: 1 | -1, toY: 1 | -1) =>
    `M${cornerX + toX * RIDGE_LENGTH} ${cornerY}H${cornerX}V${cornerY + toY * RIDGE_LENGTH}`;
  // Each piece starts with its own absolute move, so the corners, and then the slots, can be
  // joined into one path without separators.
  return [
    corner(left, front, 1, 1),
    corner(right, front, -1, 1),
    corner(left, back, 1, -1),
    corner(right, back, -1, -1),
  ].join('');
}
