/*
 * Gives size and outline for both labware formats, so that callers need not tell them apart.
 * Schema 2 states its dimensions and is measured from its front left corner; the other format is
 * derived from two opposite corners.
 */
import type { LabwareDefinition, LabwareDimensions } from '#definitions/labware/types.ts';

/** The outline seen from above, in the labware's own coordinates. */
export interface LabwareBoundingBox {
  minX: number;
  minY: number;
  maxX: number;
  maxY: number;
  xDimension: number;
  yDimension: number;
}

export function getLabwareDimensions(definition: LabwareDefinition): LabwareDimensions {
  if (definition.schemaVersion === 2) return definition.dimensions;
  // The back has the larger y, so y is subtracted the other way round: corners at 86 and -1 give
  // 87.
  const { backLeftBottom, frontRightTop } = definition.extents.total;
  return {
    xDimension: frontRightTop.x - backLeftBottom.x,
    yDimension: backLeftBottom.y - frontRightTop.y,
    zDimension: frontRightTop.z - backLeftBottom.z,
  };
}

export function getLabwareBoundingBox(definition: LabwareDefinition): LabwareBoundingBox {
  const { xDimension, yDimension } = getLabwareDimensions(definition);
  if (definition.schemaVersion === 2) {
    return { minX: 0, minY: 0, maxX: xDimension, maxY: yDimension, xDimension, yDimension };
  }
  const { backLeftBottom, frontRightTop } = definition.extents.total;
  return {
    minX: backLeftBottom.x,
    minY: frontRightTop.y,
    maxX: frontRightTop.x,
    maxY: backLeftBottom.y,
    xDimension,
    yDimension,
  };
}
