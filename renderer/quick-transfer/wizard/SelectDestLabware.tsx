/*
 * Asks for the destination labware, with the source labware itself as an extra first choice. That
 * one is stored as the word 'source' instead of a definition, so whoever reads the destination
 * must then look at the state's source.
 */
import type { ReactElement } from 'react';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import type { WizardScreenProps } from '../types.ts';
import { LabwareScreen } from './LabwareScreen.tsx';

export function SelectDestLabware(props: WizardScreenProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { state, dispatch, onNext } = props;
  return (
    <LabwareScreen<'source'>
      {...props}
      title={t('select_dest_labware')}
      stored={state.destination}
      firstChoice={
        state.source && {
          value: 'source',
          label: t('source_labware_c2'),
          subLabel: state.source.metadata.displayName,
        }
      }
      onContinue={labware => {
        dispatch({ type: 'SET_DEST_LABWARE', labware });
        onNext();
      }}
    />
  );
}
