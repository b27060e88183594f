import type { MouseEventHandler, ReactElement, Ref } from 'react';
import { getSchema2CornerOffsetFromSlot } from '#definitions/geometry/labware-offsets.ts';
import { getLabwareDimensions } from '#definitions/geometry/labware-size.ts';
import { isLidDefinition } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { LabwareAdapter } from './adapters/LabwareAdapter.tsx';

/** "offsetInSlot": the drawing begins at a slot's corner. "passThrough": at the labware's own. */
export type PositioningMode = 'offsetInSlot' | 'passThrough';

export interface AdapterInSlotProps {
  definition: LabwareDefinition;
  positioningMode: PositioningMode;
  gRef?: Ref<SVGGElement>;
  highlight?: boolean;
  highlightShadow?: boolean;
  onClick?: MouseEventHandler;
  /** Turns the picture round where it stands, for modules that face the other way. */
  shouldRotateAdapterOrientation?: boolean;
}

/** Labware with a picture of its own. */
export function AdapterInSlot({
  definition,
  positioningMode,
  gRef,
  highlight,
  highlightShadow,
  onClick,
  shouldRotateAdapterOrientation = false,
}: AdapterInSlotProps): ReactElement {
  const { xDimension, yDimension } = getLabwareDimensions(definition);
  const isInSlot = positioningMode === 'offsetInSlot';
  const isTurned = isInSlot && shouldRotateAdapterOrientation;
  return (
    <g transform={isTurned ? `rotate(180, ${xDimension / 2}, ${yDimension / 2})` : undefined}>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the pages offer the same by keyboard, in lists */}
      <g
        ref={gRef}
        transform={isInSlot ? moveToCorner(definition, isTurned ? -1 : 1) : undefined}
        onClick={onClick}
      >
        <LabwareAdapter
          labwareLoadName={definition.parameters.loadName}
          definition={definition}
          highlight={highlight}
          highlightShadow={highlightShadow}
          isLid={isLidDefinition(definition)}
          lidDimensions={definition.schemaVersion === 2 ? definition.dimensions : undefined}
        />
      </g>
    </g>
  );
}

export function moveToCorner(definition: LabwareDefinition, direction: 1 | -1 = 1): string {
  const { x, y } = getSchema2CornerOffsetFromSlot(definition);
  return `translate(${direction * x}, ${direction * y})`;
}
