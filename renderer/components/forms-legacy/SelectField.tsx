/*
 * Translates between the plain string that a form stores and the option objects that the select
 * works with. On the way in, the string is looked up among the options; on the way out, the chosen
 * option is reduced to its value and sent with the field's name. The line below shows the error or
 * else the caption.
 */
import clsx from 'clsx';
import { type ReactElement, useId } from 'react';
import type { ActionMeta } from 'react-select';
import { findOption, type SelectOption, type SelectOptions } from '../forms/select-options.ts';
import styles from './forms.module.css';
import { Select, type SelectProps } from './Select.tsx';

export interface SelectFieldProps<Option extends SelectOption>
  extends Pick<SelectProps<Option>, 'placeholder' | 'menuPosition' | 'formatOptionLabel' | 'className'> {
  /** Of the input, for a label of the page's own. */
  id?: string;
  /**
   * Comes back as the first argument of both callbacks, so one handler can serve several fields.
   */
  name: string;
  /** Options, or groups of them. */
  options: SelectOptions<Option>;
  value: string | null;
  disabled?: boolean;
  /** Shown in place of the caption. */
  error?: string | null;
  caption?: string | null;
  /**
   * Skipped when the select reports null instead of an option.
   */
  onValueChange?: (name: string, value: string, action: ActionMeta<Option>) => void;
  onLoseFocus?: (name: string) => void;
}

/** The select of the older forms, with the line below. */
export function SelectField<Option extends SelectOption>({
  id,
  name,
  options,
  value,
  disabled = false,
  error,
  caption,
  className,
  onValueChange,
  onLoseFocus,
  ...selectProps
}: SelectFieldProps<Option>): ReactElement {
  const captionId = useId();
  // An empty error counts as none: with error '' and caption 'Optional' the line reads 'Optional'
  // and has no error look.
  const message = error || caption;
  return (
    <div>
      <Select<Option>
        {...selectProps}
        inputId={id}
        name={name}
        options={options}
        value={findOption(options, value)}
        isDisabled={disabled}
        className={clsx(styles.select_field, error && styles.error, className)}
        aria-invalid={Boolean(error)}
        aria-errormessage={message ? captionId : undefined}
        onChange={(option, action) => option && onValueChange?.(name, option.value, action)}
        onBlur={() => onLoseFocus?.(name)}
      />
      {message && (
        <p id={captionId} className={clsx(styles.select_caption, error && styles.error)}>
          {message}
        </p>
      )}
    </div>
  );
}
