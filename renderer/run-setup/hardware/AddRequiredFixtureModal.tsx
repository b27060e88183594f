import type { ReactElement } from 'react';
import { createPortal } from 'react-dom';
import { FixtureOption } from '#components/deck-configurator/FixtureOption.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getDeckConfigWithRequiredFixture } from './deck-changes.ts';
import styles from './hardware.module.css';
import { useDeckChange } from './useDeckChange.ts';

export interface AddRequiredFixtureModalProps {
  cutoutId: string;
  requiredFixtureId: string;
  onCloseClick: () => void;
}

/** Adds a fixture that the protocol needs to an empty place. */
export function AddRequiredFixtureModal({
  cutoutId,
  requiredFixtureId,
  onCloseClick,
}: AddRequiredFixtureModalProps): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'shared', 'deck_configuration']);
  const { deckConfig, changeDeck, isReady } = useDeckChange();
  const fixtureName = getFixtureDisplayName(t, requiredFixtureId);
  return createPortal(
    <Modal
      title={t('add_fixture', { fixtureName, locationName: getSlotNameFromCutoutId(cutoutId) })}
      width="27.75rem"
      onClose={onCloseClick}
    >
      <StyledText desktopStyle="bodyDefaultRegular">{t('add_this_deck_hardware')}</StyledText>
      <div className={styles.options}>
        <FixtureOption
          optionName={fixtureName}
          buttonText={formatText(t('shared:add'), 'capitalize')}
          onClickHandler={() => {
            if (!isReady) return;
            changeDeck(getDeckConfigWithRequiredFixture(deckConfig, cutoutId, requiredFixtureId));
            onCloseClick();
          }}
        />
      </div>
    </Modal>,
    getTopPortalEl(),
  );
}
