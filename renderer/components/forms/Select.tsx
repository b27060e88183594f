/*
 * Puts a single-choice react-select into the look and language of the settings pages. Select hands
 * its props to two places: getStyles reads the look from them, and ReactSelect gets them all.
 * Defaults and messages are spread before the props, so a caller can replace them. The styles come
 * after the props, so a caller's own `styles` have no effect, while `components` are merged with
 * the caller's winning. The surrounding div keeps Escape for an open menu.
 */
import type { CSSProperties, ReactElement } from 'react';
import ReactSelect, { type GroupBase, type Props, type StylesConfig } from 'react-select';
import { BORDERS, COLORS, SHADOWS, Z_INDEX_LAYERS } from '../styles/tokens.ts';
import { DropdownIndicator } from './DropdownIndicator.tsx';
import { keepEscapeFromDialog } from './keep-escape-from-dialog.ts';
import { getOptionLabel, type SelectOption } from './select-options.ts';
import { useIsTabbing } from './useIsTabbing.ts';
import { useSelectMessages } from './useSelectMessages.ts';

/**
 * getStyles turns these into CSS. Select doesn't take them out of the props, so they reach
 * ReactSelect as well.
 */
interface SelectLook {
  dropdownType?: 'rounded' | 'neutral';
  width?: CSSProperties['width'];
}

/**
 * The `false` stands for a single choice, so `onChange` receives one option or null and not a
 * list.
 */
export interface SelectProps<Option extends SelectOption>
  extends Props<Option, false, GroupBase<Option>>,
    SelectLook {}

const SMALL_TEXT = { fontSize: '0.8125rem' };
/** Where the chosen value, the placeholder and what is typed begin. */
const TEXT_START = '0.375rem';
/**
 * A style function that ignores the library's base styles. The part is still rendered, but without
 * any of the default spacing, colours or layout.
 */
const none = () => ({});

/**
 * Each function gets the library's styles as `base` and spreads them first, so that the keys after
 * it win. Leaving out the spread drops the defaults of that part.
 */
function getStyles<Option>(
  { dropdownType = 'rounded', width = 'auto' }: SelectLook,
  isTabbing: boolean,
): StylesConfig<Option, false> {
  return {
    // The outline needs both focus and keyboard use, so a click on the select doesn't bring it.
    // The hover rule repeats the normal border colour, because the library's base has a hover
    // colour of its own that would show through otherwise.
    control: (base, { menuIsOpen, isFocused }) => ({
      ...base,
      outline: isFocused && isTabbing ? `2px solid ${COLORS.blue50}` : 'none',
      outlineOffset: 2,
      flexDirection: 'row',
      width,
      height: '1rem',
      padding: '0.375rem',
      border: `1px solid ${menuIsOpen ? COLORS.blue50 : COLORS.grey50}`,
      borderRadius: BORDERS.radius[dropdownType === 'rounded' ? 8 : 4],
      boxShadow: 'none',
      '&:hover': { borderColor: menuIsOpen ? COLORS.blue50 : COLORS.grey50 },
      '&:active': { borderColor: COLORS.blue50 },
    }),
    container: base => ({ ...base, position: 'relative' }),
    groupHeading: base => ({ ...base, ...SMALL_TEXT, color: COLORS.black90, fontWeight: 600 }),
    // Taken out of the flow, so that typed text begins at the same place as the placeholder and
    // the chosen value instead of beside them.
    input: base => ({
      ...base,
      ...SMALL_TEXT,
      position: 'absolute',
      top: '0.25rem',
      zIndex: Z_INDEX_LAYERS.BASE,
      paddingLeft: TEXT_START,
    }),
    menu: base => ({
      ...base,
      ...SMALL_TEXT,
      width,
      marginTop: '0.25rem',
      borderRadius: '4px 4px 0px 0px',
      backgroundColor: COLORS.white,
      boxShadow: SHADOWS.menu,
    }),
    // The library passes the height in pixels that it found for the menu, and the window sets a
    // second limit. With a `maxHeight` of 300, a window 800px high allows 440px and 300px wins;
    // one 500px high allows 275px, and that wins.
    menuList: (base, { maxHeight }) => ({
      ...base,
      maxHeight: `min(55vh, ${maxHeight}px)`,
      overflowY: 'scroll',
    }),
    // react-select wraps the menu in this part when it has a portal target or a fixed position. It
    // then needs a layer of its own to stand above dialogs.
    menuPortal: base => ({ ...base, zIndex: Z_INDEX_LAYERS.MODALS }),
    noOptionsMessage: base => ({ ...base, padding: '0.375rem', color: COLORS.black90 }),
    // Focus is tested before selection, so the chosen option takes the stronger blue while the
    // keys or the pointer are on it and goes back to the lighter one afterwards.
    option: (base, { isDisabled, isFocused, isSelected }) => ({
      ...base,
      color: isDisabled ? COLORS.grey30 : COLORS.black90,
      // The keys need to show where they are, like the pointer.
      backgroundColor: isFocused ? COLORS.blue20 : isSelected ? COLORS.blue10 : COLORS.white,
      '&:active': { backgroundColor: COLORS.blue20 },
    }),
    placeholder: base => ({
      ...base,
      ...SMALL_TEXT,
      overflow: 'hidden',
      textOverflow: 'ellipsis',
      whiteSpace: 'nowrap',
      marginLeft: TEXT_START,
      color: COLORS.black90,
    }),
    singleValue: base => ({
      ...base,
      ...SMALL_TEXT,
      marginRight: '0.75rem',
      marginLeft: TEXT_START,
    }),
    clearIndicator: none,
    dropdownIndicator: none,
    group: none,
    indicatorsContainer: none,
    indicatorSeparator: none,
    loadingIndicator: none,
    loadingMessage: none,
    multiValue: none,
    multiValueLabel: none,
    multiValueRemove: none,
    // Long names end before the arrow.
    valueContainer: () => ({ flex: 1, minWidth: 0, paddingRight: '1.25rem' }),
  };
}

/** The select of the settings pages. */
export function Select<Option extends SelectOption>(props: SelectProps<Option>): ReactElement {
  const isTabbing = useIsTabbing();
  const messages = useSelectMessages<Option>();
  return (
    <div ref={keepEscapeFromDialog}>
      <ReactSelect
        getOptionLabel={getOptionLabel}
        menuPlacement="auto"
        {...messages}
        {...props}
        styles={getStyles<Option>(props, isTabbing)}
        components={{ DropdownIndicator, ...props.components }}
      />
    </div>
  );
}
