/*
 * Composes pictures of adapters, lids and vacuum manifold parts from the shared Plate, Grid, Frame
 * and CornerScrews. Each component takes its size from lidDimensions or from a default of its own
 * and hands it on to the shapes, which place themselves within it. SVG paints in document order,
 * so the base comes first and the details after it.
 */
import type { ReactElement } from 'react';
import { STANDARD_FOOTPRINT_X, STANDARD_FOOTPRINT_Y } from '#definitions/constants.ts';
import { COLORS } from '../../styles/tokens.ts';
import { type AdapterPictureProps, CornerScrews, Frame, Grid, METAL, Plate, SHADE } from './shapes.tsx';

const STANDARD_FOOTPRINT = { xDimension: STANDARD_FOOTPRINT_X, yDimension: STANDARD_FOOTPRINT_Y };

/** Holds deep wells up to their upper rim. */
export function DeepWellAdapter({
  lidDimensions: size = STANDARD_FOOTPRINT,
}: AdapterPictureProps): ReactElement {
  // The spread brings xDimension and yDimension, while the size prop of Grid is the size of a
  // single hole.
  return (
    <>
      <Plate {...size} fill={METAL} isOutline />
      <Grid {...size} size={7.4} fill={SHADE} />
    </>
  );
}

/** Has a round pad under each well. */
export function FlatBottomAdapter({
  lidDimensions: size = STANDARD_FOOTPRINT,
}: AdapterPictureProps): ReactElement {
  return (
    <>
      <Plate {...size} fill={METAL} isOutline />
      <Grid {...size} size={6.4} isRound fill={COLORS.white} />
    </>
  );
}

export function AluminumFlatBottomPlate({
  lidDimensions: size = STANDARD_FOOTPRINT,
}: AdapterPictureProps): ReactElement {
  // The inner plate leaves a metal rim 7 wide. The screws reach from 9 to 13, so they lie on the
  // inner plate and must be painted after it.
  return (
    <>
      <Plate {...size} fill={METAL} isOutline />
      <Plate {...size} inset={7} fill={COLORS.grey10} />
      <CornerScrews {...size} distance={11} />
    </>
  );
}

/** The posts on both sides guide the 96-channel pipette while it pulls on a whole rack of tips. */
export function TipRackAdapter({
  lidDimensions: size = { xDimension: 156.5, yDimension: 93 },
}: AdapterPictureProps): ReactElement {
  // Half of the extra width on each side, which makes the seat exactly as wide as the standard
  // footprint. For a footprint 128 wide this is (156.5 - 128) / 2 = 14.25, and the posts stand
  // 7.625 from the edge, within the side rims.
  const seatInset = (size.xDimension - STANDARD_FOOTPRINT_X) / 2;
  return (
    <>
      <Plate {...size} fill={METAL} isOutline />
      <Plate {...size} inset={seatInset} insetY={(size.yDimension - STANDARD_FOOTPRINT_Y) / 2} />
      <Grid {...size} size={5.6} isRound fill={SHADE} />
      <CornerScrews {...size} distance={seatInset / 2 + 0.5} radius={3.5} />
    </>
  );
}

export function UniversalFlatAdapter({
  lidDimensions: size = { xDimension: 111, yDimension: 75 },
}: AdapterPictureProps): ReactElement {
  // Two pads share the width: at 111 the pitch is 55.5, which puts their centres at 27.75 and
  // 83.25.
  return (
    <>
      <Plate {...size} fill={METAL} isOutline />
      <Plate {...size} inset={5} fill={COLORS.grey10} />
      <Grid {...size} columns={2} rows={1} pitch={size.xDimension / 2} size={5} isRound fill={SHADE} />
    </>
  );
}

/** Lower, with a groove around the support. */
export function UniversalFlatAdapterTypeB({
  lidDimensions: size = { xDimension: 111, yDimension: 75 },
}: AdapterPictureProps): ReactElement {
  // The added plate needs fill none, as the default white would cover the support and its pads.
  return (
    <>
      <UniversalFlatAdapter lidDimensions={size} />
      <Plate {...size} inset={9} fill="none" radius={2} />
    </>
  );
}

/** Seals each well with a soft cap of its own. */
export function AutoSealingLid({
  lidDimensions: size = STANDARD_FOOTPRINT,
}: AdapterPictureProps): ReactElement {
  return (
    <>
      <Plate {...size} fill={COLORS.grey10} isOutline />
      <Plate {...size} inset={5} fill={COLORS.white} />
      <Grid {...size} size={5.2} isRound fill={COLORS.grey20} />
    </>
  );
}

export function DeckRiser({
  lidDimensions: size = { xDimension: 140, yDimension: 98 },
}: AdapterPictureProps): ReactElement {
  // The screws sit at half the border, so they stay centred on the frame if both numbers change
  // together.
  return (
    <>
      <Frame {...size} border={16} />
      <CornerScrews {...size} distance={8} />
    </>
  );
}

/** Wraps the space under a filter plate, which stands on its seal. */
export function VacuumManifoldCollar({
  lidDimensions: size = { xDimension: 150.5, yDimension: 108.6 },
}: AdapterPictureProps): ReactElement {
  // The middle line lies between the outer edge and the window at 18; without fill none it would
  // close the window.
  return (
    <>
      <Frame {...size} border={18} />
      <Plate {...size} inset={11} radius={6} fill="none" />
      <CornerScrews {...size} distance={6} radius={1.6} />
    </>
  );
}

/** Clear plastic: what it covers shows through. */
export function GenericLid({ lidDimensions: size = STANDARD_FOOTPRINT }: AdapterPictureProps): ReactElement {
  // The two strokes of the gleam scale with the footprint and slant by 45 degrees, as both offsets
  // use the depth. For 100 by 50 they run from 16, 31 to 26, 41 and from 16, 21 to 36, 41.
  const { xDimension: x, yDimension: y } = size;
  // Plate has no opacity prop, so the group passes fillOpacity down; the edge keeps its full
  // strength.
  return (
    <>
      <g fillOpacity={0.35}>
        <Plate {...size} fill={COLORS.blue20} isOutline />
      </g>
      <Plate {...size} inset={4.5} fill="none" />
      <path
        d={`M${x * 0.16} ${y * 0.62}l${y * 0.2} ${y * 0.2}M${x * 0.16} ${y * 0.42}l${y * 0.4} ${y * 0.4}`}
        stroke={COLORS.white}
        strokeWidth={2.5}
        strokeLinecap="round"
      />
    </>
  );
}
