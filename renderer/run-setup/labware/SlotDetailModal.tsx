/*
 * Shows the labware of one place in a window, together with the liquids of the labware that is
 * selected. The outer component filters the stack, keeps the selected labware and sets the size of
 * the window; a chooser appears only if the stack mixes different labware. The inner component
 * keeps the selected liquid and splits the wells into highlighted and disabled ones for the
 * picture. It is remounted for each labware, so the liquid selection does not carry over to a
 * labware that may lack that liquid.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { createPortal } from 'react-dom';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { Modal } from '#components/overlays/Modal.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { getTopPortalEl } from '#core/frame/portals.tsx';
import { getWellsWithLiquid } from '#core/helpers/analysis.ts';
import {
  getLabwareWellColors,
  getLiquidsByIdForLabware,
  getLiquidsWithMixedGroups,
  type LiquidVolumesByLiquid,
} from '#definitions/protocol/liquids.ts';
import { getAllLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import {
  isLabwareItem,
  type LabwareStackItem,
  OFF_DECK,
  type StackItem,
} from '#definitions/protocol/stacks.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LabwareStackContents } from './LabwareStackContents.tsx';
import { LiquidCardList } from './LiquidCardList.tsx';
import styles from './SlotDetailModal.module.css';
import { StandaloneLabware } from './StandaloneLabware.tsx';

export interface SlotDetailModalProps {
  /** A location of the deck, or "offDeck". */
  slotName: string;
  /** With at least one labware. */
  stackedItems: readonly StackItem[];
  /**
   * Covers all labware of the protocol; it is narrowed to the selected one by its id.
   */
  labwareByLiquidId: LiquidVolumesByLiquid;
  mostRecentAnalysis: ProtocolAnalysis;
  isZevo: boolean;
  closeModal: () => void;
}

/** What stands in one place: its labware, and the liquids in it. */
export function SlotDetailModal({
  slotName,
  stackedItems,
  labwareByLiquidId,
  mostRecentAnalysis: { commands, liquids },
  isZevo,
  closeModal,
}: SlotDetailModalProps): ReactElement | null {
  const { t } = useTranslation(['protocol_setup', 'protocol_command_text']);
  const labwareInStack = stackedItems.filter(isLabwareItem);
  // Begins with the first labware, which is the topmost. The initial value is read only on the
  // first render, so a new stack needs a new mount; the callers get this by removing the window
  // when it closes.
  const [selectedLabware, setSelectedLabware] = useState(labwareInStack[0]);
  // Kept between renders, because it goes through all commands and a change of selection does not
  // alter them.
  const definitions = useMemo(() => getAllLabwareDefinitionsByUri(commands), [commands]);
  // Reached when the stack has modules but no labware. It must stay below the hooks above, which
  // have to run on each render.
  if (selectedLabware === undefined) return null;

  // Compares each labware with the first by definition. Plates A, A, B are mixed and get a
  // chooser; A, A are not, and only the tag tells their number. The callback runs only when there
  // is an item, so the first one exists.
  const isMixed = labwareInStack.some(
    ({ definitionUri }) => definitionUri !== labwareInStack[0]!.definitionUri,
  );
  const hasLiquid =
    Object.keys(getLiquidsByIdForLabware(selectedLabware.labwareId, labwareByLiquidId)).length > 0;
  // Either a chooser or a list of liquids needs a further column. In a mixed stack the width stays
  // the same whichever labware is selected.
  const isWide = isMixed || hasLiquid;
  const location = slotName === OFF_DECK ? t('protocol_command_text:off_deck').toUpperCase() : slotName;
  // Without a definition for the URI the contents are left out, while the title and the chooser
  // still appear.
  const definition = definitions[selectedLabware.definitionUri];

  return createPortal(
    <Modal
      title={
        <span className={styles.title}>
          {t('labware_in')} {isZevo ? <RobotInfoLabel deckLabel={location} /> : location}
        </span>
      }
      headerTagElement={
        labwareInStack.length > 1 ? (
          <Tag type="default" text={t('total_stacked', { quantity: labwareInStack.length })} />
        ) : undefined
      }
      width={isWide ? '47rem' : '31.25rem'}
      closeOnOutsideClick
      onClose={closeModal}
    >
      <div className={styles.body} style={{ height: isWide ? '28rem' : '25rem' }}>
        {isMixed && <LabwareStackContents {...{ labwareInStack, selectedLabware, setSelectedLabware }} />}
        {definition && (
          <LabwareContents
            // Each labware begins with its first liquid.
            key={selectedLabware.labwareId}
            labware={selectedLabware}
            {...{ definition, commands, liquids, labwareByLiquidId, isMixed }}
          />
        )}
      </div>
    </Modal>,
    getTopPortalEl(),
  );
}

/**
 * Borrows its types from the props of the window and from the analysis, so a change there is
 * carried over here.
 */
interface LabwareContentsProps
  extends Pick<SlotDetailModalProps, 'labwareByLiquidId'>,
    Pick<ProtocolAnalysis, 'commands' | 'liquids'> {
  labware: LabwareStackItem;
  /**
   * The type of one entry in the lookup by URI, taken from the function that builds it.
   */
  definition: ReturnType<typeof getAllLabwareDefinitionsByUri>[string];
  isMixed: boolean;
}

function LabwareContents({
  labware: { labwareId, displayName, definitionName, lidDisplayName },
  definition,
  commands,
  liquids,
  labwareByLiquidId,
  isMixed,
}: LabwareContentsProps): ReactElement {
  const liquidsByIdForLabware = getLiquidsByIdForLabware(labwareId, labwareByLiquidId);
  // Filtering keeps the load order, so the first card and the first selection are the liquid
  // loaded earliest among those in this labware. Mixed groups are added before the filter and are
  // kept only if they have volumes here.
  const liquidsInLoadOrder = getLiquidsWithMixedGroups(liquids, commands).filter(
    ({ id }) => liquidsByIdForLabware[id] !== undefined,
  );
  // Undefined for a labware without liquids; the list of cards and the marking of wells then both
  // fall away.
  const [selectedLiquidId, setSelectedLiquidId] = useState(liquidsInLoadOrder[0]?.id);
  // With liquids 1, 2 and 3 and a selection of 2, this holds 1 and 3, whose wells are shown as
  // disabled.
  const otherLiquidIds = liquidsInLoadOrder.map(({ id }) => id).filter(id => id !== selectedLiquidId);
  // The picture shrinks only when it stands between the chooser and the liquids; with one of them
  // or none it keeps the larger width. The well properties are spread in together, so that without
  // a selected liquid neither is passed at all.
  return (
    <>
      <div className={styles.labware}>
        <StyledText desktopStyle="bodyLargeSemiBold">{displayName}</StyledText>
        {definitionName && <StyledText desktopStyle="bodyDefaultRegular">{definitionName}</StyledText>}
        {lidDisplayName && <StyledText desktopStyle="bodyDefaultRegular">{lidDisplayName}</StyledText>}
        <StandaloneLabware
          definition={definition}
          width={selectedLiquidId !== undefined && isMixed ? '20rem' : '29rem'}
          wellFill={getLabwareWellColors(labwareId, liquids, labwareByLiquidId, commands)}
          {...(selectedLiquidId !== undefined && {
            highlightedWells: getWellsWithLiquid(liquidsByIdForLabware, selectedLiquidId),
            disabledWells: getWellsWithLiquid(liquidsByIdForLabware, otherLiquidIds),
          })}
        />
      </div>
      {selectedLiquidId !== undefined && (
        <LiquidCardList
          selectedLabwareDefinition={definition}
          {...{ selectedLiquidId, setSelectedLiquidId, liquidsInLoadOrder, liquidsByIdForLabware }}
        />
      )}
    </>
  );
}
