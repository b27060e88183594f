/*
 * Tells the user how to clear the deck and place the labware, next to a picture of the result, and
 * starts the measurement once the placement is confirmed. Confirming runs the placement command,
 * stores the position it returns as the initial one and moves to the next substep. The
 * instructions are built from the stackup of the location, one list item for each labware in it,
 * after a first item about clearing the deck.
 */
import type { ReactElement } from 'react';
import { useAppDispatch, useAppSelector } from '#core/store/hooks.ts';
import {
  goBackHandleLwSubstep,
  proceedHandleLwSubstep,
  setInitialPosition,
} from '#core/store/position-check/reducer.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { DescriptionContent, UnorderedList } from '#renderer/runs/interventions/kit/InterventionContent.tsx';
import {
  selectActivePipetteChannels,
  selectLabwareDefDisplayName,
  selectMostRecentVectorForSelection,
} from '../../selectors.ts';
import { LPCContentContainer } from '../LPCContentContainer.tsx';
import styles from '../screens.module.css';
import { useLPCWizard } from '../wizard-context.ts';
import { LPCDeck } from './LPCDeck.tsx';
import { type MeasuredPlace, usePlaceTexts } from './place.ts';

export function PrepareLabware({
  header,
  labwareUri,
  location,
  pipette,
}: MeasuredPlace & { header: string }): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const dispatch = useAppDispatch();
  const { runId, commandUtils } = useLPCWizard();
  // EditOffset uses the same selector to choose between adding and adjusting in its header. Here
  // the result goes to the placement command as it is, null included.
  const startingVector = useAppSelector(state => selectMostRecentVectorForSelection(state, runId));
  const goBack = () => void dispatch(goBackHandleLwSubstep(runId));

  // The initial position has to be stored before the substep advances, as the next screen goes on
  // from it towards the final position. If the command rejects, neither dispatch happens and this
  // screen stays.
  const confirmPlacement = () =>
    commandUtils.whileMoving(async () => {
      const position = await commandUtils.handleConfirmLwModulePlacement(
        location,
        pipette.id,
        startingVector,
      );
      dispatch(setInitialPosition(runId, { labwareUri, location, position }));
      dispatch(proceedHandleLwSubstep(runId, false));
    });
  return (
    <LPCContentContainer
      header={header}
      button={{ text: t('confirm_placement'), onClick: () => void confirmPlacement() }}
      desktopSecondaryButton={{ text: t('go_back'), onClick: goBack }}
      onClickBack={goBack}
    >
      <div className={styles.instructions}>
        <PlaceItemInstruction location={location} />
        <LPCDeck location={location} />
      </div>
    </LPCContentContainer>
  );
}

/**
 * Texts may mark bold words with either tag, and both come out as strong.
 */
const BOLD = { bold: <strong />, strong: <strong /> };

/**
 * Builds the list in working order: clear the deck first, then place each labware from the bottom
 * up.
 */
function PlaceItemInstruction({ location }: Pick<MeasuredPlace, 'location'>): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { runId } = useLPCWizard();
  const { slot, item, isTiprack } = usePlaceTexts(location);
  const isDefault = location.kind === 'default';
  const isOnModule = !isDefault && location.closestBeneathModuleId !== undefined;
  // The selector hook has to be the left operand. Behind isDefault it would be skipped for other
  // locations, and the order of hooks would change between renders.
  const isWideDefault =
    useAppSelector(state => selectActivePipetteChannels(state, runId)) === 96 && isDefault;
  // When the labware sits on a module the modules stay on the deck. Otherwise the text names the
  // slot to be cleared.
  const clearDeck = isOnModule
    ? t.rich('clear_deck_all_lw_leave_modules', BOLD)
    : t.rich('clear_deck_all_lw_all_modules_from', BOLD, { slot });
  // Modules are filtered out before the index is counted. For a module followed by two labware
  // entries, the first labware gets index 0 and the plain wording, the second gets index 1 and the
  // "next" wording.
  const placements = location.lwModOnlyStackupDetails
    .filter(stacked => stacked.kind === 'labware')
    .map((stacked, index) => (
      <PlaceLabwareCopy
        key={stacked.id}
        uri={stacked.labwareUri}
        slot={slot}
        isFirst={index === 0}
        kind={isTiprack ? (isWideDefault ? 'wideTiprack' : 'tiprack') : 'labware'}
      />
    ));
  return (
    <DescriptionContent
      headline={t('prepare_item_in_location', { item, location: slot })}
      message={<UnorderedList items={[clearDeck, ...placements]} />}
      notificationMessage={
        isWideDefault
          ? t(isTiprack ? 'ensure_tip_rack_accurately_placed' : 'ensure_labware_accurately_placed')
          : undefined
      }
    />
  );
}

/**
 * The slot is renamed on the way in because the texts expect a value called "location".
 */
function PlaceLabwareCopy({
  uri,
  slot: location,
  isFirst,
  kind,
}: {
  uri: string;
  slot: string;
  isFirst: boolean;
  kind: 'tiprack' | 'wideTiprack' | 'labware';
}): ReactElement {
  const { t } = useTranslation('labware_position_check');
  const { runId } = useLPCWizard();
  const name = useAppSelector(state => selectLabwareDefDisplayName(state, runId, uri));
  switch (kind) {
    // This text has no "next" variant, so isFirst plays no part here.
    case 'wideTiprack':
      return (
        <>{t.rich('place_a_full_tip_rack_in_location_96ch_default', BOLD, { tip_rack: name, location })}</>
      );
    case 'tiprack': {
      const key = isFirst ? 'place_a_full_tip_rack_in_location' : 'next_place_a_full_tip_rack_in_location';
      return <>{t.rich(key, BOLD, { tip_rack: name, location })}</>;
    }
    case 'labware': {
      const key = isFirst ? 'place_labware_in_location' : 'next_place_labware_in_location';
      return <>{t.rich(key, BOLD, { labware: name, location })}</>;
    }
  }
}
