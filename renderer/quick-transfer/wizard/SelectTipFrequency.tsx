/*
 * Asks how often the tip is changed, with the choices that getTipFrequencies derives from the
 * answers given so far. Each value doubles as the key of its text. Nothing is preselected, so the
 * user can't continue before choosing; continuing dispatches the value and then moves on.
 */
import { type ReactElement, useState } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getTipFrequencies } from '../model/tip-frequencies.ts';
import type { ChangeTip, WizardScreenProps } from '../types.ts';
import { ChoiceScreen } from './ChoiceScreen.tsx';

export function SelectTipFrequency({
  state,
  dispatch,
  onBack,
  onNext,
  exitButtonProps,
}: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const [changeTip, setChangeTip] = useState<ChangeTip>();
  return (
    <ChoiceScreen
      title={t('select_change_tip_frequency')}
      choices={getTipFrequencies(state).map(value => ({
        value,
        label: t(value),
        isSelected: value === changeTip,
      }))}
      onChoose={setChangeTip}
      onBack={onBack}
      exitButtonProps={exitButtonProps}
      onContinue={
        changeTip &&
        (() => {
          dispatch({ type: 'SET_CHANGE_TIP', changeTip });
          onNext();
        })
      }
    />
  );
}
