import clsx from 'clsx';
import {
  type ComponentProps,
  type CSSProperties,
  type MouseEventHandler,
  type ReactElement,
  type ReactNode,
  useId,
} from 'react';
import { StyledText, type StyledTextProps } from '../primitives/StyledText.tsx';
import layout from './TextAreaBase.module.css';
import { captionId, errorId, getFieldDescription, getShownText, type ShownText } from './text-field.ts';

export interface TextAreaProps
  extends Omit<ComponentProps<'textarea'>, 'value' | 'placeholder'>,
    ShownText,
    Pick<CSSProperties, 'borderRadius' | 'padding' | 'height' | 'resize'> {
  label?: string | null;
  caption?: string | null;
  /** Shown in place of the caption. */
  error?: string | null;
  textAlign?: 'left' | 'center';
  /** The text area fills the height that its surroundings give it. */
  multiline?: boolean;
  onWrapperClick?: MouseEventHandler<HTMLDivElement>;
}

export interface TextAreaBaseProps extends TextAreaProps {
  /** The classes of one kind of screen. Each part of the field has the one of its name, and the layout's. */
  looks: Readonly<Record<string, string>>;
  textStyle: Pick<StyledTextProps, 'desktopStyle' | 'oddStyle'>;
  /** These stand after the label, and on both sides of the text area. */
  labelAddition?: ReactNode;
  leftElement?: ReactNode;
  rightElement?: ReactNode;
}

/** What the text areas of desktop and touchscreen have in common. */
export function TextAreaBase({ looks, textStyle, ...props }: TextAreaBaseProps): ReactElement {
  const generatedId = useId();
  const {
    label,
    labelAddition,
    value: _value,
    isIndeterminate: _isIndeterminate,
    caption,
    error,
    disabled = false,
    id = generatedId,
    textAlign = 'left',
    leftElement,
    rightElement,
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

  function part(name: string, ...states: (string | false)[]): string {
    const names = [name, multiline && `${name}_multiline`, ...states].filter(entry => entry !== false);
    return clsx(names.map(entry => [layout[entry], looks[entry]]));
  }

  return (
    <div className={part('wrapper', hasError ? 'error_color' : 'default_color', disabled && 'disabled')}>
      <div className={part('column_container')}>
        {label && (
          <div className={part('label_row')}>
            <label
              htmlFor={id}
              className={part('label_text', `label_text_${textAlign}`, hasError && 'label_text_error')}
            >
              {label}
            </label>
            {labelAddition}
          </div>
        )}
        {/* biome-ignore lint/a11y: the text area inside takes the focus and the keys */}
        <div className={part('clickable_column')} onClick={disabled ? undefined : onWrapperClick}>
          <div className={part('textarea_row', leftElement != null && 'textarea_row_with_icon')}>
            {leftElement && <div className={part('left_element_wrapper')}>{leftElement}</div>}
            <textarea
              {...getFieldDescription(id, props)}
              {...rest}
              {...getShownText(props)}
              id={id}
              disabled={disabled}
              className={clsx(part('textarea', hasError && 'textarea_error'), className)}
              style={{ borderRadius, padding, height, resize }}
            />
            {rightElement && (
              // biome-ignore lint/a11y: only keeps the element's clicks from counting as the field's
              <div className={part('right_element_wrapper')} onClick={event => event.stopPropagation()}>
                {rightElement}
              </div>
            )}
          </div>
        </div>
        {caption && !hasError && (
          <StyledText as="span" id={captionId(id)} className={part('caption_text')} {...textStyle}>
            {caption}
          </StyledText>
        )}
        {error && (
          <StyledText as="span" id={errorId(id)} className={part('error_text')} {...textStyle}>
            {error}
          </StyledText>
        )}
      </div>
    </div>
  );
}
