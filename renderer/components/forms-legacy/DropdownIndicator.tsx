/*
 * Replaces the arrow of a react-select control with the app's own icon, adding a class while the
 * menu is open. The library's wrapper still receives the props, so its own handling stays in
 * place.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { components, type DropdownIndicatorProps, type GroupBase } from 'react-select';
import { Icon } from '../icons/Icon.tsx';
import styles from './forms.module.css';

export function DropdownIndicator<Option, Group extends GroupBase<Option>>(
  props: DropdownIndicatorProps<Option, false, Group>,
): ReactElement {
  return (
    <components.DropdownIndicator {...props}>
      <div className={clsx(styles.dropdown_indicator, props.selectProps.menuIsOpen && styles.flipped)}>
        <Icon name="menu-down-sw" className={styles.dropdown_indicator_icon} />
      </div>
    </components.DropdownIndicator>
  );
}
