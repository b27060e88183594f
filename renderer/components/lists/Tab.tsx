/*
 * Draws one button of a tab row, marked as pressed while it is active, with a tooltip that can
 * tell why it is disabled.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { Tooltip } from '../pointer/Tooltip.tsx';
import { useHoverTooltip } from '../pointer/useHoverTooltip.ts';
import { Btn } from '../primitives/Btn.tsx';
import styles from './tabs.module.css';

export interface TabProps {
  text: string;
  onClick: () => void;
  isActive?: boolean;
  disabled?: boolean;
  /**
   * Has an effect only together with disabled; an enabled tab shows no tooltip even when a reason
   * is given.
   */
  disabledReasonForTooltip?: string;
  testId?: string;
}

export function Tab({
  text,
  onClick,
  isActive = false,
  disabled = false,
  disabledReasonForTooltip,
  testId,
}: TabProps): ReactElement {
  // Called on every render, as React's hooks must be, even when no tooltip is drawn.
  const [targetProps, tooltipProps] = useHoverTooltip();
  return (
    <>
      <Btn
        {...targetProps}
        type="button"
        aria-pressed={isActive}
        className={clsx(styles.tab, isActive && styles.active)}
        disabled={disabled}
        data-testid={testId}
        onClick={() => onClick()}
      >
        {text}
      </Btn>
      {disabled && disabledReasonForTooltip && (
        <Tooltip tooltipProps={tooltipProps}>{disabledReasonForTooltip}</Tooltip>
      )}
    </>
  );
}
