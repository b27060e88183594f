/*
 * Writes row letters and column numbers next to the wells of a labware. Both exported components
 * use Labels once for each axis and give it a placeLabel function for the position. Labels takes
 * the first column as the list of rows and the first well of each column as the list of columns,
 * then cuts the letters or digits out of the well name.
 */
import { memo, type ReactElement } from 'react';
import { getLabwareDimensions } from '#definitions/geometry/labware-size.ts';
import type { LabwareDefinition, LabwareWell } from '#definitions/labware/types.ts';
import { RobotCoordsText, type RobotCoordsTextProps } from '../space/RobotCoordsText.tsx';
import { COLORS } from '../styles/tokens.ts';
import { haveSameContent } from './same-content.ts';
import { getWellRadii } from './well-paths.ts';

export const WELL_LABEL_OPTIONS = {
  SHOW_LABEL_INSIDE: 'SHOW_LABEL_INSIDE',
  SHOW_LABEL_OUTSIDE: 'SHOW_LABEL_OUTSIDE',
} as const;

export type WellLabelOption = keyof typeof WELL_LABEL_OPTIONS;

interface LabelColors {
  /**
   * Full well names are matched against the wells that stand for a row or column: B1 highlights
   * row B, A3 highlights column 3, A1 highlights both, and C5 highlights nothing. The memo looks
   * one level into this object, so a new wells array causes a redraw even with equal names.
   */
  highlightedWellLabels?: { wells: string[]; color?: string };
  wellLabelColor?: string;
}

export interface LabwareWellLabelsProps extends LabelColors {
  definition: LabwareDefinition;
}

export interface WellLabelsProps extends LabwareWellLabelsProps {
  wellLabelOption: WellLabelOption;
}

/** Names the rows and columns along the edges of the labware. */
export const WellLabels = memo(function WellLabels({
  definition,
  wellLabelOption,
  ...colors
}: WellLabelsProps): ReactElement {
  const isInside = wellLabelOption === 'SHOW_LABEL_INSIDE';
  // Column labels are placed from this edge: with a depth of 86 they stand at 81 inside or at 91
  // outside.
  const back = getLabwareDimensions(definition).yDimension;
  const looks = {
    'data-testid': isInside ? 'WellsLabels_show_inside' : 'WellsLabels_show_outside',
    canHighlight: false,
  };
  return (
    <>
      <Labels
        {...colors}
        {...looks}
        definition={definition}
        axis="rows"
        placeLabel={well => ({ x: isInside ? 4 : -4, y: well.y })}
      />
      <Labels
        {...colors}
        {...looks}
        definition={definition}
        axis="columns"
        placeLabel={well => ({ x: well.x, y: isInside ? back - 5 : back + 5 })}
      />
    </>
  );
}, haveSameContent);

/** The same close to the wells, for drawings that show wells without the labware around them. */
export const LabwareWellLabels = memo(function LabwareWellLabels({
  definition,
  ...colors
}: LabwareWellLabelsProps): ReactElement | null {
  // This well anchors both axes. With its centre at x 14 and a radius of 3, the row labels stand
  // at 14 - 3 - 4 = 7. An empty ordering gives no anchor, and nothing is drawn.
  const firstWell = definition.wells[definition.ordering[0]?.[0] ?? ''];
  if (!firstWell) return null;
  const radii = getWellRadii(firstWell);
  return (
    <>
      <Labels
        {...colors}
        fontWeight={600}
        definition={definition}
        axis="rows"
        placeLabel={well => ({ x: firstWell.x - radii.x - 4, y: well.y })}
      />
      <Labels
        {...colors}
        fontWeight={600}
        definition={definition}
        axis="columns"
        placeLabel={well => ({ x: well.x, y: firstWell.y + radii.y + 2 })}
      />
    </>
  );
}, haveSameContent);

interface LabelsProps extends LabelColors, Omit<RobotCoordsTextProps, 'x' | 'y'> {
  definition: LabwareDefinition;
  axis: 'rows' | 'columns';
  placeLabel: (well: LabwareWell) => { x: number; y: number };
}

function Labels({
  definition: { ordering, wells },
  axis,
  placeLabel,
  highlightedWellLabels,
  wellLabelColor = COLORS.black90,
  ...textProps
}: LabelsProps): ReactElement[] {
  const isRows = axis === 'rows';
  // Rows come from names such as A1 and B1, columns from A1 and A2. An empty column adds no name.
  const names = isRows ? (ordering[0] ?? []) : ordering.flatMap(column => column[0] ?? []);
  return names.flatMap(name => {
    const well = wells[name];
    if (!well) return [];
    const isHighlighted = highlightedWellLabels?.wells.includes(name);
    // The order of the spreads matters: textProps may replace the defaults above it, such as the
    // font weight or size, and the position comes last so that nothing overrides it.
    return (
      <RobotCoordsText
        key={name}
        fontSize="0.2rem"
        textAnchor="middle"
        dominantBaseline={isRows ? 'central' : 'auto'}
        color={COLORS.grey50}
        fill={isHighlighted ? (highlightedWellLabels?.color ?? COLORS.blue50) : wellLabelColor}
        {...textProps}
        {...placeLabel(well)}
      >
        {(isRows ? /[A-Z]+/ : /\d+/).exec(name)?.[0]}
      </RobotCoordsText>
    );
  });
}
