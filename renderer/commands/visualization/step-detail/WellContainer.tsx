/*
 * Draws a well from the side with its liquid and the pipette tip in it, and shows a volume while
 * the mouse is over either liquid. The well is drawn at a fixed size, so depth, width, volumes and
 * offsets are all scaled into the constants below. Tip position and tip contents are computed by
 * two exported pure functions, and the component turns their results into SVG coordinates, in
 * which y grows downward. It also remembers the last tip position, for steps that give none.
 */
import { type ReactElement, useState } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import type { LabwareDefinition, LabwareWell } from '#definitions/labware/types.ts';
import { getHeightAboveWellBottom } from '#definitions/labware/well-origins.ts';
import type { Liquid } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AIR, type LiquidContents } from '#renderer/step-generation/robot-state/types.ts';
import styles from './step-detail.module.css';

const SIZE = { width: 165, height: 136 };
/** The inside of the drawn well. */
const WELL = { top: 21.4, bottom: 109.1, left: 43.2, right: 112.2 };
/**
 * 109.1 - 21.4 = 87.7 units, which stand for the depth of whichever well is shown.
 */
const WELL_HEIGHT = WELL.bottom - WELL.top;
/**
 * 112.2 - 43.2 = 69 units from one outer edge of the rims to the other.
 */
const WELL_WIDTH = WELL.right - WELL.left;
/**
 * How far the rim reaches out on each side, so the walls stand 10 units inside WELL.left and
 * WELL.right.
 */
const RIM = 10;
/**
 * The tip's outline ends at y = 80, so moving it by bottom - 80 puts its opening at bottom.
 */
const TIP_HEIGHT = 80;
const TIP_FILL_HEIGHT = 79.8;

/**
 * Runs along the left rim, down the wall, across the floor, up again and along the right rim. The
 * path is left open, as the well has no lid.
 */
const WELL_PROFILE = `M${WELL.left} ${WELL.top}h${RIM}V${WELL.bottom}H${WELL.right - RIM}V${WELL.top}h${RIM}`;
/** The opening of a tip is at the bottom, in the middle. */
const TIP_PROFILE = 'M71.2 0V44L75.7 80H79.7L84.2 44V0';

/**
 * The part of a command's well location that the drawing needs. Depth across the page, y, can't be
 * shown from the side.
 */
export interface WellLocation {
  origin?: string;
  offset?: { x?: number; z?: number };
}

export interface WellContainerProps {
  wellLocation: WellLocation | undefined;
  wellName: string;
  wells: LabwareDefinition['wells'];
  wellColor: string | undefined;
  wellLiquids: LiquidContents | undefined;
  /** In the tip of the pipette's first channel. */
  tipLiquids: LiquidContents | undefined;
  /** In µL. */
  tipMaxVolume: number;
  liquids: readonly Liquid[];
}

/** A well from the side, with the tip as high as the step holds it. */
export function WellContainer({
  wellLocation,
  wellName,
  wells,
  wellColor = COLORS.blue50,
  wellLiquids,
  tipLiquids,
  tipMaxVolume,
  liquids,
}: WellContainerProps): ReactElement {
  const { t } = useTranslation('protocol_visualization');
  const [hovered, setHovered] = useState<'well' | 'tip' | null>(null);
  // The caller must pass a name that is in wells; StepDetailContainer checks this before
  // rendering.
  const well = wells[wellName]!;

  // A step that names no height leaves the tip where the one before put it.
  const [lastPlace, setLastPlace] = useState({ x: 0, bottom: WELL.bottom });
  const place = wellLocation ? getTipPlace(wellLocation, well) : lastPlace;
  // Setting state while rendering makes React render again at once. The comparison is needed to
  // end that: in the second pass both places are equal. Comparing the objects themselves would
  // loop, because getTipPlace returns a new one each time.
  if (place.x !== lastPlace.x || place.bottom !== lastPlace.bottom) setLastPlace(place);

  const wellVolume = getWellLiquidVolume(wellLiquids);
  const { tipColor, tipCurrentVolume, airGapVolume } = getTipFillState(tipLiquids, liquids);
  // A well holding 50 of 200 µL is filled to a quarter, 87.7 × 0.25 = 21.925 units, measured up
  // from the floor.
  const wellFill = WELL_HEIGHT * getShare(wellVolume, well.totalLiquidVolume);
  // Air and liquid are scaled by the same maximum, so they stack without overlapping. In a 100 µL
  // tip, 10 µL of air take 7.98 units and 50 µL of liquid take 39.9 above them.
  const airHeight = TIP_FILL_HEIGHT * getShare(airGapVolume, tipMaxVolume);
  const tipFill = TIP_FILL_HEIGHT * getShare(tipCurrentVolume, tipMaxVolume);
  // The handlers and the style for one of the two liquids; hovered holds one part at a time, so
  // the two volumes can't show together.
  const hoverOf = (part: 'well' | 'tip') => ({
    className: styles.liquid,
    onMouseEnter: () => setHovered(part),
    onMouseLeave: () => setHovered(null),
  });

  // The fills are plain rectangles, cut to shape by the clip paths, and the outlines are drawn
  // after them so that they stay visible. The tip is drawn after the well and so lies in front of
  // it.
  return (
    <section className={styles.card}>
      <header className={styles.card_header}>
        <Tag type="default" text={t('well_view')} shrinkToContent />
        <RobotInfoLabel deckLabel={t('well_name', { wellName })} />
      </header>
      <div className={styles.well_view}>
        <svg
          viewBox={`0 0 ${SIZE.width} ${SIZE.height}`}
          role="img"
          aria-label="Side: Cover, Well + measurements"
        >
          <clipPath id="well-inside">
            <rect x={WELL.left + RIM} y={WELL.top} width={WELL_WIDTH - 2 * RIM} height={WELL_HEIGHT} />
          </clipPath>
          <clipPath id="tip-inside">
            <path d={TIP_PROFILE} />
          </clipPath>
          <rect {...SIZE} rx={8} fill={COLORS.grey10} />
          <rect
            clipPath="url(#well-inside)"
            x={WELL.left}
            y={WELL.bottom - wellFill}
            width={WELL_WIDTH}
            height={wellFill}
            fill={wellColor}
            {...hoverOf('well')}
          />
          <path d={WELL_PROFILE} fill="none" stroke={COLORS.black90} strokeWidth={2} />
          <g transform={`translate(${place.x}, ${place.bottom - TIP_HEIGHT})`}>
            <g clipPath="url(#tip-inside)">
              <path d={TIP_PROFILE} fill={COLORS.white} />
              <rect x={71.2} y={TIP_HEIGHT - airHeight} width={13} height={airHeight} fill={COLORS.grey30} />
              <rect
                x={71.2}
                y={TIP_HEIGHT - airHeight - tipFill}
                width={13}
                height={tipFill}
                fill={tipColor}
                {...hoverOf('tip')}
              />
            </g>
            <path d={TIP_PROFILE} fill="none" stroke="#737578" strokeWidth={2} strokeLinecap="round" />
          </g>
          <path
            d={`M122.5 ${WELL.top}h6m-3 0V${WELL.bottom}m-3 0h6`}
            fill="none"
            stroke={COLORS.grey50}
            strokeWidth={1}
          />
          <text className={styles.well_caption} x={131} y={(WELL.top + WELL.bottom) / 2}>
            {t('well_dimension', { number: Math.round(well.depth) })}
          </text>
          <text className={styles.well_caption} x={(WELL.left + WELL.right) / 2} y={125} textAnchor="middle">
            {t('well_dimension', { number: getWellWidth(well) })}
          </text>
        </svg>
        {hovered === 'tip' && (
          <div className={`${styles.volume} ${styles.tip_volume}`}>
            <Tag type="default" text={t('well_volume', { volume: tipCurrentVolume.toFixed(1) })} />
          </div>
        )}
        {hovered === 'well' && (
          <div className={`${styles.volume} ${styles.well_volume}`}>
            <Tag type="default" text={t('well_volume', { volume: wellVolume.toFixed(1) })} />
          </div>
        )}
      </div>
    </section>
  );
}

/** Where the tip's opening is, in the drawing. */
export function getTipPlace(
  { origin, offset }: WellLocation,
  well: LabwareWell,
): { x: number; bottom: number } {
  // A missing or other origin is treated as the bottom.
  const knownOrigin = origin === 'top' || origin === 'center' ? origin : 'bottom';
  // Without a z offset, the tip stands 1 mm from its origin.
  const height = getHeightAboveWellBottom(offset?.z ?? 1, knownOrigin, well.depth) ?? 0;
  // In a well 10 mm deep and 6.9 mm wide, a height of 5 gives bottom = 109.1 - 0.5 × 87.7 = 65.25,
  // and an x offset of 1 gives 69 / 6.9 = 10. An x of 0 is the middle, where the tip's outline
  // already lies.
  return {
    x: round((WELL_WIDTH / getWellWidth(well)) * (offset?.x ?? 0)),
    bottom: round(WELL.bottom - (height / well.depth) * WELL_HEIGHT),
  };
}

/** Air stands at the opening, below the liquid. */
export function getTipFillState(
  tipLiquids: LiquidContents | undefined = {},
  liquids: readonly Liquid[],
): { tipColor: string; tipCurrentVolume: number; airGapVolume: number } {
  // Collects the colors of liquids that are in the tip; one without a display color adds nothing.
  const colors = liquids.flatMap(({ id, displayColor }) =>
    (tipLiquids[id]?.volume ?? 0) > 0 && displayColor ? [displayColor] : [],
  );
  // A mixture has no single color, so with two or more, as with none, the default is used.
  return {
    tipColor: colors.length === 1 ? colors[0]! : COLORS.blue50,
    tipCurrentVolume: getWellLiquidVolume(tipLiquids),
    airGapVolume: tipLiquids[AIR]?.volume ?? 0,
  };
}

/**
 * Adds up the liquids and leaves out air, which is kept among the contents under its own key.
 */
function getWellLiquidVolume(contents: LiquidContents = {}): number {
  return Object.entries(contents).reduce((sum, [id, { volume }]) => (id === AIR ? sum : sum + volume), 0);
}

/**
 * Wells that aren't circular are measured along x, the direction in which the drawing shows them.
 */
function getWellWidth(well: LabwareWell): number {
  return well.shape === 'circular' ? well.diameter : well.xDimension;
}

/**
 * Keeps a fill within its outline: 120 of 100 gives 1, and a negative volume gives 0. An unknown
 * maximum is passed as 0 and yields 0 instead of a division by zero.
 */
function getShare(volume: number, maximum: number): number {
  return maximum > 0 ? Math.min(Math.max(volume / maximum, 0), 1) : 0;
}

/**
 * toFixed returns a string, hence the conversion back; 65.254 becomes 65.25.
 */
function round(value: number): number {
  return Number(value.toFixed(2));
}
