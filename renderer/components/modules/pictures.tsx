/*
 * Holds the pictures of the simpler modules and the parts that they share with the thermocycler
 * and the stacker. Each picture is a housing first, then a seat, wells, screws or a light on top,
 * since later shapes cover earlier ones. Seats and grids are placed by separate numbers, so moving
 * a seat means moving its grid by the same amount. Modules with a target temperature turn it into
 * the colour of their light; the others have a light that stays off or none.
 */
import type { ReactElement } from 'react';
import { STANDARD_FOOTPRINT_X, STANDARD_FOOTPRINT_Y } from '#definitions/constants.ts';
import { DETAIL, drawCircle, drawGrid, OUTLINE, type Rectangle } from '../space/shapes.ts';
import { COLORS } from '../styles/tokens.ts';
import { getTemperatureLight } from './temperature-light.ts';

/*
 * Modules from above, in millimetres from their own front left corner. What has no fill of its own takes the one
 * that all modules share.
 */

const RECESS = COLORS.grey30;
/**
 * Also the default fill of a seat.
 */
const METAL = COLORS.grey20;
const DARK = COLORS.grey50;

/** The place where the labware stands. */
export function Seat({
  x,
  y,
  width = STANDARD_FOOTPRINT_X,
  fill = METAL,
}: {
  x: number;
  y: number;
  /**
   * Only the width can differ; the depth is that of standard labware.
   */
  width?: number;
  fill?: string;
}): ReactElement {
  return <rect x={x} y={y} width={width} height={STANDARD_FOOTPRINT_Y} rx={3} fill={fill} {...DETAIL} />;
}

/**
 * The white shape below keeps the light visible as an unlit one when its colour is transparent.
 */
export function StatusLight({ color, ...place }: Rectangle & { color: string }): ReactElement {
  // Half of the shorter side rounds the ends fully, whichever way the light lies: 40 by 5 gives
  // 2.5.
  const radius = Math.min(place.width, place.height) / 2;
  return (
    <>
      <rect {...place} rx={radius} fill={COLORS.white} />
      <rect {...place} rx={radius} fill={color} {...DETAIL} />
    </>
  );
}

/**
 * Joins the circles into one path, so a set of screws is a single element.
 */
function Screws({ places }: { places: [x: number, y: number][] }): ReactElement {
  return <path d={places.map(([x, y]) => drawCircle(x, y, 1.6)).join('')} fill={RECESS} {...DETAIL} />;
}

/** A ring magnet under each well. */
export function MagneticBlock(): ReactElement {
  // Shared by both grids, so that the white holes of 3.4 sit in the middle of the circles of 7 and
  // leave rings.
  const grid = { centerX: 68, centerY: 46.9 };
  return (
    <>
      <rect x={0.5} y={0.5} width={135} height={93} rx={5} {...OUTLINE} />
      <Seat x={4.1} y={4.1} />
      <path d={drawGrid({ ...grid, size: 7, isRound: true })} fill={RECESS} {...DETAIL} />
      <path d={drawGrid({ ...grid, size: 3.4, isRound: true })} fill={COLORS.white} {...DETAIL} />
    </>
  );
}

/** Rods rise between the wells. */
export function MagneticModule(): ReactElement {
  // The rods stand in 6 columns and 4 rows at 18 mm, twice the well spacing of a 96-well plate.
  // Their centre is the seat's corner plus 63.9 and 42.7.
  return (
    <>
      <rect x={0.5} y={0.5} width={136} height={90} rx={4} {...OUTLINE} />
      <Seat x={7} y={2.7} />
      <path
        d={drawGrid({ centerX: 70.9, centerY: 45.4, columns: 6, rows: 4, pitch: 18, size: 5, isRound: true })}
        fill={DARK}
      />
      <StatusLight x={2.2} y={33} width={2.8} height={25} color={COLORS.transparent} />
    </>
  );
}

export function TemperatureModule({
  targetTemperature,
}: {
  targetTemperature?: number | null;
}): ReactElement {
  // Eight fan blades, 45 degrees apart, run from the hub's edge at radius 5 to radius 20, inside
  // the ring of 24. The outer end is half a radian further round, which slants them: the first
  // goes from 39, 52 to about 51.6, 61.6.
  const blades = Array.from({ length: 8 }, (_, blade) => {
    const angle = (blade * Math.PI) / 4;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    return `M${34 + 5 * cos} ${52 + 5 * sin}L${34 + 20 * Math.cos(angle + 0.5)} ${52 + 20 * Math.sin(angle + 0.5)}`;
  });
  // The hub follows the blades, so it covers their inner ends.
  return (
    <>
      <rect x={0.5} y={0.5} width={195} height={90} rx={6} {...OUTLINE} />
      <circle cx={34} cy={52} r={24} fill={RECESS} {...DETAIL} />
      <path d={blades.join('')} {...DETAIL} stroke={DARK} strokeWidth={1.6} strokeLinecap="round" />
      <circle cx={34} cy={52} r={5} fill={DARK} />
      <StatusLight x={14} y={12} width={40} height={5} color={getTemperatureLight(targetTemperature)} />
      <Seat x={68} y={2.8} width={124} />
      <Screws
        places={[
          [73, 8],
          [187, 8],
          [73, 83],
          [187, 83],
        ]}
      />
    </>
  );
}

/** The plate shakes between two latches. */
export function HeaterShaker({ targetTemp }: { targetTemp?: number | null }): ReactElement {
  // The inner plate is drawn over the seat, and its two screws lie evenly about its middle: 54 and
  // 109.5 average 81.75, which is 26 + 111.5 / 2.
  return (
    <>
      <rect x={0.5} y={0.5} width={155.25} height={90.75} rx={8} {...OUTLINE} />
      <StatusLight x={5} y={26} width={4.5} height={40} color={getTemperatureLight(targetTemp)} />
      <path d="M11 34h7v24h-7zM145.5 34h7v24h-7z" fill={DARK} {...DETAIL} />
      <Seat x={17.9} y={2.9} />
      <rect x={26} y={9} width={111.5} height={73.5} rx={4} fill={COLORS.grey10} {...DETAIL} />
      <Screws
        places={[
          [54, 45.8],
          [109.5, 45.8],
        ]}
      />
    </>
  );
}

/** A window for the light under each well; the lid has been put aside. */
export function AbsorbanceReader(): ReactElement {
  // The outline is switched off for the windows, so they appear as plain blue dots on the dark
  // seat.
  return (
    <>
      <rect x={0.5} y={0.5} width={154.3} height={94.5} rx={6} {...OUTLINE} />
      <Seat x={6.9} y={4.9} fill={COLORS.grey55} />
      <path
        d={drawGrid({ centerX: 70.8, centerY: 47.6, size: 3.6, isRound: true })}
        fill={COLORS.blue30}
        stroke="none"
      />
      <StatusLight x={142.5} y={30} width={4.5} height={36} color={COLORS.transparent} />
    </>
  );
}

/** The base: filter plates stand over the opening, in a collar that rests on the seal. */
export function VacuumModule(): ReactElement {
  // The opening is two nested rectangles, the inner one set in by 4 on each side, which leaves a
  // dark rim: 116.5 - 8 is 108.5 and 73.5 - 8 is 65.5.
  return (
    <>
      <rect x={0.5} y={0.5} width={142} height={100.5} rx={6} {...OUTLINE} />
      <rect x={6} y={6} width={116.5} height={73.5} rx={6} fill={DARK} {...DETAIL} />
      <rect x={10} y={10} width={108.5} height={65.5} rx={4} fill={RECESS} {...DETAIL} />
      <circle cx={64.3} cy={42.7} r={6} fill={DARK} />
      <path d="M128 87h12v8h-12z" fill={METAL} {...DETAIL} />
      <circle cx={132} cy={42.7} r={4} fill={METAL} {...DETAIL} />
    </>
  );
}
