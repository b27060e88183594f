import { type ReactElement, useState } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { ChangeTip, QuickTransferWizardState, WizardScreenProps } from '../types.ts';
import { ChoiceScreen } from './ChoiceScreen.tsx';

const TIPS_IN_RACK = 96;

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
      choices={getFrequencies(state).map(value => ({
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

/** Those for which one rack can be enough. */
function getFrequencies({
  pipette,
  path,
  transferType,
  sourceWells = [],
  destinationWells = [],
}: QuickTransferWizardState): ChangeTip[] {
  const channels = pipette?.channels ?? 1;
  const mostWells = Math.max(sourceWells.length, destinationWells.length);
  const [perWell, wells]: [ChangeTip, string[]] =
    transferType === 'distribute' ? ['perDest', destinationWells] : ['perSource', sourceWells];
  return [
    'once',
    ...(mostWells * channels <= TIPS_IN_RACK ? ['always' as const] : []),
    ...(path === 'single' && wells.length <= TIPS_IN_RACK ? [perWell] : []),
  ];
}
