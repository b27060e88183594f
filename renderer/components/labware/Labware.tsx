/*
 * Draws a labware as SVG with an element for each well, so that a well can react to the pointer by
 * itself. Labware with a picture of its own goes to `AdapterInSlot`; for the rest the outline
 * comes first, then the wells, then the labels, and later elements lie on top. Properties that
 * `Labware` does not name itself are collected and reach the wells through `drawWells`.
 */
import type { MouseEventHandler, ReactElement, Ref } from 'react';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { COLORS } from '../styles/tokens.ts';
import { AdapterInSlot, moveToCorner, type PositioningMode } from './AdapterInSlot.tsx';
import { hasOwnPicture } from './adapters/LabwareAdapter.tsx';
import { LabwareDetailGroup, LabwareOutline } from './LabwareOutline.tsx';
import { Well } from './Well.tsx';
import { LabwareWellLabels, type LabwareWellLabelsProps } from './WellLabels.tsx';
import { TipCircle } from './well-overlays.tsx';
import type { OnWellMouseEvent, WellFill } from './well-types.ts';

export interface LabwareProps extends LabwareWellLabelsProps {
  positioningMode?: PositioningMode;
  gRef?: Ref<SVGGElement>;
  hideOutline?: boolean;
  highlight?: boolean;
  isInteractive?: boolean;
  onLabwareClick?: MouseEventHandler;
  onMouseEnterWell?: OnWellMouseEvent;
  onMouseLeaveWell?: OnWellMouseEvent;
  /**
   * Has no effect on labware of the display category "adapter".
   */
  showLabels?: boolean;
  /**
   * By well name; a well without an entry is white.
   */
  wellFill?: WellFill;
  /**
   * By well name; a well without an entry gets `black90`.
   */
  wellStroke?: WellFill;
  /**
   * Counts only for labware with its own picture, and there only with "offsetInSlot".
   */
  shouldRotateAdapterOrientation?: boolean;
}

/** A labware whose wells the user picks. */
export function Labware({
  definition,
  positioningMode = 'passThrough',
  gRef,
  hideOutline = false,
  highlight,
  onLabwareClick,
  showLabels = false,
  wellLabelColor,
  highlightedWellLabels,
  shouldRotateAdapterOrientation = false,
  ...wells
}: LabwareProps): ReactElement {
  // Returns before any well is drawn, so fills, strokes and labels do not apply to such a picture.
  if (hasOwnPicture(definition)) {
    return (
      <AdapterInSlot
        definition={definition}
        positioningMode={positioningMode}
        gRef={gRef}
        shouldRotateAdapterOrientation={shouldRotateAdapterOrientation}
      />
    );
  }
  return (
    <g ref={gRef} transform={positioningMode === 'offsetInSlot' ? moveToCorner(definition) : undefined}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the pages offer the same by keyboard, in lists */}
      <g onClick={onLabwareClick}>
        {!hideOutline && (
          <LabwareDetailGroup>
            <LabwareOutline definition={definition} highlight={highlight} />
          </LabwareDetailGroup>
        )}
        {drawWells(definition, wells)}
      </g>
      {showLabels && definition.metadata.displayCategory !== 'adapter' && (
        <LabwareWellLabels
          definition={definition}
          wellLabelColor={wellLabelColor}
          highlightedWellLabels={highlightedWellLabels}
        />
      )}
    </g>
  );
}

function drawWells(
  { wells, parameters }: LabwareDefinition,
  {
    wellFill = {},
    wellStroke = {},
    ...pointer
  }: Pick<
    LabwareProps,
    'wellFill' | 'wellStroke' | 'isInteractive' | 'onMouseEnterWell' | 'onMouseLeaveWell'
  >,
): ReactElement[] {
  // A tip rack gets two elements per well, with the tip's circle after the well so that it lies
  // above it. Both stand in one flat list and need different keys: A1 gives "A1" and "A1 tip".
  return Object.entries(wells).flatMap(([wellName, well]) => [
    <Well
      key={wellName}
      well={well}
      wellName={wellName}
      stroke={wellStroke[wellName] ?? COLORS.black90}
      strokeWidth={0.6}
      fill={wellFill[wellName] ?? COLORS.white}
      {...pointer}
    />,
    ...(parameters.isTiprack ? [<TipCircle key={`${wellName} tip`} well={well} />] : []),
  ]);
}
