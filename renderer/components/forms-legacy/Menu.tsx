import type { ReactElement } from 'react';
import { components, type GroupBase, type MenuProps } from 'react-select';
import styles from './forms.module.css';

/** The list of options, and a piece over the border so that it reads as one with the control above. */
export function Menu<Option, Group extends GroupBase<Option>>(
  props: MenuProps<Option, false, Group>,
): ReactElement {
  return (
    <components.Menu {...props}>
      <div className={styles.menu}>{props.children}</div>
      <div className={styles.menu_control_bridge} />
    </components.Menu>
  );
}
