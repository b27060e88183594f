/*
 * Lays out the dialog that the restart and shutdown confirmations share: a description above a
 * button to go back and an alert button to confirm. It holds no state and sends nothing itself, so
 * the caller supplies the texts, the busy flag and both handlers.
 */
import type { ReactElement, ReactNode } from 'react';
import type { IconName } from '#components/icons/Icon.tsx';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import { formatText } from '#renderer/localization/formats.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';

export interface RobotPowerModalProps {
  title: string;
  iconName: IconName;
  /**
   * Rendered inside a div, because callers pass paragraphs and HTML doesn't allow one paragraph
   * inside another.
   */
  description: ReactNode;
  /**
   * Capitalized here, so callers can pass the translation as it is.
   */
  confirmText: string;
  /** The robot does it already. */
  isUnderWay: boolean;
  /**
   * Handed straight to the button as its click handler, and out of reach while isUnderWay disables
   * that button.
   */
  onConfirm: () => void;
  /**
   * Stays available while the action is under way. It dismisses the dialog and cancels nothing.
   */
  onGoBack: () => void;
}

/** Asks whether the robot shall really restart or turn off. */
export function RobotPowerModal({
  title,
  iconName,
  description,
  confirmText,
  isUnderWay,
  onConfirm,
  onGoBack,
}: RobotPowerModalProps): ReactElement {
  const { t } = useTranslation('shared');
  return (
    <OddModal header={{ title, iconName, iconColor: COLORS.black90 }}>
      <LayoutBox flexDirection="column" gap="2rem">
        <StyledText as="div" oddStyle="bodyTextRegular">
          {description}
        </StyledText>
        <LayoutBox gap="0.5rem">
          <SmallButton flex="1" buttonText={t('go_back')} onClick={onGoBack} />
          <SmallButton
            flex="1"
            buttonType="alert"
            buttonText={formatText(confirmText, 'capitalize')}
            iconName={isUnderWay ? 'qm-spinner' : undefined}
            iconPlacement={isUnderWay ? 'startIcon' : undefined}
            disabled={isUnderWay}
            onClick={onConfirm}
          />
        </LayoutBox>
      </LayoutBox>
    </OddModal>
  );
}
