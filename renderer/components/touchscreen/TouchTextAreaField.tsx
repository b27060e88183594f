import clsx from 'clsx';
import {
  type ComponentProps,
  type CSSProperties,
  type MouseEventHandler,
  type ReactElement,
  useId,
} from 'react';
import {
  captionId,
  errorId,
  getFieldDescription,
  getShownText,
  type ShownText,
} from '../forms/text-field.ts';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './TouchTextAreaField.module.css';

type TextAreaProps = Omit<ComponentProps<'textarea'>, 'value' | 'placeholder'>;

export interface TouchTextAreaFieldProps
  extends TextAreaProps,
    ShownText,
    Pick<CSSProperties, 'borderRadius' | 'padding' | 'height' | 'resize'> {
  label?: string;
  caption?: string | null;
  /** Shown in place of the caption. */
  error?: string | null;
  textAlign?: 'left' | 'center';
  /** The text area fills the height that its surroundings give it. */
  multiline?: boolean;
  onWrapperClick?: MouseEventHandler<HTMLDivElement>;
}

export function TouchTextAreaField(props: TouchTextAreaFieldProps): ReactElement {
  const generatedId = useId();
  const {
    label,
    value: _value,
    isIndeterminate: _isIndeterminate,
    caption,
    error,
    disabled = false,
    id = generatedId,
    textAlign = 'left',
    multiline = false,
    onWrapperClick,
    borderRadius,
    padding,
    height,
    resize = 'none',
    className,
    ...rest
  } = props;
  const hasError = error != null;

  return (
    <div
      className={clsx(
        styles.wrapper,
        hasError ? styles.error_color : styles.default_color,
        disabled && styles.disabled,
        multiline && styles.wrapper_multiline,
      )}
    >
      <div className={clsx(styles.column_container, multiline && styles.column_container_multiline)}>
        {label && (
          <div className={styles.label_row}>
            <StyledText
              as="label"
              htmlFor={id}
              oddStyle="bodyTextRegular"
              className={clsx(
                styles.label_text,
                hasError && styles.label_text_error,
                styles[`label_text_${textAlign}`],
              )}
            >
              {label}
            </StyledText>
          </div>
        )}
        {/* biome-ignore lint/a11y: the text area inside takes the focus and the keys */}
        <div
          className={clsx(styles.clickable_column, multiline && styles.clickable_column_multiline)}
          onClick={disabled ? undefined : onWrapperClick}
        >
          <div className={clsx(styles.textarea_row, multiline && styles.textarea_row_multiline)}>
            <textarea
              {...getFieldDescription(id, props)}
              {...rest}
              {...getShownText(props)}
              id={id}
              disabled={disabled}
              className={clsx(
                styles.textarea,
                hasError && styles.textarea_error,
                multiline && styles.textarea_multiline,
                className,
              )}
              style={{ borderRadius, padding, height, resize }}
            />
          </div>
        </div>
        {caption && !hasError && (
          <StyledText as="span" id={captionId(id)} oddStyle="bodyTextRegular" className={styles.caption_text}>
            {caption}
          </StyledText>
        )}
        {error && (
          <StyledText as="span" id={errorId(id)} oddStyle="bodyTextRegular" className={styles.error_text}>
            {error}
          </StyledText>
        )}
      </div>
    </div>
  );
}
