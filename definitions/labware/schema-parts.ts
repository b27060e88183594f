/** Sub-schemas that both current labware formats share. They are JSON Schema, draft 07. */

export type JsonSchema = { readonly [keyword: string]: unknown };

export const DRAFT_07 = 'http://json-schema.org/draft-07/schema#';

export const NUMBER = { type: 'number' } as const;
const STRING = { type: 'string' } as const;
const BOOLEAN = { type: 'boolean' } as const;
const STRINGS = { type: 'array', items: STRING } as const;

/**
 * The name is looked up from the root of the compiled schema, so each format must hold it in its
 * own `definitions`: `vector` exists only in format 2, `vector3D` only in format 3. Ajv refuses to
 * compile a schema with an unresolved name.
 */
export function refTo(definition: string): JsonSchema {
  return { $ref: `#/definitions/${definition}` };
}

/** An object that holds nothing but the given members. */
export function closedObject(required: JsonSchema, optional: JsonSchema = {}): JsonSchema {
  // `additionalProperties` sees only the `properties` beside it, not those reached through `allOf`
  // or a reference, so a closed object has to name every member it lets through.
  return { ...openObject(required, optional), additionalProperties: false };
}

/** An object whose members outside the given ones are not looked at. */
export function openObject(required: JsonSchema, optional: JsonSchema = {}): JsonSchema {
  // The keys of `required` become the list of names and their values the schemas. An empty object
  // gives an empty list, which draft 07 allows.
  return { type: 'object', required: Object.keys(required), properties: { ...required, ...optional } };
}

export function mapOf(member: JsonSchema): JsonSchema {
  return { type: 'object', additionalProperties: member };
}

export function listOf(item: JsonSchema, minItems = 0): JsonSchema {
  return { type: 'array', items: item, minItems };
}

/**
 * An optional member wrapped in this may be left out or set to null.
 */
function orNull(schema: JsonSchema): JsonSchema {
  return { anyOf: [schema, { type: 'null' }] };
}

/**
 * `positiveNumber` includes 0, so a well of depth 0 passes. The pattern of `safeString` is
 * anchored at both ends: "custom_beta" passes, "Custom" does not.
 */
export const valueDefinitions = {
  positiveNumber: { type: 'number', minimum: 0 },
  safeString: { type: 'string', pattern: '^[a-z0-9._]+$' },
  brandData: closedObject({ brand: STRING }, { brandId: STRINGS, links: STRINGS }),
  displayCategory: {
    type: 'string',
    enum: [
      'tipRack',
      'tubeRack',
      'reservoir',
      'trash',
      'wellPlate',
      'aluminumBlock',
      'adapter',
      'other',
      'lid',
      'system',
    ],
  },
};

/** A well's outline; the two formats differ in which positions they allow. */
export function wellDefinitions(position: Record<'x' | 'y' | 'z', JsonSchema>): JsonSchema {
  const size = refTo('positiveNumber');
  const common = { depth: size, totalLiquidVolume: size, ...position };
  // `wellCommon` checks these members, but the two shape schemas are closed and would refuse
  // `depth` if they did not name it too. `true` accepts any value and so leaves the check to
  // `wellCommon`. `geometryDefinitionId` is added by hand because it is optional there and thus
  // not in `common`.
  const anyCommon = Object.fromEntries(
    [...Object.keys(common), 'geometryDefinitionId'].map(key => [key, true]),
  );
  // `wellCommon` has to stay open, or it would refuse `shape` and `diameter`. The constant shapes
  // exclude each other, so a well matches at most one branch of `oneOf`.
  return {
    well: { oneOf: [refTo('rectangularWell'), refTo('circularWell')] },
    wellCommon: openObject(common, { geometryDefinitionId: orNull(STRING) }),
    rectangularWell: {
      allOf: [refTo('wellCommon')],
      ...closedObject({ shape: { const: 'rectangular' }, xDimension: size, yDimension: size }, anyCommon),
    },
    circularWell: {
      allOf: [refTo('wellCommon')],
      ...closedObject({ shape: { const: 'circular' }, diameter: size }, anyCommon),
    },
  };
}

const HEIGHTS = { topHeight: NUMBER, bottomHeight: NUMBER };
const COUNTS = { xCount: { type: 'integer' }, yCount: { type: 'integer' } };

const CIRCLE_TO_RECTANGLE = {
  bottomCrossSection: { type: 'string', enum: ['circular', 'rectangular'] },
  circleDiameter: NUMBER,
  rectangleXDimension: NUMBER,
  rectangleYDimension: NUMBER,
};

/**
 * The constant `shape` lets a section match one branch at most. A further member passes in a cone
 * but not in the closed `SphericalSegment`. A geometry needs at least one section, or at least two
 * pairs of height and volume.
 */
export const innerGeometryDefinitions = {
  InnerWellGeometry: openObject({
    sections: listOf(
      {
        oneOf: [
          refTo('ConicalFrustum'),
          refTo('CuboidalFrustum'),
          refTo('SquaredConeSegment'),
          refTo('RoundedCuboidSegment'),
          refTo('SphericalSegment'),
        ],
      },
      1,
    ),
  }),
  UserDefinedVolumes: openObject({ heightToVolumeMap: listOf(refTo('HeightVolumePair'), 2) }),
  HeightVolumePair: openObject({ height: NUMBER, volume: NUMBER }),
  ConicalFrustum: openObject(
    { shape: { const: 'conical' }, bottomDiameter: NUMBER, topDiameter: NUMBER, ...HEIGHTS },
    COUNTS,
  ),
  CuboidalFrustum: openObject(
    {
      shape: { const: 'cuboidal' },
      bottomXDimension: NUMBER,
      bottomYDimension: NUMBER,
      topXDimension: NUMBER,
      topYDimension: NUMBER,
      ...HEIGHTS,
    },
    COUNTS,
  ),
  SquaredConeSegment: openObject(
    { shape: { const: 'squaredcone' }, ...CIRCLE_TO_RECTANGLE, ...HEIGHTS },
    COUNTS,
  ),
  RoundedCuboidSegment: openObject(
    { shape: { const: 'roundedcuboid' }, ...CIRCLE_TO_RECTANGLE, ...HEIGHTS },
    COUNTS,
  ),
  SphericalSegment: closedObject(
    { shape: { const: 'spherical' }, radiusOfCurvature: NUMBER, ...HEIGHTS },
    COUNTS,
  ),
};

/**
 * Both formats spread this into the first argument of `closedObject`, so a key added here becomes
 * mandatory in both. The pattern for wells is not anchored: "xA1" passes because it contains "A1",
 * while "a1" matches nothing and falls to `additionalProperties`. The `default` keywords decide
 * nothing about validity.
 */
export const requiredMembers = {
  version: { type: 'integer', minimum: 1 },
  namespace: refTo('safeString'),
  metadata: closedObject(
    {
      displayName: STRING,
      displayCategory: refTo('displayCategory'),
      displayVolumeUnits: { type: 'string', enum: ['µL', 'mL', 'L'] },
    },
    { tags: STRINGS },
  ),
  brand: refTo('brandData'),
  parameters: closedObject(
    {
      format: { type: 'string', enum: ['96Standard', '384Standard', 'trough', 'irregular', 'trash'] },
      isTiprack: BOOLEAN,
      loadName: refTo('safeString'),
      isMagneticModuleCompatible: BOOLEAN,
    },
    {
      quirks: STRINGS,
      tipLength: refTo('positiveNumber'),
      tipOverlap: refTo('positiveNumber'),
      isDeckSlotCompatible: { ...BOOLEAN, default: true },
      isMovableAdapter: { ...BOOLEAN, default: false },
      magneticModuleEngageHeight: refTo('positiveNumber'),
    },
  ),
  ordering: listOf(STRINGS),
  wells: {
    type: 'object',
    patternProperties: { '[A-Z]+[0-9]+': refTo('well') },
    additionalProperties: false,
  },
  groups: listOf(
    closedObject(
      {
        wells: STRINGS,
        metadata: closedObject(
          {},
          {
            displayName: STRING,
            displayCategory: refTo('displayCategory'),
            wellBottomShape: { type: 'string', enum: ['flat', 'u', 'v'] },
          },
        ),
      },
      { brand: refTo('brandData') },
    ),
  ),
};

/** Optional members; the name is that of the format's three-dimensional vector. */
export function optionalMembers(vector: string): JsonSchema {
  // `oneOf` wants exactly one match and both kinds of geometry are open, so a geometry with valid
  // `sections` and a valid `heightToVolumeMap` at once is refused.
  return {
    allowedRoles: listOf({
      type: 'string',
      enum: ['labware', 'adapter', 'fixture', 'maintenance', 'lid', 'system'],
    }),
    stackingOffsetWithLabware: mapOf(refTo(vector)),
    stackingOffsetWithModule: mapOf(refTo(vector)),
    gripperOffsets: mapOf(refTo('pickUpAndDropOffsets')),
    gripForce: NUMBER,
    stackLimit: NUMBER,
    compatibleParentLabware: STRINGS,
    innerLabwareGeometry: orNull(mapOf({ oneOf: [refTo('InnerWellGeometry'), refTo('UserDefinedVolumes')] })),
  };
}

/**
 * `gripperOffsets` refers to the result by this function's name, so each format has to store it
 * under that key.
 */
export function pickUpAndDropOffsets(vector: string): JsonSchema {
  return openObject({ pickUpOffset: refTo(vector), dropOffset: refTo(vector) });
}
