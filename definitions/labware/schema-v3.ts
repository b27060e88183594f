/*
 * Builds the JSON Schema for labware definitions of format 3 from the same shared parts as format
 * 2, with its own vectors, bounding boxes and features. The root and the vectors are closed, while
 * the features and their parts are open. The shared parts receive the name `vector3D`, which
 * therefore has to stay among the definitions.
 */
import {
  closedObject,
  DRAFT_07,
  innerGeometryDefinitions,
  type JsonSchema,
  NUMBER,
  openObject,
  optionalMembers,
  pickUpAndDropOffsets,
  refTo,
  requiredMembers,
  valueDefinitions,
  wellDefinitions,
} from './schema-parts.ts';

const point = refTo('vector3D');
/**
 * Despite the name it refers to, this admits 0.
 */
const notNegative = refTo('positiveNumber');
const slotFootprint = openObject({ z: NUMBER, backLeft: refTo('vector2D'), frontRight: refTo('vector2D') });
const tipRackLid = openObject({ matingZ: NUMBER });
const heaterShakerSide = openObject({ wallX: NUMBER, screwCenter: point });

/** Features may name others than these, so that labware made for newer robots can be added. */
const features = openObject(
  {},
  {
    slotFootprintAsChild: slotFootprint,
    slotFootprintAsParent: slotFootprint,
    flatSupportThermalCouplingAsChild: openObject({ wellExteriorBottomZ: NUMBER }),
    heaterShakerUniversalFlatAdapter: openObject({
      flatSupportThermalCouplingZ: NUMBER,
      deckLeft: heaterShakerSide,
      deckRight: heaterShakerSide,
    }),
    quillmarkZevoTipRackLidAsParent: tipRackLid,
    quillmarkZevoTipRackLidAsChild: tipRackLid,
  },
);

/**
 * Wells lie in front of the origin, so y has a maximum of 0 where x and z have a minimum of 0: y
 * -0.5 passes, y 10 fails. `features` is required but may be empty.
 */
export const labwareSchemaV3: JsonSchema = {
  $id: 'quillmarkLabwareSchemaV3',
  $schema: DRAFT_07,
  definitions: {
    ...valueDefinitions,
    vector2D: closedObject({ x: NUMBER, y: NUMBER }),
    vector3D: closedObject({ x: NUMBER, y: NUMBER, z: NUMBER }),
    axisAlignedBoundingBox2D: closedObject({ backLeft: refTo('vector2D'), frontRight: refTo('vector2D') }),
    axisAlignedBoundingBox3D: closedObject({ backLeftBottom: point, frontRightTop: point }),
    pickUpAndDropOffsets: pickUpAndDropOffsets('vector3D'),
    ...wellDefinitions({ x: notNegative, y: { type: 'number', maximum: 0 }, z: notNegative }),
    ...innerGeometryDefinitions,
  },
  ...closedObject(
    {
      schemaVersion: { type: 'number', enum: [3] },
      ...requiredMembers,
      extents: closedObject({ total: refTo('axisAlignedBoundingBox3D') }),
      features,
    },
    {
      ...optionalMembers('vector3D'),
      $qmSharedSchema: { type: 'string', enum: ['#/labware/schemas/3'] },
      gripHeightFromLabwareOrigin: NUMBER,
    },
  ),
};
