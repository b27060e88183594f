/*
 * Draws one control per run-time parameter and reports edits as a whole new list. The form keeps
 * no values of its own: `RunTimeParameterForm` takes the list from its parent, `ParameterControl`
 * picks a control by type and choices, and that control hands back a changed copy of its
 * parameter. `replace` then puts the copy into the list by `variableName` and passes the result to
 * the parent, whose next render shows it. Restoring the defaults goes the same way, through
 * `withDefaultValues`.
 */
import { type ReactElement, useEffect, useRef } from 'react';
import { DropdownMenu } from '#components/forms/DropdownMenu.tsx';
import { StyledText } from '#components/primitives/StyledText.tsx';
import { ToggleButton } from '#components/touchscreen/ToggleButton.tsx';
import { sortCsvParametersFirst } from '#definitions/protocol/run-time-parameters.ts';
import type {
  BooleanParameter,
  CsvFileParameter,
  ParameterChoice,
  RunTimeParameter,
  ValueParameter,
} from '#definitions/protocol/types.ts';
import { useTranslation } from '#renderer/localization/useTranslation.ts';
import { BrowseText, UploadInput } from '../import/UploadInput.tsx';
import { FileCard } from './FileCard.tsx';
import { NumberField } from './NumberField.tsx';
import { getParameterChoices, isOtherFileType, withDefaultValues } from './parameter-values.ts';
import { RestoreDefaultsLink } from './RestoreDefaultsLink.tsx';
import styles from './RunTimeParameterForm.module.css';

export interface RunTimeParameterFormProps {
  /**
   * The parent owns this list and must pass back what `onChange` reports, or the controls go on
   * showing the old values.
   */
  parameters: RunTimeParameter[];
  /**
   * Receives the complete list in the order of `parameters`, not just the parameter that changed.
   */
  onChange: (parameters: RunTimeParameter[]) => void;
}

/** Where the user gives a run its values and files. */
export function RunTimeParameterForm({ parameters, onChange }: RunTimeParameterFormProps): ReactElement {
  const formRef = useRef<HTMLDivElement>(null);
  // Runs once after mounting, so later edits don't scroll the page again. The second `?.` covers
  // environments such as jsdom, where elements have no `scrollIntoView`.
  useEffect(() => {
    formRef.current?.scrollIntoView?.({ behavior: 'smooth' });
  }, []);

  // Matches by `variableName`, which therefore has to be unique within the list: two entries of
  // one name would both become `changed`. The other entries keep their identity. It starts from
  // the list of the current render, so a further edit builds on this one once the parent has
  // rendered it.
  function replace(changed: RunTimeParameter): void {
    onChange(
      parameters.map(parameter => (parameter.variableName === changed.variableName ? changed : parameter)),
    );
  }

  return (
    <div ref={formRef} className={styles.form}>
      <RestoreDefaultsLink parameters={parameters} onClick={() => onChange(withDefaultValues(parameters))} />
      {sortCsvParametersFirst(parameters).map(parameter => (
        <ParameterControl key={parameter.variableName} parameter={parameter} onChange={replace} />
      ))}
    </div>
  );
}

/**
 * Narrows a control to one kind of parameter. The general `replace` fits each of them, because it
 * accepts any `RunTimeParameter`.
 */
interface ControlProps<Parameter extends RunTimeParameter> {
  parameter: Parameter;
  onChange: (parameter: Parameter) => void;
}

/**
 * The order of the checks matters. A CSV parameter holds a file instead of a value and is dealt
 * with first; choices come before the type, so an `int` with choices gets a menu and an `int`
 * without them a number field. What is left over, such as a text without choices, draws nothing.
 */
function ParameterControl({ parameter, onChange }: ControlProps<RunTimeParameter>): ReactElement | null {
  if (parameter.type === 'csv_file') return <CsvFileControl parameter={parameter} onChange={onChange} />;
  const choices = getParameterChoices(parameter);
  if (choices !== null) return <ChoiceControl {...{ parameter, choices, onChange }} />;
  switch (parameter.type) {
    case 'int':
    case 'float':
      return <NumberField parameter={parameter} onChange={onChange} />;
    case 'bool':
      return <SwitchControl parameter={parameter} onChange={onChange} />;
    default:
      return null;
  }
}

function ChoiceControl({
  parameter,
  choices,
  onChange,
}: ControlProps<ValueParameter> & { choices: ParameterChoice[] }): ReactElement {
  // The menu works with strings, so a numeric choice of 8 is offered as '8'; `choose` turns it
  // back.
  const options = choices.map(({ displayName, value }) => ({ name: displayName, value: String(value) }));
  // A value that matches no choice shows the first option. The `!` relies on `getParameterChoices`
  // returning null rather than an empty list.
  const current = options.find(({ value }) => value === String(parameter.value)) ?? options[0]!;

  // Looks up the choice by its text to recover the value in its own type: '8' gives the number 8
  // again, not a string. The default stands in if no choice has that text.
  function choose(chosen: string): void {
    const value = choices.find(choice => String(choice.value) === chosen)?.value ?? parameter.default;
    // The cast is needed because spreading a union loses the tie between `type` and the type of
    // `value`.
    onChange({ ...parameter, value } as ValueParameter);
  }

  return (
    <DropdownMenu
      title={parameter.displayName}
      tooltipText={parameter.description}
      filterOptions={options}
      currentOption={current}
      onClick={choose}
      width="100%"
      dropdownType="neutral"
    />
  );
}

function SwitchControl({ parameter, onChange }: ControlProps<BooleanParameter>): ReactElement {
  const { t } = useTranslation('protocol_details');
  const { displayName, description, value } = parameter;
  // One word serves both the visible text and the toggle's label, so the two can't disagree.
  const state = t(value ? 'on' : 'off');
  return (
    <div className={styles.control}>
      <StyledText as="label" desktopStyle="bodyDefaultSemiBold">
        {displayName}
      </StyledText>
      <div className={styles.switch}>
        <ToggleButton
          label={`${displayName}: ${state}`}
          toggledOn={value}
          height="0.813rem"
          onClick={() => onChange({ ...parameter, value: !value })}
        />
        <StyledText as="span" desktopStyle="bodyDefaultRegular">
          {state}
        </StyledText>
      </div>
      {description && (
        <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.description}>
          {description}
        </StyledText>
      )}
    </div>
  );
}

/**
 * Switches between an upload field and a card by whether there is a file; undefined and null both
 * count as none. A file of another type is still stored and shown, with an error on its card,
 * while `areValuesValid` keeps the run from beginning. Removing it sets null, which brings the
 * upload field back.
 */
function CsvFileControl({ parameter, onChange }: ControlProps<CsvFileParameter>): ReactElement {
  const { t } = useTranslation('protocol_details');
  const { displayName, description, file } = parameter;
  return (
    <div className={styles.control}>
      <StyledText as="h3" desktopStyle="bodyDefaultSemiBold">
        {t('csv_file')}
      </StyledText>
      {/* A protocol may need several. */}
      <StyledText as="p" desktopStyle="bodyDefaultRegular">
        {displayName}
      </StyledText>
      {description && (
        <StyledText as="p" desktopStyle="bodyDefaultRegular" className={styles.description}>
          {description}
        </StyledText>
      )}
      {file == null ? (
        <UploadInput
          uploadText={t('csv_required')}
          uploadButtonText={t('choose_file')}
          dragAndDropText={<BrowseText />}
          onUpload={chosen => onChange({ ...parameter, file: { file: chosen, name: chosen.name } })}
        />
      ) : (
        <FileCard
          fileName={file.name ?? file.fileName ?? ''}
          error={isOtherFileType(parameter) ? t('csv_file_type_required') : null}
          onRemove={() => onChange({ ...parameter, file: null })}
        />
      )}
    </div>
  );
}
