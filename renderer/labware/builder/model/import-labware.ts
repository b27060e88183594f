/*
 * Reads a labware definition file and turns it back into answers for the builder, the reverse of
 * fieldsToLabwareDefinition. The checks run from cheap to specific: file name, JSON, the faults
 * found by the main process, a further check here, and last whether the builder can express the
 * labware at all. The first one that fails decides the error, and the conversion relies on all
 * those before it.
 */
import { REQUESTS } from '#contract/channels.ts';
import { appShellRemote } from '#core/bridge/remote.ts';
import { writeNumber } from '#core/helpers/numeric-input.ts';
import { MODULE_MODELS, type ModuleModel } from '#definitions/constants.ts';
import { validateCustomLabwareHelper } from '#definitions/labware/custom-labware.ts';
import type { LabwareDefinition2 } from '#definitions/labware/types.ts';
import { getWellGroupSummaries } from '#definitions/labware/well-groups.ts';
import { getModuleDefinition } from '#definitions/modules/helpers.ts';
import { getDefaultFormValues, type LabwareFields, type LabwareType } from './fields.ts';

/**
 * Messages come along only where a check gives details: from the JSON parser or from the main
 * process.
 */
export interface ImportError {
  key: 'INVALID_FILE_TYPE' | 'INVALID_JSON_FILE' | 'INVALID_LABWARE_DEF' | 'UNSUPPORTED_LABWARE_PROPERTIES';
  messages?: string[];
}

/**
 * A definition next to an error means that the file is valid labware which the builder can't edit.
 */
export type ImportResult =
  | { fields: LabwareFields; definition: LabwareDefinition2 }
  | { error: ImportError; definition?: LabwareDefinition2 };

const LABWARE_TYPES: readonly string[] = [
  'wellPlate',
  'tubeRack',
  'aluminumBlock',
  'reservoir',
  'tipRack',
] satisfies LabwareType[];

/** Reads a definition file back into the answers that make it. The adapters are the built-in ones. */
export async function readLabwareFile(
  fileName: string,
  text: string,
  adapters: readonly LabwareDefinition2[],
): Promise<ImportResult> {
  // Case matters: a name ending in .JSON is refused.
  if (!fileName.endsWith('.json')) return { error: { key: 'INVALID_FILE_TYPE' } };
  // The type is only a claim until both checks below have passed.
  let data: LabwareDefinition2;
  try {
    data = JSON.parse(text);
  } catch (error) {
    return { error: { key: 'INVALID_JSON_FILE', messages: [(error as Error).message] } };
  }
  // The main process checks it: the checks are code that is made on the spot, which windows may not run.
  const messages = (await appShellRemote.ipc.invoke(REQUESTS.findLabwareFaults, data)) as string[];
  if (messages.length > 0) return { error: { key: 'INVALID_LABWARE_DEF', messages } };
  // Looks at things that may have passed the first check, and gives no messages. One example from
  // the tests is an ordering of a million entries over a single well.
  if (!validateCustomLabwareHelper(data)) return { error: { key: 'INVALID_LABWARE_DEF' } };
  const fields = labwareDefinitionToFields(data, adapters);
  return fields
    ? { fields, definition: data }
    : { error: { key: 'UNSUPPORTED_LABWARE_PROPERTIES' }, definition: data };
}

/** Null for what the builder can't describe: anything but one regular grid of equal wells. */
export function labwareDefinitionToFields(
  definition: LabwareDefinition2,
  adapters: readonly LabwareDefinition2[],
): LabwareFields | null {
  const { dimensions, ordering, metadata, parameters, brand } = definition;
  // Wells that differ end up in separate groups, so a second group already rules the labware out.
  const [group, ...otherGroups] = getWellGroupSummaries(definition);
  if (!group || otherGroups.length > 0 || !LABWARE_TYPES.includes(metadata.displayCategory)) return null;
  const { shape, depth, totalLiquidVolume, xSpacing, ySpacing } = group;
  // Null means that there is no single spacing. A spacing of 0 passes here and becomes an
  // unanswered question below.
  const isRegular = xSpacing !== null && ySpacing !== null;
  if (!isRegular || shape === null || depth === null || totalLiquidVolume === null) return null;

  // The defaults fill what a definition doesn't tell. The rack insert, the block type and what the
  // block holds stay null, and so do the load name and the display name, which aren't taken over
  // from the file.
  return {
    ...getDefaultFormValues(),
    labwareType: metadata.displayCategory as LabwareType,
    handPlacedTipFit: metadata.displayCategory === 'tipRack' ? 'snug' : null,
    footprintXDimension: writeNumber(dimensions.xDimension),
    footprintYDimension: writeNumber(dimensions.yDimension),
    labwareZDimension: writeNumber(dimensions.zDimension),
    stackedLabwareZDimension: writeNumber(getStackedLabwareHeight(definition)) || null,
    gridRows: ordering[0]?.length ? writeNumber(ordering[0].length) : null,
    gridColumns: ordering.length ? writeNumber(ordering.length) : null,
    gridSpacingX: xSpacing ? writeNumber(xSpacing) : null,
    gridSpacingY: ySpacing ? writeNumber(ySpacing) : null,
    gridOffsetX: writeNumber(group.xOffsetFromLeft),
    gridOffsetY: writeNumber(group.yOffsetFromBack),
    hasLpcQuirk: parameters.quirks?.includes('noLabwarePositionCheck') ? 'true' : 'false',
    homogeneousWells: 'true',
    regularRowSpacing: 'true',
    regularColumnSpacing: 'true',
    wellVolume: writeNumber(totalLiquidVolume),
    wellDepth: writeNumber(depth),
    wellBottomShape: group.metadata.wellBottomShape ?? null,
    wellShape: shape.shape,
    wellDiameter: shape.shape === 'circular' ? writeNumber(shape.diameter) : null,
    wellXDimension: shape.shape === 'rectangular' ? writeNumber(shape.xDimension) : null,
    wellYDimension: shape.shape === 'rectangular' ? writeNumber(shape.yDimension) : null,
    brand: brand.brand,
    brandId: brand.brandId?.join(',') ?? null,
    groupBrand: group.brand?.brand ?? null,
    groupBrandId: group.brand?.brandId?.join(',') ?? null,
    compatibleAdapters: getAdapterHeights(definition, adapters),
    compatibleModules: getModuleHeights(definition),
  };
}

// Definitions tell how deep labware sinks into what it stands on, the answers how high both are together.

function getStackedLabwareHeight(definition: LabwareDefinition2): number | null {
  const { stackingOffsetWithLabware, parameters, dimensions } = definition;
  const z = stackingOffsetWithLabware?.[parameters.loadName]?.z;
  // Undoes the self-stacking offset: with a height of 20 and an offset of 5, two of them stand 35
  // high.
  return z ? 2 * dimensions.zDimension - z : null;
}

function getAdapterHeights(
  { stackingOffsetWithLabware = {}, dimensions }: LabwareDefinition2,
  adapters: readonly LabwareDefinition2[],
): Record<string, string> {
  // The offsets also hold the labware's own load name, for stacking it on itself. Entries that
  // match none of the given adapters are dropped, which keeps that one out of the answers.
  return Object.fromEntries(
    Object.entries(stackingOffsetWithLabware).flatMap(([loadName, { z }]) => {
      const adapter = adapters.find(({ parameters }) => parameters.loadName === loadName);
      // The inverse of the offset in the definition: an adapter of 10 and a labware of 20 that
      // overlap by 5 stand 25 high.
      return adapter
        ? [[loadName, writeNumber(adapter.dimensions.zDimension + dimensions.zDimension - z)]]
        : [];
    }),
  );
}

/** Without modules that this version doesn't know. */
function getModuleHeights({
  stackingOffsetWithModule = {},
  dimensions,
}: LabwareDefinition2): Record<string, string> {
  // The filter has to come before the lookup, which takes known models only. The height is the
  // labware's own plus the module's offset, less the stored one: 20 + 38 - 8 gives 50.
  return Object.fromEntries(
    Object.entries(stackingOffsetWithModule)
      .filter(([model]) => (MODULE_MODELS as readonly string[]).includes(model))
      .map(([model, { z }]) => [
        model,
        writeNumber(dimensions.zDimension + getModuleDefinition(model as ModuleModel).labwareOffset.z - z),
      ]),
  );
}
