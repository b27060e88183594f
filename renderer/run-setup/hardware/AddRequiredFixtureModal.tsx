/*
 * Shows a dialog with a single option that puts the required fixture into the given cutout.
 * `useDeckChange` supplies the present deck configuration and the function that changes it, and
 * `getDeckConfigWithRequiredFixture` works out the configuration to hand over.
 */
import type { ReactElement } from 'react';
import { FixtureOption } from '#components/deck-configurator/FixtureOption.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getIsOnDevice } from '#core/selectors/config.ts';
import { useAppSelector } from '#core/store/hooks.ts';
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import { ODDFixtureOption } from '#renderer/devices/deck-configuration/ODDFixtureOption.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DeckDialog } from './DeckDialog.tsx';
import { getDeckConfigWithRequiredFixture } from './deck-changes.ts';
import styles from './hardware.module.css';
import { useDeckChange } from './useDeckChange.ts';

export interface AddRequiredFixtureModalProps {
  /**
   * Names the place in the deck configuration. The title shows the slot name derived from it.
   */
  cutoutId: string;
  requiredFixtureId: string;
  /**
   * Called when the dialog is dismissed and also after the fixture has been added, so it doesn't
   * tell the two apart.
   */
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
  // Both components must accept the same props, as they share the one element below. The capital
  // letter makes JSX treat the variable as a component.
  const Option = useAppSelector(getIsOnDevice) ? ODDFixtureOption : FixtureOption;
  return (
    <DeckDialog
      title={t('add_fixture', { fixtureName, locationName: getSlotNameFromCutoutId(cutoutId) })}
      onClose={onCloseClick}
    >
      <StyledText desktopStyle="bodyDefaultRegular" oddStyle="bodyTextRegular">
        {t('add_this_deck_hardware')}
      </StyledText>
      <div className={styles.options}>
        <Option
          optionName={fixtureName}
          buttonText={formatText(t('shared:add'), 'capitalize')}
          onClickHandler={() => {
            // A click that comes too early changes nothing and leaves the dialog open, so the user
            // can click again.
            if (!isReady) return;
            changeDeck(getDeckConfigWithRequiredFixture(deckConfig, cutoutId, requiredFixtureId));
            onCloseClick();
          }}
        />
      </div>
    </DeckDialog>
  );
}
