/*
 * Draws chosen wells over a labware picture, with all wells of one look merged into a single path
 * element. Well names go through `drawWells`, which returns one path string for the whole group,
 * and `WellShapes` puts it on the page. The memoized components pass `haveSameContent` to `memo`,
 * so it decides when a new set of props may skip the redraw.
 */
import { memo, type ReactElement } from 'react';
import type { LabwareDefinition, LabwareWell } from '#definitions/labware/types.ts';
import { COLORS } from '../styles/tokens.ts';
import { haveSameContent } from './same-content.ts';
import { drawTip, drawWells } from './well-paths.ts';
import type { WellFill, WellGroup } from './well-types.ts';

/** How a well looks by what it shows. */
export const WELL_DISPLAY_STATES = {
  highlightedWell: { stroke: COLORS.blue50, fill: COLORS.transparent, strokeWidth: 1 },
  disabledWell: { stroke: '#C6C6C6', fill: COLORS.transparent, strokeWidth: 0.6 },
  selectedWell: { stroke: COLORS.blue50, fill: COLORS.transparent, strokeWidth: 0.5 },
  tipMissing: { stroke: '#A4A4A4', fill: '#E5E2E2', strokeWidth: 0.6 },
  tipPresent: { stroke: '#A4A4A4', fill: COLORS.white, strokeWidth: 0.6 },
  defaultWell: { stroke: COLORS.black90, fill: COLORS.white, strokeWidth: 0.6 },
} as const;

export type WellDisplayState = keyof typeof WELL_DISPLAY_STATES;

interface WellShapesProps {
  path: string;
  fill: string;
  stroke: string;
  strokeWidth: number;
}

/** Any number of wells as one element, which lets the pointer through. */
export function WellShapes({ path, ...style }: WellShapesProps): ReactElement | null {
  // The path is empty when no name is given or the definition has none of the names, and then no
  // element is made.
  return path === '' ? null : <path d={path} style={{ pointerEvents: 'none', ...style }} />;
}

export const WellsInDisplayState = memo(function WellsInDisplayState({
  definition,
  wells,
  wellContents,
}: {
  definition: LabwareDefinition;
  wells: WellGroup;
  wellContents: WellDisplayState;
}): ReactElement {
  return (
    <WellShapes path={drawWells(definition, Object.keys(wells))} {...WELL_DISPLAY_STATES[wellContents]} />
  );
}, haveSameContent);

export const StrokedWells = memo(function StrokedWells({
  definition,
  strokeByWell,
}: {
  definition: LabwareDefinition;
  strokeByWell: WellFill;
}): ReactElement[] {
  // A colour occurs once in the grouped list, so it can serve as the React key.
  return groupByColor(strokeByWell).map(([stroke, names]) => (
    <WellShapes
      key={stroke}
      path={drawWells(definition, names)}
      stroke={stroke}
      fill={COLORS.white}
      strokeWidth={0.6}
    />
  ));
}, haveSameContent);

export const FilledWells = memo(function FilledWells({
  definition,
  fillByWell,
  strokeColor = COLORS.black90,
}: {
  definition: LabwareDefinition;
  fillByWell: WellFill;
  strokeColor?: string;
}): ReactElement[] {
  return groupByColor(fillByWell).map(([fill, names]) => (
    <WellShapes
      key={fill}
      path={drawWells(definition, names)}
      stroke={strokeColor}
      fill={fill}
      strokeWidth={0.6}
    />
  ));
}, haveSameContent);

/** The opening of a tip in its round place. */
export const TipCircle = memo(function TipCircle({ well }: { well: LabwareWell }): ReactElement {
  return <WellShapes path={drawTip(well)} {...WELL_DISPLAY_STATES.tipPresent} />;
});

/**
 * Turns colours by well into wells by colour: { A1: 'red', B1: 'blue', A2: 'red' } gives [['red',
 * ['A1', 'A2']], ['blue', ['B1']]], hence two paths instead of three. Colours are compared as
 * plain strings, so '#fff' and '#FFF' make separate groups.
 */
function groupByColor(colorByWell: WellFill): [color: string, wellNames: string[]][] {
  const namesByColor = new Map<string, string[]>();
  for (const [name, color] of Object.entries(colorByWell)) {
    const names = namesByColor.get(color);
    if (names) names.push(name);
    else namesByColor.set(color, [name]);
  }
  return [...namesByColor];
}
