/*
 * Draws the body of a labware and its wells as SVG, choosing among three ways to draw the wells. A
 * status map comes first and turns each well into an icon; otherwise a hover handler makes each
 * well an element of its own, and without one the wells are merged into paths. The two ways that
 * go well by well walk definition.ordering and skip names that have no entry in definition.wells.
 * The memo compares maps by their entries but functions by identity.
 */
import { type MouseEventHandler, memo, type ReactElement } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { COLORS } from '../styles/tokens.ts';
import { LabwareDetailGroup, LabwareOutline } from './LabwareOutline.tsx';
import { haveSameContent } from './same-content.ts';
import { Well } from './Well.tsx';
import type { TipState } from './well-icons/tip-states.ts';
import { TipStateIcon, WellStateIcon } from './well-icons/WellIcons.tsx';
import { TipCircle, WELL_DISPLAY_STATES, WellShapes } from './well-overlays.tsx';
import { getWellPaths, getWellRadii } from './well-paths.ts';
import type { OnWellMouseEvent } from './well-types.ts';

interface WellsProps {
  definition: LabwareDefinition;
  /**
   * A new inline function on each render gets past haveSameContent and redraws the whole labware,
   * so pass a stable one, such as useLatestCallback returns.
   */
  onMouseEnterWell?: OnWellMouseEvent;
  onMouseLeaveWell?: OnWellMouseEvent;
  /**
   * Goes to the outline and to plain or interactive wells; the icons of WellStates take their
   * colours from the state instead.
   */
  fill?: string;
  /** Shows each well by an icon of its state. */
  statusByWellName?: Readonly<Record<string, TipState>>;
  handleClickWell?: (wellName: string) => void;
  /** The place of selected tips in the order of selection, from 0. */
  selectedTipsByIndex?: Readonly<Record<string, number>>;
}

/**
 * The highlight and stroke props reach only the outline, so they have no effect when showBorder is
 * false.
 */
export interface StaticLabwareProps extends WellsProps {
  highlight?: boolean;
  highlightShadow?: boolean;
  onLabwareClick?: MouseEventHandler;
  showBorder?: boolean;
  borderStroke?: string;
}

/** The body of a labware and its wells. What changes while the user works is drawn over it. */
export const StaticLabware = memo(function StaticLabware({
  highlight,
  highlightShadow,
  onLabwareClick,
  showBorder = true,
  borderStroke,
  ...wells
}: StaticLabwareProps): ReactElement {
  // The outline comes first so that the wells are painted over it. A click on a well icon runs
  // handleClickWell and then bubbles to the group, so onLabwareClick runs as well when both are
  // given.
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the pages offer the same by keyboard, in lists
    <g onClick={onLabwareClick}>
      {showBorder && (
        <LabwareDetailGroup>
          <LabwareOutline
            definition={wells.definition}
            highlight={highlight}
            highlightShadow={highlightShadow}
            fill={wells.fill}
            stroke={borderStroke}
          />
        </LabwareDetailGroup>
      )}
      {chooseWells(wells)}
    </g>
  );
}, haveSameContent);

/**
 * The map is tested for presence, not for entries: an empty one still leads to WellStates, where
 * each icon is then null. Only WellStates reads handleClickWell, so that handler alone does not
 * change the choice.
 */
function chooseWells(props: WellsProps): ReactElement {
  if (props.statusByWellName) return <WellStates {...props} />;
  return props.onMouseEnterWell || props.onMouseLeaveWell ? (
    <InteractiveWells {...props} />
  ) : (
    <QuietWells {...props} />
  );
}

/** All wells in one element: a deck shows thousands of them. */
function QuietWells({ definition, fill = COLORS.white }: WellsProps): ReactElement {
  const { outlines, tips } = getWellPaths(definition);
  return (
    <>
      <WellShapes path={outlines} fill={fill} stroke={COLORS.black90} strokeWidth={0.6} />
      <WellShapes path={tips} {...WELL_DISPLAY_STATES.tipPresent} />
    </>
  );
}

function InteractiveWells({
  definition,
  onMouseEnterWell,
  onMouseLeaveWell,
  fill = COLORS.white,
}: WellsProps): ReactElement[] {
  // The ordering is a list of columns, so [[A1, B1], [A2, B2]] becomes A1, B1, A2, B2. With
  // flatMap a name can give nothing, a well, or a well with its tip, whose key needs a suffix to
  // differ from the well's key.
  return definition.ordering.flat().flatMap(wellName => {
    const well = definition.wells[wellName];
    if (!well) return [];
    return [
      <Well
        key={wellName}
        well={well}
        wellName={wellName}
        onMouseEnterWell={onMouseEnterWell}
        onMouseLeaveWell={onMouseLeaveWell}
        stroke={COLORS.black90}
        strokeWidth={0.6}
        fill={fill}
      />,
      ...(definition.parameters.isTiprack ? [<TipCircle key={`${wellName} tip`} well={well} />] : []),
    ];
  });
}

/**
 * The outer svg carries the handlers and the accessible name, and the icon inside only paints. Tip
 * racks and other labware know different states: unselected draws nothing in a rack, and new draws
 * nothing in a plate.
 */
function WellStates({
  definition,
  onMouseEnterWell,
  onMouseLeaveWell,
  statusByWellName = {},
  handleClickWell,
  selectedTipsByIndex = {},
}: WellsProps): ReactElement[] {
  const { wells, ordering, parameters } = definition;
  return ordering.flat().flatMap(wellName => {
    const well = wells[wellName];
    if (!well) return [];
    // The well's position is its centre while an svg is placed by its corner. With x 14 and a
    // radius of 3 the box runs from 11 to 17.
    const radii = getWellRadii(well);
    const width = 2 * radii.x;
    const icon = { type: statusByWellName[wellName], wellMap: wells, wellName };
    // Zero is a valid place, so the test below is against undefined; index 0 is shown as 1.
    const index = selectedTipsByIndex[wellName];
    return (
      // biome-ignore lint/a11y/useKeyWithClickEvents: hundreds of stops for the tab key would help nobody
      <svg
        key={wellName}
        id={wellName}
        role="img"
        aria-label={wellName}
        x={well.x - radii.x}
        y={well.y - radii.y}
        width={width}
        height={2 * radii.y}
        onMouseEnter={event => onMouseEnterWell?.({ wellName, event })}
        onMouseLeave={event => onMouseLeaveWell?.({ wellName, event })}
        onClick={() => handleClickWell?.(wellName)}
      >
        {parameters.isTiprack ? (
          <TipStateIcon
            {...icon}
            size={`${width}px`}
            text={index === undefined ? undefined : String(index + 1)}
          />
        ) : (
          <WellStateIcon {...icon} size={String(width)} parentType="labware" />
        )}
      </svg>
    );
  });
}
