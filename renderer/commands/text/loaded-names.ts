/*
 * Finds loaded items by id or mount and gives the names that the command texts show. Lookups that
 * fail return undefined, null or an empty string rather than throw, so callers can build a
 * sentence from incomplete data. Labware names go from the loaded item to its definition by URI,
 * pipette names through the pipette specs. Some lookups accept a list or a record by id, which the
 * Loaded type covers.
 */
import { type ModuleModel, ZEVO_STACKER_MODULE_TYPE } from '#definitions/constants.ts';
import { getLabwareDisplayName } from '#definitions/labware/properties.ts';
import type { LabwareDefinition } from '#definitions/labware/types.ts';
import { getLabwareDefURI } from '#definitions/labware/uri.ts';
import { warn } from '#definitions/log.ts';
import { getModuleType } from '#definitions/modules/helpers.ts';
import { getPipetteSpecsFromModel } from '#definitions/pipettes/specs.ts';
import type { Liquid, LoadedLabware, LoadedModule, LoadedPipette } from '#definitions/protocol/types.ts';
import { shortenName } from '#definitions/shorten-name.ts';
import type { CommandTextData } from './command-text-data.ts';

/**
 * Compared by full URI, version included, so another version of the same trash would get its
 * ordinary name.
 */
const FIXED_TRASH_LABWARE_URIS = [
  'quillmark/quillmark_1_trash_850ml_fixed/1',
  'quillmark/quillmark_1_trash_1100ml_fixed/1',
  'quillmark/quillmark_1_trash_3200ml_fixed/1',
];

/** Stands for a whole stack of lids. */
const LID_STACK_LOAD_NAME = 'protocol_engine_lid_stack_object';

/** What was loaded: a list, or a record by id. */
type Loaded<Item> = readonly Item[] | Readonly<Record<string, Item>>;

// --- Labware ---

export function getLoadedLabware(
  labware: Loaded<LoadedLabware>,
  labwareId: string,
): LoadedLabware | undefined {
  if (isList(labware)) return labware.find(({ id }) => id === labwareId);
  // Only own keys count: an id such as "constructor" would otherwise return a member inherited
  // from Object.prototype.
  return Object.hasOwn(labware, labwareId) ? labware[labwareId] : undefined;
}

export function findDefinition(
  definitions: readonly LabwareDefinition[],
  uri: unknown,
): LabwareDefinition | undefined {
  // The URI is computed for each definition until one matches, and the first match wins if there
  // are duplicates.
  return definitions.find(definition => getLabwareDefURI(definition) === uri);
}

/** Empty for unknown labware. */
export function getLabwareName({
  allRunDefs,
  loadedLabwares,
  labwareId,
}: {
  allRunDefs: readonly LabwareDefinition[];
  loadedLabwares: Loaded<LoadedLabware>;
  labwareId: string;
}): string {
  const labware = getLoadedLabware(loadedLabwares, labwareId);
  if (labware === undefined) return '';
  // The two special cases come before the general one, because they replace whatever display name
  // the labware carries.
  if (FIXED_TRASH_LABWARE_URIS.includes(labware.definitionUri)) return 'Fixed Trash';
  if (labware.loadName === LID_STACK_LOAD_NAME) return 'lid stack';
  // The operator also skips an empty display name, not just a missing one, and then takes the name
  // from the definition. If that is unknown too, the empty string is what gets shortened.
  return shortenName(labware.displayName || getDefinitionName(allRunDefs, labware.definitionUri));
}

export function getDefinitionName(definitions: readonly LabwareDefinition[], uri: string): string {
  const definition = findDefinition(definitions, uri);
  return definition === undefined ? '' : getLabwareDisplayName(definition);
}

// --- Liquids and pipettes ---

export function getLiquidDisplayName(liquids: readonly Liquid[], liquidId: string): string {
  return liquids.find(({ id }) => id === liquidId)?.displayName ?? '';
}

export function getPipetteNameOnMount(
  pipettes: Loaded<LoadedPipette>,
  mount: string | undefined,
): string | null {
  // Object.values gives the items of a list as well as those of a record, so both forms of Loaded
  // need no separate branch.
  const pipette = Object.values<LoadedPipette>(pipettes).find(loaded => loaded.mount === mount);
  return pipette?.pipetteName ?? null;
}

export function getLoadedPipette(
  pipetteId: string | undefined,
  data: CommandTextData | null,
): LoadedPipette | undefined {
  return data?.pipettes.find(({ id }) => id === pipetteId);
}

/** Empty for an unknown pipette. */
export function getPipetteDisplayName(pipetteId: string | undefined, data: CommandTextData | null): string {
  // Goes from id to loaded pipette to model name to display name; a gap at any step ends in an
  // empty string.
  return getPipetteNameText(getLoadedPipette(pipetteId, data)?.pipetteName);
}

export function getPipetteNameText(pipetteName: string | null | undefined): string {
  return getPipetteSpecsFromModel(pipetteName)?.displayName ?? '';
}

// --- Modules ---

export function getLoadedModuleModel(
  modules: readonly LoadedModule[],
  moduleId: string | undefined,
): ModuleModel | null {
  // Null means that no module has this id. Callers test for it before they ask for the model's
  // type or name.
  return modules.find(({ id }) => id === moduleId)?.model ?? null;
}

/** A stacker in A3 hands its labware over in A4. */
export function getModuleDisplaySlot(modules: readonly LoadedModule[], moduleId: string | undefined): string {
  const module = modules.find(({ id }) => id === moduleId);
  if (module === undefined) {
    warn(`Module with ID ${moduleId} not found in loaded modules`);
    return '';
  }
  const { slotName } = module.location;
  // Keeps the row letter and replaces the column, so a stacker in B3 gives "B4". Other modules
  // keep their slot as it is.
  return isStacker(module.model) ? `${slotName.charAt(0)}4` : slotName;
}

export function isStacker(model: ModuleModel): boolean {
  return getModuleType(model) === ZEVO_STACKER_MODULE_TYPE;
}

/**
 * Array.isArray alone does not rule out a readonly list in the other branch, so this guard is what
 * lets getLoadedLabware index the record.
 */
function isList<Item>(items: Loaded<Item>): items is readonly Item[] {
  return Array.isArray(items);
}
