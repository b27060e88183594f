/*
 * Shows the starting labware on a drawing of the deck, with the labware that waits off the deck
 * listed below. The deck drawing reads the analysis itself, while the list gets its groups from
 * the hook for starting labware. Presses in either part store a place and a stack in the same
 * state, so one detail window serves both and at most one is open.
 */
import { type ReactElement, useState } from 'react';
import { ProtocolDeck } from '#components/deck/ProtocolDeck.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { QM3_ROBOT_TYPE } from '#definitions/constants.ts';
import type { LabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import { OFF_DECK } from '#definitions/protocol/stacks.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LabwareListItem } from './LabwareListItem.tsx';
import styles from './SetupLabware.module.css';
import { SlotDetailModal } from './SlotDetailModal.tsx';
import { type LocatedStack, type OffDeckLabwareGroup, useStartingLabware } from './starting-labware.ts';

/** The labware of a protocol as it must stand on the deck. A press on it tells more. */
export function SetupLabwareMap({ protocolAnalysis }: { protocolAnalysis: ProtocolAnalysis }): ReactElement {
  // Null while no window is open; closing unmounts the window, and the next one begins with a
  // fresh selection.
  const [selectedStack, setSelectedStack] = useState<LocatedStack | null>(null);
  // The stacks on the deck are not taken from here, since the drawing hands over the stack that
  // was pressed.
  const { offDeckItems, definitionsByURI, labwareByLiquidId } = useStartingLabware(protocolAnalysis);
  // The robot type comes from the analysis, not from a robot. An analysis without a type counts as
  // QM3, so undefined gives true here.
  const isZevo = (protocolAnalysis.robotType ?? QM3_ROBOT_TYPE) === QM3_ROBOT_TYPE;
  return (
    <>
      <div className={styles.deck}>
        <ProtocolDeck
          protocolAnalysis={protocolAnalysis}
          showLabwareLabels
          onStackClick={(slotName, stack) => setSelectedStack({ slotName, stack })}
        />
      </div>
      <OffDeckLabwareList
        offDeckItems={offDeckItems}
        isZevo={isZevo}
        definitionsByURI={definitionsByURI}
        setSelectedStack={setSelectedStack}
      />
      {selectedStack && (
        <SlotDetailModal
          slotName={selectedStack.slotName}
          stackedItems={selectedStack.stack}
          labwareByLiquidId={labwareByLiquidId}
          mostRecentAnalysis={protocolAnalysis}
          isZevo={isZevo}
          closeModal={() => setSelectedStack(null)}
        />
      )}
    </>
  );
}

/**
 * The list holds no state of its own and reports presses through the setter, which lets a caller
 * share one detail window between it and other parts.
 */
export interface OffDeckLabwareListProps {
  offDeckItems: readonly OffDeckLabwareGroup[];
  isZevo: boolean;
  /**
   * Looked up by the URI of each labware to draw its picture.
   */
  definitionsByURI: LabwareDefinitionsByUri;
  setSelectedStack: (stack: LocatedStack) => void;
}

export function OffDeckLabwareList({
  offDeckItems,
  isZevo,
  definitionsByURI,
  setSelectedStack,
}: OffDeckLabwareListProps): ReactElement | null {
  const { t } = useTranslation('protocol_setup');
  // Leaves out the heading too when there is nothing to list. The return stands after the
  // translation hook, as hooks must run in the same order on each render.
  if (offDeckItems.length === 0) return null;
  // Each group takes one row: the representative gives name and picture, and the quantity stands
  // for the rest. The press passes on the whole group, so that the window can count its items.
  return (
    <div className={styles.list}>
      <StyledText as="h3" desktopStyle="bodyLargeSemiBold">
        {formatText(t('additional_off_deck_labware'), 'capitalize')}
      </StyledText>
      {offDeckItems.map(({ representativeItem, stackedItems, quantity }) => (
        <LabwareListItem
          key={representativeItem.labwareId}
          slotName={OFF_DECK}
          stackedItems={[representativeItem]}
          offDeckQuantity={quantity}
          isZevo={isZevo}
          definitionsByURI={definitionsByURI}
          onClick={() => setSelectedStack({ slotName: OFF_DECK, stack: stackedItems })}
        />
      ))}
    </div>
  );
}
