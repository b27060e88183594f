/*
 * Draws a labelled text input with optional units, caption, error and a neighbouring accessory.
 * One id ties the parts together: the label, the input and the ids of caption and error all derive
 * from it. What the input shows and how it is described come from the shared helpers in
 * `text-field.ts`, which receive the full props.
 */
import clsx from 'clsx';
import {
  type ComponentProps,
  type CSSProperties,
  type MouseEventHandler,
  type ReactElement,
  type ReactNode,
  useId,
  useRef,
} from 'react';
import {
  captionId,
  errorId,
  getFieldDescription,
  getShownText,
  type ShownText,
  type TextFieldType,
} from '../forms/text-field.ts';
import { mergeRefs } from '../pointer/merge-refs.ts';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './TouchInputField.module.css';

/**
 * These are left out because the field defines them anew: `size` is a named size instead of a
 * number of characters, and `onClick` sits on the surrounding box instead of the input.
 */
type InputProps = Omit<ComponentProps<'input'>, 'size' | 'value' | 'placeholder' | 'type' | 'onClick'>;

export interface TouchInputFieldProps extends InputProps, ShownText {
  type?: TextFieldType;
  label?: string;
  units?: string;
  caption?: string | null;
  /**
   * Null or undefined means no error. An empty string gives the error style but no message.
   */
  error?: string | null;
  size?: 'small' | 'medium';
  textAlign?: 'left' | 'center';
  borderRadius?: CSSProperties['borderRadius'];
  padding?: CSSProperties['padding'];
  /** Called for a tap anywhere on the field. */
  onClick?: MouseEventHandler<HTMLDivElement>;
  testId?: string;
  /** Stands to the right of the field. */
  accessory?: ReactNode;
}

export function TouchInputField(props: TouchInputFieldProps): ReactElement {
  const generatedId = useId();
  // Needed to focus the input when the box around it is tapped; it is merged with the caller's
  // `ref` so both point to the same element.
  const inputRef = useRef<HTMLInputElement>(null);
  // `value` and `isIndeterminate` are taken out only to keep them from reaching the input through
  // `rest`. `getShownText` reads them from `props`, and its result is spread after `rest` so that
  // it has the last word.
  const {
    label,
    value: _value,
    isIndeterminate: _isIndeterminate,
    units,
    caption,
    error,
    disabled = false,
    id = generatedId,
    size = 'small',
    textAlign = 'left',
    borderRadius,
    padding,
    onClick,
    testId,
    accessory,
    className,
    ref,
    ...rest
  } = props;
  const hasError = error != null;
  const alignment = styles[`align_${textAlign}`];
  // An undefined value leaves its custom property unset.
  const shape = { '--touch-input-border-radius': borderRadius, '--touch-input-padding': padding };

  // A tap focuses the input first and then bubbles to the outer box, which calls `onClick` unless
  // the field is disabled. The accessory stands outside that box, so tapping it does neither.
  return (
    <div className={clsx(styles.container, disabled && styles.container_disabled)}>
      <div className={styles.inner}>
        {label && (
          <div className={clsx(styles.label_row, alignment)}>
            <label htmlFor={id} className={clsx(styles.label, hasError && styles.label_error, alignment)}>
              {label}
            </label>
          </div>
        )}
        <div className={styles.input_set}>
          {/* biome-ignore lint/a11y: the input inside takes the focus and the keys */}
          <div
            className={clsx(styles.outer, hasError && styles.outer_error)}
            onClick={disabled ? undefined : onClick}
          >
            {/* biome-ignore lint/a11y: see above */}
            <div
              className={clsx(styles.input_field, styles[`input_field_${size}`], hasError && styles.error)}
              style={shape as CSSProperties}
              onClick={() => inputRef.current?.focus()}
            >
              <input
                onWheel={event => event.currentTarget.blur()}
                {...getFieldDescription(id, props)}
                {...rest}
                {...getShownText(props)}
                ref={mergeRefs(inputRef, ref)}
                id={id}
                disabled={disabled}
                data-testid={testId}
                className={clsx(
                  styles.input,
                  styles[`input_${size}`],
                  rest.type === 'password' && styles.password_input,
                  alignment,
                  className,
                )}
              />
              {units && (
                <span className={clsx(styles.units, disabled && styles.units_disabled, alignment)}>
                  {units}
                </span>
              )}
            </div>
          </div>
          {accessory}
        </div>
        {caption && (
          <StyledText
            as="span"
            id={captionId(id)}
            oddStyle="bodyTextRegular"
            className={clsx(styles.caption, hasError && styles.caption_error)}
          >
            {caption}
          </StyledText>
        )}
        {error && (
          <span id={errorId(id)} className={styles.error_text}>
            {error}
          </span>
        )}
      </div>
    </div>
  );
}
