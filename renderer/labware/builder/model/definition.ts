import { readNumber } from '#core/helpers/numeric-input.ts';
import type { ModuleModel } from '#definitions/constants.ts';
import { buildRegularLabwareDefinition } from '#definitions/labware/builder.ts';
import type {
  LabwareDefinition,
  LabwareDefinition2,
  LabwareDisplayCategory,
  LabwareQuirk,
} from '#definitions/labware/types.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import { isCustomTubeRack, type LabwareField, type LabwareFields } from './fields.ts';
import { type ProcessedLabwareFields, processFields } from './process-fields.ts';

/** From this size on all channels of a pipette fit into one well. */
const LARGE_SINGLE_ROW_WELL_SIZE = 64;

/** Stands in for what isn't answered yet, so that the labware can be drawn early. */
const PREVIEW_DEFAULTS: Partial<LabwareFields> = {
  footprintXDimension: '127.76',
  footprintYDimension: '85.48',
  labwareZDimension: '100',
  wellDepth: '80',
  wellVolume: '50',
  wellBottomShape: 'flat',
  labwareType: 'wellPlate',
  displayName: 'Some Labware',
  loadName: 'some_labware',
  brand: 'somebrand',
  groupBrand: 'somebrand',
  homogeneousWells: 'true',
  regularRowSpacing: 'true',
  regularColumnSpacing: 'true',
  compatibleAdapters: {},
  compatibleModules: {},
};

/** The adapters are the built-in ones, for how high the labware stands on them. */
export function fieldsToLabwareDefinition(
  fields: ProcessedLabwareFields,
  adapters: readonly LabwareDefinition[] = [],
): LabwareDefinition2 {
  const { brand, brandId, displayName, loadName, groupBrand, groupBrandId, wellBottomShape } = fields;
  const height = fields.labwareZDimension;
  const isTiprack = fields.labwareType === 'tipRack';
  const groupCategory = getGroupDisplayCategory(fields);
  const onLabware = getLabwareOffsets(fields, adapters);
  // The height of the labware, less the measured height of both, plus the module's own labware
  // offset. With a labware of 20, a stack of 50 and a module offset of 38, that makes 8.
  const onModules = Object.entries(fields.compatibleModules).map(([model, stack]): [string, number] => {
    const { z } = getModuleDefinition(model as ModuleModel).labwareOffset;
    return [model, height - (readNumber(stack) ?? 0) + z];
  });

  // The offset of the grid is given from the top of the labware, hence its height as z: at a
  // height of 20 and a depth of 10, the wells get a z of 10.
  const definition = buildRegularLabwareDefinition({
    strict: false,
    metadata: { displayName, displayCategory: fields.labwareType!, displayVolumeUnits: 'µL', tags: [] },
    parameters: {
      format: 'irregular',
      quirks: getQuirks(fields),
      isTiprack,
      ...(isTiprack && { tipLength: fields.wellDepth }),
      isMagneticModuleCompatible: false,
    },
    dimensions: {
      xDimension: fields.footprintXDimension,
      yDimension: fields.footprintYDimension,
      zDimension: height,
    },
    brand: { brand, brandId },
    version: 1,
    offset: { x: fields.gridOffsetX, y: fields.gridOffsetY, z: height },
    grid: { column: fields.gridColumns, row: fields.gridRows },
    spacing: { column: fields.gridSpacingX, row: fields.gridSpacingY },
    well: getWell(fields),
    group: {
      ...(isCustomTubeRack(fields as unknown as LabwareFields) && {
        brand: { brand: groupBrand ?? '', brandId: groupBrandId },
      }),
      metadata: {
        ...(wellBottomShape && { wellBottomShape }),
        ...(groupCategory && { displayCategory: groupCategory }),
      },
    },
    ...(onLabware.length > 0 && { stackingOffsetWithLabware: toOffsets(onLabware) }),
    ...(onModules.length > 0 && { stackingOffsetWithModule: toOffsets(onModules) }),
  });
  // Puts the load name from the answers in place of whatever the shared builder set. The
  // self-stacking offset is stored under that same name, so the two must agree.
  return { ...definition, parameters: { ...definition.parameters, loadName } };
}

function getWell(
  fields: ProcessedLabwareFields,
): Parameters<typeof buildRegularLabwareDefinition>[0]['well'] {
  const common = { depth: fields.wellDepth, totalLiquidVolume: fields.wellVolume };
  // Only the size that belongs to the shape is read. The assertions rely on processFields to have
  // made sure that it is there.
  return fields.wellShape === 'circular'
    ? { ...common, shape: 'circular', diameter: fields.wellDiameter! }
    : {
        ...common,
        shape: 'rectangular',
        xDimension: fields.wellXDimension!,
        yDimension: fields.wellYDimension!,
      };
}

function getQuirks(fields: ProcessedLabwareFields): LabwareQuirk[] {
  // For rectangular wells the Y side counts, as the channels of a pipette stand in a line along Y.
  const size = fields.wellShape === 'circular' ? fields.wellDiameter : fields.wellYDimension;
  // Only a single row qualifies: one row of wells with a diameter of 70 gets both quirks, two such
  // rows get neither.
  const takesAllChannels = fields.gridRows === 1 && (size ?? 0) >= LARGE_SINGLE_ROW_WELL_SIZE;
  return [
    ...(fields.hasLpcQuirk === 'true' ? (['noLabwarePositionCheck'] as const) : []),
    ...(takesAllChannels ? (['centerMultichannelOnWells', 'touchTipDisabled'] as const) : []),
  ];
}

/**
 * The category of what sits in the labware, not of the labware itself. Null leaves the key out of
 * the group's metadata.
 */
function getGroupDisplayCategory({
  labwareType,
  aluminumBlockChildType,
}: ProcessedLabwareFields): LabwareDisplayCategory | null {
  if (labwareType === 'aluminumBlock' && aluminumBlockChildType === 'pcrPlate') return 'wellPlate';
  return labwareType === 'aluminumBlock' || labwareType === 'tubeRack' ? 'tubeRack' : null;
}

/** How deep the labware sinks into each, from the height that the user measured of both together. */
function getLabwareOffsets(
  {
    compatibleAdapters,
    stackedLabwareZDimension,
    labwareZDimension: height,
    loadName,
  }: ProcessedLabwareFields,
  adapters: readonly LabwareDefinition[],
): [string, number][] {
  // Overlap is the sum of the single heights less the height of both: a labware of 20 on an
  // adapter of 10 that measure 25 together overlap by 5. An adapter that isn't in the list adds a
  // height of 0.
  const offsets = Object.entries(compatibleAdapters).map(([name, stack]): [string, number] => {
    const adapter = adapters.find(({ parameters }) => parameters.loadName === name);
    const adapterHeight = adapter && 'dimensions' in adapter ? adapter.dimensions.zDimension : 0;
    return [name, height + adapterHeight - (readNumber(stack) ?? 0)];
  });
  // Two of the same labware: 2 × 20 less a measured 35 gives 5. It goes into the same record as
  // the adapters, under the labware's own load name.
  return stackedLabwareZDimension ? [...offsets, [loadName, 2 * height - stackedLabwareZDimension]] : offsets;
}

function toOffsets(heights: [string, number][]): Record<string, { x: number; y: number; z: number }> {
  return Object.fromEntries(heights.map(([name, z]) => [name, { x: 0, y: 0, z }]));
}

/** For the drawing beside the questions. Null until the grid and the size of its wells are known. */
export function getDefaultedDefinition(values: LabwareFields): LabwareDefinition2 | null {
  const answers = Object.fromEntries(Object.entries(values).filter(([, answer]) => answer !== null));
  const fields = processFields({ ...values, ...PREVIEW_DEFAULTS, ...answers });
  return fields && fieldsToLabwareDefinition(fields);
}

/** Answers that have a stand-in don't change the drawing enough to draw it anew. */
export function shouldRebuildPreview(previous: LabwareFields, current: LabwareFields): boolean {
  return (Object.keys(current) as LabwareField[]).some(
    field => !(field in PREVIEW_DEFAULTS) && current[field] !== previous[field],
  );
}
