/*
 * Lists a protocol's run time parameters with their defaults and the values they can take, CSV
 * files first. The values can't be changed here: a tap anywhere on the table brings up a snackbar
 * about starting the setup. Parameters builds the rows and leaves the last column to formatRange.
 */
import type { ReactElement } from 'react';
import { useToaster } from '#core/frame/toaster-context.ts';
import {
  formatRunTimeParameterChoiceRange,
  formatRunTimeParameterDefault,
  formatRunTimeParameterRange,
  sortCsvParametersFirst,
} from '#definitions/protocol/run-time-parameters.ts';
import type { RunTimeParameter } from '#definitions/protocol/types.ts';
import { formatText } from '#renderer/localization/formats.ts';
import type { Translate } from '#renderer/localization/keys.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { getParameterChoices } from '#renderer/protocols/parameters/parameter-values.ts';
import { useRunTimeParametersById } from '#renderer/run-setup/readiness/useProtocolHardware.ts';
import { EmptySection } from './EmptySection.tsx';
import { SectionRow, SectionTable } from './SectionTable.tsx';

export function Parameters({ protocolId }: { protocolId: string }): ReactElement {
  const { t } = useTranslation('protocol_details');
  const { makeSnackbar } = useToaster();
  const parameters = useRunTimeParametersById(protocolId);
  if (parameters.length === 0) return <EmptySection section="parameters" />;
  // Rows are keyed by variableName, which identifies a parameter in the protocol, while the
  // display name is only text. A CSV file has no default, so its row says that a file is required.
  return (
    <SectionTable
      headers={[t('name'), t('default_value'), t('range')].map(text => formatText(text, 'capitalize'))}
      columns="minmax(0, 2fr) minmax(0, 1fr) minmax(0, 1fr)"
      onClick={() => makeSnackbar(t('start_setup_customize_values'))}
    >
      {sortCsvParametersFirst(parameters).map(parameter => (
        <SectionRow
          key={parameter.variableName}
          cells={[
            parameter.displayName,
            parameter.type === 'csv_file'
              ? t('file_required')
              : formatRunTimeParameterDefault(parameter, key => t(key)),
            formatRange(parameter, t),
          ]}
        />
      ))}
    </SectionTable>
  );
}

/**
 * Choices are looked at before the type, so a number with fixed choices shows those and not a
 * minimum and maximum. Three choices give the text with num 3; two or fewer are handed to
 * formatRunTimeParameterChoiceRange.
 */
function formatRange(parameter: RunTimeParameter, t: Translate<'protocol_details'>): string {
  const choices = getParameterChoices(parameter);
  if (choices !== null) {
    return choices.length > 2
      ? t('num_choices', { num: choices.length })
      : formatRunTimeParameterChoiceRange(choices);
  }
  switch (parameter.type) {
    case 'int':
    case 'float':
      return formatRunTimeParameterRange(parameter);
    case 'bool':
      return t('on_off');
    // Whatever has neither choices nor a range of its own, such as a CSV file, ends up here.
    default:
      return t('n_a');
  }
}
