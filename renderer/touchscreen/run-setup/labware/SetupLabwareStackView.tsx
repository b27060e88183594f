/*
 * Shows the labware of one place: a header with the place and the stack size, then the selected
 * labware with its names and picture. A stack of different labware also gets a contents list,
 * through which the selection changes. If the selected labware holds liquids, its picture becomes
 * a button that opens the liquids dialog for it. The selection and the open dialog are state of
 * this view, while the placements and the analysis come from the caller.
 */
import { type ReactElement, useMemo, useState } from 'react';
import { Tag } from '#components/choices/Tag.tsx';
import { RobotInfoLabel } from '#components/deck-labels/RobotInfoLabel.tsx';
import { truncateString } from '#components/pointer/truncate-string.ts';
import { Btn } from '#components/primitives/Btn.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import {
  getLabwareWellColors,
  getLiquidsByIdForLabware,
  type LiquidVolumesByLiquid,
} from '#definitions/protocol/liquids.ts';
import { getAllLabwareDefinitionsByUri } from '#definitions/protocol/load-commands.ts';
import { isLabwareItem, OFF_DECK, type StackItem } from '#definitions/protocol/stacks.ts';
import type { ProtocolAnalysis } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { LabwareStackContents } from '#renderer/run-setup/labware/LabwareStackContents.tsx';
import { StandaloneLabware } from '#renderer/run-setup/labware/StandaloneLabware.tsx';
import { ODDBackButton } from '../../shared/ODDBackButton.tsx';
import pageStyles from '../run-setup.module.css';
import { LabwareLiquidsDetailModal } from './LabwareLiquidsDetailModal.tsx';
import styles from './labware.module.css';

/**
 * Applied to each of the three names separately, not to their sum.
 */
const MAX_NAME_LENGTH = 44;

export interface SetupLabwareStackViewProps {
  /** A location of the deck, or "offDeck". */
  slotName: string;
  /** With at least one labware, topmost first. */
  stackedItems: readonly StackItem[];
  labwareByLiquidId: LiquidVolumesByLiquid;
  mostRecentAnalysis: ProtocolAnalysis;
  onClickBack: () => void;
}

/** The labware in one place; a tap on one that holds liquids shows them. */
export function SetupLabwareStackView({
  slotName,
  stackedItems,
  labwareByLiquidId,
  mostRecentAnalysis,
  onClickBack,
}: SetupLabwareStackViewProps): ReactElement | null {
  const { t } = useTranslation(['protocol_setup', 'protocol_command_text']);
  const { commands, liquids } = mostRecentAnalysis;
  // Filtering keeps the order, so the first entry is still the topmost labware, on which the
  // selection and the position below rely.
  const labwareInStack = stackedItems.filter(isLabwareItem);
  // Starts with the topmost labware and is undefined if the stack holds none. The initial value
  // counts only when the view is mounted.
  const [selected, setSelected] = useState(labwareInStack[0]);
  const [areLiquidsShown, setAreLiquidsShown] = useState(false);
  // Tied to the commands alone, so picking another labware or opening the dialog doesn't gather
  // the definitions again.
  const definitions = useMemo(() => getAllLabwareDefinitionsByUri(commands), [commands]);
  // Handles a stack without labware. It has to come after the hooks, and it lets the code below
  // take the selection as present.
  if (selected === undefined) return null;

  const { labwareId, displayName, definitionName, lidDisplayName, definitionUri } = selected;
  // Compares each definition with that of the topmost labware: A, A, A is not mixed, A, B, A is.
  // The assertion holds because the callback runs only if there is an element, and then the first
  // one exists.
  const isMixed = labwareInStack.some(item => item.definitionUri !== labwareInStack[0]!.definitionUri);
  // Looks at the selected labware alone, so in a mixed stack the picture may turn from a button
  // into a plain image as the selection changes.
  const hasLiquids = Object.keys(getLiquidsByIdForLabware(labwareId, labwareByLiquidId)).length > 0;
  // Turns an index from the top into a place counted from below. In a stack of three, the topmost
  // has index 0 and gets 3, the lowest has index 2 and gets 1.
  const position = labwareInStack.length - labwareInStack.findIndex(item => item.labwareId === labwareId);
  // May be undefined if the commands gave no definition for this URI. The names still appear then,
  // but there is no picture and the dialog isn't drawn.
  const definition = definitions[definitionUri];
  // Built once here because it is used in one of two places, inside the button or on its own.
  const picture = definition && (
    <StandaloneLabware
      definition={definition}
      width="34rem"
      wellFill={getLabwareWellColors(labwareId, liquids, labwareByLiquidId, commands)}
    />
  );
  // The dialog is mounted only while it is shown, so each opening starts again with its first
  // liquid selected. It gets a position only for a mixed stack, and without one its header has no
  // tag.
  return (
    <>
      <header className={pageStyles.header}>
        <div className={styles.stack_title}>
          <ODDBackButton onClick={onClickBack} />
          <StyledText as="h1" oddStyle="level2HeaderBold">
            {t('labware_in')}
          </StyledText>
          <RobotInfoLabel
            size="large"
            deckLabel={slotName === OFF_DECK ? t('protocol_command_text:off_deck').toUpperCase() : slotName}
          />
        </div>
        {labwareInStack.length > 1 && (
          <Tag
            type="default"
            shrinkToContent
            text={t('total_stacked', { quantity: labwareInStack.length })}
          />
        )}
      </header>
      <div className={styles.stack}>
        {isMixed && (
          <LabwareStackContents
            labwareInStack={labwareInStack}
            selectedLabware={selected}
            setSelectedLabware={setSelected}
          />
        )}
        <div className={styles.selected}>
          <StyledText oddStyle="level4HeaderSemiBold">
            {truncateString(displayName, MAX_NAME_LENGTH)}
          </StyledText>
          {definitionName && (
            <StyledText oddStyle="bodyTextRegular" className={styles.minor}>
              {truncateString(definitionName, MAX_NAME_LENGTH)}
            </StyledText>
          )}
          {lidDisplayName && (
            <StyledText oddStyle="bodyTextRegular" className={styles.minor}>
              {truncateString(lidDisplayName, MAX_NAME_LENGTH)}
            </StyledText>
          )}
          {hasLiquids ? (
            <>
              <Btn type="button" aria-label={displayName} onClick={() => setAreLiquidsShown(true)}>
                {picture}
              </Btn>
              <StyledText oddStyle="bodyTextRegular" className={styles.minor}>
                {t('tap_labware_to_view')}
              </StyledText>
            </>
          ) : (
            picture
          )}
        </div>
      </div>
      {areLiquidsShown && definition && (
        <LabwareLiquidsDetailModal
          labwareId={labwareId}
          labwareByLiquidId={labwareByLiquidId}
          labwareDisplayName={displayName}
          labwareDefinition={definition}
          stackPosition={isMixed ? position : undefined}
          mostRecentAnalysis={mostRecentAnalysis}
          closeModal={() => setAreLiquidsShown(false)}
        />
      )}
    </>
  );
}
