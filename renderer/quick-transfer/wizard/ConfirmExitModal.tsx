/*
 * Asks whether to abandon a quick transfer and warns that all progress will be lost. The modal
 * keeps no state and does nothing by itself: each button calls one of two callbacks, and whoever
 * renders it must also take it off the screen.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface ConfirmExitModalProps {
  /**
   * Called by the alert button, which is labelled with the shared word for deleting. Leaving the
   * page is up to the caller.
   */
  confirmExit: () => void;
  /**
   * Must hide the modal again, since nothing here does.
   */
  cancelExit: () => void;
}

export function ConfirmExitModal({ confirmExit, cancelExit }: ConfirmExitModalProps): ReactElement {
  const { t } = useTranslation(['quick_transfer', 'shared']);
  return (
    <OddModal header={{ title: t('exit_quick_transfer'), iconName: 'qm-alert', iconColor: COLORS.yellow50 }}>
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText oddStyle="bodyTextRegular">{t('lose_all_progress')}</StyledText>
        <LayoutBox gap="0.5rem">
          <SmallButton
            flex="1"
            buttonText={formatText(t('shared:cancel'), 'capitalize')}
            onClick={cancelExit}
          />
          <SmallButton
            flex="1"
            buttonType="alert"
            buttonText={formatText(t('shared:delete'), 'capitalize')}
            onClick={confirmExit}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
