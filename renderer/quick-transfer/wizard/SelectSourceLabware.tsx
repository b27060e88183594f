/*
 * Wraps LabwareScreen for the source side: it hands over the labware already stored, and on
 * continuing dispatches the chosen one before moving the wizard on.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WizardScreenProps } from '../types.ts';
import { LabwareScreen } from './LabwareScreen.tsx';

export function SelectSourceLabware(props: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { state, dispatch, onNext } = props;
  return (
    <LabwareScreen<never>
      {...props}
      title={t('select_source_labware')}
      stored={state.source}
      onContinue={labware => {
        dispatch({ type: 'SET_SOURCE_LABWARE', labware });
        onNext();
      }}
    />
  );
}
