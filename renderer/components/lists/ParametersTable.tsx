/*
 * Lists the parameters of a protocol with name, default and range. The parameters are sorted
 * first, then each becomes a row: ParameterName draws the first cell, and the others get their
 * texts from the shared formatters or from `t`. A file has no default to format, so a chip that
 * asks for an upload takes its place.
 */
import type { ReactElement } from 'react';
import {
  formatRunTimeParameterChoiceRange,
  formatRunTimeParameterDefault,
  formatRunTimeParameterRange,
  sortCsvParametersFirst,
} from '#definitions/protocol/run-time-parameters.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { translate } from '#renderer/localization/translate.ts';
import { Chip } from '../choices/Chip.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { ParameterName } from './ParameterName.tsx';
import styles from './ParametersTable.module.css';

export interface ParametersTableProps {
  runTimeParameters: readonly RunTimeParameter[];
  /** Without it the texts are English. */
  t?: Translate<never>;
}

/** A protocol's parameters, to read only. */
export function ParametersTable({ runTimeParameters, t = translate }: ParametersTableProps): ReactElement {
  const parameters = sortCsvParametersFirst(runTimeParameters);
  return (
    <table className={styles.parameters}>
      <thead>
        <tr>
          <th>{t('protocol_details:name')}</th>
          <th>{t('protocol_details:default_value')}</th>
          <th>{t('protocol_details:range')}</th>
        </tr>
      </thead>
      <tbody>
        {parameters.map((parameter, index) => {
          // Counted in the sorted list, as sorting may put another parameter at the end.
          // ParameterName gets the flag itself because it draws its own cell.
          const isLast = index === parameters.length - 1;
          const cell = isLast ? styles.last : undefined;
          return (
            <tr key={`runTimeParameter-${parameter.variableName}`}>
              <ParameterName
                displayName={parameter.displayName}
                description={parameter.description}
                isLast={isLast}
                index={index}
              />
              <td className={cell}>
                {parameter.type === 'csv_file' ? (
                  <Chip
                    type="warning"
                    hasIcon={false}
                    width="max-content"
                    text={t('protocol_details:requires_upload')}
                  />
                ) : (
                  <StyledText desktopStyle="bodyDefaultRegular">
                    {formatRunTimeParameterDefault(parameter, key => t(`protocol_details:${key}`))}
                  </StyledText>
                )}
              </td>
              <td className={cell}>
                <StyledText desktopStyle="bodyDefaultRegular">{formatRange(parameter, t)}</StyledText>
              </td>
            </tr>
          );
        })}
      </tbody>
    </table>
  );
}

/**
 * Picks the text by the first rule that fits, so the order matters: choices win over the type, and
 * a number with three choices shows their count rather than its minimum and maximum.
 */
function formatRange(parameter: RunTimeParameter, t: Translate<never>): string {
  // Not every parameter type has choices, and where they are absent an empty list lets the length
  // checks below work without a special case.
  const choices = ('choices' in parameter && parameter.choices) || [];
  if (parameter.type === 'csv_file') return t('protocol_details:n_a');
  if (choices.length > 2) return t('protocol_details:num_options', { num: choices.length });
  // One or two choices are short enough to be spelled out.
  if (choices.length > 0) return formatRunTimeParameterChoiceRange(choices);
  // Reached only without choices: an integer from 1 to 10 gives "1-10", a switch its fixed text.
  switch (parameter.type) {
    case 'int':
    case 'float':
      return formatRunTimeParameterRange(parameter);
    case 'bool':
      return t('protocol_details:on_off');
    default:
      // A text parameter without choices has no range to show, so its cell stays empty.
      return '';
  }
}
