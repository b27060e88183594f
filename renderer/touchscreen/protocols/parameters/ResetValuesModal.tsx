/*
 * Asks for confirmation before the parameters go back to their defaults. The caller owns both the
 * values and whether the modal is open, so each way out ends in `handleGoBack`. Only the reset
 * button changes values first; the other button and a tap outside leave them alone.
 */
import type { ReactElement } from 'react';
import { LayoutBox } from '#components/primitives/LayoutBox.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { COLORS } from '#components/styles/tokens.ts';
import { OddModal } from '#components/touchscreen/OddModal.tsx';
import { SmallButton } from '#components/touchscreen/SmallButton.tsx';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { withDefaultValues } from '#renderer/protocols/parameters/parameter-values.ts';

interface ResetValuesModalProps {
  runTimeParametersOverrides: readonly RunTimeParameter[];
  setRunTimeParametersOverrides: (parameters: RunTimeParameter[]) => void;
  handleGoBack: () => void;
}

export function ResetValuesModal({
  runTimeParametersOverrides,
  setRunTimeParametersOverrides,
  handleGoBack,
}: ResetValuesModalProps): ReactElement {
  // Keys without a prefix are looked up in 'protocol_setup', so text from the second namespace
  // needs its `shared:` prefix.
  const { t } = useTranslation(['protocol_setup', 'shared']);
  return (
    <OddModal
      header={{ title: t('reset_parameter_values'), iconName: 'qm-alert', iconColor: COLORS.red50 }}
      onOutsideClick={handleGoBack}
    >
      <StyledText oddStyle="bodyTextRegular">{t('reset_parameter_values_body')}</StyledText>
      <LayoutBox gap="0.5rem" marginTop="2rem">
        <SmallButton flex="1" buttonText={t('shared:go_back')} onClick={handleGoBack} />
        <SmallButton
          flex="1"
          buttonType="alert"
          buttonText={t('reset_values')}
          onClick={() => {
            // Replaces the whole list in one step, so no parameter keeps an edited value beside
            // the restored ones. The setter doesn't close the modal, hence the call after it.
            setRunTimeParametersOverrides(withDefaultValues(runTimeParametersOverrides));
            handleGoBack();
          }}
        />
      </LayoutBox>
    </OddModal>
  );
}
