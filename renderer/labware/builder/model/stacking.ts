/*
 * Decides which built-in adapters and which modules the user may give a stacking height for. The
 * type, grid, well shape and bottom of the labware select fitting load names and module models. To
 * these come the ones that already have an entry in the form's answers, so an earlier choice stays
 * visible after it stops fitting. The adapter definitions are looked up once and then shared by
 * later calls.
 */
import { readNumber } from '#core/helpers/numeric-input.ts';
import type { ModuleModel } from '#definitions/constants.ts';
import { getAllDefinitions } from '#definitions/labware/registry.ts';
import type { LabwareDefinition2 } from '#definitions/labware/types.ts';
import type { LabwareFields } from './fields.ts';

export const TIP_RACK_ADAPTER = 'quillmark_zevo_96_tiprack_adapter';

const FLAT_ADAPTERS = ['quillmark_aluminum_flat_bottom_plate', 'quillmark_universal_flat_adapter'];
const THERMOCYCLER_MAX_LABWARE_HEIGHT = 16.06;

/**
 * Filled at the first call and kept as long as the module is loaded, so the registry isn't
 * searched on each render.
 */
let builtInAdapters: readonly LabwareDefinition2[] | undefined;

/** One for each load name. */
export function getBuiltInAdapters(): readonly LabwareDefinition2[] {
  // The map is keyed by load name. When several definitions share one, the last listed wins, but
  // stands at the place of the first.
  builtInAdapters ??= [
    ...new Map(
      Object.values(getAllDefinitions())
        .filter(({ allowedRoles }) => allowedRoles?.includes('adapter'))
        .map(definition => [definition.parameters.loadName, definition]),
    ).values(),
  ];
  return builtInAdapters;
}

/** What the labware may stand on, and what was chosen before an answer changed that: it can still be taken back. */
export function getStackingChoices(values: LabwareFields): {
  adapters: LabwareDefinition2[];
  modules: ModuleModel[];
} {
  const adapters = getFittingAdapters(values);
  const modules = getFittingModules(values);
  // Filtering the full lists, instead of joining two, keeps the order steady and lists nothing
  // twice. The test is for the key, so an entry counts even while its height is '0' or blank.
  return {
    adapters: getBuiltInAdapters().filter(
      ({ parameters: { loadName } }) => adapters.includes(loadName) || loadName in values.compatibleAdapters,
    ),
    modules: (['magneticBlockV1', 'thermocyclerModuleV2'] as const).filter(
      model => modules.includes(model) || model in values.compatibleModules,
    ),
  };
}

function getFittingAdapters(values: LabwareFields): readonly string[] {
  const { labwareType, wellBottomShape, wellShape } = values;
  if (labwareType === 'tipRack') return [TIP_RACK_ADAPTER];
  if (labwareType !== 'wellPlate') return [];
  if (wellBottomShape === 'flat') {
    // Flat plates get the two general adapters whatever their grid; the third comes only with 12
    // columns, 8 rows and circular wells.
    const isRoundGrid = wellShape === 'circular' && has96Wells(values);
    return isRoundGrid ? [...FLAT_ADAPTERS, 'quillmark_96_flat_bottom_adapter'] : FLAT_ADAPTERS;
  }
  if (wellBottomShape !== 'v' || !has96Wells(values)) return [];
  return wellShape === 'circular'
    ? ['quillmark_96_pcr_adapter', 'quillmark_96_well_aluminum_block']
    : ['quillmark_96_deep_well_adapter', 'quillmark_96_deep_well_temp_mod_adapter'];
}

function getFittingModules(values: LabwareFields): readonly ModuleModel[] {
  const { labwareType, wellBottomShape, wellShape, labwareZDimension } = values;
  if (labwareType !== 'wellPlate' || !has96Wells(values) || wellBottomShape === 'flat') return [];
  // The limit itself still fits: 16.06 passes and 16.07 doesn't. A height not yet given counts as
  // 0, so the module is offered until a greater one is entered.
  const fitsThermocycler =
    wellShape === 'circular' &&
    wellBottomShape === 'v' &&
    (readNumber(labwareZDimension) ?? 0) <= THERMOCYCLER_MAX_LABWARE_HEIGHT;
  return fitsThermocycler ? ['magneticBlockV1', 'thermocyclerModuleV2'] : ['magneticBlockV1'];
}

function has96Wells({ gridColumns, gridRows }: LabwareFields): boolean {
  return readNumber(gridColumns) === 12 && readNumber(gridRows) === 8;
}
