/*
 * Builds the JSON Schema for labware definitions of format 2 from the shared parts. The named
 * definitions are spread in first, and the members of the root refer to them by name. The root is
 * closed, so a member that is not listed, such as `extents`, makes a definition invalid.
 */
import {
  closedObject,
  DRAFT_07,
  innerGeometryDefinitions,
  type JsonSchema,
  NUMBER,
  optionalMembers,
  pickUpAndDropOffsets,
  refTo,
  requiredMembers,
  valueDefinitions,
  wellDefinitions,
} from './schema-parts.ts';

const size = refTo('positiveNumber');

/**
 * All three well positions have a minimum of 0: y 0 passes, y -0.5 fails.
 */
export const labwareSchemaV2: JsonSchema = {
  $id: 'quillmarkLabwareSchemaV2',
  $schema: DRAFT_07,
  definitions: {
    ...valueDefinitions,
    vector: closedObject({ x: NUMBER, y: NUMBER, z: NUMBER }),
    dimensions: closedObject({ xDimension: size, yDimension: size, zDimension: size }),
    pickUpAndDropOffsets: pickUpAndDropOffsets('vector'),
    ...wellDefinitions({ x: size, y: size, z: size }),
    ...innerGeometryDefinitions,
  },
  ...closedObject(
    {
      schemaVersion: { type: 'number', enum: [2] },
      ...requiredMembers,
      cornerOffsetFromSlot: refTo('vector'),
      dimensions: refTo('dimensions'),
    },
    {
      ...optionalMembers('vector'),
      gripHeightFromLabwareBottom: NUMBER,
      containedSpace: closedObject({
        shape: { type: 'string', enum: ['rectangular'] },
        origin: refTo('vector'),
        dimensions: refTo('dimensions'),
      }),
    },
  ),
};
