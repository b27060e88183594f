/*
 * Turns the deck compatibility of a run into one row for each fixture entry that is required.
 * FixtureTable fetches the entries, sorts them and gives each to a FixtureTableItem, which works
 * out whether the fixture is configured, absent or blocked by another one. That result decides the
 * chip, the button's text and which of two modals the button opens. Each row keeps its own open or
 * closed state for the modal.
 */
import { type ReactElement, useState } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { STAGING_AREA_RIGHT_SLOT_FIXTURE } from '#definitions/deck/constants.ts';
import { getSlotNameFromCutoutId } from '#definitions/deck/lookups.ts';
import { qm3StandardDeck } from '#definitions/deck/qm3-standard.ts';
import type { CutoutCompatibility } from '#definitions/deck-config/changes.ts';
import { getFixtureDisplayName } from '#definitions/deck-config/fixture-names.ts';
import {
  getRequiredFixtureEntries,
  getUnconfiguredRequiredFixtures,
  hasFixtureLocationConflict,
  isFixtureCompatible,
  isRequiredFixtureConfigured,
  type RequiredFixtureEntry,
} from '#renderer/devices/deck-configuration/compatibility.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { AddRequiredFixtureModal } from '#renderer/run-setup/hardware/AddRequiredFixtureModal.tsx';
import { LocationConflictModal } from '#renderer/run-setup/hardware/LocationConflictModal.tsx';
import { HardwareRow } from './HardwareRow.tsx';

export interface FixtureTableProps {
  robotName: string;
  deckConfigCompatibility: readonly CutoutCompatibility[];
}

/** The fixtures that the protocol needs, those that are missing first. */
export function FixtureTable({ robotName, deckConfigCompatibility }: FixtureTableProps): ReactElement[] {
  // Judges an entry for the sort only; the row makes its own check, which also takes the partial
  // fixture id into account.
  const isInPlace = (entry: RequiredFixtureEntry) =>
    isFixtureCompatible(entry.cutoutFixtureId, entry.compatibleCutoutFixtureIds);
  // False counts as 0 and true as 1, so entries not in place come first; for a of false and b of
  // true the result is -1. Entries that compare equal keep their order, as the sort is stable. The
  // key joins both ids so that two entries on one cutout stay apart.
  return getRequiredFixtureEntries(getUnconfiguredRequiredFixtures(deckConfigCompatibility))
    .sort((a, b) => Number(isInPlace(a)) - Number(isInPlace(b)))
    .map(entry => (
      <FixtureTableItem
        key={`${entry.cutoutId} ${entry.partialRequiredCutoutFixtureId}`}
        entry={entry}
        robotName={robotName}
      />
    ));
}

function FixtureTableItem({
  entry: { cutoutId, cutoutFixtureId, compatibleCutoutFixtureIds, partialRequiredCutoutFixtureId: partialId },
  robotName,
}: {
  entry: RequiredFixtureEntry;
  robotName: string;
}): ReactElement | null {
  const { t } = useTranslation(['protocol_setup', 'deck_configuration']);
  // The modal also needs isConfigured to be false, so it disappears by itself once the deck
  // configuration fits.
  const [isResolving, setIsResolving] = useState(false);
  // A partial id names the exact fixture needed; without one, the first compatible fixture stands
  // for the requirement.
  const requiredFixtureId = partialId ?? compatibleCutoutFixtureIds[0];
  // An empty list of compatible fixtures and no partial id leave nothing to ask for. The return
  // comes after the hooks, which must run on each render.
  if (requiredFixtureId === undefined) return null;
  const isConfigured = isRequiredFixtureConfigured(cutoutFixtureId, compatibleCutoutFixtureIds, partialId);
  const isConflict = !isConfigured && hasFixtureLocationConflict(cutoutFixtureId, partialId);
  // A configured row names what is on the deck, which may be a compatible fixture other than the
  // first; an unconfigured row names what to add.
  const shownId = isConfigured ? (partialId ?? cutoutFixtureId) : requiredFixtureId;
  // For the staging area fixture the row shows column 4 of the same deck row: a slot name of D3
  // becomes D4.
  const slotName = getSlotNameFromCutoutId(cutoutId);
  const close = () => setIsResolving(false);
  return (
    <HardwareRow
      name={getFixtureDisplayName(t, shownId)}
      location={requiredFixtureId === STAGING_AREA_RIGHT_SLOT_FIXTURE ? `${slotName.charAt(0)}4` : slotName}
      isReady={isConfigured}
    >
      {isConfigured ? (
        <Chip
          type="success"
          iconName="connection-status"
          background={false}
          text={formatText(t('configured'), 'capitalize')}
        />
      ) : (
        <>
          <Chip
            type="warning"
            iconName="connection-status"
            background={false}
            text={t(isConflict ? 'location_conflict' : 'not_configured')}
          />
          <SmallButton
            buttonCategory="rounded"
            buttonText={formatText(t(isConflict ? 'resolve' : 'configure'), 'capitalize')}
            onClick={() => setIsResolving(true)}
          />
        </>
      )}
      {isResolving &&
        !isConfigured &&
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
