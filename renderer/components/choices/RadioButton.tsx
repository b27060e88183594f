/*
 * Draws one option as a card around a real radio `input`. The enclosing `label` turns a press
 * anywhere on the card into a click on the `input`, which then reports through `onChange`. The
 * card holds no state: the caller passes `isSelected` to each card, and that one flag sets the
 * checked state, the look of the card and the colour of its tag.
 */
import clsx from 'clsx';
import type {
  ChangeEventHandler,
  CSSProperties,
  MouseEventHandler,
  PointerEventHandler,
  ReactElement,
  ReactNode,
} from 'react';
import { Icon, type IconName } from '../icons/Icon.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './RadioButton.module.css';
import { Tag } from './Tag.tsx';

/**
 * The inputs get no `name`, so the browser doesn't treat several cards as a group. The caller has
 * to deselect the others, and each enabled card is a tab stop of its own.
 */
export interface RadioButtonProps {
  /** A text, or an element that is shown as given. */
  buttonLabel: ReactNode;
  /**
   * `vertical` puts the text below the label; anything else leaves it beside it.
   */
  buttonSubLabel?: { label?: string; align?: 'vertical' | 'horizontal' };
  /**
   * A number arrives as a string in `event.target.value`, as `300` does as `'300'`.
   */
  buttonValue: string | number;
  /**
   * Replaced by an empty function while `ariaDisabled` is set, because the `input` itself remains
   * enabled then.
   */
  onChange: ChangeEventHandler<HTMLInputElement>;
  onClick?: MouseEventHandler<HTMLInputElement>;
  /**
   * Gives way to `ariaDisabled`: with both set, the `input` isn't natively disabled and can still
   * take the focus.
   */
  disabled?: boolean;
  /** Looks disabled and can't be chosen, but stays focusable and still calls `onClick`. */
  ariaDisabled?: boolean;
  iconName?: IconName;
  tagText?: string;
  isSelected?: boolean;
  /** Rounded corners in place of a pill. */
  largeDesktopBorderRadius?: boolean;
  /**
   * Chooses the text styles of a label given as a string; a label given as an element keeps its
   * own.
   */
  radioButtonType?: 'large' | 'small';
  /**
   * Defaults to the label if that is a string, otherwise to `RadioButtonId_` and the value, such
   * as `RadioButtonId_water`. Two cards with the same text therefore share an id unless the caller
   * sets one, so don't find a card by its id alone.
   */
  id?: string;
  /**
   * Reaches the stylesheet as `--max-lines`; the default is one line.
   */
  maxLines?: number;
  /**
   * Listens on the whole card, not just on the `input`.
   */
  setHovered?: PointerEventHandler<HTMLLabelElement>;
  setNoHover?: PointerEventHandler<HTMLLabelElement>;
  testid?: string;
}

/** One option of a choice, as a card to press. */
export function RadioButton({
  buttonLabel,
  buttonSubLabel,
  buttonValue,
  onChange,
  onClick,
  disabled = false,
  ariaDisabled = false,
  iconName,
  tagText,
  isSelected = false,
  largeDesktopBorderRadius = false,
  radioButtonType = 'large',
  id = typeof buttonLabel === 'string' ? buttonLabel : `RadioButtonId_${buttonValue}`,
  maxLines = 1,
  setHovered,
  setNoHover,
  testid,
}: RadioButtonProps): ReactElement {
  const isLarge = radioButtonType === 'large';
  const isSubLabelBelow = buttonSubLabel?.align === 'vertical';
  return (
    <div className={styles.wrapper}>
      <label
        data-testid={testid}
        className={clsx(
          styles.card,
          largeDesktopBorderRadius && styles.rounded,
          isSelected && styles.selected,
          (disabled || ariaDisabled) && styles.disabled,
        )}
        style={{ '--max-lines': maxLines } as CSSProperties}
        onPointerEnter={setHovered}
        onPointerLeave={setNoHover}
      >
        {/* Within its card, which then finds it also on a page with two of the same name. */}
        <input
          type="radio"
          className={styles.input}
          id={id}
          value={buttonValue}
          checked={isSelected}
          disabled={disabled && !ariaDisabled}
          aria-disabled={ariaDisabled || undefined}
          onChange={ariaDisabled ? () => {} : onChange}
          onClick={onClick}
          onKeyDown={event => {
            // Other keys keep their native behaviour, including the space bar, which already
            // selects a radio.
            if (event.key !== 'Enter') return;
            // In a form, Enter on an `input` would submit it.
            event.preventDefault();
            // A real click takes the same path as the pointer: `onClick` runs, and `onChange`
            // follows if the card wasn't selected yet. With `ariaDisabled`, only `onClick` has an
            // effect.
            event.currentTarget.click();
          }}
        />
        <span className={styles.content}>
          {iconName && <Icon name={iconName} size="1rem" flexShrink={0} data-testid={`icon_${iconName}`} />}
          {tagText && <Tag type={isSelected ? 'onColor' : 'default'} text={tagText} shrinkToContent />}
          <span
            className={clsx(
              styles.texts,
              buttonSubLabel && styles.full_width,
              isSubLabelBelow && styles.stacked,
            )}
          >
            {typeof buttonLabel === 'string' ? (
              <StyledText
                as="span"
                desktopStyle={isLarge ? 'bodyDefaultSemiBold' : 'bodyDefaultRegular'}
                oddStyle={isLarge ? 'level4HeaderSemiBold' : 'bodyTextRegular'}
              >
                {buttonLabel}
              </StyledText>
            ) : (
              buttonLabel
            )}
            {buttonSubLabel?.label && (
              <StyledText
                as="span"
                desktopStyle="bodyDefaultRegular"
                oddStyle="bodyTextRegular"
                className={clsx(styles.sub_label, isSubLabelBelow && styles.two_lines)}
              >
                {buttonSubLabel.label}
              </StyledText>
            )}
          </span>
        </span>
      </label>
    </div>
  );
}
