/*
 * Turns the ids of deck fixtures into text for the user. An id is looked up first among the
 * fixtures that hold a module, whose text is built around the module's display name and, if given,
 * a USB port number, and then among the plain ones, which have a fixed translation key. The caller
 * passes in the translate function, so no translation library is needed here. The sentence form
 * reuses the full name and changes at most its case, while the combination form names a single
 * area and asks the deck for that area's type. The tables are constant, and no state is kept
 * between calls.
 */
import {
  ABSORBANCE_READER_V1,
  HEATERSHAKER_MODULE_V1,
  MAGNETIC_BLOCK_V1,
  type ModuleModel,
  TEMPERATURE_MODULE_V2,
  THERMOCYCLER_MODULE_V2,
  VACUUM_MODULE_V1,
  ZEVO_STACKER_MODULE_V1,
} from '#definitions/constants.ts';
import { getAddressableAreaById } from '#definitions/deck/lookups.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import { logError } from '#definitions/log.ts';
import { getModuleDisplayName } from '#definitions/modules/helpers.ts';

/** Looks up one of the texts about deck fixtures. */
export type TranslateFixtureText = (
  key: `deck_configuration:${FixtureTextKey}`,
  values?: { moduleName: string; usbPortNumber?: number | string },
) => string;

type FixtureTextKey = PlainTextKey | ModuleTextKey;

/**
 * These keys are translated without values, so their texts must not expect a module name or port.
 */
type PlainTextKey =
  | 'center_slot'
  | 'left_slot'
  | 'magnetic_block'
  | 'right_slot'
  | 'slot'
  | 'staging_area_slot'
  | 'staging_area_slot_title'
  | 'trash_bin'
  | 'waste_chute'
  | 'waste_chute_with_cover'
  | 'waste_chute_with_staging_area_slot'
  | 'waste_chute_with_staging_area_slot_and_cover';

/**
 * These keys are translated with a moduleName, and with a usbPortNumber as well when the caller
 * has one.
 */
type ModuleTextKey =
  | 'module_in_port'
  | 'module_in_port_and_magnetic_block'
  | 'module_in_port_and_waste_chute'
  | 'module_in_port_and_waste_chute_with_cover'
  | 'module_with_mag_block'
  | 'module_with_staging_area'
  | 'module_with_waste_chute'
  | 'module_with_waste_chute_and_cover';

const PLAIN_NAMES: ReadonlyMap<string, PlainTextKey> = new Map([
  ['stagingAreaRightSlot', 'staging_area_slot_title'],
  ['trashBinAdapter', 'trash_bin'],
  ['wasteChuteRightAdapterNoCover', 'waste_chute'],
  ['wasteChuteRightAdapterCovered', 'waste_chute_with_cover'],
  ['stagingAreaSlotWithWasteChuteRightAdapterNoCover', 'waste_chute_with_staging_area_slot'],
  ['stagingAreaSlotWithWasteChuteRightAdapterCovered', 'waste_chute_with_staging_area_slot_and_cover'],
  ['singleCenterSlot', 'center_slot'],
  ['singleRightSlot', 'right_slot'],
  ['singleLeftSlot', 'left_slot'],
]);

/**
 * The position matters: the second item is used without a port number, the third with one.
 */
type ModuleNaming = [model: ModuleModel, text: ModuleTextKey | null, textWithPort: ModuleTextKey | null];

/** Without a text the module's own name stands alone. */
const MODULE_NAMES: ReadonlyMap<string, ModuleNaming> = new Map<string, ModuleNaming>([
  ['heaterShakerModuleV1', [HEATERSHAKER_MODULE_V1, null, 'module_in_port']],
  ['temperatureModuleV2', [TEMPERATURE_MODULE_V2, null, 'module_in_port']],
  ['thermocyclerModuleV2Rear', [THERMOCYCLER_MODULE_V2, null, 'module_in_port']],
  ['thermocyclerModuleV2Front', [THERMOCYCLER_MODULE_V2, null, 'module_in_port']],
  ['absorbanceReaderV1', [ABSORBANCE_READER_V1, null, 'module_in_port']],
  ['zevoStackerModuleV1', [ZEVO_STACKER_MODULE_V1, null, 'module_in_port']],
  ['vacuumModuleV1', [VACUUM_MODULE_V1, null, 'module_in_port']],
  ['magneticBlockV1', [MAGNETIC_BLOCK_V1, null, null]],
  ['fakeStagingSlotWithMagBlockV1', [MAGNETIC_BLOCK_V1, null, null]],
  [
    'stagingAreaSlotWithMagneticBlockV1',
    [MAGNETIC_BLOCK_V1, 'module_with_staging_area', 'module_with_staging_area'],
  ],
  [
    'zevoStackerModuleV1WithWasteChuteRightAdapterCovered',
    [
      ZEVO_STACKER_MODULE_V1,
      'module_with_waste_chute_and_cover',
      'module_in_port_and_waste_chute_with_cover',
    ],
  ],
  [
    'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover',
    [ZEVO_STACKER_MODULE_V1, 'module_with_waste_chute', 'module_in_port_and_waste_chute'],
  ],
  [
    'zevoStackerModuleV1WithMagneticBlockV1',
    [ZEVO_STACKER_MODULE_V1, 'module_with_mag_block', 'module_in_port_and_magnetic_block'],
  ],
]);

/** With a port number, fixtures that hold a powered module name its USB port too. */
export function getFixtureDisplayName(
  translate: TranslateFixtureText,
  fixtureId: string,
  usbPortNumber?: number | string | null,
): string {
  const moduleNaming = MODULE_NAMES.get(fixtureId);
  if (moduleNaming != null) {
    const [model, text, textWithPort] = moduleNaming;
    const moduleName = getModuleDisplayName(model);
    // Null and undefined count as no port, but 0 or an empty string still picks the text with a
    // port. For example, 'heaterShakerModuleV1' with port 2 gives 'module_in_port', while without
    // a port its key is null and the bare module name is returned.
    const key = usbPortNumber == null ? text : textWithPort;
    // A plain magnetic block ends here even with a port number, because both of its texts are
    // null.
    if (key == null) return moduleName;
    return translate(
      `deck_configuration:${key}`,
      usbPortNumber == null ? { moduleName } : { moduleName, usbPortNumber },
    );
  }
  // This name is fixed English and doesn't go through translate.
  if (fixtureId === 'fakeStagingAreaRightSlot') return 'Fake Staging Area Slot';
  const key = PLAIN_NAMES.get(fixtureId);
  // An id in neither table is logged but doesn't throw; the user then sees the general 'slot'
  // text.
  if (key == null) logError(`was not able to find display name for: ${fixtureId}`);
  return translate(`deck_configuration:${key ?? 'slot'}`);
}

/** For the middle of a sentence: only modules keep their capitals, as these belong to their names. */
export function getFixtureNameInSentence(translate: TranslateFixtureText, fixtureId: string): string {
  const name = getFixtureDisplayName(translate, fixtureId);
  // Lowercasing works on the translated text, so it has to come after the lookup.
  return MODULE_NAMES.has(fixtureId) ? name : name.toLowerCase();
}

/** Names one part of a combination; null where the fixture's own name says enough. */
export function getComboFixtureAreaDisplayName(
  fixtureId: string,
  areaId: string,
  deck: DeckDefinition,
  translate: TranslateFixtureText,
): string | null {
  // An area that the deck doesn't know has no type, so it matches nothing and takes the second
  // choice below.
  const hasType = (areaType: string) => getAddressableAreaById(areaId, deck)?.areaType === areaType;
  switch (fixtureId) {
    case 'zevoStackerModuleV1WithWasteChuteRightAdapterCovered':
    case 'zevoStackerModuleV1WithWasteChuteRightAdapterNoCover':
      return hasType('zevoStacker')
        ? getModuleDisplayName(ZEVO_STACKER_MODULE_V1)
        : translate('deck_configuration:waste_chute');
    case 'zevoStackerModuleV1WithMagneticBlockV1':
      return hasType('zevoStacker')
        ? getModuleDisplayName(ZEVO_STACKER_MODULE_V1)
        : translate('deck_configuration:magnetic_block');
    case 'fakeWasteChuteWithEmptySlot':
      // The other area is the free place, which has no name of its own.
      return hasType('wasteChute') ? translate('deck_configuration:waste_chute') : null;
    case 'stagingAreaSlotWithWasteChuteRightAdapterNoCover':
      return translate(
        hasType('wasteChute') ? 'deck_configuration:waste_chute' : 'deck_configuration:staging_area_slot',
      );
    default:
      return null;
  }
}
