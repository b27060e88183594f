/*
 * Wraps react-select for single choices and hands its looks over to the stylesheet. Empty style
 * functions take away the library's inline styles, and the class name prefix gives the stylesheet
 * its hooks. Labels and messages come before the caller's props, which can replace them, while the
 * class prefix and the styles come after and stay fixed. The parts are merged one by one, so a
 * caller can swap a single part and keep the rest.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import ReactSelect, { type GroupBase, type Props, type StylesConfig } from 'react-select';
import { keepEscapeFromDialog } from '../forms/keep-escape-from-dialog.ts';
import { getOptionLabel, type SelectOption } from '../forms/select-options.ts';
import { useSelectMessages } from '../forms/useSelectMessages.ts';
import { Z_INDEX_LAYERS } from '../styles/tokens.ts';
import { DropdownIndicator } from './DropdownIndicator.tsx';
import styles from './forms.module.css';
import { Menu } from './Menu.tsx';

/**
 * `input` and `menuList` are missing here because SELECT_STYLES gives them real styles of their
 * own.
 */
const UNSTYLED_PARTS = [
  'clearIndicator',
  'container',
  'control',
  'dropdownIndicator',
  'group',
  'groupHeading',
  'indicatorsContainer',
  'indicatorSeparator',
  'loadingIndicator',
  'loadingMessage',
  'menu',
  'menuPortal',
  'multiValue',
  'multiValueLabel',
  'multiValueRemove',
  'noOptionsMessage',
  'option',
  'placeholder',
  'singleValue',
  'valueContainer',
] as const satisfies (keyof StylesConfig)[];

/** The stylesheet dresses the widget's parts by their class names ("qm_select__control"). */
const SELECT_STYLES: StylesConfig<never, false> = {
  ...Object.fromEntries(UNSTYLED_PARTS.map(part => [part, () => ({})])),
  input: () => ({ position: 'absolute', zIndex: Z_INDEX_LAYERS.BASE }),
  // Only the widget knows how much space the menu has.
  menuList: (_, { maxHeight }) => ({ position: 'relative', maxHeight, overflowY: 'auto' }),
};

/**
 * The `false` rules out multiple choice, so a change brings one option or null.
 */
export type SelectProps<Option extends SelectOption> = Props<Option, false, GroupBase<Option>>;

/** The select of the older forms. */
export function Select<Option extends SelectOption>({
  className,
  ...props
}: SelectProps<Option>): ReactElement {
  const messages = useSelectMessages<Option>();
  return (
    <div ref={keepEscapeFromDialog}>
      <ReactSelect
        getOptionLabel={getOptionLabel}
        {...messages}
        {...props}
        className={clsx(styles.select, className)}
        classNamePrefix="qm_select"
        styles={SELECT_STYLES as StylesConfig<Option, false>}
        components={{ DropdownIndicator, Menu, ...props.components }}
      />
    </div>
  );
}
