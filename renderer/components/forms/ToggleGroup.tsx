/*
 * Draws two buttons of which the one whose text equals `selectedValue` counts as pressed. The
 * group keeps no state: a click calls that side's callback, and the pressed look moves when the
 * caller changes `selectedValue`.
 */
import clsx from 'clsx';
import type { ReactElement } from 'react';
import { PrimaryButton } from '../buttons/PrimaryButton.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import styles from './ToggleGroup.module.css';

export interface ToggleGroupProps {
  leftText: string;
  rightText: string;
  leftClick: () => void;
  rightClick: () => void;
  /** One of the two texts. */
  selectedValue: string;
}

/** Two views to switch between. */
export function ToggleGroup({
  leftText,
  rightText,
  leftClick,
  rightClick,
  selectedValue,
}: ToggleGroupProps): ReactElement {
  function side(text: string, onClick: () => void, testId: string): ReactElement {
    // The text is also the identity of a side, so the two must differ and `selectedValue` must use
    // the same translated string. If it matches neither, both sides look unselected and can be
    // clicked. A click on the selected side does nothing.
    const isSelected = selectedValue === text;
    return (
      <PrimaryButton
        type="button"
        aria-pressed={isSelected}
        className={clsx(styles.button, isSelected ? styles.selected : styles.unselected)}
        onClick={() => !isSelected && onClick()}
        data-testid={testId}
      >
        <StyledText as="span" desktopStyle="bodyDefaultRegular">
          {text}
        </StyledText>
      </PrimaryButton>
    );
  }

  return (
    <div className={styles.toggle_group}>
      {side(leftText, leftClick, 'toggleGroup_leftButton')}
      {side(rightText, rightClick, 'toggleGroup_rightButton')}
    </div>
  );
}
