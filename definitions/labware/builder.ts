/*
 * Turns the measurements of a regular grid into a full schema 2 definition and proposes names from
 * such measurements. buildRegularLabwareDefinition first settles the units and the well names,
 * since the load name, the wells and the group are built from them, and checks the finished object
 * against the schema last. The two naming functions share the well count, the volume conversion
 * and the unit spelling, so a load name and a display name made from equal fields show the same
 * numbers.
 */
import { Ajv, type ValidateFunction } from 'ajv';
import type { Point } from '#definitions/geometry/point.ts';
import { logError } from '#definitions/log.ts';
import { toDisplayVolume } from './properties.ts';
import { labwareSchemaV2 } from './schema-v2.ts';
import type {
  CircularWell,
  LabwareBrand,
  LabwareDefinition2,
  LabwareDimensions,
  LabwareMetadata,
  LabwareParameters,
  LabwareVolumeUnits,
  LabwareWellGroup,
  RectangularWell,
} from './types.ts';
import { roundToHundredths } from './well-groups.ts';
import { toWellName } from './well-names.ts';

/** One regular grid of equal wells, in mm and µL. */
export interface RegularLabware {
  metadata: Omit<LabwareMetadata, 'displayVolumeUnits'> & { displayVolumeUnits: string };
  parameters: Omit<LabwareParameters, 'loadName'>;
  dimensions: LabwareDimensions;
  /** x from the left edge and y from the back edge to the first well's centre; z of the wells' tops. */
  offset: Point;
  grid: { row: number; column: number };
  spacing: { row: number; column: number };
  /**
   * The position is left out because placeWells computes it for each well.
   */
  well: Omit<CircularWell, keyof Point> | Omit<RectangularWell, keyof Point>;
  group?: Omit<LabwareWellGroup, 'wells'>;
  brand?: LabwareBrand;
  namespace?: string;
  version?: number;
  loadNamePostfix?: string[];
  stackingOffsetWithLabware?: Record<string, Point>;
  stackingOffsetWithModule?: Record<string, Point>;
  /** False to get the definition unchecked. Windows need that: they may not run the code that checks it. */
  strict?: boolean;
}

export interface NamingFields {
  gridRows: number;
  gridColumns: number;
  displayCategory: string;
  totalLiquidVolume: number;
  displayVolumeUnits: string;
  brandName?: string;
  loadNamePostfix?: string[];
}

export function buildRegularLabwareDefinition(labware: RegularLabware): LabwareDefinition2 {
  const { dimensions, grid, well, brand = { brand: 'generic' }, group = { metadata: {} } } = labware;
  const { stackingOffsetWithLabware, stackingOffsetWithModule } = labware;
  const displayVolumeUnits = normalizeVolumeUnits(labware.metadata.displayVolumeUnits);
  const ordering = nameGrid(grid);
  const loadName = buildDefaultLoadName({
    gridRows: grid.row,
    gridColumns: grid.column,
    displayCategory: labware.metadata.displayCategory,
    totalLiquidVolume: well.totalLiquidVolume,
    displayVolumeUnits,
    brandName: brand.brand,
    loadNamePostfix: labware.loadNamePostfix,
  });
  const definition: LabwareDefinition2 = {
    ordering,
    brand,
    metadata: { ...labware.metadata, displayVolumeUnits },
    dimensions,
    wells: placeWells(labware, ordering),
    groups: [{ ...group, wells: ordering.flat() }],
    parameters: { ...labware.parameters, loadName },
    namespace: labware.namespace ?? 'custom_beta',
    version: labware.version ?? 1,
    schemaVersion: 2,
    cornerOffsetFromSlot: { x: 0, y: 0, z: 0 },
    ...(stackingOffsetWithLabware && { stackingOffsetWithLabware }),
    ...(stackingOffsetWithModule && { stackingOffsetWithModule }),
  };
  if (labware.strict ?? true) checkDefinition(definition);
  return definition;
}

/**
 * Lists the names column by column: 2 rows and 3 columns give [A1, B1], [A2, B2], [A3, B3].
 */
function nameGrid({ row: rows, column: columns }: RegularLabware['grid']): string[][] {
  return Array.from({ length: columns }, (_column, column) =>
    Array.from({ length: rows }, (_row, row) => toWellName(row, column)),
  );
}

function placeWells(
  { dimensions, offset, spacing, well }: RegularLabware,
  ordering: string[][],
): LabwareDefinition2['wells'] {
  // y grows towards the back, so the offset from the back edge and the row steps are subtracted; z
  // is the bottom of the well. With columns 9 apart, an x offset of 14.38, tops at 31.4 and a
  // depth of 26.85, A12 gets x = 11 × 9 + 14.38 = 113.38 and z = 4.55.
  return Object.fromEntries(
    ordering.flatMap((names, column) =>
      names.map((name, row) => [
        name,
        {
          ...well,
          x: roundToHundredths(column * spacing.column + offset.x),
          y: roundToHundredths(dimensions.yDimension - offset.y - row * spacing.row),
          z: roundToHundredths(offset.z - well.depth),
        },
      ]),
    ),
  );
}

/**
 * Compiled at the first check and kept for later ones, so importing the module or building with
 * strict set to false compiles nothing.
 */
let validate: ValidateFunction | undefined;

function checkDefinition(definition: LabwareDefinition2): void {
  validate ??= new Ajv({ allErrors: true }).compile(labwareSchemaV2);
  if (validate(definition) === true) return;
  logError('Definition:', definition);
  // Ajv keeps the errors on the function and replaces them at the next call, so they are read
  // right after the failed check.
  logError('Validation Errors:', validate.errors);
  throw new Error('Generated labware failed to validate, please check your inputs');
}

/** Such as "alphalab_96_wellplate_200ul". */
export function buildDefaultLoadName(fields: NamingFields): string {
  const { displayCategory, brandName = 'generic', loadNamePostfix = [] } = fields;
  const { volume, units } = getShownVolume(fields);
  // Underscores are taken out of the parts before the join, so that those in the result separate
  // parts. µ becomes u and capitals become small before the last filter, which would otherwise
  // delete them and turn 200µl into 200l.
  return [
    brandName,
    countWells(fields),
    displayCategory,
    `${volume}${units.replace('µ', 'u')}`,
    ...loadNamePostfix,
  ]
    .map(part => part.replaceAll('_', ''))
    .join('_')
    .toLowerCase()
    .replace(/[^a-z0-9_.]/g, '');
}

/** Such as "Alpha Lab 96 Well Plate 200 µL". */
export function buildDefaultDisplayName(fields: NamingFields): string {
  const { displayCategory, brandName = 'generic', loadNamePostfix = [] } = fields;
  const { volume, units } = getShownVolume(fields);
  // A category such as wellPlate is split where a capital follows a small letter and becomes Well
  // Plate.
  return [
    capitalizeWords(brandName),
    countWells(fields),
    capitalizeWords(displayCategory.replace(/([a-z])([A-Z])/g, '$1 $2')),
    volume,
    units,
    ...loadNamePostfix.map(capitalizeWords),
  ]
    .filter(part => part !== '')
    .join(' ')
    .replace(/\s+/g, ' ')
    .trim();
}

function countWells({ gridRows, gridColumns }: NamingFields): string {
  return String(gridRows * gridColumns);
}

function getShownVolume({ totalLiquidVolume, displayVolumeUnits }: NamingFields) {
  // Six decimals keep 1 µL visible in litres, as 0.000001; 200 µL in mL gives 0.2, without
  // trailing zeros.
  const units = normalizeVolumeUnits(displayVolumeUnits);
  return { volume: String(toDisplayVolume(totalLiquidVolume, units, 6)), units };
}

/** Takes "ul", and either of the two letters that look like the micro sign, as well. */
function normalizeVolumeUnits(units: string): LabwareVolumeUnits {
  switch (units.trim().toLowerCase()) {
    case 'l':
      return 'L';
    case 'ml':
      return 'mL';
    // Unknown units end up as µL too, so no input is refused.
    default:
      return 'µL';
  }
}

function capitalizeWords(text: string): string {
  return text.replace(/(^|\s)(\S)/g, (_, before: string, letter: string) => before + letter.toUpperCase());
}
