/*
 * Wraps WellsScreen for the source side, showing the stored source labware and wells and
 * dispatching the wells that the user settles on.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WizardScreenProps } from '../types.ts';
import { WellsScreen } from './WellsScreen.tsx';

export function SelectSourceWells(props: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { state, dispatch } = props;
  return (
    <WellsScreen
      {...props}
      title={t('select_source_wells')}
      labware={state.source}
      storedWells={state.sourceWells}
      onContinue={wells => {
        dispatch({ type: 'SET_SOURCE_WELLS', wells });
        // No number of source wells is refused here, so WellsScreen always goes on.
        return true;
      }}
    />
  );
}
