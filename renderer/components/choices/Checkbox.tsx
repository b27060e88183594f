/*
 * Draws a checkbox as a coloured button and keeps a real `input` inside for keyboard, focus and
 * screen readers. The `label` wraps all of it, so a press anywhere on the button reaches the
 * `input`, whose change event goes to the caller. Nothing is remembered here: the look follows
 * `isChecked`, and the tick is drawn by `Check`, which takes no input itself.
 */
import clsx from 'clsx';
import type { ChangeEventHandler, CSSProperties, ReactElement } from 'react';
import { Icon } from '../icons/Icon.tsx';
import { StyledText } from '../primitives/StyledText.tsx';
import { COLORS } from '../styles/tokens.ts';
import styles from './Checkbox.module.css';

export interface CheckboxProps {
  /**
   * The caller must update this in `onChange`; otherwise React puts the `input` back and the box
   * looks untouched.
   */
  isChecked: boolean;
  labelText: string;
  onChange: ChangeEventHandler<HTMLInputElement>;
  tabIndex?: number;
  disabled?: boolean;
  /**
   * Handed to the stylesheet as `--checkbox-width`; by default the button is as wide as its text
   * needs.
   */
  width?: CSSProperties['width'];
  type?: 'round' | 'neutral';
}

/** A checkbox as a filled button with its text. */
export function Checkbox({
  isChecked,
  labelText,
  onChange,
  tabIndex = 0,
  disabled = false,
  width = 'max-content',
  type = 'round',
}: CheckboxProps): ReactElement {
  return (
    <label
      className={clsx(
        styles.checkbox_label,
        isChecked ? styles.checkbox_label_checked : styles.checkbox_label_unchecked,
        type === 'round' ? styles.checkbox_label_round : styles.checkbox_label_neutral,
        disabled ? styles.checkbox_label_disabled : styles.checkbox_label_enabled,
      )}
      style={{ '--checkbox-width': width } as CSSProperties}
    >
      <input
        type="checkbox"
        className={styles.checkbox_input_hidden}
        checked={isChecked}
        disabled={disabled}
        tabIndex={tabIndex}
        onChange={onChange}
      />
      <StyledText as="span" desktopStyle="bodyDefaultRegular" oddStyle="bodyTextSemiBold" minWidth="0">
        {labelText}
      </StyledText>
      <Check isChecked={isChecked} color={disabled ? COLORS.grey40 : COLORS.white} disabled={disabled} />
    </label>
  );
}

export interface CheckProps {
  isChecked: boolean;
  /**
   * Colours the tick only; an unticked box gets its look from classes.
   */
  color?: string;
  disabled?: boolean;
}

/** The box alone, for whatever else can be ticked. */
export function Check({ isChecked, color = COLORS.white, disabled = false }: CheckProps): ReactElement {
  // The wrapper class is the same in both cases, while the frame of the empty box comes from a
  // second class that the ticked one lacks.
  if (isChecked) {
    return (
      <span className={styles.checkbox_wrapper}>
        <Icon name="qm-checkbox" color={color} />
      </span>
    );
  }
  return (
    <span
      className={clsx(
        styles.checkbox_wrapper,
        styles.checkbox_wrapper_unchecked,
        disabled && styles.checkbox_wrapper_unchecked_disabled,
      )}
    />
  );
}
