/*
 * Draws one row of the dropdown's menu, with its marks, name, second line and tooltip. The row
 * keeps no choice of its own: the menu tells it whether it is current or active, and it passes
 * clicks and pointer events back. The marks are a component apart because the closed box shows
 * them too.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { RobotInfoLabel } from '../deck-labels/RobotInfoLabel.tsx';
import { LiquidIcon } from '../icons/LiquidIcon.tsx';
import { MenuItem } from '../pointer/MenuItem.tsx';
import { Tooltip } from '../pointer/Tooltip.tsx';
import { useHoverTooltip } from '../pointer/useHoverTooltip.ts';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './DropdownMenu.module.css';

export interface DropdownOption {
  name: string;
  /**
   * Identifies the option in the menu and is what the caller receives for a choice.
   */
  value: string;
  disabled?: boolean;
  /** Brings a swatch of this colour. */
  liquidColor?: string;
  /** The slot that the option stands for. */
  deckLabel?: string;
  /** A second line. */
  subtext?: string;
  tooltipText?: string;
}

export interface DropdownOptionRowProps {
  id: string;
  option: DropdownOption;
  /**
   * Sets `aria-selected`, while `isActive` sets the highlight. The two can be on different rows,
   * as when the keys have moved on from the current option.
   */
  isCurrent: boolean;
  /** The one that the keys or the pointer have come to. */
  isActive: boolean;
  onClick: () => void;
  /**
   * The menu makes the row active on a move; entering and leaving serve the caller's `onEnter` and
   * `onExit`.
   */
  onPointerMove: () => void;
  onPointerEnter: () => void;
  onPointerLeave?: () => void;
}

export function DropdownOptionRow({
  id,
  option,
  isCurrent,
  isActive,
  onClick,
  onPointerMove,
  onPointerEnter,
  onPointerLeave,
}: DropdownOptionRowProps): ReactElement {
  const { name, subtext, tooltipText, deckLabel, disabled } = option;
  // Called for rows without a tooltip as well, since hooks must run in the same order on each
  // render; the result is then left unused.
  const [targetProps, tooltipProps] = useHoverTooltip({ placement: 'top-end', strategy: 'fixed' });

  // The name is left out when the deck label already says it: 'D2' with the label 'D2' shows the
  // label alone, 'Reservoir' with 'C1' shows both.
  return (
    <>
      <MenuItem
        {...(tooltipText && targetProps)}
        id={id}
        role="option"
        tabIndex={-1}
        aria-selected={isCurrent}
        disabled={disabled}
        className={clsx(styles.option, isActive && styles.option_active)}
        onClick={onClick}
        onPointerMove={onPointerMove}
        onPointerEnter={() => {
          // This handler replaces the one from the `targetProps` spread, so it has to call that
          // one too or the tooltip would miss the pointer.
          if (tooltipText) targetProps.onPointerEnter();
          onPointerEnter();
        }}
        onPointerLeave={() => {
          if (tooltipText) targetProps.onPointerLeave();
          onPointerLeave?.();
        }}
      >
        <DropdownOptionMarks option={option} />
        <span className={styles.option_texts}>
          {deckLabel !== name && (
            <StyledText as="span" desktopStyle="captionRegular" className={styles.option_name}>
              {name}
            </StyledText>
          )}
          {subtext && (
            <StyledText as="span" desktopStyle="captionRegular" className={styles.option_subtext}>
              {subtext}
            </StyledText>
          )}
        </span>
      </MenuItem>
      {tooltipText && <Tooltip tooltipProps={tooltipProps}>{tooltipText}</Tooltip>}
    </>
  );
}

/** What stands before an option's name. */
export function DropdownOptionMarks({ option }: { option: DropdownOption }): ReactElement {
  // Either mark may be missing; with both, the swatch comes first.
  return (
    <>
      {option.liquidColor && <LiquidIcon color={option.liquidColor} />}
      {option.deckLabel && <RobotInfoLabel deckLabel={option.deckLabel} svgSize={13} />}
    </>
  );
}
