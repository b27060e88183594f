import { type ReactElement, useState } from 'react';
import { createPortal } from 'react-dom';
import { PrimaryButton } from '#components/buttons/PrimaryButton.tsx';
import { SecondaryButton } from '#components/buttons/SecondaryButton.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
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
  const configuredId = deckConfig.find(entry => entry.cutoutId === cutoutId)?.cutoutFixtureId;
  const isForThermocycler =
    requiredModule !== undefined && getModuleType(requiredModule) === THERMOCYCLER_MODULE_TYPE;
  const cutout =
    isForThermocycler || isThermocyclerHalf(configuredId) ? 'A1 + B1' : getSlotNameFromCutoutId(cutoutId);

  function configureModule(serialNumber?: string): void {
    if (requiredModule === undefined || !isReady) return;
    const module = { model: requiredModule, serialNumber, requiredFixtureId };
    changeDeck(getDeckConfigWithModule(deckConfig, cutoutId, module, deckDef));
    onCloseClick();
  }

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

  const inTheWayId = getFixtureInTheWay(configuredId, requiredFixtureId);
  const currentFixture = inTheWayId === undefined ? '' : getFixtureDisplayName(t, inTheWayId);
  return createPortal(
    <Modal type="warning" title={t('deck_conflict')} width="27.75rem" onClose={onCloseClick}>
      <StyledText as="div" desktopStyle="bodyDefaultRegular">
        {t.rich(
          isForThermocycler ? 'deck_conflict_info_thermocycler' : 'deck_conflict_info',
          { block: <p />, strong: <strong /> },
          { currentFixture, cutout },
        )}
      </StyledText>
      <div className={styles.conflict_rows}>
        <StyledText desktopStyle="bodyDefaultSemiBold">{t('slot_location', { slotName: cutout })}</StyledText>
        <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.conflict_row}>
          <span>{t('protocol_specifies')}</span>
          <span>
            {requiredFixtureId === undefined
              ? requiredModule && getModuleDisplayName(requiredModule)
              : getFixtureDisplayName(t, requiredFixtureId)}
          </span>
        </StyledText>
        <StyledText as="div" desktopStyle="bodyDefaultRegular" className={styles.conflict_row}>
          <span>{t('currently_configured')}</span>
          <span>{currentFixture}</span>
        </StyledText>
      </div>
      <div className={styles.buttons}>
        <SecondaryButton onClick={onCloseClick}>
          {formatText(t('shared:cancel'), 'capitalize')}
        </SecondaryButton>
        <PrimaryButton disabled={!isReady} onClick={updateDeck}>
          {t('update_deck')}
        </PrimaryButton>
      </div>
    </Modal>,
    getTopPortalEl(),
  );
}

/** Where a plain slot is needed beside a stacker, only the stacker's companion must go. */
function getFixtureInTheWay(
  configuredId: string | undefined,
  requiredFixtureId: string | undefined,
): string | undefined {
  if (requiredFixtureId !== SINGLE_RIGHT_SLOT_FIXTURE || configuredId === undefined) return configuredId;
  if (configuredId === ZEVO_STACKER_MAGNETIC_BLOCK_FIXTURE) return MAGNETIC_BLOCK_FIXTURE;
  return ZEVO_STACKER_WASTE_CHUTE_FIXTURES.includes(configuredId)
    ? WASTE_CHUTE_NO_COVER_FIXTURE
    : configuredId;
}
