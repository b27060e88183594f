/*
 * Translates between a settings page, which knows plain strings, and Select, which works with
 * option objects. The string value is looked up among the options on the way in, and the chosen
 * option's string goes out together with the field's name. The field keeps no value itself, so a
 * choice shows only once the caller passes the new value back. One id ties the title, the input
 * and the line below together.
 */
import { type CSSProperties, type ReactElement, useId } from 'react';
import type { ActionMeta, Props } from 'react-select';
import { LegacyStyledText } from '../primitives/LegacyStyledText.tsx';
import { Select, type SelectProps } from './Select.tsx';
import { findOption, type SelectOption, type SelectOptions } from './select-options.ts';
import { captionId } from './text-field.ts';

export interface SelectFieldProps<Option extends SelectOption> {
  /** Of the input, for a label of the page's own. */
  id?: string;
  /**
   * Handed back with both callbacks, so one handler can serve several fields.
   */
  name: string;
  /** Options, or groups of them. */
  options: SelectOptions<Option>;
  /**
   * Null, or a string that no option has, selects nothing and lets the placeholder show.
   */
  value: string | null;
  disabled?: boolean;
  placeholder?: string;
  /**
   * With "fixed" the menu is placed by the window instead of by the elements around the select.
   */
  menuPosition?: 'absolute' | 'fixed';
  formatOptionLabel?: Props<Option, false>['formatOptionLabel'];
  error?: string | null;
  caption?: string | null;
  /**
   * Called only with a chosen option. When react-select reports null, as it does after clearing,
   * nothing is passed on.
   */
  onValueChange?: (name: string, value: string, action: ActionMeta<Option>) => void;
  onLoseFocus?: (name: string) => void;
  isSearchable?: boolean;
  width?: CSSProperties['width'];
  title?: string;
  /** What a screen reader calls it where it has no title. */
  'aria-label'?: string;
  dropdownType?: SelectProps<Option>['dropdownType'];
}

/** The select of the settings pages, with its title and the line below. */
export function SelectField<Option extends SelectOption>({
  id: givenId,
  name,
  options,
  value,
  disabled = false,
  placeholder,
  menuPosition,
  formatOptionLabel,
  error,
  caption,
  onValueChange,
  onLoseFocus,
  isSearchable = true,
  width,
  title,
  'aria-label': label,
  dropdownType = 'rounded',
}: SelectFieldProps<Option>): ReactElement {
  const generatedId = useId();
  // The label and the message need an id to point to, even where the page gives none.
  const id = givenId ?? generatedId;
  // There is one line below the select, and an error takes it over from the caption. Both
  // therefore use the caption's id, which is also where `aria-errormessage` points.
  const message = error || caption;
  return (
    <div>
      {title && (
        <LegacyStyledText as="label" htmlFor={id} display="block" fontWeight={600} paddingBottom="0.5rem">
          {title}
        </LegacyStyledText>
      )}
      <Select<Option>
        inputId={id}
        name={name}
        options={options}
        value={findOption(options, value)}
        isDisabled={disabled}
        placeholder={placeholder}
        menuPosition={menuPosition}
        formatOptionLabel={formatOptionLabel}
        isSearchable={isSearchable}
        width={width}
        dropdownType={dropdownType}
        aria-label={label}
        aria-invalid={error != null}
        aria-errormessage={message ? captionId(id) : undefined}
        onChange={(option, action) => option && onValueChange?.(name, option.value, action)}
        onBlur={() => onLoseFocus?.(name)}
      />
      {message && (
        <LegacyStyledText id={captionId(id)} fontSize="0.625rem" lineHeight="0.75rem" paddingTop="0.25rem">
          {message}
        </LegacyStyledText>
      )}
    </div>
  );
}
