/*
 * Shows a run's parameters in a read-only table, with a chip on those that differ from their
 * default. The run is polled for its status, which decides the source: a run that is over shows
 * the values stored with it, any other run those of the most recent analysis. A spinner covers the
 * wait for that analysis, and an empty list gives a message in place of the table. CSV files are
 * put first by sortCsvParametersFirst.
 */
import type { ReactElement } from 'react';
import { Chip } from '#components/choices/Chip.tsx';
import { InfoScreen } from '#components/lists/InfoScreen.tsx';
import { ParameterName } from '#components/lists/ParameterName.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { useNotifyRunQuery } from '#core/data/notified-queries.ts';
import { isRunTerminal } from '#core/data/run-status.ts';
import { RUN_STATUS_POLL_MS } from '#core/data/run-status-hooks.ts';
import { useMostRecentRunAnalysis } from '#core/runs/run-protocol.ts';
import {
  formatRunTimeParameterValue,
  sortCsvParametersFirst,
} from '#definitions/protocol/run-time-parameters.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { InfoMessage } from './InfoMessage.tsx';
import styles from './ProtocolRunRunTimeParameters.module.css';

/** The values with which a run works. */
export function ProtocolRunRunTimeParameters({ runId }: { runId: string }): ReactElement {
  const { t } = useTranslation(['protocol_setup', 'run_details']);
  const run = useNotifyRunQuery(runId, { refetchInterval: RUN_STATUS_POLL_MS }).data?.data;
  const analysis = useMostRecentRunAnalysis(runId);
  const isOver = isRunTerminal(run?.status ?? null);
  // A run that is over doesn't need the analysis, so a null analysis holds back the table just for
  // the others.
  if (!isOver && analysis === null) {
    return (
      <InfoScreen iconName="qm-spinner" content={t('run_details:parameters_loading')} height="max-content" />
    );
  }

  // Another run may have had the protocol analysed with other values since.
  const parameters = (isOver ? run?.runTimeParameters : analysis?.runTimeParameters) ?? [];
  if (parameters.length === 0) {
    // Tells apart two reasons for an empty list. A stopped run whose actions hold no "play" gets
    // the text for a run that never started; one that was played and then stopped gets the text
    // for a protocol without parameters.
    const hasNeverStarted =
      run?.status === 'stopped' && !run.actions.some(({ actionType }) => actionType === 'play');
    return (
      <InfoScreen
        content={t(hasNeverStarted ? 'run_never_started' : 'no_parameters_specified_in_protocol')}
      />
    );
  }
  return (
    <div className={styles.parameters}>
      <div className={styles.heading}>
        <StyledText as="h2" desktopStyle="bodyLargeSemiBold">
          {t('parameters')}
        </StyledText>
        <StyledText desktopStyle="bodyDefaultRegular" className={styles.minor}>
          {t(parameters.some(isChanged) ? 'custom_values' : 'default_values')}
        </StyledText>
      </div>
      <InfoMessage title={t('values_are_view_only')} body={isOver ? undefined : t('reset_setup')} />
      <div className={styles.scrolling}>
        <table className={styles.table}>
          <thead>
            <tr>
              <th>{t('name')}</th>
              <th>{t('value')}</th>
            </tr>
          </thead>
          <tbody>
            {sortCsvParametersFirst(parameters).map((parameter, index) => (
              <ParameterRow
                key={parameter.variableName}
                parameter={parameter}
                index={index}
                isLast={index === parameters.length - 1}
              />
            ))}
          </tbody>
        </table>
      </div>
    </div>
  );
}

/**
 * Draws one row. The index and isLast must count in the sorted order, as the caller does, since
 * they are passed on for the row's place in the table.
 */
function ParameterRow({
  parameter,
  index,
  isLast,
}: {
  parameter: RunTimeParameter;
  index: number;
  isLast: boolean;
}): ReactElement {
  const { t } = useTranslation('protocol_setup');
  // A CSV parameter shows a fixed translated name and its file's name instead of a formatted
  // value; without a file the value stays blank.
  const isFile = parameter.type === 'csv_file';
  return (
    <tr>
      <ParameterName
        displayName={isFile ? t('csv_file') : parameter.displayName}
        description={parameter.description}
        isLast={isLast}
        index={index}
      />
      <td>
        <div className={styles.value}>
          <StyledText as="span" desktopStyle="bodyDefaultRegular" className={styles.value_text}>
            {isFile ? parameter.file?.name : formatRunTimeParameterValue(parameter, t)}
          </StyledText>
          {isChanged(parameter) && (
            <Chip type="success" text={t('updated')} hasIcon={false} chipSize="small" />
          )}
        </div>
      </td>
    </tr>
  );
}

/** A file is always chosen for the run. */
function isChanged(parameter: RunTimeParameter): boolean {
  // A value of 6 with a default of 5 counts as changed, 5 with 5 doesn't. One CSV parameter is
  // enough to make the table's heading say "custom_values".
  return parameter.type === 'csv_file' || parameter.value !== parameter.default;
}
