import clsx from 'clsx';
import {
  type ComponentProps,
  type CSSProperties,
  type MouseEventHandler,
  type ReactElement,
  type ReactNode,
  useId,
} from 'react';
import { StyledText } from '../primitives/StyledText.tsx';
import { InformationTooltip } from './InformationTooltip.tsx';
import styles from './TextAreaField.module.css';
import { captionId, errorId, getFieldDescription, getShownText, type ShownText } from './text-field.ts';
import { useIsTabbing } from './useIsTabbing.ts';

type TextAreaProps = Omit<ComponentProps<'textarea'>, 'value' | 'placeholder'>;

export interface TextAreaFieldProps
  extends TextAreaProps,
    ShownText,
    Pick<CSSProperties, 'borderRadius' | 'padding' | 'height' | 'resize'> {
  label?: string | null;
  tooltipText?: string | null;
  caption?: string | null;
  /** Shown in place of the caption. */
  error?: string | null;
  textAlign?: 'left' | 'center';
  leftElement?: ReactNode;
  rightElement?: ReactNode;
  onWrapperClick?: MouseEventHandler<HTMLDivElement>;
  /** The text area fills the height that its surroundings give it. */
  multiline?: boolean;
}

export function TextAreaField(props: TextAreaFieldProps): ReactElement {
  const generatedId = useId();
  const isTabbing = useIsTabbing();
  const {
    label,
    tooltipText,
    caption,
    error,
    value: _value,
    isIndeterminate: _isIndeterminate,
    id = generatedId,
    disabled = false,
    textAlign = 'left',
    leftElement,
    rightElement,
    onWrapperClick,
    multiline = false,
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
        hasError ? styles.warning_color : styles.default_color,
        disabled && styles.disabled,
        multiline && styles.wrapper_multiline,
      )}
    >
      <div className={clsx(styles.column_container, multiline && styles.column_container_multiline)}>
        {label && (
          <div className={styles.label_row}>
            <label htmlFor={id} className={clsx(styles.label_text, styles[`label_text_${textAlign}`])}>
              {label}
            </label>
            {tooltipText && (
              <span className={styles.tooltip_wrapper}>
                <InformationTooltip text={tooltipText} testId="tooltip-icon" />
              </span>
            )}
          </div>
        )}
        {/* biome-ignore lint/a11y: the text area inside takes the focus and the keys */}
        <div
          className={clsx(styles.clickable_column, multiline && styles.clickable_column_multiline)}
          onClick={disabled ? undefined : onWrapperClick}
        >
          <div
            className={clsx(
              styles.textarea_row,
              leftElement && styles.textarea_row_with_icon,
              multiline && styles.textarea_row_multiline,
            )}
          >
            {leftElement && <div className={styles.left_element_wrapper}>{leftElement}</div>}
            <textarea
              onWheel={event => event.currentTarget.blur()}
              {...getFieldDescription(id, props)}
              {...rest}
              {...getShownText(props)}
              id={id}
              disabled={disabled}
              className={clsx(
                styles.textarea,
                hasError && styles.textarea_error,
                isTabbing && styles.textarea_keyboard_focus,
                multiline && styles.textarea_multiline,
                className,
              )}
              style={{ borderRadius, padding, height, resize }}
            />
            {rightElement && (
              // biome-ignore lint/a11y: only keeps the element's clicks from counting as the field's
              <div className={styles.right_element_wrapper} onClick={event => event.stopPropagation()}>
                {rightElement}
              </div>
            )}
          </div>
        </div>
        {caption && !hasError && (
          <StyledText
            as="span"
            id={captionId(id)}
            desktopStyle="bodyDefaultRegular"
            className={styles.caption_text}
          >
            {caption}
          </StyledText>
        )}
        {error && (
          <StyledText
            as="span"
            id={errorId(id)}
            desktopStyle="bodyDefaultRegular"
            className={styles.error_text}
          >
            {error}
          </StyledText>
        )}
      </div>
    </div>
  );
}
