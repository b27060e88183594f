/*
 * Shows the parameters of an existing run in a table of names and values, with files first. The
 * values come from the run's most recent analysis and can't be edited here. A tap on the table
 * only brings up a message, and the way back is a callback that switches the setup screen, not a
 * router navigation.
 */
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { useToaster } from '#core/frame/toaster-context.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import {
  formatRunTimeParameterValue,
  sortCsvParametersFirst,
} from '#definitions/protocol/run-time-parameters.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { hasCustomValues } from '#renderer/protocols/parameters/parameter-values.ts';
import { ChildNavigation } from '../../chrome/ChildNavigation.tsx';
import { SectionRow, SectionTable } from '../sections/SectionTable.tsx';
import styles from './parameters.module.css';

interface ViewOnlyParametersProps {
  runId: string;
  setSetupScreen: (screen: 'prepare to run') => void;
}

/** The values that a run has been made with. */
export function ViewOnlyParameters({ runId, setSetupScreen }: ViewOnlyParametersProps): ReactElement {
  const { t } = useTranslation('protocol_setup');
  const { makeSnackbar } = useToaster();
  // Without an analysis the list is empty, and the table has its headers but no rows.
  const parameters = useMostRecentRunAnalysis(runId)?.runTimeParameters ?? [];
  // The chip is decided row by row: `hasCustomValues` gets a list of one, so a changed parameter
  // doesn't mark its neighbours. A file gets the chip without that test.
  return (
    <>
      <ChildNavigation
        header={t('parameters')}
        onClickBack={() => setSetupScreen('prepare to run')}
        inlineNotification={{ type: 'neutral', heading: t('values_are_view_only') }}
      />
      <div className={styles.page}>
        <SectionTable
          headers={[t('name'), t('value')]}
          columns="minmax(0, 1fr) minmax(0, 1fr)"
          onClick={() => makeSnackbar(t('reset_setup'))}
        >
          {sortCsvParametersFirst(parameters).map(parameter => (
            <SectionRow
              key={parameter.variableName}
              cells={[
                parameter.displayName,
                <span key="value" className={styles.value}>
                  {formatRunTimeParameterValue(parameter, key => t(key))}
                  {(parameter.type === 'csv_file' || hasCustomValues([parameter])) && (
                    <Chip type="success" chipSize="small" hasIcon={false} text={t('updated')} />
                  )}
                </span>,
              ]}
            />
          ))}
        </SectionTable>
      </div>
    </>
  );
}
