import type { ReactElement } from 'react';
import { NavLink } from 'react-router';
import styles from './Navigation.module.css';

/** Leads to a top-level page; the one of the open page is marked. */
export function NavigationLink({ to, name }: { to: string; name: string }): ReactElement {
  return (
    <NavLink to={to} className={styles.link}>
      {name}
    </NavLink>
  );
}
