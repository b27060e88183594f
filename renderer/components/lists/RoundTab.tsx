import clsx from 'clsx';
import type { CSSProperties, ReactElement } from 'react';
import { NavLink } from 'react-router';
import { Tooltip } from '../pointer/Tooltip.tsx';
import { useHoverTooltip } from '../pointer/useHoverTooltip.ts';
import { LegacyStyledText } from '../primitives/LegacyStyledText.tsx';
import styles from './tabs.module.css';

export interface RoundTabProps {
  tabName: string;
  to: string;
  /** Active for exactly this route, not for those below it. */
  end?: boolean;
  minWidth?: CSSProperties['minWidth'];
  disabled?: boolean;
  tabDisabledReason?: string | null;
}

/** A tab that leads to a route. Going from tab to tab leaves no trail to go back along. */
export function RoundTab({
  tabName,
  to,
  end,
  minWidth,
  disabled = false,
  tabDisabledReason,
}: RoundTabProps): ReactElement {
  const [targetProps, tooltipProps] = useHoverTooltip();
  if (!disabled) {
    return (
      <NavLink to={to} end={end} replace className={clsx(styles.tab, styles.round_tab)} style={{ minWidth }}>
        {tabName}
      </NavLink>
    );
  }
  return (
    <>
      <LegacyStyledText
        {...targetProps}
        as="p"
        aria-disabled="true"
        className={clsx(styles.tab, styles.round_tab, styles.disabled)}
        minWidth={minWidth}
      >
        {tabName}
      </LegacyStyledText>
      {tabDisabledReason && <Tooltip tooltipProps={tooltipProps}>{tabDisabledReason}</Tooltip>}
    </>
  );
}
