/*
 * Shows the starting placements of a protocol as a deck map or as a list, and swaps the whole
 * screen for a stack view once one place is picked. Map and list end in the same state, a slot
 * name with its stack, and clearing that state leads back. Whether the placements are confirmed is
 * kept by the owner and comes in as a prop. The list gives the deck stacks first and then the
 * labware that stands off the deck.
 */
import { type ReactElement, useState } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { ProtocolDeck } from '#components/deck/ProtocolDeck.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useDocumentedCallback } from '#core/access/useDocumentedCallback.ts';
import { getLabwareStackList, OFF_DECK } from '#definitions/protocol/stacks.ts';
import type { CompletedProtocolAnalysis } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { type LocatedStack, useStartingLabware } from '#renderer/run-setup/labware/starting-labware.ts';
import { useModuleRenderInfoForProtocolById } from '#renderer/run-setup/readiness/useProtocolModules.ts';
import { ODDBackButton } from '../../shared/ODDBackButton.tsx';
import { MapOrListButton } from '../MapOrListButton.tsx';
import pageStyles from '../run-setup.module.css';
import type { SetupScreenProps } from '../setup-screen.ts';
import { useScrollToTop } from '../useScrollToTop.ts';
import styles from './labware.module.css';
import { RowLabware } from './RowLabware.tsx';
import { SetupLabwareStackView } from './SetupLabwareStackView.tsx';

export interface ProtocolSetupLabwareProps extends SetupScreenProps {
  analysis: CompletedProtocolAnalysis;
  /**
   * Chooses between the chip and the button. No copy is kept here, so the button stays until the
   * owner passes true.
   */
  isConfirmed: boolean;
  confirmPlacements: () => void;
}

/** Where labware and liquids must stand when the run starts; the user looks, places them and confirms. */
export function ProtocolSetupLabware({
  runId,
  setSetupScreen,
  analysis,
  isConfirmed,
  confirmPlacements,
}: ProtocolSetupLabwareProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // Kept here rather than in the map or the list, so the choice outlasts a visit to the stack
  // view.
  const [isMapShown, setIsMapShown] = useState(true);
  // Null stands for the map or list; anything else replaces the whole screen, header included.
  const [selectedStack, setSelectedStack] = useState<LocatedStack | null>(null);
  // The button calls this from an arrow function without arguments, so the click event isn't
  // handed on to it.
  const confirm = useDocumentedCallback<void>(confirmPlacements, 'confirm_placements', {
    action: 'confirmed liquid and labware placements',
    message: 'user confirmed liquid and labware placements before running protocol',
  });
  const { labwareByLiquidId } = useStartingLabware(analysis);
  // The selection is the trigger, so the page goes back to its top both when a stack opens and
  // when it closes. Switching between map and list leaves the selection alone and so doesn't
  // scroll.
  useScrollToTop(selectedStack);

  // This return has to stay below the hooks above, since React needs the same hooks in the same
  // order on each render, whether or not a stack is open.
  if (selectedStack !== null) {
    return (
      <SetupLabwareStackView
        slotName={selectedStack.slotName}
        stackedItems={selectedStack.stack}
        labwareByLiquidId={labwareByLiquidId}
        mostRecentAnalysis={analysis}
        onClickBack={() => setSelectedStack(null)}
      />
    );
  }
  return (
    <>
      <header className={pageStyles.header}>
        <ODDBackButton
          label={t('labware_liquids_setup_step_title')}
          onClick={() => setSetupScreen('prepare to run')}
        />
        {isConfirmed ? (
          <Chip type="success" iconName="qm-check" text={t('placements_confirmed')} />
        ) : (
          <SmallButton
            buttonCategory="rounded"
            buttonText={t('confirm_placements')}
            onClick={() => confirm()}
          />
        )}
      </header>
      {isMapShown ? (
        <div className={pageStyles.map}>
          <ProtocolDeck
            protocolAnalysis={analysis}
            onStackClick={(slotName, stack) => setSelectedStack({ slotName, stack })}
          />
        </div>
      ) : (
        <div className={pageStyles.screen}>
          <LabwareList {...{ runId, analysis }} selectStack={setSelectedStack} />
        </div>
      )}
      <MapOrListButton isMapShown={isMapShown} onClick={() => setIsMapShown(!isMapShown)} />
    </>
  );
}

/**
 * Turns each stack on the deck into a row and each off-deck group into a single row. An off-deck
 * group of 3 shows its representative item with the quantity 3, yet a tap hands over all the
 * stacked items of the group, so the stack view can count them.
 */
function LabwareList({
  runId,
  analysis,
  selectStack,
}: {
  runId: string;
  analysis: CompletedProtocolAnalysis;
  /**
   * Gets the state setter of the screen, so calling it takes this list off the screen and puts the
   * stack view there.
   */
  selectStack: (stack: LocatedStack) => void;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const { stacks, offDeckItems, labwareByLiquidId } = useStartingLabware(analysis);
  const attachedProtocolModules = useModuleRenderInfoForProtocolById(runId, true);
  // The same two lookups go to deck rows and off-deck rows; each row picks its own module and
  // liquids out of them.
  const shared = { attachedProtocolModules, labwareByLiquidId };
  return (
    <div className={pageStyles.rows}>
      <div className={styles.column_names}>
        <StyledText oddStyle="bodyTextSemiBold">{formatText(t('location'), 'capitalize')}</StyledText>
        <StyledText oddStyle="bodyTextSemiBold">{t('labware_name')}</StyledText>
      </div>
      {getLabwareStackList(stacks).map(({ location, stack }, index) => (
        <RowLabware
          // biome-ignore lint/suspicious/noArrayIndexKey: a place may hold several stacks, and the list never changes
          key={index}
          {...shared}
          slotName={location}
          stackedItems={stack}
          onClick={() => selectStack({ slotName: location, stack })}
        />
      ))}
      {offDeckItems.map(({ representativeItem, stackedItems, quantity }) => (
        <RowLabware
          key={representativeItem.labwareId}
          {...shared}
          slotName={OFF_DECK}
          stackedItems={[representativeItem]}
          offDeckQuantity={quantity}
          onClick={() => selectStack({ slotName: OFF_DECK, stack: stackedItems })}
        />
      ))}
    </div>
  );
}
