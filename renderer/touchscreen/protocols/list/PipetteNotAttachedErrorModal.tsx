/*
 * Tells the user that a pipette is missing and offers to cancel or to attach one. It keeps no
 * state: a tap outside counts as cancelling, and both outcomes are handed to the parent.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

interface PipetteNotAttachedErrorModalProps {
  onExit: () => void;
  /**
   * The parent has to close the modal or leave the page itself, as a tap here does nothing beyond
   * the call.
   */
  onAttach: () => void;
}

/** Stands in place of a quick transfer on a robot without pipettes. */
export function PipetteNotAttachedErrorModal({
  onExit,
  onAttach,
}: PipetteNotAttachedErrorModalProps): ReactElement {
  // Keys without a prefix come from quick_transfer, the first namespace, while the title and the
  // cancel text name theirs.
  const { t } = useTranslation(['quick_transfer', 'protocol_setup', 'shared']);
  return (
    <OddModal
      header={{
        title: t('protocol_setup:pipette_missing'),
        iconName: 'qm-alert',
        iconColor: COLORS.yellow50,
      }}
      onOutsideClick={onExit}
    >
      <StyledText oddStyle="bodyTextRegular">{t('pipette_currently_attached')}</StyledText>
      <LayoutBox gap="0.5rem" marginTop="2rem">
        <SmallButton flex="1" buttonType="secondary" buttonText={t('shared:cancel')} onClick={onExit} />
        <SmallButton flex="1" buttonText={t('attach_pipette')} onClick={onAttach} />
      </LayoutBox>
    </OddModal>
  );
}
