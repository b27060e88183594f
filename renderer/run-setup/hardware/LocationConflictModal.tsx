/*
 * Resolves a cutout that is configured for something other than what the protocol needs. It shows
 * both sides of the conflict, and on consent changes the deck configuration and closes. A required
 * fixture is put in place at once, while a module without a known serial number first leads to the
 * choice of an attached one, which replaces this dialog. The current configuration and the
 * function that changes it come from one hook, and changes wait until that hook is ready.
 */
import { type ReactElement, useState } from 'react';
import { StyledText } from '#components/primitives/StyledText.tsx';
import {
  type ModuleModel,
  THERMOCYCLER_MODULE_TYPE,
  ZEVO_STACKER_MODULE_V1,
} from '#definitions/constants.ts';
import {
  MAGNETIC_BLOCK_FIXTURE,
  SINGLE_RIGHT_SLOT_FIXTURE,
  WASTE_CHUTE_NO_COVER_FIXTURE,
  ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE,
  ZEVO_STACKER_WASTE_CHUTE_FIXTURES,
} from '#definitions/deck/constants.ts';
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import type { DeckDefinition } from '#definitions/deck/types.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import { getModuleDisplayName, getModuleType } from '#definitions/modules/helpers.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChooseModuleToConfigureModal } from './ChooseModuleToConfigureModal.tsx';
import { DeckDialog } from './DeckDialog.tsx';
import {
  getDeckConfigWithModule,
  getDeckConfigWithRequiredFixture,
  isJoinedByStacker,
  isThermocyclerHalf,
} from './deck-changes.ts';
import styles from './hardware.module.css';
import { useDeckChange } from './useDeckChange.ts';

export interface LocationConflictModalProps {
  cutoutId: string;
  robotName: string;
  deckDef: DeckDefinition;
  /**
   * May come together with requiredModule. The module then decides the path, and this id goes
   * along into its change.
   */
  requiredFixtureId?: string;
  requiredModule?: ModuleModel;
  /** Of the attached module, where it is known. */
  moduleSerialNumber?: string;
  onCloseClick: () => void;
}

/** Something else is configured where the protocol needs a module or a fixture. */
export function LocationConflictModal({
  cutoutId,
  robotName,
  deckDef,
  requiredFixtureId,
  requiredModule,
  moduleSerialNumber,
  onCloseClick,
}: LocationConflictModalProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'shared', 'deck_configuration']);
  const { deckConfig, changeDeck, isReady } = useDeckChange();
  const [isChoosing, setIsChoosing] = useState(false);
  // Undefined where the configuration has no entry for the cutout; no fixture name is looked up
  // then.
  const configuredId = deckConfig.find(entry => entry.cutoutId === cutoutId)?.cutoutFixtureId;
  const isForThermocycler =
    requiredModule !== undefined && getModuleType(requiredModule) === THERMOCYCLER_MODULE_TYPE;
  // A thermocycler spans two slots, so both are named, whichever of its cutouts the conflict was
  // found on. The same holds when half a thermocycler is what stands in the way. Any other cutout
  // goes by its own slot name.
  const cutout =
    isForThermocycler || isThermocyclerHalf(configuredId) ? 'A1 + B1' : getSlotNameFromCutoutId(cutoutId);

  function configureModule(serialNumber?: string): void {
    // The chooser isn't told whether the deck is ready, so the check is made here. A choice that
    // comes too early changes nothing and leaves the chooser open.
    if (requiredModule === undefined || !isReady) return;
    const module = { model: requiredModule, serialNumber, requiredFixtureId };
    changeDeck(getDeckConfigWithModule(deckConfig, cutoutId, module, deckDef));
    onCloseClick();
  }

  // Runs on consent, and a required module goes before a required fixture. With a known serial
  // number the module is configured at once. Without one, the chooser has to open first, so this
  // path must return before onCloseClick, or the dialog would be gone before the user could
  // choose.
  function updateDeck(): void {
    if (requiredModule !== undefined) {
      if (moduleSerialNumber === undefined) setIsChoosing(true);
      else configureModule(moduleSerialNumber);
      return;
    }
    if (requiredFixtureId !== undefined) {
      changeDeck(getDeckConfigWithRequiredFixture(deckConfig, cutoutId, requiredFixtureId));
    }
    onCloseClick();
  }

  // When a stacker is needed and isJoinedByStacker accepts the configured fixture, the warning is
  // skipped and the chooser opens straight away. In the other cases the chooser shows only after
  // consent has set isChoosing.
  const needsNoConsent = requiredModule === ZEVO_STACKER_MODULE_V1 && isJoinedByStacker(configuredId);
  if (requiredModule !== undefined && (isChoosing || needsNoConsent)) {
    return (
      <ChooseModuleToConfigureModal
        handleConfigureModule={configureModule}
        onCloseClick={onCloseClick}
        requiredModuleModel={requiredModule}
        robotName={robotName}
        displaySlotName={cutout}
      />
    );
  }

  // For the text only. The change itself finds its entry by cutoutId, so the narrower name shown
  // here has no effect on it.
  const inTheWayId = getFixtureInTheWay(configuredId, requiredFixtureId);
  const currentFixture = inTheWayId === undefined ? '' : getFixtureDisplayName(t, inTheWayId);
  return (
    <DeckDialog
      isWarning
      title={t('deck_conflict')}
      secondaryButton={{ text: formatText(t('shared:cancel'), 'capitalize'), onClick: onCloseClick }}
      primaryButton={{ text: t('update_deck'), disabled: !isReady, onClick: updateDeck }}
      onClose={onCloseClick}
    >
      <StyledText as="div" desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
        {t.rich(
          isForThermocycler ? 'deck_conflict_info_thermocycler' : 'deck_conflict_info',
          { block: <p />, strong: <strong /> },
          { currentFixture, cutout },
        )}
      </StyledText>
      <div className={styles.conflict_rows}>
        <StyledText desktopStyle="bodyDefaultSemiBold" oddStyle="bodyTextSemiBold">
          {t('slot_location', { slotName: cutout })}
        </StyledText>
        <StyledText
          as="div"
          desktopStyle="bodyDefaultRegular"
          oddStyle="bodyTextRegular"
          className={styles.conflict_row}
        >
          <span>{t('protocol_specifies')}</span>
          <span>
            {requiredFixtureId === undefined
              ? requiredModule && getModuleDisplayName(requiredModule)
              : getFixtureDisplayName(t, requiredFixtureId)}
          </span>
        </StyledText>
        <StyledText
          as="div"
          desktopStyle="bodyDefaultRegular"
          oddStyle="bodyTextRegular"
          className={styles.conflict_row}
        >
          <span>{t('currently_configured')}</span>
          <span>{currentFixture}</span>
        </StyledText>
      </div>
    </DeckDialog>
  );
}

/** Where a plain slot is needed beside a stacker, only the stacker's companion must go. */
function getFixtureInTheWay(
  configuredId: string | undefined,
  requiredFixtureId: string | undefined,
): string | undefined {
  // For anything but a plain right slot, the configured fixture is named as it is.
  if (requiredFixtureId !== SINGLE_RIGHT_SLOT_FIXTURE || configuredId === undefined) return configuredId;
  // A combined fixture is named by the part that isn't the stacker: stacker with magnetic block
  // gives the magnetic block, and stacker with waste chute gives the waste chute without cover. A
  // fixture outside these groups keeps its own id.
  if (configuredId === ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE) return MAGNETIC_BLOCK_FIXTURE;
  return ZEVO_STACKER_WASTE_CHUTE_FIXTURES.includes(configuredId)
    ? WASTE_CHUTE_NO_COVER_FIXTURE
    : configuredId;
}
