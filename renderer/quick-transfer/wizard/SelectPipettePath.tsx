/*
 * Lets the user choose how liquid moves between the wells picked earlier, and offers just the
 * paths that their numbers allow. The choice is kept in local state, and continuing stays
 * impossible until there is one; continuing then dispatches it and moves the wizard on.
 */
import { type ReactElement, useState } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { TransferPath } from '../../step-generation/liquid-classes/reference-volumes.ts';
import type { WizardScreenProps } from '../types.ts';
import { ChoiceScreen } from './ChoiceScreen.tsx';

export function SelectPipettePath({
  state: { sourceWells = [], destinationWells = [] },
  dispatch,
  onBack,
  onNext,
  exitButtonProps,
}: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const [path, setPath] = useState<TransferPath>();
  const labels = new Map<TransferPath, string>([['single', t('pipette_path_single')]]);
  // One source with 4 destinations adds distribute, and 3 sources with one destination add
  // consolidate. With 3 and 3, or 1 and 1, neither condition holds and the single path stands
  // alone.
  if (sourceWells.length === 1 && destinationWells.length > 1) labels.set('multiDispense', t('distribute'));
  if (sourceWells.length > 1 && destinationWells.length === 1) labels.set('multiAspirate', t('consolidate'));
  return (
    <ChoiceScreen
      title={t('select_pipette_path')}
      choices={[...labels].map(([value, label]) => ({ value, label, isSelected: value === path }))}
      onChoose={setPath}
      onBack={onBack}
      exitButtonProps={exitButtonProps}
      onContinue={
        path &&
        (() => {
          dispatch({ type: 'SET_PIPETTE_PATH', path });
          onNext();
        })
      }
    />
  );
}
