/*
 * Builds a text input with its title, units, side elements, caption and error. Most props go
 * straight to the native input, while helpers shared through text-field.ts work out the shown text
 * and the links to the caption and error. A click on the box first focuses the input and then
 * bubbles to the column around it, where the caller's `onClick` runs. Two refs meet on the input:
 * the field's own, for that focus, and the caller's.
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
import { mergeRefs } from '../pointer/merge-refs.ts';
import { StyledText } from '../primitives/StyledText.tsx';
import { InformationTooltip } from './InformationTooltip.tsx';
import styles from './InputField.module.css';
import {
  captionId,
  errorId,
  getFieldDescription,
  getShownText,
  type ShownText,
  type TextFieldType,
} from './text-field.ts';
import { useIsTabbing } from './useIsTabbing.ts';

/**
 * The keys are also the allowed values of the `size` prop, so a new height extends the type by
 * itself.
 */
const HEIGHTS = { xsmall: '2rem', small: '2.25rem', medium: '2.75rem' } as const;

/**
 * The omitted names are declared anew below with another meaning or type: `size` is a named height
 * instead of a number, and `onClick` belongs to a surrounding div.
 */
type InputProps = Omit<
  ComponentProps<'input'>,
  'size' | 'width' | 'value' | 'placeholder' | 'title' | 'type' | 'onClick'
>;

export interface InputFieldProps
  extends InputProps,
    ShownText,
    Pick<CSSProperties, 'borderRadius' | 'padding' | 'width' | 'alignItems'> {
  type?: TextFieldType;
  title?: string | null;
  /** Brings an icon after the title. */
  tooltipText?: string | null;
  caption?: string | null;
  /** Any text, even an empty one, puts the field into its error look. */
  error?: string | null;
  units?: string | null;
  textAlign?: 'left' | 'center' | 'right';
  size?: keyof typeof HEIGHTS;
  /**
   * Sits inside the box, so a click on it focuses the input. `rightElement` stops its clicks, so a
   * button there neither focuses the input nor calls `onClick`.
   */
  leftElement?: ReactNode;
  rightElement?: ReactNode;
  /** The width of the column that holds the box, which `width` sizes. */
  inputWidth?: CSSProperties['width'];
  /** Called for a click anywhere on the field. */
  onClick?: MouseEventHandler<HTMLDivElement>;
  testId?: string;
}

/** A text field with a title above and its caption and error below. */
export function InputField(props: InputFieldProps): ReactElement {
  const generatedId = useId();
  const inputRef = useRef<HTMLInputElement>(null);
  const isTabbing = useIsTabbing();
  // `value` and `isIndeterminate` are taken out so that `rest` does not carry them to the input;
  // `getShownText` reads them from `props` and is spread after `rest`, so its result wins. A
  // caller's `id` replaces the generated one, and the label, caption and error follow it.
  const {
    title,
    tooltipText,
    caption,
    error,
    units,
    value: _value,
    isIndeterminate: _isIndeterminate,
    id = generatedId,
    disabled = false,
    textAlign = 'left',
    size = 'xsmall',
    leftElement,
    rightElement,
    borderRadius,
    padding,
    width,
    inputWidth,
    alignItems,
    onClick,
    testId,
    ref,
    className,
    ...rest
  } = props;
  // An empty error gives the error look but no line below, as the line needs some text; null and
  // undefined mean no error.
  const hasError = error != null;

  // Turning the wheel over the input drops its focus, because browsers may change a focused number
  // field by the wheel. That handler stands before `rest`, so a caller's own `onWheel` replaces
  // it. When disabled, the caller's `onClick` is not attached at all.
  return (
    <div className={clsx(styles.field, hasError && styles.with_error, disabled && styles.disabled)}>
      <div className={styles.column} style={{ width: inputWidth, alignItems }}>
        {title && (
          <div className={styles.title_row}>
            <label htmlFor={id} className={styles.title} style={{ textAlign }}>
              {title}
            </label>
            {tooltipText && <InformationTooltip text={tooltipText} />}
          </div>
        )}
        {/* biome-ignore lint/a11y: the input inside takes the focus and the keys */}
        <div className={styles.box_column} onClick={disabled ? undefined : onClick}>
          {/* biome-ignore lint/a11y: see above */}
          <div
            className={clsx(styles.box, isTabbing && styles.keyboard_focus)}
            style={{ borderRadius, padding, width, height: HEIGHTS[size] }}
            onClick={() => inputRef.current?.focus()}
          >
            {leftElement && <div className={styles.left_element}>{leftElement}</div>}
            <input
              onWheel={event => event.currentTarget.blur()}
              {...getFieldDescription(id, props)}
              {...rest}
              {...getShownText(props)}
              ref={mergeRefs(inputRef, ref)}
              id={id}
              disabled={disabled}
              data-testid={testId}
              className={clsx(styles.input, className)}
              style={{ textAlign }}
            />
            {units && <span className={styles.units}>{units}</span>}
            {rightElement && (
              // biome-ignore lint/a11y: only keeps the element's clicks from counting as the field's
              <div className={styles.right_element} onClick={event => event.stopPropagation()}>
                {rightElement}
              </div>
            )}
          </div>
        </div>
        {caption && (
          <StyledText
            as="span"
            id={captionId(id)}
            desktopStyle="captionRegular"
            className={clsx(styles.caption, hasError && styles.error)}
          >
            {caption}
          </StyledText>
        )}
        {error && (
          <StyledText
            as="span"
            id={errorId(id)}
            desktopStyle="captionRegular"
            className={clsx(styles.caption, styles.error)}
          >
            {error}
          </StyledText>
        )}
      </div>
    </div>
  );
}
