import { type ReactElement, useReducer } from 'react';
import { useNotifyDeckConfigurationQuery } from '#core/data/notified-queries.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { ChildNavigation } from '../../touchscreen/chrome/ChildNavigation.tsx';
import { initQuickTransferSettings } from '../model/initial-settings.ts';
import { quickTransferSummaryReducer } from '../model/summary-reducer.ts';
import type { CompleteWizardState, SummaryAndSettingsProps } from '../types.ts';
import { Overview } from './Overview.tsx';
import styles from './summary.module.css';

export function SummaryAndSettings({ state, exitButtonProps }: SummaryAndSettingsProps): ReactElement {
  const { t } = useTranslation('quick_transfer');
  const { data: deckConfig = [] } = useNotifyDeckConfigurationQuery();
  const [settings] = useReducer(
    quickTransferSummaryReducer,
    { state: state as CompleteWizardState, deckConfig },
    initQuickTransferSettings,
  );
  return (
    <>
      <ChildNavigation
        header={t('quick_transfer_volume', { volume: settings.volume })}
        buttonText={t('create_transfer')}
        buttonIsDisabled
        onClickButton={() => {}}
        secondaryButtonProps={exitButtonProps}
      />
      <div className={styles.page}>
        <Overview state={settings} />
      </div>
    </>
  );
}
