/*
 * Shows a toggle and, beneath it while it is on, the settings that depend on it.
 */
import type { ReactElement, ReactNode } from 'react';
import { ToggleSetting, type ToggleSettingProps } from '#core/settings/Setting.tsx';
import styles from '../tallyguard.module.css';

export interface TallyguardToggleFieldProps extends ToggleSettingProps {
  /** What can be set while the switch is on. */
  children?: ReactNode;
}

export function TallyguardToggleField({ children, ...toggle }: TallyguardToggleFieldProps): ReactElement {
  // Switching off unmounts the children, so state kept inside them is lost.
  return (
    <>
      <ToggleSetting {...toggle} />
      {toggle.isOn && children && <div className={styles.sub_settings}>{children}</div>}
    </>
  );
}
