/*
 * Lists the labware of a mixed stack as radio buttons between a top and a bottom label. It holds
 * no state: the parent passes the selection in and receives the whole labware item back on a
 * change.
 */
import type { ReactElement } from 'react';
import { RadioButton } from '#components/choices/RadioButton.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import type { LabwareStackItem } from '#definitions/protocol/stacks.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import styles from './SlotDetailModal.module.css';

/**
 * The order of the list matters, since the position numbers are counted from it.
 */
export interface LabwareStackContentsProps {
  /** Topmost first. */
  labwareInStack: readonly LabwareStackItem[];
  /**
   * Compared by labware id, so it need not be the same object as the one in the list.
   */
  selectedLabware: LabwareStackItem;
  setSelectedLabware: (labware: LabwareStackItem) => void;
}

/** Chooses one labware of a stack. */
export function LabwareStackContents({
  labwareInStack,
  selectedLabware,
  setSelectedLabware,
}: LabwareStackContentsProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // The tags number the stack from the bottom up. With three labwares, index 0 at the top shows 3
  // and index 2 at the bottom shows 1.
  return (
    <div className={styles.stack}>
      <StyledText desktopStyle="captionRegular" oddStyle="bodyTextRegular">
        {t('top_of_slot')}
      </StyledText>
      {labwareInStack.map((labware, index) => (
        <RadioButton
          key={labware.labwareId}
          radioButtonType="small"
          largeDesktopBorderRadius
          buttonLabel={labware.displayName}
          maxLines={2}
          buttonValue={labware.labwareId}
          id={labware.labwareId}
          isSelected={labware.labwareId === selectedLabware.labwareId}
          tagText={String(labwareInStack.length - index)}
          onChange={() => setSelectedLabware(labware)}
        />
      ))}
      <StyledText desktopStyle="captionRegular" oddStyle="bodyTextRegular">
        {t('bottom_of_slot')}
      </StyledText>
    </div>
  );
}
