/*
 * Renders a bare text input with optional units and a line of captions beneath, leaving the label
 * to the caller. What the input displays is worked out by a shared helper from the full props.
 */
import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { getShownText, type ShownText } from '../forms/text-field.ts';
import styles from './forms.module.css';

type NativeProps = Pick<
  ComponentProps<'input'>,
  | 'id'
  | 'name'
  | 'type'
  | 'disabled'
  | 'readOnly'
  | 'tabIndex'
  | 'autoFocus'
  | 'onChange'
  | 'onFocus'
  | 'onBlur'
  | 'onClick'
  | 'ref'
>;

export interface InputProps extends NativeProps, ShownText {
  units?: ReactNode;
  /**
   * Visible only while the error is null or undefined.
   */
  caption?: string | null;
  secondaryCaption?: string | null;
  /** Shown in place of the caption. */
  error?: string | null;
}

export function Input(props: InputProps): ReactElement {
  const { id, name, type = 'text', units, caption, secondaryCaption, error, disabled = false } = props;
  // A disabled input gets no change, focus or click handler, while the blur handler stays
  // attached. The native attributes are passed on one by one, so others do not reach the element.
  const { readOnly, tabIndex, autoFocus, onChange, onFocus, onBlur, onClick, ref } = props;
  return (
    <div className={styles.input_field_container}>
      <div className={styles.input_field}>
        <input
          {...{ ref, id, name, type, disabled, readOnly, tabIndex, autoFocus, onBlur }}
          {...(disabled ? {} : { onChange, onFocus, onClick })}
          {...getShownText(props)}
          aria-invalid={Boolean(error)}
        />
        {units && <div className={styles.suffix}>{units}</div>}
      </div>
      <div className={styles.input_caption}>
        <span>{error ?? caption}</span>
        <span className={styles.right}>{secondaryCaption}</span>
      </div>
    </div>
  );
}
