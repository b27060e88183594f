import type { AddressableArea } from '#definitions/deck/types.ts';
import type { LabwareDefinition, LabwareDefinition3 } from '#definitions/labware/types.ts';
import type { ModuleDefinition } from '#definitions/modules/types.ts';
import { getLabwareDimensions } from './labware-size.ts';
import { IDENTITY_MATRIX, multiplyMatrices } from './matrix.ts';
import { addPoints, negatePoint, ORIGIN_POINT, type Point } from './point.ts';

/** From the corner of the slot to the labware's origin. */
export function getLabwareOffsetOnSlot(
  _area: Pick<AddressableArea, 'id'> | null,
  definition: LabwareDefinition,
): Point {
  return definition.schemaVersion === 2 ? definition.cornerOffsetFromSlot : getFootprintOffset(definition);
}

/** The same for callers that know no slot. */
export function getSchema2CornerOffsetFromSlot(definition: LabwareDefinition): Point {
  return getLabwareOffsetOnSlot(null, definition);
}

/** From the lower labware to the upper one, which may sink into it. */
export function getLabwareOffsetOnLabware(lower: LabwareDefinition, upper: LabwareDefinition): Point {
  const overlap = upper.stackingOffsetWithLabware?.[lower.parameters.loadName] ?? ORIGIN_POINT;
  return { x: overlap.x, y: overlap.y, z: getLabwareDimensions(lower).zDimension - overlap.z };
}

/** From the corner of the module's slot to the place for labware on the module. */
export function getModuleLabwareOffset(
  deckId: string | null,
  slotName: string | null,
  module: ModuleDefinition,
): Point {
  const transform =
    (deckId !== null && slotName !== null && module.slotTransforms[deckId]?.[slotName]?.labwareOffset) ||
    IDENTITY_MATRIX;
  const { x, y, z } = module.labwareOffset;
  const [[newX], [newY], [newZ]] = multiplyMatrices(transform, [[x], [y], [z], [1]]) as [
    [number],
    [number],
    [number],
  ];
  return { x: newX, y: newY, z: newZ };
}

/** From the corner of the module's slot to the lowest labware on the module. */
export function getLabwareOffsetOnModule(
  deckId: string | null,
  slotName: string | null,
  module: ModuleDefinition,
  labware: LabwareDefinition,
): Point {
  const offsetOnModule =
    labware.schemaVersion === 2
      ? (labware.stackingOffsetWithModule?.[module.model] ?? ORIGIN_POINT)
      : getFootprintOffset(labware);
  return addPoints(getModuleLabwareOffset(deckId, slotName, module), offsetOnModule);
}

/** Puts the front left corner of the labware's footprint on the corner of what carries it. */
function getFootprintOffset({ features }: LabwareDefinition3): Point {
  const footprint = features.slotFootprintAsChild;
  return negatePoint({
    x: footprint?.backLeft?.x ?? 0,
    y: footprint?.frontRight?.y ?? 0,
    z: footprint?.z ?? 0,
  });
}
