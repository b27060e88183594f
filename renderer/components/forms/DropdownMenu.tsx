/*
 * Shows the current option in a button and, while open, a list of options below or above it. The
 * focus stays on the button the whole time; the active option is announced through
 * `aria-activedescendant` and marked by a class. One hook handles the keys and another decides the
 * menu's side and height, both working from the open state kept here. A click on a row and a
 * choice by key both end in `choose`, which reports the value and closes the menu. The caller owns
 * the choice and passes it back as `currentOption`.
 */
import clsx from 'clsx';
import {
  type CSSProperties,
  type FocusEventHandler,
  type ReactElement,
  useEffect,
  useEffectEvent,
  useId,
  useRef,
  useState,
} from 'react';
import { Icon } from '../icons/Icon.tsx';
import { useOnClickOutside } from '../pointer/useOnClickOutside.ts';
import { StyledText } from '../primitives/StyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './DropdownMenu.module.css';
import { type DropdownOption, DropdownOptionMarks, DropdownOptionRow } from './DropdownOptionRow.tsx';
import { InformationTooltip } from './InformationTooltip.tsx';
import { keepEscapeFromDialog } from './keep-escape-from-dialog.ts';
import { captionId, errorId, getFieldDescription } from './text-field.ts';
import { useDropdownKeys } from './useDropdownKeys.ts';
import { type MenuPlacement, useMenuPlacement } from './useMenuPlacement.ts';

export type { DropdownOption };

export interface DropdownMenuProps {
  /**
   * Values must be unique, as they serve as React keys and decide which row counts as current.
   * With an empty list a click leaves the menu closed.
   */
  filterOptions: DropdownOption[];
  /** The option that the box shows. */
  currentOption: DropdownOption;
  /** Called with the chosen option's value. */
  onClick: (value: string) => void;
  /** Of the box and of its menu. */
  width?: CSSProperties['width'];
  /**
   * Used as a key into the stylesheet, so a new type needs a class of the same name there.
   */
  dropdownType?: 'rounded' | 'neutral';
  /**
   * Also names the box for screen readers; without a title the current option's name does that.
   */
  title?: string | null;
  caption?: string | null;
  /** Brings an icon after the title. */
  tooltipText?: string | null;
  tabIndex?: number;
  /**
   * Any text but null or undefined gives the box its error look; an empty one adds no line below.
   */
  error?: string | null;
  disabled?: boolean;
  onFocus?: FocusEventHandler<HTMLButtonElement>;
  onBlur?: FocusEventHandler<HTMLButtonElement>;
  /** Called with an option's value when the pointer comes to it. */
  onEnter?: (value: string) => void;
  /** Called when the pointer leaves an option. */
  onExit?: () => void;
  menuPlacement?: 'auto' | MenuPlacement;
  testId?: string;
}

/** A box that shows one option and opens a list of all of them. */
export function DropdownMenu({
  filterOptions,
  currentOption,
  onClick,
  width = '9.125rem',
  dropdownType = 'rounded',
  title,
  caption,
  tooltipText,
  tabIndex = 0,
  error,
  disabled = false,
  onFocus,
  onBlur,
  onEnter,
  onExit,
  menuPlacement = 'auto',
  testId,
}: DropdownMenuProps): ReactElement {
  // Base of the ids of the title, the menu, the options, the caption and the error, which keeps
  // two dropdowns on a page apart.
  const id = useId();
  const titleId = `${id}_title`;
  const menuId = `${id}_menu`;
  const boxRef = useRef<HTMLButtonElement>(null);
  // Null while the menu is closed, since the menu is rendered only when open.
  const menuRef = useRef<HTMLDivElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const rootRef = useOnClickOutside({ onClickOutside: () => setIsOpen(false) });

  const { placement, maxHeight } = useMenuPlacement({
    isOpen,
    menuPlacement,
    boxRef,
    menuRef,
    optionCount: filterOptions.length,
  });
  // `choose` and `scrollTo` are function declarations further down, which are hoisted and so can
  // be passed here already.
  const { activeIndex, setActiveIndex, handleKeyDown } = useDropdownKeys({
    options: filterOptions,
    currentValue: currentOption.value,
    isOpen,
    setIsOpen,
    choose,
    scrollTo,
  });

  // An effect event reads the latest `activeIndex` without making it a dependency. Otherwise the
  // effect would also scroll whenever the pointer made another row active, moving the list under
  // the pointer.
  const showActiveOption = useEffectEvent(() => scrollTo(activeIndex));
  // Runs after the render that adds the menu, when the rows exist and can be found by id.
  useEffect(() => {
    if (isOpen) showActiveOption();
  }, [isOpen]);

  function scrollTo(index: number): void {
    // Does nothing when the row is not in the document, as with a closed menu, or where the DOM
    // lacks `scrollIntoView`, as jsdom does. 'nearest' leaves a row that is already in view where
    // it is.
    document.getElementById(optionId(menuId, index))?.scrollIntoView?.({ block: 'nearest' });
  }

  // Reports the value even if it is the current one already; a caller that cares has to compare.
  function choose({ value }: DropdownOption): void {
    onClick(value);
    setIsOpen(false);
  }

  return (
    // biome-ignore lint/a11y: only keeps clicks from reaching the page
    <div
      ref={rootRef}
      className={clsx(styles.dropdown, styles[dropdownType])}
      style={{ width }}
      onClick={event => event.stopPropagation()}
    >
      {title && (
        <div className={clsx(styles.title, disabled && styles.disabled_text)}>
          <label htmlFor={id} id={titleId}>
            {title}
          </label>
          {tooltipText && <InformationTooltip text={tooltipText} testId="information_icon" />}
        </div>
      )}
      <div ref={keepEscapeFromDialog} className={styles.anchor}>
        <button
          ref={boxRef}
          type="button"
          role="combobox"
          id={id}
          aria-expanded={isOpen}
          aria-haspopup="listbox"
          aria-controls={menuId}
          aria-activedescendant={isOpen ? optionId(menuId, activeIndex) : undefined}
          {...(title ? { 'aria-labelledby': titleId } : { 'aria-label': currentOption.name })}
          {...getFieldDescription(id, { caption, error })}
          className={clsx(
            styles.box,
            isOpen && styles.open,
            error != null && styles.error,
            filterOptions.length === 0 && styles.empty,
          )}
          tabIndex={tabIndex}
          disabled={disabled}
          data-testid={testId ? `${testId}_dropdownMenu` : 'dropdownMenu'}
          onClick={() => setIsOpen(!isOpen && filterOptions.length > 0)}
          onKeyDown={handleKeyDown}
          onFocus={onFocus}
          onBlur={event => {
            // Leaving the box closes the menu. That is why the menu prevents the default of
            // mousedown: a press on a row would otherwise take the focus from the button, and the
            // menu would be gone before the click arrived.
            setIsOpen(false);
            onBlur?.(event);
          }}
        >
          <span className={styles.current}>
            <DropdownOptionMarks option={currentOption} />
            {currentOption.deckLabel !== currentOption.name && (
              <StyledText as="span" desktopStyle="captionRegular" className={styles.current_name}>
                {currentOption.name}
              </StyledText>
            )}
          </span>
          <Icon name="menu-down" size="0.75rem" className={styles.arrow} />
        </button>
        {isOpen && (
          <div
            ref={menuRef}
            role="listbox"
            id={menuId}
            aria-label={title ?? undefined}
            className={clsx(styles.menu, placement === 'top' && styles.above)}
            style={{ maxHeight }}
            onMouseDown={event => event.preventDefault()}
          >
            {filterOptions.map((option, index) => (
              <DropdownOptionRow
                key={option.value}
                id={optionId(menuId, index)}
                option={option}
                isCurrent={option.value === currentOption.value}
                isActive={index === activeIndex}
                onClick={() => choose(option)}
                onPointerMove={() => setActiveIndex(index)}
                onPointerEnter={() => onEnter?.(option.value)}
                onPointerLeave={onExit}
              />
            ))}
          </div>
        )}
      </div>
      {caption && (
        <StyledText as="span" id={captionId(id)} desktopStyle="captionRegular" color={COLORS.grey60}>
          {caption}
        </StyledText>
      )}
      {error && (
        <StyledText as="span" id={errorId(id)} desktopStyle="captionRegular" color={COLORS.red50}>
          {error}
        </StyledText>
      )}
    </div>
  );
}

/**
 * The row, `aria-activedescendant` and `scrollTo` must agree on this id. For the menu id 'a_menu'
 * and index 2 it is 'a_menu_2'.
 */
function optionId(menuId: string, index: number): string {
  return `${menuId}_${index}`;
}
