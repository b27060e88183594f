/*
 * Lists the fixtures that the protocol needs, with the state of each cutout and a way to put it
 * right. A row compares the configured fixture with the required ones and ends up as configured,
 * in conflict or not configured. The last two offer a resolve button, which opens the conflict
 * dialog for a conflict and the dialog for adding a fixture otherwise. The dialogs hand no result
 * back to the row; its state follows from the entries that the parent passes in.
 */
import { type ReactElement, useState } from 'react';
import { TertiaryButton } from '#components/buttons/TertiaryButton.tsx';
import { Btn } from '#components/primitives/Btn.tsx';
import { FixturePicture } from '#components/scenes/pictures/FixturePicture.tsx';
import { linkTextClass } from '#components/styles/text-styles.ts';
import { STAGING_AREA_RIGHT_SLOT_FIXTURE } from '#definitions/deck/constants.ts';
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutCompatibility } from '#definitions/deck-config/changes.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import {
  getRequiredFixtureEntries,
  hasFixtureLocationConflict,
  isRequiredFixtureConfigured,
  type RequiredFixtureEntry,
} from '#renderer/devices/deck-configuration/compatibility.ts';
import { DeckFixtureSetupInstructionsModal } from '#renderer/devices/deck-configuration/DeckFixtureSetupInstructionsModal.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AddRequiredFixtureModal } from './AddRequiredFixtureModal.tsx';
import { HardwareRow, HardwareState } from './HardwareRow.tsx';
import { LocationConflictModal } from './LocationConflictModal.tsx';

export interface SetupFixtureRowsProps {
  robotName: string;
  deckConfigCompatibility: readonly CutoutCompatibility[];
  /** The deck can't change any more. */
  hasStarted: boolean;
}

/** The fixtures that the protocol needs, and whether the deck is configured for them. */
export function SetupFixtureRows({
  robotName,
  deckConfigCompatibility,
  hasStarted,
}: SetupFixtureRowsProps): ReactElement {
  // The key joins both ids, so that two entries for one cutout with different partial ids stay
  // separate rows.
  return (
    <>
      {getRequiredFixtureEntries(deckConfigCompatibility).map(entry => (
        <FixtureListItem
          key={`${entry.cutoutId} ${entry.partialRequiredCutoutFixtureId}`}
          entry={entry}
          robotName={robotName}
          hasStarted={hasStarted}
        />
      ))}
    </>
  );
}

function FixtureListItem({
  entry: { cutoutId, cutoutFixtureId, compatibleCutoutFixtureIds, partialRequiredCutoutFixtureId: partialId },
  robotName,
  hasStarted,
}: {
  entry: RequiredFixtureEntry;
  robotName: string;
  /**
   * Disables the resolve button only; the setup instructions can still be opened.
   */
  hasStarted: boolean;
}): ReactElement | null {
  const { t } = useTranslation(['protocol_setup', 'deck_configuration']);
  const [areInstructionsShown, setAreInstructionsShown] = useState(false);
  // Says that a dialog is open, but not which one. That follows from isConflict on each render, so
  // it fits the latest entry.
  const [isResolving, setIsResolving] = useState(false);
  // A partial id, where the entry has one, names the fixture that the row is about. Otherwise the
  // first compatible fixture stands for the whole list: with a and b allowed, the row asks for a.
  const requiredFixtureId = partialId ?? compatibleCutoutFixtureIds[0];
  // With neither id there is nothing to name, so no row is drawn. The hooks stay above this
  // return, because React needs them called in the same order on each render.
  if (requiredFixtureId === undefined) return null;
  const isConfigured = isRequiredFixtureConfigured(cutoutFixtureId, compatibleCutoutFixtureIds, partialId);
  // Tested only for a fixture that isn't configured, so a row can't be ready and in conflict at
  // once.
  const isConflict = !isConfigured && hasFixtureLocationConflict(cutoutFixtureId, partialId);
  // A configured row shows what is on the deck, which need not be the first compatible fixture.
  // With a and b allowed and b configured, it shows b, although requiredFixtureId is a. A partial
  // id goes before both.
  const shownId = isConfigured ? (partialId ?? cutoutFixtureId) : requiredFixtureId;
  const name = getFixtureDisplayName(t, shownId);
  // For a staging area the location below keeps the row letter and takes column 4, so a cutout in
  // slot C3 reads C4. Other fixtures show the slot name as it is.
  const slotName = getSlotNameFromCutoutId(cutoutId);
  const close = () => setIsResolving(false);

  return (
    <HardwareRow
      picture={<FixturePicture fixture={shownId} label={t('image_of', { name })} />}
      name={name}
      location={requiredFixtureId === STAGING_AREA_RIGHT_SLOT_FIXTURE ? `${slotName.charAt(0)}4` : slotName}
      instructions={
        <Btn type="button" className={linkTextClass('link')} onClick={() => setAreInstructionsShown(true)}>
          {t('view_setup_instructions')}
        </Btn>
      }
    >
      {areInstructionsShown && (
        <DeckFixtureSetupInstructionsModal onClose={() => setAreInstructionsShown(false)} />
      )}
      {isConfigured ? (
        <HardwareState isReady text={t('configured')} />
      ) : (
        <>
          <HardwareState text={t(isConflict ? 'location_conflict' : 'not_configured')} />
          <TertiaryButton disabled={hasStarted} onClick={() => setIsResolving(true)}>
            {t('resolve')}
          </TertiaryButton>
        </>
      )}
      {isResolving &&
        (isConflict ? (
          <LocationConflictModal
            {...{ cutoutId, robotName, requiredFixtureId }}
            deckDef={qm3StandardDeck}
            onCloseClick={close}
          />
        ) : (
          <AddRequiredFixtureModal {...{ cutoutId, requiredFixtureId }} onCloseClick={close} />
        ))}
    </HardwareRow>
  );
}
